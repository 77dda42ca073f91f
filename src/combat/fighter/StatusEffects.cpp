/*
 * Runs the timed effects on a fighter. CharacterStatusEffect picks an effect by its type and
 * updates them while combat runs. Each item keeps its own duration, tick and stack, and calls
 * OnApply, DeltaShot and OnEnd, where the kinds change stats, health or attack flags. What OnApply
 * puts on the owner, OnEnd has to take back in full, however often the effect was applied.
 */
#include "combat/fighter/StatusEffects.h"

#include "battle/flow/GameManager.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/ShieldManager.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

FIELDS(CharacterStatusEffect, Component, effects)
FIELDS(CharacterStatusEffectItem, Component, effect)
FIELDS(CharacterStatusBurn, CharacterStatusEffectItem)
FIELDS(CharacterStatusBurnTime, CharacterStatusEffectItem)
FIELDS(CharacterStatusPoison, CharacterStatusEffectItem)
FIELDS(CharacterStatusFreeze, CharacterStatusEffectItem)
FIELDS(CharacterStatusDisarm, CharacterStatusEffectItem)
FIELDS(CharacterStatusStun1, CharacterStatusEffectItem)
FIELDS(CharacterStatusStunFuture, CharacterStatusEffectItem)
FIELDS(CharacterStatusStrikerStun, CharacterStatusEffectItem)
FIELDS(CharacterStatusSilent, CharacterStatusEffectItem)
FIELDS(CharacterStatusInvisible, CharacterStatusEffectItem)
FIELDS(CharacterStatusBuffAtk, CharacterStatusEffectItem)
FIELDS(CharacterStatusBuffEvasion, CharacterStatusEffectItem)
FIELDS(CharacterStatusBuffCrit, CharacterStatusEffectItem)
FIELDS(CharacterStatusBuffBeast, CharacterStatusEffectItem)
FIELDS(CharacterStatusBuffBarrier, CharacterStatusEffectItem)

namespace {

template <class T>
void RemoveEach(Stat<T>& from, const std::shared_ptr<StatModifier>& modifier) {
  // The same modifier can be in a stat several times, once for each application, so a single
  // removal would leave the rest behind.
  while (from.RemoveModifier(modifier)) {
  }
}

}  // namespace

// What was still running when the last wave ended is over.
void CharacterStatusEffect::Initialize() {
  EndAllEffect();
  active = false;
}

void CharacterStatusEffect::Updating() {
  if (!active || !GameManager::Instance()->IsCombating) return;
  for (size_t i = effects.size(); i-- > 0;) effects[i]->Updating();
  // With no effect left, updates stop here until AddEffect sets the flag again.
  active = std::ranges::any_of(effects, [](const auto& effect) { return effect->active; });
}

void CharacterStatusEffect::AddEffect(StatusEffectType type, CharacterBase* owner, float duration, float deltaShot,
                                      int value) {
  object->SetActive(true);
  // The type is the index, so the list must follow the order of the enum. A type without an entry
  // makes at() throw.
  effects.at(static_cast<size_t>(type))->Apply(owner, duration, deltaShot, value);
  active = true;
}

void CharacterStatusEffect::EndAllEffect() {
  for (size_t i = effects.size(); i-- > 0;) effects[i]->End();
}

void CharacterStatusEffectItem::Apply(CharacterBase* fighter, float duration, float tick, int value) {
  owner = fighter;
  active = true;
  deltaShot = tick;
  // Applying again lengthens the duration, while the tick starts over and the newest value
  // replaces the old one.
  durationCd.Addtime(duration);
  deltaCd.StartCd(tick);
  effectValue = value;
  stack++;
  PlayEffect(true);
  // Comes last, because the kinds read owner, effectValue and the raised stack in it.
  OnApply();
}

void CharacterStatusEffectItem::Updating() {
  if (!active) return;
  durationCd.Cd();
  deltaCd.Cd();
  // Checked before the tick, so an effect does not act in the frame in which it runs out or finds
  // its owner dead.
  if (durationCd.IsOut() || !owner || owner->IsDied) return End();
  if (deltaCd.IsCd()) return;
  deltaCd.Addtime(deltaShot);  // what the frame was late is not lost
  DeltaShot();
}

void CharacterStatusEffectItem::End() {
  if (!active) return;
  // Cleared before OnEnd, so a nested End returns at once. OnEnd is skipped when the owner no
  // longer exists, as it works on the owner's parts.
  active = false;
  if (owner) OnEnd();
  stack = 0;
  durationCd.EndImmediate();
  deltaCd.EndImmediate();
  PlayEffect(false);
}

void CharacterStatusBurn::DeltaShot() {
  float share = static_cast<float>(effectValue) * -0.01f * static_cast<float>(owner->statBase->GetMaxHp());
  // With value 2, 500 max HP and 3 stacks a tick costs 30 HP. The cast cuts towards zero, so value
  // 1 on 60 max HP costs nothing until a second stack.
  owner->healthBase->ChangeHp(static_cast<int>(share * static_cast<float>(stack)), hitType);
}

void CharacterStatusPoison::OnApply() {
  // Takes the earlier modifier out before its value changes. One modifier then stands for all
  // stacks: three give -0.3.
  OnEnd();
  stat->Value = static_cast<float>(stack) * -0.1f;
  owner->statBase->atk.AddModifier(stat);
}
void CharacterStatusPoison::OnEnd() { RemoveEach(owner->statBase->atk, stat); }

void CharacterStatusDisarm::OnApply() { owner->attackBase->SetDisarm(true); }
// The flag does not count stacks, so one call clears it after many applications.
void CharacterStatusDisarm::OnEnd() { owner->attackBase->SetDisarm(false); }

void CharacterStatusStun1::OnApply() { owner->attackBase->SetStunBase(true); }
void CharacterStatusStun1::OnEnd() { owner->attackBase->SetStunBase(false); }

void CharacterStatusSilent::OnApply() { owner->attackBase->SetSilent(true); }
void CharacterStatusSilent::OnEnd() { owner->attackBase->SetSilent(false); }

void CharacterStatusInvisible::OnApply() { owner->attackBase->SetInvisible(true); }
void CharacterStatusInvisible::OnEnd() { owner->attackBase->SetInvisible(false); }

void CharacterStatusBuffAtk::OnApply() {
  stat->Type = StatModType::Flat;
  stat->Value = static_cast<float>(effectValue);
  // Unlike poison, this adds the modifier again for each application, and OnEnd removes them all.
  owner->statBase->atk.AddModifier(stat);
}
void CharacterStatusBuffAtk::OnEnd() { RemoveEach(owner->statBase->atk, stat); }

void CharacterStatusBuffEvasion::OnApply() {
  stat->Value = static_cast<float>(effectValue);
  owner->statBase->evasion.AddModifier(stat);
}
void CharacterStatusBuffEvasion::OnEnd() { RemoveEach(owner->statBase->evasion, stat); }

void CharacterStatusBuffCrit::OnApply() {
  stat->Type = StatModType::Flat;
  stat->Value = static_cast<float>(effectValue);
  owner->statBase->critChance.AddModifier(stat);
}
void CharacterStatusBuffCrit::OnEnd() { RemoveEach(owner->statBase->critChance, stat); }

void CharacterStatusBuffBeast::OnApply() {
  Ref<TacticSystem> tactics = TacticSystem::Instance();
  // With this source, RemoveStatFromExternalFactors takes the speed back as well.
  stat->Source = Constant::TacticSource;
  // Half is granted without any bonus; a bonus of 20 makes it 0.7.
  stat->Value = static_cast<float>(tactics->beastAsdpBonus) * 0.01f + 0.5f;
  owner->statBase->aspd.AddModifier(stat);
  // The float overload replaces the regeneration: a bonus of 5 gives a tenth of max HP.
  owner->statBase->AddHpRegen(static_cast<float>(tactics->beastHpBonus) * 0.01f + 0.05f);
}
void CharacterStatusBuffBeast::OnEnd() {
  RemoveEach(owner->statBase->aspd, stat);
  // Goes to 0 and not to an earlier value, since AddHpRegen has overwritten that one.
  owner->statBase->hpRegen.SetBaseValue(0);
}

void CharacterStatusBuffBarrier::OnApply() {
  owner->healthBase->onBarriered.AddOnce({this, &CharacterStatusBuffBarrier::OnBarrierChanged});
  if (owner->Shield && owner->Shield->shieldVanguard) owner->Shield->shieldVanguard->TurnOn();
}
void CharacterStatusBuffBarrier::DeltaShot() {
  constexpr int kPercent = 30;
  // Shows the effect again if OnBarrierChanged has turned it off since the last tick. The listener
  // is in place before the barrier changes.
  OnApply();
  // With 500 max HP this passes 150.
  owner->healthBase->ChangeMaxBarrier(PercentOf(owner->statBase->GetMaxHp(), kPercent));
}
void CharacterStatusBuffBarrier::OnEnd() {
  OnBarrierChanged();
  owner->healthBase->onBarriered.Remove({this, &CharacterStatusBuffBarrier::OnBarrierChanged});
}
void CharacterStatusBuffBarrier::OnBarrierChanged() {
  // Only a used-up barrier turns the visual off. The shield and its visual are optional, so both
  // are checked.
  if (owner && !owner->healthBase->HasBarrier() && owner->Shield && owner->Shield->shieldVanguard)
    owner->Shield->shieldVanguard->TurnOff();
}

}  // namespace Vastel
