/*
 * Draws packs and the milestones of their bar from a claim state that the caller passes in;
 * nothing here decides whether something may be taken. A tap on a milestone goes out through
 * onClaim with its index.
 */
#include "shop/PackViews.h"

#include <algorithm>

#include "engine/content/Fields.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(PackRow, Component, title, takenText, rewards, buy, locked, taken, noti)
FIELDS(PackMilestone, Component, reward, claimReward, light, tick)
FIELDS(PackMilestones, Component, fill, count, milestones)

void PackRow::Show(const std::string& name, const std::vector<ItemClaim>& claims, ClaimState state, bool free) {
  title->text = name;
  rewards->Set(claims);
  buy->object->SetActive(state == ClaimState::Ready);
  // A ready pack that costs money gets no dot.
  noti->SetActive(state == ClaimState::Ready && free);
  locked->SetActive(state == ClaimState::Locked);
  taken->SetActive(state == ClaimState::Taken);
  takenText->text =
      free ? Language::GetKey("uiweaklyclub_claimed", "Claimed") : Language::GetKey("uipack_purchased", "Purchased");
}

void PackMilestone::Show(const ItemClaim& claim, ClaimState state) {
  reward->Set({claim});
  reward->object->SetActive(state != ClaimState::Taken);
  tick->SetActive(state == ClaimState::Taken);
  light->SetActive(state == ClaimState::Ready);
  claimReward->object->SetActive(state == ClaimState::Ready);
}

void PackMilestones::WhenStarted() {
  // The index is captured by value, so each button reports its own place. The milestones must be
  // in the list before the start, as later ones get no listener.
  for (size_t i = 0; i < milestones.size(); i++)
    milestones[i]->claimReward->AddEvent({this, [this, i] { onClaim(i); }});
}

void PackMilestones::SetProgress(int taken, float filled) {
  count->text = std::to_string(taken);
  // More than a full bar is cut: 1.4 fills it like 1.0, while the count still shows the real
  // number.
  fill->fillAmount = std::min(filled, 1.0f);
}

}  // namespace Vastel
