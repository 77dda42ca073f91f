#include <SDL.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "Support.h"
#include "engine/draw/Art.h"
#include "framework/frames/Frame.h"

using namespace engine;

// Loads all that the game ships, whether a test plays with it or not. What is wrong says so in a line of the log.
class ContentTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    stopListening_ = ListenToLog([](LogLevel level, const std::string& line) {
      if (level == LogLevel::Warning) ADD_FAILURE() << line;
    });
  }
  void TearDown() override {
    stopListening_();
    EngineTest::TearDown();
  }

 private:
  std::function<void()> stopListening_;
};

TEST_F(ContentTest, EveryDataAssetLoads) {
  ASSERT_FALSE(Assets::List("Datas").empty());
  for (const std::string& path : Assets::List("Datas")) {
    const Json file = Assets::ReadJson(path);
    if (!file.contains("assets")) {
      EXPECT_TRUE(Assets::GetAny(path, typeid(void))) << path;
      continue;
    }
    for (auto& [entry, fields] : file["assets"].items())
      EXPECT_TRUE(Assets::GetAny(path + ":" + entry, typeid(void))) << path << ":" << entry;
  }
}

TEST_F(ContentTest, EveryTemplateAndSceneLoads) {
  ASSERT_FALSE(Assets::List("Prefabs").empty());
  for (const std::string& path : Assets::List("Prefabs")) {
    const bool listsTemplates = Assets::ReadJson(path).contains("class");  // such as the foes of a zone
    EXPECT_TRUE(listsTemplates ? !!Assets::GetAny(path, typeid(void)) : !!Assets::Template(path)) << path;
  }
  for (const std::string& path : Assets::List("Scenes"))
    if (path != "Scenes/Index") Assets::Template(path);  // a scene has no prototype to answer
}

TEST_F(ContentTest, EveryPictureShowsSomething) {
  constexpr int kEdge = 32;
  for (const auto& file : std::filesystem::directory_iterator(Assets::Folder() + "/Art")) {
    const Art* art = Art::Find(file.path().stem().string());
    SDL_Surface* drawn = art ? art->Draw(Look::Plain, kEdge, kEdge) : nullptr;
    ASSERT_TRUE(drawn) << file;
    const std::span pixels(static_cast<const uint32_t*>(drawn->pixels), drawn->w * drawn->h);
    EXPECT_TRUE(std::ranges::any_of(pixels, [](uint32_t argb) { return argb >> 24; })) << file;
    SDL_FreeSurface(drawn);
  }
}

// A layer answers nothing for a screen that it doesn't find, so a slip in a name would only show as a dead button.
TEST_F(ContentTest, EveryScreenThatIsOpenedHasItsLayout) {
  const std::regex opened(R"re((?:(?:Show|GetFrame)<|(?:ShowNamed|GetFrame)\("|"screen": ")(\w\w+))re");
  std::set<std::string> screens;
  for (const char* folder : {"src", "content/Prefabs"})
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      std::ifstream text(file.path());
      std::smatch found;
      for (std::string line; file.is_regular_file() && std::getline(text, line);)
        if ((line.find("Show") != line.npos || line.find("GetFrame") != line.npos ||
             line.find("screen") != line.npos) &&
            std::regex_search(line, found, opened))
          screens.insert(found[1]);
    }
  ASSERT_TRUE(screens.contains("QuitPopup"));
  for (const std::string& screen : screens) {
    const auto* frame = Assets::Template<Vastel::Frame>("Prefabs/" + screen);
    EXPECT_TRUE(frame && TypeInfo::Find(typeid(*frame))->name == screen) << screen;
  }
}
