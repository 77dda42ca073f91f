/*
 * Tests the clip player with small clip sets written for the purpose, then checks the timing in
 * the game's own clip files. The helper Player records events and ends as one line of text, so a
 * test can compare what was told, and in which order, with a single string. Time passes only
 * through game->Step, multiplied by the speed of the clip player. The tests of the game's clips
 * play nothing: they load each set and compare the times of its events.
 */
#include "engine/content/Clips.h"

#include "Support.h"

using namespace engine;

namespace {

// One object that plays the clips below and writes down what it is told.
struct Player {
  // Has to stay the first member: members are initialized in the order of their declaration, and
  // the next two are added to this object.
  SceneObject* object = new SceneObject("player");
  Figure* figure = object->Add<Figure>();
  ClipPlayer* clips = object->Add<ClipPlayer>();
  std::string told;
  Player() {
    clips->clips = Assets::Get<ClipSet>("Datas/Test");
    // The callbacks keep a pointer to this Player, so it must not be copied or moved while its
    // clips can still tell something.
    clips->onEvent.Add(
        Callback<Name, Name>([this](Name clip, Name event) { told += clip.str() + ":" + event.str() + " "; }));
    clips->onEnd.Add(Callback<Name>([this](Name clip) { told += clip.str() + ":over "; }));
  }
  // Hands the text over and empties it, so a second call returns just what came since.
  std::string Told() { return std::exchange(told, ""); }
};

}  // namespace

class ClipsTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    // The events of "attack" are listed out of order on purpose. The set also overrides the
    // parent's "attack" of length 9 and inherits "idle", which it doesn't define itself.
    WriteContent("Datas/Test", R"({"class": "ClipSet", "parent": "Datas/Parent", "clips": [
      {"name": "attack", "length": 0.5, "events": [{"at": 0.5, "name": "end"}, {"at": 0.25, "name": "attack"}],
       "tracks": [{"part": "Arm", "turn": [[0, 0], [0.5, 10]], "even": true}, {"part": "Whole", "scale": [[0, 2, 1]]}]},
      {"name": "loop", "length": 0.2, "events": [{"at": 0, "name": "a"}, {"at": 0.15, "name": "b"}],
       "tracks": [{"part": "Head", "move": [[0, 0, 0], [0.1, 0, 4], [0.2, 0, 0]]}]}]})");
    WriteContent("Datas/Parent", R"({"class": "ClipSet", "clips": [
      {"name": "attack", "length": 9}, {"name": "idle", "length": 1}]})");
  }
};

TEST_F(ClipsTest, EventsComeInOrder) {
  struct {
    const char* name;
    std::function<void(ClipPlayer&)> play;
    std::vector<float> frames;
    const char* told;
    const char* current;
  } cases[] = {
      {"once", [](auto& p) { p.Play("attack"); }, {0.1f, 0.1f, 0.1f}, "attack:attack ", "attack"},
      {"over",
       [](auto& p) { p.Play("attack"); },
       {0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f},
       "attack:attack attack:end attack:over ",
       ""},
      {"a long frame passes several",
       [](auto& p) {
         // The frame covers 0.1 * 10 = 1 s of clip time, twice the length of the clip, yet each
         // event must be told once and in order.
         p.speed = 10;
         p.Play("attack");
       },
       {0.1f},
       "attack:attack attack:end attack:over ",
       ""},
      {"on every round",
       [](auto& p) {
         // Half a second of a loop of 0.2 s: a at 0, b at 0.15, a at 0.2, b at 0.35 and a at 0.4.
         // The next b would come at 0.55.
         p.speed = 5;
         p.Play("loop", true);
       },
       {0.1f},
       "loop:a loop:b loop:a loop:b loop:a ",
       "loop"},
      {"replaced",
       [](auto& p) {
         // Replaced before any time has passed, so "attack" tells nothing, not even that it is
         // over.
         p.Play("attack");
         p.Play("idle", true);
       },
       {0.1f, 0.1f, 0.1f, 0.1f},
       "",
       "idle"},
      {"queued at the end",
       [](auto& p) {
         p.Play("attack");
         p.Queue("idle");
         // The frame covers 0.6 s, so "attack" ends at 0.5 and "idle" starts within the same
         // frame.
         p.speed = 6;
       },
       {0.1f},
       "attack:attack attack:end attack:over ",
       "idle"},
      {"queued after a delay, drops the rest",
       [](auto& p) {
         p.Play("attack");
         // At 0.3 the event at 0.25 has been told. The end at 0.5 is dropped, and a clip cut off
         // in this way doesn't report that it is over.
         p.Queue("idle", false, 0.3f);
         p.speed = 6;
       },
       {0.1f},
       "attack:attack ",
       "idle"},
      {"queued long after the end",
       [](auto& p) {
         p.Play("attack");
         // After 0.6 s "attack" has been over since 0.5 and "idle" isn't due until 0.7, so no clip
         // is current.
         p.Queue("idle", false, 0.7f);
         p.speed = 6;
       },
       {0.1f},
       "attack:attack attack:end attack:over ",
       ""},
      {"queued behind a loop, from its start",
       [](auto& p) {
         p.Play("loop", true);
         // The loop gives way at 0.3, after a, b and a. The remaining 0.3 s count from the start
         // of "attack" and so pass its event at 0.25.
         p.Queue("attack", false, 0.3f);
         p.speed = 6;
       },
       {0.1f},
       "loop:a loop:b loop:a attack:attack ",
       "attack"},
      {"queued behind this round of a loop",
       [](auto& p) {
         p.Play("loop", true);
         // Without a delay the queued clip waits for the end of the running round at 0.2, so b is
         // still told and no third event follows.
         p.Queue("idle");
       },
       {0.1f, 0.1f, 0.1f},
       "loop:a loop:b ",
       "idle"},
      {"queued on nothing", [](auto& p) { p.Queue("attack", false, 3); }, {0.1f}, "", "attack"},
      {"inactive",
       [](auto& p) {
         p.Play("attack");
         p.object->SetActive(false);
       },
       {0.1f, 0.1f, 0.1f},
       "",
       ""},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    Player player;
    game->Step(0);
    c.play(*player.clips);
    for (float seconds : c.frames) game->Step(seconds);
    EXPECT_EQ(player.Told(), c.told);
    EXPECT_EQ(player.clips->Current().str(), c.current);
    // The listeners point into this Player, so the object has to go before the Player does.
    player.object->DestroyNow();
  }
}

TEST_F(ClipsTest, AListenerMayChangeEverything) {
  struct {
    const char* name;
    std::function<void(ClipPlayer&)> react;  // to the event "attack"; the same frame also passes "end"
    const char* current;
  } cases[] = {
      {"another clip", [](auto& p) { p.Play("loop", true); }, "loop"},
      {"the same clip again", [](auto& p) { p.Play("attack"); }, "attack"},
      {"recycled",
       [](auto& p) {
         p.object->SetActive(false);
         p.object->EndLife();
       },
       ""},
      {"destroyed", [](auto& p) { p.object->DestroyNow(); }, ""},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    Player player;
    // Becomes empty when the object is destroyed. player.clips would then be a dangling pointer,
    // which is why the checks below ask this first.
    Ref<SceneObject> object = player.object;
    player.clips->onEvent.Add(Callback<Name, Name>([&](Name, Name) { c.react(*player.clips); }));
    game->Step(0);
    player.clips->speed = 10;
    player.clips->Play("attack");
    game->Step(0.1f);
    // Whatever the listener does, the rest of the frame is dropped: "end" isn't told, not even
    // when the same clip starts again. The recording listener was added first and so notes the
    // event before the reaction.
    EXPECT_EQ(player.Told(), "attack:attack ");
    EXPECT_EQ(object ? player.clips->Current().str() : "", c.current);
    if (object) object->DestroyNow();
  }
}

TEST_F(ClipsTest, PosesTheFigure) {
  Player player;
  player.clips->Play("attack");
  game->Step(0);
  game->Step(0.1f);
  // An even track runs in a straight line: 0.1 of 0.5 s is a fifth of the turn of 10.
  EXPECT_NEAR(player.figure->parts[Figure::Arm].rotation, 2, 1e-4);
  EXPECT_EQ(player.figure->parts[Figure::Whole].scale, (Vec2{2, 1}));
  for (int i = 0; i < 9; i++) game->Step(0.1f);
  EXPECT_NEAR(player.figure->parts[Figure::Arm].rotation, 10, 1e-4) << "a finished clip keeps its last pose";

  // Starts the clip 0.05 s in, halfway between the keys at 0 and 0.1, so the head stands at 2 of 4
  // as soon as Play returns. The arm has no track in this clip and must go back to 0.
  player.clips->phase = 0.05f;
  player.clips->Play("loop", true);
  EXPECT_EQ(player.figure->parts[Figure::Arm].rotation, 0);
  EXPECT_NEAR(player.figure->parts[Figure::Head].position.y, 2, 1e-4) << "eased: half way at half of the time";
  player.clips->Stop();
  EXPECT_EQ(player.figure->parts[Figure::Head].position.y, 0);
}

TEST_F(ClipsTest, FaultyContentIsMendedAndNamed) {
  // Messages have to be announced before the content that causes them is loaded.
  Expect("Datas/Bad: clip \"late\" has an event outside of its length");
  Expect("Datas/Bad: clip \"empty\" needs a length");
  Expect("there is no clip \"dance\" in Datas/Bad");
  WriteContent("Datas/Bad", R"({"class": "ClipSet", "clips": [
    {"name": "late", "length": 0.1, "events": [{"at": 2, "name": "end"}]}, {"name": "empty", "length": 0}]})");
  Player player;
  player.clips->clips = Assets::Get<ClipSet>("Datas/Bad");
  player.clips->Play("late");
  // An unknown clip leaves the running one alone. "late" goes on, and its event at 2 is told at
  // the end of its 0.1 s instead of being lost.
  player.clips->Play("dance");
  game->Step(0.1f);
  game->Step(0.1f);
  EXPECT_EQ(player.Told(), "late:end late:over ");
}

// ---- The clips of the game. Fights are driven by their events, so a wrong time silently drops shots.

namespace {

float TimeOf(const Clip& clip, const char* event) {
  for (const ClipEvent& e : clip.events)
    if (e.name == event) return e.at;
  // Negative because 0 is a valid time. Callers therefore test for >= 0.
  return -1;
}

constexpr float kSlowest = 0.8f;  // speed of the clips of a unit with few attacks per second
constexpr float kRelease = 4;     // seconds after which an attack without an end is given up

// What is wrong with the clips of a fighter, a line for each.
std::string FaultsOf(const ClipSet& set) {
  std::string faults;
  auto closing = [&](const char* name) {
    const Clip* clip = set.Find(name);
    return clip && TimeOf(*clip, "end") >= 0;
  };
  for (const Clip& clip : set.clips) {
    auto fault = [&](const char* what) { faults += set.path + " " + clip.name.str() + " " + what + "\n"; };
    float attack = TimeOf(clip, "attack"), ability = TimeOf(clip, "ability"), end = TimeOf(clip, "end");
    // A missing end is -1, so this one comparison catches both a clip without an end and one that
    // ends too early.
    if (attack >= 0 && end <= attack) fault("needs an end after its attack");
    if (ability >= 0 && end >= 0 && end <= ability) fault("ends before its ability");
    // An ability may leave its clip open, as a lasting skill does, if the same set has a closing
    // clip with an end.
    if (ability >= 0 && end < 0 && !closing("closeAnim") && !closing("close_")) fault("has no clip that ends it");
    // At a speed of 0.8 an end at 3.2 s or later takes 4 s or more, and the attack would be given
    // up before it.
    if (end / kSlowest >= kRelease) fault("ends too late");
  }
  return faults;
}

}  // namespace

class GameClipsTest : public EngineTest {};

TEST_F(GameClipsTest, EveryAttackEndsInTime) {
  std::vector<std::string> files = Assets::List("Datas/Clips");
  // Guards against an empty list, with which the loop below would pass without checking anything.
  ASSERT_GE(files.size(), 15u);
  for (const std::string& path : files) {
    ClipSet* set = Assets::Get<ClipSet>(path);
    ASSERT_TRUE(set) << path;
    EXPECT_EQ(FaultsOf(*set), "");
  }
}

// What follows an event takes its time, and the clip must not end before.
TEST_F(GameClipsTest, ClipsOutlastWhatTheyStart) {
  constexpr float kFoe = 1.25f, kUnit = 1;  // speeds at which the clips play
  struct {
    const char* set;
    const char* clip;
    const char* event;
    float seconds;  // of what starts at the event
    float speed;
  } cases[] = {
      {"U02", "attack", "attack", 0.3f, kUnit},       {"Unit", "attack", "attack", 0.15f, kUnit},
      {"U12", "skill", "ability", 0.65f, kUnit},      {"U18", "skill", "ability", 0.5f, kUnit},
      {"U22", "skill", "ability", 0.55f, kUnit},      {"U13", "skill", "ability", 1.5f, kFoe},
      {"U30Drone", "attack", "attack", 0.45f, kUnit}, {"Foe", "skill", "ability", 0.2f, kFoe},
      {"E04", "skill", "ability", 0.4f, kFoe},        {"E_7_3", "attack", "attack", 0.3f, kFoe},
      {"M3E12", "attack", "attack", 0.6f, kFoe},      {"B04", "skill", "ability", 2, kFoe},
      {"B05", "skill", "ability", 2, kFoe},
  };
  for (auto& c : cases) {
    const Clip* clip = Assets::Get<ClipSet>(std::string("Datas/Clips/") + c.set)->Find(c.clip);
    ASSERT_TRUE(clip) << c.set;
    // Division by the speed turns clip time into game time. For B05, 2 s with the margin of 5
    // percent are 2.1 s, so at speed 1.25 its clip needs 2.625 s between the ability and the end.
    float lasts = (TimeOf(*clip, "end") - TimeOf(*clip, c.event)) / c.speed;
    EXPECT_GE(lasts, c.seconds * 1.05f) << c.set << " " << c.clip << ": waits are a frame late now and then";
  }
}

// Names of events that only one type waits for.
TEST_F(GameClipsTest, SpecialEventsAreThere) {
  const char* cases[][3] = {{"Chest", "shakeStrong", "white"}, {"E04", "attack", "open fx"},
                            {"E_5_8", "jump", "jump"},         {"Boss", "call", "call"},
                            {"Boss", "shot", "shot"},          {"Boss", "change", "change"}};
  // An event that is absent gives -1 and fails, while one at the very start of the clip counts as
  // present.
  for (auto& [set, clip, event] : cases)
    EXPECT_GE(TimeOf(*Assets::Get<ClipSet>(std::string("Datas/Clips/") + set)->Find(clip), event), 0) << set << clip;
}
