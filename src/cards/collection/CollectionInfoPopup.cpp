/*
 * Shows one class of the collection and sells its next level. SetCollection has to run before the
 * refresh and purchase methods, since model_ is null until then. It updates the arrows last
 * because they depend on the scroll position, which the unit refresh sets back to 0. A purchase
 * redraws only the level and price part here, as units and talents don't depend on the level.
 */
#include "cards/collection/CollectionInfoPopup.h"

#include "cards/collection/CollectionItemData.h"
#include "cards/collection/CollectionPanel.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/views/PriceButton.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "framework/widgets/Widgets.h"
#include "shop/CurrencyFrame.h"
#include "shop/GetMorePopup.h"

namespace Vastel {

FIELDS(ClassTalentItemView, Component, goActive, txtCurrent, txtDes)
FIELDS(CollectionInfoPopup, TweenFrame, panel, imgClass, imgClassCurrency, txtTitle, txtCurrentUnitCount, scroll,
       preUnit, nextUnit, unitsGo, talents, txtUpgradeDes, txtUpgradeCurrentValue, txtUpgradeValueUp, txtTokenPrice,
       nextGroup, maxGroup, btnUpgrade, btnMore, bareHeight, talentHeight)

namespace {

// Takes the first child, so the order of children in the layout matters.
Ref<Image> PictureIn(const Component& frame) { return frame.object->children().at(0)->Need<Image>(); }

// An unusable arrow stays visible at 30 percent opacity.
void SetArrow(HoldButton& arrow, bool usable) {
  arrow.SetState(usable);
  PictureIn(arrow)->color.a = usable ? 1 : 0.3f;
}

}  // namespace

void ClassTalentItemView::UpdateUI(const CollectionTalentItemData& model) {
  goActive->SetActive(model.Active);
  // Shows the cards that the talent needs out of those the class has, such as 2/6, not how many
  // are owned.
  txtCurrent->text = Fmt("{0}/{1}", model.RequireStack, model.MaxStack);
  txtDes->text = Language::GetKey(model.DesKey, model.Des);
}

void CollectionInfoPopup::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
  btnUpgrade->AddEvent({this, &CollectionInfoPopup::UpgradeClassLevel});
  btnMore->AddEvent({this, &CollectionInfoPopup::MoreCurrency});
  // A hold on either arrow goes the whole way, to 0 for the start or 1 for the end, not slot by
  // slot.
  preUnit->AddHoldEvent({this, [this] { ScrollTo(0); }});
  nextUnit->AddHoldEvent({this, [this] { ScrollTo(1); }});
}

void CollectionInfoPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  CurrencyFrame::ShowAbovePopups(true);
}

void CollectionInfoPopup::OnHide(Callback<> onCompleted, bool instant) {
  // Takes back what OnShow switched on; without it the setting would outlast this popup.
  CurrencyFrame::ShowAbovePopups(false);
  TweenFrame::OnHide(onCompleted, instant);
}

void CollectionInfoPopup::SetCollection(CollectionItemData& data) {
  model_ = &data;
  UpdateUI();
  UpdateCollectedUnits();
  UpdateTalents();
  UpdateScrollButton();
}

void CollectionInfoPopup::UpdateUI() {
  panel->color = model_->color;
  txtTitle->text = model_->GetCollectionName();
  imgClass->sprite = model_->Icon;
  imgClassCurrency->sprite = model_->iconCurrency;
  txtUpgradeDes->text = model_->GetClassUpgradeDes();
  txtUpgradeCurrentValue->text = Fmt("+ {0}", model_->GetCurrentValue());
  // This is the total after the next level, not the gain: with GainStat 2 at level 3, the texts
  // read "+ 6" and "8".
  txtUpgradeValueUp->text = Fmt("{0}", model_->GetClassUpgradeUpValue());

  const int own = GameRS::Ins()->Inv->GetAmount(model_->CurrencyId), need = model_->GetTokenNeedValue();
  // Owning 3 with a need of 5 shows 3/5 with the 3 coloured; with enough chips the colour is gone.
  txtTokenPrice->text = Fmt(own < need ? "<color=#FF7979>{0}</color>/{1}" : "{0}/{1}", own, need);
  btnUpgrade->SetText(std::to_string(model_->GetCoinNeedValue()), ItemStack(ConstantItemID::CoinID, 0).Icon());
  // The state depends on having reached a tier, not on funds, so a purchase can still be tried
  // without enough and lead to the offers in UpgradeClassLevel.
  btnUpgrade->SetState(model_->IsActive(), /*setAlpha=*/false, /*setMat=*/true);
  btnUpgrade->object->SetActive(!model_->IsMax());
  nextGroup->SetActive(!model_->IsMax());
  maxGroup->SetActive(model_->IsMax());
}

void CollectionInfoPopup::UpdateCollectedUnits() {
  // The last talent's MaxStack serves as the class size, so Talents must not be empty.
  const size_t owned = model_->units.size(), wanted = model_->Talents.back().MaxStack;
  txtCurrentUnitCount->text = Fmt(Language::GetKey("collection_units", "Collected Units ({0}/{1})"), owned, wanted);
  // With 3 owned of 6, slots 0 to 2 show the units, 3 to 5 the class icon on Haze, and further
  // slots are hidden.
  for (size_t i = 0; i < unitsGo.size(); i++) {
    const bool filled = i < owned;
    unitsGo[i]->object->SetActive(i < wanted);
    unitsGo[i]->color = filled ? model_->color : Palette::Haze;
    Ref<Image> picture = PictureIn(*unitsGo[i]);
    picture->sprite = filled ? model_->units[i]->CardIcon : model_->Icon;
    picture->Need<Rect>()->SetSize(filled ? Vec2{140, 140} : Vec2{100, 100});
  }
  // A scroll still running would overwrite the reset to 0. The layout is rebuilt first because
  // slots were just shown or hidden.
  scrolling_.Kill();
  scroll->content->Need<LayoutGroup>()->Rebuild();
  scroll->SetNormalized(0);
}

void CollectionInfoPopup::UpdateTalents() {
  const size_t count = model_->Talents.size();
  for (size_t i = 0; i < talents.size(); i++) {
    talents[i]->object->SetActive(i < count);
    if (i < count) talents[i]->UpdateUI(model_->Talents[i]);
  }
  Ref<Rect> box = panel->Need<Rect>();
  // The width stays. With bareHeight 400 and talentHeight 90, three talents make 670 px.
  box->SetSize({box->Size().x, bareHeight + talentHeight * static_cast<float>(count)});
}

void CollectionInfoPopup::UpdateScrollButton() {
  constexpr int kSlotsInSight = 5;
  const bool scrolls = model_->Talents.back().MaxStack > kSlotsInSight;
  SetArrow(*preUnit, scrolls && scroll->Normalized() > 0);
  // From 0.9 on the position counts as the end, so the arrow dims slightly before 1.
  SetArrow(*nextUnit, scrolls && scroll->Normalized() < 0.9f);
}

void CollectionInfoPopup::ScrollTo(float position) {
  // Ends the earlier scroll so that two never pull at the same position; the arrows are updated
  // once the new one is through.
  scrolling_.Kill();
  scrolling_ = Change(this, scroll->Normalized(), position, 0.3f, {scroll.get(), &ScrollView::SetNormalized})
                   .With(Ease::InOutCubic)
                   .Then({this, &CollectionInfoPopup::UpdateScrollButton});
}

void CollectionInfoPopup::MoreCurrency() { PopupHUD::Instance()->Show<GetMorePopup>()->UpdateUI(model_->CurrencyId); }

void CollectionInfoPopup::UpgradeClassLevel() {
  if (!model_->BuyLevel()) {
    // BuyLevel has already shown its toast; chips are passed on before coins.
    OfferWhatIsShort({model_->CurrencyId, model_->GetTokenNeedValue()}, this);
    OfferWhatIsShort({ConstantItemID::CoinID, model_->GetCoinNeedValue()}, this);
    return;
  }
  HomeHUD::Instance()->GetFrame<CollectionPanel>()->ReUpdate();
  UpdateUI();
  // Completes a punch left from a quick purchase before, so that the new one starts from the
  // normal scale.
  CompleteTweens(txtUpgradeCurrentValue->object);
  PunchScale(txtUpgradeCurrentValue->object, 0.3f, 0.3f, /*swings=*/2);
  PlaySound("upgrade");
}

}  // namespace Vastel
