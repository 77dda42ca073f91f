#pragma once
#include <deque>
#include <span>
#include <string>
#include <vector>

#include "framework/core/Singleton.h"
#include "framework/frames/Frame.h"

namespace Vastel {

// The popups that greet a player at home, one after the other. Each decides for itself whether it has something to say.
class SpecialTriggerSystem : public SingletonBind<SpecialTriggerSystem> {
 public:
  std::vector<std::string> originQueue;  // classes of the popups that are queued with the scene

  void SetQueue(Frame* frame) { queuePopup_.push_back(frame); }
  void SetQueue(const std::vector<Ref<Frame>>& frames, Callback<> onCompleted);  // in place of those that wait
  void SetQueue(std::span<Frame* const> frames, Callback<> onCompleted);         // adds those marked `TriggerSpecial`
  void SetOnComplete(Callback<> action) { onCompleted_ = std::move(action); }    // whenever the queue is found empty
  void AddOnEnd(Callback<> action) { endAction_ = std::move(action); }           // the next time only
  void Action();
  void Check();
  void ShowProgress();  // the next feature that opens; after the last one its panel runs the queue

  void WhenStarted() override;

 private:
  void AskNext();
  std::deque<Ref<Frame>> queuePopup_;
  Callback<> onCompleted_, endAction_;
  bool waiting_ = false;  // for the next popup's turn
};

}  // namespace Vastel
