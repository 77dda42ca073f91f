/*
 * Simulates small pictures that fly off and fade, and paints them. A start emits the burst; from
 * then on each frame moves what lives, removes what is too old and emits what the rate makes due,
 * while drawing reads the list without changing it. With inWorld, places are stored in world space
 * at birth and brought back into the object's space when drawn.
 */
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Services.h"

namespace engine {

FIELDS(Particles, Visual, sprite, burst, rate, duration, loop, playOnEnable, lifetime, speed, startSize, startTurn,
       endSize, direction, spread, gravity, spin, radius, inWorld)

namespace {

// Looks only: the game's own random numbers must not depend on what is drawn.
float Between(Vec2 range) {
  // The low bits of such a generator repeat soon, so the upper 24 are taken; divided by 2^24 they
  // give a part from 0 to just below 1.
  static uint32_t state = 1;
  state = state * 1664525 + 1013904223;
  return Lerp(range.x, range.y, (state >> 8) / 16777216.0f);
}

}  // namespace

void Particles::Play() {
  static std::vector<Particles*> all;  // kept, so that a fight asks for no memory
  all.clear();
  object->CollectInChildren(all);
  for (Particles* each : all) {
    each->playing_ = true;
    each->time_ = each->due_ = 0;
    each->Emit(each->burst);
  }
}

void Particles::Stop(bool clear) {
  playing_ = false;
  if (clear) alive_.clear();
}

bool Particles::IsPlaying() const { return playing_ || !alive_.empty(); }

void Particles::WhenEnabled() {
  if (!playOnEnable) return;
  playing_ = true;
  time_ = due_ = 0;
  Emit(burst);
}

void Particles::WhenDisabled() { Stop(/*clear=*/true); }

void Particles::Emit(int count) {
  // Room for its fullest moment at once: chance might bring that only after minutes.
  if (alive_.capacity() == 0) alive_.reserve(burst + static_cast<int>(rate * std::max(lifetime.x, lifetime.y)) + 2);
  const Pose start = inWorld ? object->World() : Pose{};
  for (; count > 0; count--) {
    float angle = direction + Between({-spread, spread});
    // The root spreads the starts evenly over the disc: a draw of 0.25 lands at half the radius,
    // which encloses a quarter of the area.
    Vec2 away = Rotate({radius * std::sqrt(Between({0, 1})), 0}, Between({0, 360}));
    Vec2 velocity = Rotate({Between(speed), 0}, angle);
    alive_.push_back({start.Apply(away), Rotate(velocity * start.scale, start.rotation), 0,
                      std::max(0.01f, Between(lifetime)), Between(startSize) * std::abs(start.scale.x),
                      Between(startTurn)});
  }
}

void Particles::EachFrame() {
  const float seconds = Time::delta;
  for (Particle& p : alive_) {
    p.age += seconds;
    p.velocity.y -= gravity * seconds;
    p.position += p.velocity * seconds;
    p.turn += spin * seconds;
  }
  // Done before the emission, so that new ones are first drawn at age 0.
  std::erase_if(alive_, [](const Particle& p) { return p.age >= p.lifetime; });
  if (!playing_) return;
  time_ += seconds;
  // The fraction is carried over: a rate of 20 at 60 frames a second adds a third, so about every
  // third frame emits one.
  due_ += rate * seconds;
  int now = static_cast<int>(due_);
  due_ -= now;
  Emit(now);
  if (time_ < duration) return;
  if (!loop) playing_ = false;
  else time_ -= duration, Emit(burst);
}

Box Particles::Bounds() const {
  float reach = radius + std::max(speed.x, speed.y) * std::max(lifetime.x, lifetime.y);
  return {-reach, -reach, 2 * reach, 2 * reach};
}

void Particles::Draw(Painter& painter) {
  const Pose here = inWorld ? object->World() : Pose{};
  for (const Particle& p : alive_) {
    float age = p.age / p.lifetime;
    float size = p.size * Lerp(1, endSize, age) / std::max(1e-4f, std::abs(here.scale.x));
    Pose pose{here.Undo(p.position), p.turn - here.rotation};
    // Full for two thirds of its life, then down to nothing: at 5/6 half of the alpha is left.
    Color faded = color.WithAlpha(color.a * std::min(1.0f, 3 * (1 - age)));
    painter.Within(pose, [&] {
      Box box{-size / 2, -size / 2, size, size};
      if (sprite) painter.Picture(sprite, box, {faded});
      else painter.Plain(box, faded);
    });
  }
}

}  // namespace engine
