/*
 * Keeps a fighter's HP and barrier and tells listeners the shares that the bars draw. Damage and
 * heals, as amounts, shares or percentages, run through ChangeHp, which turns damage over to the
 * barrier while there is one and calls the fighter's Died when HP runs out. Barrier changes end in
 * TellBarrier. The maxima are read from the stats each time, so those must be initialized before
 * this part.
 */
#include "combat/fighter/CharacterHealth.h"

#include "battle/flow/ConfigIngame.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "combat/effects/EffectManager.h"
#include "combat/effects/TextShowupManager.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterStats.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(CharacterHealth, Component)

namespace {

float Share(int part, int whole) { return whole ? static_cast<float>(part) / static_cast<float>(whole) : 0; }
// Cuts toward zero: a quarter of 150 is 37, and minus a quarter is -37.
int Part(int whole, float share) { return static_cast<int>(static_cast<float>(whole) * share); }

}  // namespace

void CharacterHealth::Preload() { character = Get<CharacterBase>(); }

void CharacterHealth::Initialize() {
  // This also runs on a change of rank through ForceInit, so the first-hit hook can run again
  // after one. Listeners are not told here.
  isFirstHitDam = false;
  currentHp = character->statBase->GetMaxHp();
  currentBarrier = character->statBase->GetMaxBarrier();
}

void CharacterHealth::ChangeHp(int hp, HitType hitType) {
  if (character->IsDied) return;
  // With a barrier of 10, a hit of -50 leaves the barrier at 0 and HP untouched.
  if (hp < 0 && HasBarrier()) return ChangeBarrier(hp);  // it swallows the whole hit
  if (hp > 0) hp = GetFinalHp(hp);
  if (hp < 0) onBarriered(0);

  currentHp += hp;
  InvokeEffect(hp, hitType);
  float ratio = RatioVitality();
  // An immortal fighter is left with 1 HP, and the return skips both Died and the first-hit hook.
  // InvokeEffect tests the same case to hold back the damage number.
  if (currentHp <= 0 && GameManager::Instance()->Config->immortal) {
    currentHp = 1;
    onHpChanged(ratio);
    return TextShowupManager::Instance()->ShowImmuneText(object->Position());
  }
  if (currentHp <= 0) {
    currentHp = 0;
    character->Died();
  }
  currentHp = std::min(currentHp, character->statBase->GetMaxHp());
  onHpChanged(ratio);
  OnHpChanged(ratio);
}

int CharacterHealth::GetFinalHp(int hp) { return Part(hp, GameManager::Instance()->controller->uhpReduce); }

void CharacterHealth::InvokeEffect(int hp, HitType hitType) {
  Ref<GameManager> battle = GameManager::Instance();
  if (hp == 0 || !battle->IsCombating || (currentHp <= 0 && battle->Config->immortal)) return;
  Vec2 position = object->Position();
  if (hp > 0) EffectManager::Instance()->ShowHealEffect(position);
  TextShowupManager::Instance()->ShowHitText(hp > 0 ? HitType::Heal : hitType, hp, position);
}

void CharacterHealth::OnHpChanged(float value) {
  // Only ChangeHp calls this, so a hit the barrier swallows does not count as the first one, while
  // the killing blow does.
  if (value >= 1 || isFirstHitDam) return;
  isFirstHitDam = true;
  character->OnFirstHitDamage();
}

void CharacterHealth::ChangePercentHp(float ratio, HitType hitType, bool noti) {
  int hp = Part(character->statBase->GetMaxHp(), ratio);
  ChangeHp(hp, hitType);
  if (ratio < 0 && noti) TextShowupManager::Instance()->ShowHitText(HitType::BaseEnemy, hp, object->Position());
}

void CharacterHealth::Burn(int ratio, HitType hitType) {
  int hp = PercentOf(character->statBase->GetMaxHp(), ratio);
  ChangeHp(hp, hitType);
  if (ratio < 0) TextShowupManager::Instance()->ShowHitText(HitType::Burn, hp, object->Position());
}

void CharacterHealth::OnMaxHpPreModify() { preMax = character->statBase->GetMaxHp(); }

void CharacterHealth::OnMaxHpAfterModify() {
  int max = character->statBase->GetMaxHp();
  if (max == preMax) return;
  // HP moves by as much as the maximum did: at 60 of 100, a new maximum of 150 gives 110 and one
  // of 80 gives 40. A loss here does not call Died. `preMax` holds a single value, so each change
  // needs its own call before and after.
  currentHp = std::min(max, currentHp + max - preMax);
  onHpChanged(RatioVitality());
}

void CharacterHealth::ChangeBarrier(int barrier) {
  // The inner max keeps the upper bound from falling below the lower one, which std::clamp does
  // not allow.
  currentBarrier = std::clamp(currentBarrier + barrier, 0, std::max(0, character->statBase->GetMaxBarrier()));
  TellBarrier();
}

void CharacterHealth::ChangeMaxBarrier(int barrier) {
  IntStat& most = character->statBase->barrier;
  // The maximum has to grow first, because ChangeBarrier clamps to it. At 30 of 50, adding 40
  // raises the maximum to 70 and fills it; at 10 of 50, adding 20 leaves it at 50.
  if (int sum = currentBarrier + barrier; sum > most.Value()) most.SetBaseValue(sum, /*reset=*/true);
  ChangeBarrier(barrier);
}

void CharacterHealth::RemoveBarrier() {
  currentBarrier = 0;
  TellBarrier();
}

void CharacterHealth::ChangePercentBarrier(float ratio) {
  ChangeBarrier(Part(character->statBase->GetMaxBarrier(), ratio));
}

void CharacterHealth::TellBarrier() {
  // The barrier is part of the whole that both shares are taken from, so both lists must hear of a
  // change.
  onBarriered(BarrierRatioVitality());
  onHpChanged(RatioVitality());
}

float CharacterHealth::Ratio() const { return Share(currentHp, character->statBase->GetMaxHp()); }
int CharacterHealth::GetMaxVitality() const { return character->statBase->GetMaxHp() + currentBarrier; }
// With 60 of 100 HP and a barrier of 50 the whole is 150: HP fills 0.4 of the bar, and the
// barrier's part ends at about 0.73.
float CharacterHealth::RatioVitality() const { return Share(currentHp, GetMaxVitality()); }
float CharacterHealth::BarrierRatioVitality() const { return Share(currentHp + currentBarrier, GetMaxVitality()); }

void CharacterHealth::Refresh() {
  After(0.2f, this, [this] {
    Initialize();
    TellBarrier();
  });
}

void CharacterHealth::AddActionOnHPChanged(Callback<float> callback) {
  onHpChanged.AddLast(std::move(callback));
  // The newcomer gets the current value at once, but so does every earlier listener, so they must
  // bear a repeat.
  onHpChanged(RatioVitality());
}

void CharacterHealth::AddActionOnBarrierChanged(Callback<float> callback) {
  onBarriered.AddLast(std::move(callback));
  onBarriered(BarrierRatioVitality());
}

}  // namespace Vastel
