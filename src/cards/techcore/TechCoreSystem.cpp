/*
 * Collects the bonuses of the bought nodes into plain sums for one battle and hands out what the
 * battle starts with. Apply walks the nodes, whose bonuses are added up by ApplyItem; Intro and
 * the chance queries then read the sums. Since bonuses are added and never reset here, a second
 * Apply on the same object would double them.
 */
#include "cards/techcore/TechCoreSystem.h"

#include <cmath>

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/IngameHUD.h"
#include "cards/techcore/TechCoreData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "tactics/TacticData.h"
#include "tactics/TacticSystem.h"
#include "tactics/offer/TacticPopup.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(TechCoreSystem, Component)

void TechCoreSystem::Apply() {
  const TechCoreData* data = GameRS::Ins()->TechCore;
  if (data->Locked || RM::Instance()->mode == GameMode::Trial) return;
  for (const auto& node : data->items) node->Apply();
}

void TechCoreSystem::ApplyItem(TechCoreType type, int value) {
  // The order must be that of TechCoreType, because the enum's number picks the counter.
  int* const byType[] = {&crystalStart, &crystalElite,   &refreshCore,    &rankupRecurit, &rankUpMerge,
                         &receiveRank3, &newTactic2Star, &oldTactic2Star, &chooseATactic, &mpGain,
                         &startMp,      &maxMp,          &critRate,       &critDamage,    &healWhenCrit};
  const auto index = static_cast<size_t>(type);
  if (index >= std::size(byType)) return;
  *byType[index] += value;
  if (type != TechCoreType::ChooseATactic) return;
  // This one type feeds two sums: the pick at the start and the number of tactics that may be
  // held.
  bonusTacticCount += value;
  if (TacticData* tactics = TacticSystem::Instance()->Data) tactics->IsMaxUsable();
}

void TechCoreSystem::Intro() {
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  if (run->Applyale && RM::Instance()->mode == GameMode::Story)
    return;  // a battle that goes on got these when it began
  if (chooseATactic > 0 && !run->Marks().ChoiceFirst) {
    TacticSystem::Instance()->Step = TacticSystem::kFirstPick;
    IngameHUD::Instance()->Show<TacticPopup>();
  }
  if (receiveRank3 <= 0 || run->Marks().BonusUnit) return;
  for (int i = 0; i < receiveRank3; i++) GiveVeteran();
  // Set after the loop even if a full tray turned some units away, so those are not made up for
  // later.
  run->Marks().BonusUnit = true;
}

void TechCoreSystem::GiveVeteran() {
  // Ranks count from 0.
  constexpr int kThirdRank = 2;
  const Ref<CardData> card = RandomHelper::RandomInCollection(GameManager::Instance()->controller->Team());
  if (!card || TrayManager::Instance()->IsFull()) return;
  UBase* unit = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(card->uId), {});
  if (!unit) return;
  unit->SetUsing(false);
  unit->SetFake(false, 0);
  unit->SetRank(kThirdRank);
  TrayManager::Instance()->AddTarget(unit, /*isFullSlot=*/false);
}

// Halves go to the even neighbour.
int TechCoreSystem::GetAllCrystalPerWave(int baseCrystal, int wave) const {
  // A base of 10 at 5 percent gives 1.5 in wave 3, which becomes 2, and 2.5 in wave 5, which
  // becomes 2 as well.
  return static_cast<int>(std::nearbyint(static_cast<float>(baseCrystal * wave * crystalElite) / 100));
}

bool TechCoreSystem::Roll(int percent) {
  return percent > 0 && RandomHelper::RandomWithPercent(static_cast<float>(percent));
}

}  // namespace Vastel
