#include "battle/Battle.h"
#include "combat/fighter/AttackComponent.h"
#include "combat/fighter/BaseAnim.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "data/UnitSkillData.h"

namespace Vastel {
namespace {

// The end of a clip stops what its attack is still doing, and an attack whose clip is too long begins again. So every
// fighter in the content is asked for each of its attacks twice: once as in a battle, and once with its clip held at
// the blow. Both times its victims must lose the same.
class ClipTimesTest : public BattleTest {
 protected:
  static constexpr int kHp = 1000000;
  static constexpr float kLongestAttack = 4;  // seconds
  static constexpr float kAftermath = 10;     // seconds from the blow

  // The templates of a folder that have a skill.
  template <class T>
  static std::vector<std::string> Fighters(const char* folder) {
    std::vector<std::string> paths = Assets::List(folder);
    std::erase_if(paths, [](const std::string& path) {
      if (path.find("ZonePreload") != path.npos) return true;
      auto* fighter = Assets::Template(path)->Get<T>();
      return !fighter || !fighter->template Get<CharacterAttack>()->HasSkill();
    });
    EXPECT_FALSE(paths.empty()) << folder;
    return paths;
  }

  void ExpectAttacksToFit(const std::string& path) {
    for (bool skill : {false, true}) {
      if (skill && path == "Prefabs/Boss/Tower") continue;  // its blow starts a shot's clip, which must not be held
      SCOPED_TRACE(path + (skill ? ", skill" : ", normal attack"));
      EXPECT_EQ(Perform(path, skill, false), Perform(path, skill, true));
    }
  }

 private:
  // Answers what the other side loses by it.
  int Perform(const std::string& path, bool skill, bool holdClip) {
    CharacterBase* fighter = Meet(path);
    CharacterAttack& attacks = *fighter->attackBase;
    AttackComponent& attack = skill ? *attacks.Ultimate() : *attacks.Normal();
    attacks.SetMp(100, skill ? 100 : 0, 1);
    random->next = {skill ? 0.0 : 99.0};  // for one whose skill comes by chance
    attacks.CheckApplySkill();
    random->next.clear();
    const float mana = attacks.curMp;
    EXPECT_TRUE(game->PlayUntil([&] { return attack.isAttacking; }, 5)) << "it never begins";
    float busy = 0;  // seconds; those of a pause that the skill asks for don't count
    auto playUntil = [&](auto done) {
      return game->PlayUntil(
          [&] {
            if (!fighter->isPause) busy += Time::delta;
            return done();
          },
          5);
    };
    EXPECT_TRUE(playUntil([&] { return attacks.curMp != mana; })) << "its clip has no blow";
    fighter->isDummy = true;  // its clip goes on, but no other attack follows
    const double struck = Time::now;
    if (holdClip) {
      fighter->animBase->SetTimeScale(0);
    } else {
      EXPECT_TRUE(playUntil([&] { return !attack.isAttacking || fighter->state == UnitState::EndAttack; }))
          << "its clip has no end";
      EXPECT_LT(busy, kLongestAttack);
    }
    game->PlayUntil([&] { return Time::now - struck > kAftermath; }, kAftermath + 1);
    int lost = 0;
    for (CharacterBase* victim : victims_) lost += kHp - victim->healthBase->currentHp;
    Clear();
    return lost;
  }

  // Two of the other side stand in its reach and beside each other.
  CharacterBase* Meet(const std::string& path) {
    StartFight();
    random->seed = 1;
    CharacterBase* fighter;
    if (Assets::Template(path)->Get<UBase>()) {
      fighter = PutUnit(4, 2, path);
      victims_ = {PutEnemy(5, 2), PutEnemy(5, 3)};
    } else {
      fighter = PutEnemy(5, 2, path);
      victims_ = {PutUnit(4, 2), PutUnit(4, 3)};
    }
    for (CharacterBase* victim : victims_) {
      victim->isDummy = true;  // neither acts nor burns
      victim->statBase->evasion.SetBaseValue(0, true);
      victim->statBase->maxHp.SetBaseValue(kHp, true);
      victim->healthBase->currentHp = kHp;
    }
    return fighter;
  }

  void Clear() {
    manager->IsCombating = false;
    spawn->DeSpawnAll();
    spawn->isBlockSpawn = false;
    board->UnEquipAll();
    Pool::DestroyAll();  // a used copy may remember something
    game->Step();
  }

  std::array<CharacterBase*, 2> victims_;
};

TEST_F(ClipTimesTest, UnitsStrikeInsideTheirClipsAtTheirOwnPaceAndAtFullSpeed) {
  for (const std::string& path : Fighters<UBase>("Prefabs/Unit")) {
    CardData& card = *GameRS::Ins()->Cards->GetCard(Assets::Template<UBase>(path)->UId + 100);
    card.ability->cLevel = 4;  // the longest skills
    ExpectAttacksToFit(path);
    card.unitData->aspd = 100;
    ExpectAttacksToFit(path);
  }
}

TEST_F(ClipTimesTest, FoesStrikeInsideTheirClips) {
  for (const char* folder : {"Prefabs/Enemy", "Prefabs/Boss"})
    for (const std::string& path : Fighters<EBase>(folder)) ExpectAttacksToFit(path);
}

}  // namespace
}  // namespace Vastel
