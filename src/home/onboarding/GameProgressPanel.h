#pragma once
#include <array>
#include <string>

#include "data/TutorialRS.h"
#include "framework/frames/Frame.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

class ZonePicture;

// How the opening of one feature is announced.
struct FeaturePoster {
  Sprite icon;
  std::string keyTitle, title, keyNote, note;
};

// Opens the game's features one after the other: a padlock breaks, and the feature's icon flies to its button. It also
// announces new zones.
class GameProgressPanel : public Frame {
 public:
  enum Feature {
    Shop,
    Cards,
    Missions,
    Afk,
    Techcore,
    Synergy,
    BattlePass,
    QuickReward,
    Welcome,
    Daily7d,
    Daily28d,
    Piggy,
    DailyMode,
    Stars,
    Abilities,
    GiftCenter,
    CyperMarket,
    Collection,
    kFeatures
  };

  std::array<FeaturePoster, kFeatures> posters;
  Ref<CanvasGroup> poster;  // all but the icon
  Ref<SceneObject> lockTrans;
  Ref<Particles> lockEffect;
  Ref<Image> featureIcon;
  Ref<Text> featureName, featureNote;
  Ref<SceneObject> zoneGroup, zoneTrans;
  Ref<ZonePicture> zonePicture;
  Ref<Text> zoneName, zoneDes;
  Ref<ButtonBase> btnContinue;

  static Ref<GameProgressPanel> Current();  // empty outside of the home scene

  void ShowProgress();  // whatever is due next
  void SetStep(GameProgressStep step, bool apply);
  void ShowTriggerPopup();
  void UnlockUpgradeStar();
  void Close();
  bool IsPresenting() const { return presenting_; }

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;

 private:
  void ShowStep();
  void ShowNewZone();
  void UnlockDailyMode();
  void ShowWeeklyClub();
  void ShowStars(Callback<> then);
  void UnlockShop();
  void OpenCardInfo();
  void UnlockDailyMission();
  void UnlockAFK();
  void UnlockTechcore();
  void UnlockSynergy();
  void UnlockQuickReward();
  using Then = void (GameProgressPanel::*)();
  void UnlockButton(Feature feature, SceneObject* button, GameProgressStep next,
                    Then then = &GameProgressPanel::ShowProgress);
  void ShowPopup(const std::string& type);

  void Present(Feature feature, SceneObject* target, Callback<> then);  // without a target it waits for a tap
  Routine BreakLock(Ref<SceneObject> target, Callback<> then);
  Routine DropBanner();
  void Active();
  void AwaitTap(Callback<> then);
  void Continue();
  void Leave();

  bool presenting_ = false, starsDue_ = false;
  Vec2 iconPlace_;
  Callback<> onContinue_;
};

}  // namespace Vastel
