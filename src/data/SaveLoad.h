#pragma once
#include <map>
#include <string>

#include "data/SaveSystem.h"
#include "engine/content/Content.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// Keeps all of the player's progress in one document.
class SaveLoad : public SingletonBindAlive<SaveLoad> {
 public:
  bool loaded = false;     // before that nothing is ever written
  bool ForceSave = false;  // the next save goes through in a fight, without a network and in every scene

  bool Loaded() const { return loaded; }
  void Save();
  void SaveLocal() { Save(); }
  void SaveFeature(FeatureSave reason) { Save(); }
  void Load();
  void LoadLocal() { Load(); }

  // The document's text: as it is stored, and as it came down from the server. A text that is no save is refused.
  static std::string LoadStringLocalData();
  static bool SaveLocalData(const std::string& text);
  std::string NewestText() const;  // also when the disk had no room for it
  static bool IsUnreadable();      // there is a save, but the device does not give it
  static bool IsSave(const Json& document);
  // A damaged file is set aside, and the one before it takes its place. Null for a new player.
  static Json ReadDocument();

  void WhenAppPauses() override;
  void WhenAppResumes() override;
  void WhenAppLosesFocus() override;
  void WhenAppQuits() override;

 private:
  bool MaySave() const;
  void KeepUnchanged(const Json& document);
  std::string WriteDocument() const;
  void Store();
  std::string Obstacle() const;  // what keeps the progress from being stored, for the player; empty: nothing
  Routine StoreAgain();
  std::map<std::string, std::string> unread_;  // parts that stay as they are: damaged ones, and those of newer versions
  std::string unwritten_;                      // the last save, while the disk does not take it
  bool isFrozen_ = false;                      // the save stays as it was: the game's tables are damaged
  RoutineRef storing_;                         // tries it again
  float scaleBeforePause_ = 1;                 // a paused game stays paused
};

// Saves at once, also in a fight and without a network.
void SaveNow();

}  // namespace Vastel
