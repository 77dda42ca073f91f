/*
 * Checks the time taken from the server, a start without one, and the enciphered developer files.
 * RM keeps the last good time in RealTime and RealTimeOffset, and a failed or useless reply leaves
 * both alone. Replies arrive a frame after the request, so the tests play on before they look.
 */
#include "DataTest.h"
#include "data/HandleFile.h"
#include "data/TutorialRS.h"
#include "framework/frames/HudRoots.h"

using namespace Vastel;

namespace {

std::string Clocked(const DateTime& t) {
  return Fmt("{0}-{1}-{2} {3}:{4}:{5}", t.Year, t.Month, t.Day, t.Hour, t.Minute, t.Second);
}

}  // namespace

TEST_F(DataTest, TheServersTimeCountsInWholeHoursOfTheDevice) {
  struct Case {
    int base, local;  // minutes
    const char* reply;
    const char* time;
    int64_t offset;
  };
  // 1700000000 is 22:13:20 UTC on 14 November 2023. The offset is cut to whole hours toward zero:
  // 330 minutes add 5 hours, -210 take off 3 and not 4. The second case shows that base counts and
  // not local, which would give 18:13:20.
  const Case cases[] = {
      {330, 330, R"({"t":1700000000})", "2023-11-15 3:13:20", 1700000207},
      {-300, -240, R"({"t":1700000000})", "2023-11-14 17:13:20", 1700000207},
      {-210, -210, R"({"t":1700000000})", "2023-11-14 19:13:20", 1700000207},
      {330, 330, "{}", "2023-11-14 19:13:20", 1700000207},  // no time in it: the last one stays
      {0, 0, R"({"t":0})", "2023-11-14 19:13:20", 1700000207},
      {0, 0, "<html>", "2023-11-14 19:13:20", 1700000207},
  };
  clock->now = 1700000001;
  for (const Case& c : cases) {
    clock->baseOffset = c.base;
    clock->localOffset = c.local;
    http->reply = c.reply;
    int called = 0;
    RM::Instance()->GetRealTime1([&called] { called++; });
    game->Play(0.1f);
    // The callback comes once even when the reply holds no time, so a caller that waits for it
    // goes on.
    EXPECT_EQ(called, 1);
    EXPECT_EQ(Clocked(RM::Instance()->RealTime), c.time) << c.reply;
    EXPECT_EQ(RM::Instance()->RealTimeOffset, c.offset) << c.reply;
  }
}

TEST_F(DataTest, WithoutAServerTheGameLoadsAllTheSame) {
  http->fails = true;
  int loaded = 0, refreshed = 0;
  RM::Instance()->LoadAllData([&loaded] { loaded++; });
  game->Play(0.1f);
  EXPECT_TRUE(SaveLoad::Instance()->loaded);
  EXPECT_EQ(loaded, 0);
  game->Play(0.2f);
  EXPECT_EQ(loaded, 1);
  // With no server time known yet, the device's clock stands in; later failures keep that value
  // instead of reading the clock again.
  EXPECT_EQ(RM::Instance()->RealTimeOffset, clock->now);

  clock->now += 1000;
  RM::Instance()->GetRealTime1([&refreshed] { refreshed++; });
  RM::Instance()->GetRealTime1([&refreshed] { refreshed++; });
  game->Play(0.1f);
  EXPECT_EQ(refreshed, 2) << "each request calls back once";
  EXPECT_EQ(RM::Instance()->RealTimeOffset, clock->now - 1000) << "the last known time stays";
}

TEST_F(DataTest, DeveloperFilesAreEncipheredWithTheSettingsKey) {
  EXPECT_EQ(HandleFile::AESEncryption("Inventory"), "");
  SaveSystem::LoadAll();
  SaveSystem::SaveFeature(FeatureSave::Tutorial);
  EXPECT_FALSE(Use().files->Exists("/Cache")) << "without a key there are none";

  setenv("IRONVALE_CIPHERKEY", "0123456789abcdef0123456789abcdef", 1);
  setenv("IRONVALE_CIPHERIV", "0123456789012345", 1);
  EXPECT_EQ(HandleFile::AESEncryption("Inventory"), "WclZsS40wYA6DrtI8c6PmQ==");
  EXPECT_EQ(HandleFile::AESDecryption("WclZsS40wYA6DrtI8c6PmQ=="), "Inventory");
  // The letter ë takes two bytes in UTF-8, so the length has to be counted in bytes.
  EXPECT_EQ(HandleFile::AESDecryption(HandleFile::AESEncryption("Zoë")), "Zoë");

  TutorialRS* tut = GameRS::Ins()->Tut;
  tut->keyEncrypt = "Profile";
  tut->NumberPlayTime = 4;
  SaveSystem::SaveFeature(FeatureSave::Tutorial);
  const std::string file = "/Cache/joOWBbZGfMPkBPCHwfWKA==";
  EXPECT_TRUE(Use().files->Exists(file));
  Use().files->Write(file, "damaged");
  Expect("can't be deciphered");
  // With 0 in memory, a 4 can only come from the backup.
  tut->NumberPlayTime = 0;
  SaveSystem::LoadFeature(FeatureSave::Tutorial);
  EXPECT_EQ(tut->NumberPlayTime, 4) << "from the backup";
  // keyEncrypt chooses the file, and this one leads to none.
  tut->keyEncrypt = "None";
  SaveSystem::LoadFeature(FeatureSave::Tutorial);
  EXPECT_EQ(tut->NumberPlayTime, 4) << "without a file nothing is forgotten";

  auto* home = (new SceneObject("home"))->Add<HomeHUD>();
  tut->keyEncrypt = "Tutorial";  // all features are written now, each to its own file
  tut->NumberPlayTime = 6;
  for (int line = 0; line < 10; line++) Expect(std::to_string(line));
  home->SaveTest();
  tut->NumberPlayTime = 0;
  home->LoadTest();
  EXPECT_EQ(tut->NumberPlayTime, 6);
  SaveSystem::SaveFeature(FeatureSave::DaillyChallenge);  // has none
  // The environment belongs to the whole process, and tests that run later must find no key.
  unsetenv("IRONVALE_CIPHERKEY");
  unsetenv("IRONVALE_CIPHERIV");
}
