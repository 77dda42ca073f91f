/*
 * Hides the HP group on each Initialize, after the base has filled the bar, and shows it at a
 * share below 1.
 */
#include "combat/bars/HpbarEBase.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(HpbarEBase, HpbarBase, hpGroup)

void HpbarEBase::Initialize(int newRank) {
  HpbarBase::Initialize(newRank);
  if (hpGroup) hpGroup->SetActive(false);
}

void HpbarEBase::HandleBarChanged(float pct) {
  HpbarBase::HandleBarChanged(pct);
  if (hpGroup && pct < 1) hpGroup->SetActive(true);
}

}  // namespace Vastel
