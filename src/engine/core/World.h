#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Time.h"

namespace engine {

// A loaded scene: the objects without a parent that came with it.
struct Scene {
  std::string name;
  int index = -1;
  std::vector<SceneObject*> roots;
};

// A scene on its way. Nothing of it exists until it may activate.
struct SceneLoad {
  int index = -1;
  bool additive = false;
  bool ready = false;  // loaded, waits for `allowActivation`
  bool allowActivation = true;
  bool done = false;  // its objects exist and were created
};

// Everything that lives, and the order in which it does: a frame runs start hooks, input, calls from other threads,
// fixed steps, frame hooks, tweens and delayed calls, routines, layout and drawing, end-of-frame routines, destruction.
class World {
 public:
  // Scenes by build index; the list stands in content/Scenes/Index.json. A load is carried out in a later frame.
  static std::shared_ptr<SceneLoad> Load(int index, bool additive = false, bool allowActivation = true);
  static void LoadNow(int index);  // at the end of this frame; drops a load that still waits
  static void Unload(std::string_view name);
  static int CurrentScene();  // an added scene becomes current when the other one is unloaded
  static Scene* FindScene(std::string_view name);
  static const std::vector<std::unique_ptr<Scene>>& scenes();

  // The first active component of a class in all loaded scenes, or null.
  template <class T>
  static T* FindActive() {
    T* found = nullptr;
    VisitRoots([&](SceneObject* root) { return (found = FindActiveIn<T>(root)) != nullptr; });
    return found;
  }
  static SceneObject* Find(std::string_view name);  // first active object of that name anywhere, or null

  // Runs a call on the main thread in the next frame. The only function here that any thread may use.
  static void Queue(std::function<void()> call);

  // What the frame loop drives; drawing and input hook in here.
  static void Frame(float realSeconds);
  static inline std::function<void()> onInput, onSteps, onDraw;
  static void AppPause(bool paused);
  static void AppFocus(bool focused);
  static void AppQuit();

  // Ends everything: all objects, tweens, routines, data assets and singletons. For tests and the end of the program.
  static void Clear();
  static void AtClear(std::function<void()> call);  // remembered for good, e.g. to empty a static slot

 private:
  static void VisitRoots(const std::function<bool(SceneObject*)>& visit);
  template <class T>
  static T* FindActiveIn(SceneObject* o) {
    if (!o->IsActive()) return nullptr;
    for (Component* c : o->components())
      if (T* found = CastTo<T>(c); found && c->IsLive()) return found;
    for (SceneObject* child : o->children())
      if (T* found = FindActiveIn<T>(child)) return found;
    return nullptr;
  }
};

}  // namespace engine
