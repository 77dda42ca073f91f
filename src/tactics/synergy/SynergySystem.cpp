#include "tactics/synergy/SynergySystem.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(SynergySystem, Component)

}  // namespace Vastel
