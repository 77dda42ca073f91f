/*
 * Plays a queue of frames one at a time. Check pauses, then AskNext takes the first frame off and
 * hands it Check as its callback, so the chain goes on when that frame reports back. Action starts
 * the chain only once OpenCardInfo is set, and shows the progress panel until then.
 */
#include "home/menu/SpecialTriggerSystem.h"

#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"

namespace Vastel {

FIELDS(SpecialTriggerSystem, Component, originQueue)

void SpecialTriggerSystem::WhenStarted() {
  for (const std::string& type : originQueue) SetQueue(PopupHUD::Instance()->GetFrame(type));
}

void SpecialTriggerSystem::SetQueue(const std::vector<Ref<Frame>>& frames, Callback<> onCompleted) {
  queuePopup_.assign(frames.begin(), frames.end());
  SetOnComplete(std::move(onCompleted));
}

void SpecialTriggerSystem::SetQueue(std::span<Frame* const> frames, Callback<> onCompleted) {
  for (Frame* frame : frames)
    if (frame && frame->TriggerSpecial) SetQueue(frame);
  SetOnComplete(std::move(onCompleted));
}

void SpecialTriggerSystem::Action() {
  if (GameRS::Ins()->Tut->OpenCardInfo) Check();
  else ShowProgress();
}

void SpecialTriggerSystem::ShowProgress() { PopupHUD::Instance()->ShowNamed("GameProgressPanel"); }

// A second call during the pause would open two popups at once.
void SpecialTriggerSystem::Check() {
  constexpr float kPause = 0.2f;  // seconds
  if (queuePopup_.empty()) {
    onCompleted_();
    // The callback is taken out before it runs, so one that calls AddOnEnd again doesn't lose its
    // new entry.
    return std::exchange(endAction_, {})();
  }
  if (!std::exchange(waiting_, true)) After(kPause, this, {this, &SpecialTriggerSystem::AskNext});
}

void SpecialTriggerSystem::AskNext() {
  waiting_ = false;
  // SetQueue may have put an empty list in place during the pause.
  if (queuePopup_.empty()) return Check();
  const Ref<Frame> frame = queuePopup_.front();
  queuePopup_.pop_front();
  // An entry whose frame is gone is passed over, or the chain would stop here.
  if (frame) frame->SpecialTrigger({this, &SpecialTriggerSystem::Check});
  else Check();
}

}  // namespace Vastel
