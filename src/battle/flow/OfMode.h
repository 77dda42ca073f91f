#pragma once
#include <vector>

#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/TypeName.h"

namespace Vastel {

// The battle scene holds one piece of a kind for each mode, on an object named like the GameMode. This answers the one
// of the mode that is played, or null with an error in the log.
template <class T>
T* OfMode(const std::vector<Ref<T>>& pieces) {
  const std::string_view mode = EnumName(RM::Instance()->mode);
  for (const Ref<T>& piece : pieces)
    if (piece && piece->object->name == mode) return piece;
  LogError("the battle has no {0} for the mode {1}", TypeName<T>(), mode);
  return nullptr;
}

}  // namespace Vastel
