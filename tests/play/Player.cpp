/*
 * Drives a running game by tapping named buttons and letting time pass until a condition holds or
 * a limit is reached. ReachHome comes first, then one of the Enter methods, then PlayWaves, which
 * repeats taking a tactic, SetUp and Fight until IsOver. No state of the battle is kept here: each
 * step asks the game's singletons again, because scenes and their objects come and go. The methods
 * that enter or leave something answer false when the game did not get there in time.
 */
#include "play/Player.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/zones/ConquerorData.h"
#include "engine/core/World.h"
#include "engine/ui/Input.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "home/onboarding/GameProgressPanel.h"
#include "modes/tower/TowerModeData.h"
#include "modes/tower/TowerModePopup.h"
#include "modes/tower/TowerNotices.h"
#include "modes/trial/TrialMode.h"
#include "online/GameLogin.h"
#include "play/Veteran.h"
#include "shop/clubs/UiMonthlyClup.h"
#include "tactics/offer/TacticPopup.h"

using namespace Vastel;

namespace {

constexpr int kHome = 2;  // its scene

bool IsLoaded() { return SaveLoad::Initialized() && SaveLoad::Instance()->loaded; }
bool AtHome() { return World::CurrentScene() == kHome && HomeHUD::HasInstance(); }
// The scene can already be the home scene while the loader still covers it, so both are asked.
bool HomeIsUncovered() { return AtHome() && !SceneLoader::Instance()->loadGroup->activeSelf(); }
bool IsHomeClear() {
  return HomeIsUncovered() && !PopupHUD::Instance()->GetFrameOnTop() && !SpecialHUD::Instance()->GetFrameOnTop() &&
         !TopMostHUD::Instance()->GetFrameOnTop();
}
// Asked only after AtHome, since it uses the current progress panel without looking whether there
// is one.
bool IsAnnouncing() {
  return GameProgressPanel::Current()->IsPresenting() || PopupHUD::Instance()->ContainsActiveFrame<UiMonthlyClup>();
}
GameManager* Battle() { return GameManager::Initialized() ? GameManager::Instance().get() : nullptr; }
SetupBoard* Board() { return SetupBoard::Current(); }

}  // namespace

// Waits for whichever comes first, a loaded save or the sign-in screen, and signs in as a guest in
// the second case. KnowEveryFeature has to come after the load, as it works on the loaded data.
bool Player::ReachHome() {
  auto asksToSignIn = [] { return GameLogin::Initialized() && GameLogin::Instance()->mainFrame->activeSelf(); };
  PassTheTutorial();
  if (!game_.PlayUntil([&] { return IsLoaded() || asksToSignIn(); }, 10)) return false;
  if (!IsLoaded()) {
    PassTheTutorial();  // again: signing out empties the save, as the guest button would
    GameLogin::Instance()->LoginGuest(/*automatic=*/true);
  }
  if (!game_.PlayUntil(IsLoaded, 10)) return false;
  KnowEveryFeature();
  return game_.PlayUntil(HomeIsUncovered, 10);
}

// Only raises what the player has reached, so an earlier and better result stays. Zone 3 at
// difficulty 1 lifts UZ to at least 3 and winMax of Zones[2] to at least 2; zone 0 has no zone
// before it.
void Player::ChooseZone(int zone, int difficulty) {
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  campaign->UZ = std::max(campaign->UZ, zone);
  campaign->SetCurrentZoneIndex(zone);
  campaign->cz->SetCurrentDiffMode(difficulty);
  if (zone > 0) campaign->Zones[zone - 1].winMax = std::max(campaign->Zones[zone - 1].winMax, difficulty + 1);
}

bool Player::EnterBattle() {
  constexpr const char* kTabs[] = {"easyButton", "normalButton", "hardButton"};
  if (!GameRS::Ins()->Conqueror->cz) return false;
  // Remembered before any button is pressed, because the popup may open on another difficulty; the
  // tab is then pressed to get back. A negative mode counts as 0, which keeps the index into kTabs
  // valid.
  const int wanted = std::max(GameRS::Ins()->Conqueror->cz->cDiffMode, 0);
  ClearHome();
  if (!Press("playButton")) return false;
  if (GameRS::Ins()->Conqueror->cz->cDiffMode != wanted) Press(kTabs[wanted]);
  return Press("cvPlay/playButton") && AwaitSetUp();
}

bool Player::EnterDailyRun(int difficulty) {
  ClearHome();
  return Press("dailyMode") && Press("btnStartCoinMode") && Press(Fmt("step{0}", difficulty)) && Press("btnPlayGame") &&
         AwaitSetUp();
}

bool Player::EnterChallenge() {
  ClearHome();
  return Press("btnDailyChallenge") && Press("btnStartGame") && AwaitSetUp();
}

bool Player::EnterTower(int stage) {
  ClearHome();
  if (!Press("towerMode")) return false;
  game_.Play(1);
  // Calls what the popup does for a claimed stage, in place of finding that stage on the map. A
  // stage outside the list throws in at().
  PopupHUD::Instance()->GetFrame<TowerModePopup>()->InvokeOnClaimed(&GameRS::Ins()->TowerMode->stages1.at(stage));
  const bool kept = GameRS::Ins()->TowerMode->CanKeepSquad;
  return Press(kept ? "btnAccept" : "startPopup/btnStartGame") && AwaitSetUp();
}

// Starts the trial directly, not through buttons. It waits for less than AwaitSetUp does: no
// recruits have to be on offer.
bool Player::EnterTrial(int cardId) {
  ClearHome();
  StartTrial(cardId, TrialPosition::Cheat);
  const bool begun = game_.PlayUntil([] { return Battle() && Battle()->Scrollable(); }, 20);
  game_.Play(0.5f);
  return begun;
}

// Closes what greets the player. It comes one after the other, so the screen has to stay clear for a moment.
void Player::ClearHome() {
  constexpr float kMoment = 1;  // second
  // The last time something lay on top. A popup last seen at 10.0 keeps the wait going until 11.0,
  // and another one in between starts the second anew. The outcome is not passed on; a screen that
  // stays covered shows in the caller's next Press.
  double disturbed = Time::real;
  game_.PlayUntil([&] {
    if (IsHomeClear()) return Time::real - disturbed >= kMoment;
    disturbed = Time::real;
    game_.PressBack();
    return false;
  });
}

bool Player::Press(const std::string& name) {
  // The tap stands last, so nothing is tapped while input is off or buttons are locked. The first
  // tap that hits ends the wait.
  return game_.PlayUntil([&] { return Input::IsOn() && !HUDManager::Instance()->IsLockButton && game_.Tap(name); }, 3);
}

bool Player::AwaitSetUp() {
  // Battle and Board are null while the scene loads, so each is checked before it is used.
  return game_.PlayUntil([] { return Battle() && Battle()->Scrollable() && Board() && Board()->CardViewRemain(); }, 20);
}

// Through whatever is open, and past what is announced at home.
bool Player::GoHome() {
  return game_.PlayUntil(
      [this] {
        if (AtHome()) {
          if (IsAnnouncing()) game_.PressBack();
          return HomeIsUncovered() && !IsAnnouncing();
        }
        // The order matters: the pause button comes after the buttons of popups, so that an open
        // menu is used before another is asked for. After one hit the search starts from the top
        // again, as the screen has changed.
        for (const char* way : {"homeButton", "closeButton", "rules/btnClose", "confirmButton", "quitButton",
                                "btnChoose", "card0/select", "btnSkip", "btnConfirm", "pauseGameButton", "btnExit"})
          if (game_.Tap(way)) return false;
        game_.Play(0.2f);  // until something changes: looking for them all takes long
        return false;
      },
      60);
}

// A battle that is gone counts as over. The loops rely on this before they use Battle().
bool Player::IsOver() const { return !Battle() || Battle()->Ending; }

void Player::SetUp() {
  SoundManager::SetAutoDeploy(true);
  game_.PlayUntil([] { return Board()->CardViewRemain() && !Board()->cards[0]->islockCard; }, 5);
  // Each step does the first thing that works: buy a card, widen a full field, or reroll with at
  // least 4 crystals. With 3 crystals and nothing to buy or widen it stops. The 40 steps are an
  // upper bound in case the crystals do not run out.
  for (int step = 0; step < 40 && !IsOver(); step++) {
    GameController* rules = Battle()->controller;
    if (BuyBestCard()) continue;
    if (GameSpawn::Instance()->UnitUsingSlotCount() >= rules->maxSlot && game_.Tap("upgradeSlotButton")) continue;
    if (rules->crystal < 4 || !game_.Tap("rerollButton")) break;
    game_.Play(0.6f);
  }
  if (GameSpawn::Instance()->UnitUsingCount() == 0) TrayManager::Instance()->AutoFill();  // in place of a drag
  game_.Play(1);
}

// One that merges at once, else the dearest that finds a place.
bool Player::BuyBestCard() {
  CardView* best = nullptr;
  auto merges = [](CardView* card) { return MergeManager::Instance()->CanCombo(card->GetUID() - 100, 0); };
  // Pairs compare by their first part, so a merging card that costs 2 beats a dearer one that
  // costs 5 and does not merge. Among equals the first card stays, because only a greater value
  // replaces it.
  auto value = [&](CardView* card) { return std::pair{merges(card), card->GetCost()}; };
  for (const auto& card : Board()->cards) {
    if (!card->data || !card->buyable || card->GetCost() > Battle()->controller->crystal) continue;
    if (habit_ == Habit::NeverMerges && merges(card)) continue;
    if (wants && !wants(*card)) continue;
    if (!best || value(card) > value(best)) best = card;
  }
  // A full tray has no place for another unit, but a card that merges at once needs none.
  if (!best || (TrayManager::Instance()->IsFull() && !merges(best))) return false;
  int before = Battle()->controller->crystal;
  game_.Tap("cards/" + best->object->name.str());
  game_.Play(0.7f);
  // Judged by the crystals and not by the tap. A tap that bought nothing answers false, and SetUp
  // goes on to its other choices instead of trying the same card again.
  return Battle()->controller->crystal < before;
}

void Player::Fight() {
  if (!game_.Tap("startGameButton")) return;
  if (RM::Instance()->mode == GameMode::Tower && Board()->buyable) {
    game_.Play(0.5f);
    Press("btnConfirm");
  }
  // Right after the tap the battle may still be Scrollable from the set-up. Without waiting for
  // combat, the next wait could end before the wave has begun.
  game_.PlayUntil([] { return Battle()->IsCombating; }, 5);
  game_.PlayUntil([this] { return IsOver() || IsOffered() || Battle()->Scrollable(); }, 90);
  game_.Play(2);
}

bool Player::IsOffered() const { return IngameHUD::HasInstance() && IngameHUD::Instance()->GetFrameOnTop(); }

int Player::BestTactic() const {
  const TacticPopup* offer = IngameHUD::Instance()->GetFrameOnTop<TacticPopup>();
  if (!offer || !valueOfTactic) return 0;
  // The place of the highest value, and the first of them on a tie: values 4, 9, 9 give 1.
  return static_cast<int>(std::ranges::max_element(offer->ids, {}, valueOfTactic) - offer->ids.begin());
}

void Player::TakeTactic() {
  game_.Play(1);  // the cards come in
  const std::string card = Fmt("card{0}/select", BestTactic());
  // Both taps have to hit in the same look; if the second one misses, the card is selected again.
  game_.PlayUntil([&] { return game_.Tap(card) && game_.Tap("btnChoose"); }, 10);
  game_.PlayUntil([this] { return !IsOffered(); }, 5);
}

bool Player::AnswerChallenge(bool accept) {
  auto onTop = [] { return IngameHUD::Instance()->GetFrameOnTop<ChallengePopup>() != nullptr; };
  // The tech core's first pick lies over the offer.
  game_.PlayUntil(
      [&] {
        if (onTop()) return true;
        // Works off a pick that lies on top in two looks: the first selects card 0, the next
        // confirms it.
        if (!game_.Tap("btnChoose")) game_.Tap("card0/select");
        return false;
      },
      15);
  const bool answered = Press(accept ? "btnAccept" : "btnSkip");
  game_.Play(1);
  return answered;
}

void Player::PlayWaves(int most) {
  for (int wave = 0; wave < most && !IsOver(); wave++) {
    // An open offer lies over the board, so it is answered before the set-up.
    if (IsOffered()) TakeTactic();
    SetUp();
    Fight();
  }
}

bool Player::PlayZone() {
  PlayWaves();
  return GameRS::Ins()->Conqueror->IsWin();
}
