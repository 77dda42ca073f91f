#include "home/menu/MenuButton.h"

#include "data/GameConfig.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"

namespace Vastel {

FIELDS(MenuButton, ButtonBase, screen, fromStep, forDevelopers, needsRoom, condition, action)

void MenuButton::WhenStarted() {
  ButtonBase::WhenStarted();
  AddEvent({this, &MenuButton::Open});
}

void MenuButton::Open() {
  if (action) action->Execute(object);
  else PopupHUD::Instance()->ShowNamed(screen);
}

// The feature is asked last: some of them change their state when they are asked.
void MenuButton::Refresh(bool hasRoom) {
  const bool reached = GameRS::Ins()->Tut->CurrentStep >= fromStep;
  const bool offered = !isPutAway && (!forDevelopers || DeveloperMode()) && (!needsRoom || hasRoom);
  object->SetActive(reached && offered && (!condition || condition->CheckCondition(object)));
}

}  // namespace Vastel
