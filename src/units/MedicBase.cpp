/*
 * Runs the usual death first, then lets the Medic collection effect act.
 */
#include "units/MedicBase.h"

#include "engine/content/Fields.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(MedicBase, UBase)

void MedicBase::Died() {
  UBase::Died();
  UnitSigns::ApplyCollectionMedicOnDied(this);
}

}  // namespace Vastel
