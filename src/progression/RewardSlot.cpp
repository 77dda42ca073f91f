/*
 * Draws a claim state on a tile, fading rewards that were taken; the lock follows showsLock alone,
 * not the state.
 */
#include "progression/RewardSlot.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(RewardSlot, Component, rewards, btnClaim, ready, locked, taken, answersWhenLocked)

void RewardSlot::Show(const std::vector<ItemClaim>& claims, ClaimState state, bool showsLock) {
  constexpr float kTakenAlpha = 0.3f;
  rewards->Set(claims);
  rewards->Need<CanvasGroup>()->alpha = state == ClaimState::Taken ? kTakenAlpha : 1;
  ready->SetActive(state == ClaimState::Ready);
  taken->SetActive(state == ClaimState::Taken);
  locked->SetActive(showsLock);
  // With answersWhenLocked the button stays active on a locked reward.
  btnClaim->object->SetActive(state == ClaimState::Ready || (state == ClaimState::Locked && answersWhenLocked));
}

}  // namespace Vastel
