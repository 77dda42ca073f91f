#pragma once
#include <string>

#include "engine/content/Content.h"
#include "engine/core/World.h"
#include "framework/core/TypeName.h"
#include "framework/debug/Logs.h"

// The ways to have one instance of a class that everybody reaches as `GameManager::Instance()->...`:
//   Singleton<T>                  a plain object, made at first use
//   SingletonBind<T>              a component that stands in a scene
//   SingletonFree<T>              a component that is made when no scene has one
//   SingletonResourcesPrefab<T>   a component of a template of its own
//   SingletonScriptable<T>        a data asset, made at first use
//   SingletonResourcesScriptable<T>  a data asset with a file of its own
// The component kinds end with their scene, those ending in Alive with the game. `Initialized()` tells whether there is
// one, without searching or making it.
namespace Vastel {

// The place of the one instance. It empties itself when the world is cleared.
template <class T>
struct SingletonSlot {
  static inline Ref<T> instance;
  static inline bool destroying = false;  // it was there and ended: nothing searches or makes it any more

  static bool Settled() { return instance || destroying; }
  static void Fill(T* target) {
    [[maybe_unused]] static const bool once = (World::AtClear([] {
                                                 instance = nullptr;
                                                 destroying = false;
                                               }),
                                               true);
    instance = target;
  }
};

template <class T>
class Singleton : public Entity {
 public:
  static T* Instance() {
    if (slot_) [[likely]]
      return slot_;
    [[maybe_unused]] static const bool once = (World::AtClear([] { delete std::exchange(slot_, nullptr); }), true);
    slot_ = new T;
    slot_->Initialize();
    Logs::Core("[Singleton][{0}] Initialized", TypeName<T>());
    return slot_;
  }
  static bool Initialized() { return slot_ != nullptr; }

  // Ends this instance; the next use makes a new one.
  virtual void Dispose() {
    if (!slot_) return;
    OnDispose();
    slot_ = nullptr;
    Logs::Core("[Singleton][{0}] Destroyed.", TypeName<T>());
    delete this;
  }
  virtual void Initialize() {}  // the fully made object prepares itself
  virtual void Preload() {}     // for singletons that are wanted before their first use
  virtual void OnDispose() {}

 private:
  static inline T* slot_ = nullptr;
};

// What all component kinds share. A scene registers its singletons before any of its components is created, so that
// they find each other in their first step, OnAwake.
template <class T>
class ASingletonMono : public Component {
 public:
  static bool Initialized() { return static_cast<bool>(Slot::instance); }

  virtual bool KeepAlive() const { return false; }
  virtual void OnAwake() {}
  virtual void Preload() {}
  void Dispose() { object->Destroy(); }

  void WhenRegistered() override {
    if (!Slot::instance) Slot::Fill(static_cast<T*>(this));
  }
  void WhenCreated() override {
    WhenRegistered();
    if (Slot::instance.get() != this) {
      Logs::Core("[SingletonMono][{0}] Initialized multiple times", TypeName<T>());
      return object->DestroyNow();
    }
    if (KeepAlive()) object->KeepAlive();
    Logs::Core("[SingletonMono][{0}] Initialized. KeepAlive={1}", TypeName<T>(), KeepAlive());
    OnAwake();
  }
  void WhenDestroyed() override {  // an override calls this one too
    if (Slot::instance.get() != this) return;
    Slot::instance = nullptr;
    Slot::destroying = true;
    Logs::Core("[SingletonMono][{0}] Destroyed.", TypeName<T>());
  }
  void WhenAppQuits() override { Slot::destroying = true; }

 protected:
  using Slot = SingletonSlot<T>;
};

template <class T>
class SingletonBind : public ASingletonMono<T> {
  using Slot = SingletonSlot<T>;

 public:
  static Ref<T> Instance() {
    if (Slot::Settled()) [[likely]]
      return Slot::instance;
    if (T* found = World::FindActive<T>()) Slot::Fill(found);
    else
      Logs::LogError(Fmt("[SingletonMono][{0}] must be added to scene before run! Instance=null", TypeName<T>()),
                     /*forceLog=*/true);
    return Slot::instance;
  }
};

template <class T>
class SingletonFree : public ASingletonMono<T> {
  using Slot = SingletonSlot<T>;

 public:
  static Ref<T> Instance() {
    if (Slot::Settled()) [[likely]]
      return Slot::instance;
    T* found = World::FindActive<T>();
    Slot::Fill(found ? found : (new SceneObject(TypeName<T>()))->template Add<T>());
    return Slot::instance;
  }
};

template <class T>
class SingletonResourcesPrefab : public ASingletonMono<T> {
  using Slot = SingletonSlot<T>;

 public:
  static std::string ResourcePath() { return Fmt("Prefabs/{0}/{0}", TypeName<T>()); }
  static Ref<T> Instance() {
    if (Slot::Settled()) [[likely]]
      return Slot::instance;
    SceneObject* copy = Assets::Exists(ResourcePath()) ? Instantiate(Assets::Template(ResourcePath())) : nullptr;
    if (T* made = copy ? copy->Get<T>() : nullptr) Slot::Fill(made);
    else
      Logs::LogError(Fmt(copy ? "[SingletonMono][{0}] Component not found in object: {1}!"
                              : "[SingletonMono][{0}] Wrong resources path: {1}!",
                         TypeName<T>(), ResourcePath()),
                     /*forceLog=*/true);
    return Slot::instance;
  }
};

template <class T>
class SingletonBindAlive : public SingletonBind<T> {
 public:
  bool KeepAlive() const override { return true; }
};
template <class T>
class SingletonFreeAlive : public SingletonFree<T> {
 public:
  bool KeepAlive() const override { return true; }
};
template <class T>
class SingletonResourcesPrefabAlive : public SingletonResourcesPrefab<T> {
 public:
  bool KeepAlive() const override { return true; }
};

// What both data kinds share.
template <class T>
class ASingletonScriptable : public DataAsset {
 public:
  static bool Initialized() { return static_cast<bool>(SingletonSlot<T>::instance); }
  virtual void Initialize() {}
  virtual void Dispose() {
    if (!Initialized()) return;
    SingletonSlot<T>::instance = nullptr;
    Logs::Core(Fmt("[{0}]", T::kKind) + "[{0}] Destroyed.", TypeName<T>());
  }

 protected:
  static Ref<T> Fill(T* asset) {
    if (!asset) return nullptr;
    SingletonSlot<T>::Fill(asset);
    asset->Initialize();
    Logs::Core(Fmt("[{0}]", T::kKind) + "[{0}] Initialized.", TypeName<T>());
    return SingletonSlot<T>::instance;
  }
};

template <class T>
class SingletonScriptable : public ASingletonScriptable<T> {
 public:
  static constexpr const char* kKind = "SingletonScriptable";
  static Ref<T> Instance() {
    if (SingletonSlot<T>::Settled()) [[likely]]
      return SingletonSlot<T>::instance;
    static std::unique_ptr<T> made;
    made = std::make_unique<T>();
    return ASingletonScriptable<T>::Fill(made.get());
  }
};

template <class T>
class SingletonResourcesScriptable : public ASingletonScriptable<T> {
 public:
  static constexpr const char* kKind = "SingletonResourcesScriptable";
  virtual void Preload() {}
  static std::string ResourcePath() { return Fmt("Scriptable/{0}/{0}", TypeName<T>()); }
  static Ref<T> Instance() {
    if (SingletonSlot<T>::Settled()) [[likely]]
      return SingletonSlot<T>::instance;
    if (Assets::Exists(ResourcePath())) return ASingletonScriptable<T>::Fill(Assets::Get<T>(ResourcePath()));
    Logs::LogError(Fmt("[{0}][{1}] Wrong resources path: {2}!", kKind, TypeName<T>(), ResourcePath()));
    return nullptr;
  }
};

}  // namespace Vastel
