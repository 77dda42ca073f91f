#pragma once
#include <vector>

#include "engine/core/Tween.h"
#include "framework/core/Countdowner.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

class GameAction;
class MoreEnergyData;

enum class CurrencyType { Coin, Gem, Energy, WildCard, Skill, Star };

// The player's level and the experience for the next one.
class LevelProgressView : public Component {
 public:
  Ref<Text> level, percent;
  Ref<Image> fill;
  int eventKey = 0;  // tells of changes
  void WhenStarted() override;
  void UpdateUI();
};

// How much the player has of one thing. The number runs to its new value.
class CurrencyView : public Component {
 public:
  CurrencyType Type = CurrencyType::Coin;
  int itemID = 1;
  int eventKey = 0;  // tells of changes
  Ref<Text> amountText;
  Optional<ButtonBase> btnSelect;
  Ref<GameAction> selectAction;  // leads to where there is more

  void WhenStarted() override;
  void WhenEnabled() override;
  void UpdateText(int value);
  void OnValueChanged();
  void CheckPreviousValue(int value);
  void OnSelectButtonClicked();

 private:
  int Held() const;
  int previousValue_ = 0;  // as shown
  Tween curTween_;
};

// Counts down to the next energy, and gives it.
class EnergyRecoveryView : public Component {
 public:
  EnergyRecoveryView();
  Ref<Text> timeValue;
  int reloadValue;  // seconds

  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenAppPauses() override;
  void WhenAppResumes() override;
  void EachFrame() override;
  void CheckCooldownable();

 private:
  MoreEnergyData* Data() const;
  void Stop();
  void CatchUp();
  void Tick();
  void ShowTime();
  Countdowner cd_;
  int currentTime_ = 0;  // seconds left
  bool cooldownable_ = false;
};

// The bar with all counters at the top of the home screens.
class CurrencyFrame : public Component {
 public:
  std::vector<Ref<CurrencyView>> currencyPool;
  Ref<LevelProgressView> levelProgress;
  bool alwaysTopMost = false;

  static CurrencyFrame* Current();  // null in a scene without the bar
  void WhenCreated() override;
  void WhenEnabled() override;
  void AddAllCurrency() { useableCurrency_ = currencyPool; }
  void AutoTopMost(bool status);             // above popups
  static void ShowAbovePopups(bool status);  // for a popup that spends or gives what the bar shows
  void UpdateUI() { levelProgress->UpdateUI(); }
  void AddCurrencyView(CurrencyType type);
  void RemoveCurrencyView(CurrencyType type);
  void Active(CurrencyType type, bool status);
  void SetActive(bool active) { object->SetActive(active); }

 private:
  std::vector<Ref<CurrencyView>> useableCurrency_;
};

}  // namespace Vastel
