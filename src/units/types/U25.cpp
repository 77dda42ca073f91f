/*
 * Puts down a pooled cloud that changes the stats of those inside it. The skill makes two
 * modifiers for each cast and hands them over; the cloud adds one to whoever enters, and lists
 * them. Leaving the cloud, or its end, takes the modifiers back, so being listed and being
 * modified have to go together.
 */
#include "units/types/U25.h"

#include "battle/flow/GameManager.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(U25Base, UBase)
FIELDS(U25Smoke, Component)
FIELDS(U25Skill, UAttackComponent, damageLevel, evasion, hit, lv3Evasion, lv5Hit, duration, deltaShot, smoke)

void U25Skill::OnCreate() { Pool::RegisterPool(smoke, 3); }

void U25Skill::Shot() {
  auto modifier = [](float part, bool better, int percent) {
    // The percentage scales the part instead of adding to it: 0.5 at 110 percent becomes 0.55.
    return StatModifier::Make(better ? part * static_cast<float>(percent) / 100 : part, StatModType::PercentAdd);
  };
  Pool::Spawn(smoke, uBase->object->Position())
      ->Onshow(duration, modifier(evasion, skillLevel > 1, lv3Evasion), modifier(hit, IsMaxSkill(), lv5Hit), uBase,
               AtLevel(damageLevel), deltaShot);
  PlaySkillSound();
}

// ---- U25Smoke

void U25Smoke::Onshow(float lifetime, Modifier evasion, Modifier hit, UBase* causer, int dps, float deltaShot) {
  evasionModifier = std::move(evasion);
  hitModifier = std::move(hit);
  // Worked out once, so a later change of the causer's power does not reach a cloud already
  // standing. The amount is dealt at each tick, not spread over a second.
  hitInfor.SetInfo(PercentOf(causer->GetAp(), dps), causer, HitType::Skill);
  ticks.Start(lifetime, deltaShot);
}

void U25Smoke::EachFrame() {
  if (!ticks.Lasts() || !GameManager::Instance()->IsCombating) return Hide();
  if (!ticks.Advance()) return;
  for (CharacterBase* enemy : enemies)
    if (enemy) enemy->HitDam(hitInfor);
}

void U25Smoke::TouchBegins(Collider& other) {
  if (auto* unit = other.Get<UBase>()) {
    unit->Stat->evasion.AddModifier(evasionModifier);
    units.push_back(unit);
  } else if (auto* enemy = other.Get<EBase>()) {
    enemy->statBase->hit.AddModifier(hitModifier);
    enemies.push_back(enemy);
  }
}

void U25Smoke::TouchEnds(Collider& other) {
  auto* fighter = other.Get<CharacterBase>();
  Release(fighter);
  // Also drops entries whose fighter is gone. If the collider has no fighter, that is all this
  // does.
  for (auto* inside : {&units, &enemies})
    std::erase_if(*inside, [fighter](CharacterBase* each) { return !each || each == fighter; });
}

void U25Smoke::Hide() {
  for (auto* inside : {&units, &enemies}) {
    // Must come before the lists are cleared and the cloud is recycled: afterwards nobody would
    // know whom to free, and the fighters would keep the modifiers.
    for (CharacterBase* fighter : *inside) Release(fighter);
    inside->clear();
  }
  Pool::Recycle(this);
}

void U25Smoke::Release(CharacterBase* fighter) {
  if (!fighter) return;
  // Both are removed without asking for the side, so one method serves units and enemies.
  fighter->statBase->evasion.RemoveModifier(evasionModifier);
  fighter->statBase->hit.RemoveModifier(hitModifier);
}

}  // namespace Vastel
