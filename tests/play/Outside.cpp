/*
 * Puts the surroundings of one played life into the game's table of services. The folder of the
 * save is emptied when the object is made and deleted when it goes. In between, Surround fills the
 * table anew for each start of the game, while the clock, the luck and the folder carry on.
 * Answers from the network go through World's queue, so the caller has to let the game run to get
 * them.
 */
#include "play/Outside.h"

#include <unistd.h>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "progression/Seasons.h"

using namespace Vastel;

namespace {

// In memory where the system offers that: the game saves after every reward.
std::filesystem::path NewFolder() {
  const std::filesystem::path memory = "/dev/shm";
  return (exists(memory) ? memory : std::filesystem::temp_directory_path()) / Fmt("ironvale-played-{0}", getpid());
}

}  // namespace

Outside::Outside(uint32_t seed)
    : now(DateTime::FromDate(2025, 3, 3).Seconds()), folder_(NewFolder()), luck_(SeededRandom(seed)) {
  std::filesystem::remove_all(folder_);  // a process that crashed may have had the same number
}

Outside::~Outside() { std::filesystem::remove_all(folder_); }

void Outside::Surround() {
  const DateTime today = DateTime::FromSeconds(now + serverIsAhead);
  const auto seasons = std::make_shared<Seasons>();
  seasons->SetSeason(today.Year, today.Month);
  Use() = LocalServices(Folder());
  // Asked while the local device still stands in the table; afterwards AppVersion answers with
  // this field.
  version_ = Use().device->AppVersion();
  askedToQuit = false;
  // shared_from_this throws unless a shared_ptr already owns this object.
  Use().clock = shared_from_this();
  Use().http = shared_from_this();
  Use().device = shared_from_this();
  Use().random = luck_;
  Use().remote = seasons;
}

void Outside::Get(const std::string&, Callback<std::string> done, Callback<std::string> failed) {
  if (!online) return World::Queue([failed] { failed("offline"); });
  World::Queue([this, done] { done(Json{{"t", now + serverIsAhead}}.dump()); });
}

void Outside::Post(const std::string&, const Fields&, Callback<std::string>, Callback<std::string> failed) {
  World::Queue([failed] { failed("no such service"); });
}
