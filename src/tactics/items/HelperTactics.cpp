/*
 * Brings a helper to the board: a dummy at the start of a wave, or a lent SSR unit one second
 * after the pick. Both look for a free cell before they spawn anything, take their level from the
 * team's average and their rank from the tactic's value. A helper who is already there is not
 * replaced but raised in rank. For a continued run, the lent unit is first sought among the units
 * on the board and lent afresh only if it is not found.
 */
#include "tactics/items/HelperTactics.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "combat/fighter/CharacterData.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "tactics/TacticSystem.h"
#include "units/DummyBase.h"

namespace Vastel {

FIELDS(HelperTactic, TacticItemData, mergeEffect)
FIELDS(Tactic_05, HelperTactic, baseHp, hpUp, dummy)
FIELDS(Tactic_16, HelperTactic)

BackgroundHitBox* HelperTactic::GetBack() {
  const BoardController& board = *BoardController::Instance();
  // Goes from row MaxH - 1 down to 0. Only when these are full are the two rows from MaxH on
  // searched, beginning with lane 0.
  for (int row = Constant::MaxH - 1; row >= 0; row--)
    if (BackgroundHitBox* cell = board.FreeIn(row)) return cell;
  for (int row = Constant::MaxH; row < Constant::MaxH + 2; row++)
    for (int lane = 0; lane < BoardController::MaxY; lane++)
      if (board.Cell(row, lane)->Empty()) return board.Cell(row, lane);
  return nullptr;
}

bool HelperTactic::InTeam(const CardData* card) {
  // The team is kept in a local so that the search and its end belong to the same container.
  const auto team = GameManager::Instance()->controller->Team();
  return card && std::ranges::find(team, card) != team.end();
}

int HelperTactic::GetLevel() {
  // Empty slots count as level 0 and the division rounds down. If kSlots were 5, levels 7, 7, 8
  // and two empty slots would make 22 / 5 = 4.
  int levels = 0;
  for (CardData* card : GameManager::Instance()->controller->Team()) levels += card ? card->level : 0;
  return levels / CardCollectionData::kSlots;
}

void HelperTactic::ShowGrowth(UBase* helper) const {
  GameSpawn::Instance()->SpawnEffectExplosion(mergeEffect, helper->object->Position());
}

// ---- The dummy

void Tactic_05::Init() {
  HelperTactic::Init();
  currentDummy = nullptr;
}

void Tactic_05::Apply() {
  HelperTactic::Apply();
  // The action runs once, and each pick adds another. A later one finds the dummy in place and
  // only raises it.
  TacticSystem::Instance()->AddActionOnStartWave({this, &Tactic_05::AddDummy}, /*loop=*/false);
}

std::string Tactic_05::GetDes() const { return Fmt(GetDesValue(), At(Value, CurIndex())); }

std::string Tactic_05::GetDesAtPause() const {
  return Fmt(
      Language::GetKey("uitactic_dummy_held", "Deploy a <color=#FFCD1C>Rank {0} Dummy-droid</color> on battle field"),
      At(Value, CurIndex()));
}

int Tactic_05::GetHp() const {
  // The value counts ranks from 1 but the table from 0. With the default numbers and a team level
  // of 3, the rank's factor is applied to 1500 + 200 * 3 = 2100.
  const float rank = GameRS::Ins()->CharacterData->units->GetUDifficult(GetValue() - 1);
  return static_cast<int>(rank * static_cast<float>(baseHp + hpUp * GetLevel()));
}

void Tactic_05::AddDummy() {
  if (!dummy) return;
  const bool isNew = !currentDummy;
  if (isNew) {
    // Without a cell nothing is spawned, so currentDummy stays empty and a later pick can try
    // again.
    BackgroundHitBox* cell = GetBack();
    if (!cell) {
      const std::string noRoom = Language::GetKey("noti_cannotspawndummy", "Cannot spawn dummy!");
      Toast(noRoom);
      return;
    }
    currentDummy = GameSpawn::Instance()->SpawnDummy(dummy, {});
    if (!currentDummy) return;
    currentDummy->SetUsing(true);
    // The dummy was spawned without a place; taking the cell gives it one.
    cell->SetOwner(currentDummy->object, true);
    currentDummy->SetLevel(GetLevel());
  }
  // Runs for new and old dummies alike. The level is set only at the spawn, so an old dummy keeps
  // the one it came with.
  currentDummy->SetRank(GetValue() - 1);
  currentDummy->SetHp(baseHp, hpUp);
  if (!isNew) ShowGrowth(currentDummy);
}

// ---- The lent unit

void Tactic_16::Init() {
  HelperTactic::Init();
  ssrUnit = nullptr;
  appearable = Appearable();
  // The roll comes first; RandomCardSSR can still turn a yes into a no when no card is left.
  if (appearable) RandomCardSSR();
  EventDispatcher::Instance()->AddListener(EventKey::MissionRerollTactic, {this, &Tactic_16::ForceSetAppearable});
}

// The more often the zone was tried, the more likely somebody helps.
bool Tactic_16::Appearable() const {
  const ConquerorData& campaign = *GameRS::Ins()->Conqueror.GetRef();
  const ZoneData& zone = *campaign.cz;
  // Each difficulty keeps its own count of plays.
  const int plays = zone.cDiffMode == 0   ? zone.NumberPlay
                    : zone.cDiffMode == 1 ? zone.NumberPlayNomal
                                          : zone.NumberPlayHard;
  // In the zones below 2, one earlier play is enough. In zone 2, two plays are enough, and a
  // single one leaves it to chance.
  if (campaign.CZ < 2) return plays > 0;
  if (campaign.CZ == 2) return plays >= 2 || (plays == 1 && RandomHelper::IsTrueOrFalse());
  constexpr int kPercent[] = {10, 20, 30, 50};
  // In later zones 0, 1, 2 and 3 plays give 10, 20, 30 and 50 percent. The clamp keeps 7 plays,
  // say, at the last entry.
  return RandomHelper::RandomWithPercent(static_cast<float>(kPercent[std::clamp(plays, 0, 3)]));
}

void Tactic_16::RandomCardSSR() {
  // Works on a copy, because the erasing must not touch the shared collection.
  CardInventory::Cards cards = ConstantRS::Instance()->Cards->cardSSR;
  std::erase_if(cards, [](CardData* each) { return each->isEquipped || InTeam(each); });
  card = RandomHelper::RandomInCollection(cards);
  appearable = static_cast<bool>(card);
}

void Tactic_16::OnSelect() {
  if (CurIndex() == 0) step = 0;
  else HelperTactic::OnSelect();
}

std::string Tactic_16::GetDesAtPause() const {
  return Fmt(
      Language::GetKey("uitactic_lent_held", "Deploy a <color=#FFCD1C>Rank {0}</color> SSR Unit to aid in battle."),
      At(Value, CurIndex()));
}

void Tactic_16::Apply() {
  Action();
  HelperTactic::Apply();
}

// The pick raises the level first.
void Tactic_16::Action() { After(1, TacticSystem::Instance(), {this, &Tactic_16::Lend}); }

void Tactic_16::Lend() {
  // Somebody is already lent: a further pick raises the rank and ends here, so there is never a
  // second unit from this path.
  if (ssrUnit) {
    ssrUnit->SetRank(GetValue() - 1);
    return ShowGrowth(ssrUnit);
  }
  BackgroundHitBox* cell = GetBack();
  if (!cell) return;
  // The card may be missing after a continued run, or may have joined the team since it was drawn.
  if (!card || InTeam(card)) FindCard();
  if (!card) return Logs::Log("Card null");
  UBase* unit = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(card->uId), cell->Place());
  if (!unit) return;
  unit->SetUsing(true);
  cell->SetOwner(unit->object, true);
  Settle(unit);
}

// A saved run knows the tactic, but not whom it lent.
void Tactic_16::FindCard() {
  const CardInventory::Cards& cards = ConstantRS::Instance()->Cards->cardSSR;
  // Takes the first card outside the team rather than a random one, and does not look at
  // isEquipped.
  auto found = std::ranges::find_if(cards, [](CardData* each) { return !InTeam(each); });
  if (found != cards.end()) card = *found;
}

void Tactic_16::Settle(UBase* unit) {
  ssrUnit = unit;
  unit->SetForeign(GetLevel());
  unit->SetRank(GetValue() - 1);
}

void Tactic_16::ReApply(int stack) {
  Restore(stack);
  SolveWhenReturnGame();
}

// The saved run has put the lent unit back onto the board as one of the player's.
void Tactic_16::SolveWhenReturnGame() {
  for (UBase* unit : GameSpawn::Instance()->units) {
    // An SSR unit whose card is not in the team is taken for the lent one; the first match ends
    // the search.
    if (!unit || !unit->data || unit->data->rarity != CardRarity::SSR || InTeam(unit->data)) continue;
    // The roll in Init may have said no or chosen another card, so both are set to match the unit
    // that is there.
    appearable = true;
    card = unit->data;
    Settle(unit);
    if (IngameHUD::HasInstance()) IngameHUD::Instance()->GameUI->UpdateUISlot(/*force=*/true);
    return;
  }
  // Nobody was found, so the unit is lent as after a pick, again with the delay.
  Action();
}

}  // namespace Vastel
