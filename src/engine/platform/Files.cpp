/*
 * Keeps the game's texts as files below one folder, and its preferences as one JSON object on top
 * of them. New text goes into a ".new" file that is then renamed, so the final name does not stand
 * for a half-written one. Write waits for the disk before the rename; Replace renames at once,
 * keeps the former file and leaves the waiting to another thread. A file that could not be read is
 * remembered, and nothing overwrites or deletes it until a read succeeds. Preferences are loaded
 * at first use and saved at each change.
 */
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <future>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/platform/LocalServices.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

// Answers the open file, or -1 when not all of the text found its place.
int WriteWhole(const fs::path& file, std::string_view text) {
  int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  while (handle >= 0 && !text.empty()) {
    // The system may take just a part, so the rest is offered again.
    ssize_t written = write(handle, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) {
      // Closing may change errno, which the caller still needs for its message.
      int error = errno;
      close(handle);
      errno = error;
      return -1;
    }
    text.remove_prefix(written);
  }
  return handle;
}

std::optional<std::string> ReadWhole(const fs::path& file) {
  const int handle = open(file.c_str(), O_RDONLY | O_CLOEXEC);
  if (handle < 0) return std::nullopt;
  std::string text;
  char chunk[16384];
  ssize_t length;
  // An interrupted read gives -1: it adds nothing and is tried again. The loop ends with 0 at the
  // end of the file or with a real error, so an empty file is told from a failed one.
  while ((length = read(handle, chunk, sizeof chunk)) > 0 || (length < 0 && errno == EINTR))
    text.append(chunk, std::max<ssize_t>(length, 0));
  const int error = errno;
  close(handle);
  errno = error;
  return length == 0 ? std::optional(std::move(text)) : std::nullopt;
}

// Waits until the disk has it all.
bool Settle(int handle) {
  bool settled = fsync(handle) == 0;
  int error = errno;
  close(handle);
  errno = error;
  return settled;
}

// Text files in one folder.
class FolderFiles : public Files {
 public:
  explicit FolderFiles(fs::path folder) : folder_(std::move(folder)) {}

  ~FolderFiles() override {
    if (lock_ >= 0) close(lock_);
  }

  // The lock lies on the folder itself and is let go when the handle closes, at the latest with
  // the process. False means that someone else holds it; other failures to lock don't stop the
  // game.
  bool Claim() override {
    if (lock_ < 0) lock_ = open(folder_.c_str(), O_RDONLY | O_CLOEXEC);
    return flock(lock_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
  }
  bool Unreadable(const std::string& path) override { return unreadable_.contains(path); }
  bool Exists(const std::string& path) override {
    std::error_code ignored;
    return Inside(path) && fs::is_regular_file(Place(path), ignored);
  }
  std::string Read(const std::string& path) override {
    // A missing file reads as empty and is not counted as unreadable. The error is logged once,
    // until a read succeeds again.
    std::optional<std::string> text = Exists(path) ? ReadWhole(Place(path)) : "";
    if (text) unreadable_.erase(path);
    else if (unreadable_.insert(path).second) LogError("{0} can't be read: {1}", path, std::strerror(errno));
    return std::move(text).value_or("");
  }
  bool Write(const std::string& path, std::string_view text) override {
    if (!Inside(path) || Unreadable(path)) return false;
    fs::path file = Place(path), fresh = Fresh(path);
    // The new text has to be on the disk before it takes the name.
    int handle = WriteWhole(fresh, text);
    // The order matters: renamed before it was settled, the name could stand for an incomplete
    // file after a power cut.
    if (handle >= 0 && Settle(handle) && rename(fresh.c_str(), file.c_str()) == 0) return true;
    return Fail(path, fresh);
  }
  bool Replace(const std::string& path, std::string_view text, const std::string& keptAs) override {
    if (!Inside(path) || !Inside(keptAs) || Unreadable(path)) return false;
    // What is kept has to be on the disk before anything takes its place.
    if (settling_.valid() && !settling_.get()) LogError("the disk did not take what was written last");
    fs::path file = Place(path), fresh = Fresh(path);
    int handle = WriteWhole(fresh, text);
    if (handle < 0) return Fail(path, fresh);
    fs::path kept = Place(keptAs), gone = Place(keptAs + ".gone");
    if (Exists(path)) {
      rename(kept.c_str(), gone.c_str());  // to delete it here would take longer than all the rest
      // For a moment no file has the name. If the game ends here, the text is still there under
      // the name it is kept as, where FilePreferences looks next.
      rename(file.c_str(), kept.c_str());
    }
    bool named = rename(fresh.c_str(), file.c_str()) == 0;
    if (!named) Fail(path, fresh);
    // The handle belongs to the file, not to its name, so it outlives the rename. The next Replace
    // collects the answer; a future from std::async also waits when it is destroyed, so the last
    // text is still settled.
    settling_ = std::async(std::launch::async, [handle, gone] {
      unlink(gone.c_str());
      return Settle(handle);
    });
    return named;
  }
  void Delete(const std::string& path) override {
    std::error_code ignored;
    if (Exists(path) && !Unreadable(path)) fs::remove(Place(path), ignored);
  }

 private:
  // The leading slash has to go: joined with an absolute path, the folder would be dropped.
  // "/a/b.json" becomes a/b.json below it. Needs a path that passed Inside.
  fs::path Place(const std::string& path) const { return folder_ / path.substr(1); }
  fs::path Fresh(const std::string& path) const {
    std::error_code ignored;
    fs::create_directories(Place(path).parent_path(), ignored);
    return Place(path + ".new");
  }
  static bool Fail(const std::string& path, const fs::path& fresh) {
    // Logged before the removal, which may change errno.
    LogError("{0} could not be written: {1}", path, std::strerror(errno));
    std::error_code ignored;
    fs::remove(fresh, ignored);
    return false;
  }
  static bool Inside(const std::string& path) {
    // A second slash would leave an absolute path once Place has cut the first.
    bool inside = path.size() > 1 && path[0] == '/' && path[1] != '/';
    // Just a whole part ".." is refused; a name like "a..b" passes.
    for (const fs::path& part : fs::path(path)) inside &= part != "..";
    if (!inside) LogError("{0} is no place in the game's folder", path);
    return inside;
  }
  fs::path folder_;
  std::future<bool> settling_;
  std::set<std::string> unreadable_;
  int lock_ = -1;  // the open folder
};

// Preferences in one JSON file, written at each change. The one before it helps out when it is damaged: without them
// the game would take its player for a new one.
class FilePreferences : public Preferences {
 public:
  explicit FilePreferences(std::shared_ptr<Files> files) : files_(std::move(files)) {}

  bool Has(const std::string& key) override { return Values().contains(key); }
  int GetInt(const std::string& key, int fallback) override {
    auto found = Values().find(key);
    // A number too large for an int is not cut but answered with the fallback: 5000000000 would
    // come back as another number and so fail the comparison.
    return found != Values().end() && found->is_number_integer() && *found == found->get<int>() ? found->get<int>()
                                                                                                : fallback;
  }
  std::string GetText(const std::string& key, const std::string& fallback) override {
    auto found = Values().find(key);
    return found != Values().end() && found->is_string() ? found->get<std::string>() : fallback;
  }
  void SetInt(const std::string& key, int value) override { Set(key, value); }
  void SetText(const std::string& key, const std::string& value) override { Set(key, value); }
  void Delete(const std::string& key) override {
    if (Values().erase(key)) Save();
  }
  void DeleteAll() override {
    if (Values().empty()) return;
    values_ = Json::object();
    Save();
  }

 private:
  static constexpr const char *kFile = "/preferences.json", *kPrevious = "/preferences.old.json";

  Json& Values() {
    // Null means not loaded yet. Without any good file an empty object takes its place, or the
    // disk would be asked at every call.
    if (!values_.is_null()) return values_;
    values_ = Read(kFile);
    if (values_.is_null()) values_ = Read(kPrevious);
    if (values_.is_null()) values_ = Json::object();
    return values_;
  }
  // Null when the file is missing, damaged or unreadable.
  Json Read(const std::string& path) {
    std::string text = files_->Read(path);
    Json read = ReadFlat(text);
    if (read.is_object()) return read;
    if (!text.empty()) LogError("{0} is damaged", path);
    // An unreadable file is spared here, and Replace refuses it too: its content survives, while
    // changes stay in memory.
    files_->Delete(path);  // or it would be kept in place of a good one
    return {};
  }
  void Set(const std::string& key, Json value) {
    // A new key starts as null, which differs from any number or text, so it is saved. Setting the
    // same value again writes nothing.
    Json& slot = Values()[key];
    if (slot == value) return;
    slot = std::move(value);
    Save();
  }
  // Bytes that are not valid UTF-8 are replaced; by default dump would throw on them.
  void Save() { files_->Replace(kFile, values_.dump(1, ' ', false, Json::error_handler_t::replace), kPrevious); }

  std::shared_ptr<Files> files_;
  Json values_;
};

}  // namespace

// Keeps the values of the outermost object and drops what is nested deeper. Broken text does not
// throw: like a list or a bare number it gives null.
Json ReadFlat(const std::string& text) {
  Json read = Json::parse(
      text, [](int depth, Json::parse_event_t, Json&) { return depth <= 1; }, false);
  return read.is_object() ? read : Json();
}

std::shared_ptr<Files> LocalFiles(const std::string& folder) { return std::make_shared<FolderFiles>(folder); }
std::shared_ptr<Preferences> LocalPreferences(std::shared_ptr<Files> files) {
  return std::make_shared<FilePreferences>(std::move(files));
}

}  // namespace engine
