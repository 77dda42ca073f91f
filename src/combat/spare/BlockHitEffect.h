#pragma once
#include "engine/core/Object.h"
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Countdowner.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A picture that spreads and fades where a hit was blocked.
class SpreadBlockHitEffect : public Component {
 public:
  Ref<Image> sprite;
  float fadeDuration = 0.3f, fadeStartValue = 1, fadeEndValue = 0;
  Ease fadeEase = Ease::Linear;
  float scaleDuration = 0.3f;
  Vec2 scaleStartValue{1, 1}, scaleEndValue{2, 2};
  Ease scaleEase = Ease::OutQuad;
  bool isAutoDisable = true;  // returns to its pool at the end

  void StartSpread(const Sprite& picture);
  void Reload();
  void OnComplete();
};

// The shards of a block.
class BreakBlockEffect : public Component {
 public:
  Optional<Particles> effect;  // template
  float timeLife = 1;          // seconds
  int numberPreload = 2;

  void Preload();
  void PlayEffect(SceneObject* container, Vec2 position);
  void StartAutoDestroy();
  void EachFrame() override;

 private:
  LifeRef<Particles> effectClone;
  Countdowner timer;
};

// What is seen when a hit is blocked.
class BlockHitEffect : public Component {
 public:
  Optional<SpreadBlockHitEffect> spreadHitEffect;  // template
  Optional<BreakBlockEffect> breakEffect;
  Optional<Image> whiteFrame;
  int numberPreload = 3;

  void PreloadIngame();
  void StartEffect(const Sprite& picture, Vec2 position);
  void PlayWhiteEffect();
  void StartBreakEffect(Vec2 position);
};

}  // namespace Vastel
