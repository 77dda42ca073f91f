#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"

namespace Vastel {

class DailyChallenge;
class SquadFrame;

// A chest of the challenge: a tap opens it when its wave was reached, and else tells what it holds.
class DailyChallengeChest : public Component {
 public:
  Ref<SceneObject> objectCover, objectNoti, objectTaken;
  Ref<SceneObject> lightAnimation;  // glows while it can be opened
  Ref<ButtonBase> buttonChest;
  Ref<Text> textWave;
  int indexChest = 0;
  Ref<DailyChallenge> dailyChallenge;

  void WhenCreated() override;
  void UpdateState();
  void EventButtonChest();
  void PauseTween() { lightAnimation->SetActive(false); }
};

// What a chest holds.
class DailyChallengeChestInfo : public Component {
 public:
  Ref<Text> textCoin, textStar, textAblity;
  void EachFrame() override;         // a touch anywhere folds it
  void SetData(int index, float x);  // it moves under the chest at that world position
};

// The challenge's screen: today's best wave with its chests, the entries, and the team that goes.
class DailyChallenge : public TweenFrame {
 public:
  Ref<SquadFrame> squad;
  Ref<ButtonBase> btnStartGame, btnClose, btnBuyRemainningEntry, buttonInfo, buttonCloseInfo;
  Ref<Text> textResetTime, textSatmina, textBestWave, textZone;
  Ref<CanvasGroup> mainGroup, squadGroup, playGroup, closeGroup;  // they fade in one after the other
  Ref<SceneObject> dailyChallengeInfo;                            // the rules
  Color colorNormal, colorNotEnought;                             // of the entries
  Ref<DailyChallengeChestInfo> ChestInfo;
  std::vector<Ref<DailyChallengeChest>> dailyChallengeChests;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;
  void UpdateUI();
  void StartGame();
  void Close() { Hide(); }
  void EventActiveInfo();
  void EventCloseInfo();
  void EventActiveChestInfo(int index, float x);
  void EventButtonBuyRemainningEntry();

 private:
  void ShowEntries();
  Routine CountDown();
  RoutineRef routineTimeCounter;
};

}  // namespace Vastel
