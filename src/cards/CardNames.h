#pragma once
#include <string>

#include "data/CardTypes.h"

namespace Vastel {

// In the chosen language.
std::string FactionName(Faction faction);
std::string ClassName(CClass cclass);

}  // namespace Vastel
