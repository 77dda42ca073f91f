/*
 * Exercises the home screen and the windows reached from it: menu, settings, rating, explanations
 * of items, rewards and the developers' panels. The tests go home first, then alternate taps with
 * pictures and with questions to the HUD layers. Popups, explanations and rewards live on separate
 * layers, so a check has to ask the layer on which its window is shown.
 */
#include "Tour.h"
#include "battle/recruit/TrayManager.h"
#include "cards/items/ButtonItemInfo.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "home/menu/HomePanel.h"
#include "home/menu/ToolbarScaler.h"
#include "home/settings/RateGame.h"
#include "online/GameLogin.h"
#include "shop/GetMorePopup.h"
#include "units/UBase.h"

namespace Vastel {

// The home screen and what belongs to it.
class HomeTour : public Tour {
 protected:
  HomeTour() : Tour("home_") {}
  // The environment belongs to the process and would carry the developers' switch into later
  // tests. The destructor runs even when an ASSERT has ended the test early, and removing a
  // variable that was not set does no harm.
  ~HomeTour() override { unsetenv("IRONVALE_DEVELOPER"); }
};

// No player has all features at once.
TEST_P(HomeTour, WithEveryButton) {
  ReachHome();
  HomeMenuFrame* menu = HomePanel::Current()->menu;
  std::vector<MenuButton*> buttons;
  menu->object->CollectInChildren(buttons);
  for (MenuButton* button : buttons) {
    // Activating the object is not the whole of it: the condition and the developers' mark go too,
    // so that neither speaks against the button when UpdateUI runs below.
    button->condition = nullptr;
    button->forDevelopers = false;
    button->object->SetActive(true);
  }
  menu->isRightMore = true;
  menu->UpdateUI();
  game->Play(2.5f);
  Look("menu_wide");
  Tap("btnRight");
  Look("menu_folded");
}

TEST_P(HomeTour, SettingsRatingAndQuitting) {
  ReachHome();
  Tap("settingButton");
  Tap("soundButton");
  EXPECT_FALSE(SoundManager::SoundEffectEnable());
  Look("settings");
  Tap("languageButton");
  Tap("btnClose");
  Tap("loginButton");
  Tap("askNo");
  Tap("btnClose");
  EXPECT_EQ(PopupHUD::Instance()->GetActiveFrameCount(), 0) << "a refused sign-in gives the input back";

  PopupHUD::Instance()->Show<LogoutMessage>();
  game->Play(0.7f);
  Look("sign_out");
  Tap("btnCancel");

  PopupHUD::Instance()->Show<RateGame>();
  game->Play(0.7f);
  Tap("star2");
  Look("rate");
  Tap("btnRate");
  Look("rate_thanks");
  Tap("btnCloseThanks");
  // The thanks are closed, so the back key now brings up the question about quitting.
  game->PressBack();
  game->Play(0.7f);
  Look("quit");
  Tap("btnCancel");

  ToolbarScaler::Instance()->ShowTutUnlockUnit();
  game->Step();
  // The plain game->Tap reports whether the tap was taken, and here it must not be: while the hint
  // is up the shop tab refuses, and hintCards is the way on.
  EXPECT_FALSE(game->Tap("tabShop"));
  Look("tab_hint");
  Tap("hintCards");
  EXPECT_EQ(ToolbarScaler::Instance()->CType(), ToolBarType::Card);
}

TEST_P(HomeTour, ItemsExplainThemselves) {
  ReachHome();
  bool closed = false;
  // The callback holds a reference to the local flag, which tells below whether the rewards
  // themselves have been closed or only a window above them.
  Grant({{ConstantItemID::FirstCard, 2}, {ConstantItemID::WildCard, 3}}, [&closed] { closed = true; });
  game->Play(4);
  // Rewards are told apart by their item id, so the button is looked up in the frame on top and
  // tapped at its world position. A failed ASSERT leaves only this lambda; the test itself goes
  // on.
  const auto tapReward = [this](int id) {
    std::vector<ButtonItemInfo*> buttons;
    TopMostHUD::Instance()->GetFrameOnTop()->object->CollectInChildren(buttons);
    const auto button = std::ranges::find(buttons, id, [](ButtonItemInfo* info) { return info->Item.i; });
    ASSERT_NE(button, buttons.end());
    game->TapWorld((*button)->object->Position());
    game->Play(1);
  };
  tapReward(ConstantItemID::WildCard);
  EXPECT_EQ(SpecialHUD::Instance()->GetFrame<ItemInfoPopup>()->txtTittle->text,
            ItemClaim(ConstantItemID::WildCard, 1).Name());
  Look("item_info");
  // A tap away from the explanation closes it, so that the next reward can be reached.
  game->TapAt({540, 200});
  game->Play(1);
  tapReward(ConstantItemID::FirstCard);
  EXPECT_TRUE(PopupHUD::Instance()->GetFrameOnTop<CardInfoPopup>());
  // The first press closes the card's window and must leave the rewards open, so closed is still
  // false; the second closes the rewards and runs the callback.
  for (bool rewardsClosed : {false, true}) {
    game->PressBack();
    game->Play(1);
    EXPECT_EQ(closed, rewardsClosed);
  }

  for (int item : {ConstantItemID::HonorToken, ConstantItemID::Techcore, ConstantItemID::Star}) {
    PopupHUD::Instance()->Show<GetMorePopup>()->UpdateUI(item);
    game->Play(0.7f);
    Look(Fmt("get_more_{0}", item));
  }
  // The popup was last updated for Star, the final item of the loop, so this button belongs to
  // that item.
  Tap("btnGo");
  Tap("energy/btnSelect");
  EXPECT_EQ(PopupHUD::Instance()->GetFrameOnTop(), PopupHUD::Instance()->GetFrame("MoreEnergyPopup"));
}

TEST_P(HomeTour, RewardsThatWereClosingStayClosedBehindTheirCard) {
  ReachHome();
  Grant({{ConstantItemID::FirstCard, 1}});
  game->Play(2);
  // The wait of 0.07 seconds is too short for the closing to finish, so the next tap hits the card
  // while its rewards are on their way out. Once the card's window is closed, they must not have
  // come back.
  Tap("RewardCard/closeButton", 0.07f);
  Tap("info", 1);
  ASSERT_TRUE(PopupHUD::Instance()->GetFrameOnTop<CardInfoPopup>());
  game->PressBack();
  game->Play(1);
  EXPECT_FALSE(TopMostHUD::Instance()->GetFrameOnTop());
}

TEST_P(HomeTour, TheDevelopersPanels) {
  // The switch has to be set before the home screen is reached, or btnCheat would not be there to
  // tap.
  setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1);
  ReachHome();
  Inventory* inventory = GameRS::Ins()->Inv;
  inventory->Add(ConstantItemID::Techcore, 25);
  Tap("btnCheat");
  Look("cheats");
  for (const char* button : {"btnAddTechcore", "btnAddTechcore", "btnAddStar", "btnHide"}) Tap(button);
  EXPECT_EQ(inventory->GetAmount(ConstantItemID::Techcore), 30);
  EXPECT_EQ(inventory->GetAmount(ConstantItemID::Star), 100);
  EXPECT_FALSE(game->Tap("btnCheat"));

  ASSERT_TRUE(Player(*game).EnterBattle());
  game->Play(1);
  // The order counts: unitRank comes last because it takes the focus, and the text typed next goes
  // to whichever input is focused.
  for (const char* button : {"openCheat", "prepre", "next", "nextnext", "unitRank"}) Tap(button, 0.2f);
  TextInput::Focused()->Type("9");
  Tap("spawn");
  Look("battle_cheats");
  const UBase* unit = TrayManager::Instance()->GetU();
  ASSERT_TRUE(unit);
  EXPECT_EQ(unit->UId, 1);
  EXPECT_EQ(unit->Rank, CharacterBase::kMaxRank);
  Tap("btnHide");
  EXPECT_FALSE(game->Tap("openCheat"));
}

ON_BOTH_SCREENS(HomeTour);

}  // namespace Vastel
