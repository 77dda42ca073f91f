#include "enemies/EAttack.h"

#include "combat/fighter/BaseAnim.h"
#include "combat/fighter/CharacterData.h"
#include "data/GameRS.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EBase.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EAttack, CharacterAttack, normalAttack, specialAttack)

AttackComponent* EAttack::Normal() const { return normalAttack; }
AttackComponent* EAttack::Ultimate() const { return specialAttack; }

int EAttack::RecordRange() const {
  if (const auto* boss = dynamic_cast<const BBase*>(eBase)) return boss->Record().atkRange;
  return GameRS::Ins()->CharacterData->enemies->Get(eBase->EId).atkRange;
}

void EAttack::OnPreload() {
  eBase = Get<EBase>();
  CharacterAttack::OnPreload();
  if (spawnRange_ == 0) spawnRange_ = attackRange;
  if (specialAttack) specialAttack->Preload();
  if (!normalAttack) return;
  normalAttack->Preload();
  eBase->animBase->AddActionOnAttackBase({normalAttack.get(), &AttackComponent::Shot});
}

// A skill may have changed the range in the life before.
void EAttack::Initialize() {
  attackRange = spawnRange_;
  CharacterAttack::Initialize();
}

// The skill has struck: whatever cuts its clip short now does not start it again. One that ended without a blow is
// kept.
void EAttack::ResetMp() {
  CharacterAttack::ResetMp();
  if (current && current->isAttacking) isSkill = false;
}

void EAttack::OnCooledDown() {
  CheckApplySkill();
  ChooseAttack();
}

}  // namespace Vastel
