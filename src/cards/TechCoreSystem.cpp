/*
 * Registers TechCoreSystem as a Component and lists no fields for it.
 */
#include "cards/TechCoreSystem.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(TechCoreSystem, Component)

}  // namespace Vastel
