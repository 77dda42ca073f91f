#include "online/GameURL.h"

#include <nlohmann/json.hpp>

#include "data/SaveLoad.h"

namespace Vastel {
namespace {

// Whatever is no JSON counts as a text.
Json Read(const std::string& reply) {
  Json value = Json::parse(reply, nullptr, false);
  return value.is_discarded() ? Json(reply) : value;
}

}  // namespace

void GameURL::Post(const char* path, const std::string& uid, const Fields& fields, Callback<std::string> done,
                   Callback<std::string> failed) {
  Fields form = {{"uid", uid}, {"platform", "android"}, {"package", PackageName}};
  form.insert(form.end(), fields.begin(), fields.end());
  Use().http->Post(Setting("BackendBaseUrl") + path, form, std::move(done), std::move(failed));
}

GameURL::CloudSave GameURL::JudgeSave(const std::string& reply) {
  Json value = Read(reply);
  if (value.is_null() || value == "" || value == "{}" || (value.is_object() && value.empty())) return CloudSave::None;
  return value.is_object() && SaveLoad::IsSave(value) ? CloudSave::Found : CloudSave::Unreadable;
}

bool GameURL::IsNameTaken(const std::string& reply) {
  Json value = Read(reply);
  return value == 1 || value == "1";
}

}  // namespace Vastel
