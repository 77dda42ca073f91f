/*
 * Lists no fields for the component `SynergySystem`.
 */
#include "tactics/SynergySystem.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(SynergySystem, Component)

}  // namespace Vastel
