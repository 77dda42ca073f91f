/*
 * Walks through the passes, the training, the piggy bank and the growth funds, from the locked or
 * empty state to the claimed reward. Progress is put straight into the game data or sent as
 * events, after which Open refreshes the menu and taps the button. Buy, Take and Back cover the
 * steps that recur: paying, claiming with the rewards closed again, and leaving a popup.
 */
#include "../progression/Seasons.h"
#include "Tour.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/RM.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "home/menu/HomePanel.h"
#include "home/menu/SpecialTriggerSystem.h"
#include "progression/funds/GrowthFundExtraPopup.h"
#include "progression/funds/GrowthPackData.h"
#include "progression/funds/PiggyBankData.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/passes/BPData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {
namespace {

class PassTour : public Tour {
 protected:
  using ID = ConstantItemID;

  PassTour() : Tour("pass_") {}

  void SetUp() override {
    Tour::SetUp();
    ReachHome();
  }
  void StartSeason() {
    const auto seasons = std::make_shared<Seasons>();
    seasons->SetSeason(RM::Instance()->RealTime.Year, RM::Instance()->RealTime.Month);
    Use().remote = seasons;
    // The game is already running when the season arrives, so the remote system is awakened by
    // hand; the replacement has to be in place before that.
    RemoteSystem::Instance()->OnAwake();
    game->Step();
  }
  void Open(const char* button) {
    // The tests change levels and purchases behind the menu, and a button may appear only after
    // this refresh. The short play gives it time to settle before the tap.
    HomePanel::Current()->menu->UpdateUI();
    game->Play(0.1f);
    Tap(button, /*wait=*/1.2f);
  }
  void Buy(const char* button) {
    Tap(button);
    Tap("askYes");
  }
  void Take(const char* button) {
    Tap(button, /*wait=*/3);
    // A failure here leaves only Take, not the test that called it.
    ASSERT_GT(TopMostHUD::Instance()->GetActiveFrameCount(), 0);
    Tap("closeButton", /*wait=*/1);
  }
  void Back() {
    PopupHUD::Instance()->Back();
    game->Play(0.7f);
  }
  // Both lookups are used without a check, so the button must be on screen. Where it may be
  // absent, the tests ask World::Find alone.
  static bool HasDot(const char* button) { return World::Find(button)->Find("noti")->IsActive(); }
  static int Held(int item) { return GameRS::Ins()->Inv->GetAmount(item); }
};

}  // namespace

TEST_P(PassTour, TheBattlePass) {
  // Before a season is known the home screen has no button for the pass, so the popup is opened by
  // name to see its ended state.
  EXPECT_FALSE(World::Find("battlePass"));
  PopupHUD::Instance()->ShowNamed("BattlePassPopup");
  game->Play(0.7f);
  Look("ended");
  EXPECT_FALSE(game->Tap("btnBuy")) << "no server has named a season";
  Back();

  StartSeason();
  GameRS::Ins()->Inv->Add(ID::DailyBadge, 140);
  GameRS::Ins()->Inv->Add(ID::GemId, 90);
  EXPECT_TRUE(HasDot("battlePass"));
  Open("battlePass");
  Take("free/btnClaim");
  Look("free");
  Tap("btnInfo");
  Look("badges");
  Back();
  Tap("unlockButton");
  Look("unlock");
  Tap("gemButton");
  EXPECT_EQ(GameRS::Ins()->BattlePass->level, 2);

  Tap("btnBuy");
  Tap("btnDetail");
  Back();
  Look("offer");
  Tap("btnBonus");
  Look("bonus");
  Back();
  Buy("buy");
  Look("bought");
  Back();
  Take("btnClaimAll");
  Look("taken");
  EXPECT_TRUE(GameRS::Ins()->Cards->GetCard(123)->isOwn);
  Back();
  // The dot must go out once everything on offer has been claimed.
  EXPECT_FALSE(HasDot("battlePass"));
  Look("home");

  GameRS::Ins()->BattlePass->level = 29;
  GameRS::Ins()->BattlePass->ClaimAll();
  // ClaimAll was called directly, so the rewards it brings up are cleared away without being
  // tapped; otherwise they would cover the pass.
  TopMostHUD::Instance()->HideAll();
  GameRS::Ins()->Inv->Add(ID::DailyBadge, 60);
  Open("battlePass");
  Look("top");
}

TEST_P(PassTour, TheTraining) {
  AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
  EXPECT_FALSE(World::Find("btnAdvancedTraining"));
  training->unlocked = true;
  GameRS::Ins()->Cards->GetCard(126)->SetOwner();
  SpecialTriggerSystem::Instance()->ShowProgress();
  game->Play(2);
  Look("training_start");
  Tap("buttonSelect");
  Look("training_choice");
  // Half the height keeps the tap in the middle on both screens: 2400 gives 1200.
  game->TapAt({540, options.height / 2.0f});
  game->Play(0.7f);
  Look("training_not_owned");
  Back();
  Tap("imageCard");
  Look("training_confirm");
  Tap("buttonConfirm");
  EXPECT_EQ(training->idSSR, 126);
  Tap("btnInfo");
  Look("training_points");
  Back();
  Back();
  // Two steps back were needed, one for the points and one for the training, and nothing may be
  // left open behind them.
  EXPECT_EQ(PopupHUD::Instance()->GetActiveFrameCount(), 0);

  // The event stands in for battles: it reports 140 kills at once, which gives the training
  // something to claim.
  Dispatch(EventKey::MissionKillEnemy, 140);
  Open("btnAdvancedTraining");
  Buy("btnBuy");
  Take("paid/btnClaim");
  Look("training");
  EXPECT_GT(Held(126), 0);
}

TEST_P(PassTour, ThePiggyBankAndTheGiftsForBuyingIt) {
  Open("btnGiftCenter");
  Look("gifts_locked");
  Back();

  GameRS::Ins()->Piggy->AddProgress(640);
  Open("piggyButton");
  Tap("purchaseButton");
  // Refusing first shows that the popup survives a declined payment and can still be bought from.
  Tap("askNo");
  Look("piggy");
  Buy("purchaseButton");
  // Counted after paying and before claiming, so the difference of 740 is what the claim itself
  // brings.
  const int gems = Held(ID::GemId);
  Take("claimButton");
  EXPECT_EQ(Held(ID::GemId) - gems, 740);
  Look("piggy_empty");
  Back();
  EXPECT_FALSE(HasDot("piggyButton"));

  for (int ad = 0; ad < 5; ad++) Dispatch(EventKey::OnWatchRewardAdSuccess);
  EXPECT_TRUE(HasDot("btnGiftCenter"));
  Open("btnGiftCenter");
  Take("buttonReward");
  Tap("buttonFree");
  Take("btnClaim");
  Look("gifts_free");
}

TEST_P(PassTour, TheFundAndTheGrowthPacks) {
  // Puts the filled share in ten-thousandths and the height of the dark frame into one text, so a
  // single comparison covers both: 596 2262 means a fill of 0.0596 and a height of 2262. The popup
  // must exist when this is called.
  const auto ladder = [] {
    const auto popup = PopupHUD::Instance()->GetFrame<GrowthFundExtraPopup>();
    return Fmt("{0} {1}", std::lround(popup->progressLine->fillAmount * 10000),
               std::lround(popup->blackFrame->Size().y));
  };
  Open("btnGrowthExtra");
  EXPECT_EQ(ladder(), "596 2262");
  Take("btnClaim");
  Buy("btnBuy");
  Look("fund");
  Back();
  GameRS::Ins()->Profile->currentLv = 12;
  Open("btnGrowthExtra");
  // The longer wait lets the ladder come to rest before it is measured.
  Tap("tab2", /*wait=*/3);
  EXPECT_EQ(ladder(), "3929 1518");
  Back();

  EXPECT_FALSE(World::Find("growth01Button"));
  // Setting the flag replaces the first purchase; the button, absent a moment ago, appears with
  // the refresh in Open.
  GameRS::Ins()->Growth1->purchased = true;
  Open("growth01Button");
  Take("btnClaim");
  Look("growth");
  Tap("tab2");
  Look("growth_offer");
  Buy("purchaseButton");
  EXPECT_TRUE(GameRS::Ins()->Growth2->purchased);
}

ON_BOTH_SCREENS(PassTour);

}  // namespace Vastel
