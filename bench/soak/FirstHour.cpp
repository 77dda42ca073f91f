// A new player is disturbed at every step of the first hour, and must get through with each gift taken once.
#include <unistd.h>

#include <filesystem>
#include <random>
#include <set>

#include "../Bench.h"
#include "../Processes.h"
#include "Soak.h"
#include "battle/flow/GameManager.h"
#include "battle/screens/GamePlayUI.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/ItemExtension.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/platform/Services.h"
#include "home/tutorial/GameTutorialSystem.h"
#include "online/GameURL.h"
#include "play/Newcomer.h"
#include "play/Outside.h"

using namespace Vastel;
namespace fs = std::filesystem;

namespace {

// Fails every request, but for the name check from its second try on.
class ServerThatIsDown : public Http {
 public:
  // Hands the failure to the queue instead of calling back inside the request, as a real answer
  // also comes later.
  void Get(const std::string&, Callback<std::string>, Callback<std::string> failed) override {
    World::Queue([failed] { failed(""); });
  }
  void Post(const std::string& url, const Fields&, Callback<std::string> done, Callback<std::string> failed) override {
    // Only name checks are counted, since && asks the url first. The first check finds 0 and
    // fails; the second finds 1 and gets "0".
    if (url.ends_with(GameURL::ExistAccount) && nameChecks_++ > 0) World::Queue([done] { done("0"); });
    else Get(url, done, failed);
  }

 private:
  int nameChecks_ = 0;
};

// One player's way to the last feature, from the start or from the data folder that another left.
struct Way {
  explicit Way(uint32_t seed, const fs::path& from = {})
      : outside(Begin(seed, from)), game({.window = false}), newcomer(game) {
    newcomer.givesUp = true;
  }

  static std::shared_ptr<Outside> Begin(uint32_t seed, const fs::path& from) {
    const auto outside = std::make_shared<Outside>(seed);
    // Copied before Surround, so the game finds what the other player left from its start on.
    if (!from.empty()) fs::copy(from, outside->Folder(), fs::copy_options::recursive);
    outside->Surround();
    return outside;
  }

  bool GetsThrough() {
    // Walks in two parts. The stop in between is where the beginner's gift can be counted, before
    // further play changes the amounts: one that differs was missed or taken twice.
    if (!newcomer.Walk([] { return GameTutorialSystem::Initialized() || Newcomer::IsThrough(); })) return false;
    const TutorialRS* tutorial = GameRS::Ins()->Tut;
    for (const ItemClaim& gift : ItemExtension::Stack(tutorial->GetBegginerGift()))
      if (!tutorial->IsTutGameDone && GameRS::Ins()->Inv->GetAmount(gift.id) != gift.amount) return false;
    // A tap beside may have hit the gift itself.
    auto takenTwice = [this](const char* button) { return std::ranges::count(newcomer.moves, button) > 1; };
    return newcomer.Walk() && !takenTwice("btnFreeNoAds") && !takenTwice("btnFree") && tutorial->OpenChestTut &&
           tutorial->QuickClaimAfk && tutorial->OpenCardInfo;
  }

  // Once in each situation, or a popup that the disturbance closes would never be passed.
  void AtEveryStep(std::function<void()> disturb) {
    newcomer.beforeMove = [this, disturb](const std::string& move) {
      const TutorialRS* tutorial = GameRS::Ins()->Tut;
      const bool learns = GameTutorialSystem::Initialized();
      const int lesson = learns ? static_cast<int>(GameTutorialSystem::Instance()->currentStep) : 0;
      // The same button counts anew when the step, the play count or the lesson differs:
      // "startGameButton 4 1 2" and "startGameButton 4 1 3" are two situations.
      const std::string situation =
          Fmt("{0} {1} {2} {3}", move, static_cast<int>(tutorial->CurrentStep), tutorial->NumberPlayTime, lesson);
      if (situations.insert(situation).second) disturb();
    };
  }

  // Members are built in this order: the surroundings must stand before the game starts, and the
  // newcomer is given the game.
  std::shared_ptr<Outside> outside;
  Game game;
  Newcomer newcomer;
  std::set<std::string> situations;
};

struct Case {
  std::string name;
  std::function<void(Way&)> prepare;
  fs::path from;  // the data folder that it starts with
};

// Every state in which the game can be left: when it is killed, or when it `saves` as it quits.
void AddRestarts(std::vector<Case>& cases, const fs::path& root, uint32_t seed, bool saves) {
  std::set<std::string> states;
  Way way(seed);
  const fs::path folder = way.outside->Folder();
  auto keep = [&] {
    // One case for each distinct save; a state whose text was seen before adds nothing.
    if (!states.insert(SaveLoad::LoadStringLocalData()).second) return;
    const fs::path copy = root / Fmt("left{0}", cases.size());
    std::error_code replaced;  // a file that was written meanwhile
    do fs::copy(folder, copy, fs::copy_options::recursive | fs::copy_options::overwrite_existing, replaced);
    while (replaced == std::errc::no_such_file_or_directory);
    // The next player inherits the moves, so a gift taken before the restart and again after it
    // counts as taken twice in GetsThrough.
    const std::vector<std::string> moves = way.newcomer.moves;
    cases.push_back(
        {Fmt("restart after {0} moves", moves.size()), [moves](Way& next) { next.newcomer.moves = moves; }, copy});
  };
  // A kill can come between two moves, so states are kept while waiting, too. A game that quits
  // saves first, so its copies are made only right after a save.
  if (!saves) way.newcomer.whileWaiting = keep;
  way.newcomer.beforeMove = [&](const std::string&) {
    if (saves) SaveLoad::Instance()->Save();
    keep();
  };
  way.newcomer.Walk();
}

void LoseWaves(Way& way, int first, int last) {
  way.newcomer.whileWaiting = [&way, first, last] {
    // The wave's number is how often the start button was tapped, so with first 2 and last 3 the
    // fights after the second and the third tap are lost.
    const auto wave = std::ranges::count(way.newcomer.moves, "startGameButton");
    const bool fights = GameManager::Initialized() && GameManager::Instance()->IsCombating;
    if (fights && wave >= first && wave <= last) GamePlayUI::Current()->ForceEndwave();
  };
}

// Answers how many disturbances they hold.
int AddDisturbances(std::vector<Case>& cases, uint32_t seed, int steps) {
  constexpr int kLessonWaves = 3, kAllWaves = 99;
  cases.push_back({"back key", [](Way& way) { way.AtEveryStep([&way] { way.game.PressBack(); }); }});
  cases.push_back({"taps beside", [seed](Way& way) {
                     way.AtEveryStep([&way, dice = std::mt19937(seed)]() mutable {
                       // From a fifth of the height to just under seven tenths: with a height of
                       // 1920 that is 384 to 1343.
                       const float x = dice() % Screen::width, y = Screen::height / 5 + dice() % (Screen::height / 2);
                       way.game.TapAt({x, y});
                     });
                   }});
  cases.push_back({"failing server", [](Way&) {
                     setenv("IRONVALE_BACKENDBASEURL", "http://down", /*overwrite=*/1);
                     Use().http = std::make_shared<ServerThatIsDown>();
                   }});
  // Three of the cases, back key, taps beside and failing server, count once for each step.
  const int atEveryStep = 3 * steps;
  for (int wave = 1; wave <= kLessonWaves; wave++)
    for (int last : {wave, wave + 1, kAllWaves})
      cases.push_back({Fmt("waves {0} to {1} lost", wave, last), [=](Way& way) { LoseWaves(way, wave, last); }});
  cases.push_back({"skipped battle", [](Way& way) { way.newcomer.skipsFirstBattle = true; }});
  // With 50 steps this is 150 + 9 + 1 = 160, though only 13 cases were added: nine of lost waves
  // and one skipped battle besides those three.
  return atEveryStep + 3 * kLessonWaves + 1;
}

int CountSteps(uint32_t seed) {
  Way way(seed);
  // Disturbs nothing, but fills `situations` on the way.
  way.AtEveryStep([] {});
  way.newcomer.Walk();
  return static_cast<int>(way.situations.size());
}

bool Play(const Case& one, uint32_t seed) {
  Way way(seed, one.from);
  // Runs after the Way is built, so a case can set its hooks and replace services, and before the
  // first move.
  one.prepare(way);
  const bool through = way.GetsThrough();
  if (!through) std::printf("# first hour, %s: no way on after%s\n", one.name.c_str(), way.newcomer.Trail().c_str());
  return through;
}

}  // namespace

int FirstHour(uint32_t seed) {
  constexpr int kMostSeconds = 600;
  const fs::path root = fs::temp_directory_path() / Fmt("ironvale-first-hour-{0}", getpid());
  fs::create_directories(root);
  std::vector<Case> cases;
  for (bool saves : {false, true}) AddRestarts(cases, root, seed, saves);
  // Taken before the disturbances join, since one such case can stand for many.
  const int restarts = static_cast<int>(cases.size());
  const int disturbances = AddDisturbances(cases, seed, CountSteps(seed));
  const std::vector<int> deadEnds =
      FailingApart(std::ssize(cases), kMostSeconds, [&](int i) { return Play(cases[i], seed); });
  // Only now, as the restart cases copy their data folders from here when they play.
  fs::remove_all(root);
  Print("first_hour_cases", restarts + disturbances, "cases");
  Print("first_hour_dead_ends", deadEnds.size(), "cases");
  return static_cast<int>(deadEnds.size());
}
