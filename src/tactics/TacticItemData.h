#pragma once
#include <string>
#include <vector>

#include "data/CardTypes.h"
#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"
#include "framework/text/Translated.h"

namespace Vastel {

// How an offer shows whom a tactic helps.
enum class EffectOnType { Normal, NoDisplay, Text };

// A perk for the rest of a battle. Taking it again raises its level.
class TacticItemData : public DataAsset {
 public:
  static constexpr int kFiller = 100;  // a `Stack` from here on may come several times in one offer

  Faction faction = Faction::None;  // None: for everyone
  std::string Name, FullDes;
  std::vector<std::string> Des;  // for each level, with {0} for its value; the last one holds for all above
  int Id = 0;                    // its place in the catalogue
  int Stack = 5;                 // the highest level
  std::vector<int> Value;        // one for each level
  Sprite Icon;
  EffectOnType EffectOn = EffectOnType::NoDisplay;
  std::string EffectOnValue;

  // In this battle:
  bool isUsing = false;
  int curStack = 0;       // level, 0: not taken
  int step = 0;           // levels that the offer adds
  bool isGiving = false;  // what the last pick pays once is still on its way; a saved run remembers it

  virtual void Init();
  virtual void Apply();
  virtual void ReApply(int stack);  // from a saved run
  virtual void OnSelect();
  virtual bool Usable() const { return curStack < Stack; }
  virtual std::string GetDes() const;
  virtual std::string GetDesAtPause() const;

  bool Destack();
  int CurIndex() const { return curStack > 0 ? curStack - 1 : 0; }
  int GetValue() const { return Held(Value); }
  int GetValue1() const { return Offered(Value); }
  int LevelAfterPick() const;
  std::string GetDesValue() const { return Translated(Held(Des)); }
  std::string GetDesValue1() const { return Translated(Offered(Des)); }

 protected:
  void Restore(int stack);  // held again, without what a pick does at once
  // Of a table with an entry for each level: for the level it has, and for the one that a pick would reach.
  template <class T>
  T Held(const std::vector<T>& table) const {
    return At(table, HeldIndex());
  }
  template <class T>
  T Offered(const std::vector<T>& table) const {
    return At(table, OfferedIndex());
  }
  // A table's entry for a level, the last one beyond its end.
  template <class T>
  static T At(const std::vector<T>& table, int index) {
    return table.empty() ? T{} : table[std::clamp(index, 0, static_cast<int>(table.size()) - 1)];
  }

 private:
  int HeldIndex() const;
  int OfferedIndex() const;
};

}  // namespace Vastel
