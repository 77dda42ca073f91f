#pragma once
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/EventKey.h"

namespace Vastel {

class CardData;

// What one level of an ability brings.
struct CardSkillStatItem {
  int Level = 0;
  std::string PreDes, keyPreDes;  // one line with {0} for the value, and the key of its translation
  EventKey::StatEvent Stat = EventKey::StatEvent::None;
  int Value = 0;                     // a percentage or a plain number, by stat
  std::string GetDes(int id) const;  // for a card id or a place in the pool
};

// The numbers that an ability builds on: those of its card, or of a unit in the battle with its rank and boosts.
struct AbilityOwner {
  int atk = 0, hp = 0, ap = 0, aspd = 0, evasion = 0, hit = 0;
};

// The ability of one unit. Its level grows in play and is saved with the card.
class UnitSkillData : public DataAsset {
 public:
  int id = 0;                                 // card id - 100
  int cLevel = 0;                             // 0 to 4
  std::string abilityName, abilityDes;        // the description with {0} for its value
  std::string keyAbilityName, keyAbilityDes;  // of their translations
  Sprite abilityIcon;
  EventKey::StatEvent StatType = EventKey::StatEvent::Ap;  // what the value is a part of
  std::vector<CardSkillStatItem> items;                    // by level

  int CurrentLevel() const { return cLevel; }
  std::string AbilityName() const;
  bool IsMax() const { return cLevel > 3; }
  void Upgrade();  // without a price
  void SetLevel(int value) { cLevel = value; }
  int GetStatValue(EventKey::StatEvent type) const;  // of the current level, or the nearest lower one that has it
  std::string GetDes() const;                        // with the numbers of its card
  virtual std::string GetDesFor(const AbilityOwner& owner) const;

 protected:
  CardData* Card() const;
  std::string Pattern() const;  // `abilityDes` in the chosen language
  static std::string Colored(int value);
  std::string Describe(const std::string& text, const AbilityOwner& owner) const;  // with the main value
};

// Abilities that are described in other words from some level on. An empty text leaves it to the level below.
class UnitSkillDataByLevel : public UnitSkillData {
 public:
  std::string desLevel2, desLevel3, desLevel5;
  std::string GetDesFor(const AbilityOwner& owner) const override;
};

// Abilities whose description tells several values.
class UnitSkillData15 : public UnitSkillData {
 public:
  std::string GetDesFor(const AbilityOwner& owner) const override;
};
class UnitSkillData19 : public UnitSkillData {
 public:
  std::string GetDesFor(const AbilityOwner& owner) const override;
};
class UnitSkillData20 : public UnitSkillData {
 public:
  std::string GetDesFor(const AbilityOwner& owner) const override;
};
class UnitSkillData23 : public UnitSkillData {
 public:
  std::string GetDesFor(const AbilityOwner& owner) const override;
};

}  // namespace Vastel
