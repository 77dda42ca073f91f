#pragma once
#include <vector>

#include "framework/core/Singleton.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace engine {
class Image;
}

namespace Vastel {

class CharacterBase;
class HpbarEBase;
class HpbarUBase;

// A fighter's HP as a bar on the screen.
class HpbarBaseUI : public Component {
 public:
  LifeRef<CharacterBase> eBase;  // who stands above it, if nobody was given
  Ref<Image> processImage;
  float speed = 1;  // bar lengths a second

  void WhenStarted() override;
  void EachFrame() override;
  virtual void OnHpChanged(float pct) { HandleBarChanged(pct); }
  virtual void HandleBarChanged(float pct);
  void ForceFill(float value);
  void FillBar(float start, float end);
  void ProcessDown();  // by a share that chance picks; from full again when it is empty
  void ProcessUp();

 private:
  float goal = 1;
};

// The bars of a battle.
class HpbarManager : public SingletonBind<HpbarManager> {
 public:
  std::vector<Ref<HpbarEBase>> hpbars;
  std::vector<Ref<HpbarUBase>> uhpbars;
  void AddHpbar(HpbarEBase* bar);
  void RemoveHpbar(HpbarEBase* bar);
  void AddUHpbar(HpbarUBase* bar);
  void RemoveUHpbar(HpbarUBase* bar);
};

}  // namespace Vastel
