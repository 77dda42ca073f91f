/*
 * Follows what grows with days and deeds: missions, the welcome event, the calendars, idle
 * earnings and the profile. Deeds are sent as events or set on the missions, while days pass in
 * ComeBackAfter, which quits, moves the clock and starts the game again. Tests that need a later
 * date go through it, and then look for the dot on a button, claim, and check that the dot or the
 * button itself has gone.
 */
#include "../data/DataTest.h"
#include "Tour.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/TutorialRS.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/afk/AfkEarningPopup.h"
#include "progression/calendars/CalendarData.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {
namespace {

class ProgressionTour : public Tour {
 protected:
  ProgressionTour() : Tour("progression_") {}

  void SetUp() override {
    Tour::SetUp();
    ReachHome();
  }
  // A server tells the date: without one, nothing that runs would end.
  void ComeBackAfter(int hours) {
    // The order matters: the game quits while the clock still shows the old time, so the hours
    // passed lie between the two runs. The server's reply is written after the shift and therefore
    // carries the new time.
    World::AppQuit();
    clock->now += hours * 3600;
    StartGame();
    server->reply = Json{{"t", clock->now}}.dump();
    Use().http = server;
    ReachHome();
  }
  void OpenFromTheRightMenu(const char* button) {
    // The right menu may be folded, in which case the button cannot be found until btnRight has
    // been tapped.
    if (!World::Find(button)) Tap("btnRight");
    Tap(button);
  }
  void CloseRewards() {
    game->Play(2.5f);
    ASSERT_GT(TopMostHUD::Instance()->GetActiveFrameCount(), 0);
    Tap("closeButton", /*wait=*/1);
  }
  static bool HasDot(const char* button) { return World::Find(button)->Find("noti")->IsActive(); }
  static int Held(int item) { return GameRS::Ins()->Inv->GetAmount(item); }

  std::shared_ptr<ScriptedHttp> server = std::make_shared<ScriptedHttp>();
};

}  // namespace

TEST_P(ProgressionTour, MissionsOfTheDayAndTheWeek) {
  EXPECT_TRUE(HasDot("dailyMissionButton"));
  Dispatch(EventKey::MissionKillEnemy, 80);
  Dispatch(EventKey::MissionPlayGame);
  Tap("dailyMissionButton");
  Look("daily_ready");
  Tap("btnClaim");
  Tap("btnClaim", /*wait=*/3);
  // This chest is not earned yet, so the tap opens a bubble with its contents instead of handing
  // out rewards.
  Tap("chest5/buttonReward");
  Look("daily_chest_contents");
  game->TapAt({540, 1500});  // closes the bubble
  game->Play(0.7f);
  const int coins = Held(ConstantItemID::CoinID);
  Tap("chest1/buttonReward");
  CloseRewards();
  EXPECT_GT(Held(ConstantItemID::CoinID), coins);
  // The finger moves up by 880, which scrolls the list to its later entries for the picture.
  game->Drag({540, 1600}, {540, 720});
  game->Play(2);
  Look("daily_taken");
  Tap("honorShopButton");                  // its new stock has a dot too
  Dispatch(EventKey::MissionUpgradeUnit);  // from there the way leads to other places
  Tap("btnClose");
  Tap("btnClaim", /*wait=*/3);
  Tap("chest2/buttonReward");
  CloseRewards();
  Tap("btnClose");
  // The dot may go out only after the new stock in the honor shop was seen and both missions and
  // chests were claimed.
  EXPECT_FALSE(HasDot("dailyMissionButton"));

  Dispatch(EventKey::MissionKilleBoss, 5);
  Tap("dailyMissionButton");
  Look("weekly");
  Tap("btnClaim");
  EXPECT_EQ(GameRS::Ins()->WeeklyMisson->progress, 15);
}

TEST_P(ProgressionTour, GoLeadsToWhereAMissionIsDone) {
  DailyMissionData* daily = GameRS::Ins()->DailyMission;
  const auto quick = std::ranges::find_if(
      daily->datas, [](const auto& mission) { return mission->eventRegister == EventKey::ClaimQuickRewardAfk; });
  // Finishing the other missions leaves a single one open, so btnGo can belong only to the quick
  // reward. The iterator is used without a check and relies on that mission being among the day's.
  for (const auto& mission : daily->datas) mission->SetOnComplete(mission != *quick);
  Tap("dailyMissionButton");
  Tap("btnGo");
  Tap("btnEnergy");
  EXPECT_TRUE((*quick)->CanApply());
}

TEST_P(ProgressionTour, TheWelcomeEvent) {
  ComeBackAfter(48);
  WelcomeMissionData* welcome = GameRS::Ins()->WelcomeMission;
  // Pages 0 and 1 receive progress, and the second is completed outright below; together they make
  // the first step claimable.
  for (int page : {0, 1})
    for (const auto& mission : welcome->datas[page].datas) mission->SetProgress();
  for (const auto& mission : welcome->datas[1].datas) mission->SetOnComplete(true);
  OpenFromTheRightMenu("btnWelcome");
  Look("welcome_ready");
  Tap("step1/btnClaim");
  CloseRewards();
  // After 48 hours the fourth day is still closed, so this tap does not turn the page, and the
  // claim that follows counts for the first one.
  Tap("day4");
  Tap("btnClaim");
  CloseRewards();
  EXPECT_EQ(welcome->datas[0].ClaimedCount(), 1);
  Tap("day3");
  Look("welcome_open");

  for (const WelcomeMissionInfo& page : welcome->datas)
    for (const auto& mission : page.datas) mission->SetOnComplete(true);
  Tap("day2");
  Tap("step7/btnClaim");
  // The result is ignored because the button may refuse; the point is that a claim without a
  // choice hands out nothing.
  game->Tap("panel/btnClaim");  // nothing is chosen yet
  game->Play(0.7f);
  Tap("card2/btnCard");
  Look("welcome_choice");
  Tap("panel/btnClaim");
  CloseRewards();
  // The cards on screen are counted from 1 and the choices from 0, so card2 is choices[1]; the
  // card not chosen must stay unowned.
  EXPECT_TRUE(ItemCardClaim(welcome->choices[1].id, 1).IsOwn());
  EXPECT_FALSE(ItemCardClaim(welcome->choices[0].id, 1).IsOwn());
  Look("welcome_taken");

  // With the two days from before, this makes 14 days since the start, by which time the event has
  // left the menu.
  ComeBackAfter(12 * 24);
  EXPECT_FALSE(World::Find("btnWelcome"));
}

TEST_P(ProgressionTour, BothCalendars) {
  // One claim from dot to no dot. A null picture skips the drawing, and the popup is closed before
  // the second check because the dot is looked up on the home screen.
  const auto take = [this](const char* button, const char* picture) {
    EXPECT_TRUE(HasDot(button));
    Tap(button);
    if (picture) Look(picture);
    Tap("claimButton");
    CloseRewards();
    Tap("btnClose");
    EXPECT_FALSE(HasDot(button));
  };
  take("daily7LoginButton", nullptr);
  take("daily28LoginButton", nullptr);
  ComeBackAfter(48);
  take("daily7LoginButton", "first_week");
  take("daily28LoginButton", "month");
  Tap("daily28LoginButton");
  Look("month_taken");

  // Two days have passed already, so this is the seventh day after the start. The claim completes
  // the first week, and its button disappears once the popup is closed.
  ComeBackAfter(5 * 24);
  Tap("daily7LoginButton");
  Tap("claimButton");
  CloseRewards();
  Look("first_week_over");
  Tap("btnClose");
  EXPECT_FALSE(World::Find("daily7LoginButton"));
}

TEST_P(ProgressionTour, AfkEarningsAndQuickRewards) {
  Tap("afkView");
  Look("afk_empty");
  // The level is raised before the absence, so the hours away are earned at its rate.
  GameRS::Ins()->Profile->currentLv = 22;
  ComeBackAfter(13);
  EXPECT_TRUE(HasDot("afkView"));
  Look("home");
  Tap("afkView");
  Look("afk_full");
  const int coins = Held(ConstantItemID::CoinID);
  Tap("btnClaim");
  CloseRewards();
  constexpr int kSeconds = 13 * 3600 + 207;  // what is claimed is measured by the server's clock, which is ahead
  // The rate is 480 an hour and the division drops the fraction: 47007 seconds give 6267 coins,
  // where 13 hours alone would give 6240.
  EXPECT_EQ(Held(ConstantItemID::CoinID) - coins, kSeconds * 480 / 3600);

  Tap("btnQuick");
  Look("afk_quick");
  Tap("btnEnergy");
  CloseRewards();
  EXPECT_EQ(GameRS::Ins()->Afk->currentClaimEnergy, 2);
  // Two windows lie on top of each other. The earnings must still be active before both presses,
  // so the first may close only the quick rewards above them.
  for (int open = 2; open > 0; open--) {
    EXPECT_TRUE(PopupHUD::Instance()->ContainsActiveFrame<AfkEarningPopup>());
    game->PressBack();
    game->Play(0.7f);
  }
  EXPECT_FALSE(HasDot("afkView"));
}

TEST_P(ProgressionTour, NameAndAvatar) {
  ProfileData* profile = GameRS::Ins()->Profile;
  profile->AddExp(400);
  Tap("btnProfile");
  Tap("btnEditName");
  TextInput* input = TextInput::Focused();
  ASSERT_TRUE(input);
  input->SetText(" x ");
  Tap("btnConfirm", /*wait=*/3);
  // A name with a single letter between blanks is refused, which shows in the same input still
  // holding the focus.
  EXPECT_EQ(TextInput::Focused(), input);
  input->SetText("Captain Marigold the Bold");
  Look("name");
  Tap("btnConfirm", /*wait=*/1.5f);
  // The text is cut after 15 characters, in the middle of the second word.
  EXPECT_EQ(profile->pName, "Captain Marigol");

  Tap("btnAvatar");
  // The avatars have no names to tap, so the third child is taken by its position; index 2 is also
  // the number expected in currentSelected.
  game->TapWorld(World::Find("avatarFrame")->Find("container")->children()[2]->Position());
  game->Play(0.7f);
  Look("avatars");
  Tap("btnUse");
  EXPECT_EQ(profile->avatar.currentSelected, 2);
  game->PressBack();
  game->Play(0.7f);
  Look("profile");
}

ON_BOTH_SCREENS(ProgressionTour);

}  // namespace Vastel
