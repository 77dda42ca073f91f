#include "battle/flow/ConfigIngame.h"

#include "data/GameRS.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "modes/story/ConquerorData.h"

namespace Vastel {

FIELDS(ConfigIngame, Component)
FIELDS(BackgroundManager, Component, bgIcon)

void ConfigIngame::Active() { immortal = RM::Instance()->mode == GameMode::Trial; }

void ConfigIngame::SetImmortal(bool automatic, bool isOn) { immortal = automatic ? !immortal : isOn; }

void BackgroundManager::WhenStarted() {
  const GameMode mode = RM::Instance()->mode;
  if (mode != GameMode::Story && mode != GameMode::DailyChallenge) return;
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  const ZoneData* zone = GameRS::Ins()->Tut->IsTutGameDone ? campaign->cz : &campaign->Zones.at(0);
  if (!zone) return;
  bgIcon->night = zone->night;
  bgIcon->moon = zone->moon;
  bgIcon->day = zone->day;
}

}  // namespace Vastel
