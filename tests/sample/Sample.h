#pragma once
#include "framework/widgets/ListViews.h"
#include "framework/widgets/Widgets.h"

namespace Vastel {

// A screen on which all common pieces can be seen and tried: the scene "Sample".
class SampleHome : public TweenFrame {
 public:
  struct Zone {
    std::string key, name;  // the name's key in other languages; its English text
    Sprite land;
    Color night, moon;
  };
  std::vector<Zone> zones;
  Ref<SwipeButton> zone;  // a swipe shows the next one, a tap lets it jump
  Ref<Text> zoneName;
  Ref<Image> night, moon, land;
  std::vector<Ref<TabBase>> tabs;
  Ref<HoldButton> hold;
  Ref<FillAmountBase> bar;
  Ref<SwitchButton> sound, music;
  Ref<ButtonBase> btnList, btnNotice, btnCards, btnLanguage, btnLocked, btnRewards;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;

 private:
  void GoToZone(size_t next);
  void ShowZone();
  void ShowTab(TabBase* chosen);
  void ShowRewards();
  void ShowCards();
  void Lock();
  size_t zone_ = 0;
};

class SampleRow : public ItemView<int> {
 public:
  Ref<Text> label, note;
  Ref<FillAmountBase> bar;
  Ref<ButtonBase> button;
  void UpdateUI() override;
  void AddEvent() override;
};

// A long list, for the feel of scrolling.
class SampleList : public LayoutFrameView<int, SampleRow> {
 public:
  void OnShow(Callback<> onCompleted, bool instant) override;
  void InvokeOnClaimed(int row) override;
};

}  // namespace Vastel
