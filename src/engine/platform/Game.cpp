/*
 * Runs the engine in two ways: Run drives frames in real time behind an SDL window, while Step,
 * Play, the taps and the drags move the game by set amounts of time. The constructor hooks input,
 * triggers and drawing into World, and the destructor takes the hooks out before the window goes.
 * SDL events pass through Window, which turns positions into px of the game area for Input; the
 * scripted taps and drags call the same Input functions directly. Pausing comes by a second path,
 * an event watch that SDL calls as an event arrives.
 */
#include "engine/platform/Game.h"

#include <SDL.h>

#include <thread>

#include "engine/core/Log.h"
#include "engine/core/Triggers.h"
#include "engine/core/World.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Services.h"
#include "engine/ui/Input.h"

namespace engine {

namespace {

constexpr float kFrame = 1 / 60.0f;

// The largest area of that shape (width by height) in the middle of the window.
SDL_Rect GameArea(Vec2 window, float shape) {
  // The tighter side decides. A window of 1920x1080 with shape 0.45 gives height min(1080, 4266) =
  // 1080 and width 486, so the area starts at x = (1920 - 486) / 2 = 717 and y = 0.
  const float height = std::min(window.y, window.x / shape);
  const int w = static_cast<int>(std::lround(height * shape)), h = static_cast<int>(std::lround(height));
  return {(static_cast<int>(window.x) - w) / 2, (static_cast<int>(window.y) - h) / 2, w, h};
}

Vec2 MiddleOnScreen(const SceneObject* object) {
  Vec2 middle = object->Position();
  // An object's position need not be its centre, so the bounds of its Rect, or else of its Visual,
  // decide. They are in the object's own coordinates and go through ToWorld first.
  if (Rect* rect = Rect::Of(object)) middle = object->ToWorld(rect->Bounds().Center());
  else if (Visual* visual = object->Get<Visual>()) middle = object->ToWorld(visual->Bounds().Center());
  return Camera::Main()->ToScreen(middle);
}

// Climbs from the object towards the root; running out of parents leaves null, which reads as
// false.
bool IsAtOrBelow(const SceneObject* object, const SceneObject* top) {
  while (object && object != top) object = object->parent();
  return object;
}

// All active objects of a name, or "parent/name".
void CollectNamed(const SceneObject* in, std::string_view name, std::vector<const SceneObject*>& found) {
  // Returning before the children leaves out everything below an inactive object, even children
  // that are active themselves.
  if (!in->activeSelf()) return;
  size_t slash = name.rfind('/');
  std::string_view own = slash == name.npos ? name : name.substr(slash + 1);
  bool fits = in->name == own;
  // For "Shop/Buy" the object must be called "Buy" and its direct parent "Shop". The split is at
  // the last slash, so just one level of parent is compared.
  if (fits && slash != name.npos) fits = in->parent() && in->parent()->name == name.substr(0, slash);
  if (fits) found.push_back(in);
  for (const SceneObject* child : in->children()) CollectNamed(child, name, found);
}

// Whoever starts it by a click sees no log.
bool Refuse(const std::string& why) {
  LogError("{0}", why);
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Ironvale", why.c_str(), nullptr);
  return false;
}

// The content is checked first, so a start from the wrong folder claims nothing.
bool MayStart() {
  if (!Assets::Exists("Scenes/Index"))
    return Refuse(Fmt("There is no game in {0}/. Start it from the folder that holds it.", Assets::Folder()));
  return Use().files->Claim() || Refuse("The game is already running.");
}

}  // namespace

// The window, and what the player does with it.
class Game::Window {
 public:
  Window(int width, int height) {
    // Otherwise SDL makes mouse events out of touches and the reverse, and one tap would reach
    // Input twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) {
      LogError("there is no screen to play on: {0}", SDL_GetError());
      return;
    }
    SDL_StopTextInput();  // a desktop begins with it
    SDL_AddEventWatch(Watch, this);
    SDL_Rect desktop{0, 0, width, height};
    // If SDL can't tell the usable bounds, the size asked for stays in place, and the scale below
    // comes to (2400 - 60) / 2400 = 0.975 for a height of 2400.
    SDL_GetDisplayUsableBounds(0, &desktop);
    const int kTitleBar = 60;
    // Shrinks both sides alike and doesn't enlarge. With 1040 usable px and 2400 asked for, the
    // scale is 980 / 2400 = 0.408, and 1080x2400 becomes 441x980.
    float scale = std::min(1.0f, static_cast<float>(desktop.h - kTitleBar) / height);
    window_ = SDL_CreateWindow("Ironvale", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, std::lround(width * scale),
                               std::lround(height * scale), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    SDL_Renderer* renderer = SDL_CreateRenderer(window_, -1, SDL_RENDERER_PRESENTVSYNC);
    if (!renderer) {
      LogError("the window cannot be drawn on: {0}", SDL_GetError());
      return;
    }
    painter_ = std::make_unique<Painter>(renderer);
    if (SDL_DisplayMode mode; !SDL_GetCurrentDisplayMode(0, &mode)) Screen::refreshRate = mode.refresh_rate;
    constexpr float kNarrowest = 9 / 20.0f, kWidest = 9 / 16.0f;
    // Width by height, from 0.45 to 0.5625. A window of 3:4 would be 0.75 and is held to 0.5625,
    // which leaves bars at its sides.
    shape_ = std::clamp(painter_->OutputSize().x / painter_->OutputSize().y, kNarrowest, kWidest);
    FitScreen();
  }

  ~Window() {
    // The watch goes first, since it holds a bare pointer to this object. The painter goes before
    // the window that its renderer was made for.
    SDL_DelEventWatch(Watch, this);
    painter_.reset();
    if (window_) SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  // A constructor that gave up early has made no painter, so a failed window counts as closed and
  // Run ends at once.
  bool IsOpen() const { return painter_ && !quit_; }
  bool IsPaused() const { return paused_; }

  void Draw() {
    constexpr double kWithoutFocus = 0.1;  // seconds between frames
    // Leaves before exposed_ is cleared, so a full redraw that is due is put off and not lost.
    if (!focused_ && Time::real - drawnAt_ < kWithoutFocus) return;
    drawnAt_ = Time::real;
    // A full frame is drawn once after exposure; otherwise the painter draws changes, and without
    // any the window keeps its last picture.
    if (std::exchange(exposed_, false)) painter_->DrawFrame();
    else if (!painter_->DrawChanges()) return;
    painter_->Present(area_);
  }

  // Passes on what happened since the last frame; a paused game waits here for the next thing to happen.
  void HandleEvents() {
    SDL_Event event;
    // Blocks instead of spinning while paused. The event that ends the pause also ends the wait,
    // for Watch has seen it by then.
    if (paused_ && SDL_WaitEvent(&event)) Handle(event);
    while (SDL_PollEvent(&event)) Handle(event);
    // After the events, so that a field focused or left by them is dealt with in the same round.
    ShowKeyboard();
  }

 private:
  void FitScreen() {
    area_ = GameArea(painter_->OutputSize(), shape_);
    exposed_ = true;
    // A window shrunk to nothing still counts as 1 px, so that nobody divides by a size of zero.
    Screen::width = std::max(1, area_.w);
    Screen::height = std::max(1, area_.h);
  }

  // From parts of the window to px of the game.
  Vec2 InGame(float x, float y) const {
    // Takes fractions of the window from 0 to 1, as SDL reports fingers. With 1920 px across and
    // the area at 717, x = 0.5 becomes 960 - 717 = 243, the middle of 486. Positions in the bars
    // come out negative or beyond the Screen size.
    Vec2 px = painter_->OutputSize();
    return {x * px.x - area_.x, y * px.y - area_.y};
  }
  Vec2 Mouse(int x, int y) const {
    int width, height;
    // Mouse positions are in window units, which differ from px on a high-density screen. Dividing
    // by the window's size in the same units makes them fractions.
    SDL_GetWindowSize(window_, &width, &height);
    return InGame(static_cast<float>(x) / width, static_cast<float>(y) / height);
  }

  // Sees an event as it arrives: a phone may stop the game before it comes to read its events, and it has to save.
  static int Watch(void* window, SDL_Event* event) {
    auto* self = static_cast<Window*>(window);
    const bool isOfWindow = event->type == SDL_WINDOWEVENT;
    if (event->type == SDL_APP_WILLENTERBACKGROUND || event->type == SDL_APP_TERMINATING) self->SetPaused(true);
    if (event->type == SDL_APP_DIDENTERFOREGROUND) self->SetPaused(false);
    if (isOfWindow && event->window.event == SDL_WINDOWEVENT_MINIMIZED) self->SetPaused(true);
    if (isOfWindow && event->window.event == SDL_WINDOWEVENT_RESTORED) self->SetPaused(false);
    return 0;  // not asked for
  }

  // For as long as a text field is in use. Whoever puts the keyboard away leaves the field.
  void ShowKeyboard() {
    // The keyboard was asked for earlier but SDL reports it gone, so the player closed it. This
    // has to come before the focus is read below, or the keyboard would stay wanted.
    if (keyboard_ && !SDL_IsTextInputActive() && TextInput::Focused()) TextInput::Focused()->Unfocus();
    const bool wanted = TextInput::Focused();
    if (std::exchange(keyboard_, wanted) == wanted) return;
    if (!wanted) return SDL_StopTextInput();
    const SceneObject* field = TextInput::Focused()->object;
    const Box box = Rect::Of(field)->Bounds();
    const Vec2 foot = Camera::Main()->ToScreen(field->ToWorld({box.x, box.y}));
    // Adding the corner of the area undoes what InGame subtracts. SDL uses this spot to keep the
    // field clear of the on-screen keyboard.
    const SDL_Rect uncovered{area_.x + static_cast<int>(foot.x), area_.y + static_cast<int>(foot.y), 1, 1};
    SDL_SetTextInputRect(&uncovered);
    SDL_StartTextInput();
  }

  void Handle(const SDL_Event& event) {
    switch (event.type) {
      case SDL_QUIT: quit_ = true; break;
      case SDL_WINDOWEVENT: HandleWindow(event.window.event); break;
      case SDL_RENDER_TARGETS_RESET:
      case SDL_RENDER_DEVICE_RESET:
        // After a reset the textures may have lost their contents, so they are dropped and the
        // whole frame is drawn anew.
        painter_->ForgetTextures();
        exposed_ = true;
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Input::PressAt(Mouse(event.button.x, event.button.y));
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Input::ReleaseAt(Mouse(event.button.x, event.button.y));
        break;
      case SDL_MOUSEMOTION:
        // Movement without the left button held is not passed on.
        if (event.motion.state & SDL_BUTTON_LMASK) Input::MoveTo(Mouse(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEWHEEL: Wheel(event.wheel); break;
      case SDL_FINGERDOWN: Input::PressAt(InGame(event.tfinger.x, event.tfinger.y), FingerOf(event)); break;
      case SDL_FINGERMOTION: Input::MoveTo(InGame(event.tfinger.x, event.tfinger.y), FingerOf(event)); break;
      case SDL_FINGERUP:
        Input::ReleaseAt(InGame(event.tfinger.x, event.tfinger.y), FingerOf(event));
        // Freed after the release, which still needs the finger's number.
        fingers_[FingerOf(event)] = kNoFinger;
        break;
      case SDL_TEXTINPUT: Input::TypeText(event.text.text); break;
      case SDL_KEYDOWN: HandleKey(event.key.keysym.sym); break;
      default: break;
    }
  }

  void HandleWindow(uint8_t event) {
    switch (event) {
      case SDL_WINDOWEVENT_SIZE_CHANGED: FitScreen(); break;
      case SDL_WINDOWEVENT_EXPOSED: exposed_ = true; break;
      case SDL_WINDOWEVENT_FOCUS_LOST: World::AppFocus(focused_ = false); break;
      case SDL_WINDOWEVENT_FOCUS_GAINED: World::AppFocus(focused_ = true); break;
      default: break;
    }
  }

  void Wheel(const SDL_MouseWheelEvent& wheel) {
    constexpr float kSpeed = 900;  // design px a second, for each notch
    // Climbs from whatever is under the mouse to the nearest ScrollView that takes a drag along y,
    // so a list that doesn't leaves the wheel to one around it. Half a notch on a fine wheel gives
    // half the speed, 450.
    PointerTarget* target = Input::IsOn() ? Input::TargetAt(Mouse(wheel.mouseX, wheel.mouseY)) : nullptr;
    for (SceneObject* above = target ? target->object : nullptr; above; above = above->parent())
      if (auto* view = above->Get<ScrollView>(); view && view->TakesDrag({0, 1}))
        return view->Flick({0, -kSpeed * wheel.preciseY});
  }

  void HandleKey(SDL_Keycode key) {
    if (key == SDLK_ESCAPE || key == SDLK_AC_BACK) Input::PressBack();
    if (key == SDLK_BACKSPACE) Input::EraseText();
    // SDL sends no text event for Return, so the line break is typed here.
    if (key == SDLK_RETURN) Input::TypeText("\n");
  }

  void SetPaused(bool paused) {
    // A phone or desktop may report the same state through more than one event; World hears of
    // changes only.
    if (paused_ == paused) return;
    paused_ = paused;
    World::AppPause(paused);
  }

  // A finger keeps the lowest number that was free when it came down.
  int FingerOf(const SDL_Event& event) {
    // Looks for the finger itself, then a free slot, then adds one. Fingers 7 and 9 get 0 and 1;
    // when 7 lifts and 12 comes down, 12 gets 0 while 9 keeps 1.
    auto found = std::find(fingers_.begin(), fingers_.end(), event.tfinger.fingerId);
    if (found == fingers_.end()) found = std::find(fingers_.begin(), fingers_.end(), kNoFinger);
    if (found == fingers_.end()) found = fingers_.insert(found, kNoFinger);
    *found = event.tfinger.fingerId;
    return static_cast<int>(found - fingers_.begin());
  }

  SDL_Window* window_ = nullptr;
  std::unique_ptr<Painter> painter_;
  float shape_ = 1;  // of the game, kept from the start: a battle fits its camera once
  SDL_Rect area_{};  // px
  double drawnAt_ = 0;
  static constexpr SDL_FingerID kNoFinger = -1;
  std::vector<SDL_FingerID> fingers_;
  bool quit_ = false, paused_ = false, focused_ = true;
  bool keyboard_ = false;  // letters are asked for
  bool exposed_ = true;    // what the window showed is gone
};

Game::Game(const Options& options) {
  Assets::SetFolder(options.content);
  // Services put in place beforehand are kept, and a set clock is the sign of them.
  if (!Use().clock) Use() = LocalServices(options.data);
  Screen::width = options.width;
  Screen::height = options.height;
  World::onInput = Input::Deliver;
  Input::ofPlayer = options.window;
  World::onSteps = Triggers::Step;
  // Holds this Game by pointer, so the destructor has to unhook it. Without a window the layout is
  // still arranged.
  World::onDraw = [this] {
    Arranger::ArrangeAll();
    if (window_) window_->Draw();
  };
  // Leaves window_ empty, which makes Run answer 1.
  if (options.window && !MayStart()) return;
  // Before the scene is loaded, so that the scene meets the real Screen size and not the one asked
  // for.
  if (options.window) window_ = std::make_unique<Window>(options.width, options.height);
  if (options.firstScene >= 0) World::Load(options.firstScene);
}

Game::~Game() {
  // The world goes first, while hooks, window and services are still there for objects that use
  // them on their way out.
  World::Clear();
  World::onInput = World::onSteps = World::onDraw = nullptr;
  Use() = {};  // waits a moment for what is still on its way to the server
}

int Game::Run() {
  if (!window_ || !window_->IsOpen()) return 1;
  using Clock = std::chrono::steady_clock;
  auto last = Clock::now();
  while (window_->IsOpen()) {
    window_->HandleEvents();
    if (window_->IsPaused()) {
      last = Clock::now();
      continue;
    }
    auto now = Clock::now();
    World::Frame(std::chrono::duration<float>(now - last).count());
    last = now;
    // Where the screen does not set the pace, a frame takes its time all the same. In whole numbers, for a float is
    // too coarse for the time since the machine was started.
    std::this_thread::sleep_until(now + Clock::duration(std::chrono::seconds(1)) / Screen::targetFrameRate);
  }
  World::AppQuit();
  return 0;
}

void Game::Step(float seconds) { World::Frame(seconds); }

void Game::Play(float seconds) {
  // The half frame absorbs rounding in the sum: 0.05 s gives steps at 0, 1/60 and 2/60, and a t
  // just short of 0.05 adds no fourth.
  for (float t = 0; t < seconds - kFrame / 2; t += kFrame) Step();
}

// The press gets two frames and the release one more, so both states are played through before
// this returns.
void Game::TapAt(Vec2 screen) {
  Input::PressAt(screen);
  Step();
  Step();
  Input::ReleaseAt(screen);
  Step();
}

void Game::TapWorld(Vec2 world) { TapAt(Camera::Main()->ToScreen(world)); }

bool Game::Tap(std::string_view name) {
  if (!Camera::Main()) return false;
  std::vector<const SceneObject*> named;
  for (auto& scene : World::scenes())
    for (const SceneObject* root : scene->roots) CollectNamed(root, name, named);
  for (const SceneObject* object : named) {
    Vec2 middle = MiddleOnScreen(object);
    PointerTarget* target = Input::TargetAt(middle);
    // The touch may land on something inside the named object, such as a button in a named panel,
    // or on something around it, such as the button that a named label belongs to. Anything else
    // covers it, and the next object of the name is tried.
    if (!target || !(IsAtOrBelow(target->object, object) || IsAtOrBelow(object, target->object))) continue;
    TapAt(middle);
    return true;
  }
  return false;
}

void Game::Drag(Vec2 fromScreen, Vec2 toScreen, float seconds) {
  Input::PressAt(fromScreen);
  Step();
  for (float t = 0; t < seconds; t += kFrame) {
    // Aims at the end of the coming frame: in 0.3 s the first move covers 1/18 of the way, and the
    // cap stops rounding from overshooting. With zero seconds the loop is skipped, so nothing is
    // divided by zero.
    Input::MoveTo(Lerp(fromScreen, toScreen, std::min(1.0f, (t + kFrame) / seconds)));
    Step();
  }
  Input::ReleaseAt(toScreen);
  Step();
}

void Game::DragWorld(Vec2 from, Vec2 to, float seconds) {
  // Both points are converted before the first frame, so a camera that moves during the drag
  // doesn't shift its end.
  Drag(Camera::Main()->ToScreen(from), Camera::Main()->ToScreen(to), seconds);
}

void Game::PressBack() {
  Input::PressBack();
  Step();
}

void Game::SavePicture(const std::string& pngFile) {
  if (!picture_) picture_ = std::make_unique<Painter>(Screen::width, Screen::height);
  // No frame runs here, so the layout is brought up to date first, as it is before the window is
  // drawn.
  Arranger::ArrangeAll();
  picture_->DrawFrame();
  picture_->Save(pngFile);
}

}  // namespace engine
