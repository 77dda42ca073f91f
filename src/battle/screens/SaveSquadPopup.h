#pragma once
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class SaveSquadData;

// Offers on the home screen to go on with a battle that was interrupted.
class SaveSquadPopup : public TweenFrame {
 public:
  Ref<ButtonBase> btnConfirm, btnRefuse, btnClose;
  Ref<SaveSquadData> data;

  Frame* OnBack() override { return this; }
  void SpecialTrigger(Callback<> onCompleted) override;
  void SetData() override;
  void AddEvent() override;

 private:
  void Continue();
  void Refuse();
  void Postpone();
};

}  // namespace Vastel
