#pragma once
#include "battle/Battle.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "data/UnitSkillData.h"
#include "enemies/EHealth.h"
#include "enemies/EStats.h"
#include "units/UAttack.h"
#include "units/UHealth.h"
#include "units/UHitBox.h"
#include "units/UStats.h"

namespace Vastel {

// Units of the real cards, all at one pace, among fighters that stand still and hardly ever die.
class UnitsTest : public BattleTest {
 protected:
  static constexpr int kHp = 1000000;

  void SetUp() override {
    BattleTest::SetUp();
    for (CardData* card : GameRS::Ins()->Cards->cards) card->unitData->aspd = 58;
  }
  template <class T>
  T* Still(T* fighter) {
    fighter->isPause = true;
    fighter->statBase->evasion.SetBaseValue(0, true);
    fighter->statBase->critChance.SetBaseValue(0, true);
    fighter->statBase->maxHp.SetBaseValue(kHp, true);
    fighter->healthBase->currentHp = kHp;
    return fighter;
  }
  UBase* PutCard(int number, int row, int lane, int abilityLevel = 0) {
    GameRS::Ins()->Cards->GetCard(99 + number)->ability->cLevel = abilityLevel;
    return Still(PutUnit(row, lane, Fmt("Prefabs/Unit/U{0:D2}", number)));
  }
  EBase* PutFoe(int row, int lane) { return Still(PutEnemy(row, lane)); }
  static int Lost(CharacterBase* fighter) { return kHp - fighter->healthBase->currentHp; }
  // What its card's text promises at its level.
  static int Promised(UBase* unit) {
    const UnitSkillData& ability = *unit->data->ability;
    return PercentOf(unit->GetAp(), ability.items[ability.cLevel].Value);
  }

  // Plays up to the moment of its skill.
  void BeginSkill(UBase* unit) {
    unit->Attack->ForceAddMp(100);
    unit->Attack->ChangeAttackType(/*skill=*/true);
    unit->Attack->SetAspd(/*forceZero=*/true);
    unit->isPause = false;
    EXPECT_TRUE(game->PlayUntil([unit] { return unit->Attack->curMp == 0; }));
  }
  // One skill and nothing else; by default until all that it leaves behind is over.
  void Cast(UBase* unit, float afterwards = 2.5f) {
    BeginSkill(unit);
    EXPECT_TRUE(game->PlayUntil([unit] { return unit->state == UnitState::EndAttack; }));
    unit->isPause = true;
    Play(afterwards);
  }
  void Clear(UBase* unit) {
    spawn->DespawnAllMonster();
    spawn->RemoveUnit(unit, true);
    Pool::UnRegisterPool(Assets::Template("Prefabs/Shot/Field"));  // a used one keeps the rest of its last tick
  }
};

}  // namespace Vastel
