/*
 * Plays the game at random from one seeded generator and notices when it gets stuck. Play repeats
 * a round: Start ends the old game and builds a new one, Sit takes random steps, and FindWayHome
 * often follows. Watch hangs on the game's draw hook, so the seconds and the two stuck timers move
 * only while frames run. A reason left in deadEnd_ stops the round, and Play reports it before the
 * next Start clears it.
 */
#include "play/Monkey.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/zones/ConquerorData.h"
#include "engine/ui/Input.h"
#include "framework/core/Constant.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundManager.h"
#include "online/GameURL.h"
#include "play/Player.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/profile/ProfileData.h"
#include "units/UBase.h"

using namespace Vastel;

namespace {

constexpr float kLongestLock = 30, kLongestWave = 600;  // seconds
constexpr int kLongestWayHome = 1500;                   // steps

bool IsFighting() { return GameManager::Initialized() && GameManager::Instance()->IsCombating; }
bool GivesUp(const std::string& path) { return path.ends_with("/quitButton") || path.ends_with("/btnExit"); }

std::string InWords(const std::vector<std::string>& screens) {
  std::string words = Fmt("scene {0}", World::CurrentScene());
  for (const std::string& screen : screens) words += ", " + screen;
  return words;
}

}  // namespace

Monkey::Monkey(uint32_t seed) : dice_(seed), outside_(std::make_shared<Outside>(seed)) {}
// The game goes first, by hand: members declared after game_, such as deadEnd_, would otherwise be
// destroyed before it, while the draw hook still holds this and Watch writes to them.
Monkey::~Monkey() { game_.reset(); }

void Monkey::GetRich() {
  constexpr int kLastThing = 39, kPlenty = 3000, kCoins = 50000000, kGems = 500000;
  Start();
  Player(*game_).ReachHome();
  const Ref<GameRS> all = GameRS::Ins();
  for (ZoneData& zone : all->Conqueror->Zones) {
    zone.highestWave = zone.Waves();
    zone.winMax = 1 + Roll(3);
  }
  all->Conqueror->UZ = static_cast<int>(all->Conqueror->Zones.size()) - 1;
  all->Profile->currentLv = 30 + Roll(70);
  for (const auto& card : all->Cards->cards) {
    if (!card->isOwn && Roll(8) == 0) continue;
    card->SetOwner();
    card->star = Roll(5);
    // Up to three levels below the cap, but not under 0: a cap of 2 and a roll of 3 would give -1.
    card->level = std::max(0, card->MaxCurrent() - Roll(4));
    all->Inv->AddInitialize({{card->uId, Roll(kPlenty)}});
  }
  CardData* star = all->Cards->GetCardRartyOwned(CardRarity::SSR).at(0);
  all->Cards->EquipByTeam(star, all->Cards->equipTeam, /*pos=*/0);
  all->AdvancedTraining->UnlockAssign();
  for (int item : {3, 4, 5, 6, 8, 9, 10, 11, 12, 14, 23}) all->Inv->AddInitialize({{item, kPlenty}});
  for (int chip = 31; chip <= kLastThing; chip++) all->Inv->AddInitialize({{chip, kPlenty}});
  all->Inv->AddInitialize({{1, kCoins}, {2, kGems}});
  SaveNow();
}

void Monkey::TakeOver(const std::string& save) {
  LocalServices(outside_->Folder()).files->Write(GameURL::DataPath, save);
}

void Monkey::Play(double seconds) {
  // The end is tested only between rounds, so it does not cut a sitting short: at 40 s, Play(100)
  // sets the end at 140 s and may run well past it.
  for (const double end = seconds_ + seconds; seconds_ < end;) {
    Start();
    Sit();
    if (Roll(3) > 0) FindWayHome();
    if (!deadEnd_.empty() && onDeadEnd) onDeadEnd(deadEnd_ + " in " + InWords(OpenScreens()));
  }
}

std::string Monkey::Save() const { return SaveLoad::LoadStringLocalData(); }

std::vector<std::string> Monkey::OpenScreens() {
  std::vector<std::string> screens;
  if (!HUDManager::Initialized()) return screens;
  for (const auto& layer : HUDManager::GetHuds())
    for (Frame* frame : layer->activeFrames) screens.push_back(TypeInfo::Find(typeid(*frame))->name);
  return screens;
}

// What a finger can reach now, each at the middle of the first of its visuals that nothing covers.
std::vector<Monkey::Target> Monkey::Targets() {
  std::vector<Target> targets;
  if (!Camera::Main() || !Input::IsOn()) return targets;
  std::vector<Shown> touchable;
  std::ranges::copy_if(WhatIsShown(), std::back_inserter(touchable), &Shown::touchable);
  const Box screen{0, 0, static_cast<float>(Screen::width), static_cast<float>(Screen::height)};
  for (auto it = touchable.begin(); it != touchable.end(); ++it) {
    const auto* target = it->visual->GetInParents<PointerTarget>();
    const Vec2 world = it->pose.Apply(it->visual->Bounds().Center()), at = Camera::Main()->ToScreen(world);
    if (!target || !screen.Contains(at) || !it->clip.Contains(world)) continue;
    auto covers = [world](const Shown& front) {
      return front.clip.Contains(world) && front.visual->Bounds().Contains(front.pose.Undo(world));
    };
    // Only visuals later in the list count as being in front. A touchable label over the middle of
    // its own button hides the button's picture, and the entry then comes from the label.
    if (std::none_of(it + 1, touchable.end(), covers)) targets.push_back({target->object->Path(), at});
  }
  return targets;
}

Vec2 Monkey::Anywhere() {
  const float x = Roll(Screen::width);
  return {x, static_cast<float>(Roll(Screen::height))};
}

void Monkey::Tell(const std::string& step) {
  if (onStep) onStep(Fmt("{0:0.0} s: {1}", seconds_, step));
}

void Monkey::Close() {
  if (!game_) return;
  // A quit lets the game do its AppQuit work, a kill drops it without. A game that has asked to
  // quit is not killed.
  const bool quits = outside_->askedToQuit || Roll(2) == 0;
  Tell(quits ? "quit" : "kill");
  if (quits) World::AppQuit();
  game_.reset();
}

void Monkey::Start() {
  Close();
  LetTimePass();
  Tell("start");
  outside_->Surround();
  game_ = std::make_unique<Game>(Game::Options{.window = false, .height = Roll(2) ? 2400 : 1920});
  Input::ofPlayer = Roll(2) == 0;
  World::onDraw = [this, arrange = World::onDraw] {
    arrange();
    Watch();
  };
  // What the last game left could end the new sitting early: an old reason stops Sit before its
  // first step, and a lock timer already at 31 s would raise a new one if the game starts with
  // input off.
  deadEnd_.clear();
  locked_ = fought_ = 0;
  if (onStart) onStart();
}

void Monkey::Sit() {
  patient_ = Roll(2) == 0;
  for (int steps = 20 + Roll(1000); steps > 0 && deadEnd_.empty() && !outside_->askedToQuit; steps--) Act();
}

void Monkey::Act() {
  const int roll = Roll(100);
  if (roll < 77) {
    TapSomething();
  } else if (roll < 80) {
    TapTwoAtOnce();
  } else if (roll < 85) {
    const Vec2 at = Anywhere();
    Tell(Fmt("tap at {0}, {1}", at.x, at.y));
    game_->TapAt(at);
  } else if (roll < 95) {
    DragSomething();
  } else if (roll < 99) {
    Tell("back key");
    game_->PressBack();
  } else {
    PutAway();
  }
  if (TextInput::Focused()) Input::TypeText(Fmt("Ape{0}", Roll(1000)));
  // Often too short for the screen to come to rest.
  constexpr float kRests[] = {0, 0.06f, 0.06f, 0.15f, 0.4f, 0.4f, 0.8f, 2};
  Wait(kRests[Roll(std::size(kRests))]);
  if (IsFighting() && Time::scale > 0 && Roll(3) == 0) Wait(Roll(20));
}

void Monkey::TapSomething() {
  std::vector<Target> targets = Targets();
  if (patient_) std::erase_if(targets, [](const Target& target) { return GivesUp(target.path); });
  if (targets.empty()) return;
  std::vector<double> weights;
  double best = 0;
  for (const Target& target : targets) {
    const double appeal = memories_[target.path].Appeal();
    best = std::max(best, appeal);
    // Squaring sharpens the preference: with nothing behind them, a target not yet tapped has
    // appeal 1 and one tapped three times 1/4, so the weights are 1 to 1/16 and the fresh one wins
    // 16 times in 17.
    weights.push_back(appeal * appeal);
  }
  constexpr double kFading = 0.7;  // of appeal, with each screen on the way
  // Only now is it known where the last tap led. If the screens changed, its target inherits 0.7
  // of the best appeal found here, so a fresh button is worth 0.7 one screen before it and 0.49
  // two screens before. If they did not, the inheritance is wiped.
  if (tapped_) tapped_->behind = OpenScreens() != tappedIn_ ? best * kFading : 0;
  const Target& target = targets[std::discrete_distribution(weights.begin(), weights.end())(dice_)];
  // The pointer is kept for the next call, which works because a std::map does not move its
  // entries when others are added.
  tapped_ = &memories_[target.path];
  tapped_->taps++;
  tappedIn_ = OpenScreens();
  Tell("tap " + target.path);
  game_->TapAt(target.at);
  // The second tap goes to the same pixel without a new look, so it may land on whatever the first
  // one brought up there.
  if (Roll(10) > 0) return;
  Tell("tap there again");
  Wait(0.1f);
  game_->TapAt(target.at);
}

// The second finger stays down while the first one's tap takes effect.
void Monkey::TapTwoAtOnce() {
  const std::vector<Target> targets = Targets();
  if (targets.empty()) return;
  const Target& held = targets[Roll(targets.size())];
  Tell("hold " + held.path);
  Input::PressAt(held.at, /*id=*/1);
  TapSomething();
  Wait(Roll(8) * 0.1f);
  Input::ReleaseAt(held.at, /*id=*/1);
}

void Monkey::DragSomething() {
  // One random spot to begin with keeps the list from being empty, which Roll needs because it
  // takes a remainder by the size.
  std::vector<Vec2> handles{Anywhere()};
  if (GameSpawn::Initialized() && Camera::Main())
    for (const auto& unit : GameSpawn::Instance()->units)
      handles.push_back(Camera::Main()->ToScreen(unit->object->Position()));
  const Vec2 from = handles[Roll(handles.size())];
  const Vec2 to = Roll(3) == 0 ? handles[Roll(handles.size())] : Anywhere();
  Tell(Fmt("drag from {0:0}, {1:0} to {2:0}, {3:0}", from.x, from.y, to.x, to.y));
  game_->Drag(from, to, 0.1f + Roll(4) * 0.1f);
}

void Monkey::PutAway() {
  Tell("pause");
  World::AppFocus(false);
  World::AppPause(true);
  LetTimePass();
  World::AppPause(false);
  World::AppFocus(true);
}

void Monkey::LetTimePass() {
  // Repeated entries are weights: one roll in four gives no hours and one in four a full day. The
  // longest gap is 35 days.
  constexpr int kHours[] = {0, 0, 0, 1, 5, 13, 24, 24, 24, 72, 24 * 8, 24 * 35};
  const int hours = kHours[Roll(std::size(kHours))];
  if (hours > 0) Tell(Fmt("{0} hours pass", hours));
  outside_->now += hours * Constant::HourToSecond;
}

// On a quick or on a slow phone.
void Monkey::Wait(float seconds) {
  const float frame = Roll(4) == 0 ? 1 / 60.0f : 1 / 15.0f;
  // Only whole frames are run, so a wait can take longer: 0.1 s at 1/15 s a frame is two frames,
  // 0.133 s.
  for (float waited = 0; waited < seconds; waited += frame) game_->Step(frame);
}

// Once a frame.
void Monkey::Watch() {
  const double before = std::exchange(seconds_, seconds_ + Time::realDelta);
  // The clock gets whole seconds, and taking the difference of the truncated totals loses no
  // fraction: 9.98 to 10.02 adds 1, 10.02 to 10.04 adds 0.
  outside_->now += static_cast<int64_t>(seconds_) - static_cast<int64_t>(before);
  locked_ = Input::IsOn() ? 0 : locked_ + Time::realDelta;
  const bool mayLast = !IsFighting() || RM::Instance()->mode == GameMode::Trial;  // its fighters can be immortal
  fought_ = mayLast ? 0 : fought_ + Time::delta;
  if (locked_ > kLongestLock) deadEnd_ = "input is locked for good";
  if (fought_ > kLongestWave) deadEnd_ = "a wave has no end";
}

// A wave that runs is fought out first. The way ends where the next battle can be begun.
void Monkey::FindWayHome() {
  auto reaches = [](const char* name) {
    return std::ranges::any_of(Targets(), [name](const Target& target) { return target.path.ends_with(name); });
  };
  Tell("looks for the way home");
  patient_ = false;
  const bool hasBackKey = Roll(2) == 0;  // not every phone has one
  for (int step = 0; step < kLongestWayHome; step++) {
    if (!deadEnd_.empty() || outside_->askedToQuit) return;
    if (OpenScreens() == std::vector<std::string>{"HomePanel"} && reaches("/playButton") && Time::scale == 1) return;
    // Nine steps in ten give a running wave 10 s, the tenth acts as usual. A wave without an end
    // is caught by Watch after 600 s, and the test at the top of the loop then returns.
    if (fought_ > 0 && Time::scale > 0 && Roll(10) > 0) {
      Wait(10);
    } else if (hasBackKey && Roll(3) == 0) {
      Tell("back key");
      game_->PressBack();
    } else {
      Roll(5) == 0 ? DragSomething() : TapSomething();
    }
    Wait(0.5f);
  }
  deadEnd_ = "there is no way home";
}
