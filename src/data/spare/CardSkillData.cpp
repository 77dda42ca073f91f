/*
 * Levels a cardless ability and fills its description from numbers that the caller passes.
 */
#include "data/spare/CardSkillData.h"

#include "framework/core/Constant.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

void CardSkillData::Upgrade() {
  if (!IsMax()) cLevel++;
  else Toast(Constant::Maximum());
}

int CardSkillData::GetStatValue(EventKey::StatEvent type) const {
  // Searches from the back, so of two items with one stat the later wins.
  auto last = std::ranges::find(items.rbegin(), items.rend(), type, &CardSkillStatItem::Stat);
  return last == items.rend() ? 0 : last->Value;
}

std::string CardSkillData::GetDes(const std::vector<int>& value) const {
  auto shown = [&](size_t i) {
    // A missing input shows 0; 300 with a stat value of 50 shows 150.
    return Fmt("<color=#0CEEDB>{0} </color>",
               i < value.size() ? int64_t{value[i]} * GetStatValue(AbilityStats[i]) / 100 : 0);
  };
  if (AbilityStats.size() == 1) return Fmt(skillDes, shown(0));
  return AbilityStats.size() == 2 ? Fmt(skillDes, shown(0), shown(1)) : skillDes;
}

}  // namespace Vastel
