#pragma once
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "framework/core/TypeName.h"
#include "framework/frames/Frame.h"

namespace Vastel {

// A layer of screens: it owns the frames made for it and keeps the stack of those that are open. `T` in its operations
// is a frame class; a frame that was never shown is made from the template "Prefabs/" and the name of its class.
class HUDLayer : public Component {
 public:
  int order = 0;                         // the highest layer with an open frame gets the back key
  Optional<Frame> defaultFrame;          // shown when the layer starts: one of its own, or a copy of a template
  Optional<Canvas> hudCanvas;            // its sorting layer holds for all frames; left out: its own
  Optional<SceneObject> container;       // where frames are made; left out: the layer itself
  std::vector<Ref<Frame>> activeFrames;  // open ones, the top last
  std::vector<Ref<Frame>> loadedFrames;

  template <class T>
  Ref<T> Show(Callback<> onCompleted = {}, bool instant = false, bool hideCurrent = false, bool pauseCurrent = false) {
    return dynamic_cast<T*>(Show(GetFrame<T>(), onCompleted, instant, hideCurrent, pauseCurrent));
  }
  template <class T>
  Ref<T> Hide(Callback<> onCompleted = {}, bool instant = false) {
    return dynamic_cast<T*>(Hide(GetFrame<T>(), onCompleted, instant));
  }
  // Closes all that lies above a frame of that class, then shows it.
  template <class T>
  Ref<T> HideTo() {
    HideAbove([](Frame* frame) { return dynamic_cast<T*>(frame) != nullptr; });
    return Show<T>();
  }
  // The frame of exactly that class. One that was never shown is made, but stays hidden.
  template <class T>
  Ref<T> GetFrame() {
    return dynamic_cast<T*>(GetFrame(std::string(TypeName<T>())));
  }
  Frame* GetFrame(const std::string& type);
  Frame* ShowNamed(const std::string& type) { return Show(GetFrame(type)); }
  template <class T>
  Ref<T> GetActiveFrame() const {
    return Find<T>(activeFrames);
  }
  template <class T>
  Ref<T> GetFrameOnTop() const {
    return dynamic_cast<T*>(GetFrameOnTop());
  }
  template <class T>
  bool ContainsFrame() const {
    return Find<T>(loadedFrames) != nullptr;
  }
  template <class T>
  bool ContainsActiveFrame() const {
    return Find<T>(activeFrames) != nullptr;
  }

  // The same for a given frame. They answer null when nothing was done.
  virtual Frame* Show(Frame* frame, Callback<> onCompleted = {}, bool instant = false, bool hideCurrent = false,
                      bool pauseCurrent = false);
  virtual Frame* Hide(Frame* frame, Callback<> onCompleted = {}, bool instant = false);
  virtual Frame* Pause(Frame* frame, Callback<> onCompleted = {}, bool instant = false);
  virtual Frame* Resume(Frame* frame, Callback<> onCompleted = {}, bool instant = false);
  Frame* HideAndShow(Frame* frame) { return Show(frame, {}, /*instant=*/false, /*hideCurrent=*/true); }
  Frame* PauseAndShow(Frame* frame) {
    return Show(frame, {}, /*instant=*/false, /*hideCurrent=*/false, /*pauseCurrent=*/true);
  }
  Frame* HideAndShowInstant(Frame* frame) { return Show(frame, {}, /*instant=*/true, /*hideCurrent=*/true); }
  Frame* PauseAndShowInstant(Frame* frame) {
    return Show(frame, {}, /*instant=*/true, /*hideCurrent=*/false, /*pauseCurrent=*/true);
  }
  Frame* HideInstant(Frame* frame) { return Hide(frame, {}, /*instant=*/true); }

  // For the frame on top.
  Frame* Hide(Callback<> onCompleted = {}, bool instant = false) { return Hide(GetFrameOnTop(), onCompleted, instant); }
  Frame* Pause() { return Pause(GetFrameOnTop()); }
  Frame* Resume() { return Resume(GetFrameOnTop()); }

  // For all open frames, from the top down and without transitions. They answer how many there were.
  int HideAll();
  int PauseAll();
  int ResumeAll();

  Frame* GetFrameOnTop() const { return activeFrames.empty() ? nullptr : activeFrames.back().get(); }
  bool IsFrameOnTop(Frame* frame) const { return frame && GetFrameOnTop() == frame; }
  bool ContainsFrame(Frame* frame) const;
  bool ContainsActiveFrame(Frame* frame) const;
  const std::vector<Ref<Frame>>& GetActiveFrames() const { return activeFrames; }
  const std::vector<Ref<Frame>>& GetLoadedFrames() const { return loadedFrames; }
  int GetActiveFrameCount() const { return static_cast<int>(activeFrames.size()); }
  void AddLoadFrame(Frame* frame);
  void AddActiveFrame(Frame* frame);
  void Forget(Frame* frame);  // it is being destroyed

  Canvas* HudCanvas() const { return hudCanvas ? hudCanvas.get() : Get<Canvas>(); }
  // Makes a frame from its template, seen or not; null without a word when there is none.
  template <class T>
  Ref<T> InsF(bool active) {
    return dynamic_cast<T*>(InsF(std::string(TypeName<T>()), active));
  }
  virtual Frame* InsF(const std::string& type, bool active);
  virtual void InitializeFrame(Frame* frame);
  virtual void OnFrameShowed(Frame* frame);
  virtual void OnFrameHidden(Frame* frame);
  // The back key: true when the layer took it.
  virtual bool OnUpdate();
  virtual void Back();

  void WhenEnabled() override;
  void WhenStarted() override;
  void WhenDisabled() override;

 private:
  template <class T>
  static T* Find(const std::vector<Ref<Frame>>& frames) {
    for (const auto& frame : frames)
      if (T* found = dynamic_cast<T*>(frame.get())) return found;
    return nullptr;
  }
  bool IsOpen(Frame* frame) const;  // else it says so in the log
  void HideAbove(bool (*found)(Frame*));
  template <class Do>
  int ForAllOpen(Do act);
};

// A layer that exists once in a scene and is reached by its class: HUD<PopupHUD>::Instance()->Show<SettingPopup>().
template <class T>
class HUD : public HUDLayer {
 public:
  // Empty, with an error in the log, when the scene has no such layer.
  static Ref<T> Instance() {
    if (!instance) instance = World::FindActive<T>();
    if (!instance) LogError("[SINGLETON] Class {0} must be added to scene before run!", TypeName<T>());
    return instance;
  }
  static bool HasInstance() { return static_cast<bool>(instance); }

  void WhenRegistered() override {
    if (!instance) instance = static_cast<T*>(this);
  }
  void WhenCreated() override {
    WhenRegistered();
    if (instance == this) return;
    LogWarning("[SINGLETON] Class {0} is initialized multiple times!", TypeName<T>());
    object->Destroy();
  }

 private:
  static inline Ref<T> instance;
};

}  // namespace Vastel
