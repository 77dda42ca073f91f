/*
 * Builds the requests to the game's server and judges its replies. Get and Post put the configured
 * base address before a path, while JudgeSave and IsNameTaken look at a reply only after it has
 * become JSON.
 */
#include "online/GameURL.h"

#include <nlohmann/json.hpp>

#include "data/JsonKey.h"
#include "data/SaveLoad.h"

namespace Vastel {
namespace {

// Whatever is no JSON counts as a text.
Json Read(const std::string& reply) { return JK::Parse(reply, Json(reply)); }

std::string Address(const char* path) { return Setting("BackendBaseUrl") + path; }

}  // namespace

GameURL::Fields GameURL::SetupAndroid(const std::string& uid) {
  return {{"uid", uid}, {"platform", "android"}, {"package", PackageName}};
}

void GameURL::Get(const char* path, Callback<std::string> done, Callback<std::string> failed) {
  Use().http->Get(Address(path), std::move(done), std::move(failed));
}

void GameURL::Post(const char* path, const std::string& uid, const Fields& fields, Callback<std::string> done,
                   Callback<std::string> failed) {
  Fields form = SetupAndroid(uid);
  form.insert(form.end(), fields.begin(), fields.end());
  Use().http->Post(Address(path), form, std::move(done), std::move(failed));
}

// An empty reply, null, {} and a quoted "{}" mean that there is no save. An empty array is
// Unreadable, as is an object that SaveLoad doesn't take for a save.
GameURL::CloudSave GameURL::JudgeSave(const std::string& reply) {
  Json value = Read(reply);
  if (value.is_null() || value == "" || value == "{}" || (value.is_object() && value.empty())) return CloudSave::None;
  return value.is_object() && SaveLoad::IsSave(value) ? CloudSave::Found : CloudSave::Unreadable;
}

bool GameURL::IsNameTaken(const std::string& reply) {
  // The number 1 and the quoted "1" both count; other replies give false.
  Json value = Read(reply);
  return value == 1 || value == "1";
}

}  // namespace Vastel
