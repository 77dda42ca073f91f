/*
 * Runs the game in an SDL window on the dummy video driver and sends it events for pausing, the
 * keyboard and a lost render device. RunThrough hands one step to each input callback and ends
 * with SDL_QUIT, upon which game->Run() returns. A replacement of clock_gettime lets the last test
 * shift the monotonic clock by weeks.
 */
#include <SDL.h>
#include <sys/syscall.h>
#include <time.h>
#include <unistd.h>

#include "Support.h"
#include "engine/content/Fields.h"
#include "engine/core/World.h"
#include "engine/draw/Visuals.h"
#include "engine/ui/Layout.h"

using namespace engine;

static time_t upFor = 0;  // seconds that the machine seems to be up besides

// Takes the place of the C library's function for this program. It asks the kernel through
// syscall, because calling clock_gettime by name would end up here again. While upFor is 0 the
// time is the true one.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept {
  const long result = syscall(SYS_clock_gettime, clock, time);
  if (clock == CLOCK_MONOTONIC) time->tv_sec += upFor;
  return static_cast<int>(result);
}

namespace {

// Counts how often it is told that the app pauses and resumes.
struct Listener : Component {
  int pauses = 0, resumes = 0;
  void WhenAppPauses() override { pauses++; }
  void WhenAppResumes() override { resumes++; }
};

void Push(uint32_t type) {
  SDL_Event event{};
  event.type = type;
  SDL_PushEvent(&event);
}

}  // namespace

// The real window, on a screen that nobody sees, with the events that a phone sends.
class WindowTest : public EngineTest {
 protected:
  WindowTest() {
    // GoogleTest runs the constructor before SetUp, so the driver's name is in place before SDL
    // opens a window.
    setenv("SDL_VIDEODRIVER", "dummy", /*overwrite=*/1);
    options.window = true;
  }
  void SetUp() override {
    EngineTest::SetUp();
    (new SceneObject("Camera"))->Add<Camera>();
    screen = (new SceneObject("screen"))->Add<ScreenRoot>()->object;
  }
  // Each step comes in a frame of its own, after what the steps before it have brought about.
  void RunThrough(std::vector<std::function<void()>> steps) {
    steps.push_back([] { Push(SDL_QUIT); });
    // The steps are copied into the callback and next lives inside it, so the count lasts from
    // frame to frame. Once all steps are done, further calls do nothing.
    World::onInput = [steps, next = size_t{0}]() mutable {
      if (next < steps.size()) steps[next++]();
    };
    EXPECT_EQ(game->Run(), 0);
  }
  uint32_t MiddlePixel() {
    // SDL numbers its windows from 1, so this is the first one opened.
    SDL_Renderer* renderer = SDL_GetRenderer(SDL_GetWindowFromID(1));
    int width, height;
    SDL_GetRendererOutputSize(renderer, &width, &height);
    const SDL_Rect middle{width / 2, height / 2, 1, 1};
    uint32_t pixel = 0;
    SDL_RenderReadPixels(renderer, &middle, SDL_PIXELFORMAT_ARGB8888, &pixel, sizeof pixel);
    // Drops the alpha byte, so that only the colour is compared.
    return pixel & 0xFFFFFF;
  }

  Ref<SceneObject> screen;
};

TEST_F(WindowTest, ThePauseIsToldBeforeTheEventsAreRead) {
  auto* listener = (new SceneObject("listener"))->Add<Listener>();
  RunThrough({[listener] {
    Push(SDL_APP_WILLENTERBACKGROUND);
    Push(SDL_APP_DIDENTERBACKGROUND);
    // No frame runs between the pushes and this check, so the listener must have been told during
    // SDL_PushEvent itself. Will-enter and did-enter together count as one pause.
    EXPECT_EQ(listener->pauses, 1);
    Push(SDL_APP_DIDENTERFOREGROUND);
    EXPECT_EQ(listener->resumes, 1);
    // Being terminated counts as a pause too.
    Push(SDL_APP_TERMINATING);
    EXPECT_EQ(listener->pauses, 2);
    Push(SDL_APP_DIDENTERFOREGROUND);
  }});
}

TEST_F(WindowTest, TheKeyboardIsOpenWhileAFieldIsInUse) {
  auto* field = (new SceneObject("field"))->Add<TextInput>();
  field->object->SetParent(screen, false);
  field->object->Add<Rect>()->SetSize({500, 100});
  // Returns a step instead of checking at once, so the check happens when its frame comes.
  auto keyboard = [](bool open) { return [open] { EXPECT_EQ(SDL_IsTextInputActive(), open); }; };
  // Each check stands in a later step than the change it looks at. When the keyboard is closed
  // from outside, the field must lose its focus too, and focusing it again must open the keyboard.
  RunThrough({keyboard(false),                //
              [field] { field->Focus(); },    //
              keyboard(true),                 //
              [field] { field->Unfocus(); },  //
              keyboard(false),                //
              [field] { field->Focus(); },    //
              [] { SDL_StopTextInput(); },    // the player puts it away
              [field] { EXPECT_NE(TextInput::Focused(), field); }, [field] { field->Focus(); },  //
              keyboard(true)});
}

TEST_F(WindowTest, PicturesAreMadeAgainWhenTheDeviceHasLostThem) {
  auto* picture = (new SceneObject("picture"))->Add<Image>();
  picture->object->SetParent(screen, false);
  picture->object->Add<Rect>()->SetSize({900, 900});
  picture->sprite = "tile";
  uint32_t shown = 0;
  // The empty steps let frames be drawn before the pixel is read.
  RunThrough({[] {}, [] {},
              [&] {
                shown = MiddlePixel();
                SDL_Renderer* renderer = SDL_GetRenderer(SDL_GetWindowFromID(1));
                SDL_RenderClear(renderer);
                // Shows that the pixel belongs to the picture and that clearing really wiped it;
                // otherwise the last comparison would prove nothing.
                EXPECT_NE(MiddlePixel(), shown);
                Push(SDL_RENDER_DEVICE_RESET);
              },
              [] {}, [&] { EXPECT_EQ(MiddlePixel(), shown); }});
}

TEST_F(WindowTest, AFrameTakesItsTimeOnAMachineThatIsUpForWeeks) {
  constexpr int kFrames = 12;
  // Set before the first reading, or the difference below would itself contain the 30 days. They
  // are 2592000 s, where a float has steps of 0.25 s, far more than one frame.
  upFor = 30 * 24 * 3600;
  const auto began = std::chrono::steady_clock::now();
  RunThrough(std::vector<std::function<void()>>(kFrames, [] {}));
  // 12 frames at 60 a second take at least 200 ms.
  EXPECT_GE(std::chrono::steady_clock::now() - began, std::chrono::milliseconds(1000 * kFrames / 60));
  upFor = 0;
}
