#include "battle/flow/ConfigIngame.h"

#include "data/GameRS.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "modes/daily/DailyModeData.h"
#include "modes/story/ConquerorData.h"
#include "modes/tower/TowerModeData.h"

namespace Vastel {

FIELDS(ConfigIngame, Component)
FIELDS(BackgroundManager, Component, bgIcon)

void ConfigIngame::Active() { immortal = RM::Instance()->mode == GameMode::Trial; }

void ConfigIngame::SetImmortal(bool automatic, bool isOn) { immortal = automatic ? !immortal : isOn; }

void BackgroundManager::WhenStarted() {
  const GameMode mode = RM::Instance()->mode;
  if (mode == GameMode::DailyCoin) return Paint(GameRS::Ins()->DailyMode->CZ().background);
  if (mode == GameMode::Tower) return Paint(GameRS::Ins()->TowerMode->CStage().background);
  if (mode != GameMode::Story && mode != GameMode::DailyChallenge) return;
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  const ZoneData* zone = GameRS::Ins()->Tut->IsTutGameDone ? campaign->cz : &campaign->Zones.at(0);
  if (zone) Paint({zone->night, zone->moon, zone->day});
}

void BackgroundManager::Paint(const GroundColors& colors) {
  bgIcon->night = colors.night;
  bgIcon->moon = colors.moon;
  bgIcon->day = colors.day;
}

}  // namespace Vastel
