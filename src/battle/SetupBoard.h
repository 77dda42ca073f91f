#pragma once
#include <string>
#include <vector>

#include "engine/Layout.h"
#include "engine/Tween.h"
#include "framework/Vastel.h"

namespace Vastel {

class ButtonBase;
class CardView;
class GameController;
class GamePlayUI;
class IgSetupButtonGroupEffect;

// The recruit board: three cards to buy units from, rerolls, more slots, and the start of the wave.
class SetupBoard : public Component {
 public:
  static constexpr int kNoChange = -99;

  std::vector<Ref<CardView>> cards;
  Ref<IgSetupButtonGroupEffect> buttonEffect;
  Ref<ButtonBase> btnPreview;
  Sprite imgPreview, imgRecruit;
  Ref<Rect> previewPos, recruitPos;  // places of the crystal counter
  Ref<Text> coinRemainText, textPreview, currentWaveText, slotText, upgradeSlotPrice, moreGold, refreshPrice;
  Ref<ButtonBase> tutPlayButton;  // starts the wave while the board is away
  Ref<ButtonBase> startGameButton, rerollButton, upgradeSlotButton;
  Ref<Rect> targetUp, targetDown;  // heights of the board
  Ref<SceneObject> gold;           // the crystal counter
  Ref<CanvasGroup> setupCanvasGroup;
  float moveTime = 0.35f;  // seconds
  Color validColor = Color::Hex(0xffffff), invalidColor = Color::Hex(0xff5a4a);
  bool buyable = false;
  bool SaveTeamable = false;  // the run is saved when the intro is over
  Ref<GamePlayUI> gamePlay;
  Ref<GameController> controller;

  virtual void AddEvent();
  virtual void Active(bool status);
  virtual void PlayIntro();
  virtual void PlayCardIntro();
  virtual void UpdateUIStartCurrentWave();
  virtual void ForceResetCard(bool delay);
  virtual void UpdateUI();
  virtual void UpdateRefreshPrice();
  virtual void OnCoinChanged(int change);
  virtual void ForceSwipeChange();
  virtual void UpdateWaveText();
  virtual void EndWave();
  virtual void RefreshCard();
  virtual bool Rerollable();
  virtual void OnReroll() {}
  virtual void ForceRefresh(bool delay);
  virtual void UpgradeSlot();
  virtual void OnUpSlot() {}
  virtual void TutPlayGame() { StartGame(); }
  virtual void StartGame();
  virtual void OnStartWave() {}

  void Init(GamePlayUI* screen);
  void RemoveEvent();
  void EnablePlayButton(bool status);
  void TopPlayButton(bool status);
  void ForceUpdateUpgradeButton();
  void UpdateUICoinText(int change);
  void UpdateCoinValue();
  void UpdateUpslotState();
  void UpdateUISlot();
  void UpdatePriceSlot();
  void EffectExpand();
  void EffectRefreshable();
  void UpdateInfoAfterChooseTactic();
  void OnSwipeDown();
  void OnSwipeUp();
  void ShowNoti(const std::string& text);
  bool CardViewRemain() const;
  bool CardViewRemain(int count) const;
  void EndMerge();
  void ReUpdateCardView();
  void ReUpdateRefreshButton() { UpdateRefreshPrice(); }
  void UpdateEffectCard();

 private:
  Routine IEStartGame(float time);
  void Deal();
  void Slide(Rect* to, Callback<> done);
  bool starting_ = false;  // IEStartGame runs
  Tween tween, tweenFade, tween1;
};

}  // namespace Vastel
