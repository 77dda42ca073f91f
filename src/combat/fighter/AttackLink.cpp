/*
 * Keeps a beam between a fighter and its far end. The clip's start plays the muzzle and sets
 * appearing; Shot then draws the line, deals the first hit and starts IEAttack, which redraws and
 * ticks until the time is up or the fighter leaves its attack state. While appearing is set, the
 * line belongs to IELink, which lets it grow, and IEAttack leaves it alone; Arrive hands it over.
 */
#include "combat/fighter/AttackLink.h"

#include <limits>

#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterBase.h"
#include "enemies/EAttackLink.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UAttackLink.h"

namespace Vastel {

using UnitLink = AttackLink<UAttackComponent>;
using EnemyLink = AttackLink<EAttackComponent>;
FIELDS(UnitLink, UAttackComponent, hitType, percentDamage, duration, deltaShot, maxWidth, speed, line, effect, muzzle)
FIELDS(EnemyLink, EAttackComponent, hitType, percentDamage, duration, deltaShot, maxWidth, speed, line, effect, muzzle)
FIELDS(UAttackLink, UnitLink)
FIELDS(EAttackLink, EnemyLink)

template <class Base>
void AttackLink<Base>::OnStartPlayAnim() {
  PlayEffect();
  appearing = true;
}

template <class Base>
void AttackLink<Base>::PlayEffect() {
  if (muzzle && this->character->HasTarget()) muzzle->Play();
}

template <class Base>
void AttackLink<Base>::Shot() {
  // The target can be lost between the clip's start and its event; then there is neither beam nor
  // damage.
  if (!this->character->HasTarget()) return;
  PlayLine();
  // Fills the hit that TakeHit deals and starts both timers that IEAttack reads, so it has to
  // precede them.
  SetHitInfo();
  TakeHit();
  this->Start(IEAttack());
}

template <class Base>
void AttackLink<Base>::SetHitInfo() {
  // Part cuts off the fraction: 0.25 of 50 damage is 12.
  hit.SetInfo(this->Part(percentDamage, this->character->GetDamage()), this->character, hitType);
  durationCd.StartCd(duration);
  deltaShotCd.StartCd(deltaShot);
}

template <class Base>
void AttackLink<Base>::TakeHit() {
  this->character->Damage(hit);
}

template <class Base>
bool AttackLink<Base>::Lasts() const {
  return durationCd.IsCd() && this->character->state == UnitState::Attack;
}

template <class Base>
Routine AttackLink<Base>::IEAttack() {
  // With a duration of 1 and deltaShot at 0.5, the first tick comes about half a second after the
  // first hit. Both timers advance before the tick is tested, so a tick can still fall in the
  // frame in which the duration runs out.
  while (Lasts()) {
    durationCd.Cd();
    deltaShotCd.Cd();
    if (!appearing) DrawLine(std::numeric_limits<float>::max());
    if (deltaShotCd.IsOut()) {
      DeltaShot();
      deltaShotCd.StartCd(deltaShot);
    }
    co_await NextFrame();
  }
  // Only the looks end here; the attack itself goes on until its clip reports the end.
  EndLink();
}

template <class Base>
void AttackLink<Base>::DeltaShot() {
  // Without a target the tick is skipped, but the beam's time runs on.
  if (!this->character->HasTarget()) return;
  PlayTickSound();
  // Filled anew for each tick, so a change of GetAp counts from the next one.
  hit.SetInfo(this->Part(percentDamage, this->character->GetAp()), this->character, hitType);
  this->character->Damage(hit);
}

template <class Base>
void AttackLink<Base>::PlayTickSound() {
  if (this->character->attackBase->isSkill) this->PlaySkillSound();
  else this->PlayAttackSound();
}

template <class Base>
void AttackLink<Base>::PlayLine() {
  if (this->character->HasTarget()) UpdateLine();
}

template <class Base>
void AttackLink<Base>::UpdateLine() {
  DrawLine(std::numeric_limits<float>::max());
  Arrive();
}

template <class Base>
Routine AttackLink<Base>::IELink() {
  // The distance is measured again each frame, so a moving target is followed. At speed 20 a
  // target 5 units away is reached in about 0.25 seconds. If the target vanishes, the loop ends as
  // well.
  for (float length = 0; FarEnd(); length += Time::delta * speed) {
    if (length >= Distance(this->object->Position(), FarEnd()->object->Position())) break;
    DrawLine(length);
    co_await NextFrame();
  }
  Arrive();
}

template <class Base>
void AttackLink<Base>::DrawLine(float length) {
  if (!line || !FarEnd()) return;
  const Vec2 from = this->object->Position();
  const Vec2 way = FarEnd()->object->Position() - from;
  line->inWorld = true;
  // Set on each call because Hide makes the line vanish by setting its width to 0.
  line->width = maxWidth;
  line->points.resize(2);
  line->points[0] = from;
  // The cap lets callers pass the largest float for "all the way"; a length of 3 towards a target
  // 5 away ends 3 units out.
  line->points[1] = from + way.Normalized() * std::min(length, way.Length());
}

template <class Base>
void AttackLink<Base>::Arrive() {
  // Cleared before the early return, so IEAttack takes over the line even when there is no effect
  // to play.
  appearing = false;
  if (!effect || !FarEnd()) return;
  effect->object->SetPosition(FarEnd()->object->Position());
  effect->Play();
}

template <class Base>
void AttackLink<Base>::Hide() {
  if (effect) effect->Stop();
  if (muzzle) muzzle->Stop();
  if (line) line->width = 0;
}

template <class Base>
void AttackLink<Base>::EndLink() {
  Hide();
}

template <class Base>
void AttackLink<Base>::EndAttack() {
  // Before hiding, or a routine still running would draw the line again in the next frame.
  this->StopRoutines();
  EndLink();
  Base::EndAttack();
}

template <class Base>
void AttackLink<Base>::Unbinding() {
  Base::Unbinding();
  Hide();
}

// The bodies of the template are in this .cpp, so a further base class needs its own line here.
template class AttackLink<UAttackComponent>;
template class AttackLink<EAttackComponent>;

// The beam grows instead of standing there at once. Shot does not wait for it: the first hit is
// dealt while the line is still on its way.
void EAttackLink::UpdateLine() {
  PlayAttackSound();
  Start(IELink());
}

}  // namespace Vastel
