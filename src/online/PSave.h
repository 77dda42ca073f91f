#pragma once
#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A yes or no that this device remembers.
struct StoredFlag {
  const char* key;
  bool fallback;
  bool IsStored() const { return Use().preferences->Has(key); }
  operator bool() const { return Use().preferences->GetInt(key, fallback) != 0; }
  void operator=(bool value) const { Use().preferences->SetInt(key, value); }
};

// Who plays on this device.
struct PSave {
  static constexpr StoredFlag FirstOpenGame{"firstopengame", true};   // nobody signed in yet, or since the last logout
  static constexpr StoredFlag PlayAsAccount{"playAsAccount", false};  // every save also goes to the server
  static constexpr StoredFlag IsNewPlayer{"repn", true};
};

}  // namespace Vastel
