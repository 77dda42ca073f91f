/*
 * Fits the daily mode into the general wave battle: controller, spawner and screen answer the base
 * classes from one shared zone, the one that DailyMode's dif selects. Its currentWave ties them
 * together: AwakeGame sets it to 0, CountWonWave raises it, and the level, the crystals, the win
 * test and the wave text are read from it. So dif has to be set before the battle and must not
 * change while it runs.
 */
#include "modes/daily/DailyMode.h"

#include "battle/flow/GameManager.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "modes/daily/DailyModeData.h"
#include "online/Tracking.h"

namespace Vastel {

FIELDS(DailyGameController, WaveGameController)
FIELDS(DailyModeSpawner, WaveSpawner)
FIELDS(DailyModeGameUI, GamePlayUI)
FIELDS(DailySetupBoard, SetupBoard)

namespace {

DailyZoneData& DailyZone() { return GameRS::Ins()->DailyMode->CZ(); }

}  // namespace

// ---- DailyGameController

void DailyGameController::AwakeGame() {
  GameController::AwakeGame();
  crystal = 10;
  DailyZone().currentWave = 0;
}

void DailyGameController::InitData() {
  GameController::InitData();
  refreshCount = 1;
}

int DailyGameController::GetBonusCrystal(bool) { return GetCrystalsWithBonuses(DailyZone().currentWave); }
int DailyGameController::WaveCrystals(bool) const {
  return GameRS::Ins()->DailyMode->session1.GetCrystal(DailyZone().currentWave);
}
float DailyGameController::FoeStrength() const { return DailyZone().zoneMulti; }
int DailyGameController::Zone() const { return DailyZone().Index; }
std::optional<GroundColors> DailyGameController::Ground() const { return DailyZone().background; }

// Counts first, then tests: with five waves the fifth win raises the count from 4 to 5, and that
// is the win. What is read after this call already concerns the next wave.
bool DailyGameController::CountWonWave() {
  DailyZone().currentWave++;
  return DailyZone().IsWin();
}

void DailyGameController::AnnounceWin() {
  WaveGameController::AnnounceWin();
  Dispatch(EventKey::MissionWinDailyCoin);
}

void DailyGameController::EndSession() {
  GameController::EndSession();
  Tracking::TrackingDailyGameEnd(/*version=*/0, GameRS::Ins()->DailyMode->dif, DailyZone().currentWave,
                                 DailyZone().IsWin());
}

// ---- DailyModeSpawner

void DailyModeSpawner::GenData() { DailyZone().GenData(); }
void DailyModeSpawner::SetData(bool) { SetLevel(DailyZone().CurrentLevel()); }
bool DailyModeSpawner::IsWin() { return DailyZone().IsWin(); }
EBase* DailyModeSpawner::GetE(int id) { return GameRS::Ins()->DailyMode->GetE(id); }

// Place 0 is also that of the first usable card, so the answer alone can't tell that card from an
// unknown one.
int DailyModeSpawner::GetIndex(int id) {
  const auto& ids = GameRS::Ins()->Cards->CardUsableIndex();
  const auto found = std::ranges::find(ids, id);
  return found == ids.end() ? 0 : static_cast<int>(found - ids.begin());
}

// ---- The screen

bool DailyModeGameUI::IsTacticDue() { return DailyZone().IsTactic(); }

void DailySetupBoard::UpdateWaveText() { ShowWave(DailyZone().currentWave, DailyZone().Waves()); }

}  // namespace Vastel
