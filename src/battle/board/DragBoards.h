#pragma once
#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;
class UBase;

// What appears while a unit is dragged.
class DragBoard : public Component {
 public:
  Ref<CanvasGroup> group;
  float duration = 0.2f;       // seconds of the fade
  bool currentStatus = false;  // shown
  Ref<CardData> card;
  LifeRef<UBase> ubase;

  void Active(bool status, UBase* unit);

 protected:
  virtual void PlayAnim(bool status) = 0;
  void Fade(bool status);
};

// The sell area, with the price of the dragged unit and the row that suits it.
class SellBoardController : public DragBoard {
 public:
  std::vector<Ref<Image>> rows;  // marks of the row
  Ref<SceneObject> arrow;        // from the tray to the board
  Ref<Text> sellValue;

  void WhenStarted() override;
  static int GetSellValue(UBase* unit);

 protected:
  void PlayAnim(bool status) override;

 private:
  void ShowHints(bool status);
};

// A strip that tells about the dragged unit.
class TopBoardController : public DragBoard {
 public:
  Ref<Figure> unitAnim;
  Ref<Image> disc, imgClass;
  Ref<Text> txtClass, txtRange, txtSigns;

  void WhenStarted() override;

 protected:
  void PlayAnim(bool status) override;
};

}  // namespace Vastel
