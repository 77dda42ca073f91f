/*
 * Shows the battle pass on the home screen's button, in the popup with its inner panels and in the
 * frame that opens a row for gems. They keep no copy of the progress but read it through Pass()
 * when they are drawn, and leave changes to the pass itself. After a purchase or a bought level
 * the pass dispatches BattlePassChanged, and after a single claim the ladder calls `onClaimed`;
 * both make the popup redraw. Closing the popup dispatches an event of its own, on which the home
 * screen's button updates.
 */
#include "progression/passes/BattlePassPopup.h"

#include <charconv>

#include "cards/CardNames.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/ItemExtension.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/passes/BPData.h"
#include "shop/GetMorePopup.h"

namespace Vastel {

FIELDS(BPBuyPanel, InnerPanel, skeleton, imageBgUnit, imageClass, imageFaction, nameUnit, season, textFaction,
       textClass, total, buy, btnDetail, btnBonus)
FIELDS(BattlePassBonusFrame, InnerPanel, textGem)
FIELDS(BattlePassBonusItem, Component, buttonBonus, textGem, unlockIcon, maskLock)
FIELDS(BattlePassPopup, TweenFrame, infoProgessButton, progressBar, imageBgSSR, imageUnitSSR, progressText, txtSeason,
       lv, uiTimeReset, stars, reward, buttons, itemBonus, bpBuyPannel, battlePassBonusFrame, purchaseCompleted)
FIELDS(BattlePassExpInfo, TweenFrame)
FIELDS(BattlePassUnlockProgess, TweenFrame, level, rewards, gemButton)
FIELDS(BPInfo, Component, nuti, progress, imageBgBattlePass, lv, textSeason, textProgess)

namespace {

BPData* Pass() { return GameRS::Ins()->BattlePass; }
Ref<CardData> SeasonCard() { return GameRS::Ins()->Cards->GetCard(Pass()->CardId()); }

std::string SeasonName() {
  return Fmt("{0} {1}", Language::GetKey("uibattlepass_season", "Season"), Pass()->currentSeason);
}

// "1.4.4" reads 144. A version that is no number is taken for a new one.
bool IsTooOldForBattlePass(std::string version) {
  constexpr int kLastWithout = 144;
  std::erase(version, '.');
  int number = 0;
  const char* end = version.data() + version.size();
  const auto read = std::from_chars(version.data(), end, number);
  // Reading stops at the first character that is no digit, so the end has to be reached as well:
  // "1.4.4b" yields 144 but leaves the "b" and does not count as old.
  return read.ec == std::errc{} && read.ptr == end && number <= kLastWithout;
}

// The premium rewards of all rows added up, the season's card first.
std::vector<ItemClaim> PremiumTotal() {
  constexpr size_t kShown = 6;
  std::vector<ItemClaim> all;
  for (size_t row = 0; row < Pass()->rows.size(); row++)
    std::ranges::copy(Pass()->Rewards(row, Track::Paid), std::back_inserter(all));
  // Stacked before the cut, so that an item which many rows give takes one of the six places. The
  // cut uses the smaller size, or a short list would be filled up with empty rewards.
  all = ItemExtension::Stack(all);
  all.resize(std::min(all.size(), kShown));
  return all;
}

}  // namespace

// The home screen's way to the pass.
struct OpenBattlePassAction : GameAction {
  void Execute(Entity*, Callback<>) override {
    if (IsTooOldForBattlePass(Use().device->AppVersion())) Toast("Update to the latest version!");
    else PopupHUD::Instance()->Show<BattlePassPopup>();
  }
};
FIELDS(OpenBattlePassAction, GameAction)

// ---- The parts of the popup

void BPBuyPanel::Open() {
  // Looked up at each opening, because the remote values can change the season while the game
  // runs.
  const Ref<CardData> card = SeasonCard();
  const CardRarityData* signs = GameRS::Ins()->Cards->cardRarity;
  Show();
  skeleton->Show(card->uId);
  imageBgUnit->sprite = card->SSRBattlePassFrameIAP;
  imageClass->sprite = signs->GetCClass(card->Cclass());
  imageFaction->sprite = signs->GetFaction(card->Faction());
  textClass->text = ClassName(card->Cclass());
  textFaction->text = FactionName(card->Faction());
  nameUnit->text = card->unitData->Name();
  season->text = SeasonName();
  total->Set(PremiumTotal());
  buy->SetProduct(*Pass()->product);
}

void BattlePassBonusFrame::Open() {
  Show();
  textGem->text = std::to_string(Pass()->bonusGem);
}

void BattlePassBonusItem::UpdateUI() {
  textGem->text = std::to_string(Pass()->bonusGem);
  // The icon goes only when the pass is bought and the top level reached, the mask with the top
  // level alone. A player at the top without the premium track sees the icon but no mask.
  unlockIcon->SetActive(!Pass()->purchased || !Pass()->IsMax());
  maskLock->SetActive(!Pass()->IsMax());
}

// ---- The popup

void BattlePassPopup::AddEvent() {
  infoProgessButton->AddEvent({this, [] { PopupHUD::Instance()->Show<BattlePassExpInfo>(); }});
  buttons->btnClaimAll->AddEvent({this, &BattlePassPopup::ClaimAll});
  buttons->btnBuy->AddEvent({this, &BattlePassPopup::ShowBuyPanel});
  // The callback only swaps the panels. The rows are redrawn through BattlePassChanged, which
  // BPData::Purchase dispatches.
  bpBuyPannel->buy->AddEvent({this, [this] { Pass()->Buy({this, &BattlePassPopup::PurchaseSuccess}); }});
  bpBuyPannel->btnDetail->AddEvent({this, &BattlePassPopup::OpenCardInfo});
  for (ButtonBase* button : {bpBuyPannel->btnBonus, itemBonus->buttonBonus})
    button->AddEvent({this, [this] { battlePassBonusFrame->Open(); }});
  reward->onClaimed = {this, &BattlePassPopup::UpdateUI};
  EventDispatcher::Instance()->AddListener(EventKey::BattlePassChanged, {this, &BattlePassPopup::UpdateUI});
}

void BattlePassPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // Comes first, as it may change the season, raise the level and set the bonus gems that the
  // calls below draw. ScrollTo in turn needs the rows that UpdateUI creates.
  Pass()->CheckLevelUp();
  ShowSeason();
  UpdateUI();
  reward->ScrollTo(Pass()->GetIndexClaimable(), /*delay=*/0.5f, /*seconds=*/0.3f);
  Twinkle();
}

void BattlePassPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  bpBuyPannel->Hide();
  uiTimeReset->Active(false);
  // Twinkle plans its own next run, so without this the stars would go on behind the closed popup.
  twinkle_.Kill();
  Dispatch(EventKey::OnClosebattlePassPopup);
}

Frame* BattlePassPopup::OnBack() {
  // The first Hide that answers true ends the chain, so one press closes one panel. The bonus
  // frame is asked before the buy panel because it can be opened from there.
  return battlePassBonusFrame->Hide() || purchaseCompleted->Hide() || bpBuyPannel->Hide() ? this : TweenFrame::OnBack();
}

void BattlePassPopup::ShowSeason() {
  txtSeason->text = SeasonName();
  imageBgSSR->sprite = SeasonCard()->SSRBattlePassFrame;
  imageUnitSSR->Show(Pass()->CardId());
  const int days = Pass()->GetRemainDay();
  uiTimeReset->SetDay(days);
  // Without a day left the countdown is off, and its text field tells that the event has ended.
  uiTimeReset->Active(days > 0);
  if (days == 0)
    uiTimeReset->timeValue->text =
        Fmt("<color=#FF5130>{0}</color>", Language::GetKey("uibattlepass_eventend", "Event ended"));
}

void BattlePassPopup::UpdateUI() {
  constexpr float kFillSeconds = 0.2f;
  // Badges may exceed the need until CheckLevelUp has run: 50 of 40 would fill the bar to 1.25.
  Change(progressBar, &progressBar->fillAmount, std::min(Pass()->Ratio(), 1.0f), kFillSeconds);
  lv->text = std::to_string(Pass()->ShownLevel());
  progressText->text = Pass()->RatioString();
  buttons->Show(Pass());
  ShowRows();
}

void BattlePassPopup::ShowRows() {
  reward->Show(Pass());
  for (const auto& row : reward->items) {
    // Rows count from 0, so the number of open rows is also the index of the first closed one. At
    // level 4, rows 0 to 4 are open and row 5 gets the button.
    const bool isNext = static_cast<int>(row->Model.index) == Pass()->OpenRows();
    row->unlockButton->object->SetActive(isNext && Pass()->CanUnlockLevel());
    // Runs at every redraw, so the listeners of earlier ones have to go, or one tap would open the
    // popup several times.
    row->unlockButton->AddListener({this, [] { PopupHUD::Instance()->Show<BattlePassUnlockProgess>(); }},
                                   /*resetAll=*/true);
  }
  // The ladder has just generated its rows, so the bonus row is moved behind them again.
  itemBonus->object->SetLastSibling();
  itemBonus->UpdateUI();
}

void BattlePassPopup::ClaimAll() {
  Pass()->ClaimAll();
  UpdateUI();
}

void BattlePassPopup::ShowBuyPanel() {
  // Asked again on the tap, since the season may have ended after the button was drawn.
  if (Pass()->OnSale()) bpBuyPannel->Open();
}

void BattlePassPopup::PurchaseSuccess() {
  bpBuyPannel->Hide();
  purchaseCompleted->Show();
}

void BattlePassPopup::OpenCardInfo() {
  CardInfoPopup::Open(SeasonCard());
  StepAside(PopupHUD::Instance()->CardInfo);
}

void BattlePassPopup::Twinkle() {
  SceneObject* star = RandomHelper::RandomInCollection(stars);
  // Starts at size zero, grows to 0.8 and shrinks back, so the star is invisible again when the
  // next one is picked.
  star->local.scale = {};
  Scale(star, 0.8f, /*seconds=*/0.3f).Repeat(2, Loop::Yoyo);
  Turn(star, star->local.rotation + 3 * 170, /*seconds=*/0.3f);
  // Holds just the timer of the next run. Killing it is enough to end the chain.
  twinkle_ = After(static_cast<float>(RandomHelper::Range(2, 4)), this, {this, &BattlePassPopup::Twinkle});
}

// ---- Opening a row for gems

void BattlePassUnlockProgess::AddEvent() { gemButton->AddEvent({this, &BattlePassUnlockProgess::Unlock}); }

void BattlePassUnlockProgess::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // ShownLevel counts from 1. At level 4 it is 6, which is row 5, the first closed one.
  const size_t row = Pass()->ShownLevel() - 1;
  std::vector<ItemClaim> opened = Pass()->Rewards(row, Track::Free);
  // Without the purchase, opening the row would not make these claimable, so they are left out.
  if (Pass()->purchased) std::ranges::copy(Pass()->Rewards(row, Track::Paid), std::back_inserter(opened));
  level->text = std::to_string(Pass()->ShownLevel());
  rewards->Set(opened);
  gemButton->Set({ConstantItemID::GemId, Pass()->GemToUnlock()});
}

void BattlePassUnlockProgess::Unlock() {
  // BuyLevel itself dispatches the change, so the popup redraws without a call from here.
  if (Pass()->BuyLevel()) Hide();
  else OfferWhatIsShort({ConstantItemID::GemId, Pass()->GemToUnlock()}, this);
}

// ---- The home screen's button

void BPInfo::WhenStarted() {
  for (int key : {EventKey::OnClosebattlePassPopup, EventKey::OnCloseDailyMissionPopup, EventKey::ChangeLanguage})
    EventDispatcher::Instance()->AddListener(key, {this, &BPInfo::UpdateUI});
}

void BPInfo::UpdateUI() {
  // Comes before all reads, as the remote values may have arrived since. It does not turn badges
  // into levels, which is why the ratio below is capped.
  Pass()->Refresh();
  nuti->SetActive(Pass()->Claimable());
  progress->fillAmount = std::min(Pass()->Ratio(), 1.0f);
  lv->text = std::to_string(Pass()->ShownLevel());
  textSeason->text = Fmt("{0} {1}", Language::GetKey("uihome_season", "Season"), Pass()->currentSeason);
  textProgess->text = Pass()->RatioString();
  imageBgBattlePass->sprite = SeasonCard()->SSRBattlePassFrame;
}

}  // namespace Vastel
