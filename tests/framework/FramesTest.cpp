/*
 * Drives popup layers, their frames and the transitions between them in a small scene, with
 * templates written as JSON by the tests themselves. Plain popups log their calls to a shared
 * string, which shows the order in which a layer shows, pauses, resumes and hides them; a slow
 * popup has real transitions, and tests play just under or over their lengths to see when input,
 * visibility and callbacks change. The later tests cover the back key, frames that step aside for
 * others, and the transition player on its own.
 */
#include "Support.h"
#include "engine/content/Fields.h"
#include "engine/ui/Input.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/TweenFrame.h"
#include "framework/spare/AnimatedFrame.h"
#include "framework/widgets/Widgets.h"

namespace Vastel {

std::string told;  // what the frames did, in order

// Show and hide log first and then leave done to the base; pause and resume log and do not call
// done.
struct PlainPopup : Frame {
  void Tell(const char* what) { told += std::string(what) + object->name.str() + " "; }
  void OnShow(Callback<> done, bool instant) override {
    Tell("+");
    Frame::OnShow(done, instant);
  }
  void OnHide(Callback<> done, bool instant) override {
    Tell("-");
    Frame::OnHide(done, instant);
  }
  void OnPause(Callback<> done, bool instant) override { Tell("pause"); }
  void OnResume(Callback<> done, bool instant) override { Tell("resume"); }
  void RemoveEvent() override { Tell("end"); }
};
struct FirstPopup : PlainPopup {};
struct SecondPopup : PlainPopup {};
struct ThirdPopup : PlainPopup {};
struct SlowPopup : TweenFrame {
  // Set when a show begins. A test clears it in the callback of a hide, so it tells whether that
  // hide ended before the next show.
  bool filled = false;
  void OnShow(Callback<> done, bool instant) override {
    filled = true;
    TweenFrame::OnShow(done, instant);
  }
};
FIELDS(FirstPopup, Frame)
FIELDS(SecondPopup, Frame)
FIELDS(ThirdPopup, Frame)
FIELDS(SlowPopup, TweenFrame)

class FramesTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    stop_ = ListenToLog([this](LogLevel level, const std::string& line) {
      if (level == LogLevel::Warning) warnings += line + "\n";
    });
    // The object is named "First" but the component "FirstPopup", so the logs and Open give the
    // short name.
    for (const char* name : {"First", "Second", "Third"})
      WriteContent(Fmt("Prefabs/{0}Popup", name), Fmt(R"({"name": "{0}", "{0}Popup": {}})", name));
    // Showing fades for 0.2 and scales the panel for 0.3, so it lasts 0.3; hiding lasts 0.2. The
    // times played in the tests are chosen around these lengths.
    WriteContent("Prefabs/SlowPopup", R"({"at": [0, 0, 0, 0], "anchor": "fill", "CanvasGroup": {}, "SlowPopup": {},
      "children": [
        {"name": "panel", "at": [0, 0, 10, 10]},
        {"name": "showAnimation", "FrameTweenAnimation": {"transitions": [
          {"property": "Fade", "from": 0, "to": 1, "duration": 0.2},
          {"property": "Scale", "part": "panel", "from": 0.5, "to": 1, "duration": 0.3}]}},
        {"name": "hideAnimation", "FrameTweenAnimation": {"transitions": [{"from": 1, "to": 0, "duration": 0.2}]}}]})");
    hud = (new SceneObject("popups"))->Add<PopupHUD>();
    game->Step();
    told.clear();
  }
  void TearDown() override {
    // The log callback holds this fixture, so it is taken off before the rest is torn down.
    stop_();
    EngineTest::TearDown();
  }
  // Lists the frames from the bottom to the top; the last name is the one that Hide takes first.
  std::string Open() const {
    std::string names;
    for (const auto& frame : hud->GetActiveFrames()) names += frame->object->name.str() + " ";
    return names;
  }
  // Asks the canvas and not the object, since a popup hidden by its transition keeps its object
  // active.
  bool IsSeen(Frame* frame) const { return frame->FCanvas->enabled(); }

  Ref<PopupHUD> hud;
  std::string warnings;

 private:
  std::function<void()> stop_;
};

TEST_F(FramesTest, FramesStackAndComeBack) {
  Callback<> never = [] { ADD_FAILURE() << "a frame on top is not shown again"; };
  hud->Show<FirstPopup>();
  // The last flag pauses the frame below, hence pauseFirst. Third comes without it, so Second is
  // covered but not paused.
  hud->Show<SecondPopup>({}, false, false, true);
  hud->Show<ThirdPopup>();
  hud->Show<ThirdPopup>(never);
  EXPECT_EQ(told, "+First pauseFirst +Second +Third ");
  EXPECT_EQ(Open(), "First Second Third ");

  told.clear();
  // Hides from the top down until First is on top, and resumes it because it was paused. Showing
  // the frame that is already on top then does nothing, not even its callback.
  hud->HideTo<FirstPopup>();
  hud->Show<FirstPopup>(never);
  EXPECT_EQ(told, "-Third -Second resumeFirst ");
  EXPECT_EQ(Open(), "First ");

  hud->Show<SecondPopup>({}, false, true, true);  // hides the old top and does not pause it
  EXPECT_EQ(Open(), "Second ");
  hud->Show<ThirdPopup>();
  EXPECT_EQ(warnings, "");
  // Second is still open under Third: it is moved to the top with a warning and does not appear
  // twice in the list.
  hud->Show<SecondPopup>();
  EXPECT_EQ(warnings, "[HUD] The trying to open a frame Second has been opened before.\n");
  EXPECT_EQ(Open(), "Third Second ");

  told.clear();
  EXPECT_EQ(hud->HideAll(), 2);
  EXPECT_EQ(hud->HideAll(), 0);
  EXPECT_EQ(told, "-Second -Third ");
}

TEST_F(FramesTest, FramesAreMadeHiddenAndOnlyFromTemplates) {
  EXPECT_FALSE(hud->GetFrame("NobodyWroteThis"));
  // GetFrame makes the frame without opening it, so hiding it is refused; the Show further down
  // uses this same frame and makes no second one.
  Ref<FirstPopup> first = hud->GetFrame<FirstPopup>();
  EXPECT_FALSE(IsSeen(first));
  EXPECT_FALSE(hud->Hide<FirstPopup>());
  EXPECT_EQ(warnings, "[HUD] The frame First has not been opened before.\n");
  EXPECT_EQ(hud->Show<FirstPopup>(), first);
  EXPECT_TRUE(IsSeen(first));

  auto* other = (new SceneObject("special"))->Add<SpecialHUD>();
  warnings.clear();
  // The frame was made by the popup layer, and another layer must refuse it.
  EXPECT_FALSE(other->Show(first.get()));
  EXPECT_EQ(warnings,
            "[HUD] The trying to open a frame First is not within the scope of the current hud SpecialHUD.\n");
  told.clear();
  hud->object->DestroyNow();
  EXPECT_EQ(told, "endFirst ");
  // The expected error is announced before the call that logs it.
  Expect("[SINGLETON] Class PopupHUD must be added to scene before run!");
  EXPECT_FALSE(HUD<PopupHUD>::Instance());
}

TEST_F(FramesTest, AFrameThatClosesAsItOpensIsNotOpen) {
  Ref<FirstPopup> first = hud->GetFrame<FirstPopup>();
  // Without a transition the callback, and the hide in it, run before Show returns; the rest of
  // the show must not enter the frame as open.
  hud->Show<FirstPopup>(Callback<>([&] { first->Hide(); }));
  EXPECT_EQ(Open(), "");  // else it would keep the back key, unseen
}

TEST_F(FramesTest, ALayerOpensWithItsDefaultFrame) {
  WriteContent("Prefabs/Home",
               R"({"HomeHUD": {"defaultFrame": "Home"}, "children": [{"name": "Home", "FirstPopup": {}}]})");
  auto* home = Instantiate(Assets::Template<HomeHUD>("Prefabs/Home"));
  game->Step();
  EXPECT_EQ(home->GetFrameOnTop(), home->Home);  // the one that stands there, not a second one over it
  EXPECT_EQ(home->GetLoadedFrames().size(), 1u);

  // No child has this name here, so the default frame is loaded from the template at that path.
  WriteContent("Prefabs/Special", R"({"SpecialHUD": {"defaultFrame": "Prefabs/SecondPopup"}})");
  auto* special = Instantiate(Assets::Template<SpecialHUD>("Prefabs/Special"));
  game->Step();
  EXPECT_TRUE(special->GetFrameOnTop<SecondPopup>());
}

TEST_F(FramesTest, NothingCanBePressedDuringTransitionsEvenWhilePaused) {
  // Game time stands still, yet the transition must run, or a paused game would keep its input
  // locked.
  Time::scale = 0;
  int calls = 0;
  Ref<SlowPopup> popup = hud->Show<SlowPopup>(Callback<>([&] { calls++; }));
  EXPECT_FALSE(Input::IsOn());
  EXPECT_EQ(popup->Get<CanvasGroup>()->alpha, 0);
  // After 0.25 the fade is over but the panel still scales until 0.3, so input stays off and the
  // callback waits.
  game->Play(0.25f);
  EXPECT_FALSE(Input::IsOn());
  game->Play(0.1f);
  EXPECT_TRUE(Input::IsOn());
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(popup->Get<CanvasGroup>()->alpha, 1);

  popup->OnOneShotHide = [&] { calls += 10; };
  popup->Hide();
  EXPECT_EQ(calls, 11);  // at the start of the hide
  EXPECT_FALSE(Input::IsOn());
  // The frame leaves the list of open ones as the hide begins, but its canvas stays on until the
  // 0.2 have been played.
  EXPECT_EQ(Open(), "");
  EXPECT_TRUE(IsSeen(popup));
  game->Play(0.3f);
  EXPECT_FALSE(IsSeen(popup));
  EXPECT_TRUE(popup->object->IsActive());
}

TEST_F(FramesTest, AFrameThatEndsInItsTransitionGivesInputBack) {
  Ref<SlowPopup> popup = hud->Show<SlowPopup>();
  EXPECT_FALSE(Input::IsOn());
  // The popup goes before its 0.3 are over, so no normal end of the show can release the input.
  popup->object->Destroy();
  game->Step();
  game->Step();
  EXPECT_TRUE(Input::IsOn());
  EXPECT_EQ(hud->GetActiveFrameCount(), 0);  // else it would keep the back key for good

  hud->Show<SlowPopup>();
  // The transition is cut off here instead of its frame, and the lock must end with it as well.
  KillAllTweens();
  game->Step();
  EXPECT_TRUE(Input::IsOn());
}

TEST_F(FramesTest, ATransitionThatEndsLeavesALongerLock) {
  hud->Show<SlowPopup>();
  // The transition is over after 0.3, the lesson after 0.5: at 0.4 the second lock still holds, at
  // 0.6 neither does.
  const Tween lesson = After(0.5f, hud.get(), {});
  HUDManager::IgnoreUserInputWhile([lesson] { return lesson.Exists(); });
  game->Play(0.4f);
  EXPECT_FALSE(Input::IsOn());
  game->Play(0.2f);
  EXPECT_TRUE(Input::IsOn());
}

TEST_F(FramesTest, APopupCanBeShownAgainWhileItHides) {
  Ref<SlowPopup> popup = hud->Show<SlowPopup>({}, true);
  EXPECT_TRUE(Input::IsOn());
  EXPECT_EQ(popup->Get<CanvasGroup>()->alpha, 1);  // an instant one stands as after its transition

  // This handler runs as the hide starts, so the show is asked for in the middle of the hide. The
  // popup must end up shown, and be listed once.
  popup->OnOneShotHide = [&] { hud->Show<SlowPopup>(); };
  popup->Hide();
  game->Play(0.5f);
  EXPECT_TRUE(popup->Showed);
  EXPECT_TRUE(IsSeen(popup));
  EXPECT_EQ(hud->GetActiveFrameCount(), 1);

  // The callbacks of one hide may prepare the next.
  popup->Hide(Callback<>([&] {
                hud->Show<SlowPopup>({}, true);
                // Set from the callback of the hide that is just ending, this handler belongs to
                // the next hide and must not fire now.
                popup->OnOneShotHide = [] { ADD_FAILURE() << "is still shown"; };
              }),
              true);
  EXPECT_TRUE(popup->Showed);
  // The next hide would call the handler and fail the test.
  popup->OnOneShotHide = {};

  std::string order;
  popup->Hide(Callback<>([&] {
    order += "hidden ";
    popup->filled = false;
  }));
  // Halfway through the 0.2 of the hide the popup is shown again. The hide must finish first, with
  // its callback: were OnShow to run before it, the callback would clear filled afterwards.
  game->Play(0.1f);
  hud->Show<SlowPopup>(Callback<>([&] { order += "shown "; }));
  game->Play(0.5f);
  EXPECT_EQ(order, "hidden shown ");
  EXPECT_TRUE(popup->filled);  // the hide ended before the show began
  EXPECT_TRUE(IsSeen(popup));
  EXPECT_EQ(popup->Get<CanvasGroup>()->alpha, 1);
}

TEST_F(FramesTest, TheBackKeyGoesToTheHighestOpenLayer) {
  hud->order = 10;
  auto* home = (new SceneObject("home"))->Add<HomeHUD>();
  auto* top = (new SceneObject("top"))->Add<TopMostHUD>();
  top->order = 20;
  for (HUDLayer* layer : {static_cast<HUDLayer*>(home), static_cast<HUDLayer*>(top)}) {
    layer->SetEnabled(false);  // in again, now that its order is known
    layer->SetEnabled(true);
  }
  game->Step();
  game->PressBack();
  game->Step();
  EXPECT_EQ(told, "");

  hud->Show<FirstPopup>();
  top->Show<SecondPopup>();
  told.clear();
  // Two layers have an open frame. One press closes Second in the layer of order 20 and leaves
  // First in that of order 10.
  game->PressBack();
  game->Step();
  EXPECT_EQ(told, "-Second ");
  bool works = false;
  Links().backKeyWorks = [&] { return works; };
  game->PressBack();
  game->Step();
  EXPECT_EQ(told, "-Second ");  // not in the first steps of the tutorial
  works = true;
  game->PressBack();
  game->Step();
  EXPECT_EQ(told, "-Second -First ");
  // The hook holds a reference to the local works, so it must be gone before the test returns.
  Links() = {};
}

TEST_F(FramesTest, WhatLiesOverAllLayersKeepsTheBackKey) {
  (new SceneObject("camera"))->Add<Camera>();
  int answers = 0;
  auto* question = new SceneObject("question");
  question->Add<Canvas>()->layer = Canvas::Layer::TopMost;
  question->Add<Image>();
  auto* no = question->Add<ButtonBase>();
  no->AddEvent([&] { answers++; });
  auto* cover = question->Add<BackKeyCover>();
  hud->Show<FirstPopup>();
  auto pressBack = [this] {
    game->PressBack();
    game->Play(0.1f);
  };
  pressBack();  // an advertisement has no answer
  // With an answer set, the key presses that button, and the popup underneath still stays open.
  cover->answer = no;
  pressBack();
  EXPECT_EQ(answers, 1);
  EXPECT_EQ(Open(), "First ");
  // An inactive cover no longer holds the key, so it reaches the popup.
  question->SetActive(false);
  pressBack();
  EXPECT_EQ(answers, 1);
  EXPECT_EQ(Open(), "");
}

TEST_F(FramesTest, NothingBehindTheCurtainGivesInputBack) {
  // Neither the end of the transition nor an explicit release may turn input on while the curtain
  // is down; lifting it does.
  HUDManager::SetCurtain(/*down=*/true);
  hud->Show<SlowPopup>();
  game->Play(0.5f);
  HUDManager::IgnoreUserInput(false);
  EXPECT_FALSE(Input::IsOn());
  HUDManager::SetCurtain(/*down=*/false);
  EXPECT_TRUE(Input::IsOn());
}

TEST_F(FramesTest, WhatSteppedAsideComesBackUnlessAllIsLeft) {
  auto* top = (new SceneObject("top"))->Add<TopMostHUD>();
  const Ref<FirstPopup> reward = top->Show<FirstPopup>();
  // Opens Second in the other layer and lets reward make way until Second is hidden.
  const auto look = [&] { reward->StepAside(hud->Show<SecondPopup>()); };
  told.clear();
  look();
  EXPECT_FALSE(IsSeen(reward));
  EXPECT_EQ(top->GetActiveFrameCount(), 0);  // the back key belongs to the other one
  // The log has neither -First nor +First: stepping aside and coming back change what is seen
  // without calling OnHide or OnShow.
  hud->Hide();
  EXPECT_TRUE(IsSeen(reward));
  EXPECT_EQ(top->GetFrameOnTop(), reward);
  EXPECT_EQ(told, "+Second -Second ");

  look();
  const Ref<FirstPopup> offer = hud->Show<FirstPopup>();
  // Now reward and offer both wait for Second. Hiding it brings back offer, the last to step
  // aside; reward returns after offer is hidden too.
  offer->StepAside(hud->GetActiveFrame<SecondPopup>());
  hud->Hide();
  EXPECT_TRUE(IsSeen(offer));
  EXPECT_FALSE(IsSeen(reward));
  hud->Hide();
  EXPECT_TRUE(IsSeen(reward));

  told.clear();
  look();
  // Leaving everything also gives up the waiting reward: its OnHide, which stepping aside had not
  // called, now runs and logs -First.
  hud->HideAll();
  EXPECT_FALSE(IsSeen(reward));
  EXPECT_EQ(top->GetActiveFrameCount(), 0);
  EXPECT_EQ(told, "+Second -Second -First ");
}

TEST_F(FramesTest, AButtonGoesBackOrClosesTheFrameItLiesIn) {
  for (bool back : {true, false}) {
    const auto first = hud->Show<FirstPopup>();
    hud->Show<SecondPopup>();
    auto* button = new SceneObject("button");
    button->SetParent(first->object, false);
    button->Add<ButtonBase>();
    if (back) button->Add<ButtonBack>();
    else button->Add<ButtonClose>();
    // The button lies in First, under Second. Back closes the frame on top, which is Second; close
    // takes the frame around the button, which is First.
    button->Need<ButtonBase>()->InvokeOnClick();
    EXPECT_EQ(Open(), back ? "First " : "Second ");
    button->DestroyNow();
  }
}

TEST_F(FramesTest, AFrameCanComeAndGoWithTheClipsOfAFigure) {
  WriteContent("Datas/Curtain", R"({"class": "ClipSet", "clips": [
      {"name": "Show", "length": 0.4}, {"name": "Hide", "length": 0.2}]})");
  WriteContent("Prefabs/AnimatedFrame",
               R"({"Figure": {}, "ClipPlayer": {"clips": "Datas/Curtain"}, "AnimatedFrame": {}})");
  int calls = 0;
  const Callback<> count = [&] { calls++; };
  const auto curtain = hud->Show<AnimatedFrame>(count);
  // The Show clip lasts 0.4, so the callback is due between the checks at 0.3 and 0.5.
  game->Play(0.3f);
  EXPECT_EQ(calls, 0);
  game->Play(0.2f);
  EXPECT_EQ(calls, 1);
  hud->Hide(curtain, count);
  EXPECT_TRUE(curtain->object->IsActive());
  game->Play(0.3f);
  // Here the object itself is switched off once the Hide clip of 0.2 is over, unlike with the
  // popup that hides by tweens.
  EXPECT_FALSE(curtain->object->IsActive());
  EXPECT_EQ(calls, 2);
  // An instant show calls back at once, with no time played.
  hud->Show(curtain, count, /*instant=*/true);
  EXPECT_TRUE(IsSeen(curtain));
  EXPECT_EQ(calls, 3);
}

TEST_F(FramesTest, TransitionsReportOnceWhenTheLongestEnds) {
  WriteContent("Prefabs/Mover", R"({"TransitionAnimation": {"transitions": [
      {"property": "Position", "from": [0, 0], "to": [3, 0], "duration": 0.3},
      {"property": "Scale", "motion": "By", "to": 1, "duration": 0.5, "delay": 0.3},
      {"property": "Rotation", "from": 90, "to": 0, "duration": 0.6}]}})");
  auto* player = Instantiate(Assets::Template<TransitionAnimation>("Prefabs/Mover"));
  player->Initialize();
  int calls = 0;
  player->object->local.scale = {2, 2};
  player->Play(Callback<>([&] { calls++; }), true);
  EXPECT_EQ(player->object->local.rotation, 90);
  // The scale ends last, after a delay of 0.3 and a run of 0.5, so the report comes at 0.8: not
  // yet at 0.7, and once by 0.85.
  game->Play(0.7f);
  EXPECT_EQ(calls, 0);
  game->Play(0.15f);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(player->object->Position(), (Vec2{3, 0}));
  EXPECT_EQ(player->object->local.scale, (Vec2{3, 3}));  // without a start it begins with what it finds

  // The other two still end, but the report waits for all of them.
  player->transitions[0].loops = -1;
  player->Play(Callback<>([&] { calls++; }), true);
  game->Play(2);
  EXPECT_EQ(calls, 1);  // an endless one never reports
}

TEST_F(FramesTest, ATransitionCanHaveASpeed) {
  WriteContent("Prefabs/Runner", R"({"TransitionAnimation": {"transitions": [
      {"property": "Position", "motion": "By", "to": [3, 4], "speedBase": true, "duration": 10}]}})");
  auto* player = Instantiate(Assets::Template<TransitionAnimation>("Prefabs/Runner"));
  // With speedBase the duration is a speed: the way (3, 4) is 5 long, at 10 per second it takes
  // 0.5. It still runs at 0.4 and is over at 0.55.
  TweenTransition& way = player->transitions[0];
  player->object->SetPosition({20, 0});
  player->Play();
  game->Play(0.4f);
  EXPECT_TRUE(player->IsPlaying());
  game->Play(0.15f);
  EXPECT_FALSE(player->IsPlaying());
  EXPECT_EQ(player->object->Position(), (Vec2{23, 4}));

  way.property = TweenTransition::Property::Rotation;
  way.motion = TweenTransition::Motion::To;
  // A turn has to count one of these numbers: 5 at a speed of 10 takes 0.5. Two of them taken as a
  // vector would be about 7.07 long and take 0.71, past the 0.55 played.
  way.to.numbers.fill(5);  // as a single number is read
  player->Play();
  game->Play(0.55f);
  EXPECT_FALSE(player->IsPlaying());
}

TEST_F(FramesTest, SwingsEndWhereTheyBeganAndTextsAreWrittenInOrder) {
  WriteContent("Prefabs/Sign", R"({"Text": {}, "TransitionAnimation": {"transitions": [
      {"property": "LocalPosition", "motion": "Shake", "from": [5, 5], "to": 3, "duration": 1},
      {"property": "Scale", "motion": "Punch", "from": 1, "to": 1, "elasticity": 0, "duration": 1},
      {"property": "Text", "from": "?", "to": "Zwölf", "scrambleMode": "Custom", "scrambleChars": "#", "duration": 1}
    ]}})");
  auto* player = Instantiate(Assets::Template<TransitionAnimation>("Prefabs/Sign"));
  // Puts the starting values in place without playing, so the text is already "?".
  player->ResetState();
  EXPECT_EQ(player->Get<Text>()->text, "?");
  player->Play();
  for (int i = 0; i < 40; i++) {
    game->Step();
    // With an elasticity of 0 the punch does not swing back below the scale it started from.
    EXPECT_GE(player->object->local.scale.x, 1);
  }
  // Three of five letters are written and "#" stands for the rest. The ö takes two bytes in UTF-8,
  // so the count must go by letters.
  EXPECT_EQ(player->Get<Text>()->text, "Zwö##");
  EXPECT_NE(player->object->local.position, (Vec2{5, 5}));
  game->Play(0.4f);
  EXPECT_EQ(player->Get<Text>()->text, "Zwölf");
  EXPECT_EQ(player->object->local.position, (Vec2{5, 5}));
  EXPECT_EQ(player->object->local.scale, (Vec2{1, 1}));
}

}  // namespace Vastel
