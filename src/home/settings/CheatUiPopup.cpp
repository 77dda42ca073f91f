/*
 * A frame of shortcuts for testing: each button either raises one inventory amount, starts a trial
 * battle with the typed unit, or removes the panel. The amounts go straight into the player's own
 * inventory, and each helper checks what is there before it adds.
 */
#include "battle/screens/CheatPopup.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "engine/content/Fields.h"
#include "home/menu/HomePanel.h"
#include "modes/trial/TrialMode.h"

namespace Vastel {

// The developer's panel at home: a trial of any unit, and more of what upgrades take.
class CheatUiPopup : public TweenFrame {
 public:
  Ref<TextInput> unitId;  // counted from 1
  Ref<ButtonBase> btnTrial, btnAddTechcore, btnAddStar, btnAddSkill, btnAddWildCard, btnHide;
  void AddEvent() override;

 private:
  void Trial();
  void HideForGood();
};

FIELDS(CheatUiPopup, TweenFrame, unitId, btnTrial, btnAddTechcore, btnAddStar, btnAddSkill, btnAddWildCard, btnHide)

namespace {

// Adds 100 as long as there are fewer than 1000: from 950 it goes to 1050, and from there nothing
// more is added.
void TopUp(int item) {
  constexpr int kPlenty = 1000, kPortion = 100;
  if (GameRS::Ins()->Inv->GetAmount(item) < kPlenty) GameRS::Ins()->Inv->Add(item, kPortion);
}

// Adds only the difference: with 12 points it gives 18, with 30 or more nothing.
void FillTechcorePoints() {
  constexpr int kFull = 30;
  const int missing = kFull - GameRS::Ins()->Inv->GetAmount(ConstantItemID::Techcore);
  if (missing > 0) GameRS::Ins()->Inv->Add(ConstantItemID::Techcore, missing);
}

}  // namespace

void CheatUiPopup::AddEvent() {
  btnTrial->AddEvent({this, &CheatUiPopup::Trial});
  btnAddTechcore->AddEvent({this, [] { FillTechcorePoints(); }});
  btnAddStar->AddEvent({this, [] { TopUp(ConstantItemID::Star); }});
  btnAddSkill->AddEvent({this, [] { TopUp(ConstantItemID::Ability); }});
  btnAddWildCard->AddEvent({this, [] { TopUp(ConstantItemID::WildCard); }});
  btnHide->AddEvent({this, &CheatUiPopup::HideForGood});
}

void CheatUiPopup::Trial() {
  const int units = static_cast<int>(ConstantRS::Instance()->Cards->cardItems.size());
  // Typed numbers start at 1 and CardOf takes an index from 0. So 0 is raised to 1 and gives index
  // 0, and a number beyond the list gives the last card. The list must not be empty, as clamp
  // needs its upper bound to be at least 1.
  const int number = std::clamp(TypedNumber(*unitId, /*fallback=*/1), 1, units);
  StartTrial(ConstantItemID::CardOf(number - 1), TrialPosition::Cheat);
}

void CheatUiPopup::HideForGood() {
  Hide();
  HomePanel::Current()->menu->SetCheatStatus(false);
}

}  // namespace Vastel
