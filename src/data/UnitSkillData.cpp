/*
 * Turns ability records into description text with the owner's numbers filled in, and moves the
 * ability's level. GetDes collects the card's stats and hands them to the virtual GetDesFor, which
 * a battle unit's stats can enter directly. The base version fills one value, a percentage of the
 * stat that StatType picks; the subclasses change the wording by level or fill several values. The
 * level enters the numbers through GetStatValue.
 */
#include "data/UnitSkillData.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/text/Language.h"
#include "framework/text/Translated.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

using StatEvent = EventKey::StatEvent;

RECORD(CardSkillStatItem, Level, PreDes, keyPreDes, Stat, Value)
FIELDS(UnitSkillData, DataAsset, id, abilityName, abilityDes, keyAbilityName, keyAbilityDes, abilityIcon, StatType,
       items)
FIELDS(UnitSkillDataByLevel, UnitSkillData, desLevel2, desLevel3, desLevel5)
FIELDS(UnitSkillData15, UnitSkillData)
FIELDS(UnitSkillData19, UnitSkillData)
FIELDS(UnitSkillData20, UnitSkillData)
FIELDS(UnitSkillData23, UnitSkillData)

namespace {

// Numbers from FirstCard on are taken as card ids, smaller ones as places that CardOf converts.
// Callers check the result for null.
CardData* CardAt(int index) {
  return ConstantRS::Instance()->Cards->GetItem(index >= ConstantItemID::FirstCard ? index
                                                                                   : ConstantItemID::CardOf(index));
}

// Multiplies in 64 bits, as 50,000,000 * 150 would overflow an int. The division drops the
// fraction: 10 percent of 33 is 3.
int Percent(int64_t base, int64_t percent) { return static_cast<int>(base * percent / 100); }

}  // namespace

// The value is a share of the card's ap, whatever Stat says, and 0 without a card.
std::string CardSkillStatItem::GetDes(int id) const {
  CardData* card = CardAt(id);
  return Fmt(Language::GetKey(keyPreDes, PreDes), card ? Percent(card->GetAp(), Value) : 0);
}

std::string UnitSkillData::AbilityName() const {
  std::string name = Language::GetKey(keyAbilityName, abilityName);
  return name.empty() ? abilityName : name;
}

void UnitSkillData::Upgrade() {
  // Levels run from 0, so the last raise is from 3 to 4.
  if (!IsMax()) cLevel++;
  else Toast(Constant::Maximum());
}

int UnitSkillData::GetStatValue(StatEvent type) const {
  // Starts at the last item when the level lies beyond the list: with three items, level 4 begins
  // at index 2. The cast keeps an empty list at -1, so the loop is skipped and the answer is 0.
  for (int level = std::min(cLevel, static_cast<int>(items.size()) - 1); level >= 0; level--)
    if (items[level].Stat == type) return items[level].Value;
  return 0;
}

CardData* UnitSkillData::Card() const { return CardAt(id); }

std::string UnitSkillData::Pattern() const { return Language::GetKey(keyAbilityDes, abilityDes); }

std::string UnitSkillData::Colored(int value) { return Fmt("<color=#0CEEDB>{0}</color>", value); }

std::string UnitSkillData::Describe(const std::string& text, const AbilityOwner& owner) const {
  // Any stat without a case of its own builds on ap.
  const int base = StatType == StatEvent::None      ? 0
                   : StatType == StatEvent::Atk     ? owner.atk
                   : StatType == StatEvent::Hp      ? owner.hp
                   : StatType == StatEvent::Aspd    ? owner.aspd
                   : StatType == StatEvent::Evasion ? owner.evasion
                   : StatType == StatEvent::Hit     ? owner.hit
                                                    : owner.ap;
  // With atk 200 and a value of 150 the text shows 300.
  return Fmt(text, Colored(Percent(base, GetStatValue(StatType))));
}

std::string UnitSkillData::GetDes() const {
  const CardData* card = Card();
  if (!card) return GetDesFor({});
  // The order must follow the fields of AbilityOwner; all are ints, so the compiler would not
  // notice a swap.
  return GetDesFor({card->GetAtk(), card->GetHp(), card->GetAp(), card->GetAspd(), card->GetEvasion(), card->GetHit()});
}

std::string UnitSkillData::GetDesFor(const AbilityOwner& owner) const { return Describe(Pattern(), owner); }

std::string UnitSkillDataByLevel::GetDesFor(const AbilityOwner& owner) const {
  // cLevel counts from 0, so 4 is the fifth level. If desLevel5 is empty, the checks fall through
  // to desLevel3, then desLevel2, then the base text.
  if (cLevel >= 4 && !desLevel5.empty()) return Describe(Translated(desLevel5), owner);
  if (cLevel >= 2 && !desLevel3.empty()) return Describe(Translated(desLevel3), owner);
  if (cLevel >= 1 && !desLevel2.empty()) return Describe(Translated(desLevel2), owner);
  return UnitSkillData::GetDesFor(owner);
}

std::string UnitSkillData15::GetDesFor(const AbilityOwner& owner) const {
  // The flat 20 is added after the percentage: ap 200 at 30 percent gives 60 + 20 = 80.
  return Fmt(Pattern(), Colored(owner.hp / 2), Colored(Percent(owner.ap, GetStatValue(StatEvent::ReplicaHp))),
             Colored(owner.atk / 2), Colored(Percent(owner.ap, GetStatValue(StatEvent::ReplicaAtk)) + 20));
}

std::string UnitSkillData19::GetDesFor(const AbilityOwner& owner) const {
  // Whole-number division: aspd 125 shows 12, and ap 250 shows 2.
  return Fmt(Pattern(), Colored(owner.aspd / 10), Colored(owner.ap / 100),
             Colored(GetStatValue(StatEvent::U19MaxStack)));
}

std::string UnitSkillData20::GetDesFor(const AbilityOwner& owner) const {
  // The first number is shown plain; the second is a fixed 150 percent of ap that no level
  // changes.
  return Fmt(Pattern(), Colored(GetStatValue(StatEvent::Ap)), Colored(Percent(owner.ap, 150)));
}

std::string UnitSkillData23::GetDesFor(const AbilityOwner& owner) const {
  return Fmt(Pattern(), Colored(owner.atk * 2), Colored(Percent(owner.ap, GetStatValue(StatEvent::Ap))));
}

}  // namespace Vastel
