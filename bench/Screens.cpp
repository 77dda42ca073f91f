// How long a screen keeps a rich player waiting when it opens for the first time after a start. A monkey finds them.
#include <algorithm>
#include <ctime>
#include <map>
#include <set>

#include "Bench.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Input.h"
#include "play/Monkey.h"
#include "play/Player.h"

using namespace engine;

namespace {

constexpr int kWidth = 486, kHeight = 1080;  // px: a desktop's window
constexpr size_t kSamples = 3;               // of one screen
constexpr int kLongestEntrance = 12;         // frames
constexpr int kSeconds = 5400;               // of the game

double ThreadMilliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

// Times the frame in which a screen opens, with its drawing. A screen that fades in has its pictures made a little
// later, so the slowest frame of its entrance counts.
class Stopwatch {
 public:
  std::map<std::string, std::vector<double>> samples;  // ms

  // At each start of the game.
  void Attach() {
    Screen::width = kWidth;
    Screen::height = kHeight;
    painter_ = std::make_unique<Painter>(SDL_CreateSoftwareRenderer(window_.get()));
    opened_ = {"HomePanel"};  // it comes with the start
    drawn_.clear();
    framesLeft_ = 0;
    World::onInput = [this, deliver = World::onInput] {
      frameBegan_ = ThreadMilliseconds();
      deliver();
    };
    World::onDraw = [this, arrange = World::onDraw] {
      arrange();
      EndFrame();
    };
  }

  // What the player saw before has its pictures already.
  void DrawWhatIsOpen() {
    if (!painter_ || !Camera::Main() || framesLeft_ > 0 || !Input::IsOn()) return;
    const std::vector<std::string> open = Monkey::OpenScreens();
    if (!open.empty() && drawn_.insert(open.back()).second) Draw();
  }

 private:
  void Draw() { painter_->DrawFrame(); }

  void EndFrame() {
    for (const std::string& screen : Monkey::OpenScreens()) {
      if (!opened_.insert(screen).second || samples[screen].size() == kSamples) continue;
      timed_ = screen;
      samples[screen].push_back(0);
      framesLeft_ = kLongestEntrance;
    }
    if (framesLeft_ == 0) return;
    Draw();
    samples[timed_].back() = std::max(samples[timed_].back(), ThreadMilliseconds() - frameBegan_);
    framesLeft_ = Input::IsOn() ? 0 : framesLeft_ - 1;
  }

  // Painted as a window is, where what grows is not made anew in each size.
  std::unique_ptr<SDL_Surface, SdlDeleter> window_{
      SDL_CreateRGBSurfaceWithFormat(0, kWidth, kHeight, 32, SDL_PIXELFORMAT_ARGB8888)};
  std::unique_ptr<Painter> painter_;
  std::set<std::string> opened_, drawn_;  // since the start
  std::string timed_;
  int framesLeft_ = 0;
  double frameBegan_ = 0;
};

}  // namespace

void BenchScreens() {
  setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1);
  Stopwatch stopwatch;
  Monkey monkey(1);
  monkey.GetRich();
  monkey.onStart = [&stopwatch] { stopwatch.Attach(); };
  monkey.onStep = [&stopwatch](const std::string&) { stopwatch.DrawWhatIsOpen(); };
  monkey.Play(kSeconds);
  unsetenv("IRONVALE_DEVELOPER");

  double slowest = 0;
  for (auto& [screen, times] : stopwatch.samples) {
    std::ranges::sort(times);
    const double median = times[(times.size() - 1) / 2];
    LogInfo("{0} opens in {1:0.0} ms", screen, median);
    slowest = std::max(slowest, median);
  }
  Print("screens_opened", stopwatch.samples.size(), "screens");
  Print("slowest_screen_ms", slowest, "ms");
}

// A frame of screens that stand still but for a hand, and for the rays behind the shop's hero. To be compared with a
// battle's: the processor draws them, too.
void BenchStillScreens() {
  const auto outside = std::make_shared<Outside>(1);
  outside->Surround();
  Game game({.window = false, .width = kWidth, .height = kHeight});
  Player(game).ReachHome();
  Vastel::GameRS::Ins()->Tut->NumberPlayTime = 1;  // whom a hand shows the way back
  Painter painter(kWidth, kHeight);
  auto frame = [&] {
    game.Step();
    painter.DrawChanges();
  };
  for (const auto& [tab, name] : {std::pair{"tabCards", "cards_drawn_ms"}, {"tabShop", "shop_drawn_ms"}}) {
    game.Tap(tab);
    game.Play(/*seconds=*/3);
    Print(name, Median(9, 30, frame) / 1000, "ms");
  }
}
