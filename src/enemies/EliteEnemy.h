#pragma once
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CharacterBase;

// What makes an enemy an elite.
class EliteEnemy : public DataAsset {
 public:
  float percent = 0.5f;             // more of attack, ability power, hit, evasion and HP
  int Apply(CharacterBase* enemy);  // answers the kind of elite, which is kept with its cell
};

}  // namespace Vastel
