/*
 * Sells the first purchase and lets the player claim its days. The popup redraws every day item
 * when it is shown and after a purchase, and each item takes its state from FirstPurchaseData. An
 * item that still has to wait runs a countdown, which redraws it at the end so that its claim
 * button can appear. Hiding the popup stops the countdowns.
 */
#include "shop/offers/FirstPurchasePopup.h"

#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/DeviceTime.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/Extension.h"
#include "framework/core/GameLinks.h"
#include "framework/text/Language.h"
#include "shop/CardPoster.h"
#include "shop/offers/FirstPurchaseData.h"

namespace Vastel {

FIELDS(FirstPurchaseItem, Component, indexItem, dayText, textTime, rewards, claim, tick, btnClaim, imageFrameBackground)
FIELDS(FirstPurchasePopup, TweenFrame, items, btnBuy, boughtGroup, btnDetail, btnDetail1, unit, unitName)

namespace {

// The exclusive offer follows this one.
void UpdateHomeMenu() { Links().updateHome(HomePart::RightMenu); }

// The unit whose pieces the first day begins with.
Ref<CardData> FirstPurchaseCard() {
  // Needs at least one day with at least one reward, as at() throws otherwise.
  return ConstantRS::Instance()->Cards->GetItem(GameRS::Ins()->FirstPurchase->datas.at(0).items.at(0).id);
}

}  // namespace

void FirstPurchaseItem::WhenStarted() { btnClaim->AddEvent({this, &FirstPurchaseItem::Claim}); }

void FirstPurchaseItem::UpdateUI() {
  const FirstPurchaseData* pack = GameRS::Ins()->FirstPurchase;
  const FirstPurChaseItemData& day = pack->datas.at(indexItem);
  // Once the pack is bought, a day is either claimed (tick), ready (button) or waiting
  // (countdown). Before that, every day shows the claim object instead.
  const bool waiting = pack->purchased && !day.claimed && !pack->Claimable(indexItem);
  dayText->text = Fmt(Language::GetKey("ui7day_day", "Day {0}"), indexItem + 1);
  rewards->Set(day.items);
  claim->SetActive(!pack->purchased);
  btnClaim->object->SetActive(pack->IsReady(indexItem));
  tick->SetActive(pack->purchased && day.claimed);
  textTime->object->SetActive(waiting);
  imageFrameBackground->color = day.claimed ? Palette::Haze : Palette::Paper;
  // Any earlier countdown has to stop first, or two of them would write to the same text.
  StopCountTime();
  if (waiting) counting_ = Start(CountTime(pack->DaysUntil(indexItem)));
}

Routine FirstPurchaseItem::CountTime(int days) {
  // GetLifeItem is negative for a day ahead, so subtracting it moves the end forward. At 22:00
  // with days = 1 it gives 79200 - 86400 = -7200, and the end lies 7200 seconds from now, at
  // midnight.
  const int64_t end = DeviceTime::LocalSeconds() - FirstPurchaseData::GetLifeItem(days);
  while (DeviceTime::LocalSeconds() < end) {
    textTime->text = Extension::FormatTimes(end - DeviceTime::LocalSeconds());
    co_await Wait(1);
  }
  // UpdateUI calls StopCountTime on this very countdown, so it stays the last step.
  UpdateUI();
}

void FirstPurchaseItem::Claim() {
  // The data checks IsReady again, so a second tap grants nothing more.
  GameRS::Ins()->FirstPurchase->Claim(indexItem);
  UpdateUI();
}

void FirstPurchasePopup::AddEvent() {
  btnBuy->AddEvent({this, &FirstPurchasePopup::Purchase});
  btnDetail->AddEvent({this, &FirstPurchasePopup::OpenCardInfo});
  btnDetail1->AddEvent({this, &FirstPurchasePopup::OpenCardInfo});
}

void FirstPurchasePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  unit->Show(FirstPurchaseCard()->uId);
  unitName->text = UnitName(*FirstPurchaseCard());
  UpdateUI();
}

void FirstPurchasePopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  // The member is emptied before the call, so the action runs for one closing only, and a new one
  // that it registers is kept for the next.
  std::exchange(onClose_, {})();
  for (const auto& item : items) item->StopCountTime();
  UpdateHomeMenu();
  Above().goOnAt(GameProgressStep::UnlockSynergy);
  Dispatch(EventKey::OnCloseFirstPurchase);
}

void FirstPurchasePopup::UpdateUI() {
  const FirstPurchaseData* pack = GameRS::Ins()->FirstPurchase;
  btnBuy->SetProduct(*pack->product);
  btnBuy->object->SetActive(!pack->purchased);
  boughtGroup->SetActive(pack->purchased);
  for (const auto& item : items) item->UpdateUI();
}

// The store may answer after the popup was closed.
void FirstPurchasePopup::Purchase() {
  GameRS::Ins()->FirstPurchase->Purchase({this, [this] {
                                            UpdateUI();
                                            UpdateHomeMenu();
                                          }});
}

void FirstPurchasePopup::OpenCardInfo() { CardInfoPopup::Open(FirstPurchaseCard()); }

}  // namespace Vastel
