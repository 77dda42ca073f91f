/*
 * Maps a package and uid to a save and a name, over one SQLite connection that the constructor
 * opens and checks. The public methods hand an SQL text and its values to Run, which prepares,
 * binds, steps once and finalizes, so no statement outlives its call. SetSave and SetName each
 * fill one column and leave the other as it was. Nothing here locks, so callers on several threads
 * must take turns.
 */
#pragma once
#include <sqlite3.h>

#include <filesystem>
#include <initializer_list>
#include <iostream>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

struct Player {
  std::string package, uid;
};

// The players' saves and names in an SQLite file. What fails throws, and the request is answered with an error. A
// damaged file is set aside, and a new one begins.
class Players {
 public:
  explicit Players(const std::string& file) : file_(file) {
    if (Open()) return;
    const std::string kept = file + ".damaged";
    std::cerr << file << " is damaged; it is kept as " << kept << "\n";
    // The damaged file is still open here. The second Open closes it when it replaces the
    // connection, and starts an empty file under the old name.
    std::filesystem::rename(file, kept);
    Open();
  }

  std::optional<std::string> SaveOf(const Player& who) {
    // SetName alone makes a row whose save is NULL. It must not match, as Run builds a string from
    // the first column and has no case for NULL.
    return Run("SELECT save FROM players WHERE package = ? AND uid = ? AND save NOT NULL", {who.package, who.uid});
  }
  void SetSave(const Player& who, const std::string& save) {
    Run("INSERT INTO players (package, uid, save) VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET save = excluded.save",
        {who.package, who.uid, save});
  }
  void SetName(const Player& who, const std::string& name) {
    Run("INSERT INTO players (package, uid, name) VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET name = excluded.name",
        {who.package, who.uid, name});
  }
  bool OtherHas(const Player& who, const std::string& name) {
    return Run("SELECT uid FROM players WHERE (package, uid) != (?, ?) AND name = ?", {who.package, who.uid, name})
        .has_value();
  }
  void Clear() { Run("DELETE FROM players"); }

 private:
  bool Open() try {
    sqlite3* opened = nullptr;
    sqlite3_open(file_.c_str(), &opened);
    database_.reset(opened);
    sqlite3_busy_timeout(opened, 2000);
    // sqlite3_open puts off reading the file, so a file that is no database shows up at this
    // statement.
    Run("CREATE TABLE IF NOT EXISTS players (package TEXT, uid TEXT, save TEXT, name TEXT, PRIMARY KEY (package, "
        "uid))");
    return Run("PRAGMA quick_check") == "ok";
  } catch (const std::runtime_error&) {
    const int reason = sqlite3_errcode(database_.get());
    // Only damage leads to a new file. A locked or unwritable one is thrown on, and stays in its
    // place.
    if (reason != SQLITE_NOTADB && reason != SQLITE_CORRUPT) throw;
    return false;
  }

  // Answers the first value of the first row, if there is one.
  std::optional<std::string> Run(const char* sql, std::initializer_list<std::string> values = {}) {
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(database_.get(), sql, -1, &prepared, nullptr);
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, sqlite3_finalize);
    int place = 0;
    // Places count from 1. SQLITE_STATIC makes no copy, which holds because the caller's strings
    // outlive the statement.
    for (const std::string& value : values)
      sqlite3_bind_text(prepared, ++place, value.data(), static_cast<int>(value.size()), SQLITE_STATIC);
    const int result = sqlite3_step(prepared);
    if (result == SQLITE_DONE) return std::nullopt;
    if (result != SQLITE_ROW) throw std::runtime_error(file_ + ": " + sqlite3_errmsg(database_.get()));
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(prepared, 0));
    return std::string(text, sqlite3_column_bytes(prepared, 0));
  }

  const std::string file_;
  std::unique_ptr<sqlite3, decltype(&sqlite3_close)> database_{nullptr, sqlite3_close};
};
