#pragma once
#include <vector>

#include "cards/screen/CardFace.h"
#include "data/views/InnerPanel.h"
#include "data/views/PriceButton.h"
#include "framework/core/TimeReset.h"
#include "progression/passes/PassLadder.h"

namespace Vastel {

// Offers the premium track with the season's unit.
class BPBuyPanel : public InnerPanel {
 public:
  Ref<UnitFigure> skeleton;
  Ref<Image> imageBgUnit, imageClass, imageFaction;
  Ref<Text> nameUnit, season, textFaction, textClass;
  Ref<RewardRow> total;  // what all premium rows add up to
  Ref<PriceButton> buy;
  Ref<ButtonBase> btnDetail, btnBonus;

  void Open();
};

// Explains the bonus gems.
class BattlePassBonusFrame : public InnerPanel {
 public:
  Ref<Text> textGem;

  void Open();
};

// The last row of the pass, which collects the bonus gems.
class BattlePassBonusItem : public Component {
 public:
  Ref<ButtonBase> buttonBonus;
  Ref<Text> textGem;
  Ref<SceneObject> unlockIcon, maskLock;

  void UpdateUI();
};

// The battle pass: the season's unit, the way to the next level and all rows.
class BattlePassPopup : public TweenFrame {
 public:
  Ref<ButtonBase> infoProgessButton;
  Ref<Image> progressBar, imageBgSSR;
  Ref<UnitFigure> imageUnitSSR;
  Ref<Text> progressText, txtSeason, lv;
  Ref<UITimeReset> uiTimeReset;
  std::vector<Ref<SceneObject>> stars;
  Ref<PassLadder> reward;
  Ref<PassButtons> buttons;
  Ref<BattlePassBonusItem> itemBonus;
  Ref<BPBuyPanel> bpBuyPannel;
  Ref<BattlePassBonusFrame> battlePassBonusFrame;
  Ref<InnerPanel> purchaseCompleted;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;
  void ShowBuyPanel();

 private:
  void ShowSeason();
  void UpdateUI();
  void ShowRows();
  void ClaimAll();
  void PurchaseSuccess();
  void OpenCardInfo();
  void Twinkle();

  Tween twinkle_;
};

// Tells where the pass's experience comes from.
class BattlePassExpInfo : public TweenFrame {};

// Opens the next row for gems.
class BattlePassUnlockProgess : public TweenFrame {
 public:
  Ref<Text> level;
  Ref<RewardRow> rewards;
  Ref<PriceButton> gemButton;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;

 private:
  void Unlock();
};

// The pass in short, on its button of the home screen.
class BPInfo : public Component {
 public:
  Ref<SceneObject> nuti;
  Ref<Image> progress, imageBgBattlePass;
  Ref<Text> lv, textSeason, textProgess;

  void WhenStarted() override;
  void WhenEnabled() override { UpdateUI(); }
  void UpdateUI();
};

}  // namespace Vastel
