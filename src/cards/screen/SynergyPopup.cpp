/*
 * Fills the synergy popup from the records of the battle team and lets the player unfold a faction
 * to read its tiers. On showing, the popup has each row copy its record into its widgets and fold
 * itself, then puts the reached factions on top. A tap on a row runs EventButtonContentInfo, which
 * animates the row's height and ends in Resized. The flag expand says where the row is heading,
 * not how tall it is at the moment.
 */
#include "cards/screen/SynergyPopup.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "framework/widgets/ButtonBase.h"
#include "framework/widgets/UIHelper.h"
#include "shop/CurrencyFrame.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {

FIELDS(InfoSynergy, Component, textprogess, textContent, bgActive)
FIELDS(FactionContentUi, Component, infoSynergys, textActiveQuantity, objectActiveQuantity)
FIELDS(SynergyAavatar, Component, imageAvatar, imageFactionIcon)
FIELDS(SynergyContentUI, Component, faction, factionContentUi, textTitle, textContentFaction, textDropContent,
       imageFactionIcon, imageBackground, imageTitleTopLeft, buttonContentInfo, tranfromArrowExpand, synergyAavatars)
FIELDS(SynergyPopup, TweenFrame, synergyConten, scroll, btnTips)
FIELDS(SynergyTipPopup, TweenFrame)

namespace {

constexpr Vec2 kFoldedRow{1080, 264};  // px

}  // namespace

// ---- Tiers

void InfoSynergy::SetData(const SynergyItemData& record, int tier, bool active) {
  Need<CanvasGroup>()->alpha = active ? 1 : 0.7f;
  bgActive->SetActive(active);
  textprogess->text = Fmt("{0}/{1}", record.stack.at(tier), CardCollectionData::kSlots);
  textContent->text = record.GetFullDes(tier);
}

// currentStack counts tiers from 0, so a value of 0 is shown as "1". Only the tier that is reached
// is lit, not the ones below it. The smaller of the two sizes bounds the loop, so spare widgets or
// spare tiers are left alone.
void FactionContentUi::SetData(const SynergyItemData& record) {
  objectActiveQuantity->SetActive(record.IsActive());
  textActiveQuantity->text = record.IsActive() ? std::to_string(record.currentStack + 1) : "";
  const auto tiers = static_cast<int>(std::min(infoSynergys.size(), record.stack.size()));
  for (int tier = 0; tier < tiers; tier++) infoSynergys[tier]->SetData(record, tier, tier == record.currentStack);
}

// Shows the first count lines, hides the rest, and sums the heights of the shown ones; a count of
// 0 hides them all and gives 0.
float FactionContentUi::ShowLines(size_t count) {
  float height = 0;
  for (size_t i = 0; i < infoSynergys.size(); i++) {
    infoSynergys[i]->object->SetActive(i < count);
    if (i < count) height += infoSynergys[i]->Need<Rect>()->Size().y;
  }
  return height;
}

// ---- A faction

void SynergyContentUI::WhenCreated() { buttonContentInfo->AddEvent({this, &SynergyContentUI::EventButtonContentInfo}); }

// Looked up anew at each call, so the row holds no copy that could go stale. The faction must have
// a record, because the result is dereferenced at once.
const SynergyItemData& SynergyContentUI::Record() const { return *GameRS::Ins()->Synergy->GetRecord(faction); }

void SynergyContentUI::SetData() {
  const SynergyItemData& record = Record();
  const Color color = ConstantRS::Instance()->Rarity->GetFactionInfo(faction).color;
  buttonContentInfo->SetColor(record.IsActive() ? color : Palette::Haze);
  imageFactionIcon->sprite = record.Icon;
  imageFactionIcon->color = record.IsActive() ? color : Palette::Paper;
  imageBackground->sprite = record.spriteBackground;
  imageTitleTopLeft->color.a = record.IsActive() ? 1 : 0.5f;
  textTitle->text = Language::GetKey(record.nameKey, record.synergyNameProgess);
  textContentFaction->text = Language::GetKey(record.shortKey, record.ShortDescription);
  factionContentUi->SetData(record);
  ShowAvatars();

  // The popup may be shown again while a row was still resizing; that tween would go on changing
  // the height after the row is folded here.
  resize_.Kill();
  SetExpand(false);
  factionContentUi->ShowLines(0);
  Need<Rect>()->SetSize(kFoldedRow);
}

// As many places as the last tier needs.
void SynergyContentUI::ShowAvatars() {
  const SynergyItemData& record = Record();
  // If the last tier needs 5 cards and the team has 3, five places show: three with card portraits
  // and two with the faction's icon. The record must have at least one tier for back() to be
  // valid.
  const size_t places = std::max<size_t>(record.stack.back(), record.units.size());
  for (size_t i = 0; i < synergyAavatars.size(); i++) {
    const SynergyAavatar& avatar = *synergyAavatars[i];
    const bool taken = i < record.units.size();
    avatar.object->SetActive(i < places);
    avatar.imageFactionIcon->sprite = record.Icon;
    avatar.imageFactionIcon->object->SetActive(!taken);
    avatar.imageAvatar->object->SetActive(taken);
    if (taken) avatar.imageAvatar->sprite = record.units[i]->CardIcon;
  }
}

// Changes only the flag, the arrow and the caption. The callers see to the lines and the height.
void SynergyContentUI::SetExpand(bool unfolded) {
  expand = unfolded;
  tranfromArrowExpand->local.scale.y = unfolded ? 1 : -1;
  textDropContent->text =
      unfolded ? Language::GetKey("synergy_less", "Show Less") : Language::GetKey("synergy_more", "Show More");
}

void SynergyContentUI::EventButtonContentInfo() {
  // A tap during the animation is ignored, so the flag and the height cannot drift apart.
  if (resize_.Exists()) return;
  SetExpand(!expand);
  // When unfolding, the lines must be switched on first, since their heights give the goal: three
  // lines of 80 px lead to 264 + 240 = 504. When folding they stay visible until Resized hides
  // them, so they do not vanish before the row has closed.
  const float lines = expand ? factionContentUi->ShowLines(Record().stack.size()) : 0;
  Ref<Rect> row = Need<Rect>();
  resize_ = Change(this, row->Size(), kFoldedRow + Vec2{0, lines}, 0.25f, {row.get(), &Rect::SetSize})
                .With(expand ? Ease::InOutSine : Ease::Linear)
                .Then({this, &SynergyContentUI::Resized});
}

void SynergyContentUI::Resized() {
  constexpr float kLowOnScreen = -3;  // world units: the tiers may lie beyond the lower edge
  if (!expand) factionContentUi->ShowLines(0);
  else if (object->Position().y < kLowOnScreen) {
    // The row has just grown, so the layout is brought up to date before the scroll goal is worked
    // out from it.
    GetInParents<LayoutGroup>()->Rebuild();
    RectTransformExtension::FocusAt(GetInParents<ScrollView>(), Get<Rect>(), 0.2f).With(Ease::InOutCubic);
  }
}

// ---- The popups

void SynergyPopup::AddEvent() {
  btnTips->AddEvent([] { SpecialHUD::Instance()->Show<SynergyTipPopup>(); });
}

void SynergyPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  CurrencyFrame::ShowAbovePopups(true);
  for (const auto& row : synergyConten) row->SetData();
  SortUI();
  scroll->SetNormalized(0);
}

void SynergyPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  CurrencyFrame::ShowAbovePopups(false);
  // Ends the rings that the synergy button may still be sending.
  Dispatch(EventKey::OnDeactiveEffectButtonSynergy);
}

void SynergyPopup::SortUI() {
  // Each row is moved to the front in turn, so the last one moved ends on top; that is why the
  // reached rows come second. Within a group the order is the reverse of the list: with A and C
  // reached and B not, the result is C, A, B.
  for (bool reached : {false, true})
    for (const auto& row : synergyConten)
      if (row->Record().IsActive() == reached) row->object->SetFirstSibling();
}

void SynergyTipPopup::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
}

}  // namespace Vastel
