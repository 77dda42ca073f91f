/*
 * Equips chosen teams, checks how the card screen reports their synergies, and waits in a battle
 * for what the factions do. The first test starts one card short of a synergy and completes it by
 * tapping; the second sets up a team and starts a later wave by hand. The effects come at no fixed
 * time, so that battle is advanced until a condition holds, one effect after the other.
 */
#include "Tour.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "cards/CardScreens.h"
#include "cards/screen/SynergyButton.h"
#include "cards/screen/SynergyPopup.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "framework/text/Language.h"
#include "tactics/synergy/Factions.h"
#include "tactics/synergy/SynergySystem.h"
#include "units/DroneCarrier.h"

namespace Vastel {

// A team is built around factions, and they act in its battle.
class SynergyTour : public Tour {
 protected:
  SynergyTour() : Tour("synergy_") {}
  // Searches the whole path, so a visual also counts when only one of its parents bears the name.
  static bool Shows(std::string_view name) {
    return std::ranges::any_of(WhatIsShown(), [name](const Shown& shown) {
      return shown.visual->object->Path().find(name) != std::string::npos;
    });
  }
  // The order of the ids is the order of the slots, from 0: in {104, 101, 107, ...} card 107 goes
  // to slot 2.
  void Team(std::initializer_list<int> cardIds) {
    int slot = 0;
    for (int id : cardIds) {
      Hold(id, 1);
      GameRS::Ins()->Cards->EquipByTeam(&CardOf(id), 0, slot++);
    }
  }
};

TEST_P(SynergyTour, ACardCompletesASynergy) {
  constexpr int kSecondRaider = 105;
  ReachHome();
  Team({104, 101, 107, 108, 109, 106});
  // Held but not equipped, so the synergy is still inactive when the card screen opens.
  Hold(kSecondRaider, 1);
  Tap("tabCards", 1);
  const Ref<SynergyButton> button = CardPanel::Current()->GetInChildren<SynergyButton>();
  EXPECT_EQ(button->textActive->text, Language::GetKey("synergy_inactive", "Inactivated"));
  TapCard(*game, kSecondRaider);
  Tap("equipButton");
  Tap("items/slot2", 0.5f);
  Glimpse("sparks");
  game->Play(1.5f);
  EXPECT_EQ(button->textActive->text, Language::GetKey("uiweaklyclub_actived", "Activated"));
  EXPECT_TRUE(button->objectFade->activeSelf());

  Tap("synergyButton/btnSelect");
  // The completed faction must be listed before the others.
  EXPECT_EQ(PopupHUD::Instance()->GetFrameOnTop<SynergyPopup>()->object->Find("Raider")->SiblingIndex(), 0);
  Tap("Future/buttonContentInfo");
  Tap("Raider/buttonContentInfo");
  Look("popup");
  Tap("btnTips");
  Look("tips");
  for (int open = 2; open > 0; open--) {
    game->PressBack();
    game->Play(0.5f);
  }
  // It was lit when the synergy became active, and a visit to the popup must put it out.
  EXPECT_FALSE(button->objectFade->activeSelf());
}

TEST_P(SynergyTour, RocketsFlyDronesCircleAndTimeStops) {
  ReachHome();
  Team({100, 102, 103, 106, 109, 112});
  Player player(*game);
  ASSERT_TRUE(player.EnterBattle());
  GameManager* battle = GameManager::Instance();
  battle->controller->AddCoin(120);
  for (int round = 0; round < 3; round++) player.SetUp();
  // The foes that are already there must go, or they would stand beside those of the wave started
  // below.
  GameSpawn::Instance()->DespawnAllMonster();
  GameRS::Ins()->Conqueror->cz->currentWave = 7;
  battle->ESM->StartWave(/*saved=*/false, /*isWin=*/true);
  game->Play(3);
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies) {
    // So much health keeps the foes alive until the slower effects have come. Initialize follows
    // the new maximum, so that it works from 30000.
    enemy->statBase->maxHp.SetBaseValue(30000);
    enemy->healthBase->Initialize();
  }
  // No wait after the tap, so that the conditions below are watched from the start of the fight.
  Tap("startGameButton", 0);
  ASSERT_TRUE(game->PlayUntil([] { return World::FindActive<ImperialDrone>(); }));
  ASSERT_TRUE(game->PlayUntil([] { return Shows("TimeStop"); }));
  game->Play(0.8f);
  Look("time_stop");
  ASSERT_TRUE(game->PlayUntil([battle] { return battle->Synergy->morden->crytalCount > 0; }));
  game->Play(0.3f);
  Look("rockets");
}

ON_BOTH_SCREENS(SynergyTour);

}  // namespace Vastel
