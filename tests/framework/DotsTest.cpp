#include "Support.h"
#include "framework/Noti.h"
#include "framework/NotiConditions.h"

using namespace Vastel;

class DotsTest : public EngineTest {
 protected:
  DotsTest() { Dots() = {}; }
  ~DotsTest() override { Dots() = links_; }

 private:
  const DotLinks links_ = Dots();
};

TEST_F(DotsTest, DotsFollowTheirConditions) {
  WriteContent("Datas/Dots", R"({"class": "EventNotiRegister", "eventRegisters": [496, 509]})");
  WriteContent("Prefabs/Tab", R"({"children": [
    {"name": "any", "children": [{"name": "notificationGraphic"}], "NotiListener": {"registers": ["Datas/Dots"],
       "conditions": [{"class": "CyberMarketCondition"}, {"class": "PiggyNotiCondition"}]}},
    {"name": "one", "children": [{"name": "noti"}],
     "ANotiListener": {"eventRegisters": 503, "condition": {"class": "PiggyNotiCondition"}}},
    {"name": "several", "children": [{"name": "a"}, {"name": "b"}, {"name": "c"}], "UINotiListeners": {
       "uiNotiListner": [{"noti": "a", "condition": {"class": "CyberMarketCondition"}},
                         {"noti": "b", "condition": {"class": "PiggyNotiCondition"}, "notiRegister": "Datas/Dots"},
                         {"noti": "c", "condition": {"class": "PiggyNotiCondition"}}]}}]})");
  bool full = false;
  Dots().piggy = [&] { return full; };
  SceneObject* tab = Instantiate(Assets::Template("Prefabs/Tab"));
  game->Step();
  auto lit = [&] {
    std::string names;
    for (const char* name : {"notificationGraphic", "noti", "a", "b", "c"})
      if (tab->Find(name)->activeSelf()) names += Fmt("{0} ", name);
    return names;
  };
  EXPECT_EQ(lit(), "");

  full = true;
  tab->SetActive(false);
  EventDispatcher::Instance()->Dispatch(509);
  EXPECT_EQ(lit(), "");
  tab->SetActive(true);
  EXPECT_EQ(lit(), "notificationGraphic noti b ");

  full = false;
  EventDispatcher::Instance()->Dispatch(496);
  EXPECT_EQ(lit(), "noti ");
  EventDispatcher::Instance()->Dispatch(503);
  EXPECT_EQ(lit(), "");
}

TEST_F(DotsTest, TheToolbarsDotsWaitForTheirStepOfTheTutorial) {
  const struct {
    const char* condition;
    DotLinks::Question DotLinks::*reason;
    int firstStep;
  } cases[] = {{"CardTabDotNotiCondition", &DotLinks::teamUpgradeable, 2},
               {"ShopDotNotiCondition", &DotLinks::chestPacks, 2},
               {"TechcoreDotNotiCondition", &DotLinks::techCore, 21}};
  for (const auto& c : cases) {
    WriteContent(Fmt("Datas/{0}", c.condition), Fmt(R"({"class": "{0}"})", c.condition));
    auto* condition = Assets::Get<GameCondition>(Fmt("Datas/{0}", c.condition));
    int step = c.firstStep;
    Dots().tutorialStep = [&] { return step; };
    EXPECT_FALSE(condition->CheckCondition(nullptr)) << c.condition;  // its feature does not answer
    Dots().*c.reason = [] { return true; };
    EXPECT_TRUE(condition->CheckCondition(nullptr)) << c.condition;
    step--;
    EXPECT_FALSE(condition->CheckCondition(nullptr)) << c.condition;
  }
}
