/*
 * Tests the home music, the battle's music, single effects and the sounds of the fighters. The
 * fixture builds a SoundManager with its own sources, and the tests then call it directly, send
 * events or change its global switches. What counts is which SoundSource is playing after a given
 * time. When a SoundIG exists, calls for background music on the manager act on the battle's
 * sources, and fighter sounds respect the switch for effects.
 */
#include "Support.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/sound/SoundIG.h"
#include "framework/sound/SoundManager.h"
#include "framework/spare/SoundItems.h"

using namespace Vastel;

class SoundTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    sounds = (new SceneObject("SoundManager"))->Add<SoundManager>();
    sounds->backgroundMusic = Source("music");
    sounds->soundEffect = Source("effects");
    sounds->home = "music_home";
    sounds->tap = "tap";
    // Lets the manager wake with its sources already in place, before a test sends it events.
    game->Step();
  }
  SoundSource* Source(const char* name) { return (new SceneObject(name))->Add<SoundSource>(); }
  template <class Kind>
  SoundItem* Fighter() {
    auto* item = (new SceneObject("fighter"))->Add<Kind>();
    const auto voice = [&](const char* name) {
      SoundSource* source = Source(name);
      source->object->SetParent(item->object);
      source->clip = "burn";
      return source;
    };
    item->source = voice("attack");
    item->sourceSkill = voice("skill");
    item->attack = item->skill = "burn";
    if constexpr (std::derived_from<Kind, SecondSkillSound>) {
      item->source2 = voice("second");
      item->skill2 = "burn";
    }
    if constexpr (std::same_as<Kind, SoundU06>) item->sourceSkill2 = voice("burning");
    return item;
  }
  Ref<SoundManager> sounds;
};

TEST_F(SoundTest, HomeMusicFollowsItsSwitch) {
  EventDispatcher::Instance()->Dispatch(EventKey::OnLoadHomeScene);
  EXPECT_TRUE(sounds->backgroundMusic->IsPlaying());
  SoundManager::SetBackgroundMusicEnable(false);
  EXPECT_FALSE(sounds->backgroundMusic->IsPlaying());
  // With the switch off, a request to play stays silent. Turning the switch on starts the music
  // without another request.
  sounds->PlayBackgroundHome();
  EXPECT_FALSE(sounds->backgroundMusic->IsPlaying());
  SoundManager::SetBackgroundMusicEnable(true);
  EXPECT_TRUE(sounds->backgroundMusic->IsPlaying());
  EXPECT_FALSE(SoundManager::AutoDeploy());
  EXPECT_TRUE(SoundManager::GuideEnable());
}

TEST_F(SoundTest, TheBattleTakesTheMusicOver) {
  auto* battle = (new SceneObject("SoundIG"))->Add<SoundIG>();
  battle->Music = Source("battle music");
  battle->Ambience = Source("ambience");
  battle->Ambience->clip = "ambience";
  // Two tracks are needed for the last check, which expects the other one when the music starts
  // again.
  battle->music_prepare = {"music_setup", "music_setup_2"};
  battle->music_combat = {"music_fight"};
  game->Step();
  EXPECT_EQ(battle->Music->clip.name(), "music_setup");
  // The track starts almost silent and rises to 0.5 in about a second.
  EXPECT_LT(battle->Music->volume, 0.1f);
  Time::scale = 0;  // the fade goes on in a paused game
  game->Play(1.1f);
  EXPECT_FLOAT_EQ(battle->Music->volume, 0.5f);
  battle->CombatField();
  EXPECT_TRUE(battle->Ambience->IsPlaying());
  // The call goes to the home manager, yet it is the battle's music and ambience that stop. In the
  // same way, asking for the home music below brings back the battle's and leaves the home source
  // silent.
  sounds->PauseBackgroundMusic();
  EXPECT_FALSE(battle->Music->IsPlaying());
  EXPECT_FALSE(battle->Ambience->IsPlaying());
  sounds->PlayBackgroundHome();
  EXPECT_FALSE(sounds->backgroundMusic->IsPlaying());
  EXPECT_TRUE(battle->Music->IsPlaying());
  EXPECT_EQ(battle->Music->clip.name(), "music_setup_2") << "not the same again";
}

TEST_F(SoundTest, ATapIsDroppedWhileAnotherSounds) {
  sounds->PlaySoundEffect("tap");
  // Once the tap's own length has passed nothing sounds, so this second effect was dropped. Played
  // as a Duplicate further down, it is still heard after the tap has ended. The test relies on the
  // second clip being the longer one.
  sounds->PlaySoundEffect("win", SoundManager::PlaySoundType::Override);
  game->Play(SoundClip("tap").Length() + 0.1f);
  EXPECT_FALSE(sounds->soundEffect->IsPlaying());
  sounds->PlaySoundEffect("tap");
  sounds->PlaySoundEffect("win", SoundManager::PlaySoundType::Duplicate);
  game->Play(SoundClip("tap").Length() + 0.1f);
  EXPECT_TRUE(sounds->soundEffect->IsPlaying());
}

TEST_F(SoundTest, StoppingAFightersSoundsWorksAlsoWithEffectsOff) {
  auto* item = (new SceneObject("unit"))->Add<SoundItem2Skill>();
  item->source2 = Source("skill");
  // A looping source does not end by itself, so silence after StopSound can only come from that
  // call.
  item->source2->loop = true;
  item->skill2 = "burn";
  item->PlaySoundSkill2();
  EXPECT_TRUE(item->source2->IsPlaying());
  SoundManager::SetSoundEffectEnable(false);
  item->StopSound();
  EXPECT_FALSE(item->source2->IsPlaying());
  item->PlaySoundSkill2();
  EXPECT_FALSE(item->source2->IsPlaying());
}

TEST_F(SoundTest, EachFighterSoundsItsSkillInItsOwnWay) {
  const GameLinks links = Links();
  // The fighters are tested as in a running fight. The links are global, which is why they are
  // saved above and put back at the end.
  Links().isCombating = [] { return true; };
  struct Case {
    SoundItem* item;
    void (SoundItem::*play)();
    const char* heard;  // at once
    // A case that names only one text expects the same voices at once and 0.35 s later.
    const char* later = heard;
  };
  // The whole list is built before the first pass, so all the fighters exist side by side.
  // SoundU08Item is the one with a delay: silent at first, then heard with both voices.
  for (auto [item, play, heard, later] : {Case{Fighter<SoundItem>(), &SoundItem::PlaySkill, "skill "},
                                          {Fighter<SoundItem2Skill>(), &SoundItem::PlaySkill, "skill second "},
                                          {Fighter<SoundU13Item>(), &SoundItem::PlaySkill, "skill "},
                                          {Fighter<SoundU24Item>(), &SoundItem::PlaySoundEndSkill, "skill "},
                                          {Fighter<SoundU08Item>(), &SoundItem::PlaySkill, "", "skill second "},
                                          {Fighter<SoundU10Item>(), &SoundItem::PlaySkill, "second "},
                                          {Fighter<SoundU21Item>(), &SoundItem::PlayAttack, "attack "},
                                          {Fighter<SoundU26Item>(), &SoundItem::PlaySoundSkill2, "second "},
                                          {Fighter<SoundU06>(), &SoundItem::PlayBurnSound, "burning "}}) {
    const char* kind = TypeInfo::Find(typeid(*item))->name;
    // Looks only at this fighter's own children, in the order they were attached, so the other
    // fighters cannot disturb the result.
    const auto voices = [item = item] {
      std::string playing;
      for (SceneObject* voice : item->object->children())
        if (voice->Get<SoundSource>()->IsPlaying()) playing += voice->name.str() + " ";
      return playing;
    };
    (item->*play)();
    EXPECT_EQ(voices(), heard) << kind;
    game->Play(0.35f);
    EXPECT_EQ(voices(), later) << kind;
    // Twice the clip's length is enough for every voice to end, also one that started late.
    game->Play(2 * item->attack.Length());
    EXPECT_EQ(voices(), "") << kind;
  }
  Links() = links;
}
