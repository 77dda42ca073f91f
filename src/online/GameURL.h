#pragma once
#include <string>

#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Where the game keeps things: its files on the device, and its own server with what that is asked and how the answers
// are read. The server knows a player only by the user id.
struct GameURL {
  static constexpr const char* Directory = "/Cache";
  static constexpr const char* DirectoryBackup = "/Backup";
  static constexpr const char* DataPath = "/Cache/pd.bat";
  static constexpr const char* PreviousDataPath = "/Cache/pd.old";
  static constexpr const char* DamagedDataPath = "/Cache/pd.damaged";
  static constexpr const char* UserIdPath = "/Cache/ui.bat";
  static constexpr const char* AutoLogin = "/Cache/login.txt";
  static constexpr const char* ArrivedPath = "/Cache/arrived.txt";  // the mark of the last save that the server took
  static constexpr const char* SentPath = "/Cache/sent.txt";        // and of the one sent after it, which it may have

  static constexpr const char* RealTime = "/time.php";
  static constexpr const char* DownloadData = "/api/v1/gacha/get-data";
  static constexpr const char* UploadData = "/api/v1/gacha/save-data";
  static constexpr const char* UploadUserProfile = "/api/v1/gacha/submit";
  static constexpr const char* ExistAccount = "/api/v1/gacha/check-user";
  static constexpr const char* SetPower = "/api/v1/gacha/set-power";
  static constexpr const char* PackageName = "com.vastel.ironvale";
  static constexpr const char* DefaultVersion = "1.0.7";  // of the save's format, as the server knows it

  using Fields = Http::Fields;
  static Fields SetupAndroid(const std::string& uid);  // the fields that every form begins with
  static void Get(const char* path, Callback<std::string> done, Callback<std::string> failed);
  // Sends those, and then `fields`.
  static void Post(const char* path, const std::string& uid, const Fields& fields, Callback<std::string> done = {},
                   Callback<std::string> failed = {});

  enum class CloudSave { None, Found, Unreadable };
  static CloudSave JudgeSave(const std::string& reply);
  static bool IsNameTaken(const std::string& reply);
};

}  // namespace Vastel
