#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/CardTypes.h"
#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class UnitInfoData;
class UnitSkillData;

// One unit card: what the unit is, and how far the player has brought it.
class CardData : public DataAsset {
 public:
  int uId = 0;    // unit id + 100, also the item id of its pieces
  int price = 0;  // crystals in a battle
  CardRarity rarity = CardRarity::N;
  bool forceNew = false;  // owned from the start
  Ref<UnitInfoData> unitData;
  Ref<UnitSkillData> ability;
  std::vector<std::string> Signature;  // short words about it
  Sprite CardIcon, CardAvatar, CardBg, CardProfile, FrameUnitIg, SmallCardFrame, SSRFrame, SSRBattlePassFrame,
      SSRBattlePassFrameIAP;

  int level = 0;     // from 0
  int star = 0;      // 0 to 4
  int equipPos = 0;  // slot of its team
  bool isEquipped = false, isOwn = false;
  bool isNew = false;        // on reward cards
  bool isNewSelect = false;  // on its information tab, until that was seen

  void WhenLoaded() override { InitData(); }
  void InitData();  // as for a new player

  int Cost() const { return price; }
  Vastel::Faction Faction() const;
  CClass Cclass() const;

  // Its numbers with the bonuses of the class collection and the tech core; at another level for a preview.
  int GetHp() const { return GetHp(level); }
  int GetAtk() const { return GetAtk(level); }
  int GetAp() const { return GetAp(level); }
  int GetAspd() const { return GetAspd(level); }
  int GetEvasion() const { return GetEvasion(level); }
  int GetHit() const { return GetHit(level); }
  int GetCritRate() const { return GetCritRate(level); }
  int GetCritDamage() const { return GetCritDamage(level); }
  int GetHp(int atLevel) const;
  int GetAtk(int atLevel) const;
  int GetAp(int atLevel) const;
  int GetAspd(int atLevel) const;
  int GetEvasion(int atLevel) const;
  int GetHit(int atLevel) const;
  int GetCritRate(int atLevel) const;
  int GetCritDamage(int atLevel) const;
  float GetMaxMp() const;
  float GetStartMp() const;
  float GetMpGain() const;
  int GetPower() const;

  // The next level costs pieces and coins.
  int GetPiece() const;
  int GetPrice() const;
  bool EnoughCard() const;
  float Ratio() const;  // of the pieces
  float RatioWithWildCard(int extra) const;
  std::string RatioString() const;
  int GetPierceNeed() const;
  int MaxCurrent() const;  // the highest level with its stars
  bool IsMaxUpgrade() const;
  bool Upgradeable() const;
  void Upgrade();
  void TutUpgrade();

  bool IsMaxStar() const { return star > 3; }
  bool StarUpgradeable() const;
  void UpgradeStar();  // already paid
  bool IsMaxSkill() const;
  bool AbilityUpgradeable() const;
  bool SkillUpgradeable() const { return false; }  // a skill grows only with the ability
  bool SkillMaxUpgradeable() const { return false; }

  void SetOwner() { isOwn = true; }
  void SetNew() { isNew = false; }
  void SetNewSelect() { isNewSelect = false; }
  void SetInfo(int toLevel, int toStar) {
    level = toLevel;
    star = toStar;
  }
  void SetEquip(bool status) { isEquipped = status; }
  void SetEquipPos(int pos) { equipPos = pos; }

  void LoadFJson(const Json& node);
  Json Save2Json() const;
};

}  // namespace Vastel
