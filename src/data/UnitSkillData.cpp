#include "data/UnitSkillData.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "engine/Fields.h"
#include "framework/Language.h"
#include "framework/NotificationUI.h"

namespace Vastel {

using Stat = EventKey::StatEvent;

RECORD(CardSkillStatItem, Level, PreDes, keyPreDes, Stat, Value)
FIELDS(UnitSkillData, DataAsset, id, abilityName, abilityDes, keyAbilityName, keyAbilityDes, abilityIcon, StatType,
       items)
FIELDS(UnitSkillDataByLevel, UnitSkillData, desLevel2, desLevel3, desLevel5)
FIELDS(UnitSkillData15, UnitSkillData)
FIELDS(UnitSkillData19, UnitSkillData)
FIELDS(UnitSkillData20, UnitSkillData)
FIELDS(UnitSkillData23, UnitSkillData)

namespace {

CardData* CardAt(int index) { return ConstantRS::Instance()->Cards->GetItem(index > 99 ? index : index + 100); }

int Percent(int64_t base, int64_t percent) { return static_cast<int>(base * percent / 100); }

void RaiseLevel(auto& ability) {
  if (!ability.IsMax()) ability.cLevel++;
  else NotificationUI::Instance()->SetContent(Language::GetKey("noti_maximum", "Maximum!"), 0.5f)->Show();
}

}  // namespace

std::string CardSkillStatItem::GetDes(int id) const {
  CardData* card = CardAt(id);
  return Fmt(Language::GetKey(keyPreDes, PreDes), card ? Percent(card->GetAp(), Value) : 0);
}

void CardSkillData::Upgrade() { RaiseLevel(*this); }

int CardSkillData::GetStatValue(Stat type) const {
  auto last = std::ranges::find(items.rbegin(), items.rend(), type, &CardSkillStatItem::Stat);
  return last == items.rend() ? 0 : last->Value;
}

std::string CardSkillData::GetDes(const std::vector<int>& value) const {
  auto shown = [&](size_t i) {
    return Fmt("<color=#0CEEDB>{0} </color>", i < value.size() ? Percent(value[i], GetStatValue(AbilityStats[i])) : 0);
  };
  if (AbilityStats.size() == 1) return Fmt(skillDes, shown(0));
  return AbilityStats.size() == 2 ? Fmt(skillDes, shown(0), shown(1)) : skillDes;
}

std::string UnitSkillData::AbilityName() const {
  std::string name = Language::GetKey(keyAbilityName, abilityName);
  return name.empty() ? abilityName : name;
}

void UnitSkillData::Upgrade() { RaiseLevel(*this); }

int UnitSkillData::GetStatValue(Stat type) const {
  for (int level = std::min(cLevel, static_cast<int>(items.size()) - 1); level >= 0; level--)
    if (items[level].Stat == type) return items[level].Value;
  return 0;
}

CardData* UnitSkillData::Card() const { return CardAt(id); }

int UnitSkillData::MainValue() const {
  CardData* card = Card();
  if (!card || StatType == Stat::None) return 0;
  int base = StatType == Stat::Atk       ? card->GetAtk()
             : StatType == Stat::Hp      ? card->GetHp()
             : StatType == Stat::Aspd    ? card->GetAspd()
             : StatType == Stat::Evasion ? card->GetEvasion()
             : StatType == Stat::Hit     ? card->GetHit()
                                         : card->GetAp();
  return Percent(base, GetStatValue(StatType));
}

std::string UnitSkillData::Colored(int value) { return Fmt("<color=#0CEEDB>{0}</color>", value); }

std::string UnitSkillData::Describe(const std::string& text) const { return Fmt(text, Colored(MainValue())); }

std::string UnitSkillData::GetDes() const { return Describe(Language::GetKey(keyAbilityDes, abilityDes)); }

std::string UnitSkillDataByLevel::GetDes() const {
  if (cLevel >= 4 && !desLevel5.empty()) return Describe(desLevel5);
  if (cLevel >= 2 && !desLevel3.empty()) return Describe(desLevel3);
  if (cLevel >= 1 && !desLevel2.empty()) return Describe(desLevel2);
  return UnitSkillData::GetDes();
}

std::string UnitSkillData15::GetDes() const {
  CardData* card = Card();
  return Fmt(abilityDes, Colored(card->GetHp() / 2), Colored(Percent(card->GetAp(), GetStatValue(Stat::ReplicaHp))),
             Colored(card->GetAtk() / 2), Colored(Percent(card->GetAp(), GetStatValue(Stat::ReplicaAtk)) + 20));
}

std::string UnitSkillData19::GetDes() const {
  CardData* card = Card();
  return Fmt(abilityDes, Colored(card->GetAspd() / 10), Colored(card->GetAp() / 100),
             Colored(GetStatValue(Stat::U19MaxStack)));
}

std::string UnitSkillData20::GetDes() const {
  return Fmt(abilityDes, Colored(GetStatValue(Stat::Ap)), Colored(Percent(Card()->GetAp(), 150)));
}

std::string UnitSkillData23::GetDes() const {
  return Fmt(abilityDes, Colored(Card()->GetAtk() * 2), Colored(Percent(Card()->GetAp(), GetStatValue(Stat::Ap))));
}

}  // namespace Vastel
