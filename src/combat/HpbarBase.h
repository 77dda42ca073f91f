#pragma once
#include <vector>

#include "engine/Object.h"
#include "framework/Vastel.h"

namespace Vastel {

class CharacterBase;
class UBase;

// The small bar over a fighter: HP, barrier, mana and a star for its rank. It moves towards each new value.
class HpbarBase : public Component {
 public:
  LifeRef<CharacterBase> eBase;
  float speed = 1;                    // bar lengths a second
  bool activeEnable = false;          // shown from the start
  Optional<SceneObject> hpp, sp, bp;  // covers of what is missing: their x scale is the missing share
  Optional<SceneObject> skillGroup;
  std::vector<Ref<SceneObject>> stars;  // one for each rank
  int rank = 0;
  Vec2 offset{-0.5f, 0.75f};  // from its owner, whose child it is

  void WhenStarted() override;
  virtual void SetColor() {}
  virtual void Initialize(int rank);
  virtual void TopMost(bool status, bool isAll);
  virtual void HandleBarChanged(float pct);
  virtual void Appear() {}
  virtual void SkillActive();
  virtual void HpActive(bool active) {}
  virtual void UpgradeStar(int rank);
  virtual void SetU(CharacterBase* owner);
  virtual void OnBarrierChanged(float pct);
  // Each frame: moves its parts a step towards their goals, and writes nothing while they are there.
  virtual void Updating();
  virtual void Unbinding() {}
  virtual void TurnNotiSameUnit(bool status, UBase* uConnect) {}
  virtual void TurnReplace(bool status) {}
  virtual void ActiveNoti(bool status) {}
  virtual void LineConnect() {}
  virtual void LineDisConnect() {}
  virtual void CheckAllNoti(int id) {}

  void OnHpChanged(float pct);
  void StartFill();
  void ForceFill(float missing);
  void ForceFillSkill(float share);
  void BarrierForceFill(float missing);

 protected:
  float hpNow = 0, hpGoal = 0;  // missing shares: shown and wanted
  float barrierNow = 1, barrierGoal = 1;
};

}  // namespace Vastel
