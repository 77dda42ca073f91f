/*
 * Plays the opening of the game from chosen save files: naming the player, the tutorial battle,
 * the lessons and the features that open afterwards. A test writes its save first, then lets a
 * Newcomer make the moves a new player would, stopping at a named move or at a condition on the
 * tutorial record. StartGame() in the middle of a test stands for closing and reopening the game,
 * after which only what was saved is left. The last tests show single tutorial overlays, steps and
 * the pointing hand directly.
 */
#include <set>

#include "battle/board/InputController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "data/DataTest.h"
#include "data/HandleFile.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/ui/Input.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"
#include "framework/widgets/TutorialPointer.h"
#include "home/onboarding/CreateAnAcountPanel.h"
#include "home/onboarding/GameProgressPanel.h"
#include "home/spare/TutStep17.h"
#include "home/tutorial/GameTutorialSystem.h"
#include "home/tutorial/TutorialSystem.h"
#include "online/GameURL.h"
#include "play/Newcomer.h"
#include "play/Player.h"
#include "progression/afk/AfkEarningPopup.h"
#include "progression/profile/ProfileData.h"
#include "units/UBase.h"

namespace Vastel {
namespace {

class FirstHourTest : public EngineTest {
 protected:
  // GoogleTest builds the fixture before it calls SetUp, so the option is in place when the game
  // is started there.
  FirstHourTest() { options.firstScene = 0; }
  // The environment belongs to the whole process. Clearing it here also works when a failed
  // assertion leaves the test early.
  ~FirstHourTest() override { unsetenv("IRONVALE_BACKENDBASEURL"); }

  static TutorialRS* Record() { return GameRS::Ins()->Tut; }
  // Replaces the save file, so it has to be called before the game plays on and loads it.
  static void StartFrom(const std::string& save) { HandleFile::WriteString(GameURL::DataPath, save); }
  // Stops when the given move is announced but not yet made, which lets the test make it in its
  // own way. A failed ASSERT leaves only this helper, and the calling test runs on.
  void WalkTo(const std::string& move) {
    Newcomer newcomer(*game);
    bool there = false;
    newcomer.beforeMove = [&](const std::string& next) { there = next == move; };
    ASSERT_TRUE(newcomer.Walk([&] { return there; })) << newcomer.Trail();
  }
};

TEST_F(FirstHourTest, ASaveFromBeforeTheTutorialGoesHomeAndKeepsItsThings) {
  // The save has an old step and 777 of item 1, and says nothing of the newer lessons. It has to
  // end up at home with the tutorial counted as done and the coins untouched.
  StartFrom(R"({"td":{"ct":6,"q1":0,"q2":0,"stp":1},"ivt":{"its":[{"i":1,"a":777}]}})");
  ASSERT_TRUE(game->PlayUntil(Newcomer::IsThrough, 10));
  game->Play(3);
  EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::CoinID), 777);
  EXPECT_TRUE(Record()->IsTutGameDone);
  for (const Frame* popup : PopupHUD::Instance()->GetActiveFrames())
    EXPECT_NE(popup->object->name.str(), "TechcoreAnnouncement") << "it would delete a saved battle";
}

TEST_F(FirstHourTest, TheNameCanBeTriedAgainUntilTheServerTakesIt) {
  StartFrom(R"({"td":{"ito":1}})");
  WalkTo("name");
  const auto http = std::make_shared<ScriptedHttp>();
  Use().http = http;
  setenv("IRONVALE_BACKENDBASEURL", "http://server", 1);
  const Ref<CreateAnAcountPanel> panel = IngameHUD::Instance()->GetFrame<CreateAnAcountPanel>();
  // Blanks alone are no name: the button stays off, and tapping it all the same must lead nowhere.
  Input::TypeText("   ");
  game->Step();
  EXPECT_FALSE(panel->confirmButton->interactable);
  game->Tap("confirmButton");
  // Seventeen characters are typed, of which the profile takes the first twelve, "Robin of the".
  Input::TypeText("Robin of the Vale");
  game->Step();

  // The attempts share one panel and build on each other: a failed request, then a refusal with
  // "1", then acceptance with "0". After the first two the guest name must still stand.
  for (auto [fails, reply, taken] : {std::tuple{true, "", false}, {false, "1", false}, {false, "0", true}}) {
    http->fails = fails;
    http->reply = reply;
    // Input has to be on again after a failed attempt. If it stayed locked while waiting for an
    // answer, the player could not try a second time.
    ASSERT_TRUE(Input::IsOn() && game->Tap("confirmButton")) << reply;
    game->Play(3);
    EXPECT_EQ(GameRS::Ins()->Profile->pName, taken ? "Robin of the" : ProfileData::GuestName());
    EXPECT_EQ(IngameHUD::Instance()->ContainsActiveFrame<BeginnerGiftPanel>(), taken);
  }
}

TEST_F(FirstHourTest, TheBackKeyIsRefusedInTheFirstBattle) {
  StartFrom(R"({"td":{"ito":1},"pl":{"yn":"Robin"}})");
  // Stops with the welcome board still open, so the back key is tried on it before the test closes
  // the board itself.
  WalkTo("btnCloseWelcomeBoard");
  game->PressBack();
  const Ref<LockbarNotify> toast = NotificationUI::Instance()->toast;
  EXPECT_TRUE(toast->object->IsActive());
  EXPECT_EQ(toast->content->text, "Can't exit in Tutorial");
  EXPECT_FALSE(GameManager::Instance()->Ending);

  ASSERT_TRUE(game->Tap("btnCloseWelcomeBoard"));
  game->Play(1);
  ASSERT_TRUE(game->Tap("btnSkip"));
  game->Play(1);
  // With the skip question open, the back key closes just that question. The battle goes on at
  // normal speed and is not about to end.
  game->PressBack();
  game->Play(1);
  EXPECT_FALSE(GameTutorialSystem::Instance()->skip->group->object->IsActive()) << "the question hears it as a no";
  EXPECT_EQ(Time::scale, 1);
  EXPECT_FALSE(GameManager::Instance()->Ending);
}

TEST_F(FirstHourTest, TheLessonsGoOnAfterLostWaves) {
  StartFrom(R"({"td":{"ito":1},"pl":{"yn":"Robin"}})");
  Newcomer newcomer(*game);
  newcomer.whileWaiting = [&] {
    const bool fights = GameManager::Initialized() && GameManager::Instance()->IsCombating;
    // Cuts the fighting short for as long as startGameButton has been pressed no more than twice.
    // From the third press on the waves are fought out, so the lessons have to continue after two
    // lost ones.
    if (fights && std::ranges::count(newcomer.moves, "startGameButton") <= 2) GamePlayUI::Current()->ForceEndwave();
  };
  ASSERT_TRUE(newcomer.Walk([] { return Record()->IsTutGameDone; })) << newcomer.Trail();
  // The move to the bin closes the lessons, and selling is allowed from then on.
  EXPECT_EQ(newcomer.moves.back(), "btnMoveBin");
  EXPECT_TRUE(Lessons().Sellable);

  game->Play(1);
  // Outside the lessons the back key is no longer refused: it closes the pause screen, and time
  // runs again.
  ASSERT_TRUE(game->Tap("pauseGameButton"));
  game->Play(1);
  game->PressBack();
  game->Play(1);
  EXPECT_EQ(IngameHUD::Instance()->GetFrameOnTop(), nullptr) << "the back key works in battles from now on";
  EXPECT_EQ(Time::scale, 1);
}

TEST_F(FirstHourTest, NoSlotIsMissedWhileOneIsFree) {
  StartFrom(R"({"td":{"ito":1},"pl":{"yn":"Robin"}})");
  Newcomer newcomer(*game);
  int exchanges = 0;
  newcomer.beforeMove = [&](const std::string& next) {
    // Steps in only before a drag in wave 1, and only until one exchange has worked. Otherwise the
    // newcomer's own moves go on unchanged.
    if (next != "drag" || GameRS::Ins()->Conqueror->CW() != 1 || exchanges > 0) return;
    const Ref<UBase> waiting = TrayManager::Instance()->GetU();
    const auto& units = GameSpawn::Instance()->units;
    const auto fighter = std::ranges::find_if(units, [](UBase* unit) { return unit->isUsing; });
    // Takes the controller's ray offset off the target, so that the dragged unit and not the
    // finger ends up over the fighter.
    game->DragWorld(waiting->object->Position(), (*fighter)->object->Position() - InputController::offsetRaycast);
    // Adds 1 if the waiting unit is in use after the drag, and 0 if the swap failed, in which case
    // the next drag tries again.
    exchanges += waiting->isUsing;
    // A swap puts no additional unit on the board, so the hint has to keep asking for one.
    EXPECT_EQ(GameTutorialSystem::Instance()->hint->line->text, "Drag Units on board to play");
  };
  ASSERT_TRUE(newcomer.Walk([] { return Record()->IsTutGameDone; })) << newcomer.Trail();
  EXPECT_EQ(exchanges, 1);
  EXPECT_EQ(std::ranges::count(newcomer.moves, "upgradeSlotButton"), 1) << "the lesson follows when the board is full";
}

TEST_F(FirstHourTest, TheFirstBattleCanBeGoneOnWithOnceItsLessonsAreOver) {
  StartFrom(R"({"td":{"ito":1,"q1":1,"q2":1},"pl":{"yn":"Robin"}})");
  ASSERT_TRUE(Newcomer(*game).Walk([] { return Record()->IsTutGameDone; }));
  game->Play(1);
  ASSERT_TRUE(game->Tap("startGameButton"));
  game->Play(3);
  ASSERT_TRUE(GameManager::Instance()->IsCombating);
  // Starts the game anew in the middle of a fight. What follows must come from the save and not
  // from objects still in memory.
  StartGame();
  // The condition does the tapping itself: it is tried again as time goes by and turns true once
  // the button is there to be hit.
  ASSERT_TRUE(game->PlayUntil([this] { return game->Tap("btnConfirm"); }, 20));
  ASSERT_TRUE(game->PlayUntil([] { return GameManager::Initialized() && GameManager::Instance()->Scrollable(); }));
  game->Play(1);
  // The battle comes back at its third wave and with its units, instead of starting over.
  EXPECT_EQ(GameRS::Ins()->Conqueror->CW(), 3);
  EXPECT_FALSE(GameSpawn::Instance()->units.empty());
}

// The game is closed in every battle, at its first set-up.
TEST_F(FirstHourTest, EveryFeatureOpensWhateverBecomesOfTheBattles) {
  // Runs the whole course twice: once the newcomer goes on with a battle that was cut off, once it
  // drops it. Both ways must open the same features.
  for (const bool goesOn : {false, true}) {
    SCOPED_TRACE(goesOn ? "goes on" : "drops it");
    StartFrom(R"({"td":{"ito":1,"q1":1,"q2":1},"pl":{"yn":"Robin"}})");
    std::vector<std::string> moves;
    std::set<int> closed;  // battles, as the player's record counts them
    // Each round is one session. It ends either by closing the game in a battle, which calls for
    // another round, or with the newcomer through, which ends the loop.
    for (bool closes = true; closes;) {
      StartGame();
      closes = false;
      const auto isReady = [] { return GameManager::Initialized() && GameManager::Instance()->Scrollable(); };
      const auto until = [&] {
        // insert() reports true only for a number not yet in the set, so a battle is closed once
        // and then played. Without that check, a battle that is gone on with would be closed again
        // each time.
        if (isReady() && Lessons().IsDone) closes |= closed.insert(Record()->NumberPlayTime).second;
        return closes || Newcomer::IsThrough();
      };
      Newcomer newcomer(*game);
      newcomer.goesOn = goesOn;
      newcomer.givesUp = true;
      ASSERT_TRUE(newcomer.Walk(until)) << newcomer.Trail();
      // Gathers the moves of all sessions, since a gift handed out again after a restart would
      // show only in the total.
      std::ranges::copy(newcomer.moves, std::back_inserter(moves));
      if (closes) World::AppQuit();
    }
    EXPECT_EQ(closed.size(), 5u);
    for (const char* once : {"btnFreeNoAds", "btnFree"}) EXPECT_EQ(std::ranges::count(moves, once), 1) << once;
    EXPECT_TRUE(Record()->OpenCardInfo && Record()->TechCoreTut && Record()->QuickClaimAfk);
  }
}

TEST_F(FirstHourTest, TheFreeChestIsNotGivenAgainAfterARestart) {
  StartFrom(R"({"td":{"ito":1,"i2":true,"q1":1,"q2":1}})");
  WalkTo("openButton");
  // The chest is on screen but not yet opened when the game restarts. The new Newcomer starts with
  // an empty list of moves, so its count covers only the time after the restart.
  StartGame();
  Newcomer newcomer(*game);
  ASSERT_TRUE(newcomer.Walk([] { return Record()->CurrentStep == GameProgressStep::UnlockTechcore; }))
      << newcomer.Trail();
  EXPECT_EQ(std::ranges::count(newcomer.moves, "btnFreeNoAds"), 0);
  EXPECT_TRUE(Record()->OpenCardInfo);
}

TEST_F(FirstHourTest, ADamagedStepHoldsUpNoFeature) {
  // Step 99 is no step the tutorial reaches by itself. The save must still arrive at Done within
  // 20 s and not wait for something that never comes.
  StartFrom(R"({"td":{"ito":1,"i2":true,"tce":true,"cst":1,"c":1,"q1":1,"q2":1,"stp":99}})");
  EXPECT_TRUE(game->PlayUntil([] { return Record()->CurrentStep == GameProgressStep::Done; }, 20));
}

TEST_F(FirstHourTest, StarsAndAbilitiesWaitForTheAfkPopup) {
  ASSERT_TRUE(Player(*game).ReachHome());
  const Ref<AfkEarningPopup> afk = PopupHUD::Instance()->Show<AfkEarningPopup>();
  const Ref<GameProgressPanel> panel = GameProgressPanel::Current();
  ProfileData* profile = GameRS::Ins()->Profile;
  // Experience for one full level lifts the player from 9 to 10, the level at which both features
  // are announced.
  profile->currentLv = 9;
  profile->AddExp(profile->GetMaxExpInLevel());
  game->Play(3);
  ASSERT_TRUE(game->Tap("closeButton"));
  game->Play(1);
  // One popup was closed, but the AFK popup is still open, so the announcements have to hold back
  // until it is hidden too.
  EXPECT_FALSE(panel->IsPresenting());
  afk->Hide();
  // Waits for the two announcements in this order, which proves that the second is queued and not
  // lost behind the first.
  for (const char* feature : {"STARS", "ABILITIES"})
    EXPECT_TRUE(game->PlayUntil([&] { return panel->IsPresenting() && panel->featureName->text == feature; }, 5));
  EXPECT_TRUE(game->PlayUntil([&] { return !panel->Showed; }, 5));
}

TEST_F(FirstHourTest, AnOverlayStepPausesRaisesItsTargetAndEndsOnce) {
  Player player(*game);
  ASSERT_TRUE(player.ReachHome() && player.EnterBattle());
  const Ref<TutorialSystem> overlay = TutorialSystem::Instance();
  // Replaces the steps of the first tutorial with two: one that has its options switched on and a
  // 3 s timer, and a plain one after it.
  overlay->tutData->Infors.at(0).DescriptInfor = {{.IsPause = true,
                                                   .Tap2Close = true,
                                                   .Tap2Next = true,
                                                   .Interactable = true,
                                                   .NeedTarget = true,
                                                   .AutoNextTime = 3},
                                                  {}};
  overlay->ShowTut(TutorialKey::Tutorial_1, 0);
  game->Play(1.5f);
  EXPECT_EQ(Time::scale, 0);
  // Step 0 is showing, so an action meant for step 1 must be refused.
  EXPECT_FALSE(TutorialSystem::InvokeTutAction(1));
  SceneObject* target = GamePlayUI::Current()->pauseGameButton->object;
  // The target is assigned while its step is already open. It gets a Canvas of its own to lie
  // above the overlay, and loses it when the step ends.
  overlay->AssignTarget(TutorialKey::Tutorial_1, 0, target);
  game->Step();
  EXPECT_TRUE(target->Get<Canvas>());

  // Closes the step after about 1.5 s, then plays past the moment at which its 3 s timer would
  // have fired.
  game->TapAt({540, 1200});
  game->Play(3);
  EXPECT_EQ(TutorialSystem::Current(), 1) << "the timer of a step that was closed early must not skip the next";
  EXPECT_EQ(Time::scale, 1);
  EXPECT_FALSE(target->Get<Canvas>());

  bool ran = false;
  // There is no step after this one, so the callback has to run at once and the input must be
  // free.
  overlay->ShowNext([&] { ran = true; });
  EXPECT_TRUE(ran && Input::IsOn()) << "past the last step nothing waits";

  SceneObject* card = SetupBoard::Current()->cards.front()->object;
  overlay->ShowTut(TutorialKey::Tutorial_1, 25);
  EXPECT_TRUE(card->Get<Canvas>());
  overlay->ShowNext();
  EXPECT_FALSE(card->Get<Canvas>()) << "though the step that raised it had nothing else to show";
}

TEST_F(FirstHourTest, AStepFindsTheUnitItSpeaksOf) {
  Player player(*game);
  ASSERT_TRUE(player.ReachHome() && player.EnterBattle());
  SceneObject* view = new SceneObject("step");
  view->Add<CanvasGroup>();
  auto* step = view->Add<TutStep17>();
  for (Ref<SceneObject>* part : {&step->box2, &step->bgBox1, &step->targetBackBox1}) *part = new SceneObject("box");
  step->targetBackBox1->SetPosition({1, 2});
  // Two units of the same kind, the waiting one made first. Taking the first match would place the
  // box on the wrong unit, so the step has to look at whether a unit is in use.
  UBase* waiting = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(17), {3, 3});
  UBase* fighting = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(17), {4, 4});
  waiting->SetUsing(false);
  fighting->SetUsing(true);
  step->Open({});
  EXPECT_EQ(step->box2->Position(), fighting->object->Position());
  EXPECT_EQ(step->bgBox1->Position(), Vec2(1, 2));
}

TEST_F(EngineTest, APointingHandSwingsOnItsSideOfTheTarget) {
  using enum TutorialPointer::PointerPos;
  SceneObject* target = new SceneObject("target");
  target->SetPosition({10, 5});
  auto* hand = (new SceneObject("hand"))->Add<TutorialPointer>();
  hand->secondsForOneLength = 0.5f;
  hand->multiDistance = 2;
  // Single precision moves in whole seconds at this size, so a swing of half a second computed
  // that way would stand still or jump.
  Time::real = 1e7;  // the game has been open for months
  struct Case {
    TutorialPointer::PointerPos side;
    Vec2 nearer, farther;
  };
  // Straight sides swing between 2 and 3 units from the target, diagonal ones between 1 and 3: for
  // TopRight the offsets 0.71 and 2.12 on both axes are those lengths times the cosine of 45
  // degrees.
  for (const auto& [side, nearer, farther] : {Case{Top, {10, 7}, {10, 8}},
                                              {Left, {8, 5}, {7, 5}},
                                              {TopRight, {10.71f, 5.71f}, {12.12f, 7.12f}},
                                              {BottomLeft, {9.29f, 4.29f}, {7.88f, 2.88f}}}) {
    hand->SetRootPos(side, target);
    float toNearer = 9, toFarther = 9;
    // One length takes 0.5 s, so 1.1 s cover the way there and back, wherever in its swing the
    // hand begins. The smallest distance to each end is kept, and both ends must have been
    // reached.
    for (float time = 0; time < 1.1f; time += Time::realDelta) {
      game->Step();
      toNearer = std::min(toNearer, Distance(hand->object->Position(), nearer));
      toFarther = std::min(toFarther, Distance(hand->object->Position(), farther));
    }
    EXPECT_LT(std::max(toNearer, toFarther), 0.05f) << "side " << static_cast<int>(side);
  }
}

}  // namespace
}  // namespace Vastel
