#pragma once

#include "enemies/EAnim.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EBase.h"
#include "enemies/EHitBox.h"
#include "enemies/EMove.h"
#include "enemies/Tether.h"

namespace Vastel {

class BackgroundHitBox;
class E_5_8_Anim;

// Horned Yank, the form of zone 5: it hides until its chain has pulled it behind the player's lines.
class E08Base : public EBase {
 public:
  float delayOnStartSkill = 1;  // seconds from the fight's start to its jump
  bool locked = true;           // until it has landed

  void Initialize() override;
  void Active() override;
  void EachFrame() override;
  void Unlock();

 private:
  Routine DelayOnActiveSkill();
};

// The chain on which it travels.
class ObjectChain : public Tether {
 public:
  float duration = 0.4f;  // seconds of the throw, and of the pull
};

// Its pull, and its skill: a blow that disarms.
class E_5_8_Skill : public EAttackComponent {
 public:
  Ref<ObjectChain> objectChain;
  float percentDamage = 1;   // of ability power
  float disarmDuration = 2;  // seconds
  HitInfor hit;

  void ChainAnimation();
  void Shot() override;
  void Unbinding() override;

 private:
  BackgroundHitBox* GetBoardTarget() const;
  void StartAnimation();
  void UnPause();

  Ref<BackgroundHitBox> board;  // where it lands
};

// Its jump clip says when the chain is thrown.
class E_5_8_Anim : public EAnim {
 public:
  Name jump = "jump";
  Ref<E_5_8_Skill> e_5_8_Skill;

  void PlayChainAnimation();
  void OnAnimEvent(Name clip, Name event) override;
  void Stun() override;
  void ForceEnd() override;
};

// Neither head shots nor shields count for it.
class E_5_8HitBox : public EHitBox {
 public:
  bool locked = false;  // nothing hits it

  void TakeHit(const HitInfor& hit, Vec2 position) override;
};

// It walks only after its pull.
class E_8_Move : public ETurningMove {
 public:
  void MoveLoop() override;
};

}  // namespace Vastel
