/*
 * Draws beams and lightning and deals the damage of the beams. An owner sets the hit with
 * SetInfor, calls StartBeam, and then Beaming again and again: each call lets the beam grow, casts
 * or aims it, draws the line and strikes if isHit is set. BasicLaser ends at one body, while
 * PierceLaser goes through several. Lightning is a line of random corners between fixed ends,
 * drawn anew by each call. The stripes of LaserEffect and the lightning bullet stand apart from
 * both.
 */
#include "combat/spare/Lasers.h"

#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterStats.h"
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
FIELDS(LineLightningBullet, Component, lightningCircles, lightningLine)

namespace {

// How far a beam goes until its front meets a body. A box counts as the circle that it holds.
float DistanceToEdge(const Collider& body, Vec2 from, Vec2 direction, float halfWidth) {
  const Pose place = body.object->World();
  // A size of zero marks a circle, which uses its radius; a box uses half of its shorter side.
  const float own = body.size == Vec2{} ? body.radius : std::min(body.size.x, body.size.y) / 2;
  const float radius = own * std::max(place.scale.x, place.scale.y);
  const Vec2 way = place.Apply(body.offset) - from;
  // Half the width of the beam is taken off, so its edge counts and not just its middle.
  const float aside = std::max(std::abs(direction.x * way.y - direction.y * way.x) - halfWidth, 0.0f);
  // Pythagoras gives how far before its centre the body is met. With radius 1, centre 5 ahead and
  // 1.1 aside, and half width 0.5, aside is 0.6, the root is 0.8 and the beam goes 4.2. A start
  // inside the body gives 0.
  return std::max(Dot(way, direction) - std::sqrt(std::max(radius * radius - aside * aside, 0.0f)), 0.0f);
}

}  // namespace

// ---- Laser

void Laser::SetEBase(CharacterBase* owner) { eBase = owner; }
void Laser::SetTarget(CharacterBase* victim) { target = victim; }
void Laser::SetInfor(int damage, HitType type) { hitInfor->SetInfo(damage, eBase, type); }

void Laser::SetInfor(int damage, CharacterBase* causer, HitType type) {
  hitInfor->SetInfo(causer, GetStat(damage, causer), type);
}

IStats Laser::GetStat(int dam, CharacterBase* causer) {
  // The causer must exist here, as its stats are the base on which only the damage is replaced.
  IStats stat = causer->statBase->GetStat();
  stat.Damage.SetBaseValue(dam, /*reset=*/true);
  return stat;
}

void Laser::SetAlphaLaser(float alpha) {
  if (laserLine) laserLine->color.a = alpha;
}

void Laser::UpdateLength(bool isMax) {
  // A negative length also jumps to the full one instead of growing.
  if (isMax || curLength < 0) curLength = static_cast<float>(maxLength);
  else if (curLength < static_cast<float>(maxLength)) curLength += speed * Time::delta;
}

void Laser::StartBeam() {
  percentSize = 1;
  // Clears the length that an earlier beam left, so the new one grows from nothing.
  EndBeam();
}

void Laser::EndBeam() {
  curLength = 0;
  if (laserLine) laserLine->width = 0;
}

void Laser::PlayMuzzleEffect() {
  if (muzzleEffect) PlayAt(muzzleEffect, object->Position());
}

void Laser::PlayAt(Particles* effect, Vec2 position) {
  effect->object->SetPosition(position);
  effect->object->local.scale = Vec2{1, 1} * (size * percentSize);
  if (!effect->IsPlaying()) effect->Play();
}

void Laser::DrawLine(Vec2 end) {
  if (!laserLine) return;
  laserLine->inWorld = true;
  laserLine->width = size * percentSize;
  laserLine->points = {object->Position(), end};
}

// The result lives in a list shared by all lasers, and the next Cast overwrites it. Whoever deals
// hits while reading it must copy it first.
const std::vector<Laser::Met>& Laser::Cast(Vec2 direction) const {
  static std::vector<Collider*> found;
  static std::vector<Met> met;
  Vec2 from = object->Position();
  const float halfWidth = size * percentSize / 2;
  Triggers::AlongCircle(from, from + direction * curLength, halfWidth, found);
  met.clear();
  for (Collider* body : found) {
    bool stops = std::ranges::any_of(layerTarget, [&](TargetType type) { return HasTag(body->object, type); });
    float distance = DistanceToEdge(*body, from, direction, halfWidth);
    // The search covers the whole swept path, but a body counts only if it has a wanted tag and
    // its edge lies within the present length.
    if (stops && distance <= curLength) met.push_back({body, from + direction * distance});
  }
  return met;
}

void BasicLaser::Beaming(bool isHit, Vec2 direction) {
  // Shine says whether the hit effect was shown in this call; if not, one still playing from
  // before has to stop.
  if (!Shine(isHit, direction) && hitEffect) hitEffect->Stop(/*clear=*/true);
}

bool BasicLaser::Shine(bool isHit, Vec2 direction) {
  UpdateLength(false);
  PlayMuzzleEffect();
  const std::vector<Met>& met = Cast(direction);
  // Takes the first body in the order in which Cast lists them, so the end of the beam depends on
  // that order.
  Vec2 end = met.empty() ? object->Position() + direction * curLength : met.front().point;
  auto* victim = met.empty() ? nullptr : met.front().body->Get<IHitbox>();
  const bool shown = hitEffect && (!met.empty() || showHitEffectEnd);
  if (shown) PlayAt(hitEffect, end);
  DrawLine(end);
  // Struck last, when the line is drawn and nothing more is read from the shared list.
  if (isHit && victim) victim->TakeHit(*hitInfor, end);
  return shown;
}

void BasicLaser::Beaming(bool isHit, CharacterBase* victim) {
  if (!victim || !target) return;
  UpdateLength(false);
  PlayMuzzleEffect();
  Vec2 end = target->object->Position();
  // The line reaches the target at once, but damage waits until the length has grown to maxLength.
  bool there = curLength >= static_cast<float>(maxLength);
  if (hitEffect && (there || showHitEffectEnd)) PlayAt(hitEffect, end);
  else if (hitEffect) hitEffect->Stop(true);
  DrawLine(end);
  if (there && isHit) target->HitDam(*hitInfor);
}

void PierceLaser::Beaming(bool isHit, Vec2 direction) {
  // A call that strikes brings the beam to its full length at once, so its hits reach all the way.
  UpdateLength(isHit);
  PlayMuzzleEffect();
  DrawLine(object->Position() + direction * curLength);
  std::vector<Met> met = Cast(direction);  // a hit may start other beams
  if (met.size() > kVictims) met.resize(kVictims);
  for (const Met& each : met) {
    auto* victim = each.body->Get<IHitbox>();
    if (!victim) continue;
    // Each body gets its own copy from the pool, as several are struck in one call.
    if (hitEffect) PlayAt(Pool::Spawn(hitEffect, each.point), each.point);
    if (isHit) victim->TakeHit(*hitInfor, each.point);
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

void LaserEffect::PlayHorizontalEffect(Vec2 point) { Flash(horEffect, {0, point.y}, {17, 0.2f}); }
void LaserEffect::PlayVerticalEffect(Vec2 point) { Flash(verEffect, {point.x, 0.7f}, {0.2f, 20.6f}); }

void LaserEffect::Flash(const Optional<Image>& stripe, Vec2 position, Vec2 scale) {
  constexpr float kBrightens = 0.05f;  // seconds
  if (!stripe) return;
  Image* copy = Pool::Spawn(stripe, position, scale);
  // A copy that was used before comes back bright, so it must be darkened before it can brighten
  // again.
  copy->color.a = 0;
  Change(copy, &copy->color.a, 1, kBrightens);
  After(kBrightens, copy, [copy] { Pool::Recycle(copy); }).Real(false);
}

// ---- Lightning

void LightningBolt::DrawLightning(Vec2 start, Vec2 end) {
  Clear();
  AddStretch(start, end);
}

void LightningBolt::DrawLightning(const std::vector<Vec2>& corners) {
  // With fewer than two corners there is no stretch to draw, and the old line stays as it was.
  if (corners.size() < 2) return;
  Clear();
  for (size_t i = 1; i < corners.size(); i++) AddStretch(corners[i - 1], corners[i]);
}

void LightningBolt::AddStretch(Vec2 start, Vec2 end) {
  float distance = Distance(start, end);
  // Counts the points with both ends, so a short stretch still gets two corners between them. A
  // distance of 5 with segmentLength 1 gives 7 points: five strays at 1/7 to 5/7 of the way and
  // the two ends. segmentLength must be above zero.
  int count = distance <= segmentLength ? 4 : static_cast<int>(distance / segmentLength) + 2;
  line->points.push_back(start);
  for (int i = 1; i < count - 1; i++) {
    float x = RandomHelper::Range(-randomStrength.x, randomStrength.x);
    Vec2 stray{x, RandomHelper::Range(-randomStrength.y, randomStrength.y)};
    line->points.push_back(Lerp(start, end, static_cast<float>(i) / static_cast<float>(count)) + stray);
  }
  // The ends get no stray, so stretches that share a corner join exactly.
  line->points.push_back(end);
}

void LightningBolt::SetActive(bool shown) { line->SetEnabled(shown); }

void LightningBolt::SetStartWidthMultiple(float factor) {
  // Kept because Clear sets the width anew before each drawing and would otherwise lose the
  // factor.
  widthFactor = factor;
  line->width = startWidth * factor;
}

void LightningBolt::Clear() {
  line->inWorld = true;
  line->width = startWidth * widthFactor;
  line->points.clear();
}

void LightningLineBolt::Draw() { Draw(startPoint->Position(), endPoint->Position(), false); }

void LightningLineBolt::Draw(Vec2 start, Vec2 end, bool autoClear) {
  constexpr float kSeen = 0.1f;  // seconds
  for (LightningBolt& bolt : lightningBolts) bolt.DrawLightning(start, end);
  if (!autoClear) return;
  After(kSeen, this, [this] {
    for (LightningBolt& bolt : lightningBolts) bolt.Clear();
  }).Real(false);
}

// Each drawing picks new random corners, so the bolt flickers from frame to frame and follows its
// two end points.
void MiniLightningLine::EachFrame() { lineBolt->Draw(); }

// ---- LineLightningBullet

void LineLightningBullet::Initalize() {
  if (lightningLine) lightningLine->object->SetActive(true);
}

void LineLightningBullet::Shoot(float newSpeed, Vec2 newDirection, float acceleration) {
  speed = newSpeed;
  // Made one unit long so that speed alone decides how far a step goes.
  direction = newDirection.Normalized();
  accelerationSpeed = acceleration;
  object->SetRotation(SignedAngle({0, 1}, direction));
}

void LineLightningBullet::EachStep() {
  object->SetPosition(object->Position() + direction * (speed * Time::kStep));
  // Raised after the move, so the first step is flown at the speed given to Shoot.
  speed += accelerationSpeed * Time::kStep;
}

}  // namespace Vastel
