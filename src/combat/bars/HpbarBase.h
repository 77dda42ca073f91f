#pragma once
#include <vector>

#include "engine/core/Object.h"
#include "framework/core/Vastel.h"

namespace engine {
class Canvas;
}

namespace Vastel {

class CharacterBase;
class UBase;

// The small bar at a fighter: HP, barrier, mana and stars for its rank. It moves towards each new value.
class HpbarBase : public Component {
 public:
  LifeRef<CharacterBase> eBase;
  float speed = 1;                    // bar lengths a second
  bool activeEnable = false;          // shown from the start
  Optional<SceneObject> hpp, sp, bp;  // HP, mana, and behind the HP what the barrier adds: their x scale is the share
  Optional<SceneObject> skillGroup;
  std::vector<Ref<SceneObject>> stars;  // as many as a fighter of the highest rank shows
  float starDistance = 0.24f;
  int rank = 0;
  Vec2 offset{0, -0.61f};  // from its owner, whose child it is

  void WhenCreated() override;
  void WhenStarted() override;
  // Moves its parts a step towards their goals, in a fight or not. It is switched off while they are there.
  void EachFrame() override;
  virtual void SetColor() {}
  virtual void Initialize(int rank);
  virtual void TopMost(bool status, bool isAll);  // drawn above all, as its owner is while it is dragged
  virtual void HandleBarChanged(float pct);
  virtual void Appear() {}
  virtual void SkillActive();
  virtual void HpActive(bool active) {}
  virtual void UpgradeStar(int rank);
  virtual void OnBarrierChanged(float pct);
  virtual void Updating() {}  // each frame in which its owner fights
  virtual void Unbinding() {}
  virtual void TurnNotiSameUnit(bool status, UBase* uConnect) {}
  virtual void TurnReplace(bool status) {}
  virtual void ActiveNoti(bool onBoard) {}
  virtual void LineConnect() {}
  virtual void LineDisConnect() {}

  virtual void SetU(CharacterBase* owner);
  void OnHpChanged(float pct);
  void StartFill();
  void ForceFill(float share);
  void ForceFillSkill(float share);
  void BarrierForceFill(float share);

 private:
  void SetData();
  void MoveTo(float& goal, float share);

  Canvas* canvas = nullptr;
  int restingOrder = 0;         // of the canvas, while nobody drags its owner
  float hpNow = 1, hpGoal = 1;  // shares: shown and wanted
  float barrierNow = 0, barrierGoal = 0;
};

}  // namespace Vastel
