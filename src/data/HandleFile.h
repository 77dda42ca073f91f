#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "framework/core/Vastel.h"

namespace Vastel {

// The files of the game's folder, and the cipher of the developers' ones.
struct HandleFile {
  static bool WriteString(const std::string& path, const std::string& text);  // as a whole or not at all
  static std::string ReadString(const std::string& path);                     // empty when there is no such file

  using Bytes = std::vector<uint8_t>;
  static bool WriteBytes(const std::string& path, const Bytes& bytes);
  static bool WriteBytes(const std::string& path, const std::string& text) { return WriteString(path, text); }
  static Bytes ReadBytes(const std::string& path);

  // AES with the key and vector of the settings CipherKey and CipherIv; empty without them or when it fails.
  static std::string AESEncryption(const std::string& text);  // Base64
  static std::string AESDecryption(const std::string& base64);
  static bool HasCipher();

  static void Save(const std::string& path, const std::string& text);  // enciphered
  static std::string Load(const std::string& path);

  static void DeleteOldData();  // the player's progress and id: the next start is a new player's
};

}  // namespace Vastel
