/*
 * Draws shares of HP, barrier and mana as the x scale of their parts. A change reported by the
 * owner's health sets a goal and switches the component on; each frame then moves the shown share
 * nearer, until both goals are reached and it switches itself off. The force methods set the shown
 * share and the goal together, so nothing moves. Mana has no goal and jumps to its value.
 */
#include "combat/bars/HpbarBase.h"

#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHealth.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(HpbarBase, Component, speed, activeEnable, hpp, sp, bp, skillGroup, stars, starDistance, offset)

namespace {

void SetShare(const Optional<SceneObject>& part, float share) {
  if (part) part->local.scale.x = std::clamp(share, 0.0f, 1.0f);
}

// The min and max stop at the goal itself: from 0.95 to 1 with a step of 0.1 gives exactly 1.
// EachFrame compares with == and would not come to rest without this.
float StepTowards(float now, float goal, float step) {
  return now < goal ? std::min(now + step, goal) : std::max(now - step, goal);
}

}  // namespace

void HpbarBase::WhenCreated() {
  canvas = Get<Canvas>();
  if (canvas) restingOrder = canvas->order;
}

// Its health lives as long as it does.
void HpbarBase::WhenStarted() {
  SetData();
  const Ref<CharacterHealth> health = eBase->healthBase;
  health->AddActionOnHPChanged(Callback<float>(this, &HpbarBase::OnHpChanged));
  health->AddActionOnBarrierChanged(Callback<float>(this, &HpbarBase::OnBarrierChanged));
}

void HpbarBase::SetData() {
  // An owner given through SetU before this call is kept; the parents are searched only if there
  // is none.
  if (!eBase) eBase = GetInParents<CharacterBase>();
}

void HpbarBase::SetU(CharacterBase* owner) { eBase = owner; }

void HpbarBase::Initialize(int newRank) {
  rank = newRank;
  // The owner has to be known here, because the fill and the skill group below read its health and
  // attack.
  SetData();
  object->SetActive(activeEnable);
  object->local.position = offset;
  StartFill();
  SkillActive();
  UpgradeStar(rank);
  TopMost(false, /*isAll=*/false);
}

void HpbarBase::TopMost(bool status, bool) {
  constexpr int kOverAll = 10001;
  if (!canvas) return;
  canvas->layer = status ? Canvas::Layer::TopMost : Canvas::Layer::Effect;
  canvas->order = status ? kOverAll : restingOrder;
}

void HpbarBase::SkillActive() {
  if (skillGroup) skillGroup->SetActive(eBase->attackBase->HasSkill() && !eBase->IsChild);
}

void HpbarBase::UpgradeStar(int newRank) {
  for (int i = 0; i < static_cast<int>(stars.size()); i++) {
    // Rank 0 shows one star, rank 2 shows three.
    stars[i]->SetActive(i <= newRank);
    // Centres the row: at rank 2 with a distance of 0.24 the stars stand at -0.24, 0 and 0.24.
    stars[i]->local.position.x = (static_cast<float>(i) - static_cast<float>(newRank) / 2) * starDistance;
  }
}

// A fighter without any HP is leaving: its bar is full again.
void HpbarBase::OnHpChanged(float pct) {
  if (pct == 0) return ForceFill(1);
  HandleBarChanged(pct);
}

void HpbarBase::HandleBarChanged(float pct) { MoveTo(hpGoal, pct); }

void HpbarBase::OnBarrierChanged(float pct) {
  if (pct == 0) return BarrierForceFill(0);
  MoveTo(barrierGoal, pct);
}

void HpbarBase::MoveTo(float& goal, float share) {
  // While the object is inactive a new share is dropped and the goal stays as it was.
  if (!object->IsActive()) return;
  goal = std::clamp(share, 0.0f, 1.0f);  // a heal tells its share before it is cut off
  SetEnabled(true);
}

void HpbarBase::EachFrame() {
  constexpr float kBarrierHaste = 3;
  // HP follows game time, the barrier real time at three times the speed: with a speed of 1 it
  // crosses the whole bar in a third of a second.
  if (hpNow != hpGoal) SetShare(hpp, hpNow = StepTowards(hpNow, hpGoal, speed * Time::delta));
  if (barrierNow != barrierGoal)
    SetShare(bp, barrierNow = StepTowards(barrierNow, barrierGoal, speed * kBarrierHaste * Time::realDelta));
  if (hpNow == hpGoal && barrierNow == barrierGoal) SetEnabled(false);
}

// Wounds may outlast a wave.
void HpbarBase::StartFill() {
  const float health = eBase->healthBase->Ratio();
  // A share of 0 counts as a full bar, as it does in OnHpChanged.
  ForceFill(health > 0 ? health : 1);
  ForceFillSkill(eBase->attackBase->ManaRatio());
  BarrierForceFill(0);
}

void HpbarBase::ForceFill(float share) { SetShare(hpp, hpNow = hpGoal = share); }
void HpbarBase::ForceFillSkill(float share) { SetShare(sp, share); }
void HpbarBase::BarrierForceFill(float share) { SetShare(bp, barrierNow = barrierGoal = share); }

}  // namespace Vastel
