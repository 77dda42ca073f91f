/*
 * Keeps the level of one tactic and picks its texts and values by it. `Init` resets it for a
 * battle, `OnSelect` sets the extra levels of an offer, `Destack` adds them, and `Apply` enters
 * the tactic in the system's list.
 */
#include "tactics/TacticItemData.h"

#include "cards/techcore/TechCoreSystem.h"
#include "engine/content/Fields.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

FIELDS(TacticItemData, DataAsset, faction, Name, FullDes, Des, Id, Stack, Value, Icon, EffectOn, EffectOnValue)

void TacticItemData::Init() {
  isUsing = isGiving = false;
  step = 0;
  curStack = TacticSystem::Instance()->FirstStep;
}

void TacticItemData::Apply() {
  // The flag keeps a tactic that is raised again from being listed twice.
  if (!isUsing) TacticSystem::Instance()->AddTacticUsing(this);
  isUsing = true;
}

void TacticItemData::ReApply(int stack) {
  Restore(stack);
  Apply();
}

void TacticItemData::Restore(int stack) {
  curStack = std::clamp(stack, 1, Stack);
  // Named with its class to skip overrides, so the tactic is listed without the effects a subclass
  // adds to `Apply`.
  TacticItemData::Apply();
}

void TacticItemData::OnSelect() { step = TechCoreSystem::Instance()->GetTechcoreStep(curStack == 0) ? 1 : 0; }

bool TacticItemData::Destack() {
  if (curStack == Stack) return false;
  // Capped at the top: level 4 of 5 with `Step` 1 and an extra level would reach 6 and becomes 5.
  curStack = std::min(Stack, LevelAfterPick());
  return true;
}

int TacticItemData::LevelAfterPick() const { return curStack + TacticSystem::Instance()->Step + step; }

// While a tactic is chosen before the battle, all of them count as complete.
int TacticItemData::HeldIndex() const { return TacticSystem::IsFirstPick() ? Stack : CurIndex(); }
// Tables count from 0, so with `Step` 1 the level after the pick is one more than this index:
// level 2 without an extra gives index 2, the entry for level 3. `Stack` itself lies past a table
// of that many levels, and `At` clamps it to the last entry.
int TacticItemData::OfferedIndex() const { return TacticSystem::IsFirstPick() ? Stack : curStack + step; }

std::string TacticItemData::GetDes() const { return Fmt(GetDesValue1(), GetValue1()); }
std::string TacticItemData::GetDesAtPause() const { return Fmt(GetDesValue(), GetValue()); }

}  // namespace Vastel
