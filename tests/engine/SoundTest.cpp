/*
 * Checks when sounds play, how long they last and what reaches the loudspeaker. The fixtures write
 * small WAV files into the content folder. SoundTest then moves the game's clock and asks the
 * sources whether they still play. HeardSoundTest has SDL's disk driver write its output to a file
 * and measures the samples in it.
 */
#include "engine/platform/Sound.h"

#include <SDL.h>

#include <filesystem>
#include <fstream>

#include "Support.h"

using namespace engine;

namespace {

// The lowest byte comes first, as WAV files want it: 8000 is 0x1F40 and gives 40 1F 00 00. With a
// count of 2 just the low half is kept. More than 4 would shift too far for 32 bits.
std::string Bytes(uint32_t number, int count = 4) {
  std::string bytes;
  for (int i = 0; i < count; i++) bytes += static_cast<char>(number >> 8 * i);
  return bytes;
}

}  // namespace

class SoundFiles : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    WriteContent("Datas/None", "{}");
  }
  // Quiet, unless it has a tone.
  void WriteWav(const std::string& name, float seconds, int tone = 0) {
    std::string samples(static_cast<size_t>(seconds * 8000), '\x80');
    // The sign changes after every 8 samples, which makes a square wave of 16 samples, or 500 Hz.
    // A tone of 10 swings between 118 and 138.
    for (size_t i = 0; i < samples.size(); i++) samples[i] += static_cast<char>(i / 8 % 2 ? tone : -tone);
    // In order: the length of this block, plain PCM, one channel, samples a second, bytes a
    // second, bytes per sample and bits per sample. The two rates are equal as a sample is one
    // byte.
    std::string format =
        "fmt " + Bytes(16) + Bytes(1, 2) + Bytes(1, 2) + Bytes(8000) + Bytes(8000) + Bytes(1, 2) + Bytes(8, 2);
    std::filesystem::create_directories(contentFolder + "/Sounds");
    // The RIFF length leaves out its own first 8 bytes: 4 for WAVE, 24 for the format block and 8
    // for the head of the data make 36.
    std::ofstream(contentFolder + "/Sounds/" + name + ".wav", std::ios::binary)
        << "RIFF" << Bytes(36 + samples.size()) << "WAVE" << format << "data" << Bytes(samples.size()) << samples;
  }
};

// Sounds without a device: they are not heard, but last as long.
class SoundTest : public SoundFiles {
 protected:
  // The files are written before a source names them. 0.2 and 1 second are chosen to end between
  // the moments at which PlaysByTheClock looks.
  void SetUp() override {
    SoundFiles::SetUp();
    WriteWav("short", 0.2f);
    WriteWav("long", 1);
    source = (new SceneObject("radio"))->Add<SoundSource>();
    source->clip = "long";
  }
  SoundSource* source;
};

TEST_F(SoundTest, PlaysByTheClock) {
  struct {
    const char* name;
    std::function<void(SoundSource&)> play;
    // With 1 second the long sound is heard at 0.1 and 0.7 but not at 1.3; the short one only at
    // 0.1.
    bool playing[3];  // after 0.1, 0.7 and 1.3 seconds
  } cases[] = {
      {"its clip", [](auto& s) { s.Play(); }, {true, true, false}},
      {"a loop",
       [](auto& s) {
         s.loop = true;
         s.Play();
       },
       {true, true, true}},
      {"a short one", [](auto& s) { s.PlayOnce("short"); }, {true, false, false}},
      {"a short one over it",
       [](auto& s) {
         s.Play();
         s.PlayOnce("short");
       },
       {true, true, false}},
      {"paused",
       [](auto& s) {
         s.Play();
         s.Pause();
       },
       {false, false, false}},
      {"paused and resumed",
       [](auto& s) {
         s.Play();
         s.Pause();
         s.Resume();
       },
       {true, true, false}},
      {"stopped",
       [](auto& s) {
         s.Play();
         s.PlayOnce("short");
         s.Stop();
         // Resume brings back what was paused, not what was stopped.
         s.Resume();
       },
       {false, false, false}},
      {"the game stands still",
       [](auto& s) {
         s.Play();
         // Sounds do not follow the game's time scale: this one ends when it would have anyway.
         Time::scale = 0;
       },
       {true, true, false}},
      {"inactive",
       [](auto& s) {
         s.Play();
         s.object->SetActive(false);
       },
       {false, false, false}},
      {"started while inactive",
       [](auto& s) {
         s.object->SetActive(false);
         s.Play();
       },
       {false, false, false}},
      {"nothing",
       [](auto& s) {
         s.clip = {};
         s.Play();
         // An empty clip and a missing file are passed over without a sound.
         s.PlayOnce("missing");
       },
       {false, false, false}},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    // A new source for each case, so that a loop or a pause is not carried over. It hides the
    // fixture's source of the same name.
    auto* source = (new SceneObject("radio"))->Add<SoundSource>();
    source->clip = "long";
    c.play(*source);
    for (int i = 0; i < 3; i++) {
      // The steps add up: 0.1, then 0.7, then 1.3 seconds.
      game->Play(i ? 0.6f : 0.1f);
      EXPECT_EQ(source->IsPlaying(), c.playing[i]) << i;
    }
    // The scale is shared by the whole game and would otherwise stay at 0 for the cases that
    // follow.
    Time::scale = 1;
  }
}

TEST_F(SoundTest, GoesOnAfterAPause) {
  source->Play();
  game->Play(0.8f);
  World::AppPause(true);
  EXPECT_FALSE(source->IsPlaying());
  // These two seconds must not count. Of the one second 0.2 are left, so the sound still plays
  // after the break and is over 0.3 seconds later.
  game->Play(2);
  World::AppPause(false);
  EXPECT_TRUE(source->IsPlaying());
  game->Play(0.3f);
  EXPECT_FALSE(source->IsPlaying());

  // Returning to the game wakes only what the game itself had silenced, not what the source
  // paused.
  source->Play();
  source->Pause();
  World::AppPause(true);
  World::AppPause(false);
  EXPECT_FALSE(source->IsPlaying()) << "what was paused before stays so";
}

TEST_F(SoundTest, ManySoundsAtOnceDoNoHarm) {
  // All of them start in the same moment, and the volume changes while they last. After 0.3
  // seconds they are over, and the source must still be able to start its own clip.
  for (int i = 0; i < 100; i++) source->PlayOnce("short");
  source->SetVolume(0.5f);
  game->Play(0.3f);
  source->Play();
  EXPECT_TRUE(source->IsPlaying());
}

TEST_F(SoundTest, LengthsNeedNoDevice) {
  Expect("Sounds/broken.wav is no sound that can be played");
  // The file starts like a sound and then ends, so it is found but cannot be read.
  std::ofstream(contentFolder + "/Sounds/broken.wav") << "RIFF";
  EXPECT_FLOAT_EQ(SoundClip("short").Length(), 0.2f);
  EXPECT_EQ(SoundClip("broken").Length(), 0);
  EXPECT_EQ(SoundClip("missing").Length(), 0);
  EXPECT_EQ(SoundClip().Length(), 0);
  // From here on the game's own sounds are measured. The world is cleared after the folder has
  // changed.
  Assets::SetFolder("content");
  World::Clear();
  EXPECT_NEAR(SoundClip("tap").Length(), 0.1f, 0.1f);
  EXPECT_GT(SoundClip("music_home").Length(), 5);
  // Reading a length must not start SDL's audio.
  EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO));
}

// Sounds on a device that writes down what is heard.
class HeardSoundTest : public SoundFiles {
 protected:
  struct Heard {
    // The greatest distance from silence, and the number of samples that are not silent.
    int peak, samples;
  };

  void SetUp() override {
    SoundFiles::SetUp();
    WriteWav("blow", 0.06f, /*tone=*/10);
    tape_ = dataFolder + "/tape";
    // The drivers are named before anything starts SDL, which reads these variables when it opens
    // a device. The disk driver writes raw samples to the tape instead of playing them.
    SDL_setenv("SDL_VIDEODRIVER", "dummy", /*overwrite=*/1);
    SDL_setenv("SDL_AUDIODRIVER", "disk", /*overwrite=*/1);
    SDL_setenv("SDL_DISKAUDIOFILE", tape_.c_str(), /*overwrite=*/1);
    SDL_InitSubSystem(SDL_INIT_VIDEO);
  }
  void TearDown() override {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SoundFiles::TearDown();
  }

  // Starts a sound on a new source, waits until the tape has grown far enough, and measures the
  // whole tape. The play function has to open the device, as file_size throws if there is no tape.
  Heard Listen(const std::function<void(SoundSource&)>& play) {
    play(*(new SceneObject("fighter"))->Add<SoundSource>());
    constexpr size_t kEnough = 22050 * sizeof(int16_t) / 4;  // a quarter of a second
    const auto size = std::filesystem::file_size(tape_);
    while (std::filesystem::file_size(tape_) < size + kEnough) SDL_Delay(5);
    // Ends the sounds before the tape is read.
    World::Clear();
    std::ifstream file(tape_, std::ios::binary);
    Heard heard{};
    // Reads signed samples of 16 bits, where silence is 0.
    for (int16_t sample; file.read(reinterpret_cast<char*>(&sample), sizeof sample);) {
      heard.peak = std::max(heard.peak, std::abs(sample));
      heard.samples += sample != 0;
    }
    return heard;
  }

 private:
  std::string tape_;
};

TEST_F(HeardSoundTest, TheSameBlowAtOnceIsNoLouder) {
  const int one = Listen([](SoundSource& source) { source.PlayOnce("blow"); }).peak;
  const int five = Listen([](SoundSource& source) {
                     for (int i = 0; i < 5; i++) source.PlayOnce("blow");
                   }).peak;
  const int later = Listen([this](SoundSource& source) {
                      source.PlayOnce("blow");
                      // The first blow lasts 0.06 seconds, so it is still sounding when the second
                      // begins 0.05 seconds later.
                      game->Play(0.05f);
                      source.PlayOnce("blow");
                    }).peak;
  EXPECT_GT(one, 0);
  // Five equal sounds laid over each other would be much louder; started in one moment they count
  // as one.
  EXPECT_EQ(five, one);
  // With a peak of 1000 for one blow, the two together must pass 1500.
  EXPECT_GT(later, one * 3 / 2) << "the next blow is heard beside it";
}

TEST_F(HeardSoundTest, AFightersPitchStrays) {
  std::vector<int> lengths;
  for (int i = 0; i < 3; i++)
    lengths.push_back(Listen([](SoundSource& source) {
                        // A higher pitch plays the same blow faster, so it leaves fewer samples
                        // that are not silent. Their number stands for the pitch.
                        source.variety = 0.2f;
                        source.PlayOnce("blow");
                      }).samples);
  std::ranges::sort(lengths);
  // Each length must be more than a tenth below the next longer one: if the longest is 1000, the
  // middle one has to be under 900. So no two of the three may sound nearly alike.
  EXPECT_LT(lengths[0], lengths[1] * 0.9);
  EXPECT_LT(lengths[1], lengths[2] * 0.9);
}
