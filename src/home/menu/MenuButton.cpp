#include "home/menu/MenuButton.h"

#include "data/GameConfig.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"

namespace Vastel {

FIELDS(MenuButton, ButtonBase, screen, fromStep, forDevelopers, condition, action)

void MenuButton::Open() {
  if (action) action->Execute(object);
  else PopupHUD::Instance()->ShowNamed(screen);
}

// The feature is asked last: some of them change their state when they are asked.
void MenuButton::Refresh(bool hasRoom) {
  const bool reached = GameRS::Ins()->Tut->CurrentStep >= static_cast<GameProgressStep>(fromStep);
  const bool offered = !forDevelopers || DeveloperMode();
  object->SetActive(hasRoom && reached && offered && (!condition || condition->CheckCondition(object)));
}

}  // namespace Vastel
