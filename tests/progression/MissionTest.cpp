/*
 * Drives daily, weekly and welcome missions through the running game and checks what they count,
 * pay and show. A test starts the game, finds its missions through GameRS, then dispatches events
 * or plays a battle and compares progress and inventory. A second Start() in a test stands for a
 * restart, so whatever is expected after it has to come from saved state. The last tests cover the
 * user interface: where a mission's go action leads, claiming from a row, and the order of rows.
 */
#include "ProgressionTest.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Content.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "home/menu/ToolbarScaler.h"
#include "modes/prepare/PreparePopup.h"
#include "progression/missions/DWMissionPopup.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/profile/ProfileData.h"
#include "progression/spare/WeeklyRewardItemView.h"

namespace Vastel {

namespace {

// Builds a new list in the order daily, weekly, welcome pages. The entries refer to the game's own
// missions, so changes made through them are real.
Missions AllMissions() {
  Missions all = GameRS::Ins()->DailyMission->datas;
  std::ranges::copy(GameRS::Ins()->WeeklyMisson->datas, std::back_inserter(all));
  for (const auto& page : GameRS::Ins()->WelcomeMission->datas) std::ranges::copy(page.datas, std::back_inserter(all));
  return all;
}

// Compares the exact dynamic type, so an object of a class derived from T is passed over. The
// result is null if no list holds one; callers rely on finding it.
template <class T>
T* FirstMission() {
  for (MissionItemDataBase* mission : AllMissions())
    if (typeid(*mission) == typeid(T)) return static_cast<T*>(mission);
  return nullptr;
}

struct Gate : GameCondition {
  bool open = false;
  bool CheckCondition(Entity*) override { return open; }
};

}  // namespace

TEST_F(ProgressionTest, AMissionCountsOnceItsGateIsOpenAndNeverBeyondItsTarget) {
  Start();
  const auto gate = std::make_unique<Gate>();
  PeriodMissionData* daily = GameRS::Ins()->DailyMission.operator->();
  MissionItemDataBase* mission = daily->datas[3];
  // Condition and target are replaced while the mission is unassigned, so that Assign() starts
  // from both. With the gate closed, the payload of 3 leaves progress at 0.
  mission->Unassign();
  mission->condition = gate.get();
  mission->pointTarget = 10;
  mission->Assign();
  Dispatch(mission->eventRegister, 3);
  EXPECT_EQ(mission->pointProgress, 0);

  gate->open = true;
  daily->WhenAllLoaded();
  mission->Assign();
  // The rounds build on each other: 8 counts in full, -2 and 0 change nothing, and INT32_MAX ends
  // at the target of 10. Plainly adding it to 8 would overflow an int, so this also guards the
  // order of clamping and adding.
  const std::pair<int, int> payloadAndProgress[] = {{8, 8}, {-2, 8}, {0, 8}, {INT32_MAX, 10}, {5, 10}};
  for (auto [payload, progress] : payloadAndProgress) {
    Dispatch(mission->eventRegister, payload);
    EXPECT_EQ(mission->pointProgress, progress) << payload;
  }
}

TEST_F(ProgressionTest, PointsOpenChestsThatPayOnceAlsoWhenTheGameIsKilled) {
  Start();
  // Looks the data up at each use, because a pointer kept from before a Start() need not belong to
  // the game that runs after it.
  const auto daily = [] { return GameRS::Ins()->DailyMission.operator->(); };
  const int coins = Held(ConstantItemID::CoinID);
  const std::vector<ItemClaim> pay = daily()->datas[0]->Rewards();  // points and tokens
  daily()->datas[0]->Apply();
  daily()->datas[0]->Apply();
  daily()->datas[1]->Apply();  // not fulfilled
  // No SaveNow() precedes this restart: the mission's reward must already be stored by Apply()
  // itself. The amounts equal one payment although Apply() ran twice.
  Start();
  EXPECT_EQ(daily()->progress, pay[0].amount);
  EXPECT_EQ(Held(ConstantItemID::HonorToken), pay[1].amount);
  // Stops one point short of the first chest, so the next single point proves that reaching the
  // threshold exactly is enough.
  daily()->Upgrade(daily()->Threshold(0) - daily()->progress - 1);
  EXPECT_FALSE(daily()->Claimable());
  daily()->Upgrade(1);
  EXPECT_TRUE(daily()->Claimable());
  daily()->Claim(0);
  Start();
  // The first chest is already taken and the second is not reached, so neither call may add coins
  // to the one payment before the restart.
  daily()->Claim(0);
  daily()->Claim(1);
  EXPECT_EQ(Held(ConstantItemID::CoinID) - coins, daily()->rewards[0].Reward[0].amount);
  EXPECT_FALSE(daily()->Claimable());
}

TEST_F(ProgressionTest, ASavedWeekEndsOnItsSundayAndTakesTheBadgesWithIt) {
  // With weeks starting on Monday and 1 January always in week 1, 3 January 2022 begins week 2 and
  // 26 December begins week 53. That week runs to Sunday, 1 January 2023, so the year in the save
  // differs from the current one although the week is the same.
  const char* lastWeekOf2022 = R"({"d": 53, "y": 2022, "pgr": 45, "data": [-4, 999], "pgs": [1, 1, 1, 1, 1, 1, 1]})";
  SetDate(2023, 1, 1);
  Start();
  GameRS::Ins()->Inv->Add(ConstantItemID::WeeklyBadge, 45);
  StartWith("ww", lastWeekOf2022);
  EXPECT_EQ(GameRS::Ins()->WeeklyMisson->progress, 45);
  // The saved -4 is not carried on: it counts as 0 and the login makes it 1. Likewise the 999 of
  // the next mission gives a ratio of 1, not more.
  EXPECT_EQ(GameRS::Ins()->WeeklyMisson->datas[0]->pointProgress, 1);  // this day's login
  EXPECT_EQ(GameRS::Ins()->WeeklyMisson->datas[1]->Ratio(), 1);
  EXPECT_EQ(Held(ConstantItemID::WeeklyBadge), 45);

  SetDate(2023, 1, 2);
  StartWith("ww", lastWeekOf2022);
  EXPECT_EQ(GameRS::Ins()->WeeklyMisson->progress, 0);
  EXPECT_EQ(Held(ConstantItemID::WeeklyBadge), 0);
}

TEST_F(ProgressionTest, WavesCountOnlyInTheirZoneOfTheCampaignAndNeverFall) {
  Start();
  WmReachWave* mission = FirstMission<WmReachWave>();
  struct Case {
    GameMode mode;
    int zone, wave, progress;
  };
  // All rounds use the same mission, so the order matters. Wave 9 in the wrong zone or mode leaves
  // 0, wave 7 counts, wave 3 afterwards keeps 7, and wave 12 stops at 10.
  const Case cases[] = {{GameMode::Story, mission->zone - 1, 9, 0},
                        {GameMode::Tower, mission->zone, 9, 0},
                        {GameMode::Story, mission->zone, 7, 7},
                        {GameMode::Story, mission->zone, 3, 7},
                        {GameMode::Story, mission->zone, 12, 10}};
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  campaign->UZ = mission->zone;
  campaign->Zones[mission->zone].SetCurrentDiffMode(mission->diff);
  for (const Case& c : cases) {
    RM::Instance()->SetMode(c.mode);
    campaign->SetCurrentZoneIndex(c.zone);
    campaign->SetCurrentWave(c.wave);
    Dispatch(mission->eventRegister);
    EXPECT_EQ(mission->pointProgress, c.progress) << c.wave;
  }
}

TEST_F(ProgressionTest, AWonBattleCountsForEveryMissionThatAsksForOne) {
  Start();
  WmClearZone* clear = FirstMission<WmClearZone>();
  WmReachWave* reach = FirstMission<WmReachWave>();
  // Points both missions at zone 0 on difficulty 0, so that the single battle played below can
  // fulfil them.
  clear->zone = clear->diff = reach->zone = reach->diff = 0;
  Player player(*game);
  ASSERT_TRUE(player.EnterBattle());
  ASSERT_TRUE(player.PlayZone());
  ASSERT_TRUE(player.GoHome());
  EXPECT_TRUE(clear->CanApply());
  EXPECT_TRUE(reach->CanApply());
  EXPECT_EQ(FirstMission<WmReachLevelProfile>()->pointProgress, 2);
  for (const auto& mission : AllMissions())
    for (int key : {EventKey::MissionPlayGame, EventKey::MissionKillEnemy, EventKey::MissionKilleBoss,
                    EventKey::MissionUseEnergy, EventKey::MissionUseCrytal, EventKey::MissionChooseTactic}) {
      if (mission->eventRegister != key) continue;
      EXPECT_GT(mission->pointProgress, 0) << mission->nameMission;
    }
}

TEST_F(ProgressionTest, EveryGoLeadsToWhereItsMissionCounts) {
  Start();
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  campaign->UZ = 6;
  constexpr int kHard = 2;  // is next in each zone
  for (int zone = 0; zone < campaign->UZ; zone++) campaign->Zones[zone].SetCurrentDiffMode(kHard);
  for (MissionItemDataBase* mission : AllMissions()) {
    SCOPED_TRACE(mission->nameMission);
    if (mission->eventRegister == EventKey::MissionLoginGame) continue;
    if (mission->eventRegister == EventKey::MissionLoginGame5Times) continue;
    // Returns to the home panel without popups before each round; otherwise a frame left by the
    // previous mission could satisfy the check that something opened.
    PopupHUD::Instance()->HideAll();
    ToolbarScaler::Instance()->ShowHomePanel();
    game->Play(1);
    PopupHUD::Instance()->Show<DWMissionPopup>();
    mission->GotoAction();
    game->Play(0.5f);
    EXPECT_FALSE(PopupHUD::Instance()->ContainsActiveFrame<DWMissionPopup>());
    EXPECT_TRUE(PopupHUD::Instance()->GetFrameOnTop() || ToolbarScaler::Instance()->CType() != ToolBarType::Home);

    const auto* inZone = dynamic_cast<WmClearZone*>(mission);
    if (!inZone) continue;
    const Ref<PreparePopup> prepare = PopupHUD::Instance()->GetFrame<PreparePopup>();
    // Each zone was set to kHard above, so a popup that took the zone's current mode would fail
    // for a mission asking for another difficulty.
    EXPECT_EQ(std::pair(prepare->czSelect, prepare->currentDiff), std::pair(inZone->zone, inZone->diff));
    // A target above the number of waves in its zone could not be reached.
    EXPECT_LE(mission->pointTarget, campaign->Zones[inZone->zone].Waves());
  }
}

TEST_F(ProgressionTest, AWeeklyChestIsTakenFromItsRow) {
  Start();
  GameRS::Ins()->WeeklyMisson->Upgrade(20);
  ClaimRow* row = Instantiate(Assets::Template<ClaimRow>("Prefabs/Ui/ClaimRow"), PopupHUD::Instance()->object);
  row->object->Add<WeeklyRewardItemView>()->Initialize(0, {});
  game->Step();
  ASSERT_TRUE(row->btnClaim->object->activeSelf());
  row->btnClaim->onClick();
  EXPECT_TRUE(row->taken->activeSelf());
  EXPECT_GT(Held(ConstantItemID::CoinID), 0);
}

TEST_F(ProgressionTest, RowsThatCanBeTakenComeFirstAndTakenOnesLast) {
  Start();
  Missions missions = GameRS::Ins()->DailyMission->datas;
  // Shortens only the local copy; the game's daily list keeps its length.
  missions.resize(6);
  for (int ready : {0, 3}) missions[ready]->SetProgress();
  for (int taken : {2, 5}) missions[taken]->SetOnComplete(true);
  MissionList* list = PopupHUD::Instance()->Show<DWMissionPopup>()->dailyMission->list;
  list->Show(missions);
  std::string order;
  // Each visible row becomes the letter of its mission's place in the list, so index 3 is D. Ready
  // missions are A and D, taken ones C and F, which leaves B and E between them. The expected
  // order puts D before A.
  for (SceneObject* row : list->container->children())
    if (row->activeSelf())
      order +=
          static_cast<char>('A' + (std::ranges::find(missions, row->Get<MissionItemView>()->Model) - missions.begin()));
  EXPECT_EQ(order, "DABECF");
}

}  // namespace Vastel
