/*
 * Pays out rewards and shows them, as two steps that Grant joins. Give opens and claims the items,
 * saves, and answers what was really received; ShowRewards takes that answer and picks a popup for
 * it. When there is no TopMostHUD, the rewards wait in UnseenRewards, already paid and saved,
 * until the home scene loads. That waiting list is in memory only, so losing it loses the display
 * and not the items.
 */
#include "data/Grant.h"

#include "data/ItemExtension.h"
#include "data/SaveLoad.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"
#include "framework/sound/SoundManager.h"

namespace Vastel {

namespace {

// What was paid while no screen could show it, since the server answered in the middle of a battle. Home shows it.
class UnseenRewards : public Singleton<UnseenRewards> {
 public:
  void Initialize() override {
    EventDispatcher::Instance()->AddListener(EventKey::OnLoadHomeScene, {this, &UnseenRewards::ShowAtHome});
  }
  void Add(const std::vector<ItemClaim>& given, const Callback<>& onClosed) {
    given_.insert(given_.end(), given.begin(), given.end());
    onClosed_.push_back(onClosed);
  }

 private:
  void ShowAtHome() {
    if (given_.empty()) return;
    // Both lists are emptied before the call, since ShowRewards may add to them again when there
    // is still no HUD. Rewards of several grants appear stacked in one popup, and closing it runs
    // the callbacks in the order they came.
    ShowRewards(ItemExtension::Stack(std::exchange(given_, {})), [closed = std::exchange(onClosed_, {})] {
      for (const Callback<>& call : closed) call();
    });
  }

  std::vector<ItemClaim> given_;
  std::vector<Callback<>> onClosed_;
};

}  // namespace

std::vector<ItemClaim> Give(const std::vector<ItemClaim>& claims) {
  std::vector<ItemClaim> given;
  for (const ItemClaim& claim : claims) {
    if (claim.IsEmpty()) continue;
    // Claiming and the second opening both work on this result and not on the claim that was
    // passed in.
    const ItemClaim plain = ItemExtension::OpenP(claim);
    plain.Claim();  // a random item pays when it is opened instead
    for (const ItemClaim& opened : ItemExtension::Open(plain)) given.push_back(opened);
  }
  // One save after the loop covers the whole list.
  SaveNow();
  return ItemExtension::Stack(given);
}

void ShowRewards(const std::vector<ItemClaim>& given, Callback<> onClosed) {
  // With nothing to show the callback runs at once, so whatever waits for the closing goes on.
  if (given.empty()) return onClosed();
  if (!TopMostHUD::HasInstance()) return UnseenRewards::Instance()->Add(given, onClosed);
  PlaySound("reward");
  const auto isCard = [](const ItemClaim& claim) { return Links().card(claim.id).has_value(); };
  // A single card among the rewards is enough to show them all in the card popup.
  if (std::ranges::any_of(given, isCard)) {
    Ref<RewardCardPopup> popup = TopMostHUD::Instance()->GetFrame<RewardCardPopup>();
    // A popup that is already open isn't shown again; it only gets the new content.
    if (!popup->Showed) TopMostHUD::Instance()->Show(popup);
    popup->UpdateUI(given)->AddOnClose(onClosed);
  } else {
    Ref<RewardPopup> popup = TopMostHUD::Instance()->GetFrame<RewardPopup>();
    if (!popup->Showed) TopMostHUD::Instance()->Show(popup);
    popup->UpdateUI(given, onClosed);
  }
}

void Grant(const std::vector<ItemClaim>& claims, Callback<> onClosed) { ShowRewards(Give(claims), onClosed); }

}  // namespace Vastel
