#pragma once
#include <optional>
#include <string>

#include "framework/Singleton.h"

namespace Vastel {

// Brings saves to the server in their order: one is on its way, the newest one waits behind it. It remembers what the
// server has, so that neither of the two copies ever replaces newer progress unasked.
class SaveUpload : public SingletonFreeAlive<SaveUpload> {
 public:
  void Send(const std::string& uid, const std::string& text);

  enum class Newer { Server, Device, Unclear };
  static Newer Compare(const std::string& onServer, const std::string& onDevice);
  static void ServerHas(const std::string& text);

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
