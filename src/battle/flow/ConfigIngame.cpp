/*
 * Sets the battle's immortality from the mode or by a switch, and gives the ground the colours of
 * the controller's zone.
 */
#include "battle/flow/ConfigIngame.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "data/RM.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ConfigIngame, Component)
FIELDS(BackgroundManager, Component, bgIcon)

void ConfigIngame::Active() { immortal = RM::Instance()->mode == GameMode::Trial; }

// When automatic, it flips the present state and ignores isOn.
void ConfigIngame::SetImmortal(bool automatic, bool isOn) { immortal = automatic ? !immortal : isOn; }

void BackgroundManager::WhenStarted() {
  const std::optional<GroundColors> colors = GameManager::Instance()->controller->Ground();
  // Without colours the ground keeps its own.
  if (colors) std::tie(bgIcon->night, bgIcon->moon, bgIcon->day) = std::tie(colors->night, colors->moon, colors->day);
}

}  // namespace Vastel
