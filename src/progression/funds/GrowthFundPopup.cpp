/*
 * Shows one of the two growth packs as a list of steps, where the player buys the pack and claims
 * its rewards. Open chooses the pack, builds the rows through UpdateUI and then scrolls to the
 * first unclaimed step. A row holds just the pack and an index and asks the pack for its state, so
 * a redraw is enough to bring it up to date. A claim ends in onClaimed, and a purchase ends in
 * UpdateUI.
 */
#include "progression/funds/GrowthFundPopup.h"

#include <algorithm>

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/UIHelper.h"
#include "progression/RowOrder.h"
#include "progression/funds/GrowthPackData.h"

namespace Vastel {

FIELDS(GrowthPackItem, Component)
FIELDS(GrowthFundPopup, TweenFrame, itemPrefab, container, tab1, tab2, notiTab1, notiTab2, progress, scroll,
       purchaseButton, desNotPurchase, desPurchase)

void GrowthPackItem::WhenCreated() {
  Need<ClaimRow>()->btnClaim->AddEvent({this, &GrowthPackItem::Claim});
  // Model is read at the tap and not here, so the button follows the step that the row shows at
  // that time.
  Need<ClaimRow>()->btnGo->AddEvent({this, [this] { Model.pack->gotoSource->Execute(); }});
}

void GrowthPackItem::UpdateUI() {
  const auto [pack, index] = Model;
  const GrowthPackItemData& step = pack->datas[index];
  Need<ClaimRow>()->Set(pack->MissionName(index), step.rewards, ClaimStateOf(Claimed(), Claimable()));
  Need<ClaimRow>()->SetProgress(pack->Progress(), step.pointTarget);
}

bool GrowthPackItem::Claimable() { return Model.pack->CanApply(Model.index); }
bool GrowthPackItem::Claimed() { return Model.pack->datas[Model.index].claimed; }

void GrowthPackItem::Claim() {
  // Apply checks the step itself and tells the player why it can't be taken, so the row doesn't
  // check first.
  Model.pack->Apply(Model.index);
  onClaimed(Model);
}

void GrowthFundPopup::AddEvent() {
  tab1->AddEvent({this, &GrowthFundPopup::ShowGrowth1});
  tab2->AddEvent({this, &GrowthFundPopup::ShowGrowth2});
  purchaseButton->AddEvent({this, &GrowthFundPopup::Buy});
}

void GrowthFundPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // The second tab opens only when it alone has something waiting. Both packs are asked before
  // Open runs, because Open clears the offline notice that can make Growth1 notiable while it is
  // not owned.
  Open(/*isGrowth1=*/GameRS::Ins()->Growth1->Notiable() || !GameRS::Ins()->Growth2->Notiable());
}

void GrowthFundPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnCloseGrowth01Popup);
  Dispatch(EventKey::OnCloseGrowth02Popup);
}

GrowthFundPopup* GrowthFundPopup::Open(bool isGrowth1) {
  GrowthPackData *levels = GameRS::Ins()->Growth1, *zones = GameRS::Ins()->Growth2;
  levels->TurnOffNotiOffline();
  zones->TurnOffNotiOffline();
  pack_ = isGrowth1 ? levels : zones;
  tab1->OnSelect(isGrowth1, /*alpha=*/1);
  tab2->OnSelect(!isGrowth1, /*alpha=*/1);
  // The rows have to be those of the new pack before FocusClaimable picks one by its index.
  UpdateUI();
  FocusClaimable();
  return this;
}

void GrowthFundPopup::UpdateUI() {
  data.clear();
  for (size_t step = 0; step < pack_->datas.size(); step++) data.push_back({pack_, step});
  Gen();
  // Progress is capped at the last target, so level 63 on a ladder that ends at 50 reads 50/50.
  // The pack needs at least one step for this.
  progress->text =
      Fmt("{0}/{1}", std::min(pack_->Progress(), pack_->datas.back().pointTarget), pack_->datas.back().pointTarget);
  purchaseButton->SetProduct(*pack_->product);
  desNotPurchase->SetActive(!pack_->purchased);
  desPurchase->SetActive(pack_->purchased);
  notiTab1->SetActive(GameRS::Ins()->Growth1->Notiable());
  notiTab2->SetActive(GameRS::Ins()->Growth2->Notiable());
}

void GrowthFundPopup::FocusClaimable() {
  constexpr float kNearEnough = 0.1f;  // of the way that the list scrolls
  // This is the first step not claimed, whether it is reached or not. When all are claimed the
  // list stays where it is.
  const auto waiting = std::ranges::find(pack_->datas, false, &GrowthPackItemData::claimed);
  if (waiting == pack_->datas.end()) return;
  // The rows need their final places before the distance to one can be measured.
  container->Need<LayoutGroup>()->Rebuild();
  const Rect* row = items[waiting - pack_->datas.begin()]->Need<Rect>();
  const float distance = UIHelper::GetVerticalNormalizedPositionAt(scroll, row) - UIHelper::NormalizedPosition(scroll);
  if (std::abs(distance) >= kNearEnough) RectTransformExtension::FocusAt(scroll, row, /*time=*/1);
}

void GrowthFundPopup::ResetPosition() { PutClaimableFirst(*this); }

void GrowthFundPopup::Buy() { pack_->Buy({this, &GrowthFundPopup::UpdateUI}); }

}  // namespace Vastel
