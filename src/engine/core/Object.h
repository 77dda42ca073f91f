#pragma once
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Entity.h"
#include "engine/core/Math.h"
#include "engine/core/Name.h"
#include "engine/core/Routine.h"

namespace engine {

class SceneObject;
struct Scene;
struct TypeInfo;
struct CompiledNode;

// A part of a scene object that gives it looks or behaviour. The hooks run in the order in which they are declared;
// never from a constructor. A failure in one is logged and ends only that hook.
class Component : public Entity {
 public:
  virtual void WhenRegistered() {}  // once, before the created hook of anything that comes to life together with it
  virtual void WhenCreated() {}     // once, at the first activation
  virtual void WhenEnabled() {}     // at each activation
  virtual void WhenStarted() {}     // once, before its first frame
  virtual void EachFrame() {}       // with Time::delta seconds since the last one
  virtual void EachStep() {}        // every 0.02 s of scaled time
  virtual void WhenDisabled() {}    // at each deactivation, also before the end
  virtual void WhenDestroyed() {}   // once, when it was created before
  // The object got another parent. When its place in the world was kept, `local` already says so.
  virtual void WhenReparented(bool keptWorldPlace) {}
  virtual void WhenAppPauses() {}  // the player left the app or minimised it
  virtual void WhenAppResumes() {}
  virtual void WhenAppLosesFocus() {}
  virtual void WhenAppQuits() {}

  SceneObject* object = nullptr;  // what it is a part of, for its whole life

  bool enabled() const { return enabled_; }
  void SetEnabled(bool on);
  // Enabled, on an object that is active together with all its parents.
  bool IsLive() const { return live_; }

  template <class T>
  T* Get() const;  // another component of the same object, or null
  template <class T>
  Ref<T> Need() const {  // the same for one that is used untested: without it the hook fails, not the game
    return Get<T>();
  }
  template <class T>
  T* GetInParents() const;
  template <class T>
  T* GetInChildren() const;

  // Runs a routine up to its first wait. It ends with this component, or when its object is deactivated; on an
  // inactive object it does not start.
  RoutineRef Start(Routine routine);
  void StopRoutines();

 private:
  friend class SceneObject;
  friend struct Life;
  void Switch(bool live);

  bool enabled_ = true, live_ = false, registered_ = false, created_ = false, started_ = false;
  bool runs_ = false;  // live and started: gets its regular hooks
  uint16_t hooks_ = 0;
  uint32_t routines_ = 0;  // running ones
  uint32_t frameSlot_ = 0, stepSlot_ = 0;
};

// Which of the regular hooks a class really has, so that the frame loop calls no empty ones.
enum Hook : uint16_t { kEachFrame = 1, kEachStep = 2 };
template <class T>
constexpr uint16_t HooksOf() {
  using Empty = void (Component::*)();
  uint16_t hooks = 0;
  if (!std::is_same_v<decltype(&T::EachFrame), Empty>) hooks |= kEachFrame;
  if (!std::is_same_v<decltype(&T::EachStep), Empty>) hooks |= kEachStep;
  return hooks;
}

// What dynamic_cast answers, for much less: a class always gives the same answer, so the last ones are remembered.
template <class T>
T* CastTo(Component* component) {
  struct Answer {
    const std::type_info* type;
    bool fits;
    ptrdiff_t offset;  // bytes from the component to its T
  };
  static Answer answers[31];
  const std::type_info* type = &typeid(*component);
  Answer& answer = answers[reinterpret_cast<uintptr_t>(type) / sizeof(void*) % std::size(answers)];
  char* const start = reinterpret_cast<char*>(component);
  if (answer.type != type) {
    T* found = dynamic_cast<T*>(component);
    answer = {type, found != nullptr, found ? reinterpret_cast<char*>(found) - start : 0};
  }
  return answer.fits ? reinterpret_cast<T*>(start + answer.offset) : nullptr;
}

// A thing in the world or on the screen: a place, children and components.
class SceneObject final : public Entity {
 public:
  explicit SceneObject(std::string_view name = {});  // stands at the root of the current scene until it gets a parent
  ~SceneObject() override;

  Name name;
  Name tag;
  Pose local;  // place inside the parent

  // Place in the world.
  Pose World() const;
  Vec2 Position() const;
  void SetPosition(Vec2 world);
  float Rotation() const { return World().rotation; }
  void SetRotation(float world);
  Vec2 Up() const { return Rotate({0, 1}, Rotation()); }
  Vec2 ToWorld(Vec2 inside) const { return World().Apply(inside); }
  Vec2 ToLocal(Vec2 world) const { return World().Undo(world); }

  SceneObject* parent() const { return parent_; }
  const std::vector<SceneObject*>& children() const { return children_; }
  void SetParent(SceneObject* parent, bool keepWorldPlace = true);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void SetFirstSibling() { SetSiblingIndex(0); }
  void SetLastSibling() { SetSiblingIndex(1 << 30); }

  bool activeSelf() const { return activeSelf_; }
  bool IsActive() const { return active_; }  // together with all parents
  void SetActive(bool on);

  // Components. Get answers by class, also by a base or an interface; null when there is none.
  template <class T>
  T* Get() const {
    for (Component* c : components_)
      if (T* found = CastTo<T>(c)) return found;
    return nullptr;
  }
  template <class T>
  Ref<T> Need() const {
    return Get<T>();
  }
  template <class T>
  T* GetInParents() const {
    for (const SceneObject* o = this; o; o = o->parent_)
      if (T* found = o->Get<T>()) return found;
    return nullptr;
  }
  template <class T>
  T* GetInChildren() const {  // this object first, then depth first
    if (T* found = Get<T>()) return found;
    for (SceneObject* child : children_)
      if (T* found = child->GetInChildren<T>()) return found;
    return nullptr;
  }
  template <class T>
  void CollectInChildren(std::vector<T*>& into) const {
    for (Component* c : components_)
      if (T* found = CastTo<T>(c)) into.push_back(found);
    for (SceneObject* child : children_) child->CollectInChildren(into);
  }
  const std::vector<Component*>& components() const { return components_; }
  template <class T>
  T* Add() {
    T* component = new T;
    Attach(component, HooksOf<T>());
    return component;
  }
  void Attach(Component* component, uint16_t hooks);
  void Remove(Component* component);  // destroys it

  SceneObject* Find(std::string_view name) const;  // the first descendant of that name, or null
  std::string Path() const;                        // "Home/panel/btnPlay", for logs

  // At the end of the frame; references to it are empty from then on.
  void Destroy();
  // At once; its memory stays valid until the frame ends.
  void DestroyNow();
  // Survives the loading of scenes.
  void KeepAlive();
  // Back to its pool: LifeRefs to it and all it holds become empty, its tweens end silently.
  void EndLife();

  Scene* scene() const { return scene_; }
  // What it was built from; copies are built from there.
  const CompiledNode* source() const { return source_; }

 private:
  friend class Template;
  friend class TemplateReader;
  SceneObject(Name name, SceneObject* parent);  // still asleep
  void GatherAwake();                           // marks itself and all below it as active, in one buffer with others
  static void WakeFrom(size_t first);
  static void WakeTogether(const std::vector<SceneObject*>& roots);  // all register before any is created
  void Activate();  // with all below it that is not switched off itself
  void Deactivate();
  void FollowParent();  // takes over whether it is active
  void Unlink();
  static void Bury(SceneObject* object);

  SceneObject* parent_ = nullptr;
  Scene* scene_ = nullptr;
  const CompiledNode* source_ = nullptr;
  std::vector<SceneObject*> children_;
  std::vector<Component*> components_;
  bool activeSelf_ = true, active_ = false, dying_ = false;
};

template <class T>
T* Component::Get() const {
  return object->Get<T>();
}
template <class T>
T* Component::GetInParents() const {
  return object->GetInParents<T>();
}
template <class T>
T* Component::GetInChildren() const {
  return object->GetInChildren<T>();
}

// Builds a copy of an object that came from content: of a template's prototype, or of a part of a scene. With a
// parent it stands at the parent's place as its content says; without one, in the current scene. The copy is active
// if the original's content says so, and its created and enabled hooks have run.
SceneObject* Instantiate(SceneObject* original, SceneObject* parent = nullptr);
template <class T>
requires std::derived_from<T, Component> T* Instantiate(T* original, SceneObject* parent = nullptr) {
  SceneObject* copy = original ? Instantiate(original->object, parent) : nullptr;
  return copy ? copy->Get<T>() : nullptr;
}

}  // namespace engine
