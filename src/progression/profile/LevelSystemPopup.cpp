/*
 * Shows what the player's current level pays each time the popup opens, filling a fixed set of
 * cells, and hides it on a tap.
 */
#include "progression/profile/LevelSystemPopup.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(LevelSystemPopup, TweenFrame, items)

void LevelSystemPopup::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
}

void LevelSystemPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  const ProfileData* profile = GameRS::Ins()->Profile;
  const std::vector<ItemClaim>& rewards = profile->expProgress->GetReward(profile->currentLv);
  for (size_t i = 0; i < items.size(); i++) {
    // With five cells and three rewards the last two cells are switched off; rewards beyond the
    // cells are left out.
    items[i]->object->SetActive(i < rewards.size());
    if (i < rewards.size()) items[i]->UpdateUI(rewards[i], /*useAmount=*/true, /*useIcon=*/true, 1);
  }
}

}  // namespace Vastel
