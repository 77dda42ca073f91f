/*
 * Shows a zone's progress along a bar and lets its gifts be tapped. The view passes each cell its
 * gift and a callback to OnShowInfo, so a tapped cell first has the view close the info of the
 * whole row. After that the cell claims its gift or opens its own info. After a claim only the
 * tapped cell is drawn again.
 */
#include "modes/milestones/ZoneRewardView.h"

#include "data/GameRS.h"
#include "data/views/RewardRow.h"
#include "data/zones/ZoneData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/milestones/LevelProcessData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(ZoneRewardItem, Component, selectButton, zoneName, notification, unlockedGroup, lockedGroup, infoGroup,
       condition, rewards)
FIELDS(ZoneRewardView, Component, process, process_Virtual, cells)

void ZoneRewardItem::AddEvent() { selectButton->AddEvent({this, &ZoneRewardItem::OnSelect}); }

void ZoneRewardItem::Initialize(LevelProcessReward* gift, Callback<> onSelected) {
  data = gift;
  onShowInfo = std::move(onSelected);
  UpdateUI();
}

void ZoneRewardItem::UpdateUI() {
  const bool claimed = data && data->claimed;
  zoneName->text = data ? std::to_string(data->wave) : "";
  lockedGroup->SetActive(claimed);
  unlockedGroup->SetActive(!claimed);
  notification->SetActive(data && data->Claimable());
}

void ZoneRewardItem::OnSelect() {
  // Read before onShowInfo(), which closes this cell's info too. Without it a second tap would
  // open the info again instead of leaving it closed.
  const bool told = infoGroup->activeSelf();
  onShowInfo();
  if (!data || data->comingSoon) return Toast(Constant::ComingSoon());
  if (data->claimed || told) return;
  if (data->Claimable()) {
    data->Claim();
    return UpdateUI();
  }
  ActiveInfo(true);
  condition->text =
      Fmt(Language::GetKey("uipreplaygame_gift", "Wave {0} on {1}"), data->wave, DifficultyName(data->diff));
  rewards->Set(data->reward);
}

void ZoneRewardView::UpdateUI(int zone) {
  const Ref<LevelProcessData> gifts = GameRS::Ins()->Profile->levelProcess;
  const float reached = gifts->GetProcess(zone);
  process->fillAmount = std::min(reached, 1.0f);
  // Both fills stop at 1, so at the end of the road the two bars meet.
  process_Virtual->fillAmount = std::min(reached + LevelProcessData::kStep, 1.0f);
  for (int k = 0; k < static_cast<int>(cells.size()); k++)
    cells[k]->Initialize(gifts->GetData(zone, k), {this, &ZoneRewardView::OnShowInfo});
}

void ZoneRewardView::OnShowInfo() {
  for (ZoneRewardItem* cell : cells) cell->ActiveInfo(false);
}

}  // namespace Vastel
