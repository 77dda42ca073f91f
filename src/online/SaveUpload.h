#pragma once
#include <optional>
#include <string>

#include "framework/Singleton.h"

namespace Vastel {

// Brings saves to the server in their order: one is on its way, the newest one waits behind it. What did not arrive is
// remembered, so that an older copy from the server never replaces it unasked.
class SaveUpload : public SingletonFreeAlive<SaveUpload> {
 public:
  void Send(const std::string& uid, const std::string& text);
  static bool HasUnsent(const std::string& uid);
  static void Forget();

 private:
  struct Upload {
    std::string uid, text;
  };
  void SendNext();
  void Arrived(std::string);
  void Failed(std::string);

  std::optional<Upload> sending_, waiting_;
};

}  // namespace Vastel
