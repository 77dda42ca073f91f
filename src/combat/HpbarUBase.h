#pragma once
#include "combat/HpbarBase.h"
#include "engine/Visuals.h"

namespace Vastel {

// A unit's bar. It also shows which units could merge: a mark on both and, while one of them is dragged, a line.
class HpbarUBase : public HpbarBase {
 public:
  Optional<SceneObject> hpGroup;  // hidden on the tray
  Optional<Image> hpb;
  Sprite unitHpBar, fakeUnitHpBar;
  Optional<SceneObject> notiSameUnit, notiReplace;
  Optional<Line> lineConnect;
  LifeRef<UBase> ubase, uConnect;
  bool IsTutorial = false;  // drawn above all during the first battle

  void SetColor() override;
  void Initialize(int rank) override;
  void TopMost(bool status, bool isAll) override;
  void Appear() override;
  void HpActive(bool active) override;
  void UpgradeStar(int rank) override;
  void TurnNotiSameUnit(bool status, UBase* uConnect) override;
  void TurnReplace(bool status) override;
  void ActiveNoti(bool status) override;
  void LineConnect() override;
  void LineDisConnect() override;
  void CheckAllNoti(int id) override;
};

// The bar of a unit whose skill needs no mana.
class HpBarU22 : public HpbarUBase {
 public:
  void SkillActive() override {}
};

}  // namespace Vastel
