/*
 * Fills a goal row: Set chooses what is visible from the claim state, and SetProgress then adds
 * the counter and bar.
 */
#include "data/views/ClaimRow.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ClaimRow, Component, label, note, fill, rewards, btnClaim, btnGo, bar, locked, taken)

void ClaimRow::Set(const std::string& text, const std::vector<ItemClaim>& claims, ClaimState state) {
  // Listeners must be attached to btnGo before Set, or a locked row shows the lock instead.
  const bool leadsSomewhere = btnGo->onClick.Count() > 0;
  Get<Image>()->color = state == ClaimState::Taken ? Palette::Haze : Palette::Paper;
  label->text = text;
  note->text.clear();
  bar->SetActive(false);
  rewards->Set(claims);
  btnClaim->object->SetActive(state == ClaimState::Ready);
  btnGo->object->SetActive(state == ClaimState::Locked && leadsSomewhere);
  locked->SetActive(state == ClaimState::Locked && !leadsSomewhere);
  taken->SetActive(state == ClaimState::Taken);
}

void ClaimRow::SetProgress(int done, int target) {
  if (taken->activeSelf()) return;
  note->text = Fmt("{0}/{1}", std::min(done, target), target);
  // 3 of 4 fills 0.75; a target of 0 or less counts as full.
  fill->fillAmount = target > 0 ? std::clamp(static_cast<float>(done) / static_cast<float>(target), 0.0f, 1.0f) : 1;
  bar->SetActive(true);
}

}  // namespace Vastel
