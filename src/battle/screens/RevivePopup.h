#pragma once
#include "data/views/PriceButton.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class AdsButton;

// Offers to go on after the last life was lost, for an ad or for gems, while a short countdown runs.
class RevivePopup : public TweenFrame {
 public:
  static constexpr int kGemPrice = 100;
  static constexpr float kTime = 5;  // real seconds

  Ref<ButtonBase> reviveAds, nextButton;
  Ref<PriceButton> reviveGem;
  Ref<AdsButton> adsButton;
  Ref<Image> countdownImage;
  Ref<Text> countdownText;
  Ref<SceneObject> tab2Continue;
  // Buttons and the back key only work while it offers.
  enum class State { Opening, Offering, AdRunning, Done } state = State::Done;

  Frame* OnBack() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void AddEvent() override;
  void EachFrame() override;

 private:
  void ReviveByAd();
  void ReviveByGem();
  void Grant(bool isGem);
  void Lose();
  void ShowTime();
  float elapsed = 0;
};

}  // namespace Vastel
