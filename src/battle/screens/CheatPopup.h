#pragma once
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// The developer's panel of a battle: any unit at any rank, and a leap to a late wave.
class CheatPopup : public Component {
 public:
  Ref<ButtonBase> closeButton, next, pre, nextnext, prepre, spawn, btnHide;
  Optional<ButtonBase> btnGotoWave20;
  Ref<Text> unitName;
  Ref<Image> unitIcon;
  Ref<TextInput> unitRank;

  void Open();
  void WhenCreated() override;

 private:
  void Step(int units);
  void UpdateUI();
  void Spawn();
  void GotoWave20();
  void Close() { object->SetActive(false); }
  void HideForGood();
  int current_ = 0;  // index into the list of cards
};

int TypedNumber(const TextInput& input, int fallback);

}  // namespace Vastel
