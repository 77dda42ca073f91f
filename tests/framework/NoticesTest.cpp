/*
 * Runs the overlay of notices through its jobs: reward icons that fly to a target, the counter for
 * the team's power, a toast, and the plain text line. Each test starts an effect, lets game time
 * pass in steps measured against the animation, and then looks at what is still active. The shared
 * NotificationUI comes from the game's real template, so these checks also depend on that prefab's
 * timing.
 */
#include "Support.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUD.h"
#include "framework/spare/NotificationText.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

// What lies over every screen, with the game's own layout.
class NoticesTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    notices = Instantiate(Assets::Template<NotificationUI>("Prefabs/Ui/Notices"));
    game->Step();
  }
  void TearDown() override {
    // A test may leave a function in the global links that points to an object of its own scene.
    // It has to go before the engine is torn down.
    Links() = {};
    EngineTest::TearDown();
  }
  size_t IconsInFlight() const {
    std::vector<NotiItem*> icons;
    notices->object->CollectInChildren(icons);
    return std::ranges::count_if(icons, [](NotiItem* icon) { return icon->object->IsActive(); });
  }
  Ref<NotificationUI> notices;
};

TEST_F(NoticesTest, IconsFlyToWhereARewardWent) {
  auto* target = new SceneObject("coins");
  target->SetPosition({3, 4});
  notices->CollectItemInUI(target, 1, 10);
  game->Play(0.69f);
  EXPECT_EQ(IconsInFlight(), 10u);
  game->Play(0.1f);
  EXPECT_GT(target->local.scale.x, 1);  // the first ones are there
  game->Play(1.2f);
  EXPECT_EQ(IconsInFlight(), 0u);
  EXPECT_FLOAT_EQ(target->local.scale.x, 1);

  notices->CollectItemInUI(target, 1, 10);
  game->Play(0.3f);
  // The target ends while icons are still on their way to it. They must finish or vanish without
  // touching it.
  target->Destroy();  // the screen was left
  game->Play(2);
  EXPECT_EQ(IconsInFlight(), 0u);
}

TEST_F(NoticesTest, TheTeamsPowerIsCountedOutsideBattles) {
  auto change = [](int from, int to) { EventDispatcher::Instance()->Dispatch(EventKey::EventChangePower{from, to}); };
  change(1200, 1350);
  EXPECT_EQ(notices->txtPower->color, notices->colorPower1);
  game->Play(0.3f);
  change(1350, 10);  // the first one is still being counted
  game->Play(0.25f);
  // At 0.55 s the text shows 1350, the end of the first change, so the second one with its 10 did
  // not replace it.
  EXPECT_EQ(notices->txtPower->text, "1350");
  game->Play(0.3f);
  EXPECT_FALSE(notices->power->IsActive());
  change(1350, 1200);
  EXPECT_EQ(notices->txtPower->color, notices->colorPower2);
  game->Play(1);

  auto* battle = (new SceneObject("battle"))->Add<HUDLayer>();
  // As soon as a battle screen is reported, the same change that showed the panel above leaves it
  // hidden.
  Links().battleScreens = [battle] { return battle; };
  change(1200, 1350);
  EXPECT_FALSE(notices->power->IsActive());
}

TEST_F(NoticesTest, APlainLineRisesAndFadesAlsoInAPause) {
  WriteContent("Prefabs/Line", R"({"NotificationText": {"errorColor": "hot", "infoColor": "lime"},
    "children": [{"name": "text", "Text": {}}]})");
  auto* line = Instantiate(Assets::Template<NotificationText>("Prefabs/Line"));
  EXPECT_EQ(NotificationText::Instance, line);
  Time::scale = 0;
  for (auto [type, color] : {std::pair{NoticeType::Info, line->infoColor}, {NoticeType::Error, line->errorColor}}) {
    line->Show("Saved", type);
    EXPECT_EQ(line->text->color, color);
    // The first pass leaves the text more than 20 units up and inactive, so the second pass proves
    // that Show starts from the beginning again.
    EXPECT_EQ(line->text->object->local.position, Vec2());
    game->Play(0.7f);
    EXPECT_GT(line->text->object->local.position.y, 20);
    EXPECT_EQ(line->text->color.a, 1);
    game->Play(0.35f);
    EXPECT_FALSE(line->text->object->IsActive());
  }
}

TEST_F(NoticesTest, NothingStaysOnTheScreenWhenABattleEndsAllTweens) {
  notices->SetContent("Full slot!", 0.5f)->Show();
  notices->CollectItemInUI(new SceneObject("coins"), 1, 3);
  EventDispatcher::Instance()->Dispatch(EventKey::EventChangePower{1200, 1350});
  game->Play(0.1f);
  // The tweens are forced to their end and then removed, so no later tween callback is left to
  // hide things. Toast, power panel and icons must still all be gone afterwards.
  CompleteAllTweens();
  KillAllTweens();
  game->Play(2.3f);
  EXPECT_FALSE(notices->toast->object->IsActive());
  EXPECT_FALSE(notices->power->IsActive());
  EXPECT_EQ(IconsInFlight(), 0u);
}

}  // namespace Vastel
