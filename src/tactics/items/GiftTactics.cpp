/*
 * Pays out gifts some time after a pick. Action plans the payment through GiveAfter, which keeps
 * isGiving set until the gift is handed over and then saves the team. ReApply looks at that flag
 * when a run goes on and starts Action again if the payment was still open. Crystals become coins,
 * and rank gifts pass through MergeManager, which may lead to further merges.
 */
#include "tactics/items/GiftTactics.h"

#include <cmath>

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/screens/GamePlayUI.h"
#include "combat/effects/TextShowupManager.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/core/RandomHelper.h"
#include "framework/text/Language.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(Tactic_01, TacticItemData, effect, radius)
FIELDS(Tactic_17, TacticItemData, mergeEffect)

// ---- GiftTactic

void GiftTactic::Apply() {
  TacticItemData::Apply();
  Action();
}

void GiftTactic::ReApply(int stack) {
  // The stack is restored before Action, because the gifts read their size from the tactic's
  // state.
  Restore(stack);
  if (isGiving) Action();
}

void GiftTactic::GiveAfter(float seconds, Callback<> gift) {
  // Marks the payment as open for as long as the timer runs.
  isGiving = true;
  After(seconds, TacticSystem::Instance(), {this, [this, gift] {
                                              // The flag falls before the save, or a continued run
                                              // would pay again. The save comes after the gift so
                                              // that it includes what was given.
                                              isGiving = false;
                                              gift();
                                              GameRS::Ins()->SaveSquad->SaveTeam();
                                            }});
}

// ---- The gifts

// The crystals are counted when the pick has raised the level.
void Tactic_01::Action() {
  // The flight starts after one second and takes one more, so the crystals land just as the coins
  // are added at two.
  After(1, TacticSystem::Instance(), {this, &Tactic_01::FlyCrystals});
  GiveAfter(2, {this, [this] { GameManager::Instance()->controller->AddCoin(GetValue()); }});
}

std::string Tactic_01::GetDesAtPause() const {
  return Fmt(Language::GetKey("uitactic_crystals_received", "<color=#FFCD1C>{0} Crystals</color> received"),
             At(Value, CurIndex()));
}

void Tactic_01::FlyCrystals() {
  SetupBoard* board = SetupBoard::Current();
  // Only the show is skipped here; the coins have their own timer and come anyway.
  if (!board || !effect) return;
  SceneObject* screen = board->gamePlay->object->parent();
  for (int left = RandomHelper::Range(8, 15); left > 0; left--) {
    const Vec2 start = screen->ToWorld(RandomHelper::InsideCircle(radius));
    const Vec2 bend(RandomHelper::Range(-5, 5), RandomHelper::Range(-5, 0));
    SceneObject* crystal = Pool::Spawn(effect, start);
    MoveBezier(crystal, start, bend, board->gold->Position(), 1).With(Ease::InFlash);
    // The shrinking lasts as long as the flight, so its end is the moment to return the crystal to
    // the pool.
    Scale(crystal, 0.5f, 1).With(Ease::InFlash).Then({crystal, [crystal] { Pool::Recycle(crystal); }});
  }
}

std::string Tactic_17::GetDesAtPause() const {
  return Fmt(Language::GetKey("uitactic_ranked_up", "Rank up random Unit <color=#FFCD1C>{0} time(s)</color> "),
             At(Value, CurIndex()));
}

void Tactic_17::Action() {
  const int count = TacticSystem::Instance()->Step;  // it will have changed by then
  GiveAfter(1.5f, {this, [this, count] {
                     // Each round chooses anew, so one unit can rise several times.
                     for (int i = 0; i < count; i++) RankUp();
                   }});
}

void Tactic_17::RankUp() {
  UBase* unit = Choose();
  if (!unit) return;
  // The place is kept, and the text and effect are shown before TryMerge, so the unit is not
  // touched after a merge.
  const Vec2 place = unit->object->Position();
  MergeManager::RankUp(unit);
  TextShowupManager::Instance()->ShowRankUp(place);
  GameSpawn::Instance()->SpawnEffectExplosion(mergeEffect, place);
  MergeManager::Instance()->TryMerge(unit, /*isFullSlot=*/true);
}

// Someone on the board if possible.
UBase* Tactic_17::Choose() const {
  // A draw fails if it finds nobody or a unit of the highest rank. After five failures the first
  // unit in the list with room to grow is taken, and null means that nobody can rise.
  constexpr int kDraws = 5;
  for (int draw = 0; draw < kDraws; draw++) {
    CharacterBase* unit = GameSpawn::Instance()->GetRandomUnitUsing();
    if (unit && unit->Rank < CharacterBase::kMaxRank) return static_cast<UBase*>(unit);
  }
  for (UBase* unit : GameSpawn::Instance()->units)
    if (unit && unit->Rank < CharacterBase::kMaxRank) return unit;
  return nullptr;
}

}  // namespace Vastel
