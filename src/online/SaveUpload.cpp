#include "online/SaveUpload.h"

#include "online/GameURL.h"
#include "online/PSave.h"

namespace Vastel {
namespace {

// The marks of the last save that the server has, and of the one sent after it, which it may have.
constexpr const char *kArrivedFile = "/Cache/arrived.txt", *kSentFile = "/Cache/sent.txt";

std::string Digest(const std::string& text) { return std::to_string(std::hash<std::string>()(text)); }

bool Names(const char* file, const std::string& text) { return Use().files->Read(file) == Digest(text); }

}  // namespace

void SaveUpload::Send(const std::string& uid, const std::string& text) {
  waiting_ = Upload{uid, text};
  if (!sending_) SendNext();
}

SaveUpload::Newer SaveUpload::Compare(const std::string& onServer, const std::string& onDevice) {
  bool nothingNew = GameURL::JudgeSave(onDevice) != GameURL::CloudSave::Found || onDevice == onServer;
  if (nothingNew || Names(kArrivedFile, onDevice)) return Newer::Server;
  bool fromHere = Names(kArrivedFile, onServer) || Names(kSentFile, onServer);
  return fromHere ? Newer::Device : Newer::Unclear;
}

void SaveUpload::ServerHas(const std::string& text) { Use().files->Write(kArrivedFile, Digest(text)); }

void SaveUpload::SendNext() {
  sending_ = std::exchange(waiting_, std::nullopt);
  if (!sending_) return;
  if (PSave::PlayAsAccount) Use().files->Write(kSentFile, Digest(sending_->text));
  GameURL::Post(GameURL::UploadData, sending_->uid, {{"version", GameURL::DefaultVersion}, {"data", sending_->text}},
                {this, &SaveUpload::Arrived}, {this, &SaveUpload::Failed});
}

void SaveUpload::Arrived(std::string) {
  if (PSave::PlayAsAccount) ServerHas(sending_->text);  // a guest's copy can't be fetched again
  SendNext();
}

// The next save brings everything again.
void SaveUpload::Failed(std::string) { SendNext(); }

}  // namespace Vastel
