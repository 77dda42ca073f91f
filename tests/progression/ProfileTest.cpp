/*
 * Drives the check of a player's name against a server whose replies the test holds back, then the
 * rules for trimming and measuring a name and for loading a saved avatar. HeldHttp queues the
 * requests, and the test answers them by index, early, late or not at all, playing game time in
 * between so that the answers can arrive.
 */
#include "ProgressionTest.h"
#include "progression/profile/NameCheck.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

namespace {

// Keeps the requests, for a test to answer when it likes.
struct HeldHttp : ScriptedHttp {
  struct Request {
    std::string url;
    Fields fields;
    Callback<std::string> done, failed;
  };
  std::vector<Request> posts;

  void Post(const std::string& url, const Fields& fields, Callback<std::string> done,
            Callback<std::string> failed) override {
    posts.push_back({url, fields, done, failed});
  }
};

class NameCheckTest : public ProgressionTest {
 protected:
  NameCheckTest() { setenv("IRONVALE_BACKENDBASEURL", "http://server", /*overwrite=*/1); }
  // Taken back so that tests running later in this process do not see the address.
  ~NameCheckTest() override { unsetenv("IRONVALE_BACKENDBASEURL"); }
};

}  // namespace

TEST_F(NameCheckTest, OnlyAFreeNameIsStoredAndThenSent) {
  using enum NameCheck::Answer;
  Start();
  const auto server = std::make_shared<HeldHttp>();
  Use().http = server;
  NameCheck* check = (new SceneObject("check"))->Add<NameCheck>();
  std::vector<NameCheck::Answer> answers;
  const auto submit = [&](const char* name) {
    check->Submit(name, [&](NameCheck::Answer a) { answers.push_back(a); });
  };
  const std::string guest = GameRS::Ins()->Profile->pName;

  submit("Slow");
  // Slow is still waiting, so this sends no request, and its callback is not called at all.
  submit("Twice");
  game->Play(6);
  ASSERT_EQ(server->posts.size(), 1u);
  submit("Known");
  server->posts[0].done("0");  // late, and about another name
  game->Play(1);
  server->posts[1].done("1");
  game->Play(0.1f);
  submit("Broken");
  server->posts[2].failed("");
  game->Play(1);
  EXPECT_EQ(GameRS::Ins()->Profile->pName, guest);

  submit("Ada");
  server->posts[3].done("");
  game->Play(1);
  // Slow ran out of time, Known got "1", Broken failed and Ada got an empty reply; Twice left no
  // answer.
  EXPECT_EQ(answers, (std::vector{None, Taken, None, Free}));
  EXPECT_TRUE(server->posts.back().url.ends_with("/submit"));
  EXPECT_EQ(std::ranges::count(server->posts.back().fields, Http::Fields::value_type{"name", "Ada"}), 1);
  // Start drops what was not saved, so the check itself must have saved the name.
  Start();
  EXPECT_EQ(GameRS::Ins()->Profile->pName, "Ada");
}

TEST(NameRules, WhiteSpaceOfAnyScriptIsTrimmedAndPairsCountTwice) {
  EXPECT_EQ(NameCheck::Trimmed("\u3000 a b\u00a0\t"), "a b");
  EXPECT_EQ(NameCheck::Trimmed("   "), "");
  // The first three characters count one each, the emoji two, as it needs a surrogate pair in
  // UTF-16: 1 + 1 + 1 + 2.
  EXPECT_EQ(NameCheck::Length("a\u00e9\u3042\U0001F600"), 5);
}

TEST_F(ProgressionTest, ASavedAvatarThatDoesNotExistCountsAsTheFirst) {
  Start();
  // 999 and -1 match no avatar and fall back to 0; an "n" that is no list must not stop the
  // loading.
  const std::pair<const char*, int> blockAndAvatar[] = {
      {R"({"a": {"c": 3, "n": [true]}})", 3}, {R"({"a": {"c": 999}})", 0}, {R"({"a": {"c": -1, "n": 5}})", 0}};
  for (auto [block, avatar] : blockAndAvatar) {
    GameRS::Ins()->Profile->LoadFJson(Json::parse(block));
    EXPECT_EQ(GameRS::Ins()->Profile->avatar.Current().index, avatar) << block;
  }
}

}  // namespace Vastel
