/*
 * Drives the reward popups from a list of claims to their closing callbacks. A popup is shown
 * through the HUD, gets its claims with UpdateUI, reveals the items one after another and only
 * then lets itself be closed. The tests play game time between those stages and read back what is
 * visible. Show gives back the same popup each time, so many checks concern what one showing
 * leaves behind for the next. The last fixture tries the offer to watch ads with the game's real
 * layout.
 */
#include "Support.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"

namespace Vastel {

struct Claim {
  int id, amount;
};

class RewardsTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    Links() = {};
    // This piece leaves its list of children open. Each popup below appends its own itemPrefab and
    // then closes the list and the object, so a change to the brackets here must be matched in
    // both.
    const std::string common = R"("at": [0, 0, 1000, 1000], "children": [
        {"name": "container", "at": [0, 0, 900, 900], "LayoutGroup": {}}, {"name": "closeButton", "ButtonBase": {}},
        {"name": "sheet", "at": [0, 0, 9, 9]},
        {"name": "title", "Text": {}}, {"name": "menu", "at": [0, 0, 10, 10], "anchor": "c"},
        {"name": "scroll", "at": [0, 0, 9, 9], "ScrollView": {}, "children": [{"name": "grid", "at": [0, 0, 9, 9]}]},
        {"name": "hideAnimation", "FrameTweenAnimation": {"transitions": [{"to": 0, "duration": 0.2}]}})";
    WriteContent("Prefabs/RewardPopup", R"({"CanvasGroup": {}, "RewardPopup": {}, )" + common + R"(,
        {"name": "itemPrefab", "active": false, "RewardItem": {},
         "children": [{"name": "amountText", "Text": {}}]}]})");
    WriteContent("Prefabs/RewardCardPopup", R"({"CanvasGroup": {}, "RewardCardPopup": {}, )" + common + R"(,
        {"name": "itemPrefab", "active": false, "RewardCardItem": {}, "children": [
          {"name": "normalGroup"}, {"name": "cardGroup"}, {"name": "cardAmount", "Text": {}},
          {"name": "rewardValue", "Text": {}}]}]})");
    hud = (new SceneObject("top"))->Add<TopMostHUD>();
    game->Step();
  }
  void TearDown() override {
    Links() = links;
    EngineTest::TearDown();
  }
  // Lists the visible items as id and amount, such as "1x150 ". An item still waiting for its
  // reveal has a scale of 0 and is left out, so the text also tells how far the reveal has come.
  template <class Popup>
  static std::string Shown(Popup* popup) {
    std::string text;
    for (const auto& cell : popup->items)
      if (cell->object->IsActive() && cell->object->local.scale.x > 0)
        text += Fmt("{0}x{1} ", cell->Model.id, cell->Model.amount);
    return text;
  }
  Ref<TopMostHUD> hud;
  // Copied when the fixture is constructed, before SetUp clears the links, so TearDown can put the
  // earlier ones back.
  const GameLinks links = Links();
};

TEST_F(RewardsTest, RewardsAreMergedRevealedAndThenCanBeClosed) {
  constexpr int kRandomCard = 19;
  int opened = 0;
  Links().openReward = [&](Reward reward) {
    // Each opening gives a new id, so 101 in the result together with opened being 1 proves that
    // the random card was opened just once.
    return reward.id == kRandomCard ? std::vector<Reward>{{100 + ++opened, 1}} : std::vector{reward};
  };
  std::string order;
  Ref<RewardPopup> popup = hud->Show<RewardPopup>();
  popup->AddLevelSystemClose([&] { order += "level "; });
  // The two claims for id 1 merge to 100 + 50 = 150, id 3 is dropped for its amount of 0, and the
  // random card turns into 101. Three items remain.
  popup->UpdateUI(std::vector<Claim>{{1, 100}, {2, 5}, {1, 50}, {3, 0}, {kRandomCard, 1}}, [&] { order += "close "; });
  EXPECT_FALSE(popup->closeButton->interactable);
  game->Play(0.25f);
  EXPECT_EQ(Shown(popup.get()), "1x150 ");
  game->Play(0.35f);
  // At 0.6 s the reveal is still running and the button stays locked. It is free by 0.75 s, when
  // all three items are visible.
  EXPECT_FALSE(popup->closeButton->interactable);
  game->Play(0.15f);
  EXPECT_TRUE(popup->closeButton->interactable);
  EXPECT_EQ(Shown(popup.get()), "1x150 2x5 101x1 ");
  EXPECT_EQ(opened, 1);

  popup->closeButton->PointerClick({});
  game->Play(0.4f);
  EXPECT_EQ(order, "");
  game->Play(0.2f);
  // The callback given to UpdateUI runs before the one from AddLevelSystemClose, although that one
  // was added first. Neither runs before the popup has finished hiding.
  EXPECT_EQ(order, "close level ");

  hud->Show<RewardPopup>();
  popup->UpdateUI(Claim{2, 0});  // nothing to show
  game->Play(0.15f);
  // Without items there is no reveal to wait for, but the button must still unlock or the player
  // could not leave.
  EXPECT_TRUE(popup->closeButton->interactable);
  EXPECT_EQ(Shown(popup.get()), "");
}

TEST_F(RewardsTest, ManyCardsScroll) {
  // Only id 7 counts as a card, so it alone should use the card look among the claims below.
  Links().card = [](int id) { return id == 7 ? std::optional(CardLook{"Bramble"}) : std::nullopt; };
  Ref<RewardCardPopup> popup = hud->Show<RewardCardPopup>();
  std::vector<Claim> claims;
  for (int id = 1; id <= 12; id++) claims.push_back({id, id});
  popup->UpdateUI(claims);
  // Twelve items still fit without scrolling. The thirteenth, added below, turns scrolling on,
  // shows the menu and moves it.
  EXPECT_FALSE(popup->scroll->scrollable);
  EXPECT_EQ(popup->menu->anchoredPosition().y, -500);
  EXPECT_FALSE(popup->menu->object->activeSelf());
  claims.push_back({13, 1});
  // The new list replaces the old one although its reveal has not ended: 13 items remain
  // afterwards, not 12 + 13. The card with id 7 shows 7 * 3 = 21, while id 6 keeps its 6.
  popup->UpdateUI(claims, 3);  // while the first reveal still runs
  EXPECT_TRUE(popup->scroll->scrollable);
  EXPECT_EQ(popup->menu->anchoredPosition().y, -272);
  EXPECT_TRUE(popup->menu->object->activeSelf());
  game->Play(1.8f);
  EXPECT_EQ(popup->items.size(), 13u);
  EXPECT_TRUE(popup->items[6]->cardGroup->activeSelf());
  EXPECT_EQ(popup->items[6]->cardAmount->text, "x21");
  EXPECT_EQ(popup->items[5]->rewardValue->text, "6");  // only pieces of cards are multiplied
  EXPECT_FALSE(popup->items[5]->cardGroup->activeSelf());
}

TEST_F(RewardsTest, ClosingOneRewardMayOpenTheNext) {
  Ref<RewardCardPopup> popup = hud->Show<RewardCardPopup>();
  std::string order;
  popup->UpdateUI(Claim{1, 1}, [&] {
    order += "first ";
    // The callback shows the very popup that is closing. Hiding must therefore be complete before
    // the callback runs, or its last steps would switch off the canvas of the second reward.
    hud->Show<RewardCardPopup>()->UpdateUI(Claim{2, 2}, [&] { order += "second "; });
  });
  game->Play(0.5f);
  popup->Hide();
  game->Play(1);
  // The first callback must be forgotten once it has run, or closing the second reward would call
  // it again.
  EXPECT_EQ(order, "first ");
  EXPECT_TRUE(popup->FCanvas->enabled());
  EXPECT_EQ(Shown(popup.get()), "2x2 ");
  popup->Hide();
  game->Play(1);
  EXPECT_EQ(order, "first second ");
  EXPECT_FALSE(popup->FCanvas->enabled());
  EXPECT_EQ(hud->GetActiveFrameCount(), 0);
}

TEST_F(RewardsTest, ASingleCardRewardIsOpenedOnlyWhenItIsRandom) {
  constexpr int kRandomCard = 19, kIdleHours = 15;
  Links().item = [](int id) { return ItemLook{.random = id == kRandomCard}; };
  // Whatever is passed in comes out as 104, so the second case can show 15 only if openReward's
  // result was not used for it.
  Links().openReward = [](Reward) { return std::vector<Reward>{{104, 1}}; };
  Ref<RewardCardPopup> popup = hud->Show<RewardCardPopup>();
  for (auto [id, shown] : {std::pair{kRandomCard, "104x1 "}, {kIdleHours, "15x1 "}}) {
    popup->UpdateUI(Claim{id, 1}, {});
    game->Play(0.5f);
    EXPECT_EQ(Shown(popup.get()), shown);
  }
}

TEST_F(RewardsTest, TheBackKeyAfterTheCloseButtonLeavesTheNextRewardOpen) {
  Ref<RewardCardPopup> popup = hud->Show<RewardCardPopup>();
  popup->UpdateUI(Claim{1, 1}, [&] { hud->Show<RewardCardPopup>()->UpdateUI(Claim{2, 2}, {}); });
  game->Play(0.5f);
  popup->closeButton->PointerClick({});
  // Both requests to close arrive during the same hiding. The second must be swallowed and not
  // carried over to the reward that the callback opens.
  popup->OnBack();
  game->Play(1);
  EXPECT_TRUE(popup->Showed);
}

// With the game's own layout.
class WatchAdsTest : public EngineTest {};

TEST_F(WatchAdsTest, TheOfferCanBeTakenOrTappedAway) {
  auto* hud = (new SceneObject("top"))->Add<TopMostHUD>();
  Links().adsFree = [] { return true; };
  int taken = 0;
  // Each button stands with what it should add to taken: nothing for tapping the offer away, 1
  // from the first action and 3 from the second. The popup has to be gone after any of them.
  for (auto [button, gain] : {std::pair{"tap2Hide", 0}, {"claimNow", 1}, {"x3Reward", 3}}) {
    taken = 0;
    Ref<WatchAdsPopup> popup = hud->Show<WatchAdsPopup>();
    popup->AddAction([&] { taken++; }, [&] { taken += 3; });
    game->Play(0.5f);
    popup->object->Find(button)->Get<ButtonBase>()->PointerClick({});
    game->Play(0.5f);
    EXPECT_EQ(hud->GetActiveFrameCount(), 0);
    EXPECT_EQ(taken, gain) << button;
  }
  Links() = {};
}

}  // namespace Vastel
