#pragma once
#include <array>
#include <vector>

#include "framework/frames/TweenFrame.h"

namespace Vastel {

class ConquerorData;
class DifficultButton;
class PowerInfoRecommend;
class PrepareItem;
class PriceButton;
class SquadFrame;
class ZoneRewardView;

// The last screen before a campaign battle: zone, difficulty and team are chosen, and the energy is paid.
class PreparePopup : public TweenFrame {
 public:
  Ref<PrepareItem> items;  // the zone
  Ref<Text> zoneName;
  Ref<ButtonBase> closeButton, nextZone, preZone;
  Ref<Image> nextIcon, preIcon;
  Ref<SceneObject> nextNoti, preNoti;  // something newly open waits that way
  // By difficulty:
  std::vector<Ref<DifficultButton>> diffButtons;
  std::vector<Ref<Text>> powerValues;  // the advised power
  std::vector<Ref<SceneObject>> diffDes;
  std::array<Color, 3> openColor;  // of the chosen tab
  Color closeColor;
  Ref<ZoneRewardView> zoneRewardView;
  Ref<SquadFrame> squad;
  Ref<PowerInfoRecommend> powerInfo;
  Ref<PriceButton> playButton;
  Optional<Text> howToOpen;                     // in its place, for a locked zone
  Ref<CanvasGroup> equipment, cvPlay, cvClose;  // they fade in one after the other
  Ref<SceneObject> warningSysnergy;
  float showTime = 0.1f;  // seconds for each

  int czSelect = 0;     // the zone that is shown
  int currentDiff = 0;  // -1: it is locked
  Ref<ConquerorData> data;

  void SetData() override;
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void ShowZone(int zone);
  void NextZone() { ShowZone(czSelect + 1); }
  void PreviousZone() { ShowZone(czSelect - 1); }
  void ChooseDifficult(int index);
  void PlayGame();
  void Close() { Hide(); }

  // The advised power, coloured by how far the team falls short of it.
  static std::string PowerText(int advised, int power);

 private:
  void OpenDifficult(int index);
  std::string LockText(int difficulty) const;
  void ShowTeam();
  void UpdatePowerValue();
  void InvokePlay();
};

}  // namespace Vastel
