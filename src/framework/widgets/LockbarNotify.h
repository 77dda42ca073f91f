#pragma once
#include <string>

#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A notice that rises into a screen, waits a moment and rises out of it. A new one cuts the last one short. It goes on
// while the game is paused.
class LockbarNotify : public Component {
 public:
  Ref<Text> content, iconContent;
  Ref<SceneObject> icon;     // holds `iconContent`; shown instead of `content` by notices with an icon
  float distanceMove = 120;  // design px
  float time = 1;            // seconds of the way in; each SetContent sets it
  float timeOut = 0.5f;

  LockbarNotify* SetOriginPos(float x, float y);  // where it starts, from its anchor
  LockbarNotify* SetContent(const std::string& text, float timeMove, bool showWithIcon = false,
                            const std::string& iconText = "");
  // Does nothing while its object is hidden.
  LockbarNotify* Show();
  void ResetState();

  void WhenCreated() override;

 private:
  Routine Pass();
  void Rise(float distance, float seconds);
  void Fade(float alpha, float seconds);
  Ref<CanvasGroup> group_;
  Vec2 origin_;
  Tween move_, fade_;
};

}  // namespace Vastel
