/*
 * Drives the advertisement manager with a scripted network and checks which source shows, what the
 * caller hears and when failed loads are tried again. Show only keeps the report callback, so a
 * test decides how a showing ends by calling reportShown; what it reports reaches heard once the
 * game has played on. The last test leaves advertisements aside and follows events to the
 * statistics.
 */
#include <thread>

#include "RecordedAnalytics.h"
#include "data/DataTest.h"
#include "engine/core/Time.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "online/AnalyticsFacade.h"
#include "online/Tracking.h"
#include "online/ads/EMAdManager.h"

using namespace Vastel;
using Report = AdProvider::Report;

namespace {

// Both networks in one, whose units the test stocks by their ids.
struct ScriptedAds : AdNetwork {
  struct Ad : AdProvider {
    ScriptedAds* network = nullptr;
    std::string unit;
    bool loaded = false;
    void Load(std::function<void(Report)> report) override {
      network->loads[unit]++;
      // Looks for the id as part of the stocked text, so no id used here may be contained in
      // another. The report is made before Load returns.
      loaded = network->stocked.find(unit) != std::string::npos;
      report(loaded ? Report::Loaded : Report::LoadFailed);
    }
    bool Loaded() override { return loaded; }
    void Hide() override { network->shown.clear(); }
    void Show(std::function<void(Report)> report) override {
      // A showing uses the advertisement up; another Load is needed before the next.
      loaded = false;
      network->shown = unit;
      network->reportShown = std::move(report);
      // Guarded because calling an empty std::function throws.
      if (onPaid) onPaid({1234567, "USD", 3});
    }
  };
  std::string stocked = "mediated plain Rewarded_Android", shown;
  std::map<std::string, int> loads;
  std::function<void(Report)> reportShown;

  void Start(const std::string&, std::function<void(bool)> done) override { done(true); }
  std::shared_ptr<AdProvider> Open(AdKind, const std::string& unitId) override {
    auto ad = std::make_shared<Ad>();
    ad->network = this;
    ad->unit = unitId;
    return ad;
  }
};

}  // namespace

class AdsTest : public EngineTest {
 protected:
  void SetUp() override {
    setenv("IRONVALE_REWARDADMEDIATIONANDROID", "mediated", /*overwrite=*/1);
    setenv("IRONVALE_REWARDADUNITIDANDROID", "plain", /*overwrite=*/1);
    EngineTest::SetUp();
    // One object serves as both networks, so its loads and shown cover all sources together.
    Use().adKit = Use().secondAds = ads;
    Use().analytics = analytics;
    Use().network = network;
    auto* holder = new SceneObject("ads");
    holder->Add<EMAdManager>()->adsManager = holder->Add<AdsManager>();
    // The note goes into the same string as the callbacks, so "513 earned" also proves that the
    // event comes before the reward.
    EventDispatcher::Instance()->AddListener(EventKey::OnWatchRewardAdSuccess,
                                             {holder, [this](int) { heard += "513 "; }});
  }
  void Show() {
    EMAdManager::Instance()->ShowRewardAds([this] { heard += "earned"; }, [this] { heard += "failed"; });
  }
  std::shared_ptr<ScriptedAds> ads = std::make_shared<ScriptedAds>();
  std::shared_ptr<RecordedAnalytics> analytics = std::make_shared<RecordedAnalytics>();
  std::shared_ptr<SwitchedNetwork> network = std::make_shared<SwitchedNetwork>();
  std::string heard;
};

TEST_F(AdsTest, EachShowingIsAnsweredOnceOnTheMainThread) {
  game->Play(3.5f);
  // Reports may come in either order or twice, yet each showing gets one answer. Closed without
  // Earned counts as failed.
  const std::pair<std::vector<Report>, const char*> cases[] = {
      {{Report::Earned, Report::Closed}, "513 earned"},
      {{Report::Closed, Report::Earned}, "513 earned"},
      {{Report::Earned, Report::Earned, Report::Closed, Report::Closed}, "513 earned"},
      {{Report::Closed}, "failed"},
      {{Report::ShowFailed}, "failed"}};
  for (const auto& ending : cases) {
    heard.clear();
    Show();
    EXPECT_EQ(ads->shown, "mediated") << "it was loaded again";
    // Reports from a second thread; the join makes sure that all are in before heard is read.
    std::thread([&] { std::ranges::for_each(ending.first, ads->reportShown); }).join();
    EXPECT_EQ(heard, "");
    game->Play(0.1f);
    EXPECT_EQ(heard, ending.second);
  }
  network->on = false;
  heard.clear();
  Show();
  // Without a connection the answer comes at once, with no frame played.
  EXPECT_EQ(heard, "failed");
}

TEST_F(AdsTest, TheFirstSourceWithAnAdvertisementShowsIt) {
  ads->stocked = "plain Rewarded_Android";
  // The first load comes at 3 seconds: nothing is ready at 2.9, but it is at 3.5.
  game->Play(2.9f);
  EXPECT_FALSE(EMAdManager::Instance()->HasRewardAds());
  game->Play(0.6f);
  // With nothing for the mediated unit, the plain one goes first. Its showing uses it up, so the
  // next falls to the second network.
  for (const char* unit : {"plain", "Rewarded_Android"}) {
    Show();
    EXPECT_EQ(ads->shown, unit);
  }
  EXPECT_FALSE(EMAdManager::Instance()->HasRewardAds()) << "one that failed to load is not ready";
  game->Step();
  ASSERT_EQ(analytics->events.size(), 1u) << "only the kit tells its revenue";
  const Analytics::Values& paid = analytics->events[0].second;
  EXPECT_EQ(paid.at(0).second, Analytics::Value(1234567));
  // The same sum as above in whole units: 1234567 millionths are 1.234567.
  EXPECT_EQ(paid.at(1).second, Analytics::Value(1.234567f));
  EXPECT_EQ(paid.at(4).second, Analytics::Value(std::string("plain")));
}

TEST_F(AdsTest, BannersAndInterstitialsComeFromTheSourceThatHasThem) {
  ads->stocked = "Banner_Android Interstitial_Android";
  // These ids aren't stocked, so the sources asked earlier fail to load and only the last has
  // anything to show.
  setenv("IRONVALE_BANNERMEDIATIONANDROID", "none", /*overwrite=*/1);
  setenv("IRONVALE_BANNERUNITIDANDROID", "none", /*overwrite=*/1);
  setenv("IRONVALE_INTERSTITIALMEDIATIONANDROID", "none", /*overwrite=*/1);
  setenv("IRONVALE_INTERSTITIALUNITIDANDROID", "none", /*overwrite=*/1);
  EMAdManager* door = EMAdManager::Instance();
  door->adsManager->useBanner = door->adsManager->useInterstitial = true;
  game->Play(3.5f);

  AdsManager::SetAdsRemoved(true);
  door->ShowBanner();
  EXPECT_EQ(ads->shown, "");
  AdsManager::SetAdsRemoved(false);
  door->ShowBanner();
  EXPECT_EQ(ads->shown, "Banner_Android");
  door->HideBanner();
  EXPECT_EQ(ads->shown, "");

  door->ShowInterstitialAds([this] { heard += "closed"; });
  EXPECT_EQ(ads->shown, "Interstitial_Android");
  // Closing must both answer the caller and fetch the next interstitial.
  ads->reportShown(Report::Closed);
  game->Play(0.1f);
  EXPECT_EQ(heard, "closed");
  EXPECT_TRUE(door->adsManager->IsInterstitialLoaded()) << "the next one";
}

TEST_F(AdsTest, FailedLoadsAreTriedFiveTimesMore) {
  ads->stocked = "";
  // Steps the game until the load count of the plain unit changes, or gives up after 15000 steps,
  // which are 1500 seconds.
  const auto secondsToNextLoad = [this] {
    constexpr int kLongest = 15000;  // steps of 0.1 s
    int steps = 0;
    for (const int before = ads->loads["plain"]; ads->loads["plain"] == before && steps < kLongest; steps++)
      game->Step(0.1f);
    return steps / 10.0f;
  };
  // 3 is the wait for the first load, and 2 to 1200 are the waits for the five further tries. The
  // final 1500 is the limit of the count itself: no other load came.
  for (float expected : {3, 2, 60, 300, 600, 1200, 1500}) EXPECT_NEAR(secondsToNextLoad(), expected, 0.9f);

  // Loads once with success and once without, so that the schedule is reset and then begins again.
  for (const char* stock : {"plain", ""}) {
    ads->stocked = stock;
    EMAdManager::Instance()->adsManager->RequestRewardBasedVideo();
  }
  // The 5 seconds are longer than the 2 second wait. If paused time counted, the load would have
  // come during them.
  Time::scale = 0;
  game->Play(5);
  Time::scale = 1;
  EXPECT_NEAR(secondsToNextLoad(), 2, 0.3f) << "one success starts the schedule anew, and a pause does not count";
}

TEST_F(AdsTest, OnlyBuiltEventsWaitForTheStatistics) {
  // Adding a key that is already there changes nothing: 3 stays, and is sent as text.
  Tracking::LogEvent("built", ParameterBuilder::Create("level", 3).Add("level", 4));
  Tracking::SimpleTrack("direct");
  game->Play(1.5f);
  ASSERT_EQ(analytics->events.size(), 1u);
  // Only this answer lets the built event go; the direct one was sent without it.
  analytics->checked(true);
  ASSERT_EQ(analytics->events.size(), 2u);
  EXPECT_EQ(analytics->events[1].second, (Analytics::Values{{"level", std::string("3")}}));
}
