/*
 * Feeds small screens written as JSON to the Inspector and compares its findings with what is
 * expected. A case holds the widgets and either a fragment of the message or null for a screen
 * that has to pass. The loop writes the case as a prefab, instantiates, inspects and destroys it
 * before the next one.
 */
#include <gmock/gmock.h>

#include "Support.h"
#include "engine/content/Template.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"
#include "play/Inspector.h"

namespace Vastel {

using InspectorTest = EngineTest;

TEST_F(InspectorTest, FindsEachFlawAndForgivesWhatIsOutOfSight) {
  const std::string small = R"({"name": "a", "at": [0, 0, 60, 50], "Text": {"text": "Much too long"}})";
  // Used in three ways: twice at the same spot the texts collide; in a mask 200 high, a height of
  // 50 at 180 does not fit and is reported; inside a scroll view the same cut is accepted, because
  // the content can be moved.
  const std::string row = R"({"name": "a", "at": [0, 180, 400, 50], "Text": {"text": "Half a row"}})";
  const struct {
    std::string widgets;
    const char* flaw;  // null: none
  } cases[] = {
      {small, "a \"Much too long\" is drawn at"},
      {R"({"at": [200, 0, 60, 50], "Text": {"text": "Much too long", "shrink": false}})", "in a box of 60 x 50"},
      {R"({"at": [900, 0, 400, 50], "Text": {"text": "Over the edge"}})", "px at an edge"},
      {R"({"at": [0, 0, 400, 50], "Text": {"text": "Wave {0}"}})", "was not filled in"},
      {row + "," + row, "runs into"},
      {R"({"at": [0, 0, 200, 90], "Image": {"touchable": true}, "ButtonBase": {}})", "a target of 200 x 90"},
      {R"({"at": [0, 0, 400, 200], "Mask": {}, "children": [)" + row + "]}", "px at an edge"},
      {R"({"at": [0, 0, 400, 200], "Mask": {}, "ScrollView": {}, "children": [{"at": [0, 0, 400, 900], "children": [)" +
           row + "]}]}",
       nullptr},
      {small + R"(, {"at": [0, 0, 0, 0], "anchor": "fill", "Image": {"color": "ink/d6"}})", nullptr},
      {R"({"at": [0, 0, 400, 50], "Text": {"text": "Pale", "color": "violet"}})",
       Inspector::kDraws ? "has a contrast of 1.9" : nullptr},
      {R"({"at": [0, 0, 400, 50], "Text": {"text": "On its rim", "color": "ink", "rim": true, "shadowColor": "paper"}})",
       nullptr},
  };
  (new SceneObject("camera"))->Add<Camera>();
  Inspector inspector;
  for (size_t i = 0; i < std::size(cases); i++) {
    // The index gives each case a path of its own, so none can be served the template of another.
    const std::string path = Fmt("Prefabs/Flaw{0}", i);
    WriteContent(path, R"({"ScreenRoot": {}, "children": [)" + cases[i].widgets + "]}");
    SceneObject* screen = Instantiate(Assets::Template(path));
    const std::vector<std::string> flaws = inspector.Inspect(dataFolder + "/flaw.png");
    // Further flaws beside the expected one are tolerated here, whereas a null case demands an
    // empty list.
    if (cases[i].flaw) EXPECT_THAT(flaws, testing::Contains(testing::HasSubstr(cases[i].flaw))) << cases[i].widgets;
    else EXPECT_THAT(flaws, testing::IsEmpty()) << cases[i].widgets;
    // A screen left alive would still be in view and add its flaws to those of the next case.
    screen->DestroyNow();
  }
}

}  // namespace Vastel
