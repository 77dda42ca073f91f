#include "battle/Battle.h"
#include "combat/CharacterHitBox.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitSkillData.h"
#include "enemies/EHealth.h"
#include "enemies/EStats.h"
#include "units/UAttack.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {
namespace {

// Units of the real cards among fighters that stand still and hardly ever die.
class UnitsTest : public BattleTest {
 protected:
  static constexpr int kHp = 1000000;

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

  // One skill and nothing else, until all that it leaves behind is over.
  void Cast(UBase* unit) {
    unit->Attack->ForceAddMp(100);
    unit->Attack->CheckApplySkill();
    unit->isPause = false;
    auto playUntil = [this](auto done) {
      for (int frames = 0; frames < 600 && !done(); frames++) game->Step();
      EXPECT_TRUE(done());
    };
    playUntil([unit] { return unit->Attack->curMp == 0; });
    playUntil([unit] { return unit->state == UnitState::EndAttack; });
    unit->isPause = true;
    Play(2.5f);
  }
};

TEST_F(UnitsTest, SkillsStrikeWhomTheyShouldAsHardAsTheirCardsSay) {
  // The caster stands on row 4, lane 2, between the near enemy and one beside that; two more stand far up the board.
  enum { kNear, kBeside, kBehind, kWeakest, kFoes };
  struct Case {
    int card, level;
    std::array<float, kFoes> struck;  // in promised blows
  };
  StartFight();
  for (const Case& c : {Case{1, 0, {1, 0, 1, 0}}, Case{1, 4, {1, 0, 1, 0}},
                        Case{2, 0, {6, 6, 0, 0}}, Case{2, 4, {10, 10, 0, 0}},
                        Case{3, 0, {0, 0, 0, 1}}, Case{3, 4, {0, 0, 0, 1}},
                        Case{4, 0, {1, 0, 0, 0}}, Case{4, 4, {1, 0, 0, 0}},
                        Case{7, 0, {0, 0, 0, 0}}, Case{7, 4, {0.5f, 0.5f, 0, 0}},
                        Case{9, 0, {0, 0, 0, 0}}}) {
    SCOPED_TRACE(Fmt("U{0:D2} at ability level {1}", c.card, c.level));
    UBase* unit = PutCard(c.card, 4, 2, c.level);
    std::array<EBase*, kFoes> foes{PutFoe(5, 2), PutFoe(5, 3), PutFoe(8, 2), PutFoe(9, 0)};
    foes[kWeakest]->Health->currentHp -= 100;
    Cast(unit);
    foes[kWeakest]->Health->currentHp += 100;
    for (int i = 0; i < kFoes; i++)
      EXPECT_EQ(Lost(foes[i]), static_cast<int>(c.struck[i] * Promised(unit))) << "foe " << i;
    spawn->DespawnAllMonster();
    spawn->RemoveUnit(unit, true);
  }
}

}  // namespace
}  // namespace Vastel
