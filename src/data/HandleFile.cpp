/*
 * Reads and writes files through the platform's file service, and enciphers text for the
 * developers' files. Save turns text into AES-256 in CBC mode and then into Base64, and Load goes
 * the same way back. Failures come out as empty strings rather than exceptions, so callers have to
 * check for empty. The key and vector are read from the settings at each use, and both must have
 * the exact length.
 */
#include "data/HandleFile.h"

#include <openssl/evp.h>

#include <memory>

#include "engine/core/Log.h"
#include "engine/platform/Services.h"
#include "online/GameURL.h"

namespace Vastel {
namespace {

constexpr size_t kKeyLength = 32, kIvLength = 16;

std::string CipherKey() { return Setting("CipherKey"); }
std::string CipherIv() { return Setting("CipherIv"); }

// Runs the cipher in one direction; empty when the text is none of its own.
std::string Cipher(const std::string& text, bool encrypt) {
  if (!HandleFile::HasCipher()) return "";
  std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  auto bytes = [](const std::string& s) { return reinterpret_cast<const unsigned char*>(s.data()); };
  // Padding makes the output longer than the text by up to one block of 16 bytes: 100 bytes become
  // 112, and 16 become 32.
  std::string result(text.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  auto* out = reinterpret_cast<unsigned char*>(result.data());
  int length = 0, rest = 0;
  bool done =
      EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, bytes(CipherKey()), bytes(CipherIv()), encrypt) &&
      EVP_CipherUpdate(context.get(), out, &length, bytes(text), static_cast<int>(text.size())) &&
      EVP_CipherFinal_ex(context.get(), out + length, &rest);
  // Deciphering with a wrong key or a cut text usually fails in the last step, at the padding.
  // What was written before that is dropped.
  result.resize(done ? length + rest : 0);
  return result;
}

std::string ToBase64(const std::string& bytes) {
  // Each 3 bytes, also a last incomplete group, take 4 characters, and EVP_EncodeBlock adds a
  // closing zero: 16 bytes need 24 + 1. The zero is cut off again below.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  int length = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                               reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
  text.resize(length);
  return text;
}

std::string FromBase64(const std::string& text) {
  std::string bytes(text.size() / 4 * 3 + 3, '\0');
  int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                               reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
  if (length < 0) return "";
  // EVP_DecodeBlock counts padding as zero bytes: 24 characters that end in two signs give 18, of
  // which 16 are real. Left in, the extra bytes would break the block length that the cipher
  // needs.
  if (text.ends_with("==")) length -= 2;
  else if (text.ends_with("=")) length -= 1;
  bytes.resize(std::max(0, length));
  return bytes;
}

}  // namespace

bool HandleFile::WriteString(const std::string& path, const std::string& text) {
  return Use().files->Write(path, text);
}

std::string HandleFile::ReadString(const std::string& path) { return Use().files->Read(path); }

bool HandleFile::WriteBytes(const std::string& path, const Bytes& bytes) {
  return WriteString(path, std::string(bytes.begin(), bytes.end()));
}

HandleFile::Bytes HandleFile::ReadBytes(const std::string& path) {
  const std::string text = ReadString(path);
  return Bytes(text.begin(), text.end());
}

bool HandleFile::HasCipher() { return CipherKey().size() == kKeyLength && CipherIv().size() == kIvLength; }

std::string HandleFile::AESEncryption(const std::string& text) { return ToBase64(Cipher(text, /*encrypt=*/true)); }

std::string HandleFile::AESDecryption(const std::string& base64) {
  return Cipher(FromBase64(base64), /*encrypt=*/false);
}

void HandleFile::Save(const std::string& path, const std::string& text) {
  // Without this check an empty text would replace the stored file when there is no cipher.
  if (HasCipher()) WriteString(path, AESEncryption(text));
}

std::string HandleFile::Load(const std::string& path) {
  std::string stored = ReadString(path);
  std::string text = AESDecryption(stored);
  // A missing or empty file isn't reported; only content that gives no text is.
  if (text.empty() && !stored.empty()) LogError("{0} can't be deciphered", path);
  return text;
}

void HandleFile::DeleteOldData() {
  // The files of the developers' blocks aren't in this list.
  for (const char* file :
       {GameURL::PreviousDataPath, GameURL::DataPath, GameURL::UserIdPath, GameURL::ArrivedPath, GameURL::SentPath})
    Use().files->Delete(file);
}

}  // namespace Vastel
