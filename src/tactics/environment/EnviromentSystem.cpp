#include "tactics/environment/EnviromentSystem.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EnviromentSystem, Component)

}  // namespace Vastel
