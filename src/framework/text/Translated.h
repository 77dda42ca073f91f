#pragma once
#include <string>
#include <string_view>

namespace Vastel {

// A text in the chosen language, looked up by its English words: the names and descriptions in the data files have no
// other key. It stays English where the language lacks it.
std::string Translated(std::string_view english);

}  // namespace Vastel
