#include "Tour.h"
#include "home/menu/HomePanel.h"

namespace Vastel {

// The home screen and what belongs to it.
class HomeTour : public Tour {
 protected:
  HomeTour() : Tour("home_") {}
};

// No player has all features at once.
TEST_P(HomeTour, WithEveryButton) {
  ReachHome();
  HomeMenuFrame* menu = HomePanel::Current()->menu;
  std::vector<MenuButton*> buttons;
  menu->object->CollectInChildren(buttons);
  for (MenuButton* button : buttons) {
    button->screen = "HomePanel";
    button->condition = nullptr;
    button->forDevelopers = false;
    button->object->SetActive(true);
  }
  menu->isRightMore = true;
  menu->UpdateUI();
  game->Play(2.5f);
  Look("menu_wide");
  Tap("btnRight");
  Look("menu_folded");
}

ON_BOTH_SCREENS(HomeTour);

}  // namespace Vastel
