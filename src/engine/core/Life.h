#pragma once
// What the object, routine and world files share. Not for the game.
#include <vector>

#include "engine/core/World.h"

namespace engine {

// Components whose hook is called regularly, in the order of their creation. Most of them rest in pools: who runs is
// marked in bits, so that a frame does not touch the others. Ended ones leave a gap until the frame is over.
struct HookList {
  std::vector<Component*> items;
  std::vector<uint64_t> running;  // a bit for each item
  size_t gaps = 0;

  uint32_t Add(Component* component) {
    items.push_back(component);
    running.resize((items.size() + 63) / 64);
    return static_cast<uint32_t>(items.size());  // one-based: 0 means not in the list
  }
  void Mark(uint32_t slot, bool runs) {
    if (!slot) return;
    const uint64_t bit = uint64_t{1} << (slot - 1) % 64;
    uint64_t& bits = running[(slot - 1) / 64];
    bits = runs ? bits | bit : bits & ~bit;
  }
  void Remove(uint32_t& slot) {
    if (!slot) return;
    Mark(slot, /*runs=*/false);
    items[slot - 1] = nullptr;
    gaps++;
    slot = 0;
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
  static void MarkRunning(Component* component);
  static void DropEnded(HookList& list, uint32_t Component::*slot);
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
