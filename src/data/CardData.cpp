/*
 * Works out a unit card's numbers from its unit's base values, its level and the player's bonuses,
 * and moves the card through levels and stars. The numbers are computed anew at each call, so a
 * change of level, talent or tech core shows at once. InitData sets the state of a new player, and
 * LoadFJson lays the saved one over it. Upgrade pays from the inventory itself, while UpgradeStar
 * takes nothing. The stars bound the card's level through MaxCurrent and the ability's level
 * through IsMaxSkill.
 */
#include "data/CardData.h"

#include <nlohmann/json.hpp>

#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreSystem.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "data/UnitInfoData.h"
#include "data/UnitSkillData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(CardData, DataAsset, uId, price, rarity, forceNew, unitData, ability, Signature, CardIcon, CardAvatar, CardBg,
       CardProfile, FrameUnitIg, SmallCardFrame, SSRFrame, SSRBattlePassFrame, SSRBattlePassFrameIAP)

namespace {

using ID = ConstantItemID;
// Loaded values are clamped to these, and Upgrade stops at level 100 whatever the star table
// allows.
constexpr int kTopLevel = 100, kTopStar = 4;

CollectionData* Talents() { return GameRS::Ins()->Collection; }

int Held(int id) { return GameRS::Ins()->Inv->GetItem(id).a; }

bool Covers(int itemId, UpgradePrice price) { return Held(ID::CoinID) >= price.coins && Held(itemId) >= price.items; }

}  // namespace

void CardData::InitData() {
  level = star = 0;
  isEquipped = false;
  isOwn = forceNew;
  isNew = isNewSelect = !forceNew;
  if (ability) ability->SetLevel(0);
}

Vastel::Faction CardData::Faction() const { return unitData->faction; }
CClass CardData::Cclass() const { return unitData->cclass; }

// ---- Its numbers

int CardData::GetHp(int l) const { return Talents()->GetHp(Cclass(), unitData->hp + unitData->hpUp * l); }
int CardData::GetAtk(int l) const {
  // The attack talents also get the HP of the same level, with its bonuses already in, so a
  // preview stays consistent.
  return Talents()->GetAttack(Cclass(), unitData->atk + unitData->atkUp * l, GetHp(l));
}
int CardData::GetAp(int l) const { return Talents()->GetAp(Cclass(), unitData->ap + unitData->apUp * l); }
int CardData::GetAspd(int l) const { return Talents()->GetAspd(Cclass(), unitData->aspd + unitData->aspdUp * l); }
int CardData::GetEvasion(int l) const {
  return Talents()->GetEvasion(Cclass(), unitData->evasion + unitData->evasionUp * l);
}
int CardData::GetHit(int l) const { return Talents()->GetHit(Cclass(), unitData->hit + unitData->hitUp * l); }

int CardData::GetCritRate(int l) const {
  int rate = unitData->critChance + unitData->critChanceUp * l;
  // Either this talent or the tech core adds to the rate, not both.
  if (Cclass() == CClass::Sniper && Talents()->sniper.IsSniperCritRate) return rate + 20;
  return TechCoreSystem::Initialized() ? rate + TechCoreSystem::Instance()->critRate : rate;
}

int CardData::GetCritDamage(int l) const {
  int damage = unitData->critDamage + unitData->critDamageUp * l;
  if (Cclass() == CClass::Stealth && Talents()->stealth.IsStealthCritDamage) return damage + 30;
  return TechCoreSystem::Initialized() ? damage + TechCoreSystem::Instance()->critDamage : damage;
}

float CardData::GetMaxMp() const {
  float mp = unitData->maxMp;
  if (Cclass() == CClass::Commander && Talents()->commander.IsCommanderDecreaseMaxMp) mp -= 30;
  // The tech core's value is a percentage to take off, after the talent's 30: 100 becomes 70, and
  // with 20 percent 56.
  return std::max(mp + mp * TechCoreSystem::Instance()->maxMp / -100.0f, 0.0f);
}

float CardData::GetStartMp() const { return unitData->startMp + TechCoreSystem::Instance()->startMp; }

float CardData::GetMpGain() const {
  int talent = Cclass() == CClass::Commander ? Talents()->commander.GetCurrentValue() : 0;
  return unitData->mpGain + talent + TechCoreSystem::Instance()->mpGain;
}

int CardData::GetPower() const {
  // 64 bits, since attack times speed can exceed an int; the result is capped at the highest int.
  // AP 50, HP 1000, attack 200, speed 150, hit 20 and evasion 10 give 50 + 200 + 300 + 20 + 10 =
  // 580.
  int64_t power = GetAp() + GetHp() / 5 + int64_t{GetAtk()} * GetAspd() / 100 + GetHit() + GetEvasion();
  return static_cast<int>(std::min<int64_t>(power, 2147483647));
}

// ---- Levels

int CardData::GetPiece() const { return level < 9 ? level + 2 : 5 * ((level + 2) / 10) + 5; }
int CardData::GetPrice() const { return 100 * level + 100; }
bool CardData::EnoughCard() const { return Held(uId) >= GetPiece(); }
float CardData::Ratio() const { return RatioWithWildCard(0); }
// GetPiece is at least 2 from level 0 on, so this never divides by zero. Surplus pieces take it
// above 1: 3 held and 1 extra at level 0 give 2.0.
float CardData::RatioWithWildCard(int extra) const { return (static_cast<float>(extra) + Held(uId)) / GetPiece(); }
std::string CardData::RatioString() const { return Fmt("{0}/{1}", Held(uId), GetPiece()); }
int CardData::GetPierceNeed() const { return GetPiece() - Held(uId); }

int CardData::MaxCurrent() const {
  const std::vector<int>& caps = ConstantRS::Instance()->Star->MaxLevelViaStar;
  // A table shorter than the stars repeats its last cap.
  return caps.empty() ? kTopLevel : caps[std::clamp(star, 0, static_cast<int>(caps.size()) - 1)];
}

// Levels count from 0, so a cap of 20 is reached at level 19.
bool CardData::IsMaxUpgrade() const { return level + 1 >= MaxCurrent(); }

bool CardData::Upgradeable() const { return !IsMaxUpgrade() && Held(ID::CoinID) >= GetPrice() && EnoughCard(); }

void CardData::Upgrade() {
  if (level >= kTopLevel) {
    Toast(Constant::Maximum());
    return;
  }
  // Both prices depend on the level, so they are read before it rises. Whether the player can pay
  // is for Upgradeable to tell; nothing here checks it.
  int coins = GetPrice(), pieces = GetPiece();
  GameRS::Ins()->Inv->Remove(ID::CoinID, coins);
  GameRS::Ins()->Inv->Remove(uId, pieces);
  level++;
}

void CardData::TutUpgrade() {
  if (level <= 1) Upgrade();
}

// ---- Stars and ability

bool CardData::StarUpgradeable() const {
  CstUnitStar* table = ConstantRS::Instance()->Star;
  return table->EnoughLevel(star) && Covers(ID::Star, table->GetPrice(rarity, star));
}

void CardData::UpgradeStar() {
  if (IsMaxStar()) return;
  // Only the step from 0 to 1 star sends the event.
  if (++star == 1) Dispatch(EventKey::MissionWinUpgradeStar3);
}

bool CardData::IsMaxSkill() const { return ability->cLevel >= star; }

bool CardData::AbilityUpgradeable() const {
  return !IsMaxSkill() && Covers(ID::Ability, ConstantRS::Instance()->Skill->GetPrice(rarity, ability->cLevel));
}

// ---- The save document. Flags are there or not; their value says nothing.

void CardData::LoadFJson(const Json& node) {
  int abilityLevel = 0;
  if (JK::Exist(node)) {
    level = std::clamp(JK::Get(node, "lv", 0), 0, kTopLevel);
    star = std::clamp(JK::Get(node, "r", 0), 0, kTopStar);
    // The star must be read first, as it is the upper bound here: a saved ability level of 3 with
    // 2 stars loads as 2.
    abilityLevel = std::clamp(JK::Get(node, "c", 0), 0, star);
    isEquipped = node.contains("ie");
    isNewSelect = node.contains("p1");
    isOwn = node.contains("o");
  }
  if (ability) ability->SetLevel(abilityLevel);
  isNew = !isOwn;
}

Json CardData::Save2Json() const {
  Json entry = Json::object();
  // Zeros can be left out because loading falls back to 0. equipPos is not stored, nor is isNew,
  // which loading derives from isOwn.
  if (level != 0) entry["lv"] = level;
  if (star != 0) entry["r"] = star;
  entry["c"] = ability ? ability->cLevel : 0;
  if (isEquipped) entry["ie"] = 1;
  if (isOwn) entry["o"] = 1;
  if (isNewSelect) entry["p1"] = 1;
  return entry;
}

}  // namespace Vastel
