#pragma once
#include "engine/core/Callback.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// What happens in a battle that a lesson may wait for.
enum class LessonCue { BattleBegun, Recruited, Placed, SlotAdded, Rerolled, WaveBegun, WaveEnded, TacticChosen };

// What the lessons of the first battle have opened so far. They write it; outside of that battle all is open.
struct LessonGates {
  bool IsDone = true;
  bool ForceSpawn = true;                                // recruits are dealt by chance
  bool CardSpawnable = true;                             // and again
  bool BuyAnyCard = true;                                // not only the first one
  bool Mergeable = true;                                 // equal units merge
  bool Sellable = true;                                  // units can be sold
  bool RefreshAvailable = true, ExpendAvailable = true;  // rerolls and more slots
  bool Previewable = true;                               // the player may look at the enemies
  bool PreviewNotiable = false;                          // and has not done so yet
  int hint = 0;                                          // the step of the hints that lie over a battle

  Callback<LessonCue> tell;  // the lessons hear it, if there are any
};

inline LessonGates& Lessons() {
  static LessonGates gates;
  return gates;
}

}  // namespace Vastel
