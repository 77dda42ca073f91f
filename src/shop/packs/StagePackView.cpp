/*
 * Shows the available stage packs as pages that turn by button or by drag. `UpdateUI` rebuilds the
 * pages and returns to the first, also after a purchase, since the bought pack drops out. Buttons
 * and drags both end in `FocusAt`, which keeps `currentIndex`, the scroll position and the buttons
 * in step.
 */
#include "shop/packs/StagePackView.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/UIHelper.h"
#include "shop/ShopData.h"

namespace Vastel {

FIELDS(StagePackItem, Component, ground, character, title, packPrice, promise, rewards, buyButton)
FIELDS(StagePackView, Component, itemPrefab, container, nextButton, preButton, scroll)

void StagePackItem::UpdateUI() {
  const ShopData* shop = GameRS::Ins()->Shop;
  ground->color = Model->color;
  character->sprite = Model->CharacterIcon;
  title->text = Model->Name();
  rewards->Set(Model->rewards);
  // Buying either starter takes the promise off the other one as well.
  promise->SetActive(shop->Stage->IsStarter(Model) && !shop->Stage->IsStarterBought());
  packPrice->text = Model->GetBuyProduct(/*sale=*/false).PriceText();
  buyButton->SetProduct(Model->GetBuyProduct(/*sale=*/true));
}

void StagePackItem::Buy() {
  StagePackData::Buy(Model, {this, [this] { onClaimed(Model); }});
}

void StagePackView::WhenStarted() {
  nextButton->AddEvent({this, &StagePackView::Next});
  preButton->AddEvent({this, &StagePackView::Pre});
  scroll->onDragBegin.Add({this, &StagePackView::OnBeginDrag});
  scroll->onDragEnd.Add({this, &StagePackView::OnEndDrag});
}

void StagePackView::UpdateUI() {
  data = GameRS::Ins()->Shop->Stage->packs;
  // Filters the view's own list; the shop's list must stay whole, as saving goes by its order.
  std::erase_if(data, [](const auto& pack) { return !pack->Available(); });
  object->SetActive(!data.empty());
  Gen();
  container->Need<LayoutGroup>()->Rebuild();
  // A turn still under way would go on moving the carousel after it is put back to the first page.
  focusTween_.Kill();
  scroll->SetNormalized(0);
  currentIndex = 0;
  UpdateButtonStatus();
}

void StagePackView::InvokeOnClaimed(Ref<PackItemData>) {
  UpdateUI();
  // With no pack left the section has hidden itself, so the rest of the shop is told to refresh.
  if (data.empty()) Dispatch(EventKey::OnRefreshShopPanel);
}

void StagePackView::UpdateButtonStatus() {
  preButton->object->SetActive(currentIndex > 0);
  nextButton->object->SetActive(currentIndex < LastIndex());
  scroll->scrollable = data.size() > 1;
}

void StagePackView::FocusAt(int index) {
  constexpr float kTurn = 0.5f;  // seconds
  currentIndex = std::clamp(index, 0, LastIndex());
  focusTween_.Kill();
  scroll->StopGliding();
  // Pages are spread evenly from 0 to 1: with five packs, index 2 lies at 2 / 4 = 0.5. A single
  // page stays at 0 and avoids a division by zero.
  const float to = LastIndex() ? static_cast<float>(currentIndex) / LastIndex() : 0;
  focusTween_ =
      Change(this, scroll->Normalized(), to, kTurn, {scroll.get(), &ScrollView::SetNormalized}).With(Ease::InOutCubic);
  UpdateButtonStatus();
}

void StagePackView::UpdateIndex() {
  const auto pages = static_cast<float>(data.size());
  // Finds the page to turn from. With four pages, a drag from page 1 (0.33) on to 0.4 gives 1.6 -
  // 0.125 = 1.475, so 1, and `Next` then goes to 2. Needs at least one page, since it divides by
  // their number.
  currentIndex = static_cast<int>(scroll->Normalized() * pages - 0.5f / pages);
}

void StagePackView::OnBeginDrag() {
  focusTween_.Kill();
  pointX_ = scroll->Normalized();
  nextButton->interactable = preButton->interactable = false;
}

void StagePackView::OnEndDrag() {
  nextButton->interactable = preButton->interactable = true;
  if (data.empty() || pointX_ == scroll->Normalized()) return;  // pulled against an end
  UpdateIndex();
  // Even a short drag turns a page in its direction; `FocusAt` clamps the result at both ends.
  pointX_ > scroll->Normalized() ? Pre() : Next();
}

}  // namespace Vastel
