#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "modes/daily/DailyModeData.h"
#include "modes/results/ResultPopup.h"

namespace Vastel {

// The end of a daily run: coins for a won one, and nothing else.
class DailyResultPopup : public ResultPopup {
 public:
  void UpdateUI(bool status) override {
    ResultPopup::UpdateUI(status);
    reachWaveText->text = GameRS::Ins()->DailyMode->GetVersionName();
  }

 protected:
  void CaculatorCoin(bool) override {
    if (!isWin) return;
    GameRS::Ins()->DailyMode->RecordWin();
    Earn(GameRS::Ins()->DailyMode->GetReward());
  }
};
FIELDS(DailyResultPopup, ResultPopup)

}  // namespace Vastel
