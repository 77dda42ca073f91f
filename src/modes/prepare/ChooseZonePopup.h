#pragma once
#include "framework/widgets/ListViews.h"

namespace Vastel {

class ConquerorData;
class ZonePicture;

// One zone's card in the carousel. Its model is the zone's index.
class ChooseZoneItem : public ItemView<int> {
 public:
  Ref<ZonePicture> zoneBg;
  Ref<Image> bossIcon;
  Ref<SceneObject> lockFrame;
  void UpdateUI() override;
};

// All zones in a carousel. The one in the middle becomes the current zone when the player leaves it.
class ChooseZonePopup : public LayoutFrameView<int, ChooseZoneItem> {
 public:
  Ref<Text> zoneNameText, zoneDes, clearWave;
  Ref<ButtonBase> closeButton, select;
  Ref<SceneObject> unlockGroup;  // only for an open zone
  Optional<Text> howToOpen;      // only for a locked one
  Ref<SceneObject> commonGroup;  // what tells about the zone; away while the cards move
  Ref<ScrollView> scroll;
  float v = 200;  // design px a second: slower than this, the nearest card snaps to the middle

  int zoneIndex = 0;    // in the middle
  bool active = false;  // the player drags
  Ref<ConquerorData> conquerorData;

  void SetData() override;
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void EachFrame() override;
  void Close() { Hide(); }
  void Selected();

  static int ZoneAt(float position, int zoneCount);  // of the scroll, from 0 to 1

 private:
  float Distance() const;  // from card to card, as part of the scroll's way
  void OnBeginDrag();
  void OnEndDrag() { active = false; }
  void ScaleCards();
  void Settle();
  void UpdateZoneUI();
  bool moving_ = false;  // by the player's hand, or gliding from it
  Tween focusTween_;
};

}  // namespace Vastel
