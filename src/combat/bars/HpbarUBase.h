#pragma once
#include "combat/bars/HpbarBase.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

// A unit's bar. It also shows where a stronger unit of its type waits on the tray: a mark on both and, while one of
// them is dragged, a line.
class HpbarUBase : public HpbarBase {
 public:
  Optional<SceneObject> hpGroup;  // hidden on the tray
  Optional<Image> hpb;
  Color unitHpBar = Palette::Lime, fakeUnitHpBar = Palette::Hot;
  Optional<SceneObject> notiSameUnit, notiReplace;
  Optional<Line> lineConnect;
  LifeRef<UBase> ubase, uConnect;
  bool IsTutorial = false;  // a lesson shows it above its dark cover

  void SetColor() override;
  void Initialize(int rank) override;
  void Appear() override;
  void HpActive(bool active) override;
  void UpgradeStar(int rank) override;
  void TurnNotiSameUnit(bool status, UBase* uConnect) override;
  void TurnReplace(bool status) override;
  void ActiveNoti(bool onBoard) override;
  void LineConnect() override;
  void LineDisConnect() override;
  void Updating() override;
  // Marks the pair of that type anew. Whoever changes sides, rises or leaves has to ask for it.
  static void CheckAllNoti(int id);

 private:
  void ShowMark(bool shown);
};

// The bar of a unit whose skill needs no mana.
class HpBarU22 : public HpbarUBase {
 public:
  void SkillActive() override {}
};

}  // namespace Vastel
