/*
 * Draws the shop's cells for the chests and leads a tap on to the purchase popup. ChestPackView
 * hands each cell its model; the cells for keys and the promoted one then repaint whenever that
 * model reports a change. A tap on a chest for keys shows the popup first and then lets the cell's
 * own OpenPage choose the page. The beginner chest skips the popup and is opened on its model
 * directly. For the tutorial, the epic cell can be raised above the dimmed screen until it is
 * tapped.
 */
#include "shop/chests/ChestPackView.h"

#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/Widgets.h"
#include "online/RemoteSystem.h"
#include "shop/CardPoster.h"
#include "shop/ShopPanel.h"
#include "shop/chests/ChestPurchaseConfimation.h"

namespace Vastel {

FIELDS(KeyChestPackItem, Component, buyButton, ground, chest, keyIcon, title, progress, keyValue, noti, freeGroup,
       timer, eventKey)
FIELDS(CoinChestPackItem, KeyChestPackItem)
FIELDS(EpicChestPackItem, KeyChestPackItem)
FIELDS(LegendChestPackItem, KeyChestPackItem)
FIELDS(SpecialChestPackItem, Component, day, progressText, progress, timeOut, info, buyx1Button, buyx10Button, btnInfo,
       odds, unit)
FIELDS(BeginnerChestPackItem, Component, buyButton, ticker)
FIELDS(ChestPackView, Component, coinChest, epicChest, legendChest, specialChest, beginnerChest)

// ---- The chests for keys

void KeyChestPackItem::AddEvent() {
  buyButton->AddEvent({this, &KeyChestPackItem::Buy});
  // Keys are held outside the model, so their own event repaints the cell as well as onChanged.
  EventDispatcher::Instance()->AddListener(eventKey, {this, &KeyChestPackItem::UpdateUI});
  Model->onChanged.Add({this, &KeyChestPackItem::UpdateUI});
}

void KeyChestPackItem::UpdateUI() {
  const int keys = Model->KeysHeld();
  ground->color = Model->color;
  chest->sprite = Model->icon;
  title->text = Model->Name();
  progress->text = Model->GetDescription();
  keyIcon->sprite = Model->keyPrice.Icon();
  // An opening costs one key: 3 keys read 3/1, and none shows a red 0.
  keyValue->text = keys > 0 ? Fmt("{0}/1", keys) : "<color=#FF7777>0</color>/1";
  freeGroup->SetActive(Model->free);
  // The same condition as ChestPackData::NotiFree, here for a single chest.
  noti->SetActive(keys > 0 || Model->free);
  timer->object->SetActive(!Model->free);
  timer->SetDay(Model->GetRemainDay());
  timer->Active(!Model->free);
}

void KeyChestPackItem::Buy() { OpenPage(*PopupHUD::Instance()->Show<ChestPurchaseConfimation>().get()); }

void CoinChestPackItem::OpenPage(ChestPurchaseConfimation& popup) { popup.OpenCoin(Model); }
void LegendChestPackItem::OpenPage(ChestPurchaseConfimation& popup) { popup.OpenLegend(Model); }

void EpicChestPackItem::OpenPage(ChestPurchaseConfimation& popup) {
  // The page has to be open before the canvas goes, because RemoveCanvas starts the tutorial on
  // that page.
  popup.OpenEpic(Model);
  RemoveCanvas();
}

void EpicChestPackItem::AddCanvas() {
  constexpr int kAboveLockFrame = 33;
  // A second call changes nothing, so the object never gets two canvases from here.
  if (Get<Canvas>()) return;
  Canvas* canvas = object->Add<Canvas>();
  canvas->layer = Canvas::Layer::TopMost;
  canvas->order = kAboveLockFrame;
}

void EpicChestPackItem::RemoveCanvas() {
  // The canvas doubles as the sign that the tutorial is running. Without it, an ordinary tap on
  // the epic chest ends here and the popup stays as it is.
  if (!Get<Canvas>()) return;
  object->Remove(Get<Canvas>());
  GetInParents<ShopPanel>()->TutHideFocusChest();
  if (auto popup = PopupHUD::Instance()->GetFrameOnTop<ChestPurchaseConfimation>()) popup->TutShowHand();
}

// ---- The promoted chest

void SpecialChestPackItem::AddEvent() {
  // Both buttons lead to the same page. The prices on them are only shown, and nothing is paid
  // until a button there is pressed.
  buyx1Button->AddEvent({this, &SpecialChestPackItem::EventShowPromoted});
  buyx10Button->AddEvent({this, &SpecialChestPackItem::EventShowPromoted});
  btnInfo->AddHoldEvent({this, &SpecialChestPackItem::ShowInfo});
  btnInfo->AddReleaseEvent({this, &SpecialChestPackItem::HideInfo});
  Model->onChanged.Add({this, &SpecialChestPackItem::UpdateUI});
}

void SpecialChestPackItem::UpdateUI() {
  const PromotedRemote& promotion = SpecialChestItemData::Promotion();
  // Comes before the ratio, price and odds are read, so that what it changes in the model is
  // already in them.
  Model->FollowPromotion();
  object->SetActive(promotion.IsEnable());
  timeOut->SetActive(promotion.IsLock());
  day->text = promotion.GetDayOpenChest();
  progressText->text = Model->GetRatioString();
  progress->fillAmount = Model->GetRatio();
  buyx1Button->Set(Model->price);
  // Ten openings are priced at kPaidForTen times the single price, not ten times.
  buyx10Button->Set({Model->price.i, Model->price.a * SpecialChestItemData::kPaidForTen});
  odds->Show(*Model->rarity.get());
  unit->Show(*SpecialChestItemData::PromotedCard());
}

void SpecialChestPackItem::EventShowPromoted() {
  PopupHUD::Instance()->Show<ChestPurchaseConfimation>()->OpentPromoted(Model);
}

// ---- The beginner chest

void BeginnerChestPackItem::AddEvent() {
  constexpr float kPass = 15;  // seconds
  buyButton->AddEvent({Model.get(), &BeginnerChestItemData::Open});
  // Kept in a member so that the banner can pause it while disabled and go on from the same place.
  moveTween_ = Change(this, 0, 1, kPass, {ticker.get(), &ScrollView::SetNormalized}).With(Ease::Linear).Repeat(-1);
}

// ---- The section

void ChestPackView::SetData(ChestPackData* packData) {
  coinChest->Initialize(packData->coinChest.get(), {});
  // The names differ between data and view: normalChest is the epic chest and eliteChest the
  // legend chest.
  epicChest->Initialize(packData->normalChest.get(), {});
  legendChest->Initialize(packData->eliteChest.get(), {});
  specialChest->Initialize(packData->specialChest, {});
  beginnerChest->Initialize(packData->beginnerChest, {});
}

void ChestPackView::UpdateUI() {
  coinChest->UpdateUI();
  epicChest->UpdateUI();
  legendChest->UpdateUI();
  // The promoted and the beginner cell decide in UpdateUI whether they show, so they are updated
  // even while hidden.
  specialChest->UpdateUI();
  beginnerChest->UpdateUI();
}

}  // namespace Vastel
