/*
 * Shows each unit's skill on a staged board and checks that each ability's description fits where
 * it is displayed. PutUnit and PutFoe spawn a fighter and pass it to Stand, which fixes its health
 * and keeps it passive; ShowSkill then wakes the caster alone, waits for its cast and takes the
 * picture. One battle serves all units of a test, so whatever a unit leaves behind has to be
 * removed before the next one takes its place.
 */
#include "Tour.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/flow/CombatTimer.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/GlossaryInfoPopup.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/UnitSkillData.h"
#include "enemies/EBase.h"
#include "units/UAttack.h"
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

// Each unit in turn casts its skill, at the highest ability level, beside a wounded friend and in front of a few foes.
class SkillTour : public Tour {
 protected:
  template <class T>
  T* Stand(T* fighter, int row, int lane) {
    BoardController::Instance()->Cell(row, lane)->SetOwner(fighter->object, /*force=*/true);
    fighter->Active();
    fighter->isDummy = true;
    fighter->statBase->maxHp.SetBaseValue(kHp, true);
    // The current health is a field of its own and is set along with the maximum, so the fighter
    // starts at 4000 of 4000. ShowSkill then takes 2000 from the friend, which gives a healing
    // skill something to do.
    fighter->healthBase->currentHp = kHp;
    return fighter;
  }
  UBase* PutUnit(int uId, int row, int lane) {
    UBase* unit = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(uId), {});
    unit->SetUsing(true);
    return Stand(unit, row, lane);
  }
  void PutFoe(int eId, int row, int lane) {
    Stand(GameSpawn::Instance()->SpawnEnemy(RM::Instance()->PrefabRS->GetE(/*zone=*/0, eId), {}), row, lane);
  }

  // Whoever leaves during a fight could end it.
  void ClearBoard() {
    GameManager::Instance()->IsCombating = false;
    GameSpawn& spawn = *GameSpawn::Instance();
    spawn.DespawnAllMonster();
    spawn.DeactiveAllUnit();
    spawn.RemoveAllUnit();
    spawn.DespawnAllBullet();
    BoardController::Instance()->UnEquipAll();
    // What was removed gets time to disappear while combat is off; only then is it switched on
    // again.
    game->Play(2.5f);
    GameManager::Instance()->IsCombating = true;
  }

  void ShowSkill(int number, float seconds) {
    ClearBoard();
    GamePlayUI::Current()->timer->SetData(/*seconds=*/30)->Play();
    // Three numberings meet here: number 1 is U01, card 100 (99 + 1) and unit id 0 (1 - 1).
    GameRS::Ins()->Cards->GetCard(99 + number)->ability->SetLevel(4);
    UBase* unit = PutUnit(number - 1, 3, 2);
    PutUnit(/*uId=*/6, 2, 1)->Health->ChangeHp(-kHp / 2, HitType::BaseEnemy);
    // The caster stands in row 3. With a range above 2 its first foes stand in row 5, otherwise
    // right before it in row 4; the farthest is two rows behind them, in row 7 or 6.
    const int front = unit->GetAttackRange() > 2 ? 5 : 4;
    PutFoe(/*eId=*/0, front, 2);
    PutFoe(/*eId=*/1, front, 3);
    PutFoe(/*eId=*/3, front + 2, 2);
    PutFoe(/*eId=*/2, front + 1, 0);
    game->Play(0.7f);
    unit->isDummy = false;
    unit->Attack->ForceAddMp(100);
    unit->Attack->ChangeAttackType(/*skill=*/true);
    // The mana falls to 0 when the skill is cast, so the seconds that follow count from the cast
    // and not from the start of the clip.
    EXPECT_TRUE(game->PlayUntil([unit] { return unit->Attack->curMp == 0; })) << number;
    game->Play(seconds);
    Glimpse(Fmt("skill_U{0:D2}", number));
  }

  static constexpr int kHp = 4000;
};

TEST_P(SkillTour, EveryUnitShowsItsSkill) {
  // Seconds from the cast to the moment that tells most of it, from U01 on.
  constexpr float kMoments[] = {0.22f, 0.45f, 0.08f, 0.15f, 0.6f,  0.6f,  0.15f, 0.45f, 0.65f, 0.6f,  0.1f,  0.25f,
                                0.45f, 0.13f, 0.3f,  0.22f, 0.35f, 0.38f, 0.08f, 0.15f, 0.75f, 0.25f, 0.22f, 1.95f,
                                1.15f, 0.68f, 1,     0.95f, 1.05f, 2.45f, 1,     1.05f, 2.4f,  0.3f,  0.55f};
  // An ASSERT inside EnterBattle leaves only that method. The macro ends the test as well, instead
  // of going on without a battle.
  ASSERT_NO_FATAL_FAILURE(EnterBattle(/*zone=*/0));
  Player(*game).SetUp();
  Tap("startGameButton", 2);
  // The table's length decides who is shown: its 35 entries cover U01 to U35, and U35 reads
  // kMoments[34], 0.55 seconds.
  for (int number = 1; number <= std::ssize(kMoments); number++) ShowSkill(number, kMoments[number - 1]);
}

TEST_P(SkillTour, EveryAbilityFitsItsCardAndItsBoardAtEveryLevel) {
  // Takes each card through three levels and hands show a check to call whenever a text is on the
  // screen: the card's popup calls it twice, the board once. The check waits 0.7 seconds first, so
  // that an opening animation is not taken for a flaw.
  auto forEachAbility = [this](auto show) {
    for (CardData* card : GameRS::Ins()->Cards->GetAllCardToSpawn())
      for (int level : {0, 2, 4}) {
        card->star = level;
        card->ability->SetLevel(level);
        show(card, [&] {
          game->Play(0.7f);
          for (const std::string& flaw : Inspector::LayoutFlaws())
            ADD_FAILURE() << card->ability->GetDes() << ": " << flaw;
        });
      }
  };
  ReachHome();
  forEachAbility([this](CardData* card, auto check) {
    card->isOwn = true;
    CardInfoPopup::Open(card, {});
    check();
    Tap("btnUpStar");
    Tap("btnTabAbility");
    check();
    if (card->uId == 118 && card->ability->IsMax()) Look("skill_levels");
    // btnUpStar opened a second popup over the card's, so it takes two steps back before the next
    // card.
    for (int popups = 2; popups > 0; popups--) {
      game->PressBack();
      game->Play(0.7f);
    }
  });
  ASSERT_NO_FATAL_FAILURE(EnterBattle(/*zone=*/0));
  forEachAbility([this](CardData* card, auto check) {
    UBase* unit = PutUnit(card->uId, 1, 2);
    unit->isDummy = false;
    unit->SetRank(CharacterBase::kMaxRank);
    InputController::Instance()->infoBoard->Open(BoardController::Instance()->Cell(1, 2));
    check();
    if (card->uId == 118 && card->ability->IsMax()) Look("skill_board");
    // The next card is put into the same cell, (1, 2), so this one has to leave first.
    GameSpawn::Instance()->RemoveUnit(unit, /*deploy=*/true);
  });
}

// One height instead of the two of ON_BOTH_SCREENS, so the long pass over all units is made once.
INSTANTIATE_TEST_SUITE_P(Screens, SkillTour, testing::Values(1920), testing::PrintToStringParamName());

}  // namespace Vastel
