#pragma once
#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A yes or no that this device remembers. Only a stored 1 is a yes.
struct StoredFlag {
  const char* key;
  bool fallback;
  bool IsStored() const { return Use().preferences->Has(key); }
  operator bool() const { return IsStored() ? Use().preferences->GetInt(key) == 1 : fallback; }
  void operator=(bool value) const { Use().preferences->SetInt(key, value); }
};

// Who plays on this device.
struct PSave {
  static constexpr StoredFlag FirstOpenGame{"firstopengame", true};   // nobody signed in yet, or since the last logout
  static constexpr StoredFlag PlayAsAccount{"playAsAccount", false};  // every save also goes to the server
  static constexpr StoredFlag IsNewPlayer{"repn", true};
};

}  // namespace Vastel
