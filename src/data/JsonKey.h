#pragma once
#include <string>

#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Reads blocks of the save document. What is missing or of another kind answers the default: the document may be
// damaged, or come from outside.
struct JK {
  static Json Parse(const std::string& text, const Json& ifBroken);
  static Json Parse(const std::string& text);                       // null when it is no JSON
  static bool Exist(const Json& node);                              // not for null, {} and ""
  static int Get(const Json& node, const char* key, int fallback);  // clamped to 32 bits; true is 1
  static int64_t GetLong(const Json& node, const char* key, int64_t fallback);
  static bool Get(const Json& node, const char* key, bool fallback);  // a number is true when it isn't 0
  static std::string Get(const Json& node, const char* key, const char* fallback);
  static const Json& Get(const Json& node, const char* key);    // the object there, or null
  static const Json& List(const Json& node, const char* key);   // the list there, or an empty one
  static int At(const Json& list, size_t index, int fallback);  // a number in a list
};

}  // namespace Vastel
