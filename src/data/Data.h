#pragma once
#include <string>

#include "data/DayStamp.h"
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A feature of the game that remembers something: its tables come from content, its state from the save document.
class Data : public DataAsset {
 public:
  std::string keyEncrypt;  // names its own file

  virtual void ResetOnOverDay() {}  // the day, week or month starts anew
  // Moves the feature on to the day, week or month of today (see Almanac::Turn).
  bool CheckReset(DayStamp& since, int timeLife);
  // What belongs to that day, week or month: the whole block, unless it keeps more.
  virtual Json SavePeriod() { return Save2Json(); }
  virtual void LoadPeriod(const Json& node) { LoadFJson(node); }
  virtual std::string PeriodName() const;        // the class
  virtual void Refresh() {}                      // the app is back: it may be another day
  virtual void Reload() {}                       // drops what loading adds to
  virtual void LoadFJson(const Json& node) = 0;  // null when the document has nothing: a fresh start
  virtual void WhenAllLoaded() {}                // for what needs the other blocks of the document
  virtual Json Save2Json() = 0;

  void SetKey(const std::string& key) { keyEncrypt = key; }
  // The feature's own enciphered file and its backup, for developers. Without either it stays as it is.
  void SaveLocal();
  void SaveBackup();
  void LoadLocal();
  void LoadBackup();
};

}  // namespace Vastel
