/*
 * Opens the debug console by tapping and follows it through its small and its full form, a filter
 * and hiding. TapAfter waits, then gives the press and the release a game step each.
 */
#include "Support.h"
#include "engine/ui/Input.h"
#include "framework/debug/Console.h"

using namespace Vastel;

class ConsoleTest : public EngineTest {
 protected:
  void TapAfter(float seconds) {
    game->Play(seconds);
    Input::PressAt({500, 1200});
    game->Step();
    Input::ReleaseAt({500, 1200});
    game->Step();
  }
};

TEST_F(ConsoleTest, FiveQuickTapsOpenTheLog) {
  (new SceneObject("camera"))->Add<Camera>();
  ConsoleView* view = Console::Instance()->console;
  // The pause of 0.3 s breaks the row after four taps. The tap after it starts a new row, which
  // has four by the end of the loop, so the next tap is the fifth.
  for (float pause : {0.0f, 0.05f, 0.05f, 0.05f, 0.3f, 0.05f, 0.05f, 0.05f}) TapAfter(pause);
  EXPECT_FALSE(view->object->IsActive());
  TapAfter(0.05f);
  ASSERT_TRUE(view->object->IsActive());
  EXPECT_FALSE(view->maximizePanel->object->IsActive());

  const Vec2 plate = view->minimumPanel->object->Position();
  // Moving the plate must not count as a tap that opens the full view. ShowMinimize puts it back
  // in its place.
  game->Drag({1000, 1200}, {200, 2390});
  EXPECT_FALSE(view->maximizePanel->object->IsActive());
  EXPECT_LT(view->minimumPanel->object->Position().x, plate.x);
  view->ShowMinimize();
  EXPECT_EQ(view->minimumPanel->object->Position(), plate);

  view->ShowMaximize();
  Expect("Second");
  LogInfo("First");
  LogError("Second\nwith more");
  game->Step();
  auto& errors = view->kinds[2];
  ASSERT_EQ(errors.messages.size(), 1u);
  EXPECT_EQ(errors.countText->text, "1");
  errors.messages[0]->OnSelect();
  EXPECT_TRUE(view->detailView->text.ends_with("Second\nwith more"));
  // The filter ignores case: "SEC" keeps "Second" and hides "First".
  view->filter->SetText("SEC");
  EXPECT_TRUE(errors.messages[0]->object->IsActive());
  EXPECT_FALSE(view->kinds[0].messages[0]->object->IsActive());
  view->Hide();
  game->Step();
  EXPECT_TRUE(errors.messages.empty());
}
