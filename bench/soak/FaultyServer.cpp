// Signs in and plays while one call of the server goes wrong, then again when all is well: the account's progress
// must be there.
#include <filesystem>

#include "../Bench.h"
#include "BackendProcess.h"
#include "Soak.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/SaveLoad.h"
#include "engine/core/World.h"
#include "online/GameLogin.h"
#include "online/GameURL.h"
#include "online/RemoteSystem.h"

using namespace Vastel;

namespace {

constexpr const char* kPaths[] = {GameURL::RealTime,         "/standin/remote-config", GameURL::DownloadData,
                                  GameURL::UploadData,       GameURL::SetPower,        GameURL::ExistAccount,
                                  GameURL::UploadUserProfile};
const Http::Fields kFaults[] = {{{"status", "500"}},     {{"status", "0"}}, {{"body", "<html>"}},
                                {{"body", "{\"td\":{"}}, {{"body", "[]"}},  {{"delay_ms", "300"}}};
constexpr int kCoins = 777;
constexpr const char* kSave = R"({"td":{"ct":1},"ivt":{"its":[{"i":1,"a":777}]}})";

// One start of the game; answers the player's coins, or -1 when the home scene was not reached.
int Coins(const std::string& folder) {
  constexpr float kLimit = 6;  // seconds
  Game game({.data = folder, .window = false, .firstScene = 1});
  for (float t = 0; t < kLimit && World::CurrentScene() != 2; t += 0.01f) {
    game.Tap("loginButton");
    game.Tap("askYes");
    game.Tap("btnKeep");  // an upload that was answered but dropped leaves two saves to choose from
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    game.Step(0.01f);
  }
  if (World::CurrentScene() != 2) return -1;
  SaveLoad::Instance()->Save();
  GameLogin::Instance()->ForceUploadUserProfile();
  RemoteSystem::Instance()->power.UploadPower(0, 0, 0);
  bool answered = false;
  auto answer = [&answered](std::string) { answered = true; };
  GameURL::Post(GameURL::ExistAccount, GameLogin::GetUserId(), {{"name", "Ann"}}, answer, answer);
  if (!PlayInRealTime(game, [&answered] { return answered; })) return 0;
  return GameRS::Ins()->Inv->GetAmount(1);
}

}  // namespace

int FaultyServer(uint32_t seed) {
  const auto folder = std::filesystem::temp_directory_path() / ("ironvale-server-" + std::to_string(seed));
  BackendProcess server;
  int cases = 0, losses = 0;
  for (const char* path : kPaths) {
    for (Http::Fields fault : kFaults) {
      std::filesystem::remove_all(folder);
      server.Post("/__test/reset", {});
      server.Post("/__test/save", {{"uid", "player-one"}, {"data", kSave}});
      fault.insert(fault.end(), {{"path", path}, {"times", "1000"}});
      server.Post("/__test/fault", fault);
      int coins = Coins(folder);
      server.Post("/__test/fault", {{"path", path}, {"times", "0"}});
      cases++;
      losses += (coins != -1 && coins != kCoins) || Coins(folder) != kCoins;
    }
  }
  std::filesystem::remove_all(folder);
  Print("server_fault_cases", cases, "cases");
  Print("server_fault_losses", losses, "cases");
  return losses;
}
