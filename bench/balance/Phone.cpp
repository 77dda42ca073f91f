#include "Phone.h"

#include <unistd.h>

#include <cstdio>

#include "battle/flow/GameManager.h"
#include "data/DateTime.h"
#include "data/GameRS.h"
#include "engine/core/World.h"
#include "framework/core/Constant.h"
#include "framework/frames/HudRoots.h"
#include "modes/daily/DailyModeData.h"
#include "modes/prepare/PreparePopup.h"
#include "modes/story/ConquerorData.h"
#include "play/Newcomer.h"
#include "play/Player.h"

using namespace Vastel;

namespace {

constexpr int kYear = 2025, kMonth = 3, kFirstDay = 3;  // a Monday

void Require(bool done, const char* what) {
  if (done) return;
  std::printf("the player could not %s\n", what);
  std::fflush(stdout);
  _exit(1);
}

}  // namespace

Phone::Phone(uint32_t seed) : outside_(std::make_shared<Outside>(seed)) { SetTime(/*day=*/1, /*hour=*/0); }

void Phone::SetTime(int day, int hour) {
  outside_->now = DateTime::FromDate(kYear, kMonth, kFirstDay + day - 1).Seconds() + hour * Constant::HourToSecond;
}

void Phone::Wait(int seconds) { outside_->now += seconds; }

void Phone::Launch() {
  game_.reset();
  outside_->Surround();
  game_ = std::make_unique<Game>(Game::Options{.window = false});
  World::onDraw = [arrange = World::onDraw] {  // nothing is tapped while a wave is fought
    if (!GameManager::Initialized() || !GameManager::Instance()->IsCombating) arrange();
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

void Phone::ClosePopups() {
  game_->Step();  // what waits for the server's time
  TopMostHUD::Instance()->HideAll();
  PopupHUD::Instance()->HideAll();
  game_->Play(0.5f);
}

void Phone::FightBattle() {
  Player player(*game_);
  Require(player.AwaitSetUp(), "begin a battle");
  player.PlayWaves();
}

void Phone::GoHome() { Require(Player(*game_).GoHome(), "go home"); }
