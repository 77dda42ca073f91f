#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/story/StoryMode.h"

namespace Vastel {

// The challenge's rules: the campaign's, but no wave pays, and the best one of the day is recorded.
class ChallengeModeController : public StoryGameController {
 public:
  void EndSession() override {
    StoryGameController::EndSession();
    SaveNow();  // no result screen follows that would
  }
  bool Revivable() const override { return false; }
  std::string ResultScreen() const override { return {}; }

 protected:
  void PayWave(bool) override {}
  bool CountWonWave() override {
    const bool last = StoryGameController::CountWonWave();
    GameRS::Ins()->DailyChallengeData->RecordWave(conqueror->CW());
    return last;
  }
};
FIELDS(ChallengeModeController, StoryGameController)

// The campaign's chosen zone from its first wave, whatever run is saved.
class ChallengeModeSpawner : public ZoneSpawner {};
FIELDS(ChallengeModeSpawner, ZoneSpawner)

// The challenge's battle screen, which offers tactics where the campaign's zone does.
class ChallengeModeGameUI : public GamePlayUI {};
FIELDS(ChallengeModeGameUI, GamePlayUI)

}  // namespace Vastel
