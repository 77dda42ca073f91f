/*
 * Lists no fields for the component `EnviromentSystem`.
 */
#include "tactics/EnviromentSystem.h"

#include "engine/Fields.h"

namespace Vastel {

FIELDS(EnviromentSystem, Component)

}  // namespace Vastel
