/*
 * Leads the player through two pages and on to the tech core tab. Showing it drops the saved
 * battle and puts the first page up; Next fades over to the second, and GotoTechcore notes that
 * the news was seen, refunds all levels and changes the tab.
 */
#include "cards/techcore/TechcoreAnnouncement.h"

#include "battle/flow/SaveSquadData.h"
#include "cards/techcore/TechCoreData.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

FIELDS(TechcoreAnnouncement, TweenFrame, btnNext, btnGoto, newFeature, newTechcore)

void TechcoreAnnouncement::AddEvent() {
  btnNext->AddEvent({this, &TechcoreAnnouncement::Next});
  btnGoto->AddEvent({this, &TechcoreAnnouncement::GotoTechcore});
}

void TechcoreAnnouncement::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  GameRS::Ins()->SaveSquad->ClearSave();  // it was begun with the old bonuses
  newFeature->object->SetActive(true);
  newFeature->alpha = 1;
  newTechcore->object->SetActive(false);
  btnNext->interactable = true;
}

void TechcoreAnnouncement::Next() {
  // A second tap would start both fades anew; OnShow makes the button usable again.
  btnNext->interactable = false;
  Change(newFeature, &newFeature->alpha, 0, 0.5f).Then({this, [this] { newFeature->object->SetActive(false); }});
  newTechcore->object->SetActive(true);
  newTechcore->alpha = 0;
  Change(newTechcore, &newTechcore->alpha, 1, 0.2f);
}

void TechcoreAnnouncement::GotoTechcore() {
  Hide();
  GameRS::Ins()->Tut->Announcement1500 = true;
  // The refund comes before the tab opens, so the tab already shows the free points.
  GameRS::Ins()->TechCore->Refund();
  Links().showTab(ToolBarType::TechCore);
}

}  // namespace Vastel
