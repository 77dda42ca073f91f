#include "cards/techcore/TechCoreSystem.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(TechCoreSystem, Component)

}  // namespace Vastel
