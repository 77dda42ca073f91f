#include "Tour.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/SetupBoard.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterHealth.h"
#include "data/GameRS.h"
#include "enemies/EBase.h"
#include "modes/story/ConquerorData.h"

namespace Vastel {

// The last waves of a zone, fought with a full board, on a tall and on a short screen.
class FightTour : public Tour {
 protected:
  void StartWave(int zone, int wavesBeforeTheLast) {
    ASSERT_NO_FATAL_FAILURE(EnterBattle(zone));
    Player player(*game);
    ConquerorData* campaign = GameRS::Ins()->Conqueror;
    GameManager::Instance()->controller->AddCoin(300);
    for (int round = 0; round < 4; round++) player.SetUp();
    GameSpawn::Instance()->DespawnAllMonster();
    campaign->cz->currentWave = campaign->cz->Waves() - 1 - wavesBeforeTheLast;
    GameManager::Instance()->ESM->StartWave(false, true);
    SetupBoard::Current()->UpdateWaveText();
    game->Play(5);
    Tap("startGameButton", 3);
  }
};

TEST_P(FightTour, ACrowdedLateWave) {
  StartWave(7, 1);
  EXPECT_TRUE(game->PlayUntil([] { return GameSpawn::Instance()->bullets.size() >= 4; }));
  game->Play(0.1f);
  Look("fight_crowded");
}

TEST_P(FightTour, ABossUsesItsSkill) {
  StartWave(3, 0);
  LifeRef<EBase> boss;
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies)
    if (enemy->Get<EBase>()->IsBoss) boss = enemy->Get<EBase>();
  ASSERT_TRUE(boss);
  boss->healthBase->ChangePercentHp(-0.3f, HitType::Skill);
  boss->attackBase->ForceAddMp(100);
  ASSERT_TRUE(game->PlayUntil([&] { return boss->attackBase->curMp == 0; }));
  game->Play(0.6f);
  Look("fight_boss");
}

ON_BOTH_SCREENS(FightTour);

}  // namespace Vastel
