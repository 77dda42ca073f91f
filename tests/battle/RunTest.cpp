/*
 * Plays the started game through its battles, by tapping named buttons and letting time pass, and
 * then looks into the running objects. SetUp goes to the home screen and from there into a
 * campaign battle. Many tests then start the game again on the same data folder and compare the
 * restored battle with notes taken before. Those notes are numbers and text, since the objects of
 * a battle do not outlive a restart. GameManager is not initialized at home, so the helpers that
 * reach through the battle's instances need a battle to be open.
 */
#include <filesystem>

#include "Support.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/CombatTimer.h"
#include "battle/flow/ConfigIngame.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/BossAppearPopup.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "battle/screens/PausePopup.h"
#include "battle/screens/RevivePopup.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "data/zones/TerrainType.h"
#include "enemies/bosses/BBase.h"
#include "engine/platform/Services.h"
#include "engine/ui/Input.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundIG.h"
#include "framework/sound/SoundManager.h"
#include "modes/trial/TrialMode.h"
#include "play/Player.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/offer/TacticDisplayItem.h"
#include "tactics/offer/TacticPopup.h"
#include "units/UBase.h"

using namespace Vastel;

// The started game, from its login to the first battle of the campaign.
class RunTest : public EngineTest {
 protected:
  // Set in the constructor because the base SetUp, which starts the game, runs before this class
  // could change the option there.
  RunTest() { options.firstScene = 0; }
  void SetUp() override {
    EngineTest::SetUp();
    ReachHome();
    ASSERT_TRUE(player->EnterBattle());
  }
  void ReachHome() {
    // The player is bound to one game object, so a new one is made after each start. A failed
    // assertion leaves this helper but not the test that called it.
    player = std::make_unique<Player>(*game);
    ASSERT_TRUE(player->ReachHome());
  }
  void BeginAnew() {
    // The old game goes first, so that it cannot write into the folder while that is emptied or
    // afterwards.
    game.reset();
    std::filesystem::remove_all(dataFolder);
    std::filesystem::create_directories(dataFolder);
    StartGame();
    ReachHome();
  }
  // Unlike BeginAnew this keeps the data folder, and it needs a saved run in it: the home screen
  // then asks whether to go on, and btnConfirm agrees. By the time input is on, the restored
  // battle must be scrollable and must have finished applying its save.
  void StartAgain() {
    StartGame();
    ReachHome();
    game->Play(1);
    ASSERT_TRUE(game->Tap("btnConfirm"));
    ASSERT_TRUE(game->PlayUntil([] { return GameManager::Initialized() && Input::IsOn(); }));
    EXPECT_TRUE(GameManager::Instance()->Scrollable() && !GameRS::Ins()->SaveSquad->IsApplying());
    game->Play(3);
  }
  void StartWave() {
    player->SetUp();
    ASSERT_TRUE(game->Tap("startGameButton"));
    ASSERT_TRUE(game->PlayUntil([] { return GameManager::Instance()->IsCombating; }));
    game->Play(1);
  }
  static ShipBase* Base() { return GameSpawn::Instance()->ship; }
  static GameController* Rules() { return GameManager::Instance()->controller; }
  static ConquerorData* Campaign() { return GameRS::Ins()->Conqueror; }
  template <class T>
  static T* Open() {
    // Null when no frame of this type is the active one, so the tests also use it as a yes-or-no
    // question.
    return IngameHUD::Instance()->GetActiveFrame<T>();
  }
  // What stands on the board and waits in the tray, as text.
  static std::string Team() {
    // The list is sorted so that the order of the units does not matter when two teams are
    // compared. Unit 1 of rank 3 on cell 2, 2 reads "1*3 at 2,2; ", and a team of nobody gives no
    // text at all.
    std::vector<std::string> team;
    for (const auto& unit : GameSpawn::Instance()->units) {
      const CharacterHitBox* place = unit->hitboxBase;
      const std::string where = unit->isUsing ? Fmt("at {0},{1}", place->PositionX, place->PositionY) : "waits";
      team.push_back(Fmt("{0}*{1} {2}", unit->UId, unit->Rank, where));
    }
    std::sort(team.begin(), team.end());
    std::string all;
    for (const std::string& unit : team) all += unit + "; ";
    return all;
  }
  // The cards that can be seen and bought.
  static std::vector<int> Offer() {
    std::vector<int> ids;
    // The opacity is compared exactly with 1, so a card that is still fading in or out is left
    // out.
    for (CardView* card : SetupBoard::Current()->cards)
      if (card->buyable && card->Get<CanvasGroup>()->alpha == 1) ids.push_back(card->GetUID());
    return ids;
  }
  // An open popup is not enough: while it is still opening it takes no clicks and its countdown
  // stands still.
  static bool IsReviveOffered() {
    return Open<RevivePopup>() && Open<RevivePopup>()->state == RevivePopup::State::Offering;
  }

  std::unique_ptr<Player> player;
};

// Writes down each second where every fighter stands and how it fares.
struct Chronicle : Component {
  std::vector<std::string>* lines = nullptr;
  int frame = 0;

  void EachFrame() override {
    // Frames 0, 60, 120 and so on write a line. The counter goes up in the skipped frames too.
    if (frame++ % 60 != 0) return;
    std::string line = Fmt("{0} crystals;", GameManager::Instance()->controller->crystal);
    auto note = [&line](CharacterBase* fighter) {
      const Vec2 place = fighter->object->Position();
      // Health and position of each fighter go in, so a small difference in a fight already makes
      // two chronicles unequal.
      line += Fmt(" {0} at {1},{2}", fighter->healthBase->currentHp, place.x, place.y);
    };
    std::ranges::for_each(GameSpawn::Instance()->units, note);
    std::ranges::for_each(GameSpawn::Instance()->enemies, note);
    lines->push_back(line);
  }
};

TEST_F(RunTest, AWholeBattleGoesTheSameWayEachTime) {
  auto play = [this](uint32_t seed) {
    std::vector<std::string> lines;
    // The seed is set before the new start, so that whatever chance decides while starting is
    // repeated as well.
    random->seed = seed;
    BeginAnew();
    player->EnterBattle();
    auto* chronicle = GameManager::Instance()->object->Add<Chronicle>();
    chronicle->lines = &lines;
    player->PlayZone();
    EXPECT_TRUE(player->IsOver());
    // The list belongs to this call, while the component lives on in the game and would go on
    // writing to it.
    chronicle->SetEnabled(false);
    return lines;
  };
  const auto first = play(7);
  EXPECT_NE(play(8), first) << "chance has a part in it";
  // The battle with seed 8 lies in between, so this also shows that nothing of an earlier battle
  // leaks into a later one.
  EXPECT_EQ(play(7), first);
}

TEST_F(RunTest, TheIntroIsCoveredUntilItsZoomAndLockedUntilItsEnd) {
  SceneLoader::Instance()->ForceLoadGameScene();
  ASSERT_TRUE(game->PlayUntil([] { return GameManager::Initialized() && GameManager::Instance()->IsIntro; }));
  // The whole intro is checked frame by frame, not just its ends: input stays off, and as long as
  // the camera size is 0.1 or less the fade must be more than 0.8 opaque.
  for (; GameManager::Instance()->IsIntro; game->Step()) {
    ASSERT_FALSE(Input::IsOn());
    if (Camera::Main()->size > 0.1f) continue;
    ASSERT_GT(SceneLoader::Instance()->fade->color.a, 0.8f);
  }
  EXPECT_TRUE(Input::IsOn());
  EXPECT_EQ(SceneLoader::Instance()->fade->color.a, 0);
}

TEST_F(RunTest, AWonWaveLeadsToTheNextSetUp) {
  StartWave();
  // The loop runs over a copy, so that a death may change the list of enemies meanwhile.
  for (const auto& enemy : std::vector(GameSpawn::Instance()->enemies)) enemy->Died();
  int crystals = Rules()->crystal;
  struct {
    const char* what;
    float at;  // seconds after the last enemy died
    std::function<bool()> happened;
  } const steps[] = {
      {"the wave ends", 1.5f, [] { return !GameManager::Instance()->IsCombating; }},
      {"its crystals are paid", 2.7f, [&] { return Rules()->crystal > crystals; }},
      {"the next enemies come", 3.1f, [] { return GameSpawn::Instance()->EnemyUsingCount() > 0; }},
      {"the run is saved", 4.6f, [] { return GameRS::Ins()->SaveSquad->Saved; }},
  };
  // Cleared so that the flag can only come from a save made after this point.
  GameRS::Ins()->SaveSquad->Saved = false;
  SoundSource* music = SoundIG::Instance()->Music;
  EXPECT_EQ(music->clip.name(), "music_fight");
  float now = 0;
  for (const auto& step : steps) {
    constexpr float kTolerance = 0.15f;
    // Each event is looked for just before and just after its moment. The first, at 1.5, must be
    // missing at 1.35 and there at 1.65; then 0.9 seconds pass up to 2.55, just before 2.7. The
    // moments must ascend with at least 0.3 seconds between them, or the time to play would be
    // negative.
    game->Play(step.at - kTolerance - now);
    EXPECT_FALSE(step.happened()) << step.what << " too early";
    game->Play(2 * kTolerance);
    EXPECT_TRUE(step.happened()) << step.what << " too late";
    now = step.at + kTolerance;
  }
  EXPECT_EQ(Campaign()->CW(), 1);
  EXPECT_EQ(music->clip.name(), "music_setup_2");
}

TEST_F(RunTest, NobodyStartsAWaveBeforeItsBossIsThere) {
  // Two short of the number of waves, so that winning this wave leads to the one with the boss.
  Campaign()->cz->currentWave = Campaign()->cz->Waves() - 2;
  StartWave();
  for (const auto& enemy : std::vector(GameSpawn::Instance()->enemies)) enemy->Died();
  ASSERT_TRUE(game->PlayUntil([] { return !GameManager::Instance()->IsCombating; }));
  ASSERT_TRUE(game->PlayUntil([] { return Open<BossAppearPopup>() != nullptr; }));
  ASSERT_TRUE(game->PlayUntil(Input::IsOn));
  auto isBoss = [](CharacterBase* enemy) { return dynamic_cast<BBase*>(enemy) != nullptr; };
  EXPECT_TRUE(std::ranges::any_of(GameSpawn::Instance()->enemies, isBoss));

  StartWave();
  // The boss wave is lost here, so it is set up a second time: with its boss, but without the
  // announcement.
  IngameHUD::Instance()->GameUI->ForceEndwave();
  EXPECT_FALSE(game->PlayUntil([] { return Open<BossAppearPopup>() != nullptr; }, 10)) << "it is known by now";
  EXPECT_TRUE(std::ranges::any_of(GameSpawn::Instance()->enemies, isBoss));
}

TEST_F(RunTest, OnlyBeginnersLoseWithoutARevive) {
  // Three lives are lost at once. With cDiffMode at 1 this opens the offer of a revive. With 0 and
  // IsTutGameDone false, losing the revived ship's life ends the battle outright.
  Base()->ChangeHp(-3);
  Campaign()->cz->cDiffMode = 1;
  game->Play(2.5f);
  EXPECT_FALSE(GameManager::Instance()->Ending);
  EXPECT_TRUE(Open<RevivePopup>());
  Base()->Revive(false);
  Campaign()->cz->cDiffMode = 0;
  Base()->ChangeHp(-1);
  GameRS::Ins()->Tut->IsTutGameDone = false;
  game->Play(2.5f);
  EXPECT_TRUE(GameManager::Instance()->Ending);
  EXPECT_TRUE(SoundManager::AutoDeploy()) << "from the second battle on";
}

TEST_F(RunTest, TheReviveIsOfferedForFiveSeconds) {
  GameRS::Ins()->Inv->Add(ConstantItemID::GemId, RevivePopup::kGemPrice);
  auto offer = [&] {
    // The popup is clicked and told to go back while it is still opening. Neither may spend the
    // gems, close it or start the countdown, so it must still come to offer the revive.
    IngameHUD::Instance()->Show<RevivePopup>();
    Open<RevivePopup>()->reviveGem->InvokeOnClick();
    game->PressBack();
    EXPECT_TRUE(game->PlayUntil(IsReviveOffered, 1)) << "nothing counts while it opens";
    return Open<RevivePopup>();
  };
  RevivePopup* popup = offer();
  EXPECT_EQ(popup->countdownText->text, "5");
  // The text shows the seconds that have begun: still 5 after 0.9 seconds, and 4 after 1.1.
  game->Play(0.9f);
  EXPECT_EQ(popup->countdownText->text, "5");
  game->Play(0.2f);
  EXPECT_EQ(popup->countdownText->text, "4");
  // The popup was opened by hand in a battle that is not lost, so the ship is first put into the
  // state that a revive starts from.
  Base()->life = 0;
  Base()->died = true;
  game->Play(1.5f);
  ASSERT_TRUE(game->Tap("reviveGem"));
  game->Play(1);
  EXPECT_EQ(Base()->life, 2);
  EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::GemId), 0);
  // Longer than the countdown had left, which shows that paying has stopped it.
  game->Play(5);
  EXPECT_FALSE(GameManager::Instance()->Ending);

  offer();
  // The second countdown starts from 5 again: it shows 1 after 4.9 seconds, and the battle ends by
  // 5.1. The earlier pointer still serves, as the same popup is shown again.
  game->Play(4.9f);
  EXPECT_EQ(popup->countdownText->text, "1");
  EXPECT_FALSE(GameManager::Instance()->Ending);
  game->Play(0.2f);
  EXPECT_TRUE(GameManager::Instance()->Ending);
}

TEST_F(RunTest, AWatchedAdvertisementSavesTheBattle) {
  std::function<void(bool)> endAd;
  // The answer is kept instead of given, so that the test decides when the advertisement ends and
  // whether it was watched to its end.
  askPlayer = [&endAd](const PlayerQuestion&, std::function<void(bool)> answer) { endAd = std::move(answer); };
  Campaign()->cz->cDiffMode = 1;
  Base()->life = 1;
  StartWave();
  const int crystals = Rules()->crystal;
  IngameHUD::Instance()->GameUI->ForceEndwave();
  ASSERT_TRUE(game->PlayUntil(IsReviveOffered));

  ASSERT_TRUE(game->Tap("reviveAds"));
  // Six seconds are more than the countdown's five, so a clock that ran on would have ended the
  // battle.
  game->Play(6);
  EXPECT_FALSE(GameManager::Instance()->Ending) << "the countdown waits";
  endAd(/*watched=*/false);
  game->Play(1);
  EXPECT_EQ(Open<RevivePopup>()->state, RevivePopup::State::Offering) << "skipped: it goes on";

  ASSERT_TRUE(game->Tap("reviveAds"));
  endAd(/*watched=*/true);
  // A watched advertisement brings back one life and pays 16 crystals, whereas the revive for gems
  // brings back two lives.
  game->Play(7);
  EXPECT_EQ(Base()->life, 1);
  EXPECT_EQ(Rules()->crystal, crystals + 16);
  EXPECT_EQ(Campaign()->CW(), 0) << "the same wave once more";
  StartWave();
  IngameHUD::Instance()->GameUI->ForceEndwave();
  game->Play(4);
  EXPECT_TRUE(GameManager::Instance()->Ending) << "there is only one revive";
}

TEST_F(RunTest, AWaveThatTakesTooLongIsLost) {
  // With immortal set, the fight is meant to last until the clock decides it.
  GameManager::Instance()->Config->immortal = true;
  StartWave();
  CombatTimer* clock = IngameHUD::Instance()->GameUI->timer;
  const Color calm = clock->timerText->color;
  // The clock takes this as the time that is left: one second later it reads 00:05, although the
  // wave had already run for a second before.
  clock->fullTime = 6;
  game->Play(1);
  EXPECT_EQ(clock->timerText->text, "00:05");
  EXPECT_NE(clock->timerText->color, calm);
  game->Play(6.1f);
  EXPECT_TRUE(GameManager::Instance()->WaveEnding);
  game->Play(1);
  EXPECT_EQ(Base()->life, 2);
}

TEST_F(RunTest, AWonCampaignZoneStopsNoOtherModesClock) {
  GameManager::Instance()->Config->immortal = true;
  StartWave();
  // A wave number equal to the number of waves means that the zone is won. A clock at 0 then ends
  // nothing under the campaign's rules, but it does once a plain GameController has taken their
  // place.
  Campaign()->cz->currentWave = Campaign()->cz->Waves();
  IngameHUD::Instance()->GameUI->timer->fullTime = 0;
  game->Play(2);
  EXPECT_FALSE(GameManager::Instance()->WaveEnding);
  GameManager::Instance()->controller = GameManager::Instance()->object->Add<GameController>();
  game->Play(1.1f);
  EXPECT_TRUE(GameManager::Instance()->WaveEnding);
}

TEST_F(RunTest, RulesWithoutAResultEndAtHome) {
  // A plain GameController has no result to show, so losing leads straight home, where GameManager
  // is no longer initialized.
  GameManager::Instance()->controller = GameManager::Instance()->object->Add<GameController>();
  GameManager::Instance()->ShowLose();
  game->Play(3);
  EXPECT_FALSE(GameManager::Initialized());
}

TEST_F(RunTest, UnitsComeHomeFromASkippedWave) {
  StartWave();
  const std::string team = Team();
  // The unit is moved off its cell, as a fight would do. The next set-up has to put it back where
  // the player had placed it.
  GameSpawn::Instance()->units.front()->hitboxBase->SetCurrentPosition(7, 0);
  IngameHUD::Instance()->GameUI->ForceNextwave();
  game->Play(5);
  EXPECT_EQ(Team(), team);
}

TEST_F(RunTest, APauseStopsTheFightAndListsTheTactics) {
  constexpr int kHeld = 7;
  // GetTactic(5) to GetTactic(11) make seven tactics. The popup may keep more rows than it shows,
  // so the active ones are counted below.
  for (int i = 0; i < kHeld; i++) TacticSystem::Instance()->Data->GetTactic(5 + i)->ReApply(2);
  StartWave();
  ASSERT_TRUE(game->Tap("pauseGameButton"));
  game->Play(0.5f);
  // Coming back from another app must not set time running again while the pause is open.
  World::AppPause(true);
  World::AppPause(false);
  EXPECT_EQ(Time::scale, 0) << "also after a visit to another app";
  const auto& rows = Open<PausePopup>()->ttItems;
  EXPECT_EQ(std::ranges::count_if(rows, [](const auto& row) { return row->object->IsActive(); }), kHeld);
  ASSERT_TRUE(game->Tap("btnHowToPlay"));
  game->Play(0.5f);
  // Going back closes one popup at a time: first the rules, then the pause, and with the pause
  // gone time runs again.
  game->PressBack();
  game->Play(0.5f);
  EXPECT_EQ(Time::scale, 0) << "it only closed the rules";
  game->PressBack();
  game->Play(0.5f);
  EXPECT_EQ(Time::scale, 1);
  EXPECT_FALSE(InputController::Instance()->CanCast) << "nobody is dragged in a fight";
}

TEST_F(RunTest, WhoQuitsGoesHomeAndLosesOnlyTheRun) {
  StartWave();
  ASSERT_TRUE(game->Tap("pauseGameButton"));
  game->Play(0.5f);
  ASSERT_TRUE(game->Tap("quitButton"));
  game->Play(0.5f);
  ASSERT_TRUE(game->Tap("confirmButton"));
  // After this the run is gone for good: no save is left that the next start could ask about.
  game->Play(5);
  EXPECT_FALSE(GameManager::Initialized());
  EXPECT_EQ(Campaign()->CW(), 0);
  EXPECT_FALSE(GameRS::Ins()->SaveSquad->Saved);
}

TEST_F(RunTest, AnInterruptedRunGoesOnAfterARestart) {
  player->SetUp();
  player->Fight();
  // Gives the next set-up time to be dealt and saved, since the notes taken below have to match
  // the save.
  game->Play(3);
  int crystals = Rules()->crystal, slots = Rules()->maxSlot;
  std::string team = Team();
  const std::vector<int> offer = Offer();

  StartAgain();
  EXPECT_EQ(Team(), team);
  EXPECT_EQ(Offer(), offer);
  EXPECT_EQ(Rules()->crystal, crystals);
  EXPECT_EQ(Rules()->maxSlot, slots);
  EXPECT_EQ(Campaign()->CW(), 1);
  // A restored battle must not just look the same, it must also be possible to play on with it.
  player->SetUp();
  player->Fight();
  EXPECT_EQ(Campaign()->CW(), 2);
}

TEST_F(RunTest, TheQuestionAboutAnInterruptedRunCanWait) {
  player->SetUp();
  // No wave has been fought yet, so the team is saved by hand.
  GameRS::Ins()->SaveSquad->SaveTeam();
  const std::string team = Team();
  auto startAndCloseIt = [this] {
    StartGame();
    ReachHome();
    game->Play(1);
    ASSERT_TRUE(game->Tap("btnClose"));
    game->Play(1);
  };
  // Closing the question keeps the save. A trial battle in between must not overwrite it, and back
  // at home the question does not come a second time until the game is started again.
  startAndCloseIt();
  StartTrial(100, TrialPosition::Cheat);
  game->Play(6);
  ASSERT_TRUE(player->GoHome());
  game->Play(2);
  EXPECT_FALSE(game->Tap("btnConfirm")) << "it comes once in each start";
  StartAgain();
  EXPECT_EQ(Team(), team) << "other modes leave the run alone";

  startAndCloseIt();
  // Entering a new campaign battle gives up the saved one, even though its question was merely
  // closed.
  ASSERT_TRUE(player->EnterBattle());
  EXPECT_EQ(Team(), "") << "a new battle of the campaign takes its place";
}

// Closes the game at each moment of a battle and compares what the player has with the last set-up.
TEST_F(RunTest, NothingPaidForIsLostWhereverABattleIsClosed) {
  // The time is captured by value, because the returned function runs after this call has ended.
  auto seconds = [this](float time) { return [this, time] { game->Play(time); }; };
  auto fight = [this] { StartWave(); };
  auto loseLastLife = [this] {
    StartWave();
    IngameHUD::Instance()->GameUI->ForceEndwave();
    ASSERT_TRUE(game->PlayUntil(IsReviveOffered));
  };
  auto watch = [&](bool toTheEnd) {
    loseLastLife();
    std::function<void(bool)> endAd;
    askPlayer = [&endAd](const PlayerQuestion&, std::function<void(bool)> answer) { endAd = std::move(answer); };
    ASSERT_TRUE(game->Tap("reviveAds"));
    if (toTheEnd) endAd(/*watched=*/true);
    game->Play(0.1f);
  };
  // The time is how long the game runs on between paying and being closed. With 0 and a killed
  // game, the tap itself has to save the payment.
  auto pay = [&](float time) {
    loseLastLife();
    ASSERT_TRUE(game->Tap("reviveGem"));
    game->Play(time);
  };
  struct Moment {
    const char* when;
    std::function<void()> reach;
    // The defaults stand for a battle that goes back to its set-up: one life, no crystals gained,
    // the gems unspent. A watched advertisement adds 16 crystals; the gems buy 24 crystals and a
    // second life.
    int lives = 1, crystals = 0, gems = RevivePopup::kGemPrice;  // more crystals than in the set-up
  };
  const Moment moments[] = {
      {"in the set-up", seconds(1)},
      {"in the fight", fight},
      {"at the offer of a revive", loseLastLife},
      {"during its advertisement", [&] { watch(false); }},
      {"as it was watched", [&] { watch(true); }, 1, 16},
      {"as it was paid for", [&] { pay(0); }, 2, 24, 0},
      {"while the next set-up is prepared", [&] { pay(2.5f); }, 2, 24, 0},
  };
  for (const Moment& moment : moments) {
    // A closed game is told of its end by AppQuit and can still save, while a killed one leaves
    // just what was written before.
    for (const bool quits : {true, false}) {
      SCOPED_TRACE(Fmt("{0}, {1}", moment.when, quits ? "closed" : "killed"));
      BeginAnew();
      GameRS::Ins()->Inv->Add(ConstantItemID::GemId, RevivePopup::kGemPrice);
      // A revive is offered at difficulty 1, and the later moments need that offer.
      Campaign()->cz->SetCurrentDiffMode(1);
      ASSERT_TRUE(player->EnterBattle());
      game->Play(1);
      Base()->life = 1;
      // With one life left, a single lost wave leads to the offer. This save is what a restart
      // goes back to unless a revive was obtained.
      GameRS::Ins()->SaveSquad->SaveTeam();
      // The energy is noted after the battle was entered and paid for, so an equal amount later
      // shows that going on with it costs nothing more.
      const int crystals = Rules()->crystal, energy = GameRS::Ins()->Inv->GetAmount(ConstantItemID::EnergyId);
      moment.reach();
      if (quits) World::AppQuit();
      StartAgain();
      EXPECT_EQ(Base()->life, moment.lives);
      EXPECT_EQ(Rules()->crystal, crystals + moment.crystals);
      EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::GemId), moment.gems);
      EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::EnergyId), energy);
      // The revive has to stay used up after a restart, or closing the game would earn another
      // one.
      EXPECT_EQ(GameManager::Instance()->Revived, moment.crystals > 0);
    }
  }
}

TEST_F(RunTest, MissionsHearOfAllThatWasDoneOnceWhereverABattleIsClosed) {
  int wins = 0, foes = 0;
  // Listeners do not outlive a restart, so this is called again for the second game that is to be
  // heard.
  const auto listen = [&] {
    GameRS::Ins()->Tut->OpenCardInfo = true;
    EventDispatcher::Instance()->AddListener(EventKey::OnWin, Callback<int>([&wins](int) { wins++; }));
    EventDispatcher::Instance()->AddListener(EventKey::MissionKillEnemy, Callback<int>([&foes](int n) { foes += n; }));
  };
  const auto winLastWave = [&] {
    IngameHUD::Instance()->GameUI->ForceNextwave();
    ASSERT_TRUE(game->PlayUntil([] { return Campaign()->IsWin(); }));
  };
  listen();
  player->SetUp();
  player->Fight();
  const std::vector<int> counted = GameCounter::Instance()->Save();
  ASSERT_GT(counted[0], 0);
  // The next win is to be that of the last wave, and the save is made before it. The game is then
  // killed half a second after the win, so the counters must come back as they were saved and the
  // wave can be won again.
  Campaign()->cz->currentWave = Campaign()->cz->Waves() - 1;
  GameRS::Ins()->SaveSquad->SaveTeam();
  winLastWave();
  game->Play(0.5f);
  StartAgain();
  EXPECT_EQ(GameCounter::Instance()->Save(), counted);
  listen();
  winLastWave();
  // A win is not told at once: nothing is heard up to here, and closing the game brings the one
  // report.
  EXPECT_EQ(wins, 0);
  World::AppQuit();
  StartGame();
  ReachHome();
  EXPECT_FALSE(GameRS::Ins()->SaveSquad->Saved);
  EXPECT_EQ(wins, 1);
  // The count includes the kills of the first fight, which happened before the restart, so the
  // restored counters were reported and not just the new kills.
  EXPECT_GE(foes, counted[0]);
  EXPECT_EQ(Campaign()->UZ, 1);
}

// Whoever switches input on meanwhile, as a popup that closes does.
TEST_F(RunTest, NobodyTouchesTheBoardBetweenARevivalAndTheNextSetUp) {
  Campaign()->cz->cDiffMode = 1;
  Base()->life = 1;
  StartWave();
  const std::string team = Team();
  IngameHUD::Instance()->GameUI->ForceEndwave();
  ASSERT_TRUE(game->PlayUntil(IsReviveOffered));
  GameRS::Ins()->Inv->Add(ConstantItemID::GemId, RevivePopup::kGemPrice);
  ASSERT_TRUE(game->Tap("reviveGem"));
  // Goes frame by frame from the payment until the next set-up is open. Every 20th frame the
  // board's methods are called directly, past the input that is switched off, so the board itself
  // has to refuse them.
  for (int frame = 0; !GameManager::Instance()->Scrollable(); game->Step()) {
    ASSERT_FALSE(Input::IsOn() || GameManager::Instance()->IsCombating);
    if (frame++ % 20 != 0) continue;
    SetupBoard* board = SetupBoard::Current();
    board->ForceSwipeChange();
    board->StartGame();
    board->UpgradeSlot();
    board->RefreshCard();
    for (CardView* card : board->cards) card->ChooseCard();
  }
  EXPECT_EQ(Team(), team);
  EXPECT_EQ(Rules()->maxSlot, 3);
  EXPECT_EQ(Offer().size(), 3u);
}

TEST_F(RunTest, WhoPaysEnergyHasABattle) {
  for (const float wait : {0.1f, 1.0f, 3.0f, 5.0f}) {
    for (const bool quits : {true, false}) {
      SCOPED_TRACE(Fmt("{0} s after PLAY, {1}", wait, quits ? "closed" : "killed"));
      BeginAnew();
      const int energy = GameRS::Ins()->Inv->GetAmount(ConstantItemID::EnergyId);
      // Puts the starting energy on disk, so that even a killed game is compared with a known
      // amount.
      SaveNow();
      game->Play(1);
      ASSERT_TRUE(game->Tap("playButton"));
      game->Play(1);
      ASSERT_TRUE(game->Tap("cvPlay/playButton"));
      game->Play(wait);
      if (quits) World::AppQuit();
      StartGame();
      ReachHome();
      const bool paid = GameRS::Ins()->Inv->GetAmount(ConstantItemID::EnergyId) < energy;
      // Energy and battle go together: less energy means a saved run, and the old amount means
      // none. A game that was closed must have paid even after 0.1 seconds. A killed one may have
      // neither, and then there is no question to confirm.
      EXPECT_EQ(GameRS::Ins()->SaveSquad->Saved, paid);
      EXPECT_TRUE(paid || !quits);
      if (!paid) continue;
      game->Play(1);
      ASSERT_TRUE(game->Tap("btnConfirm"));
      ASSERT_TRUE(player->AwaitSetUp());
      // The run that was paid for starts like any fresh battle, with 3 slots and 5 crystals to
      // spend on its first units.
      EXPECT_EQ(Rules()->maxSlot, 3);
      EXPECT_EQ(Rules()->crystal, 5);
      player->SetUp();
      EXPECT_FALSE(GameSpawn::Instance()->units.empty());
    }
  }
}

TEST_F(RunTest, ASavedUnitTakesThePlaceOfATileButNotOfAFighter) {
  struct Rock : EnemySpawnMechanic {
    // Kept as a member because GetTerrain returns a reference to it.
    std::vector<TerrainWaveInfo> tiles{{TerrainType::Block, 2, 2}};
    const std::vector<TerrainWaveInfo>& GetTerrain() override { return tiles; }
  };
  Rock* rock = GameManager::Instance()->object->Add<Rock>();
  rock->Active();
  rock->SpawnObstacle();
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  // Going by the result, the fields are id, rank and the two coordinates. Both units claim the
  // cell of the tile: the first takes the tile's place, while the second finds a fighter there and
  // is dropped.
  run->unit.usingTeam = {{1, 3, 2, 2}, {2, 0, 2, 2}};
  // A saved life of 0 must not bring back a ship that is already lost, so the battle goes on with
  // 1.
  run->info.currentLife = 0;
  run->Applyale = true;
  run->ApplyTeam();
  game->Play(2.1f);
  EXPECT_EQ(Team(), "1*3 at 2,2; ");
  EXPECT_FALSE(BoardController::Instance()->Cell(2, 2)->IsBlock());
  EXPECT_TRUE(GameSpawn::Instance()->trs.empty());
  EXPECT_EQ(Base()->life, 1);
}

TEST_F(RunTest, TacticsAndAnOpenOfferComeBackToo) {
  auto held = [] { return TacticSystem::Instance()->tacticUsing; };
  TacticItemData* taken = TacticSystem::Instance()->Data->all[3];
  taken->Apply();
  taken->curStack = 2;
  // An offer need not follow the first wave, so waves are fought until one is open. The second
  // condition ends the loop if none comes.
  while (!Open<TacticPopup>() && Campaign()->CW() < 3) {
    player->SetUp();
    player->Fight();
  }
  // The game restarts while the offer is open, so the held tactic with its stack of 2 and the
  // popup both have to come from the save.
  StartAgain();
  ASSERT_EQ(held().size(), 1u);
  EXPECT_EQ(held()[0]->Id, 3);
  EXPECT_EQ(held()[0]->curStack, 2);
  EXPECT_TRUE(Open<TacticPopup>());
}
