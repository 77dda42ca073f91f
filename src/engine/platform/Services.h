#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Callback.h"

namespace engine {

// The outside world behind small interfaces. Each has a stand-in that works on one machine; tests put their own in.

class Clock {
 public:
  virtual ~Clock() = default;
  virtual int64_t UnixSeconds() = 0;
  virtual int BaseOffsetMinutes() = 0;   // of the device's time zone, without summer time
  virtual int LocalOffsetMinutes() = 0;  // with it

  std::optional<int64_t> correction;  // seconds that a server's clock is ahead of this one, once it is known
};

class Random {
 public:
  virtual ~Random() = default;
  virtual uint32_t Next() = 0;
  virtual int Range(int from, int before);    // before is left out; an empty or reversed range answers from
  virtual float Range(float from, float to);  // both included, in either order
};

// Settings of this device: written through, and never torn.
class Preferences {
 public:
  virtual ~Preferences() = default;
  virtual bool Has(const std::string& key) = 0;
  virtual int GetInt(const std::string& key, int fallback = 0) = 0;
  virtual std::string GetText(const std::string& key, const std::string& fallback = "") = 0;
  virtual void SetInt(const std::string& key, int value) = 0;
  virtual void SetText(const std::string& key, const std::string& value) = 0;
  virtual void Delete(const std::string& key) = 0;
  virtual void DeleteAll() = 0;
};

// Files in the game's own folder; paths begin with "/" and stay inside it.
class Files {
 public:
  virtual ~Files() = default;
  virtual bool Claim() = 0;  // the folder, for this copy of the game; false while another copy has it
  virtual bool Exists(const std::string& path) = 0;
  // The file is there, but the last `Read` of it failed. Such a file is neither replaced nor deleted.
  virtual bool Unreadable(const std::string& path) = 0;
  virtual std::string Read(const std::string& path) = 0;                   // empty when missing
  virtual bool Write(const std::string& path, std::string_view text) = 0;  // replaced as a whole or not at all
  // The same for what is written in the middle of play: the old text stays under a second name, and the disk catches up
  // in the background. A loss of power costs at most the newest text.
  virtual bool Replace(const std::string& path, std::string_view text, const std::string& keptAs) = 0;
  virtual void Delete(const std::string& path) = 0;
};

// Requests to a server. One of the two callbacks runs, on the main thread, in a later frame; none when the owner is
// gone. Success is a complete reply with a status of 2xx, and `done` gets its body; `failed` gets the reason.
class Http {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;  // sent in this order
  virtual ~Http() = default;
  virtual void Get(const std::string& url, Callback<std::string> done, Callback<std::string> failed) = 0;
  virtual void Post(const std::string& url, const Fields& form, Callback<std::string> done,
                    Callback<std::string> failed) = 0;
};

class Network {
 public:
  virtual ~Network() = default;
  virtual bool Reachable() = 0;  // true unless the system knows better; asks nobody
};

// Purchases. `done` tells whether it was paid; `offer` says in words what is bought for how much.
class Store {
 public:
  virtual ~Store() = default;
  virtual std::string PriceText(const std::string& product, const std::string& fallback) = 0;
  virtual void Buy(const std::string& product, const std::string& offer, Callback<bool> done) = 0;
};

// The platform's sign-in for players.
class GamesSignIn {
 public:
  virtual ~GamesSignIn() = default;
  virtual bool SetUp() = 0;
  virtual void Authenticate(Callback<bool> done) = 0;  // may ask the player
  virtual bool SignedIn() = 0;
  virtual void SignOut() = 0;
  virtual std::string PlayerId() = 0;
};

enum class AdKind { Banner, Interstitial, Rewarded };

// What the showing of an advertisement has earned.
struct AdRevenue {
  int64_t micros = 0;  // millionths of the currency
  std::string currency;
  int precision = 0;  // the network's code for how sure it is
};

// One advertisement. Reports may come from any thread.
class AdProvider {
 public:
  enum class Report { Loaded, LoadFailed, Earned, Closed, ShowFailed };
  std::function<void(const AdRevenue&)> onPaid;  // may be empty
  virtual ~AdProvider() = default;
  virtual void Load(std::function<void(Report)> report) = 0;
  virtual bool Loaded() = 0;
  virtual void Show(std::function<void(Report)> report) = 0;
  virtual void Hide() {}  // a banner
};

// Where advertisements come from.
class AdNetwork {
 public:
  virtual ~AdNetwork() = default;
  virtual void Start(const std::string& gameId, std::function<void(bool)> done) = 0;  // `done` on any thread
  virtual std::shared_ptr<AdProvider> Open(AdKind kind, const std::string& unitId) = 0;
};

class RemoteValues {
 public:
  virtual ~RemoteValues() = default;
  virtual void Fetch(Callback<bool> done) = 0;
  virtual std::string Text(const std::string& key) = 0;  // the last fetched one, also of an earlier start
};

class Analytics {
 public:
  using Value = std::variant<int64_t, double, std::string>;
  using Values = std::vector<std::pair<std::string, Value>>;
  static std::string ToText(const Value& value);
  virtual ~Analytics() = default;
  // Whether the platform's services, remote values too, can run here. Answers on the main thread, maybe at once.
  virtual void CheckDependencies(Callback<bool> done) { done(true); }
  virtual void StartCollecting() {}
  virtual void Event(const std::string& name, const Values& values) = 0;
  virtual void UserProperty(const std::string& name, const std::string& value) = 0;
};

class Device {
 public:
  enum class Haptic { Plain, Selection, Failure, Success, Warning };
  virtual ~Device() = default;
  virtual std::string Id() = 0;          // stable, at least 7 characters
  virtual std::string AppVersion() = 0;  // "1.5.0"
  virtual void OpenLink(const std::string& url) = 0;
  virtual void Vibrate(Haptic pattern = Haptic::Plain) = 0;
  virtual void Quit() = 0;
};

// Settings of a start: from the environment variable of that name ("IRONVALE_" and the key in capitals) or from
// content/Settings.json.
std::string Setting(std::string_view key, std::string_view fallback = "");

struct Services {
  std::shared_ptr<Clock> clock;
  std::shared_ptr<Random> random;
  std::shared_ptr<Preferences> preferences;
  std::shared_ptr<Files> files;
  std::shared_ptr<Http> http;
  std::shared_ptr<Network> network;
  std::shared_ptr<Store> store;
  std::shared_ptr<GamesSignIn> games;
  std::shared_ptr<AdNetwork> adKit, secondAds;
  std::shared_ptr<RemoteValues> remote;
  std::shared_ptr<Analytics> analytics;
  std::shared_ptr<Device> device;
};
// The ones in use. Set before the game starts; the local stand-ins unless a test puts others in.
Services& Use();
Services LocalServices(const std::string& dataFolder);  // empty: the system's usual place
std::shared_ptr<Random> SeededRandom(uint32_t seed);

// What the platform's own windows would ask: "Buy gems_1 for $0.99?".
struct PlayerQuestion {
  std::string text, yes, no;
  float seconds = 0;  // an advertisement runs this long, then answers yes by itself; no skips it
};
// The local store, sign-in and advertisements ask through this box, which the game's screens set. Without one they
// take the setting "PlayerAnswers": yes unless it says "no".
inline std::function<void(const PlayerQuestion&, std::function<void(bool)> answer)> askPlayer;

}  // namespace engine
