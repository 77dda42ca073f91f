#pragma once
#include <string>

#include "engine/Services.h"
#include "framework/Vastel.h"

namespace Vastel {

// The game's own server: where it is, what it is asked and how its answers are read. It knows a player only by the
// user id.
struct GameURL {
  static constexpr const char* DownloadData = "/api/v1/gacha/get-data";
  static constexpr const char* UploadData = "/api/v1/gacha/save-data";
  static constexpr const char* UploadUserProfile = "/api/v1/gacha/submit";
  static constexpr const char* ExistAccount = "/api/v1/gacha/check-user";
  static constexpr const char* SetPower = "/api/v1/gacha/set-power";
  static constexpr const char* PackageName = "com.vastel.ironvale";
  static constexpr const char* DefaultVersion = "1.0.7";  // of the save's format, as the server knows it

  using Fields = Http::Fields;
  // Sends a form that begins with the fields of every request.
  static void Post(const char* path, const std::string& uid, const Fields& fields, Callback<std::string> done = {},
                   Callback<std::string> failed = {});

  enum class CloudSave { None, Found, Unreadable };
  static CloudSave JudgeSave(const std::string& reply);
  static bool IsNameTaken(const std::string& reply);
};

}  // namespace Vastel
