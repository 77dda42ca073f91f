// Closes the game at any moment, opens it under wrong clocks, and buys in a store that reports late and twice. What the
// player owns must outlast all that, and must not grow by it; nor may a wrong clock change what later days bring.
#include <algorithm>
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <random>
#include <set>

#include "../Bench.h"
#include "Diary.h"
#include "Soak.h"
#include "data/DateTime.h"
#include "data/Features.h"
#include "data/SaveLoad.h"
#include "engine/core/Log.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "engine/platform/Services.h"
#include "framework/core/Constant.h"
#include "play/Monkey.h"
#include "play/Regulars.h"

using namespace Vastel;

namespace {

// Every number of the save, by its place: "ivt/2" are the gems.
using Holdings = std::map<std::string, double>;

void Collect(const Json& node, const std::string& place, Holdings& all) {
  if (node.is_object() && node.contains("i") && node.contains("a")) {
    all[place.substr(0, place.find('/')) + Fmt("/{0}", node["i"].get<int>())] = node["a"].get<int>();
  } else if (node.is_structured()) {
    for (const auto& [key, inner] : node.items()) Collect(inner, place + "/" + key, all);
  } else if (node.is_number() || node.is_boolean()) {
    all[place] = node.is_boolean() ? node.get<bool>() : node.get<double>();
  }
}

bool IsLoaded() { return SaveLoad::Initialized() && SaveLoad::Instance()->loaded; }

// What another start or the time itself changes: logins count for some missions, lessons go on, energy and idle
// earnings grow, a Monday renews what honor buys, offers come and go, and what was bought under a doubtful date begins.
bool IsOfTime(const std::string& place) {
  constexpr const char* kPlaces[] = {"alm/", "ww/",  "w2te/",    "td/",      "ivt/3/", "ed/",     "fek/",
                                     "hns/", "pof/", "mlc/klc/", "mlc/kle/", "fpc/d/", "avdt/d/", "avdt/y/"};
  return std::ranges::any_of(kPlaces, [&](const char* prefix) { return (place + "/").starts_with(prefix); });
}

// As the game would save it now; nothing without a loaded save.
Holdings WhatIsOwned() {
  Holdings all;
  if (!IsLoaded()) return all;
  for (const Block& block : Block::InWriteOrder()) Collect(block.Owner()->Save2Json(), block.key, all);
  std::erase_if(all, [](const auto& held) { return IsOfTime(held.first); });
  return all;
}

Holdings WhatIsSaved() {
  Holdings all;
  const Json document = Json::parse(SaveLoad::LoadStringLocalData(), nullptr, /*allow_exceptions=*/false);
  for (const auto& [key, block] : document.items()) Collect(block, key, all);
  return all;
}

// In words, each place that differs.
std::vector<std::string> Differences(Holdings before, Holdings after) {
  std::vector<std::string> differences;
  if (before.empty() || after.empty()) return differences;
  before.merge(Holdings(after));  // keeps its own numbers
  for (const auto& [place, amount] : before)
    if (amount != after[place]) differences.push_back(Fmt("{0} was {1} and is {2}", place, amount, after[place]));
  return differences;
}

// Items and raised cards. The points and badges of a day, week or season go with it, a battle that is killed takes its
// progress along, and the team may have been changed a moment ago.
Holdings Goods(Holdings all) {
  std::erase_if(all, [](const auto& held) {
    const std::string& place = held.first;
    const std::set<std::string> ofAPeriod{"ivt/13", "ivt/22", "ivt/24", "ivt/25"};
    const bool isItem = place.starts_with("ivt/") && !ofAPeriod.contains(place);
    const bool isRaised = place.starts_with("c/c/") && (place.ends_with("/lv") || place.ends_with("/r") ||
                                                        place.ends_with("/c") || place.ends_with("/o"));
    return !isItem && !isRaised;
  });
  return all;
}

// Every purchase is paid. The report comes at once or late, and then once more.
class HastyStore : public Store {
 public:
  explicit HastyStore(Diary& diary) : diary_(diary), dice_(diary.seed) {}
  std::string PriceText(const std::string&, const std::string& fallback) override { return fallback; }
  void Buy(const std::string& product, const std::string&, Callback<bool> done) override {
    constexpr float kDelays[] = {0, 0.1f, 1, 5};  // seconds
    After(kDelays[dice_() % std::size(kDelays)], nullptr, [this, product, done] { Report(product, done); });
  }

 private:
  void Report(const std::string& product, const Callback<bool>& done) {
    const Holdings before = WhatIsOwned();
    diary_.Note(product + " is paid");
    done.Try("purchase", true);
    const Holdings after = WhatIsOwned();
    if (before.empty()) return;
    if (Differences(before, after).empty()) diary_.Fault(product + " brings nothing");
    const Holdings saved = WhatIsSaved();
    for (const auto& [place, amount] : after)
      if (!before.contains(place) || before.at(place) != amount)
        if (!saved.contains(place) || saved.at(place) != amount)
          diary_.Fault(Fmt("{0} of {1} is not saved", place, product));
    done.Try("purchase", true);
    for (const std::string& more : Differences(after, WhatIsOwned())) diary_.Fault(product + " is paid twice: " + more);
  }

  Diary& diary_;
  std::mt19937 dice_;
};

// Opens the game, waits at home, asks there and quits.
auto Look(Outside& outside, auto ask) {
  outside.Surround();
  Game game({.window = false});
  game.PlayUntil(IsLoaded);
  game.Play(/*seconds=*/5);
  auto answer = ask();
  World::AppQuit();
  return answer;
}

// Answers in words what was wrong.
std::string SetClocksWrong(Outside& outside, std::mt19937& dice) {
  constexpr int kHours[] = {3, 24, 24 * 5, 24 * 9, 24 * 20, 24 * 40, 24 * 365};
  const bool device = dice() % 3, server = !device || dice() % 2;
  const int hours = kHours[dice() % std::size(kHours)] * (dice() % 3 ? 1 : -1);
  if (device) outside.deviceIsAhead = hours * Constant::HourToSecond;
  if (server) outside.serverIsAhead = hours * Constant::HourToSecond;
  outside.online = server || dice() % 2;
  return Fmt("{0} hours on{1}{2}{3}", hours, device ? " the device" : "", server ? " the server" : "",
             outside.online ? "" : " offline");
}

void SetClocksRight(Outside& outside) {
  outside.deviceIsAhead = outside.serverIsAhead = 0;
  outside.online = true;
}

// What runs on days that follow, and what is taken there.
std::vector<std::string> LiveOn(Outside& outside) {
  std::vector<std::string> days;
  for (int later : {1, 1, 3, 4}) {
    outside.now += later * Constant::DayToSecond;
    days.push_back(Look(outside, [] { return WhatRuns() + "; " + TakeRegulars(); }));
  }
  return days;
}

// Lives those days and takes them back: the game's files and the time are as before.
std::vector<std::string> Foresee(Outside& outside) {
  const std::filesystem::path files = outside.Folder(), kept = outside.Folder() + "-kept";
  const int64_t now = outside.now;
  remove_all(kept);  // of a process that crashed
  copy(files, kept, std::filesystem::copy_options::recursive);
  const std::vector<std::string> days = LiveOn(outside);
  remove_all(files);
  rename(kept, files);
  outside.now = now;
  return days;
}

void Live(Diary& diary) {
  constexpr int kSeconds = 3600;
  std::mt19937 dice(diary.seed);
  const auto store = std::make_shared<HastyStore>(diary);
  Monkey monkey(diary.seed);
  Outside& outside = monkey.outside();
  monkey.onStep = [&diary](const std::string& step) { diary.Note(step); };
  auto today = [&outside] { return DateTime::FromSeconds(outside.now).DayNumber(); };
  int64_t started = 0;  // the day
  monkey.onStart = [&] {
    Use().store = store;
    started = today();
  };
  if (diary.seed & 1) monkey.GetRich();
  while (monkey.Seconds() < kSeconds) {
    monkey.Play(/*seconds=*/60);
    const Holdings left = today() == started ? WhatIsOwned() : Holdings();  // the next start brings the new day's gifts
    monkey.Close();
    const Holdings before = Look(outside, WhatIsOwned);
    for (const std::string& difference : Differences(Goods(left), Goods(before))) diary.Fault("closing: " + difference);

    const std::vector<std::string> right = Foresee(outside);
    const std::string wrong = SetClocksWrong(outside, dice);
    diary.Note(wrong);
    Look(outside, WhatIsOwned);
    SetClocksRight(outside);
    if (dice() % 2)  // else the next start is tomorrow's
      for (const std::string& difference : Differences(before, Look(outside, WhatIsOwned)))
        diary.Fault(wrong + ": " + difference);
    const std::vector<std::string> days = LiveOn(outside);
    for (size_t i = 0; i < days.size(); i++)
      if (days[i] != right[i]) diary.Fault(Fmt("{0}: {1} instead of {2}", wrong, days[i], right[i]));
  }
  diary.seconds = monkey.Seconds();
}

}  // namespace

int Keeping(uint32_t seed) {
  const Diary all = PlayApart({"owner", /*count=*/16, IsAnError, Live}, seed);
  Print("keeping_hours", all.seconds / 3600, "h");
  Print("keeping_faults", all.faults, "faults");
  return all.faults;
}
