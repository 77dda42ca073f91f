/*
 * Keeps a single feature's state in an enciphered file of its own and a backup, next to the save
 * document. The state goes through the feature's Save2Json and LoadFJson, and the file's name
 * comes from keyEncrypt, so the key must be set before saving or loading. CheckReset hands the
 * same feature to the Almanac as a set of callbacks.
 */
#include "data/Data.h"

#include <nlohmann/json.hpp>

#include "data/Almanac.h"
#include "data/GameRS.h"
#include "data/HandleFile.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "online/GameURL.h"

namespace Vastel {
namespace {

// The same name in every version: the key, enciphered, without what would be a folder.
std::string FileOf(const Data& feature, const char* folder) {
  std::string name = HandleFile::AESEncryption(feature.keyEncrypt);
  // Base64 can contain a slash, which would split the path. The name depends on the cipher's
  // settings too, so other settings look for another file.
  std::erase(name, '/');
  return Fmt("{0}/{1}", folder, name);
}

void Write(Data& feature, const char* folder) {
  // Without a cipher the name would come out empty, so nothing is written.
  if (HandleFile::HasCipher()) HandleFile::Save(FileOf(feature, folder), feature.Save2Json().dump());
}

// Null when the file is missing or damaged.
Json Read(const Data& feature, const char* folder) {
  if (!HandleFile::HasCipher()) return {};
  Json node = JK::Parse(HandleFile::Load(FileOf(feature, folder)));
  return node.is_object() ? node : Json();
}

}  // namespace

bool Data::CheckReset(DayStamp& since, int timeLife) {
  return GameRS::Ins()->Almanac->Turn(since, timeLife,
                                      {PeriodName(), [this] { return SavePeriod(); },
                                       [this](const Json& node) { LoadPeriod(node); }, [this] { ResetOnOverDay(); }});
}

std::string Data::PeriodName() const {
  const TypeInfo* type = TypeInfo::Find(typeid(*this));
  return type ? type->name : "";
}

void Data::SaveLocal() {
  Write(*this, GameURL::Directory);
  SaveBackup();
}

void Data::SaveBackup() { Write(*this, GameURL::DirectoryBackup); }

void Data::LoadLocal() {
  Json node = Read(*this, GameURL::Directory);
  // A null node isn't passed on, because LoadFJson takes null as a fresh start and would drop the
  // state in memory.
  if (node.is_null()) return LoadBackup();
  LoadFJson(node);
}

void Data::LoadBackup() {
  Json node = Read(*this, GameURL::DirectoryBackup);
  if (!node.is_null()) LoadFJson(node);
}

FIELDS(Data, DataAsset, keyEncrypt)

}  // namespace Vastel
