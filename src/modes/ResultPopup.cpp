/*
 * Ends a battle on screen: it stops play, shows victory or defeat, counts the earned experience
 * into the level bar and then shows the rewards. SetStatus starts it, and Showing plays the
 * opening with the input locked. CheckLevelUp and ShowLevelUpPopup call each other until the rest
 * no longer fills a level. Only then does CloseUp bring the rewards and the home button, unlock
 * the input and save.
 */
#include "modes/ResultPopup.h"

#include "battle/BoardController.h"
#include "battle/GameController.h"
#include "battle/GameManager.h"
#include "battle/GamePlayUI.h"
#include "battle/GameSpawn.h"
#include "battle/InputController.h"
#include "battle/ScrollBoard.h"
#include "battle/TimeManager.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "engine/Fields.h"
#include "framework/HUDManager.h"
#include "framework/SoundIG.h"
#include "framework/Widgets.h"
#include "progression/ProfileData.h"

namespace Vastel {

FIELDS(ResultPopup, TweenFrame, itemPrefab, container, homeButton, winUI, loseUI, winAnim, loseAnim, heroes,
       reachZoneCanvas, levelCanvas, reachWaveText, currentLevelText, percent, levelFill, scroll)

void ResultPopup::AddEvent() { homeButton->AddEvent({this, &ResultPopup::ReloadScene}); }

void ResultPopup::SetStatus(bool won) {
  // Set before ShowPopup, whose routine reads it to choose the animation.
  isWin = won;
  ShowPopup();
  UpdateUI(won);
  won ? SoundIG::Instance()->Victory() : SoundIG::Instance()->Defeat();
}

void ResultPopup::UpdateUI(bool status) {
  winUI->SetActive(status);
  loseUI->SetActive(!status);
  homeButton->object->SetActive(false);
  const auto& team = GameRS::Ins()->Cards->CardUsable();
  for (size_t i = 0; i < heroes.size(); i++) {
    // A small team repeats: three cards on five places give 0, 1, 2, 0, 1. The team must have at
    // least one entry; an empty entry leaves the picture as it is.
    CardData* card = team[i % team.size()];
    if (card) heroes[i]->sprite = card->CardIcon;
    if (status) continue;
    heroes[i]->look = Look::Grey;
    heroes[i]->color = Color::Hex(0xb9aee8);
  }
  InputController::Instance()->ChangeCast(false);
  ScrollBoard::Instance()->Lock();
}

// ---- One step after the other

void ResultPopup::ShowPopup() {
  BoardController::Instance()->ResetData();
  GamePlayUI* screen = IngameHUD::Instance()->GameUI;
  screen->IsStartGame = false;
  screen->object->SetActive(false);
  reachZoneCanvas->alpha = levelCanvas->alpha = 0;
  HideRows();
  Start(Showing());
}

Routine ResultPopup::Showing() {
  HUDManager::IgnoreUserInput(true);
  co_await WaitReal(0.3f);
  (isWin ? winAnim : loseAnim)->Play();
  co_await WaitReal(2);
  // Fades in for 0.3 of the 0.5 seconds that follow, so it stands complete for a moment before the
  // level appears.
  TweenExtension::To(reachZoneCanvas, 1, 0.3f);
  co_await WaitReal(0.5f);
  TweenExtension::To(levelCanvas, 1, 0.2f);
  co_await WaitReal(0.2f);
  UpdateLevel();
}

// Each level that is gained fills the bar once and has a popup of its own.
void ResultPopup::CheckLevelUp(int expEarn) {
  ProfileData* profile = GameRS::Ins()->Profile;
  const int needed = profile->GetMaxExpInLevel();
  // If each level needs 100, then 250 fills the bar twice, leaving 150 and then 50, and the 50
  // ends up in this branch. An exact fit levels up and comes back with 0.
  if (expEarn < needed) {
    // Set from the ratio before AddExp and filled to the ratio after it, so the bar shows just
    // what was gained.
    levelFill->ForceFillAmountBar(profile->GetRatio());
    profile->AddExp(expEarn);
    levelFill->AddOnComplete({this, &ResultPopup::ShowPercent});
    levelFill->FillBar(profile->GetRatio());
    Start(CloseUp());
  } else {
    levelFill->ForceFillAmountBar(0);
    profile->currentLv = std::min(profile->currentLv + 1, profile->maxLevel);
    levelFill->AddOnComplete({this, [this, left = expEarn - needed] { ShowLevelUpPopup(left); }});
    levelFill->FillBar(1);
  }
  // currentLv counts from 0, the player's level from 1.
  currentLevelText->text = std::to_string(profile->currentLv + 1);
}

void ResultPopup::ShowPercent() {
  // The half rounds to the nearest percent: 0.426 gives 43.
  percent->text = Fmt("{0}%", static_cast<int>(GameRS::Ins()->Profile->GetRatio() * 100 + 0.5f));
}

void ResultPopup::ShowLevelUpPopup(int expEarn) {
  const ProfileData* profile = GameRS::Ins()->Profile;
  // CheckLevelUp has already raised currentLv, so this claims the reward of the new level.
  profile->expProgress->ClaimReward(profile->currentLv);
  profile->ShowLevelReward({this, [this, expEarn] { CheckLevelUp(expEarn); }});
}

Routine ResultPopup::CloseUp() {
  co_await WaitReal(0.5f);
  UpdateZoneReward();
  co_await WaitReal(2);
  homeButton->object->SetActive(true);
  HUDManager::IgnoreUserInput(false);
  // No wait comes between unlocking the input and saving, so the save is requested before a tap on
  // the home button is handled.
  SaveLoad::Instance()->ForceSave = true;
  SaveLoad::Instance()->SaveFeature(FeatureSave::Tutorial);
}

Routine ResultPopup::CaculatorZoneReward() {
  constexpr size_t kFit = 15;  // cells without scrolling
  data = ToRewards(GameManager::Instance()->controller->zoneRewards);
  // Fifteen rewards still stand fixed; the sixteenth makes the list scroll.
  scroll->scrollable = data.size() > kFit;
  DropDeadRows();
  for (size_t i = 0; ShowRow(i, this); i++) co_await WaitReal(0.1f);
}

void ResultPopup::ReloadScene() {
  GameSpawn::Instance()->DeSpawnAll();
  Pool::DestroyAll();
  TimeManager::Instance()->ResetTimeScale(true);
  SceneLoader::Instance()->LoadHomeScene();
}

}  // namespace Vastel
