/*
 * Presents what has newly opened, one thing at a time. ShowProgress picks what is due, first the
 * events beside the steps and then the current step. Present plays the feature's poster and
 * afterwards runs a callback, which may raise the step, start a lesson on the toolbar or come back
 * to ShowProgress. Close ends a run and passes on to the queue of popups. The flag presenting_ is
 * shared by all of this: ShowProgress does nothing while it is set, so it has to be cleared before
 * a callback runs.
 */
#include "home/onboarding/GameProgressPanel.h"

#include "battle/flow/SaveSquadData.h"
#include "cards/techcore/TechCoreData.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/SceneLoader.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "home/menu/HomePanel.h"
#include "home/menu/SpecialTriggerSystem.h"
#include "home/menu/ToolbarScaler.h"
#include "modes/daily/DailyModeData.h"
#include "modes/prepare/ZonePicture.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/afk/AfkEarningPopup.h"
#include "progression/funds/PiggyBankData.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/passes/BPData.h"
#include "shop/clubs/MonthlyClubData.h"

namespace Vastel {

RECORD(FeaturePoster, icon, keyTitle, title, keyNote, note)
FIELDS(GameProgressPanel, Frame, posters, poster, lockTrans, lockEffect, featureIcon, featureName, featureNote,
       zoneGroup, zoneTrans, zonePicture, zoneName, zoneDes, btnContinue)

namespace {

using Step = GameProgressStep;

constexpr float kFlight = 0.3f;  // seconds

HomeMenuFrame* HomeMenu() { return HomePanel::Current()->menu; }
SceneObject* TabOf(ToolBarType type) { return ToolbarScaler::Instance()->GetTabObject(type); }
// Presentations wait for this to end, or they would play unseen behind the loading screen.
bool CurtainIsDown() { return SceneLoader::Initialized() && SceneLoader::Instance()->loadGroup->activeSelf(); }

[[maybe_unused]] const bool progressLinked = [] {
  Above().goOnAt = [](GameProgressStep step) { GameProgressPanel::Current()->SetStep(step, /*apply=*/true); };
  Above().showOffers = [] { GameProgressPanel::Current()->ShowTriggerPopup(); };
  Above().starsOpened = [] {
    if (const Ref<GameProgressPanel> panel = GameProgressPanel::Current()) panel->UnlockUpgradeStar();
  };
  return true;
}();

}  // namespace

// Null where there is no home HUD, which is why the starsOpened hook tests the result.
Ref<GameProgressPanel> GameProgressPanel::Current() {
  if (!HomeHUD::HasInstance()) return nullptr;
  return PopupHUD::Instance()->GetFrame<GameProgressPanel>();
}

void GameProgressPanel::AddEvent() {
  // A presentation flies the icon to its button, so the laid-out place is kept for the next one to
  // start from.
  iconPlace_ = featureIcon->object->local.position;
  btnContinue->AddEvent({this, &GameProgressPanel::Continue});
}

void GameProgressPanel::OnShow(Callback<> onCompleted, bool) {
  ShowProgress();
  // Reported at once: whoever shows the panel doesn't wait for the presentations.
  onCompleted();
}

// A presentation can't be cut off: what follows it would be missed.
Frame* GameProgressPanel::OnBack() {
  // During a presentation the back key counts as a tap on the continue button, and does nothing
  // until that button is there.
  if (!presenting_) return Hide();
  Continue();
  return this;
}

// ---- What is due

void GameProgressPanel::ShowProgress() {
  if (presenting_) return;
  // The first match wins. Each of these branches clears its own mark before it presents, because
  // its callback may lead back here and would otherwise find the same thing due again.
  if (std::exchange(starsDue_, false)) ShowStars({this, &GameProgressPanel::ShowProgress});
  else if (GameRS::Ins()->Conqueror->IsNewZone) ShowNewZone();
  else if (GameRS::Ins()->DailyMode->session1.Unlocked()) UnlockDailyMode();
  else if (GameRS::Ins()->MonthlyClub->UnlockedStatus()) ShowWeeklyClub();
  else ShowStep();
}

void GameProgressPanel::SetStep(GameProgressStep step, bool apply) {
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  // Steps only rise. A call with the present step or an earlier one does nothing, and doesn't show
  // progress either, even with apply set.
  if (tutorial->CurrentStep >= step) return;
  tutorial->RaiseStep(step);
  if (apply) ShowProgress();
}

void GameProgressPanel::ShowStep() {
  // Some steps also wait for a number of battles: the tech core for 1, synergy for 2, battle pass
  // and gift center for 3, the growth fund for 4. Until then the step stays as it is and is tested
  // again at the next ShowProgress.
  const int battles = GameRS::Ins()->Tut->NumberPlayTime;
  const Step step = GameRS::Ins()->Tut->CurrentStep;
  Leave();  // a step that has to wait shows nothing, and must not swallow a back key
  switch (step) {
    case Step::UnlockShop: return UnlockShop();
    case Step::UnlockCard: return OpenCardInfo();
    case Step::ShowRate: return ShowPopup("RateGame");
    case Step::UnlockDailyMission: return UnlockDailyMission();
    case Step::UnlockAfk: return UnlockAFK();
    case Step::UnlockTechcore:
      if (battles > 0) UnlockTechcore();
      return;
    case Step::ShowFirstPurchase: HomeMenu()->UpdateRightMenu(); return ShowPopup("FirstPurchasePopup");
    case Step::UnlockSynergy:
      if (battles > 1) UnlockSynergy();
      return;
    case Step::UnlockBattlePass:
      if (battles <= 2) return;
      // Without a pass on offer there is nothing to present, so the next step is judged at once
      // instead of the player being held here.
      if (!GameRS::Ins()->BattlePass->IsOffered()) return SetStep(Step::UnlockGiftCenter, /*apply=*/true);
      return UnlockButton(BattlePass, HomeMenu()->BattlePass(), Step::UnlockGiftCenter);
    case Step::UnlockGiftCenter:
      if (battles > 2) UnlockButton(GiftCenter, HomeMenu()->GiftCenter(), Step::UnlockQuickRewardAfk);
      return;
    case Step::UnlockQuickRewardAfk: return UnlockQuickReward();
    case Step::UnlockWelcomeMission:
      GameRS::Ins()->WelcomeMission->UnlockAssign();
      return UnlockButton(Welcome, HomeMenu()->WelcomeMission(), Step::UnlockRookieReward);
    case Step::UnlockRookieReward: return UnlockButton(Daily7d, HomeMenu()->Daily7d(), Step::Unlock30dReward);
    case Step::Unlock30dReward:
      // Close in place of the default follow-up ends the run of posters here and gives the queued
      // popups their turn.
      return UnlockButton(Daily28d, HomeMenu()->Daily28d(), Step::ShowGrowthFund, &GameProgressPanel::Close);
    case Step::ShowGrowthFund:
      if (battles > 3) ShowPopup("GrowthFundExtraPopup");
      return;
    case Step::UnlockPiggyBank:
      GameRS::Ins()->Piggy->Reload();
      return UnlockButton(Piggy, HomeMenu()->Piggy(), Step::UnlockCyperMarket);
    case Step::UnlockCyperMarket:
      return UnlockButton(CyperMarket, HomeMenu()->CyperMarket(), Step::Done, &GameProgressPanel::Close);
    case Step::Done: return Close();
    // A value without a case moves on by one and is judged again through ShowProgress.
    default: return SetStep(static_cast<Step>(static_cast<int>(step) + 1), /*apply=*/true);  // only damage leads here
  }
}

// Until the cards have been looked at, the queue leads back here.
void GameProgressPanel::ShowTriggerPopup() {
  if (!GameRS::Ins()->Tut->OpenCardInfo) return;
  SpecialTriggerSystem* queue = SpecialTriggerSystem::Instance();
  // They line up behind what is already waiting, such as the rating question that ShowNewZone
  // queues.
  for (const char* type : {"PromotedChestAvailable", "PackOfferPopup", "AdvancedTrainingStart"})
    queue->SetQueue(Hud->GetFrame(type));
  queue->Action();
}

void GameProgressPanel::Close() {
  Leave();
  ShowTriggerPopup();
}

// ---- Beside the steps

// The best moment to ask for stars, so the question is queued here.
void GameProgressPanel::ShowNewZone() {
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  campaign->IsNewZone = false;
  SpecialTriggerSystem::Instance()->SetQueue(Hud->GetFrame("RateGame"));
  const ZoneData& zone = campaign->Zones.at(campaign->UZ);
  zonePicture->Show(zone);
  zoneName->text = zone.GetZoneName();
  zoneDes->text = zone.GetZoneDes();
  Active();
  // Must come after Active, which switches off every part of the panel, this one included.
  zoneGroup->SetActive(true);
  Start(DropBanner());
}

void GameProgressPanel::UnlockDailyMode() {
  GameRS::Ins()->DailyMode->session1.SetUnlocked();
  // Two posters in a row: the collection's starts from the callback of the first, and only the
  // second goes back to ShowProgress.
  Present(DailyMode, HomeMenu()->Daily(),
          {this, [this] {
             Present(Collection, TabOf(ToolBarType::Collection), {this, &GameProgressPanel::ShowProgress});
           }});
}

void GameProgressPanel::ShowWeeklyClub() {
  GameRS::Ins()->MonthlyClub->SetUnlocked();
  Leave();
  // The popup is a frame of its own, so the panel leaves first and progress is taken up again when
  // the popup hides.
  Hud->ShowNamed("UiMonthlyClup")->OnOneShotHide = {this, &GameProgressPanel::ShowProgress};
}

// Stars may open while the AFK popup is up or a poster is playing. They are then noted in
// starsDue_, and the next ShowProgress shows them before anything else; hiding the AFK popup calls
// it. Otherwise they are shown at once.
void GameProgressPanel::UnlockUpgradeStar() {
  const Ref<AfkEarningPopup> afk = Hud->GetActiveFrame<AfkEarningPopup>();
  if (afk) afk->OnOneShotHide = {this, &GameProgressPanel::ShowProgress};
  if (afk || presenting_) starsDue_ = true;
  else ShowStars({this, &GameProgressPanel::Leave});
}

void GameProgressPanel::ShowStars(Callback<> then) {
  Present(Stars, TabOf(ToolBarType::Card),
          {this, [this, then] { Present(Abilities, TabOf(ToolBarType::Card), then); }});
}

// ---- The steps

// The game may have been left between the free chest and the end of this step.
void GameProgressPanel::UnlockShop() {
  if (GameRS::Ins()->Tut->OpenChestTut) return SetStep(Step::UnlockCard, /*apply=*/true);
  GameRS::Ins()->SaveSquad->ClearSave();
  // The callback leaves the step unraised. A player who quits before opening the free chest sees
  // this poster again, and one who has opened it is taken to UnlockCard by the test above.
  Present(Shop, TabOf(ToolBarType::Shop), {this, [this] {
                                             Leave();
                                             ToolbarScaler::Instance()->ShowTutUnlockShop();
                                           }});
}

void GameProgressPanel::OpenCardInfo() {
  // Without a target the icon has nowhere to fly, so the poster stays until the player taps
  // continue.
  Present(Cards, nullptr, {this, [this] {
                             Leave();
                             ToolbarScaler::Instance()->ShowTutUnlockUnit();
                           }});
}

void GameProgressPanel::UnlockDailyMission() {
  GameRS::Ins()->DailyMission->UnlockAssign();
  GameRS::Ins()->WeeklyMisson->UnlockAssign();
  UnlockButton(Missions, HomeMenu()->DailyMission(), Step::UnlockAfk);
}

void GameProgressPanel::UnlockAFK() {
  GameRS::Ins()->Afk->UnlockThis();
  Present(Afk, HomeMenu()->afkView->object, {this, [this] {
                                               Leave();
                                               // With apply off, the tech core isn't presented
                                               // right behind this poster but waits for the next
                                               // ShowProgress.
                                               SetStep(Step::UnlockTechcore, /*apply=*/false);
                                               HomeMenu()->afkView->Need<AfkHomeView>()->UpdateUI();
                                             }});
}

void GameProgressPanel::UnlockTechcore() {
  GameRS::Ins()->TechCore->UnlockAssign();
  Present(Techcore, TabOf(ToolBarType::TechCore), {this, [this] {
                                                     Leave();
                                                     ToolbarScaler::Instance()->ShowTutUnlockTechcore();
                                                   }});
}

void GameProgressPanel::UnlockSynergy() {
  Present(Synergy, TabOf(ToolBarType::Card), {this, [this] {
                                                // The mark stays on the tab until it is next chosen,
                                                // when MoveFrameSelect takes it off.
                                                ToolbarScaler::Instance()->TurnNotiNew(ToolBarType::Card, true);
                                                SetStep(Step::UnlockBattlePass, /*apply=*/false);
                                                Close();
                                              }});
}

void GameProgressPanel::UnlockQuickReward() {
  GameRS::Ins()->Afk->UnlockQuickReward();
  Present(QuickReward, HomeMenu()->afkView->object, {this, [this] {
                                                       Leave();
                                                       HomePanel::Current()->OpenTutQuickClaim();
                                                     }});
}

// Presents a button of the home menu, raises the step, redraws the menu and then lets the given
// method decide how to go on.
void GameProgressPanel::UnlockButton(Feature feature, SceneObject* button, GameProgressStep next, Then then) {
  Present(feature, button, {this, [this, next, then] {
                              // The step is raised without applying it. Otherwise the next poster
                              // would start before the menu is updated, and the follow-up below
                              // would run into it.
                              SetStep(next, /*apply=*/false);
                              HomeMenu()->UpdateUI();
                              (this->*then)();
                            }});
}

// Its hide raises the step.
void GameProgressPanel::ShowPopup(const std::string& type) { Hud->ShowNamed(type); }

// ---- The presentations

void GameProgressPanel::Active() {
  // Showed is set by hand because a presentation can begin from a hook, without the panel having
  // been shown as a frame. Without it, Leave would find nothing to hide.
  presenting_ = Showed = true;
  Hud->OnFrameShowed(this);
  Visible(true);
  for (SceneObject* part : {poster->object, featureIcon->object, zoneGroup.get(), btnContinue->object})
    part->SetActive(false);
}

void GameProgressPanel::Leave() {
  // ShowStep calls this for each step, also when the panel isn't up.
  if (Showed) Hide();
}

void GameProgressPanel::Present(Feature feature, SceneObject* target, Callback<> then) {
  // The feature's number is the index, so the posters in the content must stand in the order of
  // Feature.
  const FeaturePoster& look = posters[feature];
  featureIcon->sprite = look.icon;
  featureName->text = Language::GetKey(look.keyTitle, look.title);
  featureNote->text = Language::GetKey(look.keyNote, look.note);
  if (target) target->SetActive(true);  // so that its menu gives it a place
  // Before the routine starts, as this switches off the parts that BreakLock then switches on.
  Active();
  Start(BreakLock(target, std::move(then)));
}

// With a target it takes 2.9 seconds once the curtain is up: 1 for the swinging lock, 1.3 for the
// icon to grow and be read, 0.6 for the flight and a short rest. Without one it ends after the
// lock breaks and waits for a tap.
Routine GameProgressPanel::BreakLock(Ref<SceneObject> target, Callback<> then) {
  constexpr float kSwing = 0.1f, kDegrees = 30, kBehindLock = 0.6f, kOnButton = 0.25f;
  constexpr int kSwings = 10;
  SceneObject* icon = featureIcon->object;
  // Posters can follow each other directly, and a tween left from the last one would pull at the
  // values set below.
  KillTweens(icon);
  KillTweens(poster->object);
  for (SceneObject* part : {poster->object, lockTrans.get(), icon}) part->SetActive(true);
  icon->local.position = iconPlace_;
  icon->local.scale = {kBehindLock, kBehindLock};
  // The icon stays dark until the lock breaks, when its colour is reset.
  featureIcon->color = Palette::Night;
  poster->alpha = 0;
  Change(poster, &poster->alpha, 1, kSwing).Real();
  while (CurtainIsDown()) co_await NextFrame();

  // It starts at -15 degrees and swings to 15 and back. Ten swings of 0.1 seconds fill the one
  // second waited for below.
  lockTrans->local.rotation = -kDegrees / 2;
  Turn(lockTrans, kDegrees / 2, kSwing).With(Ease::Linear).Repeat(kSwings, Loop::Yoyo).Real();
  co_await WaitReal(kSwing * kSwings);
  lockTrans->SetActive(false);
  lockEffect->Play();
  PlaySound("unlock");
  featureIcon->color = {};
  Scale(icon, 1, kFlight).With(Ease::OutBack).Real();
  // Here presenting_ stays set; Continue clears it after the tap.
  if (!target) co_return AwaitTap(then);
  co_await WaitReal(1 + kFlight);

  Change(poster, &poster->alpha, 0, kFlight).Real();
  Scale(icon, kOnButton, kFlight).Real();
  Move(icon, target->Position(), kFlight).Real();
  co_await WaitReal(2 * kFlight);
  // Cleared first, since the callback may present the next thing or call ShowProgress, which would
  // return at once.
  presenting_ = false;
  then();
}

Routine GameProgressPanel::DropBanner() {
  constexpr float kAboveScreen = 3000;  // design px
  // Moved away before the first wait, or the banner would already hang in its place when the
  // curtain rises.
  zoneTrans->local.position.y = kAboveScreen;
  while (CurtainIsDown()) co_await NextFrame();
  co_await WaitReal(kFlight);
  PlaySound("unlock");
  MoveLocalY(zoneTrans, 0, kFlight).With(Ease::OutBack).Real();
  co_await WaitReal(2 * kFlight);
  AwaitTap({this, &GameProgressPanel::ShowProgress});
}

void GameProgressPanel::AwaitTap(Callback<> then) {
  onContinue_ = std::move(then);
  btnContinue->object->SetActive(true);
}

void GameProgressPanel::Continue() {
  // The back key also leads here, at any moment of a presentation; without the button there is
  // nothing to confirm yet.
  if (!btnContinue->object->activeSelf()) return;
  // Hidden at once, so a second tap can't run the follow-up twice.
  btnContinue->object->SetActive(false);
  presenting_ = false;
  // Taken out before it is called: the callback may start another presentation that stores its own
  // in onContinue_, and clearing the field afterwards would lose that.
  std::exchange(onContinue_, {})();
}

}  // namespace Vastel
