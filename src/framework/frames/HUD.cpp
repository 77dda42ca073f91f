/*
 * Keeps a stack of open frames and passes the back key to the top one. A request goes through the
 * layer's checks to the frame, which changes its own state and then reports back through
 * OnFrameShowed or OnFrameHidden; there the stack is changed. So a frame that shows or hides
 * itself keeps the stack right as well. Both reports ignore frames that are not in loadedFrames,
 * so a frame must be listed there before it is shown.
 */
#include "framework/frames/HUD.h"

#include <algorithm>

#include "engine/content/Fields.h"
#include "engine/ui/Input.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"

namespace Vastel {

FIELDS(HUDLayer, Component, order, defaultFrame, hudCanvas, container)

namespace {

bool Contains(const std::vector<Ref<Frame>>& frames, Frame* frame) {
  return frame && std::ranges::any_of(frames, [frame](const auto& f) { return f == frame; });
}

}  // namespace

// ---- Showing and hiding

Frame* HUDLayer::Show(Frame* frame, Callback<> onCompleted, bool instant, bool hideCurrent, bool pauseCurrent) {
  if (!frame) return nullptr;
  // One that is on top but already hiding has Showed false and goes on to be shown again. For one
  // that is fully open nothing runs, not even onCompleted.
  if (IsFrameOnTop(frame) && frame->Showed) return frame;
  if (!frame->Initialized) InitializeFrame(frame);
  // Initialize keeps the first layer it was given, so a frame of another layer is still recognised
  // here.
  if (frame->Hud != this) {
    LogWarning("[HUD] The trying to open a frame {0} is not within the scope of the current hud {1}.",
               frame->object->name.str(), TypeInfo::Find(typeid(*this))->name);
    return nullptr;
  }
  if (ContainsActiveFrame(frame)) {
    if (frame->Showed)
      LogWarning("[HUD] The trying to open a frame {0} has been opened before.", frame->object->name.str());
    // Taken out first, so that the top found below is the frame under it and not the frame itself.
    // OnFrameShowed puts it back.
    std::erase(activeFrames, frame);
  }
  if (Frame* top = GetFrameOnTop()) {
    // If both are asked for, hiding wins.
    if (hideCurrent) Hide(top);
    else if (pauseCurrent) Pause(top);
  }
  return frame->Show(onCompleted, instant);
}

Frame* HUDLayer::Hide(Frame* frame, Callback<> onCompleted, bool instant) {
  return IsOpen(frame) ? frame->Hide(onCompleted, instant) : nullptr;
}
Frame* HUDLayer::Pause(Frame* frame, Callback<> onCompleted, bool instant) {
  return IsOpen(frame) ? frame->Pause(onCompleted, instant) : nullptr;
}
Frame* HUDLayer::Resume(Frame* frame, Callback<> onCompleted, bool instant) {
  return IsOpen(frame) ? frame->Resume(onCompleted, instant) : nullptr;
}

bool HUDLayer::IsOpen(Frame* frame) const {
  if (!frame) return false;
  if (ContainsActiveFrame(frame)) return true;
  LogWarning("[HUD] The frame {0} has not been opened before.", frame->object->name.str());
  return false;
}

void HUDLayer::OnFrameShowed(Frame* frame) {
  if (!frame || IsFrameOnTop(frame) || !ContainsFrame(frame)) return;
  frame->object->SetLastSibling();
  // With A, B, C open, A showing itself gives B, C, A.
  std::erase(activeFrames, frame);  // a frame may show itself while it lies below others
  activeFrames.push_back(frame);
}

void HUDLayer::OnFrameHidden(Frame* frame) {
  if (!frame || !ContainsFrame(frame)) return;
  // Has to be asked before the frame leaves the list. With A below B, hiding B resumes A, while
  // hiding A leaves B alone.
  bool wasTop = IsFrameOnTop(frame);
  std::erase(activeFrames, frame);
  if (wasTop && GetFrameOnTop()) Resume(GetFrameOnTop());
}

// The hooks of the frames change the list, so these walk a copy.
int HUDLayer::HideAll() {
  return ForAllOpen([](Frame* frame) {
    // If A and then B stepped aside for C, the chain runs C, B, A. Those aside are not in the open
    // list, so they are reached only from here.
    for (Ref<Frame> next = frame; next;) {
      const Ref<Frame> aside = std::exchange(next->aside, {});  // it doesn't come back, but goes as well
      if (next->Showed) next->Hide({}, /*instant=*/true);
      next = aside;
    }
  });
}
int HUDLayer::PauseAll() {
  return ForAllOpen([this](Frame* frame) { Pause(frame, {}, /*instant=*/true); });
}
int HUDLayer::ResumeAll() {
  return ForAllOpen([this](Frame* frame) { Resume(frame, {}, /*instant=*/true); });
}

// Acting on one frame may close others, so each is looked up again before its turn. The answer is
// the length of the list at the start, including those skipped.
template <class Do>
int HUDLayer::ForAllOpen(Do act) {
  auto open = activeFrames;
  for (size_t i = open.size(); i-- > 0;)
    if (ContainsActiveFrame(open[i])) act(open[i]);
  return static_cast<int>(open.size());
}

// With A, B, C open and B wanted, C is hidden and B resumed. If none fits, all are closed.
void HUDLayer::HideAbove(bool (*found)(Frame*)) {
  auto open = activeFrames;
  for (size_t i = open.size(); i-- > 0;) {
    if (found(open[i])) return static_cast<void>(Resume(open[i]));
    Hide(open[i], {}, /*instant=*/true);
  }
}

// ---- Frames

Frame* HUDLayer::GetFrame(const std::string& type) {
  // Compares the exact class: a loaded subclass doesn't count, as a dynamic_cast would let it.
  for (const auto& frame : loadedFrames)
    if (Frame* loaded = frame; loaded && TypeInfo::Find(typeid(*loaded))->name == type) return loaded;
  return InsF(type, /*active=*/false);
}

Frame* HUDLayer::InsF(const std::string& type, bool active) {
  const std::string path = "Prefabs/" + type;
  if (!Assets::Exists(path)) return nullptr;
  Frame* frame = Instantiate(Assets::Template<Frame>(path), container ? container.get() : object);
  if (!frame) return nullptr;
  frame->Initialize(this);
  // Only decides whether the canvas is drawn; even a visible frame does not join the open ones
  // here.
  frame->Visible(active);
  AddLoadFrame(frame);
  return frame;
}

void HUDLayer::InitializeFrame(Frame* frame) {
  if (!frame) return;
  frame->object->SetActive(false);
  frame->Initialize(this);
}

bool HUDLayer::ContainsFrame(Frame* frame) const { return Contains(loadedFrames, frame); }
bool HUDLayer::ContainsActiveFrame(Frame* frame) const { return Contains(activeFrames, frame); }
void HUDLayer::AddLoadFrame(Frame* frame) {
  if (frame && !ContainsFrame(frame)) loadedFrames.push_back(frame);
}
void HUDLayer::AddActiveFrame(Frame* frame) {
  if (frame && !ContainsActiveFrame(frame)) activeFrames.push_back(frame);
}
// Nothing below is resumed, unlike after a hide.
void HUDLayer::Forget(Frame* frame) {
  std::erase(loadedFrames, frame);
  std::erase(activeFrames, frame);
}

// ---- The back key

bool HUDLayer::OnUpdate() {
  if (!Input::BackPressed() || activeFrames.empty()) return false;
  Back();
  // The key counts as taken even when Back ignores it because backKeyWorks says no.
  return true;
}

void HUDLayer::Back() {
  if (Links().backKeyWorks() && GetFrameOnTop()) GetFrameOnTop()->OnBack();
}

// ---- Life

void HUDLayer::WhenEnabled() { HUDManager::Add(this); }
void HUDLayer::WhenDisabled() { HUDManager::Remove(this); }

void HUDLayer::WhenStarted() {
  if (!defaultFrame || ContainsActiveFrame(defaultFrame)) return;
  Frame* frame = defaultFrame;
  // A frame that isn't loaded is treated as a template: a copy is made and listed, and the copy is
  // what gets shown.
  if (!ContainsFrame(frame)) {
    frame = Instantiate(frame, object);
    AddLoadFrame(frame);
    frame->Initialize(this);
  }
  Show(frame);
}

}  // namespace Vastel
