#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"

namespace Vastel {

// Asks for one to five stars, and takes those who give five to the game's page in the store.
class RateGame : public TweenFrame {
 public:
  Ref<ButtonBase> btnRate, btnCloseThanks;
  std::vector<Ref<ButtonBase>> btnSelect;  // the stars; the child "selected" of each is its filling
  Ref<SceneObject> menu, thanksGroup;

  void AddOnClose(Callback<> action) { onClose_ = std::move(action); }
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void SpecialTrigger(Callback<> onCompleted) override;

 private:
  void Rate(int index);
  void UpdateUI(bool showMenu);
  void GoStorePage();
  void Close() { Hide(); }
  int starIndex_ = 0;
  Callback<> onClose_;
};

}  // namespace Vastel
