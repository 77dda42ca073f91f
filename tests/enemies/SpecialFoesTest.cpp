/*
 * Plays the enemies whose skills run over many frames and move, swallow, split, call or shield
 * fighters, and checks the board while they do and after they end or are cut short. Where the
 * moment isn't fixed, a test steps the game with Until, which gives up after 600 frames. Unleash
 * lets an enemy cast through its own clips, while Skill fires the special attack at once. The last
 * two tests are wider: one compares foes before and after a death in mid-skill through the text of
 * StateOf, the other walks the campaign's data without a fight.
 */
#include <set>

#include "Foes.h"
#include "combat/fighter/CharacterData.h"
#include "combat/fighter/ShieldManager.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EAnim.h"
#include "enemies/EMove.h"
#include "enemies/Places.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/environment/TerrainData.h"
#include "tactics/environment/WeatherData.h"

namespace Vastel {
namespace {

TEST_F(FoesTest, AChainPullsItsFoeBehindTheLines) {
  struct {
    int lane;
    std::vector<int> taken;  // lanes of the last row
    // From lane 2 the foe takes its own lane in row 0 if that is free. If not, it takes lane 1,
    // though 3 is free too. In the last case lanes 4 and 3 are taken and lane 2 is too far off, so
    // it comes down where it started, on (6, 4).
    int row, landsIn;
  } cases[] = {{2, {0, 1, 3, 4}, 0, 2}, {2, {2}, 0, 1}, {4, {0, 1, 3, 4}, 6, 4}};
  for (const auto& c : cases) {
    manager->StartWave();
    Play(1);
    for (int lane : c.taken) Sturdy(0, lane);
    enemy = PutEnemy(6, c.lane, "Prefabs/Enemy/E_5_8");
    // It is hidden from the moment it appears and holds no cell until it lands.
    EXPECT_TRUE(enemy->hidden && Cell(6, c.lane)->Empty());
    Play(1.1f);
    enemy->AddStatusEffect(StatusEffectType::Stun1, 1, 1, 1);  // in the middle of its jump
    ASSERT_TRUE(Until([&] { return !enemy->hidden; }));
    EXPECT_EQ(Cell(c.row, c.landsIn)->owner, enemy->object);
    EXPECT_LT(Distance(enemy->object->Position(), Cell(c.row, c.landsIn)->Place()), 0.01f);
    EXPECT_TRUE(Until([&] { return enemy->Attack->curMp > 0; })) << "it fights";
    Clear();
  }
}

TEST_F(FoesTest, TheLaserLastsItsTimeHealsAndCloses) {
  Meet("Enemy/E08Laser");
  enemy->Stat->maxHp.SetBaseValue(1000);
  // Starting at 100 of 1000 leaves room for the whole heal of 320, so the maximum can't cut it.
  enemy->Health->currentHp = 100;
  Unleash();
  ASSERT_TRUE(Until([&] { return enemy->Anim->anim->Current() == Name("closeAnim"); }));
  // Unleash makes the enemy look for a target anew, and it finds the unit beside it rather than
  // the one set by Meet. The first 40 damage doesn't heal; the four ticks of 80 give back what
  // they take.
  EXPECT_EQ(Lost(beside), 40 + 4 * 80);
  EXPECT_EQ(enemy->Health->currentHp, 100 + 4 * 80);
  EXPECT_TRUE(Until([&] { return Lost(beside) == 40 + 4 * 80 + 100; })) << "its plain blows follow";
}

TEST_F(FoesTest, ThreeUnitsShareTheTicksOfALightning) {
  Meet("Enemy/E_8_8");
  UBase* fourth = Sturdy(5, 1);
  Skill();
  Play(0.6f);
  // How the ticks fall on the three units varies, so only their sum is checked. It must not grow
  // later, and the fourth unit stays unhurt although it stands next to the enemy.
  const int together = Lost(target) + Lost(beside) + Lost(away);
  EXPECT_NEAR(together, 550, 50);
  Play(2);
  EXPECT_EQ(Lost(target) + Lost(beside) + Lost(away), together);
  EXPECT_EQ(Lost(fourth), 0);
}

TEST_F(FoesTest, TwainHasSplitWhenItsDeathIsTold) {
  Meet("Enemy/E09");
  // Odd numbers show the rounding: half of 101 is 50 and half of 521 is 260.
  enemy->Stat->atk.SetBaseValue(101);
  enemy->Stat->maxHp.SetBaseValue(521);
  int living = 0;
  const EventDispatcher::Listener count([&](int) { living = spawn->EnemyUsingCount(); });
  // The count is taken inside the event, when both halves must already be there; a listener that
  // counts the living would otherwise see none left. The listener refers to a local variable, so
  // it has to be removed before the test ends.
  EventDispatcher::Instance()->AddListener(EventKey::OnMonsterDied, count);
  Kill(enemy);
  EventDispatcher::Instance()->RemoveListener(EventKey::OnMonsterDied, count);
  EXPECT_EQ(living, 2);
  for (int lane : {2, 1}) {
    EBase* half = Cell(5, lane)->ForceGetE();
    ASSERT_TRUE(half && half->IsActivated);
    EXPECT_EQ(half->GetDamage(), 50);
    EXPECT_EQ(half->Stat->GetMaxHp(), 260);
    EXPECT_EQ(half->object->Position(), Cell(5, lane)->Place());
  }
}

TEST_F(FoesTest, HeapsLittleOneLandsOnAFreeCell) {
  Meet("Enemy/E10");
  enemy->Stat->atk.SetBaseValue(101);
  enemy->Stat->maxHp.SetBaseValue(1001);
  Skill();
  // Placed after the throw, so the cell has to be checked on landing. With (5, 1) taken, the
  // little one must come down on (5, 3) and leave the unit where it is.
  UBase* inTheWay = Sturdy(5, 1);
  ASSERT_TRUE(Until([&] { return spawn->EnemyCount() == 2; }));
  EXPECT_EQ(Cell(5, 1)->GetU(), inTheWay);
  EBase* little = Cell(5, 3)->ForceGetE();
  ASSERT_TRUE(little);
  EXPECT_EQ(little->GetDamage(), 50);
  EXPECT_EQ(little->Health->currentHp, 500);
}

TEST_F(FoesTest, HeapsLittleOneLandsEvenIfHeapIsGone) {
  Meet("Enemy/E10");
  // This one stays alive when the heap dies, so a count of 2 means that the little one has landed
  // as well.
  PutEnemy(8, 0)->Hold();
  Skill();
  Kill(enemy);
  EXPECT_TRUE(Until([&] { return spawn->EnemyCount() == 2; }));
}

TEST_F(FoesTest, ScuttleKeepsItsStoneUntilThereIsSomeoneToThrowItAt) {
  for (bool alone : {true, false}) {
    Meet("Enemy/E12");
    // Units that can't be interacted with give the throw nobody to aim at, though they still stand
    // on the board.
    for (UBase* unit : {target, beside, away}) unit->IsNoninteractive = alone;
    enemy->Attack->ForceAddMp(100);
    enemy->Attack->CheckApplySkill();
    enemy->Attack->ChooseAttack();
    enemy->Attack->current->Attacking();
    // The clip's event is sent by hand, so no frames pass. Mana is spent either way, but with
    // nobody to hit, isSkill has to stay set so that the skill is still pending.
    enemy->Anim->OnAnimEvent({}, AnimationEventName::ABILITY);
    EXPECT_EQ(enemy->Attack->isSkill, alone);
    EXPECT_EQ(enemy->Attack->curMp, 0);
    for (UBase* unit : {target, beside, away}) unit->IsNoninteractive = false;
    Clear();
  }
}

TEST_F(FoesTest, ACloudStrikesThreeTimesOrEndsWithItsHeap) {
  // Set before the cloud is made. Its strikes of 80 follow this entry and not the ability power of
  // 200 that Meet gives to its caster.
  GameRS::Ins()->CharacterData->enemies->eInfo[9].ap = 40;  // the cloud's own
  Meet("Enemy/E_8_10");
  Skill();
  ASSERT_EQ(spawn->EnemyCount(), 2);
  ASSERT_TRUE(Until([&] { return spawn->EnemyCount() == 1; }));
  EXPECT_EQ(Lost(target) + Lost(beside) + Lost(away), 3 * 80);
  // The cloud must not have pushed this unit out of its cell.
  EXPECT_EQ(Cell(0, 0)->GetU(), away);
  Skill();
  // No frame passes between the death and the count, so the cloud has to go together with its
  // caster.
  Kill(enemy);
  EXPECT_EQ(spawn->EnemyCount(), 0);
}

TEST_F(FoesTest, ASecondBarrierFillsTheFirstUp) {
  for (const char* foe : {"Enemy/E11", "Enemy/E_7_11", "Enemy/E_9_11"}) {
    Meet(foe);
    Skill();
    EXPECT_EQ(enemy->Health->currentBarrier, 500);
    // This leaves 30 of the barrier. The second cast must bring it to 1000, two full barriers, and
    // not to 530.
    enemy->Health->ChangeHp(-470, HitType::Normal);
    Skill();
    EXPECT_EQ(enemy->Health->currentBarrier, 1000);
    const SceneObject& looks = *enemy->Attack->specialAttack->object->Find("effect");
    EXPECT_TRUE(looks.IsActive());
    enemy->Health->ChangeHp(-1000, HitType::Normal);
    EXPECT_FALSE(looks.IsActive());
    Clear();
  }
}

TEST_F(FoesTest, ARingSwallowsFivePlainHitsOfTheWeakest) {
  Meet("Enemy/E_9_9");
  EBase* weak = PutEnemy(8, 0);
  weak->Hold();
  // The lowest health makes this one the weakest and so the bearer of the ring.
  weak->Health->currentHp = 100;
  Skill();
  Skill();  // replaces the first
  auto strike = [weak](HitType type, int times) {
    HitInfor blow;
    blow.SetInfo(1, type);
    while (times-- > 0) weak->HitDam(blow);
    return weak->Health->currentHp;
  };
  EXPECT_EQ(strike(HitType::Skill, 1), 99);
  // Two casts still swallow five blows, not ten: the sixth plain one gets through. Hits of type
  // Skill aren't swallowed at all, as the line above shows.
  EXPECT_EQ(strike(HitType::Normal, 5), 99);
  EXPECT_EQ(strike(HitType::Normal, 1), 98);
  Skill();
  Kill(enemy);
  EXPECT_EQ(strike(HitType::Normal, 1), 97) << "it ends with its caster";
}

TEST_F(FoesTest, HighStiltCallsOnceForEachHitUntilSheHasCaughtUp) {
  // The second life must begin with a fresh count of lost health.
  for (int life = 0; life < 2; life++) {
    Meet("Boss/B06");
    const int percent = enemy->Stat->GetMaxHp() / 100;
    // Percent of health lost by each hit, then the spiders present. At 12 percent in all she owes
    // two but calls one; the next hit brings the second, and the one after that adds none because
    // she has caught up.
    for (auto [lost, spiders] : {std::pair{3, 0}, {9, 1}, {1, 2}, {1, 2}}) {
      enemy->Health->ChangeHp(-lost * percent, HitType::Skill);
      Play(1);
      EXPECT_EQ(spawn->EnemyCount() - 1, spiders);
    }
    Kill(enemy);
    Clear();
  }
}

TEST_F(FoesTest, ASpiderDropsBesideAnyoneBitesAndBurstsOnce) {
  Meet("Enemy/B06Child");
  // Index 2 is the unit at (0, 0), so the spider drops on (1, 0).
  random->next = {2};
  Unleash();
  ASSERT_TRUE(Until([&] { return Has(away, StatusEffectType::Poison); }));
  EXPECT_TRUE(Cell(5, 2)->Empty());
  EXPECT_LT(Distance(enemy->object->Position(), Cell(1, 0)->Place()), 0.01f);
  UBase* near = Sturdy(2, 0);
  Kill(enemy);
  // A second death before the burst must not start another: the neighbour loses 200, not 400, and
  // not before 0.9 s have passed.
  Kill(enemy);
  Play(0.9f);
  EXPECT_EQ(Lost(near), 0);
  Play(1);
  EXPECT_EQ(Lost(near), 200);
  EXPECT_TRUE(Cell(1, 0)->Empty());
  EXPECT_EQ(GameCounter::Instance()->enemyDied, 0);
}

TEST_F(FoesTest, OldWickChewsItsTargetAndSpitsItAtAnother) {
  for (auto [stunned, chews] : {std::pair{false, 4}, {true, 0}}) {
    Meet("Boss/B07");
    // With this unit gone, the one at (0, 0) is the only other to spit at.
    Kill(beside);
    Skill();
    Play(0.3f);
    EXPECT_TRUE(target->hidden);
    if (stunned) enemy->AddStatusEffect(StatusEffectType::Stun1, 0.1f, 1, 1);
    ASSERT_TRUE(Until([&] { return !target->hidden; }));
    // Four chews and two further blows of 120 make 720. A stun right after swallowing skips the
    // chews, which leaves 240, but the unit must still be spat out.
    EXPECT_EQ(Lost(target), (chews + 2) * 120);
    EXPECT_EQ(Lost(away), 120);
    // The unit has to own the cell it lands on, near the one it was thrown at, and its old cell
    // must be free.
    EXPECT_EQ(Places::Of(target)->GetU(), target);
    EXPECT_LT(Distance(target->object->Position(), away->object->Position()), 2.5f);
    EXPECT_TRUE(Cell(3, 2)->Empty());
    EXPECT_FALSE(target->isPause || enemy->isPause);
    Clear();
  }
}

TEST_F(FoesTest, OldWicksDeathFreesWhatItHasSwallowed) {
  Meet("Boss/B07");
  const Vec2 size = target->object->local.scale;
  Skill();
  Play(0.5f);
  Kill(enemy);
  // Checked without a frame in between: death itself has to undo the swallowing, with pause,
  // hiding, size and place all restored.
  EXPECT_FALSE(target->isPause || target->hidden);
  EXPECT_EQ(target->object->local.scale, size);
  EXPECT_LT(Distance(target->object->Position(), Cell(3, 2)->Place()), 0.01f);
}

TEST_F(FoesTest, GaleMothSwapsWithAnotherUnitAndSilencesItsNeighbours) {
  Meet("Boss/B08");
  UBase* near = Sturdy(0, 1);
  random->next = {1};
  Unleash();
  ASSERT_TRUE(Until([&] { return enemy->Anim->anim->Current() == enemy->Anim->skillState; }));
  // Measured while the skill clip plays and before the swap, when the direction to the marked unit
  // still means something.
  const Vec2 way = away->object->Position() - enemy->object->Position();
  EXPECT_NEAR(SignedAngle(enemy->body->Up(), way), 0, 1) << "it faces whom it has marked";
  ASSERT_TRUE(Until([&] { return Lost(away) > 0; }));
  EXPECT_EQ(Lost(away), 300);
  EXPECT_EQ(Cell(0, 0)->ForceGetE(), enemy);
  EXPECT_EQ(Cell(5, 2)->GetU(), away);
  EXPECT_LT(Distance(away->object->Position(), Cell(5, 2)->Place()), 0.01f);
  // The silence spreads around the cell where the moth arrives. The unit at (4, 2), next to the
  // cell it left, stays free of it.
  EXPECT_TRUE(Has(near, StatusEffectType::Silent));
  EXPECT_FALSE(Has(beside, StatusEffectType::Silent));
}

TEST_F(FoesTest, IceStunsOnceAndBitesForFiveSeconds) {
  Meet("Boss/B09");
  enemy->Stat->ap.SetBaseValue(95);
  for (UBase* unit : {target, beside}) unit->SetOnlyFocus(enemy);
  enemy->Stat->maxHp.SetBaseValue(kHp);
  enemy->Health->Initialize();
  Skill();
  Play(1);
  // The stun is there after one second and gone after two, although the bites go on. Had each bite
  // stunned again, the second check would fail.
  EXPECT_TRUE(Has(target, StatusEffectType::Stun1) && Has(beside, StatusEffectType::Stun1));
  Play(1);
  EXPECT_FALSE(Has(beside, StatusEffectType::Stun1));
  Play(6);
  // Ability power 95 makes each bite 9, so a loss that is no multiple of 9 would mean damage from
  // elsewhere. Between 42 and 50 bites are accepted.
  EXPECT_EQ(Lost(beside) % 9, 0);
  EXPECT_NEAR(Lost(beside) / 9, 46, 4);
  EXPECT_EQ(Lost(away), 0);
}

// All that a life could leave on a fighter, as text.
std::string StateOf(EBase& foe) {
  const EStats& stats = *foe.Stat;
  std::string state = Fmt("range {0}, mana {1}, hp {2}+{3}, ", foe.GetAttackRange(), foe.Attack->curMp,
                          foe.Health->currentHp, foe.Health->currentBarrier);
  state += Fmt("atk {0}, aspd {1}, evasion {2}, speed {3}, ", stats.atk.Value(), stats.aspd.Value(),
               stats.evasion.Value(), stats.moveSpeed.Value());
  state += Fmt("paused {0}, hidden {1}, moving {2}, skill {3}, ", int{foe.isPause}, int{foe.hidden},
               int{foe.Move->moving}, int{foe.Attack->isSkill});
  state += Fmt("faces {0}, ", std::round(foe.body->local.rotation));
  state += Fmt("shield {0}, clip {1}, size {2}, seen:", int{foe.Shield->Apply()}, foe.Anim->anim->Current().str(),
               std::round(100 * foe.object->World().scale.x));
  std::vector<Visual*> visuals;
  foe.object->CollectInChildren(visuals);
  for (Visual* visual : visuals) {
    const auto* line = dynamic_cast<Line*>(visual);
    // Particles are left out, and so are lines of width 0, which show nothing. Rotation and size
    // are rounded above so that tiny float differences don't count.
    if (visual->IsLive() && !dynamic_cast<Particles*>(visual) && !(line && line->width == 0))
      state += " " + visual->object->name.str();
  }
  return state;
}

TEST_F(FoesTest, EveryFoeThatDiesInItsSkillComesBackAsNew) {
  for (const char* folder : {"Prefabs/Enemy", "Prefabs/Boss"})
    for (const std::string& path : Assets::List(folder)) {
      // The first letter after the folder and its slash: "Prefabs/Enemy/E05" gives E, while
      // "Prefabs/Enemy/Coin01" gives C and is skipped.
      const char kind = path[std::strlen(folder) + 1];
      const bool isPiece = path.ends_with("Enemy") || path.ends_with("Boss") || path.ends_with("Beam");
      if (isPiece || (kind != 'E' && kind != 'B' && kind != 'M')) continue;
      for (float seconds : {0.5f, 0.9f, 1.6f}) {
        SCOPED_TRACE(Fmt("{0} after {1} s", path, seconds));
        manager->StartWave();
        Play(1);
        Sturdy(4, 2);
        Sturdy(1, 1);
        // Emptying the pool makes the next enemy a newly built one, so the state noted below is
        // not already spoilt by an earlier life.
        Pool::UnRegisterPool(Assets::Template(path));
        EBase* first = enemy = PutEnemy(5, 2, path);
        const std::string asNew = StateOf(*enemy);
        Unleash();
        Play(seconds);
        Kill(enemy);
        Play(1.1f);
        // Counts down from the number present at the start, so the loop ends even if removing a
        // foe brings in another.
        for (size_t left = spawn->enemies.size(); left > 0; left--)
          spawn->DespawnEnemy(spawn->enemies.back(), /*deploy=*/true);
        enemy = PutEnemy(5, 2, path);
        // If this were another object, comparing the two states would prove nothing about reuse.
        ASSERT_EQ(enemy, first);
        EXPECT_EQ(StateOf(*enemy), asNew);
        // The foe is held and strikes no blow of its own, so any loss of this unit, like any shift
        // of the foe, comes from the previous life.
        UBase* witness = Sturdy(6, 2);
        enemy->Hold();
        Play(0.9f);
        EXPECT_LT(Distance(enemy->object->Position(), Cell(5, 2)->Place()), 0.01f);
        EXPECT_EQ(Lost(witness), 0) << "nothing of its last skill goes on";
        Clear();
      }
    }
}

TEST_F(FoesTest, TheCampaignShowsEveryFoeBossTileAndWeather) {
  // Kept by prefab and not by id, so a foe shared by several zones has to appear in just one of
  // them.
  std::set<const EBase*> listed, met;
  std::set<TerrainType> tiles;
  std::set<WeatherType> weathers;
  auto& zones = GameRS::Ins()->Conqueror->Zones;
  for (int index = 0; index < std::ssize(zones); index++) {
    const ZoneData& zone = zones[index];
    auto foe = [index](int id) { return RM::Instance()->PrefabRS->GetE(index, id); };
    auto note = [&](const ConquerorWaveData& wave) {
      for (const LevelEnemyInfo& info : wave.Enemies) met.insert(foe(info.Id));
      for (const TerrainWaveInfo& info : wave.Terrain) tiles.insert(info.Id);
    };
    for (const auto& level : zone.level)
      if (level.Group < 0) note(*level.WaveData);
    for (const auto& group : zone.group)
      for (const auto& wave : group.datas) note(*wave);
    for (int id = 0; id < 12; id++) listed.insert(foe(id));
    EXPECT_EQ(zone.level.back().WaveData->Bosses.at(0).Id, index);
    const WeatherType weather = EnviromentSystem::Instance()->Weather->GetItem(index)->Type;
    // The first three zones may have any weather. From the fourth on it must be special and new,
    // since insert reports false for one already seen.
    EXPECT_TRUE(index < 3 || (weather != WeatherType::Normal && weathers.insert(weather).second)) << index;
  }
  for (const EBase* foe : listed) EXPECT_TRUE(met.contains(foe)) << foe->object->name.str();
  for (const auto& kind : EnviromentSystem::Instance()->Terrain->terrain)
    EXPECT_TRUE(tiles.contains(kind->Type)) << kind->Name;
}

}  // namespace
}  // namespace Vastel
