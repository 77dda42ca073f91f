/*
 * Lets a tester page through units, put one of a chosen rank on the tray, or jump ahead in the
 * zone. The index `current_` is shared by the paging, the preview and Spawn.
 */
#include "battle/screens/CheatPopup.h"

#include <sstream>

#include "battle/flow/GameSpawn.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(CheatPopup, Component, closeButton, next, pre, nextnext, prepre, spawn, btnHide, btnGotoWave20, unitName,
       unitIcon, unitRank)

int TypedNumber(const TextInput& input, int fallback) {
  std::istringstream text(input.text());
  // The whole text must be one number: "12" gives 12, while "12a", an empty field or a number too
  // big for int gives the fallback. Spaces around it are skipped.
  int number = 0;
  char rest = 0;
  return text >> number && !(text >> rest) ? number : fallback;
}

void CheatPopup::WhenCreated() {
  pre->AddEvent({this, [this] { Step(-1); }});
  next->AddEvent({this, [this] { Step(1); }});
  prepre->AddEvent({this, [this] { Step(-2); }});
  nextnext->AddEvent({this, [this] { Step(2); }});
  spawn->AddEvent({this, &CheatPopup::Spawn});
  closeButton->AddEvent({this, &CheatPopup::Close});
  btnHide->AddEvent({this, &CheatPopup::HideForGood});
  if (btnGotoWave20) btnGotoWave20->AddEvent({this, &CheatPopup::GotoWave20});
}

void CheatPopup::Open() {
  current_ = 0;
  object->SetActive(true);
  UpdateUI();
}

void CheatPopup::Step(int units) {
  constexpr int kUnits = 31;  // the later ones are tried from the home screen
  // Adding kUnits first keeps the remainder from going negative: two back from 0 gives 29.
  current_ = (current_ + units + kUnits) % kUnits;
  UpdateUI();
}

void CheatPopup::UpdateUI() {
  unitName->text = Fmt("Unit {0}", current_ + 1);
  unitIcon->sprite = ConstantRS::Instance()->Cards->cardItems.at(current_)->CardIcon;
  spawn->SetState(TrayManager::Instance()->Trayable());
}

void CheatPopup::Spawn() {
  UBase* unit = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(current_), {});
  if (!unit) return;
  unit->SetUsing(false);
  unit->SetFake(false, 0);
  // A typed rank outside the range is clamped, and unreadable text counts as 0.
  unit->SetRank(std::clamp(TypedNumber(*unitRank, /*fallback=*/0), 0, CharacterBase::kMaxRank));
  TrayManager::Instance()->AddTarget(unit, /*isFullSlot=*/false);
  // The new unit may have taken the last place, so the spawn button is checked again.
  UpdateUI();
}

// In a shorter zone the next wave is its last.
void CheatPopup::GotoWave20() {
  constexpr int kWaveBefore = 18;  // counted from 0
  ZoneData& zone = *GameRS::Ins()->Conqueror->cz;
  Toast(Language::GetKey("noti_nextwaveEqual20", "Next wave = 20"));
  // With 30 waves this sets 18, shown as wave 19, so the next is 20. With 10 it sets 8, and a
  // single wave gives -1, which is raised to 0.
  zone.currentWave = std::clamp(zone.Waves() - 2, 0, kWaveBefore);
}

void CheatPopup::HideForGood() {
  Close();
  GamePlayUI::Current()->SetCheatStatus(false);
}

}  // namespace Vastel
