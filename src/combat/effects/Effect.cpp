/*
 * Counts an effect's time down from its construction and calls the time-out list once it is over.
 */
#include "combat/effects/Effect.h"

#include "combat/fighter/CharacterBase.h"
#include "tactics/environment/TerrainBase.h"

namespace Vastel {

Effect::Effect(CharacterBase* victim, ObjectBase* causer) : victim(victim), causer(causer) {}

CountdownEffect::CountdownEffect(CharacterBase* victim, ObjectBase* causer, float duration)
    : Effect(victim, causer), effectDuration(duration) {
  effectCountdowner.StartCd(duration);
  // RemoveFrom is pure virtual here. Called later through the list, it reaches the derived class's
  // version.
  ListenOnComplete([this] { RemoveFrom(); });
}

void CountdownEffect::Updating(float deltaTime) {
  effectCountdowner.Cd(deltaTime);
  if (effectCountdowner.IsOut()) onTimeOut();
}

}  // namespace Vastel
