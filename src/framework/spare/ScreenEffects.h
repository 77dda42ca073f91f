#pragma once
#include <vector>

#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Sends out rings from a pool, one after the other.
class SpreadEffectUI : public Component {
 public:
  Ref<SceneObject> effectPrefab, parrent;
  float duration = 1, deltaTime = 0.5f, multiSpread = 2;  // life of a ring, time between two, how far it grows
  float maxAlpha = 1, minAlpha = 0;
  bool autoPlay = false, active = false;
  void UpdateUI(bool status);
  void WhenCreated() override;
  void EachFrame() override;

 private:
  void SendRing();
  float untilNext_ = 0;
};

// Moves its object around the four corners of a frame.
class UiEffectMoving : public Component {
 public:
  float timeMovePerEdge = 0.1f;
  Ref<SceneObject> originPos, pos41, pos12, pos23, pos34;
  void WhenEnabled() override;
  void WhenDisabled() override { move_.Kill(); }

 private:
  void MoveOn();
  int edge_ = 0;
  Tween move_;
};

// A picture that slides past without end.
class ScrollBG : public Component {
 public:
  float scrollSpeed = 0.5f;  // tiles a second
  Vec2 origin{1, 1};         // how much of that speed goes across, and how much up
  void EachFrame() override;
};

// A flash of light that runs over a picture again and again.
class AutoStartShinyEffect : public Component {
 public:
  float duration = 0.3f, deltaCall = 2;  // seconds of one flash, and between two
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Shine();
  Tween timer_, shine_;
};

// Holds an effect that others play.
class EffectContainer : public Component {
 public:
  Ref<Particles> effect;
  void Play() { effect->Play(); }
};

// Moves the sparks beside it under the finger that comes down.
class TouchFX : public Component {
 public:
  void EachFrame() override;
};

// A view that can be greyed out.
class GreyG : public Component {
 public:
  std::vector<Ref<Image>> graphics;
  std::vector<Ref<Text>> txt;
  void Action(bool grey);

 private:
  std::vector<Color> colors_;  // of the texts while they are not grey
};

// Lets touches pass through the clear parts of the picture beside it.
class HitTestMinimumThreshold : public Component {
 public:
  void WhenStarted() override { Need<Image>()->touchAlpha = 0.5f; }
};

// A ground that is as wide as the text on it.
class ImageFixText : public Component {
 public:
  Ref<Rect> myRect;
  Ref<Text> myText;
  int offset = 50, maxLength = 11, posY = 68, startValue = 0;  // px a letter; letters; height; width for 6 letters
  void SetText(const std::string& value);
  void UpdateUI();
};

}  // namespace Vastel
