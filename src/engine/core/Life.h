#pragma once
// What the object, routine and world files share. Not for the game.
#include <vector>

#include "engine/core/World.h"

namespace engine {

// Components whose hook is called regularly, in the order of their creation. Ended ones leave a gap until the frame
// is over.
struct HookList {
  std::vector<Component*> items;
  size_t gaps = 0;
  uint32_t Add(Component* component) {
    items.push_back(component);
    return static_cast<uint32_t>(items.size());  // one-based: 0 means not in the list
  }
  void Remove(uint32_t slot) {
    if (!slot) return;
    items[slot - 1] = nullptr;
    gaps++;
  }
};

struct Life {
  static HookList frames, steps;
  static std::vector<Ref<Component>> toStart;
  static std::vector<Ref<SceneObject>> toDestroy;
  static std::vector<Entity*> buried;  // destroyed in this frame; their memory is still valid
  static Scene* current;               // where new objects stand
  static Scene* lasting;               // for what survives the loading of scenes

  static void StartComponent(Component* component);
  template <void (Component::*hook)()>
  static void RunHooks(HookList& list, const char* name);
  static void FreeBuried();
  static RoutineRef StartRoutine(Component* owner, Routine routine);
  static void StopRoutines(Component* owner);
  static void RoutineEnded(Component* owner) { owner->routines_--; }
  static void RunRoutines(bool frameEnd);
  static void ClearRoutines();
  static void RunTweens();
  static void ClearTweens();
};

// Calls a hook and logs its failure.
template <class F>
void Guard(const char* where, Component* component, F call) {
  try {
    call();
  } catch (...) {
    ReportFailure(where, component);
  }
}

}  // namespace engine
