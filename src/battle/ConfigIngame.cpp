/*
 * Holds the battle's switch against dying, which Active turns on in Trial mode and off in the
 * others.
 */
#include "battle/ConfigIngame.h"

#include "data/GameRS.h"
#include "data/RM.h"
#include "engine/Fields.h"
#include "modes/ConquerorData.h"

namespace Vastel {

FIELDS(ConfigIngame, Component)
FIELDS(BackgroundManager, Component, bgIcon)

void ConfigIngame::Active() {
  immortal = RM::Instance()->mode == GameMode::Trial;
}

// With automatic set the switch flips and isOn is ignored.
void ConfigIngame::SetImmortal(bool automatic, bool isOn) {
  immortal = automatic ? !immortal : isOn;
}

void BackgroundManager::WhenStarted() {
}

}  // namespace Vastel
