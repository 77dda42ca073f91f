/*
 * Walks through the sample screen with simulated touches, saves pictures on the way and checks a
 * few results, such as the scroll position, the chosen zone and what a restart keeps. The steps
 * build on one another, and the time played between them lets motions and timers run before the
 * next touch. Items and cards get made-up looks through Links(), which the fixture puts back at
 * the end.
 */
#include "Sample.h"
#include "SampleTest.h"
#include "engine/ui/Input.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/LanguageSystem.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

// Plays with everything that the scene "Sample" shows, as a player would; the pictures are for people to look at.
class SampleTour : public SampleTest {
 protected:
  SampleTour() : SampleTest(kSample) {
    Links() = {};  // the scene has no data behind it
  }
  ~SampleTour() override { Links() = links_; }
  void Look(const std::string& name) { game->SavePicture("build/tour/" + name + ".png"); }

 private:
  // Initialised before the constructor's body clears Links(), so it holds what was there before
  // the test.
  const GameLinks links_ = Links();
};

TEST_F(SampleTour, EverythingOnceRound) {
  // Item ids start at 1, hence the empty entry. The array is static so that the lambda can use it
  // without a capture.
  static const char* kItems[] = {"", "coin", "gem", "crystal", "cup"};
  Links().item = [](int id) { return ItemLook{kItems[id], "", kItems[id]}; };
  Links().card = [](int id) {
    const Sprite picture(Fmt("unit_{0:D2}", id - 100));
    // Card 101 gets 5 of 10 pieces; card 107 gets 11 of 10, more than a full bar needs.
    const int pieces = id % 12;
    return CardLook{"", picture, "sign_striker", id % 5, id % 3 + 1, id % 4 == 0, Fmt("{0}/10", pieces), pieces / 10.f};
  };
  game->Play(0.2f);
  Look("sample_home_opens");
  game->Play(0.8f);
  Look("sample_home");
  Input::PressAt({180, 1660});
  game->Play(0.1f);
  Look("sample_button_pressed");
  Input::ReleaseAt({180, 1660});
  game->Play(0.1f);
  Look("sample_list_opens");
  game->Play(0.5f);
  Look("sample_list");
  game->Drag({540, 1600}, {540, 700}, 0.2f);
  game->Play(0.6f);
  Look("sample_list_scrolled");
  // Among 200 rows a drag of 900 covers just a small part of the way, so the bound is low.
  EXPECT_GT(World::FindActive<SampleList>()->GetInChildren<ScrollView>()->Normalized(), 0.02f);
  game->PressBack();
  game->Play(0.08f);
  Look("sample_list_leaves");
  game->Play(0.5f);
  EXPECT_EQ(PopupHUD::Instance()->GetActiveFrameCount(), 0);
  ASSERT_TRUE(game->Tap("btnRewards"));
  game->Play(0.56f);
  Look("sample_rewards_appear");
  game->Play(1.5f);
  Look("sample_rewards");
  ASSERT_TRUE(game->Tap("closeButton"));
  game->Play(1);
  ASSERT_TRUE(game->Tap("btnCards"));
  game->Play(2.5f);
  Look("sample_cards");
  ASSERT_TRUE(game->Tap("closeButton"));
  game->Play(1);
  // Turns the sound effects off; the check after the restart relies on it.
  ASSERT_TRUE(game->Tap("sound"));
  game->Play(0.1f);
  ASSERT_TRUE(game->Tap("btnLocked"));
  game->Play(0.2f);
  // The lock lasts two seconds, so the picture taken 0.9 seconds after that tap still shows the
  // button locked.
  ASSERT_TRUE(game->Tap("btnNotice"));
  game->Play(0.7f);
  Look("sample_notice");
  game->Drag({800, 700}, {300, 700});
  // Pressed and not yet released, so that the bar can be caught while it is filled.
  Input::PressAt({900, 1460});
  game->Play(0.6f);
  Look("sample_swiped_and_held");
  const SampleHome* home = World::FindActive<SampleHome>();
  EXPECT_EQ(home->zoneName->text, home->zones[1].name);
  EXPECT_GT(home->bar->processImage->fillAmount, 0.3f);
  Input::ReleaseAt({900, 1460});
  game->Play(1);
  // Done before the popup opens, since vn has to be there for the tap below.
  for (LangaugeContent& language : LanguageSetting::Ins()->langauges) language.Active = true;
  ASSERT_TRUE(game->Tap("btnLanguage"));
  game->Play(0.6f);
  ASSERT_TRUE(game->Tap("vn"));
  game->Play(0.2f);
  Look("sample_language");
  game->PressBack();  // its close button leads to the settings, which need a player
  game->Play(0.5f);
  Look("sample_language_changed");
  // This is the screen that was open all along, so its labels must follow the change of language.
  EXPECT_EQ(home->btnList->GetInChildren<Text>()->text, "DANH SÁCH");

  // The switch and the language must outlive a new start. The pointer home belongs to the old
  // scene and is not used from here on.
  StartGame();
  EXPECT_FALSE(SoundManager::SoundEffectEnable());
  EXPECT_EQ(LanguageSetting::LanguageType(), Languages::vn);
}

TEST_F(SampleTour, OnAShortPhone) {
  options.height = 1920;
  // Started again because the game was already running when the height changed.
  StartGame();
  game->Play(1);
  Look("short_home");
  Links().card = [](int) { return CardLook{"", "unit_08", "sign_sniper"}; };
  ASSERT_TRUE(game->Tap("btnCards"));
  game->Play(2.5f);
  Look("short_cards");
  ASSERT_TRUE(game->Tap("closeButton"));
  game->Play(1);
  HUD<PopupHUD>::Instance()->Show<WatchAdsPopup>()->UpdateUIItem("coin", "500");
  game->Play(0.5f);
  Look("short_watch_ads");
  HUD<PopupHUD>::Instance()->Show<NotifyPopup>({}, false, true);
  game->Play(0.5f);
  Look("short_notify");
}

}  // namespace Vastel
