/*
 * Checks when the save is written and what loading makes of damaged, strange or newer documents.
 * NumberPlayTime, stored as ct in the part td, serves as the marker: SavePlays writes a value,
 * PlaysAfterLoading wipes it from memory and reads it back. Around the current file stand a
 * previous one, which loading falls back to, and one that keeps a damaged text.
 */
#include <filesystem>

#include "DataTest.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/SaveSquadData.h"
#include "data/CardCollectionData.h"
#include "data/HandleFile.h"
#include "data/Inventory.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "framework/widgets/NotificationUI.h"
#include "online/GameURL.h"

using namespace Vastel;

namespace {

std::string Saved() { return SaveLoad::LoadStringLocalData(); }

// Goes through the forced save, so scene, network and fight don't hold it up. Before the first
// load, and between two players, it still writes nothing.
void SavePlays(int plays) {
  GameRS::Ins()->Tut->NumberPlayTime = plays;
  SaveNow();
}

// What a new start of the game finds.
int PlaysAfterLoading() {
  // With -1 in memory, a load that does nothing can't pass for one that found the old value.
  GameRS::Ins()->Tut->NumberPlayTime = -1;
  SaveLoad::Instance()->Load();
  return GameRS::Ins()->Tut->NumberPlayTime;
}

}  // namespace

TEST_F(DataTest, TheDocumentKeepsTheOrderOfWhatItHolds) {
  const std::string known =
      "td c d7 dl dmk ww cd ivt shop pl p1 p2 p3 ed m2 w2te bp1 tws fpc exc sqd fek dwm tce zrd mlc gfe cfd dlc hns "
      "avdt "
      "avdm cymk gifc pof coln gcg ";
  HandleFile::DeleteOldData();
  SaveLoad::Instance()->Load();
  SaveNow();
  std::string keys;
  Json document = Json::parse(Saved());
  // Parts that known doesn't list are passed over, so a new one may stand anywhere. The blank
  // after the key keeps c from being found at the start of cd.
  for (auto& [key, part] : document.items())
    if (known.find(key + " ") != known.npos) keys += key + " ";
  EXPECT_EQ(keys, known);
  EXPECT_EQ(Saved().substr(0, 13), R"({"td":{"ct":0)");
}

// Built on EngineTest, because the table has to be broken before ConstantRS is made, and DataTest
// makes it in SetUp.
TEST_F(EngineTest, ABrokenTableCostsNothingOfTheSaveAndThePlayerIsTold) {
  const std::string coins = R"({"its":[{"i":1,"a":777}]})";
  std::filesystem::copy("content", contentFolder, std::filesystem::copy_options::recursive);
  WriteContent("Datas/ItemDatabase", R"({"collectors": "none"})");
  Expect("collectors needs a list");
  Expect("the save stays as it is");
  (new SceneObject("constants"))->Add<ConstantRS>();
  (new SceneObject("rm"))->Add<RM>();
  (new SceneObject("save"))->Add<SaveLoad>();
  const auto* notices = Instantiate(Assets::Template<NotificationUI>("Prefabs/Ui/Notices"));
  ASSERT_TRUE(SaveLoad::SaveLocalData(R"({"ivt":)" + coins + "}"));
  SaveLoad::Instance()->Load();
  SaveNow();
  EXPECT_EQ(Json::parse(Saved())["ivt"].dump(), coins);
  EXPECT_EQ(notices->toast->content->text, "Can't save! Game files are damaged.");
}

TEST_F(DataTest, SavesOnlyWhenItMay) {
  HandleFile::DeleteOldData();
  SaveLoad* save = SaveLoad::Instance();
  SaveNow();
  EXPECT_EQ(Saved(), "") << "not before the first load, even when forced";

  save->Load();
  save->Save();
  EXPECT_EQ(Saved(), "") << "not in the first scenes";
  SavePlays(1);
  EXPECT_NE(Saved(), "");
  // The force holds for one save; a plain Save after it is judged by scene, network and fight
  // again.
  EXPECT_FALSE(save->ForceSave);
  SavePlays(2);
  EXPECT_EQ(PlaysAfterLoading(), 2) << "the second of two saves in a row counts";

  World::LoadNow(static_cast<int>(SceneIndex::Home));
  game->Step();
  ASSERT_EQ(SaveLoad::Instance().get(), save) << "it lives on";
  network->on = false;
  GameRS::Ins()->Tut->NumberPlayTime = 3;
  save->Save();
  EXPECT_NE(Json::parse(Saved())["td"]["ct"], 3) << "not without a network";
  network->on = true;
  save->Save();
  EXPECT_EQ(Json::parse(Saved())["td"]["ct"], 3);

  auto* asleep = new SceneObject("battle");
  asleep->SetActive(false);
  auto* battle = asleep->Add<GameManager>();
  SingletonSlot<GameManager>::Fill(battle);
  // A fight stops the plain save, so 3 stays on disk until the forced one writes 4.
  battle->IsCombating = true;
  GameRS::Ins()->Tut->NumberPlayTime = 4;
  save->Save();
  EXPECT_EQ(Json::parse(Saved())["td"]["ct"], 3) << "not in a fight";
  SaveNow();
  EXPECT_EQ(Json::parse(Saved())["td"]["ct"], 4) << "unless it is forced";
}

TEST_F(DataTest, AdditionsShareOneSaveASecondAfterTheFirst) {
  SaveLoad::Instance()->Load();
  World::LoadNow(static_cast<int>(SceneIndex::Home));
  game->Play(3);
  Inventory* inventory = GameRS::Ins()->Inv;
  auto savedCoins = [] { return Json::parse(Saved())["ivt"]["its"].back().dump(); };
  const std::string before = Saved();
  // The additions come at 0, 0.3 and 0.6 seconds, and the last look is at 0.9, still within the
  // second that the save waits.
  for (int i = 0; i < 3; i++) {
    inventory->Add(1, 10);
    game->Play(0.3f);
    EXPECT_EQ(Saved(), before);
  }
  // Now 1.5 seconds have passed and one save holds all three additions, 30. The 5 added here
  // starts no save of its own, so it is still not on disk 3 seconds later.
  game->Play(0.6f);
  inventory->Add(1, 5);
  game->Play(3);
  EXPECT_EQ(savedCoins(), R"({"i":1,"a":30})") << "the late one waits for the next save";

  inventory->Add(1, 5);
  // This takes away the waiting save. The next addition has to start a new one, which then holds
  // 30 + 5 + 5 + 5 = 45.
  KillAllTweens();
  inventory->Add(1, 5);
  game->Play(1.1f);
  EXPECT_EQ(savedCoins(), R"({"i":1,"a":45})") << "a save that was called off holds up no other";
}

TEST_F(DataTest, ADamagedSaveCostsAtMostTheLastChange) {
  SaveLoad::Instance()->Load();
  SavePlays(1);
  SavePlays(2);
  const std::string good = Saved();
  // Half a document, JSON that is no object, bytes that are no UTF-8, nesting deep enough to
  // exhaust a recursive parser, and an empty file.
  for (const std::string& damaged : {good.substr(0, good.size() / 2), std::string("[]"), std::string("\xff\xfe"),
                                     std::string(100000, '['), std::string()}) {
    // Two saves put 1 in the previous file and 2 in the current one, so losing the current one
    // leads back to 1.
    SavePlays(1);
    SavePlays(2);
    Use().files->Write(GameURL::DataPath, damaged);
    EXPECT_EQ(PlaysAfterLoading(), 1) << damaged.substr(0, 40);
    SavePlays(5);
    // The save of 5 must not push the damaged text into the previous file, or the last good
    // document would be gone.
    Json previous = Json::parse(Use().files->Read(GameURL::PreviousDataPath), nullptr, false);
    EXPECT_TRUE(previous.is_object()) << "the good one stays until there are two again";
    // An empty file holds nothing worth keeping, so it is neither set aside nor reported.
    if (!damaged.empty()) {
      EXPECT_EQ(Use().files->Read(GameURL::DamagedDataPath), damaged);
      Expect("the save is damaged");
    }
    EXPECT_EQ(PlaysAfterLoading(), 5);
  }
  // The previous file has to go too, or the load would bring the old player back.
  HandleFile::DeleteOldData();
  EXPECT_EQ(PlaysAfterLoading(), 0) << "a new player";
}

TEST_F(DataTest, APartThatCannotBeWrittenOrReadStaysAsItIs) {
  SaveLoad::Instance()->Load();
  SavePlays(1);
  const Json before = Json::parse(Saved());
  // The null makes the card part fail on its own: c keeps its earlier text while the play count
  // beside it is still written and read.
  GameRS::Ins()->Cards->cards.push_back(nullptr);  // as when a card's file is broken
  for (int plays : {2, 3}) {
    Expect("CardCollectionData failed");
    SavePlays(plays);
    EXPECT_EQ(Json::parse(Saved())["c"], before["c"]);
    EXPECT_EQ(PlaysAfterLoading(), plays);
  }
  Expect("CardCollectionData failed");
}

TEST_F(DataTest, WhatANewerVersionSavedStaysAsItIs) {
  SaveLoad::Instance()->Load();
  SavePlays(1);
  Json newer = Json::parse(Saved());
  newer["ivt"]["its"].push_back({{"i", 9999}, {"a", 5}, {"until", "June"}});
  newer["c"]["c"].push_back({{"lv", 3}, {"o", 1}, {"skin", 2}});
  // The size is taken before the push below, so uz is the index of the added entry.
  newer["cd"]["uz"] = newer["cd"]["c"].size();  // a zone more
  newer["cd"]["c"].push_back(4);
  newer["cd"]["hw"].push_back(7);
  newer["cd"]["lv"].push_back({{"c1", 4}, {"h1", 7}, {"moons", 2}});
  newer["pets"] = {{"cat", {1, 2}}};
  Use().files->Write(GameURL::DataPath, newer.dump());
  // The second round starts from what the first one wrote, so unknown entries have to survive
  // being saved again.
  for (int plays : {2, 3}) {
    SaveLoad::Instance()->Load();
    SavePlays(plays);
    const Json saved = Json::parse(Saved());
    for (const char* part : {"ivt", "c", "cd", "pets"}) EXPECT_EQ(saved[part], newer[part]);
  }
  // What was kept for the newer version belongs to that save and must not pass to a new player.
  HandleFile::DeleteOldData();
  SaveLoad::Instance()->Load();
  SaveNow();
  for (const char* theirs : {"9999", "skin", "pets"}) EXPECT_EQ(Saved().find(theirs), std::string::npos) << theirs;
}

TEST_F(DataTest, OnlyASaveReplacesTheSave) {
  SaveLoad::Instance()->Load();
  SavePlays(3);
  // Being an object is not enough: {} and the error reply are refused as well, since they hold no
  // part of a save.
  for (const char* reply : {"", "[]", "7", "\"{}\"", "{}", "<html></html>", R"({"error":"busy"})"}) {
    EXPECT_FALSE(SaveLoad::SaveLocalData(reply)) << reply;
    EXPECT_EQ(PlaysAfterLoading(), 3) << reply;
  }
  const char* downloaded = R"({ "td": {"ct": 8, "stp": 100} })";
  EXPECT_TRUE(SaveLoad::SaveLocalData(downloaded));
  // The text is stored as it came, blanks included, and not written anew.
  EXPECT_EQ(Saved(), downloaded);
  EXPECT_EQ(PlaysAfterLoading(), 8);
}

TEST_F(DataTest, NothingIsSavedBetweenTwoPlayers) {
  SaveLoad::Instance()->Load();
  SavePlays(3);
  // After Reload the values in memory belong to nobody until the next load, so even a forced save
  // must not put the 0 over the 3.
  GameRS::Ins()->Reload();
  SavePlays(0);
  EXPECT_EQ(PlaysAfterLoading(), 3);
}

TEST_F(DataTest, ManyStrangeDocumentsLoad) {
  SaveLoad::Instance()->Load();
  GameRS::Ins()->SaveSquad->LoadFJson(Json::parse(R"({"st":true,"u":{"i1":[{"i":1,"r":1,"i1":1,"i2":1}]}})"));
  SaveNow();
  const std::string good = Saved();
  const std::string_view pieces[] = {"-1", "null", "{}", "[]", "\"\"", "99999999999999999999", "true", "1e308", ","};
  for (int i = 0; i < 300; i++) {
    std::string text = good;
    for (int edits = 0; edits < 3; edits++)
      text.replace(random->Next() % text.size(), random->Next() % 3, pieces[random->Next() % std::size(pieces)]);
    Json document = Json::parse(text, nullptr, false);
    // Texts that no longer parse to an object are left to the test of damaged saves; here the
    // syntax holds and the values are odd.
    if (!document.is_object()) continue;
    Use().files->Write(GameURL::DataPath, text);
    SaveLoad::Instance()->Load();
    SaveNow();
    EXPECT_TRUE(Json::parse(Saved(), nullptr, false).is_object()) << text;
  }
}

TEST_F(DataTest, APausedGameStaysPausedWhenThePlayerReturns) {
  http->reply = R"({"t":1700000000})";
  SaveLoad::Instance()->Load();
  for (float scale : {0.0f, 1.0f}) {
    Time::scale = scale;
    // The pause has to remember the scale it found: returning to a fixed 1 would start a game that
    // was paused before.
    World::AppPause(true);
    EXPECT_EQ(Time::scale, 0);
    World::AppPause(false);
    EXPECT_EQ(Time::scale, scale);
  }
  game->Play(1.2f);
  // Both rounds of pause and return ask for the time once.
  EXPECT_EQ(http->asked, 2);
  EXPECT_EQ(RM::Instance()->RealTime.Year, 2023);
}
