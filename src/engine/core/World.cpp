/*
 * Drives the game frame by frame and owns the scenes, the list of waiting loads and the queue of
 * calls from other threads. World::Frame sets the clocks first, then runs hooks, tweens and
 * routines, and leaves destruction, scene changes and the freeing of memory to its end, so that
 * pointers used by the hooks outlast them. Components reach the hook lists through StartComponent
 * and MarkRunning, which set one bit per component; RunHooks walks these bits. Clear takes
 * everything down and sets up the first two scenes again.
 */
#include "engine/core/World.h"

#include <algorithm>
#include <bit>
#include <mutex>

#include "engine/content/Template.h"
#include "engine/core/Life.h"
#include "engine/core/Log.h"

namespace engine {

HookList Life::frames, Life::steps;
std::vector<Ref<Component>> Life::toStart;
std::vector<Ref<SceneObject>> Life::toDestroy;
std::vector<Entity*> Life::buried;
Scene* Life::current = nullptr;
Scene* Life::lasting = nullptr;

namespace {

constexpr float kLongestFrame = 0.1f;  // seconds; a stall never fires more than this of timers at once

std::vector<std::unique_ptr<Scene>> scenes;  // the first one holds what survives the loading of scenes
struct Pending {
  std::shared_ptr<SceneLoad> load;
  long since;
};
std::vector<Pending> loads;
// Scaled time that no fixed step has used yet; it carries over to the next frame.
float stepRest = 0;

std::mutex queueLock;
std::vector<std::function<void()>> queue;

// Made on first use and never deleted, so static objects elsewhere can register calls whatever the
// order of their construction.
std::vector<std::function<void()>>& ClearCalls() {
  static auto* calls = new std::vector<std::function<void()>>;
  return *calls;
}

// The two scenes that always exist: one for lasting objects and, until something is loaded, an empty one.
struct FirstScenes {
  FirstScenes() { Make(); }
  static void Make() {
    scenes.push_back(std::make_unique<Scene>(Scene{"Lasting"}));
    scenes.push_back(std::make_unique<Scene>(Scene{"Empty"}));
    Life::lasting = scenes[0].get();
    Life::current = scenes[1].get();
  }
} firstScenes;

// Goes by index and reads the size anew, so components that a start hook adds to the list are
// started in the same pass.
void RunStartHooks() {
  for (size_t i = 0; i < Life::toStart.size(); i++) {
    Component* c = Life::toStart[i];
    if (c) Life::StartComponent(c);
  }
  Life::toStart.clear();
}

// The calls are swapped out under the lock and run without it. A call may therefore use
// World::Queue without a deadlock; what it adds waits for the next frame.
void RunQueue() {
  std::vector<std::function<void()>> calls;
  {
    std::lock_guard lock(queueLock);
    calls.swap(queue);
  }
  for (auto& call : calls) {
    try {
      call();
    } catch (...) {
      ReportFailure("queued call", nullptr);
    }
  }
}

void DestroyPending() {
  for (size_t i = 0; i < Life::toDestroy.size(); i++)
    if (SceneObject* object = Life::toDestroy[i]) object->DestroyNow();
  Life::toDestroy.clear();
}

void EmptyScene(Scene* scene) {
  while (!scene->roots.empty()) scene->roots.front()->DestroyNow();
}

// When the current scene goes, the oldest one after the lasting scene takes its place, or null if
// none is left.
void RemoveScene(Scene* scene) {
  EmptyScene(scene);
  std::erase_if(scenes, [scene](auto& s) { return s.get() == scene; });
  if (Life::current == scene) Life::current = scenes.size() > 1 ? scenes[1].get() : nullptr;
}

// A load that is not additive first removes all scenes but the lasting one, which leaves `current`
// null for the new scene. An additive one leaves `current` alone if it is set. The scene is listed
// before it is built, so FindScene already finds it meanwhile.
void Activate(const SceneLoad& load) {
  auto scene = std::make_unique<Scene>(Scene{Template::SceneName(load.index), load.index});
  Scene* added = scene.get();
  if (!load.additive)
    while (scenes.size() > 1) RemoveScene(scenes[1].get());
  scenes.push_back(std::move(scene));
  if (!Life::current) Life::current = added;
  Template::BuildScene(*added);
}

// A load becomes ready one frame after it was asked for and is carried out in a later one, when it may.
void CarryOutLoads() {
  // Asked for in frame 10, a load is skipped in 10, becomes ready in 11 and is activated in 12 at
  // the earliest. One that may not activate yet doesn't hold up those behind it.
  for (size_t i = 0; i < loads.size(); i++) {
    auto load = loads[i].load;
    if (loads[i].since >= Time::frame) continue;
    if (!load->ready) {
      load->ready = true;
      continue;
    }
    if (!load->allowActivation) continue;
    loads.erase(loads.begin() + i);
    // Cleared before Activate, so that loads asked for while the scene is built are kept.
    if (!load->additive) loads.clear();
    Activate(*load);
    load->done = true;
    return;
  }
}

}  // namespace

void Life::StartComponent(Component* c) {
  if (!c->live_ || c->started_) return;
  // Set before the hook, so that a nested call can't start the component twice. The bits are
  // marked after it, since the hook may change `live_`.
  c->started_ = true;
  Guard("started", c, [c] { c->WhenStarted(); });
  MarkRunning(c);
}

void Life::MarkRunning(Component* c) {
  c->runs_ = c->live_ && c->started_;
  frames.Mark(c->frameSlot_, c->runs_);
  steps.Mark(c->stepSlot_, c->runs_);
}

// Closes the gaps and keeps the order. Slots count from 1: A, null, B becomes A in slot 1 and B in
// slot 2. Items move here, so it must not run while RunHooks walks the list.
void Life::DropEnded(HookList& list, uint32_t Component::*slot) {
  if (list.gaps == 0) return;
  std::fill(list.running.begin(), list.running.end(), 0);
  size_t to = 0;
  for (Component* c : list.items) {
    if (!c) continue;
    list.items[to++] = c;
    c->*slot = static_cast<uint32_t>(to);
    list.Mark(c->*slot, c->runs_);
  }
  list.items.resize(to);
  list.gaps = 0;
}

// A hook may switch others on and off, so the bits are read anew after each.
template <void (Component::*hook)()>
void Life::RunHooks(HookList& list, const char* name) {
  for (size_t word = 0; word < list.running.size(); word++) {
    uint64_t ahead = ~uint64_t{0};  // the bits that are still to come
    while (const uint64_t bits = list.running[word] & ahead) {
      const int bit = std::countr_zero(bits);
      // After bit 3 this leaves bits 4 to 63, after bit 63 nothing. A hook switched on further
      // ahead still runs in this pass, one further back waits for the next.
      ahead = ~uint64_t{1} << bit;
      const size_t index = word * 64 + bit;
      try {
        (list.items[index]->*hook)();
      } catch (...) {
        ReportFailure(name, list.items[index]);
      }
    }
  }
}

void Life::FreeBuried() {
  DropEnded(frames, &Component::frameSlot_);
  DropEnded(steps, &Component::stepSlot_);
  for (size_t i = 0; i < buried.size(); i++) delete buried[i];
  buried.clear();
}

std::shared_ptr<SceneLoad> World::Load(int index, bool additive, bool allowActivation) {
  auto load = std::make_shared<SceneLoad>(SceneLoad{index, additive, false, allowActivation});
  loads.push_back({load, Time::frame});
  return load;
}

// Already ready and dated one frame back, it passes both checks in CarryOutLoads at the next
// chance.
void World::LoadNow(int index) {
  loads.clear();
  auto load = std::make_shared<SceneLoad>(SceneLoad{index});
  load->ready = true;
  loads.push_back({load, Time::frame - 1});
}

void World::Unload(std::string_view name) {
  if (Scene* scene = FindScene(name)) RemoveScene(scene);
  else LogWarning("scene {0} can't be unloaded: it is not there", name);
}

int World::CurrentScene() { return Life::current ? Life::current->index : -1; }

Scene* World::FindScene(std::string_view name) {
  for (auto& scene : engine::scenes)
    if (scene->name == name) return scene.get();
  return nullptr;
}

const std::vector<std::unique_ptr<Scene>>& World::scenes() { return engine::scenes; }

// Walks the root lists themselves, so `visit` must not add or remove roots.
void World::VisitRoots(const std::function<bool(SceneObject*)>& visit) {
  for (auto& scene : engine::scenes)
    for (SceneObject* root : scene->roots)
      if (visit(root)) return;
}

SceneObject* World::Find(std::string_view name) {
  SceneObject* found = nullptr;
  // Depth first, a parent before its children. An inactive object hides its whole subtree.
  auto search = [&](auto& self, SceneObject* o) -> bool {
    if (!o->IsActive()) return false;
    if (o->name == name) return found = o, true;
    for (SceneObject* child : o->children())
      if (self(self, child)) return true;
    return false;
  };
  VisitRoots([&](SceneObject* root) { return search(search, root); });
  return found;
}

void World::Queue(std::function<void()> call) {
  std::lock_guard lock(queueLock);
  queue.push_back(std::move(call));
}

void World::Frame(float realSeconds) {
  Time::frame++;
  Time::realDelta = std::min(realSeconds, kLongestFrame);
  Time::delta = Time::realDelta * Time::scale;
  Time::now += Time::delta;
  Time::real += Time::realDelta;

  RunStartHooks();
  if (onInput) onInput();
  RunQueue();
  // With a step of 0.02, a rest of 0.05 gives two steps and leaves 0.01. At time scale 0 no time
  // is added, yet the frame hooks below still run.
  for (stepRest += Time::delta; stepRest >= Time::kStep; stepRest -= Time::kStep) {
    Life::RunHooks<&Component::EachStep>(Life::steps, "step");
    if (onSteps) onSteps();
  }
  Life::RunHooks<&Component::EachFrame>(Life::frames, "frame");
  Life::RunTweens();
  Life::RunRoutines(/*frameEnd=*/false);
  if (onDraw) onDraw();
  Life::RunRoutines(/*frameEnd=*/true);
  DestroyPending();
  CarryOutLoads();
  // Last, so that what destruction and scene changes have buried is freed in the same frame.
  Life::FreeBuried();
}

static void TellAll(void (Component::*hook)(), const char* name) {
  // Collected as Refs before the first hook runs, because a hook may destroy components or change
  // the root lists.
  std::vector<Ref<Component>> all;
  for (auto& scene : scenes)
    for (SceneObject* root : scene->roots) {
      std::vector<Component*> found;
      root->CollectInChildren(found);
      all.insert(all.end(), found.begin(), found.end());
    }
  for (auto& component : all)
    if (component && component->object->IsActive()) Guard(name, component, [&] { (component.get()->*hook)(); });
}

void World::AppPause(bool paused) {
  TellAll(paused ? &Component::WhenAppPauses : &Component::WhenAppResumes, paused ? "pause" : "resume");
}
void World::AppFocus(bool focused) {
  if (!focused) TellAll(&Component::WhenAppLosesFocus, "focus");
}
void World::AppQuit() { TellAll(&Component::WhenAppQuits, "quit"); }

void World::AtClear(std::function<void()> call) { ClearCalls().push_back(std::move(call)); }

void World::Clear() {
  loads.clear();
  Life::ClearTweens();
  // Backwards, so the lasting objects go last. Tweens are cleared once more afterwards, as the
  // destruction of objects may have started new ones.
  for (size_t i = engine::scenes.size(); i-- > 0;) EmptyScene(engine::scenes[i].get());
  Life::ClearRoutines();
  Life::ClearTweens();
  for (auto& call : ClearCalls()) call();
  Life::toStart.clear();
  Life::toDestroy.clear();
  Life::FreeBuried();
  engine::scenes.clear();
  FirstScenes::Make();
  {
    std::lock_guard lock(queueLock);
    queue.clear();
  }
  Time::scale = 1;
  Time::now = Time::real = 0;
  Time::frame = 0;
  Time::delta = Time::realDelta = stepRest = 0;
}

}  // namespace engine
