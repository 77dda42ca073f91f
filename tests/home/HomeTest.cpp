/*
 * Checks the home screens as a player uses them: tabs, the back key, popups, the shop, the battle
 * pass and the ways that lead between them. The fixture first plays the game to the home screen,
 * then each test taps objects by name and compares the type names of the top panel and top popup.
 * Taps and back presses are followed by 0.7 s of play, so that a screen has time to open or close
 * before the next one. A recording device takes the links and the request to quit, and a scripted
 * remote supplies the season.
 */
#include "../progression/Seasons.h"
#include "Support.h"
#include "cards/items/ButtonItemInfo.h"
#include "cards/screen/CardPanel.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Content.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "home/menu/HomePanel.h"
#include "home/menu/SpecialTriggerSystem.h"
#include "home/menu/ToolbarScaler.h"
#include "home/settings/RateGame.h"
#include "modes/trial/TrialMode.h"
#include "online/PSave.h"
#include "play/Player.h"
#include "progression/calendars/CalendarPopups.h"
#include "progression/missions/DWMissionPopup.h"
#include "progression/passes/BattlePassPopup.h"
#include "progression/profile/ProfileData.h"
#include "shop/GetMorePopup.h"
#include "shop/ShopPanel.h"
#include "shop/chests/ChestPackView.h"
#include "shop/packs/DailyShopView.h"

using namespace Vastel;

namespace {

// Appends links and quitting to one string that is never cleared, so a check covers everything
// asked of the device since the test began. The version can be changed while the game runs.
struct WatchedDevice : Device {
  std::string version = "1.5.0", done;
  std::string Id() override { return "device-1"; }
  std::string AppVersion() override { return version; }
  void OpenLink(const std::string& url) override { done += url; }
  void Vibrate(Haptic) override {}
  void Quit() override { done += "quit"; }
};

}  // namespace

class HomeTest : public EngineTest {
 protected:
  HomeTest() { options.firstScene = 0; }
  ~HomeTest() override { unsetenv("IRONVALE_DEVELOPER"); }
  // The device is replaced before the game is played to the home screen. If that walk fails,
  // GoogleTest does not run the test's body.
  void SetUp() override {
    EngineTest::SetUp();
    Use().device = device;
    ASSERT_TRUE(Player(*game).ReachHome());
    game->Play(1.5f);
  }
  // Fails when no such object can be tapped, but only leaves this helper; the test itself
  // continues with its next line.
  void Tap(const std::string& name) {
    ASSERT_TRUE(game->Tap(name)) << name;
    game->Play(0.7f);
  }
  void Back() {
    game->PressBack();
    game->Play(0.7f);
  }
  // Looks up the frame's dynamic type by its registered name and gives "" when nothing is open. A
  // test can therefore join panel and popup, and "HomePanel" alone means that no popup is left.
  static std::string TopOf(HUDLayer* layer) {
    Frame* top = layer->GetFrameOnTop();
    return top ? TypeInfo::Find(typeid(*top))->name : "";
  }
  static std::string Popup() { return TopOf(PopupHUD::Instance()); }
  static std::string Panel() { return TopOf(HomeHUD::Instance()); }
  // Dates the season by the game's own current month, so it is running whenever the test is.
  // Waking the remote system again makes it take in the new answers.
  void StartSeason() {
    const auto seasons = std::make_shared<Seasons>();
    seasons->SetSeason(RM::Instance()->RealTime.Year, RM::Instance()->RealTime.Month);
    Use().remote = seasons;
    RemoteSystem::Instance()->OnAwake();
    game->Step();
  }
  std::shared_ptr<WatchedDevice> device = std::make_shared<WatchedDevice>();
};

TEST_F(HomeTest, TheBackKeyLeadsHomeAndThenOut) {
  Tap("tabCards");
  Tap("tabCore");
  EXPECT_EQ(Panel(), "TechcorePanel");
  // A tab takes the place of the one before it, so two taps still leave one frame and no overlay.
  EXPECT_EQ(HomeHUD::Instance()->GetActiveFrameCount(), 1);
  EXPECT_FALSE(HomeHUD::Instance()->Overlay->activeSelf());
  GameRS::Ins()->Tut->CurrentStep = GameProgressStep::UnlockTechcore;  // the next feature waits for a battle
  GameRS::Ins()->Tut->NumberPlayTime = 0;
  Back();
  EXPECT_EQ(Panel(), "HomePanel");
  EXPECT_EQ(ToolbarScaler::Instance()->CType(), ToolBarType::Home);
  // The back key opens the question at home, closes it, and opens it again, while nothing reaches
  // the device before the confirmation.
  for (const char* popup : {"QuitPopup", "", "QuitPopup"}) {
    Back();
    EXPECT_EQ(Popup(), popup);
  }
  EXPECT_EQ(device->done, "");
  Tap("btnConfirm");
  EXPECT_EQ(device->done, "quit");
}

TEST_F(HomeTest, TheBackKeyClosesWhatLiesOnAPanelFirst) {
  Tap("tabCore");
  Tap("btnInfo");
  // The board lies on the panel and is closed first; the panel stays where it was.
  Back();
  EXPECT_EQ(Panel(), "TechcorePanel");
  EXPECT_FALSE(World::Find("infoBoard"));

  Tap("tabCards");
  CardPanel::Current()->ShowEquipView(GameRS::Ins()->Cards->cards.front());
  game->Play(0.7f);
  // Puts a popup above the equip view, so two presses are needed: the first takes the popup, the
  // second the view, and the card panel remains after both.
  Tap("energy/btnSelect");
  Back();
  EXPECT_EQ(Popup(), "");
  EXPECT_TRUE(World::Find("equipView")) << "a popup lay above it";
  Back();
  EXPECT_EQ(Panel(), "CardPanel");
  EXPECT_FALSE(World::Find("equipView"));
}

TEST_F(HomeTest, TheQueueShowsOnePopupAtATime) {
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  PSave::IsNewPlayer = tutorial->Announcement1305 = false;
  tutorial->Rateable = true;
  SpecialTriggerSystem* queue = SpecialTriggerSystem::Instance();
  // Of the four entries only two ever come up. The quit question and the name without a frame are
  // passed over, and must not hold up those behind them.
  for (const char* type : {"QuitPopup", "Missing", "RateGame", "Announcement"})
    queue->SetQueue(PopupHUD::Instance()->GetFrame(type));
  std::string ends;
  queue->SetOnComplete([&ends] { ends += "empty "; });
  queue->AddOnEnd([&ends] { ends += "end "; });
  queue->Action();
  // A second start while the first popup is on its way must not open another one beside it.
  queue->Action();
  for (const char* popup : {"RateGame", "Announcement"}) {
    game->Play(2);
    EXPECT_EQ(Popup(), popup);
    EXPECT_EQ(PopupHUD::Instance()->GetActiveFrameCount(), 1);
    EXPECT_EQ(ends, "");
    Back();
  }
  // Checks the queue once more when it is empty. The completion callback answers again, while the
  // one added for the end has fired once and is gone: "empty end empty ".
  queue->Check();
  EXPECT_EQ(ends, "empty end empty ");
  EXPECT_FALSE(tutorial->Rateable);
}

TEST_F(HomeTest, StarsAreAskedForWhenAZoneWasWon) {
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  tutorial->CurrentStep = GameProgressStep::Done;
  for (bool won : {false, true}) {
    // Being asked uses the permission up, so it is renewed for each pass; otherwise the second
    // could fail for want of it.
    tutorial->Rateable = true;
    GameRS::Ins()->Conqueror->IsNewZone = won;
    // Leaving and coming back makes the home panel look again for what it has to show.
    Tap("tabCards");
    Tap("tabHome");
    game->Play(2);
    if (won) Tap("btnContinue");
    game->Play(2);
    EXPECT_EQ(Popup(), won ? "RateGame" : "");
  }
}

TEST_F(HomeTest, OnlyFiveStarsLeadToTheStore) {
  // The lower rating has to come first, since neither the rated flag nor the device's record is
  // reset between the passes.
  for (auto [star, rated] : {std::pair{"star3", false}, {"star4", true}}) {
    PopupHUD::Instance()->Show<RateGame>();
    game->Play(0.7f);
    // Without a star the button must do nothing, or the popup would be gone before the star below
    // is tapped.
    Tap("btnRate");  // no star yet
    Tap(star);
    Tap("btnRate");
    Tap("btnCloseThanks");
    EXPECT_EQ(GameRS::Ins()->Tut->IsRated, rated);
    EXPECT_EQ(device->done, rated ? "market://details?id=com.vastel.ironvale" : "");
  }
}

TEST_F(HomeTest, OnlyPlayersOfOlderVersionsHearOfTheTechCore) {
  PSave::IsNewPlayer = false;
  for (const char* popup : {"", "TechcoreAnnouncement"}) {
    Tap("tabCards");
    Tap("tabHome");
    EXPECT_EQ(Popup(), popup);
    // Takes back the mark that the announcement was seen. In the first pass it is still set and
    // nothing appears; in the second the same way home brings the popup.
    GameRS::Ins()->Tut->Announcement1500 = false;
  }
}

TEST_F(HomeTest, AMenuButtonNeedsOnlyItsPlaceInTheLayout) {
  HomeMenuFrame* menu = HomePanel::Current()->menu;
  EXPECT_FALSE(menu->btnCheat->object->activeSelf());
  EXPECT_FALSE(menu->towerMode->object->activeSelf());
  // Adds a button from the prefab with nothing but a name, a screen and a first step. No code
  // knows "btnNew", so showing and opening it must work from these values alone.
  SceneObject* added = Instantiate(Assets::Template("Prefabs/Home/LeftButton"), menu->leftMenu);
  added->name = "btnNew";
  added->Get<MenuButton>()->screen = "QuitPopup";
  added->Get<MenuButton>()->fromStep = GameProgressStep::Done;
  // One step before the button's own it stays hidden; UpdateUI decides that from the record each
  // time it is called.
  for (auto [step, shown] : {std::pair{GameProgressStep::UnlockCyperMarket, false}, {GameProgressStep::Done, true}}) {
    GameRS::Ins()->Tut->CurrentStep = step;
    menu->UpdateUI();
    EXPECT_EQ(added->activeSelf(), shown);
  }
  game->Step();
  Tap("btnNew");
  EXPECT_EQ(Popup(), "QuitPopup");
}

TEST_F(HomeTest, WhatTheServerOffersShowsAsSoonAsItIsHeardOf) {
  EXPECT_FALSE(World::Find("battlePass"));
  StartSeason();
  ASSERT_TRUE(World::Find("battlePass"));
  EXPECT_EQ(World::Find("battlePass")->Get<BPInfo>()->textSeason->text, "Season 11");

  Tap("tabShop");
  // Keeps the object found while the shop is open. The promotion that arrives below has to change
  // this very object, without the shop being opened again.
  const SceneObject* over = HomeHUD::Instance()->GetFrame<ShopPanel>()->chest->specialChest->timeOut;
  EXPECT_TRUE(over->activeSelf());
  const auto promotion = std::make_shared<Seasons>();
  promotion->text =
      R"({"Promoted":{"enable":true,"id":12,"sday":1,"smonth":11,"syear":2023,"eday":1,"emonth":12,"eyear":2023}})";
  Use().remote = promotion;
  RemoteSystem::Instance()->OnAwake();
  EXPECT_FALSE(over->activeSelf());
}

TEST_F(HomeTest, TheBattlePassWaitsForItsVersion) {
  StartSeason();
  // 1.4.5 is the first version that may enter. "1.0-beta" gets in although its number is lower, so
  // a version that is not made of plain numbers must not shut players out.
  for (auto [version, opens] : {std::pair{"1.4.4", false}, {"1.4.5", true}, {"1.0-beta", true}}) {
    device->version = version;
    Tap("battlePass");
    EXPECT_EQ(Popup() == "BattlePassPopup", opens) << version;
    PopupHUD::Instance()->HideAll();
    game->Play(0.7f);
  }
}

TEST_F(HomeTest, WordsOfAZonesNameThatBelongTogetherShareALine) {
  Language::ChangeLanguage(Languages::vn);
  HomePanel* home = HomePanel::Current();
  for (auto [zone, first, second] :
       {std::tuple{0, "VỊNH", "HẢI ĐĂNG"}, {2, "ĐỤN\u00a0CÁT", "THỦY TINH"}, {5, "HẦM", "RÊU"}}) {
    GameRS::Ins()->Conqueror->UZ = zone;
    GameRS::Ins()->Conqueror->SetCurrentZoneIndex(zone);
    home->UpdateUI();
    EXPECT_EQ(home->zoneNameText->text, first);
    EXPECT_EQ(home->zoneNameText2->text, second);
  }
}

TEST_F(HomeTest, AHandLeadsNewPlayersBackHome) {
  Tap("tabCards");
  const SceneObject* hand = ToolbarScaler::Instance()->homeHand->object;
  for (int battles : {0, 1, 2}) {
    GameRS::Ins()->Tut->NumberPlayTime = battles;
    game->Step();
    EXPECT_EQ(hand->activeSelf(), battles < 2);
  }
  // Sets the count back to where the hand would show, so that it can only be the home tab which
  // hides it now.
  GameRS::Ins()->Tut->NumberPlayTime = 0;
  Tap("tabHome");
  EXPECT_FALSE(hand->activeSelf());
}

TEST_F(HomeTest, NavigationClearsThePopupsUnlessItIsRefused) {
  struct Case {
    const char *action, *panel, *popup;
  };
  // The panel carries over from case to case. The first action leads to the cards, and the refused
  // ones must leave both that panel and the popup as they are, while an accepted one clears the
  // popup or puts its own in place.
  for (Case c : {Case{"GotoCardPanel", "CardPanel", ""},
                 {"GotoBuyEnergy", "CardPanel", "MoreEnergyPopup"},
                 {"GotoDailyModeAction", "CardPanel", "RateGame"},
                 {"GotoShopCard", "CardPanel", "RateGame"},
                 {"GotoTowerModeAction", "CardPanel", "RateGame"},
                 {"GotoHome", "HomePanel", ""}}) {
    PopupHUD::Instance()->Show<RateGame>();
    game->Play(0.5f);
    // make() returns a new object that the unique_ptr has to free. The cast is unchecked, so the
    // table may only name types derived from GameAction.
    const std::unique_ptr<Entity> action(TypeInfo::Find(c.action)->make());
    static_cast<GameAction*>(action.get())->Execute();
    game->Play(1);
    EXPECT_EQ(Panel(), c.panel) << c.action;
    EXPECT_EQ(Popup(), c.popup) << c.action;
  }
}

TEST_F(HomeTest, FallingShortLeadsToWhereThereIsMore) {
  StartSeason();
  GameRS::Ins()->Inv->RemoveAllAmount(ConstantItemID::EnergyId);
  // Each list is the way to something the player cannot pay for: energy, gems and keys in turn.
  // Its last tap must lead to the popup that offers more.
  const std::pair<std::vector<const char*>, const char*> cases[] = {
      {{"afkView", "btnQuick", "btnEnergy"}, "MoreEnergyPopup"},
      {{"battlePass", "unlockButton", "gemButton"}, "InsufficientResourcesPopup"},
      {{"tabShop", "coinChest", "zeroKey"}, "GetMorePopup"}};
  for (const auto& [taps, popup] : cases) {
    for (const char* name : taps) Tap(name);
    EXPECT_EQ(Popup(), popup);
    PopupHUD::Instance()->HideAll();
    game->Play(0.7f);
  }
  CardData* card = GameRS::Ins()->Cards->CardUsable().front();
  // With no pieces the upgrade leads to the exchange. Once they are added, the same button finds
  // the next thing missing, the coins, so pieces are checked before coins.
  GameRS::Ins()->Inv->RemoveAllAmount(card->uId);
  CardInfoPopup::Open(card);
  game->Play(0.7f);
  Tap("btnUpgradeLevel");
  EXPECT_EQ(Popup(), "CardExchangeFrameView");
  Back();
  GameRS::Ins()->Inv->Add(card->uId, card->GetPiece());
  Tap("btnUpgradeLevel");
  EXPECT_EQ(PopupHUD::Instance()->GetFrame<GetMorePopup>()->txtItemName->text, "Coins");
  Back();
  Tap("btnUpStar");
  Tap("btnUpgrade");
  EXPECT_EQ(Popup(), "CardUpgradePopup");  // the player's level stands in the way
  // Takes the level out of the way, so that the next tap on the same button gets as far as the
  // missing stars.
  GameRS::Ins()->Profile->currentLv = 99;
  Tap("btnUpgrade");
  EXPECT_EQ(PopupHUD::Instance()->GetFrame<GetMorePopup>()->txtItemName->text, "Star");
  Tap("btnGo");
  EXPECT_EQ(Panel() + Popup(), "HomePanel");
}

TEST_F(HomeTest, TheShortcutsToMoreOpenTheirScreens) {
  struct Case {
    int item;
    const char *button, *popup, *page;
  };
  for (Case c : {Case{ConstantItemID::HonorToken, "btnGoDailyMission", "DWMissionPopup", "dailyMission"},
                 {ConstantItemID::HonorToken, "btnGoWeeklyMission", "DWMissionPopup", "weeklyMission"},
                 {ConstantItemID::Techcore, "btnTechcoreGoHome", "ZoneRewardPopup", "btnClose"}}) {
    // Starts from the cards, so that ending on the home panel proves the shortcut went there.
    Tap("tabCards");
    PopupHUD::Instance()->Show<GetMorePopup>()->UpdateUI(c.item);
    game->Play(0.7f);
    Tap(c.button);
    game->Play(1);
    EXPECT_EQ(Panel(), "HomePanel");
    EXPECT_EQ(Popup(), c.popup);
    EXPECT_TRUE(World::Find(c.page)) << c.page;
    Back();
  }
}

TEST_F(HomeTest, TheShopsGoodsExplainThemselves) {
  GameRS::Ins()->Tut->NumberPlayTime = 4;
  Tap("tabShop");
  const Ref<ShopPanel> shop = HomeHUD::Instance()->GetFrame<ShopPanel>();
  shop->FocusCardView();
  game->Play(1.5f);
  // Taps the icon at its place in the world, since the offers are rows of one list and a name
  // would not tell them apart.
  game->TapWorld(shop->card->items.front()->Need<OfferView>()->icon->object->Position());
  game->Play(0.7f);
  ASSERT_EQ(TopOf(SpecialHUD::Instance()), "ItemInfoPopup");
  EXPECT_EQ(SpecialHUD::Instance()->GetFrame<ItemInfoPopup>()->txtTittle->text, "Gems");
}

TEST_F(HomeTest, TheWayFromAnOfferedUnitToTheShopLeavesNoPopupBehind) {
  StartSeason();
  // Four screens are opened on top of each other on the way to the shop, and the joined names show
  // that none of them stays open.
  for (const char* name : {"battlePass", "btnBuy", "btnDetail", "btnUnlockUnit"}) Tap(name);
  EXPECT_EQ(Panel() + Popup(), "ShopPanel");
}

TEST_F(HomeTest, AWayFromARewardsCardAlsoLeavesTheReward) {
  const std::pair<std::vector<const char*>, const char*> ways[] = {{{"btnMoreFragment", "btnGoChest"}, "ShopPanel"},
                                                                   {{"btnMoreFragment", "btnGoCampaign"}, "HomePanel"},
                                                                   {{"btnUpStar", "btnMore", "btnGo"}, "HomePanel"}};
  for (const auto& [taps, panel] : ways) {
    const Ref<Daily7dPopup> calendar = PopupHUD::Instance()->Show<Daily7dPopup>();
    game->Play(0.7f);
    ButtonItemInfo* card = calendar->days.back()->cell->GetInChildren<ButtonItemInfo>();
    // The player has to own the card first, for the ways below start from the info popup that
    // tapping it opens.
    GameRS::Ins()->Cards->GetCard(card->Item.i)->SetOwner();
    card->PointerClick({});
    game->Play(0.7f);
    EXPECT_EQ(Popup(), "CardInfoPopup");
    for (const char* name : taps) Tap(name);
    game->Play(0.5f);
    EXPECT_EQ(Panel() + Popup(), panel);
    // Looks at the calendar's own canvas as well, since the reward's popup lies beneath the card's
    // and has to close with it.
    EXPECT_FALSE(calendar->FCanvas->enabled());
  }
}

TEST_F(HomeTest, ATrialEndsWhereItBegan) {
  StartSeason();
  const std::pair<TrialPosition, const char*> cases[] = {{TrialPosition::CardInfo, "CardPanel CardInfoPopup"},
                                                         {TrialPosition::BattlePass, "HomePanel BattlePassPopup"}};
  for (const auto& [from, screens] : cases) {
    // The trial is told where it was started from, and going home has to bring back both the panel
    // and the popup of that place.
    StartTrial(123, from);
    game->Play(6);
    ASSERT_TRUE(Player(*game).GoHome());
    game->Play(1);
    EXPECT_EQ(Panel() + " " + Popup(), screens);
  }
  EXPECT_TRUE(game->Tap("btnDetail")) << "of the pass's offer";
}

TEST_F(HomeTest, ADeveloperTriesAnyUnitAndLeapsToALateWave) {
  setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1);
  HomePanel::Current()->menu->SetCheatStatus(true);
  game->Step();
  Tap("btnCheat");
  Tap("unitId");
  // The number typed in counts from one and the stored id from zero, so 35 becomes 34.
  TextInput::Focused()->SetText("35");
  Tap("btnTrial");
  game->Play(6);
  EXPECT_EQ(RM::Instance()->mode, GameMode::Trial);
  EXPECT_EQ(GameRS::Ins()->TrialId, 34);
  Player player(*game);
  ASSERT_TRUE(player.GoHome());
  // A trial begun from the developer's menu has no popup to return to and ends on the plain home
  // panel.
  EXPECT_EQ(Panel() + Popup(), "HomePanel");

  ASSERT_TRUE(player.EnterBattle());
  game->Play(1);
  for (const char* name : {"openCheat", "btnGotoWave20"}) Tap(name);
  Tap("closeButton");
  const ZoneData& zone = *GameRS::Ins()->Conqueror->cz;
  // The leap never goes beyond the zone's own waves: with 15 waves it lands on 13, with 30 on 18.
  EXPECT_EQ(zone.currentWave, std::min(zone.Waves() - 2, 18));
  // Plays on from there to the end, so the leap must leave a battle that can still be finished.
  player.PlayWaves();
  EXPECT_TRUE(player.IsOver());
}
