#include "battle/board/ShipBase.h"
#include "battle/flow/GameSpawn.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "modes/results/ResultPopup.h"
#include "modes/tower/TowerModeData.h"

namespace Vastel {

// The end of a stage of the tower. It pays nothing: it records the lives that were kept, which the stage's cell pays.
class TowerResultPopup : public ResultPopup {
 public:
  std::vector<Ref<Image>> lives;

  void UpdateUI(bool status) override {
    ResultPopup::UpdateUI(status);
    reachWaveText->text = GameRS::Ins()->TowerMode->CStage().GetFloorName();
    for (int i = KeptLives(); i < std::ssize(lives); i++) lives[i]->color = Palette::Ink;
  }

 protected:
  void CaculatorCoin(bool) override {
    if (isWin) GameRS::Ins()->TowerMode->RecordWin(KeptLives());
  }

 private:
  int KeptLives() const { return isWin ? GameSpawn::Instance()->ship->life : 0; }
};
FIELDS(TowerResultPopup, ResultPopup, lives)

}  // namespace Vastel
