#include "online/SaveUpload.h"

#include <nlohmann/json.hpp>

#include "data/HandleFile.h"
#include "data/JsonKey.h"
#include "online/GameURL.h"
#include "online/PSave.h"

namespace Vastel {
namespace {

// Names one text of one player on one server.
std::string Digest(const std::string& uid, const std::string& text) {
  return std::to_string(std::hash<std::string>()(Setting("BackendBaseUrl") + '\n' + uid + '\n' + text));
}

// A number that only grows while a player goes on.
int BattlesIn(const std::string& save) { return JK::Get(JK::Get(JK::Parse(save), "td"), "ct", 0); }

}  // namespace

void SaveUpload::Send(const std::string& uid, const std::string& text) {
  if (!uploads_.empty() && uploads_.back() == Upload{uid, text}) return;
  if (uploads_.size() > 1 && uploads_.back().uid == uid) uploads_.pop_back();
  uploads_.push_back({uid, text});
  if (uploads_.size() == 1) SendFirst();
}

SaveUpload::Newer SaveUpload::Compare(const std::string& uid, const std::string& onServer,
                                      const std::string& onDevice) {
  auto marks = [&](const char* file, const std::string& text) {
    return HandleFile::ReadString(file) == Digest(uid, text);
  };
  if (GameURL::JudgeSave(onDevice) != GameURL::CloudSave::Found || onDevice == onServer) return Newer::Server;
  // Another device has written since. One that was left running may have done so without ever fetching this save,
  // and a server may have dropped it: with as many battles on both sides, the last one's result is at stake.
  if (marks(GameURL::ArrivedPath, onDevice))
    return BattlesIn(onServer) > BattlesIn(onDevice) ? Newer::Server : Newer::Unclear;
  bool fromHere = marks(GameURL::ArrivedPath, onServer) || marks(GameURL::SentPath, onServer);
  return fromHere ? Newer::Device : Newer::Unclear;
}

void SaveUpload::ServerHas(const std::string& uid, const std::string& text) {
  HandleFile::WriteString(GameURL::ArrivedPath, Digest(uid, text));
}

void SaveUpload::SendFirst() {
  const auto& [uid, text] = uploads_.front();
  if (PSave::PlayAsAccount) HandleFile::WriteString(GameURL::SentPath, Digest(uid, text));
  GameURL::Post(GameURL::UploadData, uid, {{"version", GameURL::DefaultVersion}, {"data", text}},
                {this, &SaveUpload::Arrived}, {this, &SaveUpload::Failed});
}

void SaveUpload::Arrived(std::string) {
  const auto& [uid, text] = uploads_.front();
  if (PSave::PlayAsAccount) ServerHas(uid, text);  // a guest's copy can't be fetched again
  Ended(/*failed=*/false);
}

// One that failed is not sent again: the next save brings everything.
void SaveUpload::Ended(bool failed) {
  failed_ = failed;
  uploads_.pop_front();
  if (!uploads_.empty()) return SendFirst();
  std::exchange(whenSent_, {})(!failed);
}

void SaveUpload::WhenSent(Callback<bool> done) {
  if (uploads_.empty()) return done(!failed_);
  whenSent_ = std::move(done);
}

}  // namespace Vastel
