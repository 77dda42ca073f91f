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
#include "play/Player.h"
#include "progression/Seasons.h"

using namespace Vastel;

namespace {

constexpr int kYear = 2025, kMonth = 3, kFirstDay = 3;  // a Monday

// In memory where the system offers that: the game saves after every reward.
std::filesystem::path NewFolder() {
  const std::filesystem::path memory = "/dev/shm";
  return (exists(memory) ? memory : std::filesystem::temp_directory_path()) / Fmt("ironvale-balance-{0}", getpid());
}

void Require(bool done, const char* what) {
  if (done) return;
  std::printf("the player could not %s\n", what);
  std::fflush(stdout);
  _exit(1);
}

}  // namespace

// The clock, and a server that tells its time and knows nothing else.
class Phone::Outside : public Clock, public Http {
 public:
  int64_t now = 0;

  int64_t UnixSeconds() override { return now; }
  int BaseOffsetMinutes() override { return 0; }
  int LocalOffsetMinutes() override { return 0; }
  void Get(const std::string&, Callback<std::string> done, Callback<std::string>) override {
    World::Queue([this, done] { done(Json{{"t", now}}.dump()); });
  }
  void Post(const std::string&, const Fields&, Callback<std::string>, Callback<std::string> failed) override {
    World::Queue([failed] { failed("no such service"); });
  }
};

Phone::Phone(uint32_t seed) : folder_(NewFolder()), outside_(std::make_shared<Outside>()), random_(SeededRandom(seed)) {
  SetTime(/*day=*/1, /*hour=*/0);
}

Phone::~Phone() {
  game_.reset();
  std::filesystem::remove_all(folder_);
}

void Phone::SetTime(int day, int hour) {
  outside_->now = DateTime::FromDate(kYear, kMonth, kFirstDay + day - 1).Seconds() + hour * Constant::HourToSecond;
}

void Phone::Wait(int seconds) { outside_->now += seconds; }

void Phone::Start() {
  game_.reset();
  const DateTime today = DateTime::FromSeconds(outside_->now);
  const auto seasons = std::make_shared<Seasons>();
  seasons->SetSeason(today.Year, today.Month);
  Use() = LocalServices(folder_.string());
  Use().clock = outside_;
  Use().http = outside_;
  Use().random = random_;
  Use().remote = seasons;

  game_ = std::make_unique<Game>(Game::Options{.window = false});
  World::onDraw = [arrange = World::onDraw] {  // nothing is tapped while a wave is fought
    if (!GameManager::Initialized() || !GameManager::Instance()->IsCombating) arrange();
  };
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
