/*
 * Fills mission rows and keeps the claimable ones on top. A claim goes through the row to the
 * mission, after which the list is filled and sorted again before its own listener hears of it.
 */
#include "progression/missions/MissionList.h"

#include "engine/content/Fields.h"
#include "engine/ui/Layout.h"
#include "progression/RowOrder.h"

namespace Vastel {

FIELDS(MissionItemView, Component)
FIELDS(MissionList, Component, itemPrefab, container)

void MissionItemView::WhenCreated() { Need<ClaimRow>()->btnClaim->AddEvent({this, &MissionItemView::OnClaim}); }

void MissionItemView::UpdateUI() {
  constexpr std::string_view kProgressMark = "(p)";
  std::string name = Model->GetNameMission();
  // A name with "(p)" at 3 of 10 shows "(3/10)"; only the first mark is replaced.
  if (const size_t at = name.find(kProgressMark); at != name.npos)
    name.replace(at, kProgressMark.size(), Fmt("({0})", Model->RatioString()));

  const Ref<ClaimRow> row = Need<ClaimRow>();
  // UpdateUI runs repeatedly on the same row, so old handlers would pile up or lead to another
  // mission's place.
  row->btnGo->onClick.Clear();
  if (Model->gotoSource) row->btnGo->AddEvent({this, &MissionItemView::GoSource});
  row->Set(name, Model->Rewards(), ClaimStateOf(Claimed(), Claimable()));
  row->SetProgress(Model->pointProgress, Model->pointTarget);
}

void MissionItemView::OnClaim() {
  // Read before Apply, which sets isComplete and so makes Claimable false.
  const bool pays = Claimable();
  Model->Apply();
  UpdateUI();
  if (pays) onClaimed(Model);
}

void MissionList::Show(const Missions& missions) {
  data = missions;
  Gen();
  for (const auto& row : items) row->object->SetLastSibling();  // the last missions shown left their own order
  PutClaimableFirst(*this);
  Need<ScrollView>()->SetNormalized(0);
}

void MissionList::InvokeOnClaimed(Ref<MissionItemDataBase> mission) {
  Gen();  // its reward may have fulfilled another one
  PutClaimableFirst(*this);
  onClaimed(mission);
}

}  // namespace Vastel
