/*
 * Keeps one copy of each text in a set that is never destroyed; its nodes don't move when it
 * grows, so the addresses held by names stay valid.
 */
#include "engine/core/Name.h"

#include <unordered_set>

namespace engine {
namespace {

struct TextHash {
  using is_transparent = void;
  // Lets the set be searched without building a string first.
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

}  // namespace

const std::string& Name::Store(std::string_view text) {
  static auto* texts = new std::unordered_set<std::string, TextHash, std::equal_to<>>;
  auto found = texts->find(text);
  return found != texts->end() ? *found : *texts->emplace(text).first;
}

const std::string& Name::Empty() {
  static const std::string& empty = Store("");
  return empty;
}

}  // namespace engine
