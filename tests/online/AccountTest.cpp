/*
 * Signs a guest in and out through the settings against a running server process and checks
 * whether the device's or the server's copy of the game survives. Await plays the game in small
 * steps of real time while the server answers, and Tap builds on it to wait for its button. A
 * server started anew opens the same file, so it still knows what the previous one stored.
 */
#include "BackendProcess.h"
#include "Support.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/zones/ConquerorData.h"
#include "framework/frames/HudRoots.h"
#include "online/PSave.h"
#include "online/SaveUpload.h"
#include "play/Player.h"
#include "play/Veteran.h"

using namespace Vastel;

// The account as a player meets it: through the settings, with the real stand-in server and its file.
class AccountTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    options.firstScene = 0;
    StartServerAndGame();
    PassTheTutorial();  // with a save on the device, the guest comes in unasked
    ASSERT_TRUE(Await(IsHome));
  }
  void StartServerAndGame() {
    // Both are ended before either starts again, so the old server has let go of its file when the
    // next one opens it.
    game.reset();
    server.reset();
    server.emplace(dataFolder + "/server.db");
    server->Post("/__test/time", {{"t", std::to_string(clock->now)}});  // an evening: mornings bring an announcement
    StartGame();
  }
  // The game runs ahead while the server has its time to answer.
  template <class F>
  bool Await(F condition) {
    // Remembers success, so the condition isn't asked again once met. This matters when it acts,
    // as in Tap, where another call could tap twice.
    bool met = false;
    return PlayInRealTime(*game, [&] {
      met = met || condition();
      if (!met) game->Play(0.05f);
      return met;
    });
  }
  void Tap(const std::string& name) {
    ASSERT_TRUE(Await([&] { return game->Tap(name); })) << name;
    game->Play(0.7f);
  }
  void SignInFromTheSettings() {
    for (const char* name : {"settingButton", "loginButton", "askYes"}) Tap(name);
  }
  static bool IsHome() {
    return HomeHUD::HasInstance() && SaveLoad::Instance()->loaded && !SceneLoader::Instance()->loadGroup->activeSelf();
  }
  // Being signed in isn't enough: the upload must have caught up as well.
  static bool HasAccount() { return PSave::PlayAsAccount && !SaveUpload::Instance()->IsBehind(); }
  static int Coins() { return GameRS::Ins()->Inv->GetAmount(ConstantItemID::CoinID); }

  std::optional<BackendProcess> server;
};

TEST_F(AccountTest, AllIsThereAfterSigningOutAndQuitting) {
  SignInFromTheSettings();
  ASSERT_TRUE(Await(HasAccount));
  Tap("btnClose");
  Player player(*game);
  ASSERT_TRUE(player.EnterBattle() && player.PlayZone() && player.GoHome());
  const int coins = Coins();
  ASSERT_GT(coins, 0);

  Tap("settingButton");
  Tap("logOutButton");
  // Waits for the last upload, because confirming erases the save on the device.
  ASSERT_TRUE(Await(HasAccount));
  Tap("btnConfirm");
  game->Play(2);
  EXPECT_EQ(SaveLoad::LoadStringLocalData(), "");
  World::AppQuit();

  StartServerAndGame();
  Tap("loginButton");
  Tap("askYes");
  ASSERT_TRUE(Await(IsHome));
  EXPECT_EQ(Coins(), coins);
  EXPECT_EQ(GameRS::Ins()->Conqueror->UZ, 1);
}

TEST_F(AccountTest, WhatTheServerLacksIsNotSignedAway) {
  SignInFromTheSettings();
  ASSERT_TRUE(Await(HasAccount));
  // Stopped before the coins are given, so they can't reach it; signing out must then change
  // nothing.
  server.reset();
  Give({{ConstantItemID::CoinID, 777}});
  Tap("logOutButton");
  Tap("btnConfirm");
  game->Play(2);
  EXPECT_TRUE(IsHome());
  EXPECT_TRUE(PSave::PlayAsAccount);
  EXPECT_EQ(Coins(), 777);
}

TEST_F(AccountTest, AGuestLoadsTheAccountsGameFromTheSettings) {
  Give({{ConstantItemID::CoinID, 777}});
  server->Post("/__test/save", {{"uid", "player-one"}, {"data", SaveLoad::LoadStringLocalData()}});
  // The device moves on to 778 after its copy was sent, so the 777 at the end can only be the
  // server's.
  Give({{ConstantItemID::CoinID, 1}});
  SignInFromTheSettings();
  Tap("btnLoad");
  ASSERT_TRUE(Await(IsHome));
  EXPECT_EQ(Coins(), 777);
  Tap("settingButton");
  EXPECT_TRUE(game->Tap("logOutButton"));
}
