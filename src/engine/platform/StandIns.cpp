// What a phone's platform offers, played by this machine: the store, the sign-in, advertisements, remote values.
#include <nlohmann/json.hpp>

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/platform/LocalServices.h"

namespace engine {

namespace {

// Templates pass through here with their {0} still open and are filled in afterwards, so a
// translation has to keep that mark. Without a translator the English text is used.
std::string Translated(std::string_view english) {
  return translateQuestion ? translateQuestion(english) : std::string(english);
}

// Answers in a later frame, as a phone's own window would.
void Ask(const PlayerQuestion& question, std::function<void(bool)> answer) {
  // With a box set, the box alone decides when to answer. Without one, the setting is read when
  // the queued call runs, and any value but "no" counts as yes.
  if (askPlayer) return askPlayer(question, std::move(answer));
  World::Queue([answer = std::move(answer)] { answer(Setting("PlayerAnswers", "yes") != "no"); });
}

class StandInStore : public Store {
 public:
  // The price is whatever the caller falls back on, for every product.
  std::string PriceText(const std::string&, const std::string& fallback) override { return fallback; }
  void Buy(const std::string& product, const std::string& offer, Callback<bool> done) override {
    // The player's answer is the whole purchase: yes is reported as paid, no as not paid.
    Ask({Fmt(Translated("Buy {0}? No money is taken."), offer), Translated("Buy"), Translated("Cancel")},
        [done](bool yes) { done.Try("purchase", yes); });
  }
};

// Being signed in is kept twice: `signedIn_` for this run, and a file with the accepted player's
// id for later ones. Even when the file matches, a new object counts as signed out until
// `Authenticate` has finished.
class StandInGames : public GamesSignIn, public std::enable_shared_from_this<StandInGames> {
 public:
  explicit StandInGames(std::shared_ptr<Files> files) : files_(std::move(files)) {}
  bool SetUp() override { return true; }
  void Authenticate(Callback<bool> done) override {
    // Both ways to an answer end in `Finish`. The strong reference keeps this object alive while a
    // question is open.
    auto finish = [self = shared_from_this(), done](bool yes) { self->Finish(yes, done); };
    // Whoever accepted once is not asked again at the next start.
    if (files_->Read(kAccepted) == PlayerId()) return World::Queue([finish] { finish(true); });
    // Reached when the file is missing or names another player, so a change of the setting
    // "PlayerId" brings the question back.
    Ask({Fmt(Translated("Sign in as {0}?"), PlayerId()), Translated("Sign in"), Translated("Cancel")}, finish);
  }
  bool SignedIn() override { return signedIn_; }
  void SignOut() override {
    signedIn_ = false;
    // Without this the next `Authenticate` would accept the player again without asking.
    files_->Delete(kAccepted);
  }
  std::string PlayerId() override { return Setting("PlayerId", "player-one"); }

 private:
  static constexpr const char* kAccepted = "/signed-in";
  // The state is set before `done` runs, so a listener that calls `SignedIn` there gets the new
  // answer. A no writes nothing and is therefore not remembered.
  void Finish(bool yes, const Callback<bool>& done) {
    signedIn_ = yes;
    if (yes) files_->Write(kAccepted, PlayerId());
    done.Try("sign-in", yes);
  }
  std::shared_ptr<Files> files_;
  bool signedIn_ = false;
};

// A desktop window has no room for banners, so none ever loads.
class StandInAd : public AdProvider {
 public:
  explicit StandInAd(AdKind kind) : kind_(kind) {}
  void Load(std::function<void(Report)> report) override {
    // Set before the report, which runs inside this call: a listener may show the advertisement at
    // once.
    loaded_ = kind_ != AdKind::Banner;
    report(loaded_ ? Report::Loaded : Report::LoadFailed);
  }
  bool Loaded() override { return loaded_; }
  void Show(std::function<void(Report)> report) override {
    if (!loaded_) return report(Report::ShowFailed);
    // One load is good for one showing; the next `Show` fails until `Load` has run again.
    loaded_ = false;
    // Yes needs no button, as it comes by itself after 3 seconds. Watching to the end reports
    // Earned and then Closed, a skip only Closed.
    Ask({Translated("Your advertisement could stand here."), "", Translated("Skip"), 3}, [report](bool watched) {
      if (watched) report(Report::Earned);
      report(Report::Closed);
    });
  }

 private:
  AdKind kind_;
  bool loaded_ = false;
};

class StandInAds : public AdNetwork {
 public:
  void Start(const std::string&, std::function<void(bool)> done) override { done(true); }
  std::shared_ptr<AdProvider> Open(AdKind kind, const std::string&) override {
    return std::make_shared<StandInAd>(kind);
  }
};

// Values that the makers change without a new version; the last ones are kept for a start without a network.
class ServerValues : public RemoteValues {
 public:
  explicit ServerValues(std::shared_ptr<Files> files) : files_(std::move(files)) {}
  void Fetch(Callback<bool> done) override {
    // Holds the files instead of this object, which the reply therefore does not need.
    auto fetched = [files = files_, done](std::string text) {
      // Checked before writing, so that a reply such as a list or an error page cannot replace the
      // last good values.
      bool good = ReadFlat(text).is_object();
      if (good) files->Write(kFile, text);
      else LogWarning("The remote values are no JSON object; the last ones stay");
      done.Try("remote values", good);
    };
    // Whole hours, cut towards zero: 120 minutes give 2, and 330 give 5.
    const int hours = Use().clock->BaseOffsetMinutes() / 60;  // the months of the values are the player's
    Use().http->Get(Fmt("{0}/standin/remote-config?hours={1}", Setting("BackendBaseUrl"), hours),
                    Callback<std::string>(fetched),
                    Callback<std::string>([done](std::string) { done.Try("remote values", false); }));
  }
  // Reads the file anew at each call, so fetched values count as soon as they are written. A
  // missing key and a value that is not a string, such as 5 instead of "5", both give an empty
  // text.
  std::string Text(const std::string& key) override {
    Json values = ReadFlat(files_->Read(kFile));
    if (!values.is_object()) return "";
    auto found = values.find(key);
    return found != values.end() && found->is_string() ? found->get<std::string>() : "";
  }

 private:
  static constexpr const char* kFile = "/remote-values.json";
  std::shared_ptr<Files> files_;
};

}  // namespace

std::shared_ptr<Store> LocalStore() { return std::make_shared<StandInStore>(); }
// `Authenticate` calls `shared_from_this`, which throws unless a shared_ptr owns the object.
std::shared_ptr<GamesSignIn> LocalGames(std::shared_ptr<Files> files) {
  return std::make_shared<StandInGames>(std::move(files));
}
std::shared_ptr<AdNetwork> LocalAds() { return std::make_shared<StandInAds>(); }
std::shared_ptr<RemoteValues> LocalRemoteValues(std::shared_ptr<Files> files) {
  return std::make_shared<ServerValues>(std::move(files));
}

}  // namespace engine
