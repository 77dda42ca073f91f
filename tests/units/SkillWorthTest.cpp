#include "Units.h"

namespace Vastel {
namespace {

// Fights without an end: whoever loses health gets it back after each frame, and it is counted.
class SkillWorthTest : public BattleTest {
 protected:
  struct Outcome {
    int dealt = 0, suffered = 0;
  };

  // A unit and a friend who only stands there, against some enemies.
  Outcome Fight(int card, int abilityLevel, int foes, bool withSkill) {
    CardData& data = *GameRS::Ins()->Cards->GetCard(99 + card);
    data.ability->cLevel = abilityLevel;
    data.unitData->critChance = 0;
    random->seed = 1;
    const bool shoots = data.unitData->atkRange > 1;
    UBase* unit = PutUnit(shoots ? 2 : 3, 2, Fmt("Prefabs/Unit/U{0:D2}", card));
    if (!withSkill) unit->Attack->ultimateAttack = nullptr;
    std::vector<CharacterBase*> fighters{unit, PutUnit(3, shoots ? 2 : 1)};
    fighters.back()->statBase->atk.SetBaseValue(0, true);
    for (int lane : {2, 1, 3}) {
      if (std::ssize(fighters) == 2 + foes) break;
      fighters.push_back(PutEnemy(6, lane));
      fighters.back()->statBase->maxHp.SetBaseValue(10000, true);
    }
    StartFight();

    Outcome outcome;
    for (CharacterBase* fighter : fighters) fighter->healthBase->currentHp = fighter->statBase->GetMaxHp() / 2;
    for (const double end = Time::now + 60; Time::now < end;) {
      game->Step();
      for (CharacterBase* fighter : fighters) {
        const int half = fighter->statBase->GetMaxHp() / 2;
        (fighter->Get<UBase>() ? outcome.suffered : outcome.dealt) += half - fighter->healthBase->currentHp;
        fighter->healthBase->currentHp = half;
      }
    }
    manager->IsCombating = false;
    spawn->DeSpawnAll();
    spawn->isBlockSpawn = false;
    board->UnEquipAll();
    Pool::DestroyAll();
    game->Step();
    return outcome;
  }
};

// Ribby and Dome miss a lone foe for a while, and are worth it among several.
TEST_F(SkillWorthTest, ASkillIsWorthMoreThanTheBlowsThatItCosts) {
  const std::set<int> needSeveral{33, 34};
  constexpr int kLevels = 5;
  constexpr double kClearly = 0.1;
  for (int card = 1; card <= std::ssize(GameRS::Ins()->Cards->cards); card++)
    for (int level = 0; level < kLevels; level++)
      for (int foes : {1, 3}) {
        if (foes == 1 && needSeveral.contains(card)) continue;
        const Outcome with = Fight(card, level, foes, true), without = Fight(card, level, foes, false);
        const int gained = with.dealt - without.dealt + without.suffered - with.suffered;
        EXPECT_GT(gained, kClearly * without.dealt)
            << Fmt("U{0:D2} at ability level {1} against {2}", card, level + 1, foes);
      }
}

}  // namespace
}  // namespace Vastel
