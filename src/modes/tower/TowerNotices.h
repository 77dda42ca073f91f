#pragma once
#include <array>
#include <string>

#include "data/views/InnerPanel.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class WhiteFrameEffect;

// Offers a buff together with a debuff for a whole battle in the tower.
class ChallengePopup : public TweenFrame {
 public:
  enum Option { kHeal, kRespawn, kRankUp, kMoreElites, kOptions };

  Ref<Image> buffIcon, debuffIcon;
  Ref<Text> buffDes, debuffDes;
  Ref<ButtonBase> btnAccept, btnSkip;
  std::array<Sprite, kOptions> icon;
  std::array<std::string, kOptions> des, keyDes;
  Ref<SceneObject> buffGroup, debuffGroup;
  Ref<WhiteFrameEffect> whiteBuff, whiteDebuff;
  int buffIndex = kHeal, debuffIndex = kRankUp;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override { return this; }
  void Action();
  void ActionX(int index);
  void Close();

 private:
  void UpdateUI();
  Routine Reveal();
};

// Asks before a hall's first room is started, since nothing can be bought after it.
class DailyNoticeReady : public InnerPanel {
 public:
  Ref<ButtonBase> btnConfirm;

  void WhenCreated() override;
  void Open(Callback<> onConfirm);
  void PlayGame();

 private:
  Callback<> onConfirm_;
};

}  // namespace Vastel
