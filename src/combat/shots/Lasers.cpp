/*
 * Draws and applies beams, and draws board stripes and lightning. A beam step grows the length,
 * shows the muzzle, finds what lies along the beam, draws the line and passes on hits when the
 * caller asks for them. StartBeam or EndBeam brings the length back to zero, so that the next beam
 * grows anew. Stripes are pooled copies that fade in and go back by timer, while lightning
 * rebuilds the points of its lines at every draw.
 */
#include "combat/shots/Lasers.h"

#include "combat/fighter/CharacterBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Triggers.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

RECORD(LightningBolt, line, segmentLength, randomStrength, startWidth)
FIELDS(Laser, Component, laserLine, layerTarget, size, maxLength, speed, hitEffect, muzzleEffect, showHitEffectEnd)
FIELDS(BasicLaser, Laser)
FIELDS(PierceLaser, Laser)
FIELDS(LaserEffect, Component, horEffect, verEffect)
FIELDS(LightningLineBolt, Component, lightningBolts, startPoint, endPoint)
FIELDS(MiniLightningLine, Component, lineBolt)
FIELDS(LineLightningBullet, Component, lightningLine)

// ---- Laser

void Laser::SetEBase(CharacterBase* owner) { eBase = owner; }
void Laser::SetTarget(CharacterBase* victim) { target = victim; }
// Takes eBase as the causer at this moment, so SetEBase has to come first.
void Laser::SetInfor(int damage, HitType type) { hitInfor.SetInfo(damage, eBase, type); }

void Laser::SetAlphaLaser(float alpha) {
  if (laserLine) laserLine->color.a = alpha;
}

// Growth is checked before the step, so the length can pass maxLength by part of a step: at speed
// 10 and a frame of 0.02 s, 19.9 becomes 20.1.
void Laser::UpdateLength(bool isMax) {
  if (isMax) curLength = static_cast<float>(maxLength);
  else if (curLength < static_cast<float>(maxLength)) curLength += speed * Time::delta;
}

void Laser::StartBeam() {
  percentSize = 1;
  EndBeam();
}

void Laser::EndBeam() {
  curLength = 0;
  if (laserLine) laserLine->width = 0;
}

void Laser::ShowMuzzle() {
  if (muzzleEffect && !muzzleEffect->IsPlaying()) PlayAt(muzzleEffect, object->Position());
}

void Laser::PlayAt(Particles* effect, Vec2 position) {
  effect->object->SetPosition(position);
  effect->object->local.scale = Vec2{1, 1} * (size * percentSize);
  effect->Play();
}

void Laser::DrawTo(Vec2 end) {
  if (!laserLine) return;
  laserLine->inWorld = true;
  laserLine->width = size * percentSize;
  laserLine->points = {object->Position(), end};
}

// The lists are static and shared by all lasers: the result holds until the next Cast, so a caller
// that deals hits while reading it needs a copy. The direction must have length one, since the
// distance along the beam comes from a dot product. A body 3 ahead and 1 aside is met at the point
// 3 along the beam.
const std::vector<Laser::Met>& Laser::Cast(Vec2 direction) const {
  static std::vector<Collider*> found;
  static std::vector<Met> met;
  Vec2 from = object->Position();
  Triggers::AlongCircle(from, from + direction * curLength, size * percentSize / 2, found);
  met.clear();
  for (Collider* body : found) {
    bool stops = std::ranges::any_of(layerTarget, [&](TargetType type) { return HasTag(body->object, type); });
    float distance = std::clamp(Dot(body->object->Position() - from, direction), 0.0f, curLength);
    if (stops) met.push_back({body, from + direction * distance});
  }
  return met;
}

void BasicLaser::Beaming(bool isHit, Vec2 direction) {
  UpdateLength(false);
  ShowMuzzle();
  const std::vector<Met>& met = Cast(direction);
  Vec2 end = met.empty() ? object->Position() + direction * curLength : met.front().point;
  auto* victim = met.empty() ? nullptr : met.front().body->Get<IHitbox>();
  if (hitEffect && (!met.empty() || showHitEffectEnd)) PlayAt(hitEffect, end);
  else if (hitEffect) hitEffect->Stop(true);
  DrawTo(end);
  // The blow comes last, when nothing more is read from the shared list, which another beam may
  // refill.
  if (isHit && victim) victim->TakeHit(hitInfor, end);
}

void BasicLaser::BeamingAtTarget(bool isHit) {
  if (!target) return;
  UpdateLength(false);
  ShowMuzzle();
  Vec2 end = target->object->Position();
  // Measured against maxLength and not against the way to the target: with the default 20 units at
  // 10 a second, hits begin after about 2 seconds. The line is drawn to the target from the first
  // frame on.
  bool there = curLength >= static_cast<float>(maxLength);
  if (hitEffect && (there || showHitEffectEnd)) PlayAt(hitEffect, end);
  else if (hitEffect) hitEffect->Stop(true);
  DrawTo(end);
  if (there && isHit) target->HitDam(hitInfor);
}

void PierceLaser::Beaming(bool isHit, Vec2 direction) {
  // A step that hits takes the full length at once, while the others let the beam grow.
  UpdateLength(isHit);
  ShowMuzzle();
  DrawTo(object->Position() + direction * curLength);
  std::vector<Met> met = Cast(direction);  // a hit may start other beams
  // Cuts the far end of the list, so the nearest bodies remain.
  if (met.size() > kVictims) met.resize(kVictims);
  for (const Met& each : met) {
    auto* victim = each.body->Get<IHitbox>();
    if (!victim) continue;
    // Every victim gets its own copy of the effect, as several must show at the same time.
    if (hitEffect) PlayAt(Pool::Spawn(hitEffect, each.point), each.point);
    if (isHit) victim->TakeHit(hitInfor, each.point);
  }
}

// ---- LaserEffect

void LaserEffect::Preload() {
  Pool::RegisterPool(horEffect, 5);
  Pool::RegisterPool(verEffect, 5);
}

void LaserEffect::PlayEffect(Vec2 point) {
  PlayHorizontalEffect(point);
  PlayVerticalEffect(point);
}

// The other coordinate is zero, so the stripe lies on the axis and follows the point in one
// direction only.
void LaserEffect::PlayHorizontalEffect(Vec2 point) { Flash(horEffect, {0, point.y}); }
void LaserEffect::PlayVerticalEffect(Vec2 point) { Flash(verEffect, {point.x, 0}); }

void LaserEffect::Flash(const Optional<Image>& stripe, Vec2 position) {
  constexpr float kBrightens = 0.05f, kStays = 0.1f;  // seconds
  if (!stripe) return;
  Image* copy = Pool::Spawn(stripe, position);
  // A copy that was used before comes back with the alpha its last flash left, so it starts from
  // zero again.
  copy->color.a = 0;
  Change(copy, &copy->color.a, 1, kBrightens);
  After(kStays, copy, [copy] { Pool::Recycle(copy); }).Real(false);
}

// ---- Lightning

void LightningBolt::DrawLightning(Vec2 start, Vec2 end) {
  Clear();
  AddStretch(start, end);
}

void LightningBolt::DrawLightning(const std::vector<Vec2>& corners) {
  // Too few corners leave the line as it was, since this comes before the clearing.
  if (corners.size() < 2) return;
  Clear();
  for (size_t i = 1; i < corners.size(); i++) AddStretch(corners[i - 1], corners[i]);
}

void LightningBolt::AddStretch(Vec2 start, Vec2 end) {
  float distance = Distance(start, end);
  // Counts the points with both ends, and segmentLength must be above zero. A way of 2 with
  // segments of 0.5 gives 4 + 2 = 6: the start, four strayed points at 1/6 to 4/6 of the way, and
  // the end. A short way still gets two strayed points. The ends never stray, so stretches drawn
  // through corners join.
  int count = distance <= segmentLength ? 4 : static_cast<int>(distance / segmentLength) + 2;
  line->points.push_back(start);
  for (int i = 1; i < count - 1; i++) {
    float x = RandomHelper::Range(-randomStrength.x, randomStrength.x);
    Vec2 stray{x, RandomHelper::Range(-randomStrength.y, randomStrength.y)};
    line->points.push_back(Lerp(start, end, static_cast<float>(i) / static_cast<float>(count)) + stray);
  }
  line->points.push_back(end);
}

void LightningBolt::Clear() {
  line->inWorld = true;
  line->width = startWidth;
  line->points.clear();
}

void LightningLineBolt::Draw() { Draw(startPoint->Position(), endPoint->Position(), false); }

void LightningLineBolt::Draw(Vec2 start, Vec2 end, bool autoClear) {
  constexpr float kSeen = 0.1f;  // seconds
  for (LightningBolt& bolt : lightningBolts) bolt.DrawLightning(start, end);
  // Without autoClear the lightning stays until the next draw or clear.
  if (!autoClear) return;
  After(kSeen, this, [this] {
    for (LightningBolt& bolt : lightningBolts) bolt.Clear();
  }).Real(false);
}

void MiniLightningLine::EachFrame() { lineBolt->Draw(); }

// ---- LineLightningBullet

void LineLightningBullet::Initalize() {
  if (lightningLine) lightningLine->object->SetActive(true);
}

// Zero acceleration means a steady speed here; no other value takes its place.
void LineLightningBullet::Shoot(float newSpeed, Vec2 newDirection, float acceleration) {
  speed = newSpeed;
  direction = newDirection.Normalized();
  accelerationSpeed = acceleration;
  object->SetRotation(SignedAngle({0, 1}, direction));
}

void LineLightningBullet::EachStep() {
  // Moves at the old speed before adding to it, so the first step goes at exactly the speed given
  // to Shoot.
  object->SetPosition(object->Position() + direction * (speed * Time::kStep));
  speed += accelerationSpeed * Time::kStep;
}

}  // namespace Vastel
