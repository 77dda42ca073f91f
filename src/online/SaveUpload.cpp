#include "online/SaveUpload.h"

#include "online/GameURL.h"

namespace Vastel {
namespace {

constexpr const char* kUnsentFile = "/Cache/unsent.txt";  // the user id whose newest save the server lacks

}  // namespace

void SaveUpload::Send(const std::string& uid, const std::string& text) {
  if (!HasUnsent(uid)) Use().files->Write(kUnsentFile, uid);
  waiting_ = Upload{uid, text};
  if (!sending_) SendNext();
}

bool SaveUpload::HasUnsent(const std::string& uid) { return Use().files->Read(kUnsentFile) == uid; }

void SaveUpload::Forget() { Use().files->Delete(kUnsentFile); }

void SaveUpload::SendNext() {
  sending_ = std::exchange(waiting_, std::nullopt);
  if (!sending_) return;
  GameURL::Post(GameURL::UploadData, sending_->uid, {{"version", GameURL::DefaultVersion}, {"data", sending_->text}},
                {this, &SaveUpload::Arrived}, {this, &SaveUpload::Failed});
}

void SaveUpload::Arrived(std::string) {
  if (!waiting_ && HasUnsent(sending_->uid)) Forget();
  SendNext();
}

// The next save brings everything again.
void SaveUpload::Failed(std::string) { SendNext(); }

}  // namespace Vastel
