/*
 * Plays the login scene against an in-memory server, account service and network switch, and
 * checks which save wins: the device's, the account's or neither. A test taps buttons by name,
 * lets game time pass so that queued answers arrive, then compares the device's save with the text
 * the server holds. Restart destroys the game and builds a new one over the same fakes, so files,
 * cloud save and account carry over while the game's state in memory does not. Progress is tracked
 * by NumberPlayTime, which appears as td.ct in the saved JSON. The final test swaps the fakes for
 * a separate server process and runs in real time.
 */
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "../data/DataTest.h"
#include "BackendProcess.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/Purchase.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "engine/platform/Transfer.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"
#include "home/settings/SettingPopup.h"
#include "online/GameLogin.h"
#include "online/GameURL.h"
#include "online/PSave.h"
#include "online/RemoteSystem.h"
#include "progression/profile/ProfileData.h"

using namespace Vastel;

namespace {

// The game's server in memory. It answers in the order in which a test lets it.
class FakeServer : public Http {
 public:
  // Kept by value with both callbacks, so a request can be answered long after the call that made
  // it has returned.
  struct Request {
    std::string path;
    Fields form;
    Callback<std::string> done, failed;
    std::string Field(const std::string& name) const {
      for (auto& [key, value] : form)
        if (key == name) return value;
      return "(none)";
    }
  };
  // What the account has on the server. The default "{}" counts as no save at all, and a
  // successful upload overwrites it.
  std::string cloudSave = "{}";
  std::vector<Request> log, held;
  // Looked at when a request comes in. Clearing it later doesn't release what already waits in
  // held.
  std::string hold;    // requests to this path wait
  std::string broken;  // and these fail

  void Get(const std::string& url, Callback<std::string> done, Callback<std::string> failed) override {
    Take({Path(url), {}, done, failed});
  }
  void Post(const std::string& url, const Fields& form, Callback<std::string> done,
            Callback<std::string> failed) override {
    Take({Path(url), form, done, failed});
  }
  // Queues the reply instead of calling back at once, so a test must let the game play before it
  // sees an effect. The path is compared with broken only when the queued reply runs: whoever sets
  // broken has to play on before clearing it again. A broken upload fails before cloudSave is
  // touched.
  void Answer(const Request& request) {
    World::Queue([this, request] {
      if (request.path == broken) return request.failed("");
      if (request.path == "/time.php") return request.done(R"({"t":1700000000})");
      if (request.path == GameURL::UploadData) cloudSave = request.Field("data");
      request.done(request.path == GameURL::DownloadData ? cloudSave : "{}");
    });
  }
  // Needs at least one waiting request. The request may be erased right away because Answer has
  // copied it into its queued reply.
  void ReleaseOldest() {
    Answer(held.front());
    held.erase(held.begin());
  }
  int Count(const std::string& path) const {
    return static_cast<int>(std::count_if(log.begin(), log.end(), [&](auto& r) { return r.path == path; }));
  }
  // The calls about the player since the last time that this was asked.
  std::string Calls() {
    // Gives the last part of each path followed by a blank, in order of arrival, so expected lists
    // end with a blank too. Reading empties the log, so the next call reports only newer requests.
    std::string calls;
    for (const Request& request : std::exchange(log, {}))
      if (!request.path.starts_with("/standin")) calls += request.path.substr(request.path.rfind('/') + 1) + " ";
    return calls;
  }

 private:
  static std::string Path(const std::string& url) { return url.substr(url.find("/", url.find("//") + 2)); }
  // Logs before deciding, so a held request counts in Count and Calls as well, although nobody has
  // answered it yet.
  void Take(Request request) {
    log.push_back(request);
    if (request.path == hold) held.push_back(request);
    else Answer(request);
  }
};

// The device's account service. available decides whether sign-in can begin at all, accepts
// whether the player gets through.
class PlayerAccount : public GamesSignIn {
 public:
  bool available = true, accepts = true, signedIn = false;
  bool SetUp() override { return available; }
  void Authenticate(Callback<bool> done) override {
    // The answer comes later, as from a real service, and signedIn changes at that same moment,
    // not when sign-in is asked for.
    World::Queue([this, done] { done(signedIn = accepts); });
  }
  bool SignedIn() override { return signedIn; }
  void SignOut() override { signedIn = false; }
  std::string PlayerId() override { return "player-7"; }
};

// A save that is clearly not this device's: no battles, 777 of item 1, and an 18-digit number that
// shows whether large integers survive the trip.
constexpr const char* kOther = R"({"td":{"ct":0},"ivt":{"its":[{"i":1,"a":777}]},"dlc":{"kct":638515008000000000}})";

}  // namespace

class LoginTest : public EngineTest {
 protected:
  void SetUp() override {
    // Set before the base class starts the game, so that a start finds the address in place. The
    // host's name doesn't matter here, since FakeServer cuts it off.
    setenv("IRONVALE_BACKENDBASEURL", "http://server", 1);
    EngineTest::SetUp();
    Begin();
  }
  // The fakes go in before scene 1 is loaded, so the very first requests of the login already
  // reach them. The half second lets a sign-in that needs no tap run its course.
  void Begin() {
    Use().http = server;
    Use().games = account;
    Use().network = network;
    World::LoadNow(1);
    game->Play(0.5f);
  }
  // The next start of the game on the same device.
  void Restart() {
    // Destroyed first on purpose: assigning the new game directly would build it while the old one
    // still lived, with both working on the same files.
    game.reset();
    game = std::make_unique<Game>(options);
    Use().clock = clock;
    Use().random = random;
    // A fresh start has to sign in again. The accounts and saves on the fakes stay as they were.
    account->signedIn = false;
    Begin();
  }
  bool AtHome() { return game->PlayUntil(IsHomePastTheIntro, 5); }
  // For a device without a save: the first button brings up a warning, the second confirms it. The
  // two seconds at the end outlast the loading cover, which swallows taps. A failing ASSERT leaves
  // only this helper, and the calling test runs on.
  void PlayAsGuest() {
    game->Tap("signinGuest");
    game->Tap("confirmSignGuest");
    ASSERT_TRUE(AtHome());
    game->Play(2);
  }
  bool AsksWhichSave() { return GameLogin::Instance()->loginMessage->object->IsActive(); }
  std::string LocalSave() { return SaveLoad::LoadStringLocalData(); }
  // An account's newest save never reaches the server.
  void PlayWithoutUpload() {
    game->Tap("loginButton");
    ASSERT_TRUE(AtHome());
    // This first save does arrive, so the server ends up with an older state of the same game.
    SaveLoad::Instance()->Save();
    game->Play(0.5f);
    // From here uploads fail. The device then holds a save with 3 battles that the server lacks,
    // and the half second after Save lets the failure arrive before broken is cleared.
    server->broken = GameURL::UploadData;
    GameRS::Ins()->Tut->NumberPlayTime = 3;
    SaveLoad::Instance()->Save();
    game->Play(0.5f);
    server->broken = "";
  }

  std::shared_ptr<FakeServer> server = std::make_shared<FakeServer>();
  std::shared_ptr<SwitchedNetwork> network = std::make_shared<SwitchedNetwork>();
  std::shared_ptr<PlayerAccount> account = std::make_shared<PlayerAccount>();
};

TEST_F(LoginTest, AGuestComesBackWithoutBeingAsked) {
  EXPECT_TRUE(game->Tap("signinGuest"));
  EXPECT_TRUE(game->Tap("confirmSignGuest"));
  ASSERT_TRUE(AtHome());
  SaveLoad::Instance()->Save();
  std::string before = LocalSave();
  EXPECT_NE(before, "");
  // A guest's progress stays on the device, so saving must not cause an upload.
  EXPECT_EQ(server->Count(GameURL::UploadData), 0);
  Restart();
  EXPECT_TRUE(AtHome());
  EXPECT_EQ(LocalSave(), before);

  game->Play(2);
  EXPECT_FALSE(game->Tap("btnClose")) << "nothing is news to one who began with this version";
  // Makes the save look like one from before the announcement. It has to be saved, since Restart
  // reads the state back from the file.
  GameRS::Ins()->Tut->Announcement1305 = false;
  SaveLoad::Instance()->Save();
  Restart();
  ASSERT_TRUE(AtHome());
  game->Play(2);
  EXPECT_TRUE(game->Tap("btnClose")) << "what is new, for those who come back";
  // Stores that the news has been seen; the next start depends on it.
  SaveLoad::Instance()->Save();
  Restart();
  ASSERT_TRUE(AtHome());
  game->Play(2);
  EXPECT_FALSE(game->Tap("btnClose")) << "once";
}

// The server has no save, so there is nothing to choose between and the device's save goes up
// without a question.
TEST_F(LoginTest, ANewAccountTakesTheFirstSaveToTheServer) {
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  SaveLoad::Instance()->Save();
  game->Play(0.5f);
  EXPECT_EQ(server->Count(GameURL::UploadUserProfile), 1);
  EXPECT_EQ(server->cloudSave, LocalSave());

  // Three different arguments, so that swapped ones would show: 0, 1, 2 must come out as test=0,
  // zone=1, mode=2.
  RemoteSystem::Instance()->power.UploadPower(0, 1, 2);
  const std::string player = "uid=player-7&platform=android&package=com.vastel.ironvale";
  const std::pair<const char*, std::string> forms[] = {
      {GameURL::DownloadData, "&version=1.0.7"},
      {GameURL::UploadUserProfile, "&name=" + GameRS::Ins()->Profile->pName + "&avatar=2&token="},
      {GameURL::UploadData, "&version=1.0.7&data="},
      {GameURL::SetPower, Fmt("&version=1.5.0&test=0&zone=1&mode=2&power={0}", GameRS::Ins()->Cards->GetPower())},
  };
  // Compares the whole encoded form, which fixes the order of the fields as well as their values.
  // The log is searched for any match because other requests to the same path may surround it.
  for (auto& [path, rest] : forms)
    EXPECT_NE(
        std::find_if(server->log.begin(), server->log.end(),
                     [&](auto& request) { return request.path == path && EncodeForm(request.form) == player + rest; }),
        server->log.end())
        << path << rest;
}

TEST_F(LoginTest, EachWayInMakesItsOwnCalls) {
  // Held requests are logged but not answered, so nothing that waits for the time can add calls to
  // the list.
  server->hold = "/time.php";
  game->Tap("loginButton");
  game->Play(0.2f);
  EXPECT_EQ(server->Calls(), "get-data submit save-data time.php ") << "a new account";
  // The time request held above is never released, because its callbacks belong to the game that
  // Restart destroys.
  server->hold = "";
  server->cloudSave = kOther;
  Restart();
  EXPECT_EQ(server->Calls(), "get-data time.php ") << "an account with a save";

  // Signing in from the settings: without a save on the server the guest's game goes up unasked;
  // with one, btnKeep uploads the device's save, while btnLoad uploads nothing and asks for the
  // time again.
  const std::tuple<const char*, const char*, const char*> fromSettings[] = {
      {"{}", "", "get-data submit save-data "},
      {kOther, "btnKeep", "get-data save-data "},
      {kOther, "btnLoad", "get-data time.php "},
  };
  for (auto [cloudSave, choice, calls] : fromSettings) {
    game->Play(3);
    GameLogin::Instance()->Logout();
    game->Play(2);
    // Drops what the logout and the round before it sent, so that the next list belongs to the
    // guest alone.
    server->log.clear();
    PlayAsGuest();
    EXPECT_EQ(server->Calls(), "time.php ") << "a guest";
    server->cloudSave = cloudSave;
    GameLogin::Instance()->LoginGPSFromSetting();
    game->Play(0.5f);
    game->Tap(choice);
    game->Play(0.1f);
    EXPECT_EQ(server->Calls(), calls) << choice;
  }
}

TEST_F(LoginTest, TheAccountsSaveComesDownWhole) {
  server->cloudSave = kOther;
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  // Searches for the digits themselves, so a number that was shortened or rewritten as 6.385e17 on
  // the way would fail.
  EXPECT_NE(LocalSave().find("638515008000000000"), std::string::npos);
}

// None means that the account has no save yet, and the device may upload its own. Unreadable means
// that something else came back, and then neither side may be overwritten.
TEST_F(LoginTest, WhatIsNoSaveNeverReplacesTheSave) {
  struct Case {
    const char* reply;
    GameURL::CloudSave judged;
  };
  using enum GameURL::CloudSave;
  for (Case c : {Case{"", None},
                 {"\"\"", None},
                 {"null", None},
                 {"{}", None},
                 {"\"{}\"", None},
                 {"[]", Unreadable},
                 {"7", Unreadable},
                 {"<html>", Unreadable},
                 {R"({"error":1})", Unreadable},
                 {kOther, Found}})
    EXPECT_EQ(GameURL::JudgeSave(c.reply), c.judged) << c.reply;
  for (auto [reply, taken] : {std::pair{"1", true}, {"\"1\"", true}, {"0", false}, {"", false}, {"yes", false}})
    EXPECT_EQ(GameURL::IsNameTaken(reply), taken) << reply;

  PlayWithoutUpload();
  // Well-formed JSON, but 500000 arrays deep, so code that recurses once per level could exhaust
  // the stack. It has no td either and is no save.
  const std::string deep = R"({"a":)" + std::string(500000, '[') + std::string(500000, ']') + R"(,"b":1})";
  for (const std::string& reply : std::vector<std::string>{"[]", "7", "<html>", R"({"td":{)", deep}) {
    server->cloudSave = reply;
    // Should the game upload by mistake, the fake refuses it, so each round still meets the reply
    // set above. The call would show in the log all the same.
    server->broken = GameURL::UploadData;
    Restart();
    const std::string mine = LocalSave();
    // Restart has already played half a second with the download in it. What counts is that
    // nothing more is sent while the failure is on the screen.
    server->log.clear();
    game->Play(2);
    // The message takes only 9 characters of the reply, since the deep one is a million long.
    EXPECT_TRUE(GameLogin::Instance()->downloadView->object->IsActive()) << reply.substr(0, 9);
    EXPECT_EQ(Json::parse(mine)["td"]["ct"], 3);
    EXPECT_EQ(LocalSave(), mine);
    EXPECT_EQ(server->Calls(), "");
  }
}

// Two uploads under way at once could arrive in the wrong order and leave the older save on the
// server. So one is sent at a time, and the rest waits for its answer.
TEST_F(LoginTest, UploadsKeepTheirOrder) {
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  server->hold = GameURL::UploadData;
  for (const char* text : {R"({"td":1})", R"({"td":2})", R"({"td":3})"}) {
    SaveLoad::SaveLocalData(text);
    GameLogin::Instance()->UploadUserData();
  }
  EXPECT_EQ(server->held.size(), 1u);
  // Each answer may set off the next upload, which then lands in held during the 0.1 seconds. The
  // loop ends when an answer brings no new request; whether the second text was sent or skipped is
  // left open.
  while (!server->held.empty()) {
    server->ReleaseOldest();
    game->Play(0.1f);
  }
  EXPECT_EQ(server->cloudSave, R"({"td":3})");
}

// The device has 3 battles that were never sent, and the server suddenly has a foreign save with
// none. Neither contains the other, so the game must stay out of scene 2 until the player picks
// one.
TEST_F(LoginTest, AnUnsentSaveIsNotReplacedUnasked) {
  PlayWithoutUpload();
  server->cloudSave = kOther;
  std::string mine = LocalSave();
  Restart();
  game->Play(1);
  EXPECT_NE(World::CurrentScene(), 2);
  EXPECT_EQ(LocalSave(), mine);
  EXPECT_TRUE(game->Tap("btnKeep"));
  ASSERT_TRUE(AtHome());
  game->Play(0.5f);
  EXPECT_EQ(server->cloudSave, LocalSave());
}

// Four starts compare battles on device and server. 3 unsent against an older state: the device's
// wins and goes up. 3 sent against 4: the server's wins. 4 against 4 with different content, and 4
// against 0: the player is asked.
TEST_F(LoginTest, TheNewerOfTwoSavesGoesOnUnasked) {
  PlayWithoutUpload();
  Restart();
  ASSERT_TRUE(AtHome());
  EXPECT_EQ(GameRS::Ins()->Tut->NumberPlayTime, 3) << "this device's: the server has an older one of it";
  EXPECT_EQ(server->cloudSave, LocalSave());

  server->cloudSave = R"({"td":{"ct":4},"ivt":{"its":[{"i":1,"a":777}]}})";
  Restart();
  ASSERT_TRUE(AtHome());
  EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(1), 777) << "the server's: it had all of this device's";

  server->cloudSave = R"({"td":{"ct":4}})";
  Restart();
  EXPECT_TRUE(AsksWhichSave()) << "as many battles, but the last one's result may be missing";

  server->cloudSave = kOther;
  Restart();
  EXPECT_TRUE(AsksWhichSave()) << "a device that was left running has sent its old progress";
}

TEST_F(LoginTest, AnUnsentSaveOutlivesDamageToItsFile) {
  PlayWithoutUpload();
  server->broken = GameURL::UploadData;
  // Saves the same 3 battles once more, so that an older copy the game falls back on has them too.
  // The upload must fail again, or the save would no longer be unsent.
  SaveLoad::Instance()->Save();
  game->Play(0.5f);
  server->broken = "";
  // Cuts the main save off in the middle of a key, as a write that broke off would leave it.
  Use().files->Write(GameURL::DataPath, R"({"td":{"c)");
  Expect("the save is damaged");
  Restart();
  ASSERT_TRUE(AtHome());
  EXPECT_EQ(GameRS::Ins()->Tut->NumberPlayTime, 3);
  EXPECT_EQ(Json::parse(server->cloudSave)["td"]["ct"], 3);
}

TEST_F(LoginTest, AGuestsNewGameNeverPassesForTheAccounts) {
  PlayWithoutUpload();
  const std::string accounts = server->cloudSave;
  GameLogin::Instance()->Logout();
  game->Play(2);
  PlayAsGuest();
  // Gives the guest's game something of its own, so it differs from a fresh one.
  GameRS::Ins()->Inv->Add(1, 1);
  SaveLoad::Instance()->Save();
  // Without a network the start can't take the guest straight into the game. It stays on the login
  // scene, where the player may now press the account's button instead.
  network->on = false;
  Restart();
  network->on = true;
  EXPECT_TRUE(game->Tap("loginButton"));
  game->Play(1);
  EXPECT_TRUE(AsksWhichSave());
  // The account's older save must still be there: the guest's game may not go up in its place just
  // because the device has unsent progress.
  EXPECT_EQ(server->cloudSave, accounts);
}

TEST_F(LoginTest, AGuestWhoseNetworkIsLateKeepsTheGame) {
  PlayAsGuest();
  GameRS::Ins()->Tut->NumberPlayTime = 3;
  SaveLoad::Instance()->Save();
  network->on = false;
  Restart();
  game->Play(3);
  // Scene 1 is the login, scene 2 the home screen. Offline, the game waits here.
  EXPECT_EQ(World::CurrentScene(), 1);
  network->on = true;
  // One tap is enough this time. The warning that PlayAsGuest confirms belongs to a new game and
  // must not appear over an existing save.
  EXPECT_TRUE(game->Tap("signinGuest"));
  ASSERT_TRUE(AtHome());
  EXPECT_FALSE(GameLogin::Instance()->warningGroup->IsActive()) << "its button would delete the save";
  EXPECT_EQ(GameRS::Ins()->Tut->NumberPlayTime, 3);
}

TEST_F(LoginTest, AGuestsSaveOutlivesTheFilesAroundIt) {
  PlayAsGuest();
  GameRS::Ins()->Tut->NumberPlayTime = 3;
  SaveNow();
  // Each round deletes one group of files, first both copies of the preferences, then the
  // auto-login file. What remains must still lead the guest to the save.
  for (const auto& lost : {std::vector{"/preferences.json", "/preferences.old.json"}, {GameURL::AutoLogin}}) {
    for (const char* file : lost) Use().files->Delete(file);
    Restart();
    ASSERT_TRUE(AtHome()) << lost[0];
    EXPECT_EQ(GameRS::Ins()->Tut->NumberPlayTime, 3) << lost[0];
  }
}

TEST_F(LoginTest, OnlyAStoredOneEmptiesTheDevice) {
  PlayAsGuest();
  // Saved twice so that the current and the previous file both exist; the loop below expects both
  // to have content until the device is emptied.
  SaveNow();
  SaveNow();
  // Only the number 1 may count. Careless conversions would also accept true, "1", 1.5, or
  // 4294967297, which is 2^32 + 1 and becomes 1 when cut to 32 bits. The real 1 comes last because
  // it deletes the saves that the other rounds need.
  for (const char* stored : {"null", "[]", "[1]", "{}", "\"1\"", "true", "1.5", "2", "4294967297", "0", "1"}) {
    // Ended before the file is written, so the old game can't put its own preferences over it.
    game.reset();
    std::ofstream(dataFolder + "/preferences.json") << R"({"firstopengame":)" << stored << "}";
    Restart();
    const bool emptied = stored == std::string("1");
    for (const char* file : {GameURL::DataPath, GameURL::PreviousDataPath})
      EXPECT_EQ(Use().files->Read(file).empty(), emptied) << stored;
  }
}

TEST_F(LoginTest, ASaveThatCannotBeReadStaysUntouched) {
  PlayAsGuest();
  game.reset();
  const std::string file = dataFolder + GameURL::DataPath;
  // A link can't be created where a file already is. The game is gone by now and doesn't write the
  // save back.
  std::filesystem::remove(file);
  std::filesystem::create_symlink("/proc/self/mem", file);  // not even root can read its start
  Expect("can't be read");
  Restart();
  game->Play(2);
  EXPECT_TRUE(GameLogin::Instance()->downloadView->object->IsActive());
  EXPECT_FALSE(SaveLoad::SaveLocalData(kOther));
  // Writing a new file and renaming it over the old one would work even here and would replace the
  // link, so a link that is still there proves that nothing was written.
  EXPECT_TRUE(std::filesystem::is_symlink(file));
}

TEST_F(LoginTest, AFullDiskKeepsNoAccountFromPlaying) {
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  SaveNow();
  game->Play(0.5f);
  // A folder that isn't empty stands where the new save is first written. It can't be opened as a
  // file or simply deleted, so each attempt to save fails, as on a full disk.
  std::filesystem::create_directories(dataFolder + "/Cache/pd.bat.new/full");
  Restart();
  ASSERT_TRUE(AtHome());
  GameRS::Ins()->Tut->NumberPlayTime = 3;
  Expect("could not be written");
  SaveNow();
  game->Play(0.1f);
  // The device couldn't store the third battle, but the upload carried it anyway.
  EXPECT_EQ(Json::parse(server->cloudSave)["td"]["ct"], 3);
}

TEST_F(LoginTest, ThePlayerIsToldForAsLongAsNothingCanBeSaved) {
  PlayAsGuest();
  const std::string inTheWay = dataFolder + "/Cache/pd.bat.new";
  std::filesystem::create_directories(inTheWay + "/full");
  GameRS::Ins()->Tut->NumberPlayTime = 3;
  SaveNow();
  const LockbarNotify* notice = NotificationUI::Instance()->toast;
  const auto isTold = [&] {
    // Waits up to 6 seconds for the notice, since it comes back at intervals and isn't always on
    // the screen.
    return game->PlayUntil([&] { return notice->object->IsActive() && notice->content->text.starts_with("Can't"); }, 6);
  };
  // Each round lets the notice go and waits for it to return. Every failed attempt logs its own
  // message, which has to be announced beforehand.
  for (int i = 0; i < 3; i++) {
    Expect("could not be written");
    EXPECT_TRUE(isTold());
    game->Play(4);
  }
  std::filesystem::remove_all(inTheWay);
  // Nobody calls save again: with the obstacle gone, the game's own next attempt must store the 3
  // battles and end the notices.
  game->Play(5);
  EXPECT_EQ(Json::parse(LocalSave())["td"]["ct"], 3);
  EXPECT_FALSE(isTold());
}

TEST_F(LoginTest, NoTapPassesTheLoadingCover) {
  game->Tap("signinGuest");
  game->PressBack();
  EXPECT_FALSE(game->Tap("confirmSignGuest")) << "the back key closes the warning";
  game->Play(0.1f);
  game->Tap("signinGuest");
  game->Tap("confirmSignGuest");
  ASSERT_TRUE(AtHome());
  game->Play(0.5f);
  // The home scene is there, but its cover still catches taps. After two more seconds the same
  // button works.
  EXPECT_FALSE(game->Tap("playButton"));
  game->Play(2);
  EXPECT_TRUE(game->Tap("playButton"));
}

// A downloaded save that can't be stored must stop the login. Playing on and uploading would
// replace the account's only copy with a game that lacks it.
TEST_F(LoginTest, ASaveThatFindsNoPlaceStaysOnTheServer) {
  server->cloudSave = kOther;
  std::filesystem::create_directories(dataFolder + "/Cache/pd.bat.new/full");
  Expect("could not be written");
  game->Tap("loginButton");
  game->Play(3);
  EXPECT_TRUE(GameLogin::Instance()->downloadView->object->IsActive());
  EXPECT_EQ(server->Count(GameURL::UploadData), 0);
}

// Closing the question is an answer too: nothing is uploaded, and the login button works again for
// another try.
TEST_F(LoginTest, WhoChoosesNeitherSaveIsBackAtTheStart) {
  PlayWithoutUpload();
  server->cloudSave = kOther;
  Restart();
  game->Play(0.5f);
  EXPECT_TRUE(game->Tap("btnClose"));
  game->Play(0.5f);
  EXPECT_EQ(server->cloudSave, kOther);
  EXPECT_TRUE(game->Tap("loginButton"));
}

TEST_F(LoginTest, AGuestWhoSignsInLaterChoosesTheSave) {
  for (const char* choice : {"btnKeep", "btnLoad"}) {
    PlayAsGuest();
    server->cloudSave = kOther;
    GameLogin::Instance()->LoginGPSFromSetting();
    game->Play(2);
    // An ordinary save and a forced upload while the question is open. Both must leave the server
    // alone, as either would decide for the player.
    SaveLoad::Instance()->Save();
    GameLogin::Instance()->ForceUploadUserData();
    game->Play(0.5f);
    EXPECT_EQ(server->cloudSave, kOther) << "untouched until the player has chosen";
    EXPECT_TRUE(game->Tap(choice));
    game->Play(3);
    EXPECT_EQ(World::CurrentScene(), 2);
    // 777 comes from the server's save. The guest's own game has none of item 1, so 0 shows that
    // it was kept.
    EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(1), choice == std::string("btnLoad") ? 777 : 0);
    SaveLoad::Instance()->Save();
    game->Play(0.5f);
    EXPECT_EQ(server->cloudSave, LocalSave());
    // Leaves an empty device on the login scene, which PlayAsGuest needs in the next round.
    GameLogin::Instance()->Logout();
    game->Play(2);
  }
}

TEST_F(LoginTest, ALateQuestionAboutTheSavesWaitsForTheEndOfTheBattle) {
  PlayAsGuest();
  server->cloudSave = kOther;
  // Holds the download until the battle has begun, so that its answer arrives at the awkward
  // moment.
  server->hold = GameURL::DownloadData;
  GameLogin::Instance()->LoginGPSFromSetting();
  SceneLoader::Instance()->LoadGameScene();
  game->Play(3);
  server->ReleaseOldest();
  game->Play(1);
  EXPECT_FALSE(AsksWhichSave());
  SceneLoader::Instance()->LoadHomeScene();
  game->Play(3);
  EXPECT_TRUE(AsksWhichSave());
  game->PressBack();  // the answer "neither"
  game->Play(0.5f);
  EXPECT_FALSE(AsksWhichSave());
  // Choosing neither save also signs the account out, so the guest's game goes on as a guest's.
  EXPECT_FALSE(account->signedIn);
}

TEST_F(LoginTest, ARefusedSignInMayBeTriedAgain) {
  account->accepts = false;
  game->Tap("loginButton");
  game->Play(1);
  EXPECT_EQ(World::CurrentScene(), 1);
  account->accepts = true;
  EXPECT_TRUE(game->Tap("loginButton"));
  EXPECT_TRUE(AtHome());
}

TEST_F(LoginTest, TheSettingsHearOfASignInThatCannotBegin) {
  account->available = false;
  // Whether sign-in is available was already asked at the first start, so a new start is needed
  // for the change to count.
  Restart();
  PlayAsGuest();
  int told = 0;
  EventDispatcher::Instance()->AddListener(EventKey::OnLoginGPSFinish, Callback<int>([&told](int) { told++; }));
  GameLogin::Instance()->LoginGPSFromSetting();
  // Checked without letting the game play: the event must come during the call itself, or the
  // settings would wait for an answer that never comes.
  EXPECT_EQ(told, 1);
}

TEST_F(LoginTest, OnlyAConfirmedLogoutEndsTheUploads) {
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  // Cancel has to be tried first, because confirming ends the account's session that both rounds
  // need.
  for (auto [button, stays] : {std::pair{"btnCancel", true}, {"btnConfirm", false}}) {
    game->Play(2);
    bool confirmed = false;
    PopupHUD::Instance()->Show<LogoutMessage>()->Open({}, [&confirmed] { confirmed = true; });
    game->Play(0.5f);
    EXPECT_TRUE(game->Tap(button));
    EXPECT_EQ(confirmed, !stays);
    EXPECT_EQ(PSave::PlayAsAccount, stays);
  }
}

// Logging out deletes the local save, so it may happen only once the server has the latest one.
// The first round fails the upload and the player stays signed in with the save intact. The second
// lets it arrive, and only then are both gone.
TEST_F(LoginTest, SigningOutWaitsForTheSaveToArrive) {
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  game->Play(2);
  server->hold = GameURL::UploadData;
  game->Tap("settingButton");
  for (bool arrives : {false, true}) {
    server->log.clear();
    // Set while the upload is still waiting; it takes effect when the upload is released.
    server->broken = arrives ? "" : GameURL::UploadData;
    for (const char* button : {"logOutButton", "btnConfirm"}) {
      game->Play(0.7f);
      EXPECT_TRUE(game->Tap(button));
    }
    game->Play(3);
    // Three seconds have passed without an answer, and the player is still signed in.
    EXPECT_TRUE(PSave::PlayAsAccount);
    ASSERT_EQ(server->held.size(), 1u);
    server->ReleaseOldest();
    game->Play(2);
    EXPECT_EQ(PSave::PlayAsAccount, !arrives);
    EXPECT_EQ(LocalSave().empty(), arrives);
    EXPECT_LE(server->Count(GameURL::UploadData), 1) << "sent once";
  }
}

TEST_F(LoginTest, AnOpenPurchaseKeepsThePlayerSignedInAndOtherButtonsSaySo) {
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  game->Play(2);
  std::function<void(bool)> pay;
  // Keeps the payment question open: the answer is stored in pay instead of being given, until the
  // test calls it.
  askPlayer = [&pay](const PlayerQuestion&, std::function<void(bool)> answer) { pay = std::move(answer); };
  const auto product = std::make_unique<Product>();
  const auto buy = [&product] {
    Purchase(*product, [] { return std::vector<ItemClaim>{{ConstantItemID::GemId, 80}}; });
  };
  const auto isTold = [this] {
    const LockbarNotify* notice = NotificationUI::Instance()->toast;
    // Looks at the toast at once, then plays 4 seconds and also requires it to disappear, so that
    // the next check can't mistake an old toast for a new one.
    const bool told = notice->object->IsActive() && notice->content->text == Constant::PurchaseOpen();
    game->Play(4);
    return told && !notice->object->IsActive();
  };
  buy();
  EXPECT_FALSE(isTold());
  buy();
  EXPECT_TRUE(isTold());
  for (const char* button : {"settingButton", "logOutButton", "btnConfirm"}) {
    EXPECT_TRUE(game->Tap(button));
    // No time passes after the last button, because isTold reads the toast at once and would find
    // it further on its way out.
    if (button != std::string("btnConfirm")) game->Play(0.7f);
  }
  EXPECT_TRUE(isTold());
  EXPECT_TRUE(PSave::PlayAsAccount);
  pay(/*yes=*/true);
  EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::GemId), 80);
  // The handler refers to the local variable pay and must not outlive this test.
  askPlayer = nullptr;
}

TEST_F(LoginTest, TheScreenSaysThatTheSaveIsFetched) {
  server->hold = GameURL::DownloadData;
  server->cloudSave = kOther;
  game->Tap("loginButton");
  game->Play(3);
  EXPECT_TRUE(GameLogin::Instance()->fetching->IsActive());
  server->ReleaseOldest();
  ASSERT_TRUE(AtHome());
  EXPECT_FALSE(GameLogin::Instance()->fetching->IsActive());
}

// On the login scene a view shows that the save is being fetched. During a guest's game it would
// cover the play, so the settings carry the message instead.
TEST_F(LoginTest, WhileASaveIsFetchedTheSettingsSaySoAndNothingLiesOverTheGame) {
  PlayAsGuest();
  server->hold = GameURL::DownloadData;
  const auto tap = [this](const char* button) {
    const bool hit = game->Tap(button);
    game->Play(0.7f);
    return hit;
  };
  EXPECT_TRUE(tap("settingButton") && tap("loginButton"));
  EXPECT_FALSE(GameLogin::Instance()->fetching->IsActive());
  EXPECT_EQ(PopupHUD::Instance()->GetFrame<SettingPopup>()->accountText->text, "Fetching your progress...");
  tap("loginButton");
  // The second tap sent no second request. After the failure below, held is empty, so finding one
  // again means that a new attempt was made.
  ASSERT_EQ(server->held.size(), 1u);
  server->broken = GameURL::DownloadData;
  server->ReleaseOldest();
  game->Play(0.7f);
  tap("loginButton");
  EXPECT_EQ(server->held.size(), 1u) << "it can be tried again";
}

TEST_F(LoginTest, LoggingOutLeavesAFreshDevice) {
  PlayAsGuest();
  SaveLoad::Instance()->Save();
  GameLogin::Instance()->Logout();
  game->Play(2);
  EXPECT_EQ(World::CurrentScene(), 1);
  EXPECT_EQ(LocalSave(), "");
  EXPECT_TRUE(PSave::FirstOpenGame);
  // Saving on the login scene must write nothing, or the emptied device would look as if it had a
  // game again.
  SaveNow();
  EXPECT_EQ(LocalSave(), "");
  EXPECT_TRUE(game->Tap("signinGuest"));
}

TEST_F(LoginTest, TheNextPlayerFindsNothingOfTheFormerOne) {
  auto playAsGuest = [this] {
    // The same seed for both guests, so that equal states give exactly equal text.
    random->seed = 1;  // a new player's weekly packs are drawn
    PlayAsGuest();
    SaveLoad::Instance()->Save();
    return LocalSave();
  };
  std::string fresh = playAsGuest();
  GameLogin::Instance()->Logout();
  game->Play(2);

  // Touches many parts of the save at once: battles, cards, items, name, level and more. Whatever
  // the logout forgets to reset turns up as a difference from fresh.
  server->cloudSave = R"({"td":{"ct":9,"q1":1},"c":{"c":[{"lv":9,"r":4,"c":4,"o":1},{"c":0}]},)"
                      R"("ivt":{"its":[{"i":2,"a":7}]},"pl":{"yn":"Ann","cl":5},"cd":{"uz":1,"c":[2,1]},)"
                      R"("hns":{"a":1},"gcg":{"1300":1}})";
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  // Uploads fail from here on, so the server keeps the text above, and Ann can still be found at
  // the end.
  server->broken = GameURL::UploadData;
  SaveLoad::Instance()->Save();
  EXPECT_NE(LocalSave(), fresh);
  GameLogin::Instance()->Logout();
  game->Play(2);
  GameRS::Ins()->Profile->ResetName();  // the settings do this first
  EXPECT_EQ(playAsGuest(), fresh);

  GameLogin::Instance()->Logout();
  game->Play(2);
  game->Tap("loginButton");
  ASSERT_TRUE(AtHome());
  EXPECT_EQ(GameRS::Ins()->Profile->pName, "Ann") << "without a question: there is no other save";
}

// Uses EngineTest, without the fakes: the requests go to a separate process, so waiting has to
// happen in real time. The failing time request shows that the login doesn't depend on it.
TEST_F(EngineTest, ProgressCrossesTheWireWholeAndInOrder) {
  BackendProcess server;
  server.Post("/__test/save", {{"uid", "player-one"}, {"data", kOther}});
  server.Post("/__test/fault", {{"path", "/time.php"}, {"status", "404"}});
  World::LoadNow(1);
  game->Play(0.5f);
  game->Tap("loginButton");
  game->Play(0.5f);
  game->Tap("askYes");
  ASSERT_TRUE(PlayInRealTime(*game, IsHomePastTheIntro));

  // The first upload takes 500 ms, and the second save follows after 50 ms, while the first is
  // still under way. If both were sent at once, the slow first one could arrive last and win.
  server.Post("/__test/fault", {{"path", GameURL::UploadData}, {"delay_ms", "500"}});
  for (int plays : {1, 2}) {
    GameRS::Ins()->Tut->NumberPlayTime = plays;
    SaveLoad::Instance()->Save();
    PlayInRealTime(
        *game, [] { return false; }, plays == 1 ? 0.05f : 0.6f);
  }
  Http::Fields form = GameURL::SetupAndroid("player-one");
  form.emplace_back("version", GameURL::DefaultVersion);
  const std::string saved = SaveLoad::LoadStringLocalData();
  // Asks the server again and again until it returns the device's latest save character for
  // character, the one with 2 plays.
  EXPECT_TRUE(PlayInRealTime(*game, [&] { return server.Post(GameURL::DownloadData, form).body == saved; }));
  EXPECT_NE(saved.find(R"("kct":638515008000000000,)"), saved.npos);
}
