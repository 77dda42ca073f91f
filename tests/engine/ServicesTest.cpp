/*
 * Tests the services that the engine reaches through Use(): files, preferences, random numbers,
 * the clock, settings, purchases, sign-ins, advertisements and HTTP. StartGame serves as a
 * restart: what is read after it must have been kept in the data folder. The HTTP tests talk to a
 * real server process, which is told over /__test/fault how to answer the next requests badly or
 * late. Their answers arrive while the game runs its frames, so a test has to play on until one is
 * there.
 */
#include "engine/platform/Services.h"

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "BackendProcess.h"
#include "Support.h"
#include "engine/content/Content.h"

using namespace engine;

class ServicesTest : public EngineTest {
 protected:
  // A test's askPlayer refers to its local variables, so it must not outlive the test.
  ~ServicesTest() override { askPlayer = nullptr; }
};

TEST_F(ServicesTest, FilesAreReplacedAsAWholeAndStayInTheirFolder) {
  Files& files = *Use().files;
  EXPECT_EQ(files.Read("/Cache/pd.bat"), "");
  EXPECT_TRUE(files.Write("/Cache/pd.bat", "first"));
  // The length is given because the text holds a zero byte, at which a plain literal would end.
  // The bytes must come back as they are, with no change to the line ends.
  EXPECT_TRUE(files.Write("/Cache/pd.bat", std::string("a\0\r\n", 4)));
  EXPECT_EQ(files.Read("/Cache/pd.bat"), std::string("a\0\r\n", 4));

  // The disk refuses: the old text stays, and nothing is left lying about.
  std::filesystem::create_directories(dataFolder + "/Cache/pd.bat.new/in the way");
  Expect("/Cache/pd.bat could not be written");
  EXPECT_FALSE(files.Write("/Cache/pd.bat", "second"));
  EXPECT_EQ(files.Read("/Cache/pd.bat").size(), 4u);

  files.Delete("/Cache/pd.bat");
  EXPECT_FALSE(files.Exists("/Cache/pd.bat"));
  // Paths that climb out, lack the leading slash, start with two, or name no file.
  // "/Cache/../../out" goes one folder down and two up, and so ends beside the data folder.
  for (std::string outside : {"/../out", "/Cache/../../out", "out", "//etc/passwd", "", "/"}) {
    Expect(outside + " is no place in the game's folder");
    EXPECT_FALSE(files.Write(outside, "x")) << outside;
  }
  // A refusal alone is not enough: nothing may have been written there either.
  EXPECT_FALSE(std::filesystem::exists(dataFolder + "/../out"));
}

TEST_F(ServicesTest, PreferencesOutliveTheGameAndADamagedFile) {
  Use().preferences->SetInt("firstopengame", 0);
  Use().preferences->SetText("language", "česky");
  StartGame();
  Preferences* preferences = Use().preferences.get();
  // The fallback 1 differs from the stored 0, so a lost value would show. The same trick is used
  // below.
  EXPECT_EQ(preferences->GetInt("firstopengame", 1), 0);
  EXPECT_EQ(preferences->GetText("language"), "česky");
  // A text is no number, so the fallback comes back.
  EXPECT_EQ(preferences->GetInt("language", 7), 7);
  preferences->Delete("language");
  EXPECT_FALSE(preferences->Has("language"));

  // The text stops in the middle, as after a write that was cut short.
  std::ofstream(dataFolder + "/preferences.json") << "{\"firstopengame\": 0, ";
  Expect("preferences.json is damaged");
  StartGame();
  EXPECT_EQ(Use().preferences->GetInt("firstopengame", 1), 0) << "from the file before it";
  // Writing after the rescue must keep the rescued value beside the new one.
  Use().preferences->SetInt("sound", 0);
  StartGame();
  EXPECT_EQ(Use().preferences->GetInt("firstopengame", 1), 0);
  EXPECT_EQ(Use().preferences->GetInt("sound", 1), 0);

  // Lists nested 500,000 deep. Code that calls itself for each level could run out of stack, both
  // when reading the file and when dealing with the value later.
  const std::string deep = std::string(500000, '[') + std::string(500000, ']');
  std::ofstream(dataFolder + "/preferences.json") << R"({"deep": )" << deep << R"(, "firstopengame": 0})";
  StartGame();
  Use().preferences->SetInt("sound", 1);
  EXPECT_EQ(Use().preferences->GetInt("firstopengame", 1), 0);
}

TEST_F(ServicesTest, RandomNumbersKeepToTheirRange) {
  auto random = SeededRandom(7);
  bool seen[3] = {};
  for (int i = 0; i < 1000; i++) {
    // For whole numbers the upper end is left out: -1, 0 and 1 can come, which whole + 1 turns
    // into the places 0 to 2 of seen.
    int whole = random->Range(-1, 2);
    ASSERT_TRUE(whole >= -1 && whole < 2);
    seen[whole + 1] = true;
    // For fractions the ends may stand in either order, and both may come up.
    float reversed = random->Range(13.5f, 12.5f);
    ASSERT_TRUE(reversed >= 12.5f && reversed <= 13.5f);
  }
  EXPECT_TRUE(seen[0] && seen[1] && seen[2]);
  EXPECT_EQ(random->Range(5, 5), 5);
  // An empty or reversed range of whole numbers gives its first end.
  EXPECT_EQ(random->Range(5, 2), 5);
  // The distance between these ends does not fit into an int, so a plain max - min would overflow.
  EXPECT_GE(random->Range(INT32_MIN, INT32_MAX), INT32_MIN);
  EXPECT_EQ(SeededRandom(3)->Next(), SeededRandom(3)->Next());
}

TEST_F(ServicesTest, TheBaseOffsetLeavesOutSummerTime) {
  // Five hours west of UTC is -300 minutes, and summer time adds an hour, which makes -240. The
  // rule runs from the first day of the year to the last, so the result does not hang on today's
  // date.
  setenv("TZ", "EST5EDT,0/0,365/23", 1);  // summer all year
  // The shared pointer keeps the clock alive after the temporary services are gone.
  std::shared_ptr<Clock> real = LocalServices(dataFolder).clock;
  EXPECT_EQ(real->BaseOffsetMinutes(), -300);
  EXPECT_EQ(real->LocalOffsetMinutes(), -240);
  unsetenv("TZ");
  // The C library remembers the zone, so it has to read the environment again for the tests that
  // follow.
  tzset();
}

TEST_F(ServicesTest, SettingsComeFromTheEnvironmentFirst) {
  WriteContent("Settings", R"({"Speed": "slow", "Level": 3})");
  EXPECT_EQ(Setting("Speed"), "slow");
  // Numbers in the file come back as text.
  EXPECT_EQ(Setting("Level"), "3");
  EXPECT_EQ(Setting("Colour", "blue"), "blue");
  // The name in the environment is the prefix and the setting in capitals. It is looked up at each
  // call, so it wins even after the file has been read.
  setenv("IRONVALE_SPEED", "fast", 1);
  EXPECT_EQ(Setting("Speed"), "fast");
  unsetenv("IRONVALE_SPEED");
}

TEST_F(ServicesTest, ThePlayerDecidesAboutPurchasesSignInsAndAdvertisements) {
  bool accepts = false;
  int questions = 0;
  // Stands in for the player: counts the questions and answers at once with the current value of
  // accepts.
  askPlayer = [&](const PlayerQuestion&, std::function<void(bool)> answer) {
    questions++;
    answer(accepts);
  };
  std::string log;
  auto buy = [&] { Use().store->Buy("gems_1", "gems_1", [&](bool paid) { log += paid ? "bought " : ""; }); };
  auto signIn = [&] { Use().games->Authenticate([&](bool yes) { log += yes ? "in " : "refused "; }); };
  auto watch = [&] {
    const auto ad = Use().adKit->Open(AdKind::Rewarded, "");
    ad->Load([](AdProvider::Report) {});
    // Earned and closed are separate reports, and closed comes in either case. That is why an
    // accepted advertisement logs "earned closed ".
    ad->Show([&](AdProvider::Report report) { log += report == AdProvider::Report::Earned ? "earned " : "closed "; });
    // An advertisement is used up by being shown.
    EXPECT_FALSE(ad->Loaded());
  };
  buy(), signIn(), watch();
  // A refused purchase adds nothing to the log, so only the other two are seen.
  EXPECT_EQ(log, "refused closed ");
  EXPECT_FALSE(Use().games->SignedIn());
  log.clear();
  accepts = true;
  buy(), signIn(), watch();
  EXPECT_EQ(log, "bought in earned closed ");

  // The next start signs in without a question, until the player signs out.
  StartGame();
  questions = 0;
  signIn();
  // Gives the sign-in a frame to come through before it is looked at.
  game->Step();
  EXPECT_TRUE(Use().games->SignedIn());
  EXPECT_EQ(questions, 0);
  // Signing out also ends the silent sign-in, so the next attempt asks again.
  Use().games->SignOut();
  signIn();
  EXPECT_EQ(questions, 1);
}

class HttpTest : public ServicesTest {
 protected:
  // Sends a form and waits for the one answer that comes.
  std::string Ask(const std::string& url, const Http::Fields& form) {
    std::string answer;
    Use().http->Post(
        url, form, [&](std::string body) { answer += "done: " + body; },
        [&](std::string reason) { answer += "failed: " + reason; });
    // Callers may rely on Post returning before either callback runs.
    EXPECT_EQ(answer, "") << "answered inside the call";
    // Both callbacks add to the same text, so a request that is answered twice in one frame fails
    // the comparison in the test.
    EXPECT_TRUE(PlayInRealTime(*game, [&] { return !answer.empty(); }));
    return answer;
  }
  BackendProcess server;
};

TEST_F(HttpTest, FormsArriveInTheirOrderAndUnchanged) {
  // The name holds what a form has to escape (&, =, %, + and quotes) and a letter of two bytes.
  // The many x below make the body long.
  std::string save = R"({"td":{"ktp":638515548000000000,"name":"Žofie & Co = 100% + \"1\""},"x":")";
  save += std::string(300000, 'x') + "\"}";
  Http::Fields player{
      {"uid", "guestb2c3d"}, {"platform", "android"}, {"package", "com.vastel.ironvale"}, {"version", "1.0.7"}};
  Http::Fields form = player;
  form.emplace_back("data", save);
  EXPECT_EQ(Ask(server.url + "/api/v1/gacha/save-data", form), "done: {}");
  EXPECT_EQ(Ask(server.url + "/api/v1/gacha/get-data", player), "done: " + save);
  Json sent = Json::parse(server.Get("/__test/requests").body);
  // As JSON the form is a list of pairs and not an object, so the order of the fields is compared
  // as well.
  EXPECT_EQ(sent[0]["fields"], Json(form));
}

TEST_F(HttpTest, WhateverGoesWrongFailsOnce) {
  struct Case {
    Http::Fields fault;
    std::string reason;
  };
  // A redirect counts as a failure and is not followed. With status 0 no answer can be read at
  // all.
  for (auto& [fault, reason] : std::vector<Case>{{{{"status", "500"}, {"body", "<html>"}}, "status 500"},
                                                 {{{"status", "302"}}, "status 302"},
                                                 {{{"status", "0"}}, "Read failed"}}) {
    Http::Fields control = fault;
    control.emplace_back("path", "/time.php");
    server.Post("/__test/fault", control);
    EXPECT_EQ(Ask(server.url + "/time.php", {}), "failed: " + reason);
  }
  // Nothing is expected to listen on this port. The address after it has no host, which must be
  // reported and not tried.
  EXPECT_EQ(Ask("http://127.0.0.1:1/", {}), "failed: Connection failed");
  EXPECT_EQ(Ask("/time.php", {}), "failed: no server is set");
}

TEST_F(HttpTest, NobodyIsAnsweredWhoIsGone) {
  server.Post("/__test/fault", {{"path", "/time.php"}, {"delay_ms", "100"}});
  int answers = 0;
  auto* owner = new SceneObject("owner");
  // The callback belongs to the owner and falls silent once the owner is destroyed.
  Callback<std::string> answer(owner, [&answers](std::string) { answers++; });
  Use().http->Get(server.url + "/time.php", answer, answer);
  owner->Destroy();
  game->Step();  // gone from its end on
  bool later = false;
  // This request is answered later than the first one. When it arrives the first has had its time,
  // so a count of 0 means held back and not merely late.
  server.Post("/__test/fault", {{"path", "/time.php"}, {"delay_ms", "200"}});
  Use().http->Get(server.url + "/time.php", [&](std::string) { later = true; }, {});
  EXPECT_TRUE(PlayInRealTime(*game, [&] { return later; }));
  EXPECT_EQ(answers, 0);

  // A server that hangs does not keep the player from quitting.
  server.Post("/__test/fault", {{"path", "/time.php"}, {"delay_ms", "20000"}});
  Use().http->Get(server.url + "/time.php", answer, answer);
  auto before = std::chrono::steady_clock::now();
  // Ends the game while the request is still open. The server would hold it for 20 seconds, but
  // five is the limit.
  game.reset();
  EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::seconds(5));
}

TEST_F(HttpTest, RemoteValuesStayWhenTheServerIsGone) {
  auto fetch = [&] {
    std::optional<bool> good;
    Use().remote->Fetch([&](bool fetched) { good = fetched; });
    EXPECT_TRUE(PlayInRealTime(*game, [&] { return good.has_value(); }));
    // Without any report the result is false, and the check above has already failed.
    return good.value_or(false);
  };
  EXPECT_EQ(Use().remote->Text("KestraneRemote"), "");
  EXPECT_TRUE(fetch());
  std::string values = Use().remote->Text("KestraneRemote");
  EXPECT_TRUE(Json::parse(values).contains("Promoted"));
  StartGame();
  // A good status does not help if the body is no JSON. Both times the values fetched before the
  // restart must still be there.
  for (std::string status : {"500", "200"}) {
    server.Post("/__test/fault", {{"path", "/standin/remote-config"}, {"status", status}, {"body", "<html>"}});
    EXPECT_FALSE(fetch());
    EXPECT_EQ(Use().remote->Text("KestraneRemote"), values);
  }
}

TEST_F(EngineTest, OneCopyOfTheGameHasTheDataFolder) {
  EXPECT_TRUE(Use().files->Claim());
  // The running game holds the folder, so a second set of services is refused. It is free again
  // once the game is gone.
  EXPECT_FALSE(LocalServices(dataFolder).files->Claim());
  game.reset();
  EXPECT_TRUE(LocalServices(dataFolder).files->Claim());
}
