/*
 * A skill that links its unit with an ally and gives both ends the same regeneration and bonuses.
 * Shot cuts the old link before it makes a new one, and EachFrame keeps the line and effect on the
 * ally. The flag connected tells whether there is a link to undo.
 */
#include "units/types/U10.h"

#include <limits>

#include "battle/flow/GameSpawn.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "units/UAttack.h"
#include "units/UHitBox.h"
#include "units/UnitSigns.h"

namespace Vastel {

FIELDS(U10Skill, UAttackLink, hpRegenLevel, mpGainLevel3, percentAspd, percentAtk)

void U10Skill::Initialize() {
  UAttackLink::Initialize();
  Hide();
}

void U10Skill::Shot() {
  if (!uBase->HasTarget()) return;
  // Must come first: ConnectAlly overwrites ally, which Disconnect still needs for the old link.
  Disconnect();
  ConnectAlly();
  PlaySkillSound();
}

void U10Skill::ConnectAlly() {
  ally = GameSpawn::Instance()->GetUnitUsingConnectable(uBase, uBase->isFake);
  if (!ally) return;
  if (skillLevel >= 2) ally->attackBase->BonusMpGain(mpGainLevel3);
  auto gain = [this](float part) {
    // Below the highest ability the modifiers are still made, with a value of 0, since both
    // Connect calls take them.
    return StatModifier::Make(IsMaxSkill() ? part : 0, StatModType::PercentAdd, 1, Constant::ConnectSource);
  };
  const auto aspd = gain(percentAspd), atk = gain(percentAtk);
  const int regen = UnitSigns::MedicHeal(SkillDamage(hpRegenLevel));
  uBase->Hit->Connect(/*isOwner=*/true, ally, regen, aspd, atk);
  ally->hitboxBase->Connect(/*isOwner=*/false, uBase, regen, aspd, atk);
  connected = true;
  PlayEffect();
  UpdateLine();
}

void U10Skill::Disconnect() {
  // Clears the flag as it reads it, so a second call, such as the one from Unbinding, only hides
  // the line. The end sound is kept for links whose ally is still alive.
  if (std::exchange(connected, false)) {
    uBase->Hit->Disconnect(/*isOwner=*/true, Constant::ConnectSource);
    if (ally && !ally->IsDied) PlayEndSkillSound();
  }
  Hide();
}

void U10Skill::EachFrame() {
  if (!connected) return;
  // Only the picture goes. The flag stays set, so that Disconnect can still undo the link on this
  // unit later.
  if (!ally || ally->IsDied) return Hide();
  DrawLine(std::numeric_limits<float>::max());
  if (effect) effect->object->SetPosition(ally->object->Position());
}

void U10Skill::Unbinding() {
  UAttackLink::Unbinding();
  Disconnect();
}

}  // namespace Vastel
