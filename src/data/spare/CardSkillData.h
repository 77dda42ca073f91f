#pragma once
#include "data/UnitSkillData.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// An ability that belongs to no card: whoever asks for its description brings the numbers that it builds on.
struct CardSkillData {
  int cLevel = 0;
  std::string skillName, skillDes;  // the description with {0} and {1} for its values
  Sprite skillIcon;
  std::vector<EventKey::StatEvent> AbilityStats;  // one or two
  std::vector<CardSkillStatItem> items;

  bool IsMax() const { return cLevel > 3; }
  void Upgrade();
  void SetLevel(int value) { cLevel = value; }
  int GetStatValue(EventKey::StatEvent type) const;  // of the last item that has it
  std::string GetDes(const std::vector<int>& value) const;
  std::string U15GetDes(int apValue) const { return GetDes({apValue, apValue}); }
};

}  // namespace Vastel
