#pragma once
#include <deque>

#include "engine/platform/Services.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// The box in which this machine's store, sign-in and advertisements ask the player, one question after the other.
class QuestionBox : public Component {
 public:
  Ref<SceneObject> box;
  Ref<Text> question;
  Ref<ButtonBase> btnYes, btnNo;
  Ref<Text> yes, no;

  void WhenCreated() override;
  void WhenDestroyed() override;

 private:
  struct Asked {
    PlayerQuestion question;
    std::function<void(bool)> answer;
  };
  void Ask(const PlayerQuestion& question, std::function<void(bool)> answer);
  void ShowNext();
  void Answer(bool yes);
  void Yes() { Answer(true); }
  void No() { Answer(false); }

  std::deque<Asked> asked_;
  Tween wait_;
};

}  // namespace Vastel
