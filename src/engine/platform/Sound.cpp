#include "engine/platform/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/content/Fields.h"
#include "engine/content/Package.h"
#include "engine/core/Time.h"
#include "engine/core/World.h"
#include "engine/platform/Services.h"

namespace engine {

FIELDS(SoundSource, Component, clip, volume, loop, playOnEnable, variety)

namespace {

// One of the sounds that are heard at the same time. Its place in the list is its channel on the device.
struct Voice {
  const SoundSource* source = nullptr;  // null when it is free
  bool over = false;                    // a short sound over the source's own clip
  bool loop = false;
  bool paused = false, byApp = false;  // whether it was the app's pause
  float volume = 1;                    // besides the source's
  double ends = 0;                     // real time; while paused, the seconds that are left
  bool IsHeard() const { return source && !paused && (loop || ends > Time::real); }
};
std::array<Voice, 32> voices;

struct Recording {
  std::string file;            // below content/; empty when there is none
  float length = -1;           // seconds, once somebody asked
  Mix_Chunk* chunk = nullptr;  // once it was heard
  Mix_Chunk* strays[2] = {};   // the same a little lower and a little higher
  double began = -1;           // real time, when it was last heard from its start
};
std::unordered_map<Name, Recording> recordings;
enum { Untried, Open, Silent } device = Untried;

uint32_t NumberAt(const std::string& bytes, size_t at) {
  uint32_t number = 0;
  if (at + 4 <= bytes.size()) std::memcpy(&number, &bytes[at], 4);
  return number;
}

// The lengths stand in the files, so that no device is needed to know them.
float WavSeconds(const std::string& bytes) {
  size_t bytesPerSecond = 0;
  for (size_t at = 12; at + 8 <= bytes.size();) {
    uint32_t size = NumberAt(bytes, at + 4);
    if (bytes.compare(at, 4, "fmt ") == 0) bytesPerSecond = NumberAt(bytes, at + 16);
    if (bytes.compare(at, 4, "data") == 0 && bytesPerSecond)
      return static_cast<float>(std::min<size_t>(size, bytes.size() - at - 8)) / bytesPerSecond;
    at += 8 + size + size % 2;
  }
  return 0;
}
float OggSeconds(const std::string& bytes) {
  size_t header = bytes.find("\x01vorbis"), lastPage = bytes.rfind("OggS");
  if (header == bytes.npos || lastPage == bytes.npos) return 0;
  uint32_t samplesPerSecond = NumberAt(bytes, header + 12);
  return samplesPerSecond ? static_cast<float>(NumberAt(bytes, lastPage + 6)) / samplesPerSecond : 0;
}

Recording& Find(Name name) {
  auto [at, isNew] = recordings.try_emplace(name);
  if (!isNew) return at->second;
  for (const char* ending : {".wav", ".ogg"}) {
    std::string file = "Sounds/" + name.str() + ending;
    if (IsPackaged(Assets::Folder() + "/" + file)) at->second.file = file;
  }
  return at->second;
}

float LengthOf(Recording& recording) {
  if (recording.length >= 0 || recording.file.empty()) return std::max(recording.length, 0.0f);
  std::string bytes = Assets::Text(recording.file);
  recording.length = recording.file.ends_with(".ogg") ? OggSeconds(bytes) : WavSeconds(bytes);
  if (recording.length == 0) LogError("{0} is no sound that can be played", recording.file);
  return recording.length;
}

// Opened at the first sound, and only by a game that shows a window.
bool HasDevice() {
  if (device != Untried) return device == Open;
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return false;
  device = Silent;
  if (Setting("sound") == "off") return false;
  // As the recordings are: so they take a quarter of the memory that they would in a device's usual stereo.
  if (Mix_OpenAudioDevice(22050, AUDIO_S16SYS, /*channels=*/1, /*chunksize=*/512, nullptr, /*allowed_changes=*/0) !=
      0) {
    LogWarning("The game stays silent: {0}", SDL_GetError());
    return false;
  }
  Mix_AllocateChannels(voices.size());
  device = Open;
  return true;
}

void CloseDevice() {
  if (device == Open) {
    Mix_HaltChannel(-1);
    for (auto& [name, recording] : recordings)
      for (Mix_Chunk* chunk : {recording.chunk, recording.strays[0], recording.strays[1]}) Mix_FreeChunk(chunk);
    Mix_CloseAudio();
  }
  device = Untried;
  recordings.clear();
  voices.fill({});
}
[[maybe_unused]] const bool closes = (World::AtClear(CloseDevice), true);

void SetChannelVolume(int channel) {
  const Voice& voice = voices[channel];
  constexpr float kHeadroom = 0.7f;  // many voices at once must not clip
  float volume = kHeadroom * std::clamp(voice.volume * voice.source->volume, 0.0f, 1.0f);
  if (device == Open) Mix_Volume(channel, static_cast<int>(volume * MIX_MAX_VOLUME));
}

// Faster, and so higher, or slower and lower.
Mix_Chunk* AtSpeed(const Mix_Chunk& from, float speed) {
  const auto* samples = reinterpret_cast<const int16_t*>(from.abuf);
  const size_t last = from.alen / sizeof(int16_t) - 1, count = static_cast<size_t>(last / speed);
  auto* result = static_cast<int16_t*>(SDL_malloc(count * sizeof(int16_t)));
  for (size_t i = 0; i < count; i++) {
    const float at = i * speed;
    const auto before = std::min(static_cast<size_t>(at), last - 1);
    result[i] = static_cast<int16_t>(std::lerp(samples[before], samples[before + 1], at - before));
  }
  Mix_Chunk* chunk = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(result), count * sizeof(int16_t));
  chunk->allocated = 1;  // it frees the samples, too
  return chunk;
}

// What is heard often must not be the same each time.
Mix_Chunk* Choose(Recording& recording, float variety) {
  static unsigned turn = 0;
  if (!recording.chunk) recording.chunk = Mix_LoadWAV((Assets::Folder() + "/" + recording.file).c_str());
  if (variety == 0 || !recording.chunk || recording.chunk->alen < 2 * sizeof(int16_t) || ++turn % 3 == 0)
    return recording.chunk;
  Mix_Chunk*& stray = recording.strays[turn % 3 - 1];
  if (!stray) stray = AtSpeed(*recording.chunk, turn % 3 == 1 ? 1 - variety : 1 + variety);
  return stray;
}

void Begin(const SoundSource& source, const SoundClip& clip, bool over, bool loop, float volume) {
  if (!clip || !source.IsLive()) return;
  Recording& recording = Find(clip.name());
  float length = LengthOf(recording);
  auto free = std::find_if(voices.begin(), voices.end(), [](auto& v) { return !v.IsHeard() && !v.paused; });
  if (length == 0 || free == voices.end()) return;
  *free = {&source, over, loop, false, false, volume, Time::real + length};
  constexpr double kAtOnce = 0.04;  // seconds; two of the same would only be one that is too loud
  if (!HasDevice() || (over && Time::real - recording.began < kAtOnce)) return;
  recording.began = Time::real;
  int channel = static_cast<int>(free - voices.begin());
  SetChannelVolume(channel);
  Mix_PlayChannel(channel, Choose(recording, source.variety), loop ? -1 : 0);
}

template <class F>
void EachVoice(const SoundSource* source, F visit) {
  for (size_t i = 0; i < voices.size(); i++)
    if (voices[i].source == source) visit(voices[i], static_cast<int>(i));
}

void End(Voice& voice, int channel) {
  voice = {};
  if (device == Open) Mix_HaltChannel(channel);
}

void Hold(const SoundSource* source, bool byApp) {
  EachVoice(source, [&](Voice& voice, int channel) {
    if (!voice.IsHeard()) return;
    voice.paused = true;
    voice.byApp = byApp;
    voice.ends -= Time::real;
    if (device == Open) Mix_Pause(channel);
  });
}

void GoOn(const SoundSource* source, bool byApp) {
  EachVoice(source, [&](Voice& voice, int channel) {
    if (!voice.paused || voice.byApp != byApp) return;
    voice.paused = false;
    voice.ends += Time::real;
    if (device == Open) Mix_Resume(channel);
  });
}

}  // namespace

float SoundClip::Length() const { return name_ ? LengthOf(Find(name_)) : 0; }

void SoundClip::ReadFrom(const Json& json, Reading& reading) {
  ReadValue(name_, json, reading);
  if (name_ && Find(name_).file.empty()) reading.Wrong(json, "names no file in Sounds");
}

void SoundSource::Play() {
  EachVoice(this, [](Voice& voice, int channel) {
    if (!voice.over) End(voice, channel);
  });
  Begin(*this, clip, false, loop, 1);
}

void SoundSource::PlayOnce(const SoundClip& once, float volume) { Begin(*this, once, true, /*loop=*/false, volume); }

void SoundSource::Stop() { EachVoice(this, End); }
void SoundSource::Pause() { Hold(this, /*byApp=*/false); }
void SoundSource::Resume() { GoOn(this, /*byApp=*/false); }
void SoundSource::WhenAppPauses() { Hold(this, /*byApp=*/true); }
void SoundSource::WhenAppResumes() { GoOn(this, /*byApp=*/true); }

bool SoundSource::IsPlaying() const {
  return std::any_of(voices.begin(), voices.end(), [this](auto& v) { return v.source == this && v.IsHeard(); });
}

void SoundSource::SetVolume(float to) {
  volume = to;
  EachVoice(this, [](Voice&, int channel) { SetChannelVolume(channel); });
}

void SoundSource::WhenEnabled() {
  if (playOnEnable) Play();
}
void SoundSource::WhenDisabled() { Stop(); }

}  // namespace engine
