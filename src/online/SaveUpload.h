#pragma once
#include <deque>
#include <string>

#include "framework/core/Singleton.h"

namespace Vastel {

// Brings saves to the server in their order: one is on its way, a player's newest one waits behind it. It remembers
// what the server has, so that neither of the two copies ever replaces newer progress unasked.
class SaveUpload : public SingletonFreeAlive<SaveUpload> {
 public:
  void Send(const std::string& uid, const std::string& text);
  bool IsBehind() const { return failed_ || !uploads_.empty(); }  // the server lacks the last save that was sent
  void WhenSent(Callback<bool> done);  // nothing is on its way any more; tells whether the last one has arrived

  enum class Newer { Server, Device, Unclear };
  static Newer Compare(const std::string& uid, const std::string& onServer, const std::string& onDevice);
  static void ServerHas(const std::string& uid, const std::string& text);

 private:
  struct Upload {
    std::string uid, text;
    bool operator==(const Upload&) const = default;
  };
  void SendFirst();
  void Arrived(std::string);
  void Failed(std::string) { Ended(/*failed=*/true); }
  void Ended(bool failed);

  std::deque<Upload> uploads_;  // the first one is on its way
  bool failed_ = false;         // the last one that ended
  Callback<bool> whenSent_;
};

}  // namespace Vastel
