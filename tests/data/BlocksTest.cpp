// What the features of this room read from the save and write into it.
#include "DataTest.h"
#include "battle/flow/SaveSquadData.h"
#include "data/Almanac.h"
#include "data/Features.h"
#include "data/GameConfig.h"
#include "data/JsonKey.h"
#include "data/TutorialRS.h"

using namespace Vastel;

namespace {

// Counts the calls of ResetOnOverDay, which is how the test sees that CheckReset did more than
// return true.
class Weekly : public Data {
 public:
  int resets = 0;
  void ResetOnOverDay() override { resets++; }
  void LoadFJson(const Json&) override {}
  Json Save2Json() override { return {}; }
};

}  // namespace

TEST_F(DataTest, FeaturesStartAnewAfterTheirCalendarDays) {
  struct Case {
    int year, day, length;  // stored, and the period
    int64_t today;          // seconds since 1970
    bool resets;
  };
  // 2024 begins 19723 days after the start of 1970, and 2025 follows 366 days later, as 2024 is a
  // leap year. Stored days count from 1: with day 10 and a period of 7, k2024 + 15 days is day 16,
  // only six days on, and k2024 + 16 days is day 17, when the period is over.
  constexpr int64_t kDay = 86400, k2024 = 19723 * kDay, k2025 = 20089 * kDay;
  const Case cases[] = {
      {2023, 365, 1, k2024, true},
      {2024, 366, 1, k2025, true},  // the last day of a leap year and the first of the next
      {2024, 366, 1, k2025 - 1, false},
      {2024, 10, 7, k2024 + 15 * kDay, false},
      {2024, 10, 7, k2024 + 16 * kDay, true},
      {0, 0, 30, k2024, true},
      {2147483647, 2147483647, 30, k2024, false},
  };
  const auto setTime = [this](int64_t seconds) {
    clock->now = seconds;
    RM::Instance()->RealTime = DateTime::FromSeconds(seconds);
  };
  for (const Case& c : cases) {
    Weekly weekly;
    setTime(c.today);
    GameRS::Ins()->Almanac->LoadFJson({});
    DayStamp since{c.year, c.day};
    EXPECT_EQ(weekly.CheckReset(since, c.length), c.resets) << c.year << " " << c.day;
    EXPECT_EQ(weekly.resets, c.resets);
    // Uses the same `since` one period later. The stamp of the year 2147483647 must not outlive
    // the first check, or this one would still wait for it.
    setTime(c.today + c.length * kDay);
    EXPECT_TRUE(weekly.CheckReset(since, c.length)) << "a day in the future holds up no later period";
  }
}

// A wrong clock may have begun a week that overlaps the right one.
TEST_F(DataTest, TheClockGoesBackToTheWeekThatItLeft) {
  constexpr int kWrong = 739465, kRight = 739464;
  Almanac almanac;
  almanac.Keep("weekly", {kWrong, "wrong"});
  almanac.Keep("weekly", {kRight, "right"});
  // The window runs from 739459 to 739465, so kWrong lies on its upper end, and yet the week kept
  // under 739464 has to come back.
  const auto week = almanac.Recall("weekly", kRight - 5, kRight + 1);
  ASSERT_TRUE(week);
  EXPECT_EQ(week->state, "right");
  EXPECT_FALSE(almanac.Recall("weekly", kRight, kRight)) << "it is back";
}

TEST_F(DataTest, ReadsValuesOfAnyKind) {
  Json node = Json::parse(R"({"n":3,"t":true,"text":"x","ticks":638515548000000000,"float":6.38515548E+17,
                              "big":99999999999,"null":null,"list":[5,"x"]})");
  // The type of the default picks the reading, and a value that doesn't fit gives the default:
  // `text` read as a number is 7, `n` read as a text is "y". A number too big for an int stops at
  // its maximum.
  EXPECT_EQ(JK::Get(node, "n", 1), 3);
  EXPECT_EQ(JK::Get(node, "t", 0), 1);
  EXPECT_EQ(JK::Get(node, "text", 7), 7);
  EXPECT_EQ(JK::Get(node, "none", 7), 7);
  EXPECT_EQ(JK::Get(node, "null", 7), 7);
  EXPECT_EQ(JK::Get(node, "big", 0), 2147483647);
  EXPECT_EQ(JK::GetLong(node, "ticks", 0), 638515548000000000);
  // Comes through a double unharmed: doubles of this size lie 128 apart, and the value is a
  // multiple of 2048.
  EXPECT_EQ(JK::GetLong(node, "float", 0), 638515548000000000);
  EXPECT_TRUE(JK::Get(node, "n", false));
  EXPECT_EQ(JK::Get(node, "text", "y"), "x");
  EXPECT_EQ(JK::Get(node, "n", "y"), "y");
  EXPECT_EQ(JK::At(JK::List(node, "list"), 0, 1), 5);
  // Index 1 holds a text and index 2 lies past the end; both give the default.
  EXPECT_EQ(JK::At(JK::List(node, "list"), 1, 1), 1);
  EXPECT_EQ(JK::At(JK::List(node, "list"), 2, 1), 1);
  EXPECT_TRUE(JK::Get(node, "list").is_null());

  for (const char* present : {"[]", "0", R"({"a":1})", "\"x\""})
    EXPECT_TRUE(JK::Exist(Json::parse(present))) << present;
  for (const char* absent : {"null", "{}", "\"\""}) EXPECT_FALSE(JK::Exist(Json::parse(absent))) << absent;
}

TEST_F(DataTest, TutorialsOpenWhatOldPlayersHad) {
  // Without `stp` the step follows from the plays: 1 gives 20 and 3 gives 35. Steps are held
  // between 1 and 100 and plays at 10000 at most, and values of the wrong kind read as missing.
  struct Case {
    const char* saved;
    int step, plays;
    std::string flags;  // chest, card information, tech core, quick claim
  };
  const Case cases[] = {
      {R"({"ct":3})", 35, 3, "1110"},
      {R"({"ct":1})", 20, 1, "1100"},
      {R"({"ct":7,"stp":1})", 100, 7, "1111"},
      {R"({"ct":7,"stp":20})", 20, 7, "0000"},  // whose battles were interrupted
      {R"({"ct":7,"stp":45})", 45, 7, "0000"},
      {R"({"ct":20000,"stp":45})", 45, 10000, "0000"},
      {R"({"stp":45,"p3":0,"pgr":{"p5":1}})", 45, 0, "0001"},
      {R"({"stp":45,"p3":0,"pgr":{"p5":2}})", 45, 0, "0000"},
      {R"({"ct":"many","stp":{},"pgr":7})", 1, 0, "0000"},
      {R"({"stp":0})", 1, 0, "0000"},
      {R"({"stp":999})", 100, 0, "0000"},
      {"null", 1, 0, "0000"},
  };
  TutorialRS* tut = GameRS::Ins()->Tut;
  // One object takes all cases in turn, so a load has to clear what the one before left: "null"
  // comes right after step 100 and has to give step 1.
  for (const Case& c : cases) {
    tut->LoadFJson(Json::parse(c.saved));
    Json written = tut->Save2Json();
    EXPECT_EQ(written["stp"], c.step) << c.saved;
    EXPECT_EQ(written["ct"], c.plays) << c.saved;
    std::string flags;
    for (bool flag : {JK::Get(written, "cst", false), JK::Get(written, "c", false), JK::Get(written, "tce", false),
                      JK::Get(written, "p3", false)})
      flags += flag ? '1' : '0';
    EXPECT_EQ(flags, c.flags) << c.saved;
  }
}

TEST_F(DataTest, TheTutorialRecordComesBackAsItWas) {
  TutorialRS* tut = GameRS::Ins()->Tut;
  tut->LoadFJson(nullptr);
  // Compared as text, so the order of the keys counts as well as the values.
  EXPECT_EQ(tut->Save2Json().dump(),
            R"({"ct":0,"r":false,"p1":false,"cst":0,"c":0,"p3":0,"q1":1,"q2":1,"stp":1,"pgr":{}})");

  const char* full =
      R"({"ito":1,"i2":true,"tce":true,"ct":9,"r":true,"p1":true,"cst":1,"c":1,"p3":1,"q1":1,"q2":1,"stp":100,)"
      R"("pgr":{"p1":1,"p8":1,"ww":1,"tce":1,"cst":1,"c":1}})";
  tut->LoadFJson(Json::parse(full));
  EXPECT_EQ(tut->Save2Json().dump(), full);
  EXPECT_EQ(Use().preferences->GetInt("repn"), 0);
  // No save comes between this load and the check, so loading alone has to set the preference.
  tut->LoadFJson(Json::parse(R"({"ct":0})"));
  EXPECT_EQ(Use().preferences->GetInt("repn"), 1);
}

TEST_F(DataTest, ASavedRunComesBackAsItWas) {
  const char* run = R"({"st":true,"i":{"p1":3,"p2":2,"p3":1,"p4":2},"c":{"p1":100,"p2":101,"p3":0},)"
                    R"("u":{"c1":4,"cn":17,"i1":[{"i":0,"r":2,"i1":3,"i2":4}],"h1":[{"i":6,"r":0,"c":1}]},)"
                    R"("ab":{"p1":[5,7],"p2":[1,3],"p3":true,"q3":true,"q4":false,"q5":true},"n":[40,1]})";
  SaveSquadData* saved = GameRS::Ins()->SaveSquad;
  for (int times = 0; times < 2; times++) saved->LoadFJson(Json::parse(run));  // the second adds nothing
  EXPECT_TRUE(saved->Applyale);
  EXPECT_EQ(saved->Save2Json().dump(), run);

  // An empty `u` gives the starting values, 3 slots and 5 crystals, while no `u` at all gives 0
  // slots.
  saved->LoadFJson(Json::parse(R"({"st":true,"u":{}})"));
  EXPECT_EQ(saved->unit.maxSlot, 3);
  EXPECT_EQ(saved->unit.crystal, 5);
  saved->LoadFJson(Json::parse(R"({"st":true})"));
  EXPECT_EQ(saved->unit.maxSlot, 0);
  EXPECT_EQ(saved->info.currentZone, 0);

  saved->LoadFJson(Json::parse(R"({"st":true,"u":{"i1":[{"i":0,"i1":11},{"i":0,"i2":-1},{"i":0,"r":9},{"i":500},7],
                                   "h1":[{"i":0,"c":-2}]},"ab":{"p1":[1,2],"p2":[3]}})"));
  EXPECT_EQ(saved->unit.usingTeam.size(), 1u);  // a 7 reads as a unit without values
  EXPECT_TRUE(saved->unit.teamTray.empty());
  // `p1` has two entries and `p2` only one, so the missing stack is filled with 0.
  EXPECT_EQ(saved->tactic.stack, (std::vector{3, 0}));

  saved->ClearSave();
  EXPECT_EQ(saved->Save2Json().dump(), "{}");
}

TEST_F(DataTest, OnlyRunsOfOlderVersionsAreDropped) {
  struct Case {
    bool hasRun;
    const char* config;
    bool runStays;
    int marker;
  };
  // The load of the config is what drops a run. With no config, a saved run stays and the marker
  // is written as 0, so the next load is the first case and drops it.
  const Case cases[] = {
      {true, R"({"1300":0})", false, 1},
      {true, R"({"1300":1})", true, 1},
      {true, "null", true, 0},
      {false, "null", false, 1},  // a new player has nothing to drop at the next start
  };
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  GameConfig* config = RM::Instance()->Config;
  for (const Case& c : cases) {
    run->Saved = c.hasRun;
    config->LoadFJson(Json::parse(c.config));
    EXPECT_EQ(run->Saved, c.runStays) << c.config;
    EXPECT_EQ(config->Save2Json()["1300"], c.marker) << c.config;
  }
}

TEST_F(DataTest, EveryFeatureHasItsBlockAndReadsWhatItWrote) {
  for (const Block& block : Block::InWriteOrder()) ASSERT_TRUE(block.Owner()) << block.feature;

  auto loadAndSave = [] {
    SaveLoad::Instance()->Load();
    SaveNow();
    return Json::parse(SaveLoad::LoadStringLocalData());
  };
  loadAndSave();  // a new player's; the next start is the first that finds every block
  // Declarators run from left to right, so `second` is the save made by loading what `first`
  // wrote.
  const Json first = loadAndSave(), second = loadAndSave();
  for (auto& [key, part] : first.items())  // a welcome mission counts the starts
    EXPECT_TRUE(second[key] == part || key == "w2te") << key << ": " << part << " became " << second[key];

  // A block may also hold those of other classes, as the shop's does.
  const std::string text = second.dump();
  for (const TypeInfo* type : TypeInfo::All()) {
    const std::string file = std::string("Datas/") + type->name;
    Data* feature = Assets::Exists(file) ? Assets::Get<Data>(file) : nullptr;
    if (!feature || file == "Datas/CardPackData") continue;  // the card shop lies in the preferences
    // The feature's own text has to stand somewhere in the save, at whatever depth; this works
    // because both are dumped in the same compact form.
    EXPECT_NE(text.find(feature->Save2Json().dump()), text.npos) << file << " is never saved";
  }
}
