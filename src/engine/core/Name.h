/*
 * A name is just a pointer to a stored text, so copying it and comparing two names costs the same
 * for any length. Making one from text needs a lookup in the store.
 */
#pragma once
#include <string>
#include <string_view>

namespace engine {

// A text that is stored once and compared by its address: names, tags, parts, events.
class Name {
 public:
  Name() : text_(&Empty()) {}
  Name(std::string_view text) : text_(&Store(text)) {}
  // The text must not be null, because its length is measured here.
  Name(const char* text) : Name(std::string_view(text)) {}
  Name(const std::string& text) : Name(std::string_view(text)) {}

  const std::string& str() const { return *text_; }
  const char* c_str() const { return text_->c_str(); }
  bool empty() const { return text_->empty(); }
  explicit operator bool() const { return !empty(); }
  bool operator==(Name o) const { return text_ == o.text_; }
  // Compares characters and so stores nothing for the other text.
  bool operator==(std::string_view o) const { return *text_ == o; }
  bool operator==(const char* o) const { return *text_ == o; }
  // The lowest bits hardly differ between addresses. Dropping them merges no two texts, as a
  // string is larger than 16 bytes.
  size_t Hash() const { return reinterpret_cast<size_t>(text_) >> 4; }

 private:
  static const std::string& Store(std::string_view text);
  static const std::string& Empty();
  const std::string* text_;
};

}  // namespace engine

template <>
struct std::hash<engine::Name> {
  size_t operator()(engine::Name n) const { return n.Hash(); }
};
