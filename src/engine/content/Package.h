#pragma once
#include <string>

namespace engine {

// Files that come with the game: content and fonts. A phone keeps them inside the installed package, where only SDL
// finds them.
bool IsPackaged(const std::string& file);
std::string ReadPackaged(const std::string& file);  // empty when missing

}  // namespace engine
