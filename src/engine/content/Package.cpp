/*
 * Opens files through SDL, to tell whether they are there or to return their bytes as one string.
 */
#include "engine/content/Package.h"

#include <SDL.h>

#include <memory>

namespace engine {

namespace {

struct Closes {
  void operator()(SDL_RWops* file) const { SDL_RWclose(file); }
};
using OpenFile = std::unique_ptr<SDL_RWops, Closes>;

OpenFile Open(const std::string& file) { return OpenFile(SDL_RWFromFile(file.c_str(), "rb")); }

}  // namespace

bool IsPackaged(const std::string& file) { return Open(file) != nullptr; }

std::string ReadPackaged(const std::string& file) {
  const OpenFile open = Open(file);
  // SDL_RWsize is negative when it fails, which counts as empty; the last resize cuts the text to
  // what was really read.
  const Sint64 size = open ? SDL_RWsize(open.get()) : 0;
  std::string text(std::max<Sint64>(size, 0), '\0');
  text.resize(text.empty() ? 0 : SDL_RWread(open.get(), text.data(), 1, text.size()));
  return text;
}

}  // namespace engine
