/*
 * Plays the game as one player would, on a device with its own folder, clock and seed, and counts
 * how the waves end. Launch replaces any running game and hooks into the drawing, Start goes on to
 * the home screen, and the Play methods for single battles need that running game. FightBattle
 * drives the waves, while WatchWave, called from the drawing hook, leaves flags that FightBattle
 * turns into the public counters. A step that cannot be done ends the process.
 */
#include "Phone.h"

#include <unistd.h>

#include <cstdio>

#include "Tactician.h"
#include "battle/board/InputController.h"
#include "battle/flow/CombatTimer.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "data/DateTime.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EAttack.h"
#include "enemies/EAttackComponent.h"
#include "enemies/bosses/BBase.h"
#include "engine/core/World.h"
#include "framework/core/Constant.h"
#include "framework/frames/HudRoots.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/daily/DailyModeData.h"
#include "modes/prepare/PreparePopup.h"
#include "modes/tower/TowerModeData.h"
#include "play/Newcomer.h"
#include "play/Player.h"
#include "progression/energy/MoreEnergyData.h"

using namespace Vastel;

namespace {

constexpr int kYear = 2025, kMonth = 3, kFirstDay = 3;  // a Monday

// Ends the process with status 1, so a phone inside a forked job makes AwaitJob fail in the
// parent. _exit writes out no buffers, hence the flush before it.
void Require(bool done, const char* what) {
  if (done) return;
  std::printf("the player could not %s\n", what);
  std::fflush(stdout);
  _exit(1);
}

}  // namespace

Phone::Phone(uint32_t seed, const Save& save) : outside_(std::make_shared<Outside>(seed)) {
  SetTime(/*day=*/1, /*hour=*/0);
  if (!save.empty()) copy(save, outside_->Folder(), std::filesystem::copy_options::recursive);
}

// The game may still delete what it has just replaced.
void Phone::CopySave(const Save& to) const {
  remove_all(to);
  create_directories(to);
  // With this argument copy() reports a vanished file instead of throwing, and the loop goes on to
  // the next entry.
  std::error_code gone;
  for (const auto& entry : std::filesystem::directory_iterator(outside_->Folder()))
    copy(entry, to / entry.path().filename(), std::filesystem::copy_options::recursive, gone);
}

void Phone::SetTime(int day, int hour) {
  // Day 1 is kFirstDay itself, so day 8 is 3 + 8 - 1, the 10th of March.
  outside_->now = DateTime::FromDate(kYear, kMonth, kFirstDay + day - 1).Seconds() + hour * Constant::HourToSecond;
}

void Phone::Wait(int seconds) { outside_->now += seconds; }

void Phone::AddEnergy() {
  GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, GameRS::Ins()->MoreEnergy->playGameNeed.a);
}

void Phone::Launch() {
  // The old game is destroyed before the next is built, so the two never exist side by side.
  game_.reset();
  outside_->Surround();
  game_ = std::make_unique<Game>(Game::Options{.window = false});
  // The capture takes the handler that is there once the game is built, before the new one
  // replaces it, so arrange never calls this lambda itself.
  World::onDraw = [this, arrange = World::onDraw] {
    const bool fights = GameManager::Initialized() && GameManager::Instance()->IsCombating;
    if (fights) WatchWave();
    else arrange();  // nothing is tapped while a wave is fought
  };
}

void Phone::PlayFirstHour() {
  Launch();
  Newcomer newcomer(*game_);
  Require(newcomer.Walk(), "get through the first hour");
  Require(std::ranges::count(newcomer.moves, "btnWatch") == 0, "do without advertisements");
}

void Phone::Start() {
  Launch();
  Require(Player(*game_).ReachHome(), "reach the home screen");
}

int Phone::PlayCampaign(int zone, int difficulty) {
  ClosePopups();
  Ref<PreparePopup> prepare = PopupHUD::Instance()->Show<PreparePopup>();
  prepare->ShowZone(zone);
  GameRS::Ins()->Conqueror->Zones.at(zone).SetCurrentDiffMode(difficulty);
  prepare->PlayGame();
  FightBattle();
  const int waves = GameRS::Ins()->Conqueror->Zones.at(zone).currentWave;
  GoHome();
  return waves;
}

bool Phone::PlayDailyRun(int difficulty) {
  ClosePopups();
  GameRS::Ins()->DailyMode->StartRun(difficulty);
  FightBattle();
  const bool won = GameRS::Ins()->DailyMode->IsWin();
  GoHome();
  return won;
}

bool Phone::PlayTower(int stage) {
  ClosePopups();
  TowerModeData* tower = GameRS::Ins()->TowerMode;
  tower->currentStage = stage;
  tower->StartStage();
  Player player(*game_);
  // FightBattle does not answer a challenge, so it is declined before.
  Require(player.AwaitSetUp() && player.AnswerChallenge(/*accept=*/false), "enter the tower");
  FightBattle();
  const bool won = tower->CStage().IsWin();
  GoHome();
  return won;
}

int Phone::PlayChallenge() {
  ClosePopups();
  GameRS::Ins()->DailyChallengeData->StartRun();
  FightBattle();
  GoHome();
  return GameRS::Ins()->DailyChallengeData->currentWave;
}

void Phone::ClosePopups() {
  game_->Step();  // what waits for the server's time
  TopMostHUD::Instance()->HideAll();
  PopupHUD::Instance()->HideAll();
  game_->Play(0.5f);
}

void Phone::FightBattle() {
  Player player(*game_);
  if (isSkilled) {
    player.wants = FitsThePlan;
    player.valueOfTactic = ValueOfTactic;
  }
  Require(player.AwaitSetUp(), "begin a battle");
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  for (int wave = 0; !player.IsOver(); wave++) {
    // This is the second pass, so a battle that ends with its first wave never gets here.
    if (wave == 1 && afterFirstWave) afterFirstWave();
    if (player.IsOffered()) player.TakeTactic();
    player.SetUp();
    if (sellsUnits) SellUnit();
    // Arranging waits for running merges; if they have not ended within the limit, this wave is
    // fought with the units where they are.
    if (isSkilled && game_->PlayUntil([] { return !MergeManager::Instance()->isProcessing; }, 5)) ArrangeUnits();
    // WatchWave sets these flags but never clears them, so without this an earlier boss would
    // count again.
    timeIsUp_ = bossFights_ = bossCasts_ = false;
    const int won = campaign->CW();
    player.Fight();
    // A wave is won if the campaign's count went up during Fight, say from 3 to 4. A won wave adds
    // at most one boss, however many were seen, and running out of time counts only for lost
    // waves.
    if (campaign->CW() > won) {
      beatenBosses += bossFights_;
      skilledBosses += bossCasts_;
    } else {
      lostWaves++;
      ranOutOfTime += timeIsUp_;
    }
  }
}

void Phone::SellUnit() {
  const TrayManager* tray = TrayManager::Instance();
  // Takes the first occupied slot; with an empty tray nothing is dragged.
  const auto waits = std::ranges::find_if(tray->trays, [](const auto& slot) { return slot->target; });
  if (waits == tray->trays.end()) return;
  game_->DragWorld((*waits)->object->Position(), tray->sellBoard->Position() - InputController::offsetRaycast);
}

void Phone::WatchWave() {
  // Keeps what an earlier frame saw: once the time was below zero, the wave stays marked.
  timeIsUp_ |= GamePlayUI::Current()->timer->fullTime < 0;
  for (const auto& enemy : GameSpawn::Instance()->enemies) {
    const auto* boss = dynamic_cast<const BBase*>(enemy.get());
    if (!boss) continue;
    bossFights_ = true;
    const AttackComponent* attack = boss->Attack->current;
    // The null check also keeps a boss without a current attack from matching a null Ultimate().
    if (attack && attack == boss->Attack->Ultimate() && attack->isAttacking) bossCasts_ = true;
  }
}

void Phone::GoHome() { Require(Player(*game_).GoHome(), "go home"); }
