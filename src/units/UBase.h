#pragma once
#include "combat/fighter/CharacterBase.h"

namespace Vastel {

class CardData;
class UAnim;
class UAttack;
class UHealth;
class UHitBox;
class UMove;
class UStats;

// A unit of the player: the body on the board of one card.
class UBase : public CharacterBase {
 public:
  // The same parts as the base's, as what they are here.
  UHitBox* Hit = nullptr;
  UStats* Stat = nullptr;
  UHealth* Health = nullptr;
  UMove* Move = nullptr;
  UAttack* Attack = nullptr;
  UAnim* Anim = nullptr;

  int UId = 0;  // of its template; its card has another, see ConstantItemID::CardOf
  Ref<CardData> data;
  bool IsBenchable = false;  // may lie on the tray
  bool IsSellable = false;
  bool IsSlotable = false;  // takes one of the player's slots
  bool IsForeign = false;   // lent by a tactic
  bool IsMelee = false;     // reaches one cell
  int ForceLevel = 0;       // card level of a lent unit

  void Appear(int posX, int posY) override;
  void OnSpawned() override;
  void Initialize() override;
  void InitUI() override;
  void Unbinding() override;
  void Destroy(bool deploy) override;
  void Active() override;
  void FindTarget() override;
  void Upgrade() override;
  void SetRank(int rank) override;
  void Died() override;
  bool HeadShotable() override;
  bool AbilityCritable() override;
  virtual void ApplySynergy();
  virtual void OnNormalAttack() {}
  virtual void OnEndAttack(bool isSkill);

  std::string AbilityText();  // with the numbers that it fights with
  void Respawn(bool force);
  void InitIndividual();
  void SetForeign(int level);
  void ApplyTacticRaiderOnDied();
  void TopMost(bool status);  // drawn above all, while it is dragged
  void TopMostest();
  void TutSetHp();  // so much that it outlives a lesson

 protected:
  void FindParts() override;

 private:
  Routine ShowArrival();
};

}  // namespace Vastel
