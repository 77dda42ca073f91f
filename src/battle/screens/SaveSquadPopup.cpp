#include "battle/screens/SaveSquadPopup.h"

#include "battle/flow/SaveSquadData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "modes/WaveMode.h"

namespace Vastel {

FIELDS(SaveSquadPopup, TweenFrame, btnConfirm, btnRefuse, btnClose)

void SaveSquadPopup::SetData() { data = GameRS::Ins()->SaveSquad.GetRef(); }

void SaveSquadPopup::AddEvent() {
  btnConfirm->AddEvent({this, &SaveSquadPopup::Continue});
  btnRefuse->AddEvent({this, &SaveSquadPopup::Refuse});
  btnClose->AddEvent({this, &SaveSquadPopup::Postpone});
}

void SaveSquadPopup::SpecialTrigger(Callback<> onCompleted) {
  SetData();
  if (!data->Applyale || !data->Saved) return onCompleted();
  OnOneShotHide = std::move(onCompleted);
  PopupHUD::Instance()->Show(this);
}

void SaveSquadPopup::Continue() { StartBattle(GameMode::Story); }

void SaveSquadPopup::Refuse() {
  Hide();
  data->LoadDefaultData();
}

// The next start asks again, unless another campaign battle takes the run's place or the shop opens for a newcomer.
void SaveSquadPopup::Postpone() {
  Hide();
  data->Applyale = false;
}

}  // namespace Vastel
