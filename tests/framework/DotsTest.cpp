/*
 * Checks notification dots, objects that are shown while a condition holds. A dot is worked out
 * anew when an event it is registered for is dispatched, or when its object is switched on. Events
 * come as plain numbers or as a typed PowerChange, whose condition can compare the values that
 * were sent.
 */
#include "Support.h"
#include "engine/content/Fields.h"
#include "framework/core/EventKey.h"
#include "framework/spare/Dots.h"

using namespace Vastel;

namespace {
// What FullCondition answers. Changing it tells nobody, so the dots keep their state until
// something makes them look again.
bool full = false;
}
// The second argument is an expression that has to be read at each check, since full changes while
// the dots exist.
DOT_CONDITION(NeverCondition, false)
DOT_CONDITION(FullCondition, full)

using PowerChange = EventKey::EventChangePower;
struct PowerRegister : NotiRegisterOn<PowerChange> {};
struct StrongerCondition : GameConditionOn<PowerChange> {
  bool CheckCondition(PowerChange* change) override { return change->NewPower > change->OldPower; }
};
struct PowerDot : NotiListenerOn<PowerChange> {
  Ref<PowerRegister> channel;
  Ref<StrongerCondition> stronger;
  std::vector<Ref<NotiRegisterOn<PowerChange>>> GetRegisters() override { return {channel}; }
  // The empty entry is there on purpose: a missing condition must be passed over without failing
  // and without lighting the dot.
  std::vector<Ref<GameConditionOn<PowerChange>>> GetConditions() override { return {nullptr, stronger}; }
};
// Makes the classes and the listed fields known to the content system, so that the JSON below can
// name them.
FIELDS(PowerRegister, DataAsset)
FIELDS(StrongerCondition, GameCondition)
FIELDS(PowerDot, Component, notificationGraphic, channel, stronger)

class DotsTest : public EngineTest {};

TEST_F(DotsTest, DotsFollowTheirConditions) {
  // One asset that both "any" and the dot "b" refer to, so either of its two events reaches both.
  WriteContent("Datas/Dots", R"({"class": "EventNotiRegister", "eventRegisters": [496, 509]})");
  WriteContent("Prefabs/Tab", R"({"children": [
    {"name": "any", "children": [{"name": "notificationGraphic"}], "NotiListener": {"registers": ["Datas/Dots"],
       "conditions": [{"class": "NeverCondition"}, {"class": "FullCondition"}]}},
    {"name": "one", "children": [{"name": "noti"}],
     "ANotiListener": {"eventRegisters": 503, "condition": {"class": "FullCondition"}}},
    {"name": "several", "children": [{"name": "a"}, {"name": "b"}, {"name": "c"}], "UINotiListeners": {
       "uiNotiListner": [{"noti": "a", "condition": {"class": "NeverCondition"}},
                         {"noti": "b", "condition": {"class": "FullCondition"}, "notiRegister": "Datas/Dots"},
                         {"noti": "c", "condition": {"class": "FullCondition"}}]}}]})");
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
  // The tab is off, so the event lights nothing. Switching the tab on then brings the dots up to
  // date without a new event.
  EventDispatcher::Instance()->Dispatch(509);
  EXPECT_EQ(lit(), "");
  tab->SetActive(true);
  // "c" stays dark although its condition holds, as it has no notiRegister. The condition of "a"
  // is never true.
  EXPECT_EQ(lit(), "notificationGraphic noti b ");

  full = false;
  // Reaches only those registered through Datas/Dots. "noti" listens to 503 alone, so it stays
  // lit, though full is already false, until that event comes.
  EventDispatcher::Instance()->Dispatch(496);
  EXPECT_EQ(lit(), "noti ");
  EventDispatcher::Instance()->Dispatch(503);
  EXPECT_EQ(lit(), "");
}

TEST_F(DotsTest, DotsCanLookAtWhatWasSent) {
  WriteContent("Prefabs/Power", R"({"children": [{"name": "notificationGraphic", "active": false}],
    "PowerDot": {"channel": {"class": "PowerRegister"}, "stronger": {"class": "StrongerCondition"}}})");
  auto* dot = Instantiate(Assets::Template<PowerDot>("Prefabs/Power"));
  game->Step();
  // The rise from 10 to 25 lights the dot, and the fall back to 10 must put it out again.
  for (auto [before, after] : {std::pair{10, 25}, {25, 10}}) {
    EventDispatcher::Instance()->Dispatch(PowerChange{before, after});
    EXPECT_EQ(dot->notificationGraphic->activeSelf(), after > before);
  }
}
