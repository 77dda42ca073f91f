#pragma once
#include "engine/core/Triggers.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// Swipes the view between the recruit board below and the fight above.
class ScrollBoard : public SingletonBind<ScrollBoard> {
 public:
  float moveTime = 0.35f;   // seconds
  float offset = 1;         // world units that a swipe must exceed
  Ref<Collider> sellBoard;  // takes units only while the view shows it
  bool active = false;      // the player may swipe
  bool moving = false;
  bool isUp = true;  // the view shows the recruit board

  void WhenStarted() override;
  void EachFrame() override;
  bool Swipeable() const;
  void SwipeUp();
  void SwipeDown();
  void SwipeChange();
  void ForceSwipeChange();
  void Active() { active = true; }
  void Lock();
  void StartWave();
  void EndWave();
  void ResetOriginYStatus() { isSetOriY = false; }

 private:
  void MoveTo(float height);
  float originY = 0;
  bool isSetOriY = false;  // a press is remembered
};

}  // namespace Vastel
