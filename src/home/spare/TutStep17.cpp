/*
 * Places a tutorial step's boxes when it opens, one over a unit on the board and one over a marker
 * object.
 */
#include "home/spare/TutStep17.h"

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(TutStep17, TutorialStep, box2, bgBox1, targetBackBox1)

void TutStep17::Open(const TutorialDescriptInfor& description) {
  constexpr int kU18 = 17;
  TutorialStep::Open(description);
  const auto& units = GameSpawn::Instance()->units;
  // UId counts from 0, so 17 is U18. Empty entries are passed over, and without a match box2 stays
  // where it is.
  const auto unit = std::ranges::find_if(units, [](const auto& u) { return u && u->UId == kU18 && u->isUsing; });
  if (unit != units.end()) box2->SetPosition((*unit)->object->Position());
  bgBox1->SetPosition(targetBackBox1->Position());
}

}  // namespace Vastel
