/*
 * Runs the popup in which a chest is looked over and opened. Open gives the model to one of four
 * pages and null to the rest, so a single page shows at a time. ChestPurchasePage paints what the
 * chests have in common and sells openings for keys; the pages derived from it add free openings,
 * the tutorial's gift or gems, and override ManyOpenings to size the second button. The buttons
 * act on the model, and a page repaints when the model reports a change. During the tutorial the
 * hidden close button keeps the popup open.
 */
#include "shop/chests/ChestPurchaseConfimation.h"

#include "data/CardData.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "framework/widgets/Widgets.h"
#include "shop/CardPoster.h"
#include "shop/GetMorePopup.h"
#include "shop/chests/SpecialChestItemData.h"

namespace Vastel {

FIELDS(ChestOddsView, Component, columns)
FIELDS(ChestPurchasePage, Component, odds, chest, keyIcon, imgGuarantee, keyQuantity, progressValue, txtGuarantee,
       key1Button, key10Button)
FIELDS(ChestPurchaseKeys, ChestPurchasePage, freeButton, freeTimer, zeroKey, notiX1, timeReset)
FIELDS(ChestPurchaseCoin, ChestPurchaseKeys)
FIELDS(ChestPurchaseEpic, ChestPurchaseKeys, tutorial, buttons, btnFreeNoAds)
FIELDS(ChestPurchaseLegend, ChestPurchaseKeys, freeNote)
FIELDS(ChestPurchasePromoted, ChestPurchasePage, gem1Button, gem10Button, imgGuaranteeProgess, txtGuaranteeProgess,
       unitValue, gemQuantity, unit)
FIELDS(ChestPurchaseConfimation, TweenFrame, coinGroup, epicGroup, legendGroup, promotedGroup, closeButton, panel,
       title)

namespace {

constexpr int kMostOpenings = 10;  // at once

// The count on the label and the number of times the cost is paid are separate, since the promoted
// chest gives ten openings for kPaidForTen payments.
void OfferOpenings(PriceButton* button, int count, const ItemStack& cost, int times) {
  button->label->text = Fmt("{0} x{1}", Language::GetKey("uishop_prm_chest_open", "Open"), count);
  button->Set({cost.i, cost.a * times});
}

std::string PerMilleAsPercent(int perMille) {
  // 25 gives 2.5% and 700 gives 70%, without a needless .0.
  return perMille % 10 ? Fmt("{0}.{1}%", perMille / 10, perMille % 10) : Fmt("{0}%", perMille / 10);
}

}  // namespace

void ChestOddsView::Show(const OpenChestRarityRate& odds) {
  for (size_t i = 0; i < columns.size(); i++) {
    SceneObject* column = columns[i];
    // Spare columns are hidden. A table with more rows than columns shows only its first rows.
    column->SetActive(i < odds.info.size());
    if (i >= odds.info.size()) continue;
    const RarityInfo& row = odds.info[i];
    const auto [least, most] = row.intValue;
    column->Find("tag")->Need<Image>()->color = RarityColor(row.Rarity);
    column->Find("rarity")->Need<Text>()->text = RarityName(row.Rarity);
    column->Find("chance")->Need<Text>()->text = PerMilleAsPercent(row.Percent);
    // A range of 3 to 3 reads as 3, one of 2 to 5 as 2-5, and the translated text is put around
    // it.
    column->Find("pieces")->Need<Text>()->text = Fmt(Language::GetKey("uichest_pieces", "{0} pieces"),
                                                     least == most ? Fmt("{0}", least) : Fmt("{0}-{1}", least, most));
  }
}

// ---- Every page

void ChestPurchasePage::WhenCreated() {
  key1Button->AddEvent({this, &ChestPurchasePage::KeyBuy1});
  key10Button->AddEvent({this, &ChestPurchasePage::KeyBuy10});
}

void ChestPurchasePage::Open(ChestItem* model) {
  object->SetActive(model);
  // Hiding leaves model_ as it was, so an update that reaches a hidden page still has a chest to
  // read.
  if (!model) return;
  model_ = model;
  model->onChanged.AddOnce({this, &ChestPurchasePage::UpdateUI});
  UpdateUI();
}

void ChestPurchasePage::UpdateUI() {
  odds->Show(*model_->rarity.get());
  chest->sprite = model_->icon;
  keyIcon->sprite = model_->keyPrice.Icon();
  keyQuantity->text = std::to_string(model_->KeysHeld());
  progressValue->text = model_->GetDescription();
  imgGuarantee->fillAmount = model_->GetRatio();
  txtGuarantee->text = model_->GetRatioString();
  OfferOpenings(key1Button, 1, model_->keyPrice, 1);
  // ManyOpenings is virtual: with 7 keys a chest for keys offers x7 for 7 keys, with 23 it offers
  // x10, and the promoted page offers x10 regardless.
  OfferOpenings(key10Button, ManyOpenings(), model_->keyPrice, ManyOpenings());
  key1Button->object->SetActive(model_->KeysHeld() > 0);
}

void ChestPurchasePage::KeyBuy1() { model_->Buy(model_->keyPrice, /*times=*/1, /*count=*/1); }
// Counted again at the press, so the purchase goes by the keys held now and not by those on the
// label.
void ChestPurchasePage::KeyBuy10() { model_->Buy(model_->keyPrice, ManyOpenings(), ManyOpenings()); }

// ---- The chests for keys

void ChestPurchaseKeys::WhenCreated() {
  ChestPurchasePage::WhenCreated();
  freeButton->AddEvent({this, &ChestPurchaseKeys::Watch});
  zeroKey->Need<ButtonBase>()->AddEvent({this, [this] { OfferWhatIsShort(model_->keyPrice, GetInParents<Frame>()); }});
}

// The cast is unchecked. It relies on the coin, epic and legend pages being opened with chests for
// keys only, which the popup's ChestItem parameters don't enforce.
KeyChestItemData* ChestPurchaseKeys::Chest() const { return static_cast<KeyChestItemData*>(model_.get()); }
int ChestPurchaseKeys::ManyOpenings() const { return std::min(model_->KeysHeld(), kMostOpenings); }

void ChestPurchaseKeys::UpdateUI() {
  ChestPurchasePage::UpdateUI();
  // Without keys zeroKey shows and both key buttons are hidden; one key brings the first button,
  // marked by notiX1; from two on both show and the mark goes.
  key10Button->object->SetActive(model_->KeysHeld() > 1);
  notiX1->SetActive(model_->KeysHeld() <= 1);
  zeroKey->SetActive(model_->KeysHeld() <= 0);
  NeedsAd() ? freeButton->SetAd() : freeButton->SetFree();
  freeButton->object->SetActive(Chest()->free);
  freeTimer->SetActive(!Chest()->free);
  timeReset->SetDay(Chest()->GetRemainDay());
  timeReset->Active(!Chest()->free);
}

void ChestPurchaseKeys::Watch() {
  // With an advertisement, ClaimFree is handed over as the callback and not called here. The coin
  // page claims at once.
  if (NeedsAd()) WatchAd({Chest(), &KeyChestItemData::ClaimFree});
  else Chest()->ClaimFree();
}

void ChestPurchaseEpic::WhenCreated() {
  ChestPurchaseKeys::WhenCreated();
  btnFreeNoAds->AddEvent({this, &ChestPurchaseEpic::FreeNoAds});
}

void ChestPurchaseEpic::TutOpenFree(Callback<> onCloseTut) {
  onCloseTut_ = onCloseTut;
  ShowTutorial(true);
}

void ChestPurchaseEpic::FreeNoAds() {
  ShowTutorial(false);
  // The callback is taken out of the member before it runs, so it can't run twice for one
  // tutorial. It brings back the popup's close button, and only then is the gift claimed.
  std::exchange(onCloseTut_, {})();
  model_->TutClaim();
}

void ChestPurchaseEpic::ShowTutorial(bool shown) {
  tutorial->SetActive(shown);
  buttons->SetActive(!shown);
}

void ChestPurchaseLegend::UpdateUI() {
  ChestPurchaseKeys::UpdateUI();
  freeNote->object->SetActive(Chest()->free);
  // With two steps left the free opening just moves the bar. With one left it would fill it, so
  // the note says instead that it gives an SR card and empties the bar.
  freeNote->text = Chest()->GetRemainProgress() > 1
                       ? Language::GetKey("uichest_free", "Free opening: no SSR, bar +1")
                       : Language::GetKey("uichest_freeempties", "Free opening: an SR card, then the bar is empty");
}

// ---- The promoted chest

void ChestPurchasePromoted::WhenCreated() {
  ChestPurchasePage::WhenCreated();
  // Chest() is looked up at the press, so the button acts on the model that the page was last
  // opened with.
  gem1Button->AddEvent({this, [this] { Chest()->GemBuy1(); }});
  gem10Button->AddEvent({this, [this] { Chest()->GemBuy10(); }});
}

SpecialChestItemData* ChestPurchasePromoted::Chest() const { return static_cast<SpecialChestItemData*>(model_.get()); }
// Needs no limit by the keys held, because UpdateUI shows the button for ten only from ten keys
// on.
int ChestPurchasePromoted::ManyOpenings() const { return kMostOpenings; }

void ChestPurchasePromoted::UpdateUI() {
  SpecialChestItemData* promoted = Chest();
  constexpr int kGuarantee = SpecialChestItemData::kGuarantee;
  // Has to precede the base update, which already reads the odds, price and progress from the
  // model.
  promoted->FollowPromotion();
  ChestPurchasePage::UpdateUI();
  const CardData& card = *SpecialChestItemData::PromotedCard();
  unit->Show(card);
  // Replaces what the base update wrote: here the first bar counts towards any SSR card, and the
  // second one below towards the promoted card.
  progressValue->text =
      Fmt(Language::GetKey("uichest_ssrwithin", "SSR card within {0}"), kGuarantee - promoted->guarantee);
  // Without the cast the integer division would give 0 until the bar is full.
  imgGuarantee->fillAmount = static_cast<float>(promoted->guarantee) / kGuarantee;
  txtGuarantee->text = Fmt("{0}/{1}", promoted->guarantee, kGuarantee);
  // The number is argument 0 and the card's name argument 1, although the text names the card
  // first. Translations depend on this order.
  unitValue->text =
      Fmt(Language::GetKey("uichest_unitwithin", "{1} within {0}"), promoted->GetRemainProgress(), UnitName(card));
  imgGuaranteeProgess->fillAmount = promoted->GetRatio();
  txtGuaranteeProgess->text = promoted->GetRatioString();

  gemQuantity->text = std::to_string(GameRS::Ins()->Inv->GetAmount(promoted->price.i));
  OfferOpenings(gem1Button, 1, promoted->price, 1);
  OfferOpenings(gem10Button, kMostOpenings, promoted->price, SpecialChestItemData::kPaidForTen);
  const int keys = promoted->KeysHeld();
  // Together with the base's first key button this leaves one button for each size: no keys show
  // both gem buttons, 4 keys show one opening for a key and ten for gems, and 12 keys show both
  // key buttons.
  gem1Button->object->SetActive(keys <= 0);
  gem10Button->object->SetActive(keys < kMostOpenings);
  key10Button->object->SetActive(keys >= kMostOpenings);
}

// ---- The popup

void ChestPurchaseConfimation::AddEvent() {
  // A tap outside goes through OnBack, so it respects the tutorial's lock too.
  tap2Hide->AddEvent({this, [this] { OnBack(); }});
}

void ChestPurchaseConfimation::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Above().goOnAt(GameProgressStep::UnlockCard);
}

// The close button's visibility is the lock: while it is hidden, the frame returns itself and
// stays.
Frame* ChestPurchaseConfimation::OnBack() { return closeButton->object->activeSelf() ? Hide() : this; }

void ChestPurchaseConfimation::Open(ChestPurchasePage* shown, ChestItem* model) {
  panel->color = model->color;
  title->text = model->Name();
  ChestPurchasePage* const pages[] = {coinGroup, epicGroup, legendGroup, promotedGroup};
  // Each page is called, not just the shown one, since the null is what hides the page of the
  // chest before.
  for (ChestPurchasePage* page : pages) page->Open(page == shown ? model : nullptr);
}

void ChestPurchaseConfimation::TutShowHand() {
  // The epic page must have its model by now, as taking the gift uses it. EpicChestPackItem sees
  // to that by calling OpenEpic first.
  epicGroup->TutOpenFree({this, &ChestPurchaseConfimation::TutHide});
  closeButton->object->SetActive(false);
}

void ChestPurchaseConfimation::TutHide() { closeButton->object->SetActive(true); }

}  // namespace Vastel
