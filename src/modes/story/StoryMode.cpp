/*
 * Runs the campaign's battles on top of the general wave mode. Controller and spawner share one
 * campaign data object: the controller counts the won waves in it, and the spawner takes its
 * levels, elites and enemies from it. A saved run is taken up in two stages, its zone and wave
 * when the zone's data is generated and its team at the first spawn.
 */
#include "modes/story/StoryMode.h"

#include "battle/board/ShipBase.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/Lessons.h"
#include "battle/flow/SaveSquadData.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundManager.h"
#include "framework/widgets/ButtonBase.h"
#include "online/Tracking.h"
#include "progression/passes/AdvancedTrainingData.h"

namespace Vastel {

FIELDS(StoryGameController, WaveGameController)
FIELDS(ZoneSpawner, WaveSpawner)
FIELDS(StoryModeSpawner, ZoneSpawner)
FIELDS(StoryModeGameUI, GamePlayUI, btnNextWave)

// ---- StoryGameController

void StoryGameController::AwakeGame() {
  GameController::AwakeGame();
  conqueror = GameRS::Ins()->Conqueror.GetRef();
  // The data outlives a battle, so the count has to start over here. The wave of a saved run is
  // applied in StoryModeSpawner::GenData.
  conqueror->SetCurrentWave(0);
}

bool StoryGameController::CountWonWave() {
  // Counted first, so that IsWin already includes the wave just won.
  conqueror->SetCurrentWave(/*inc=*/true);
  return conqueror->IsWin();
}

// The result is taken before the next zone opens, which changes the zone's numbers.
void StoryGameController::Win() {
  GameRS::Ins()->AdvancedTraining->UnlockAssign();
  WaveGameController::Win();
  conqueror->UnlockNextZone();
  // Saved after the unlock, so that the new zone is in the save.
  SaveNow();
}

// A lost wave pays too, while there are lives to turn it round.
int StoryGameController::WaveCrystals(bool isWin) const {
  const int lives = GameSpawn::Instance()->ship->life;
  // A win pays by the wave count. A loss pays 16 with 3 lives, 24 with 2 and nothing with any
  // other number.
  return isWin ? ConquerorData::GetBasicCrystal(conqueror->CW()) : lives == 3 ? 16 : lives == 2 ? 24 : 0;
}

int StoryGameController::GetBonusCrystal(bool) { return GetCrystalsWithBonuses(conqueror->CW()); }

int StoryGameController::Lives() const { return conqueror->cz->GetLifeCore(); }

// Beginners lose for good: a revive would only prolong the first easy zone.
bool StoryGameController::Revivable() const { return conqueror->CZ > 0 || conqueror->cz->cDiffMode > 0; }

float StoryGameController::FoeStrength() const { return conqueror->cz->GetDifficult(); }
int StoryGameController::Zone() const { return conqueror->CZ; }
bool StoryGameController::IsOver() const { return conqueror->IsWin(); }
std::optional<GroundColors> StoryGameController::Ground() const {
  return GroundColors{conqueror->cz->night, conqueror->cz->moon, conqueror->cz->day};
}

void StoryGameController::EndSession() {
  GameController::EndSession();
  // Happens once, at the end of the first session, won or lost. The flag is held by reference, so
  // setting it marks the shared tutorial data.
  if (bool& done = GameRS::Ins()->Tut->IsTutGameDone; !done) {
    done = true;
    SoundManager::SetAutoDeploy(true);
  }
  Tracking::TrackingStoryGameEnd(conqueror->CZ, conqueror->cz->cDiffMode, conqueror->CW(), conqueror->IsWin());
}

// ---- ZoneSpawner

void ZoneSpawner::Active() {
  // Set before the base call, because the overrides below use it without a check.
  conquerorData = GameRS::Ins()->Conqueror.GetRef();
  WaveSpawner::Active();
}

void ZoneSpawner::GenData() {
  // Comes first, since the next line generates the data of the zone that cz refers to.
  conquerorData->SetCZ();
  conquerorData->cz->GenData();
}

void ZoneSpawner::SetData(bool) { SetLevel(conquerorData->GetCurrentLevel()); }
int ZoneSpawner::GetCountEliteEnemy() { return conquerorData->cz->GetEliteCount(); }
bool ZoneSpawner::IsWin() { return conquerorData->IsWin(); }
EBase* ZoneSpawner::GetE(int id) { return RM::Instance()->PrefabRS->GetE(conquerorData->CZ, id); }
bool ZoneSpawner::BossesBecomeElites() { return conquerorData->cz->cDiffMode == static_cast<int>(Difficulty::Easy); }

// ---- StoryModeSpawner

void StoryModeSpawner::Active() {
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  // Applyale is tested afresh after Resume, so a run that does not apply by then is treated like
  // none. In that case both flags start out true, and GenData and Spawn skip their steps for a
  // saved run.
  if (run->Applyale) run->Resume();
  if (!run->Applyale) {
    saved = apply = true;
    if (SetupBoard* setup = SetupBoard::Current()) setup->SaveTeamable = true;
  }
  ZoneSpawner::Active();
}

void StoryModeSpawner::GenData() {
  ZoneSpawner::GenData();
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  // Done once, at the first GenData: the saved wave goes over the freshly generated zone, and only
  // then does SetData pick the level. Picked any earlier, the level would not take the saved wave
  // into account.
  if (!saved && run->Applyale) {
    run->info.ApplyWave();
    saved = true;
  }
  SetData(/*tut=*/false);
}

void StoryModeSpawner::Spawn(bool isWin) {
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  // The team is put back before the base spawns, and only at the first call; the flag lets later
  // waves pass straight through.
  if (!apply && run->Applyale) {
    apply = true;
    run->ApplyTeam();
    conquerorData->cz->NumberPlay--;  // this battle was counted when it began
  }
  ZoneSpawner::Spawn(isWin);
}

// ---- StoryModeGameUI

void StoryModeGameUI::AddListener() {
  GamePlayUI::AddListener();
  // The button is optional, so a screen without one works too.
  if (btnNextWave) btnNextWave->AddEvent({this, &StoryModeGameUI::NextWave});
}

void StoryModeGameUI::PlayIntro() {
  GamePlayUI::PlayIntro();
  After(2, this, {this, [] { Lessons().tell(LessonCue::BattleBegun); }});
}

void StoryModeGameUI::NextWave() { ForceNextwave(); }

}  // namespace Vastel
