#pragma once
#include <string>
#include <vector>

#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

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
  static constexpr float kFold = 406, kAway = 660;  // design px that the offer and the whole board sink

  std::vector<Ref<CardView>> cards;
  Ref<IgSetupButtonGroupEffect> buttonEffect;
  Ref<SceneObject> board;  // leaves for the fight
  Ref<SceneObject> offer;  // its part above the lowest row, which folds away while the player looks at the enemies
  Ref<ButtonBase> btnPreview;
  Ref<Image> viewIcon;
  Ref<SceneObject> gold;                    // the crystal counter
  Ref<SceneObject> previewPos, recruitPos;  // its places
  Ref<Text> coinRemainText, currentWaveText, slotText, upgradeSlotPrice, moreGold, refreshPrice;
  Ref<ButtonBase> startGameButton, rerollButton, upgradeSlotButton;
  Ref<CanvasGroup> setupCanvasGroup;
  float moveTime = 0.35f;  // seconds
  Color validColor = Palette::Paper, invalidColor = Palette::Hot;
  bool buyable = false;
  bool SaveTeamable = false;  // the run is saved when the intro is over
  Ref<GamePlayUI> gamePlay;
  Ref<GameController> controller;

  virtual void AddEvent();
  virtual void Active(bool status);
  virtual void PlayIntro();
  virtual void PlayCardIntro();
  virtual void ForceResetCard(bool delay);
  virtual void UpdateUI();
  virtual void UpdateRefreshPrice();
  virtual void OnCoinChanged(int change);
  virtual void ForceSwipeChange();
  virtual void UpdateWaveText();
  virtual void EndWave();
  virtual void RefreshCard();  // the player asks for new cards
  virtual bool Rerollable();   // also pays for new cards and deals them
  virtual void OnReroll() {}
  virtual void ForceRefresh(bool delay);  // deals them for nothing
  virtual void UpgradeSlot();
  virtual void OnUpSlot() {}
  virtual void TutPlayGame() { StartGame(); }
  virtual void StartGame();
  virtual void OnStartWave() {}

  static SetupBoard* Current();  // of this battle; null while one is played without a screen
  void Init(GamePlayUI* screen);
  void RemoveEvent();
  void EnablePlayButton(bool status);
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
  bool CardViewRemain() const { return CountOnOffer() > 0; }
  bool CardViewRemain(int count) const { return CountOnOffer() == count; }
  void EndMerge();
  void ReUpdateCardView();
  void ReUpdateRefreshButton() { UpdateRefreshPrice(); }
  void UpdateEffectCard();

 protected:
  void ShowWave(int won, int waves);
  void ShowWarning();      // that this can't be done in this mode
  void InvokeStartGame();  // without asking whether it can be

 private:
  void Deal();
  int CountOnOffer() const;
  void BuySlot();
  void ShowCoinChange(int change);
  Routine IEStartGame(float time);
  void Slide(float folded, float away, SceneObject* counter);

  RoutineRef starting_;
  Tween rise_, fade_;  // of `moreGold`
};

}  // namespace Vastel
