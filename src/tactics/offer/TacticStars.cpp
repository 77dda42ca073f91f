/*
 * Colours a row of stars by level and makes the stars that a pick would add pulse; Show has to run
 * before Pulse, which uses the levels it stored.
 */
#include "tactics/offer/TacticStars.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(TacticStars, Component, stars, held, missing)

void TacticStars::Show(int level, int levelAfterPick) {
  level_ = level;
  levelAfterPick_ = levelAfterPick;
  // These tweens repeat without end and would overwrite the colours set below.
  for (Tween& pulse : pulses_) pulse.Kill();
  pulses_.clear();
  for (int i = 0; i < static_cast<int>(stars.size()); i++) stars[i]->color = i < level ? held : missing;
}

void TacticStars::Pulse() {
  constexpr float kPulse = 0.5f;  // seconds
  // Level 1 with 3 after the pick pulses the stars at index 1 and 2.
  for (int i = level_; i < std::min(levelAfterPick_, static_cast<int>(stars.size())); i++)
    pulses_.push_back(Change(stars[i], &stars[i]->color, held, kPulse).Repeat(-1, Loop::Yoyo));
}

}  // namespace Vastel
