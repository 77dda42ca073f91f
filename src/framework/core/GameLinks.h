#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class HUDLayer;

// An item id and an amount, as reward screens show them.
struct Reward {
  int id = 0, amount = 0;
};

struct ItemLook {
  std::string name, description;
  Sprite icon;
  bool random = false;  // stands for others, which are drawn when it is opened
};

struct CardLook {
  std::string name;
  Sprite picture, classIcon;
  int level = 0, price = 0;  // level from 0
  bool isNew = false;
  std::string progressText;
  float progress = 0;  // 1: enough pieces for the next level
};

// The tabs at the foot of the home scene.
enum class ToolBarType { Shop, Card, Home, TechCore, Collection };

// What a popup may have changed of the home screen below it. Another day may change the whole menu.
enum class HomePart { Zone, Menu, LeftMenu, RightMenu, WelcomeButton, ExclusiveButton };

// What the common screens ask about things that belong to the rooms above them. Each room puts its answers in before
// the game starts:
//   static const bool linked = (Links().adsFree = [] { return GameRS::Ins()->...; }, true);
// Until then these hold.
struct GameLinks {
  std::function<bool()> backKeyWorks = [] { return true; };                  // not in the first steps of the tutorial
  std::function<bool()> tutorialCovers = [] { return false; };               // a tutorial lies over the home screens
  std::function<HUDLayer*()> battleScreens = [] { return nullptr; };         // null: there is no battle
  std::function<bool()> isCombating = [] { return false; };                  // a wave is being fought
  std::function<void()> showAdvancedTraining = [] {};                        // its start or its pass, as its data says
  std::function<SceneObject*()> tapEffect = [] { return nullptr; };          // template of the ring under a finger
  std::function<Color()> greyText = [] { return Color{0.5f, 0.5f, 0.5f}; };  // of a view that is greyed out

  // The home screens
  std::function<void(ToolBarType)> showTab = [](ToolBarType) {};  // and closes all popups
  std::function<void(HomePart)> updateHome = [](HomePart) {};     // if they are there

  // What greets a new player. False: it is not due.
  std::function<bool()> tellStory = [] { return false; };
  std::function<bool()> askForName = [] { return false; };  // the battle waits: its scene is loaded again after it

  std::function<void()> saveTest = [] {}, loadTest = [] {};  // the developers' files, one for each feature

  std::function<ItemLook(int id)> item = [](int id) { return ItemLook{std::to_string(id), {}, {}}; };
  std::function<std::optional<CardLook>(int id)> card = [](int) { return std::nullopt; };  // empty: no card
  std::function<void(int id)> cardSeen = [](int) {};
  // What a reward really gives: random ones are drawn and granted by this, so ask once.
  std::function<std::vector<Reward>(Reward)> openReward = [](Reward reward) { return std::vector{reward}; };

  std::function<bool()> adsFree = [] { return false; };
  std::function<bool()> adReady = [] { return false; };  // or none is needed
  std::function<void(Callback<> watched, Callback<> failed)> showAd = [](Callback<>, Callback<> failed) { failed(); };
};
GameLinks& Links();

}  // namespace Vastel
