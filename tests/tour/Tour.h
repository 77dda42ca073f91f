#pragma once
#include "Support.h"
#include "data/GameRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/text/LanguageSystem.h"
#include "online/PSave.h"
#include "play/Inspector.h"
#include "play/Player.h"

namespace Vastel {

// The real game from its first screen on, on a tall and on a short phone. The pictures are for people to look at; an
// error line, a flaw in a picture or a button that can't be pressed fails a tour.
// IRONVALE_TOURLANGUAGE=Ja plays it in that language; IRONVALE_TOURPICTURES=no checks only what needs no picture.
class Tour : public EngineTest, public testing::WithParamInterface<int> {
 protected:
  explicit Tour(std::string prefix = "") : prefix_(std::move(prefix)) {
    options.firstScene = 0;
    options.height = GetParam();
  }
  void SetUp() override {
    EngineTest::SetUp();
    if (language_.empty()) return;
    PSave::FirstOpenGame = false;  // a first start forgets the preferences
    for (const LangaugeContent& offered : LanguageSetting::Ins()->langauges)
      if (EnumName(offered.Type) == language_) LanguageSetting::SetLanguageType(offered.Type);
  }
  // Saves a picture and fails for each flaw that the Inspector finds in it.
  void Look(const std::string& name) {
    const std::vector<std::string> flaws = pictures_ ? inspector_.Inspect(FileOf(name)) : Inspector::LayoutFlaws();
    for (const std::string& flaw : flaws) ADD_FAILURE() << FileOf(name) << ": " << flaw;
  }
  // Only saves it: for the middle of an animation, where texts still fly and grow.
  void Glimpse(const std::string& name) {
    if (pictures_) inspector_.Save(FileOf(name));
  }
  void Tap(const std::string& name, float wait = 0.7f) {
    ASSERT_TRUE(game->Tap(name)) << name;
    game->Play(wait);
  }
  void ReachHome() {
    ASSERT_TRUE(Player(*game).ReachHome());
    ASSERT_TRUE(language_.empty() || EnumName(LanguageSystem::Instance()->Type) == language_);
    game->Play(1);
  }
  void EnterBattle(int zone) {
    Player player(*game);
    ASSERT_TRUE(player.ReachHome());
    game->Play(0.5f);
    GameRS::Ins()->Conqueror->UZ = zone;
    GameRS::Ins()->Conqueror->SetCurrentZoneIndex(zone);
    ASSERT_TRUE(player.EnterBattle());
    game->Play(2);
  }

 private:
  std::string FileOf(const std::string& name) const {
    return Fmt("build/tour/{0}{1}_{2}{3}.png", prefix_, name, options.height, language_);
  }
  std::string prefix_;  // of its pictures' names
  const std::string language_ = Setting("TourLanguage");
  const bool pictures_ = Setting("TourPictures") != "no";
  Inspector inspector_;
};

#define ON_BOTH_SCREENS(tour) \
  INSTANTIATE_TEST_SUITE_P(Screens, tour, testing::Values(2400, 1920), testing::PrintToStringParamName())

}  // namespace Vastel
