#pragma once
#include <string_view>

#include "framework/core/Vastel.h"

namespace Vastel {

// The name of a class as it stands in the code: "Vastel::GameManager".
template <class T>
constexpr std::string_view FullTypeName() {
  std::string_view f = __PRETTY_FUNCTION__;  // "... [with T = Vastel::GameManager; ...]"
  f = f.substr(f.find("T = ") + 4);
  return f.substr(0, f.find_first_of(";]"));
}
// The same without its namespace: "GameManager".
template <class T>
constexpr std::string_view TypeName() {
  std::string_view name = FullTypeName<T>();
  size_t colon = name.rfind(':');
  return colon == name.npos ? name : name.substr(colon + 1);
}

}  // namespace Vastel
