#pragma once
#include <string_view>

#include "engine/Content.h"
#include "engine/Object.h"

namespace engine {

// A sound by the name of its file in content/Sounds, without ending.
class SoundClip {
 public:
  SoundClip() = default;
  SoundClip(std::string_view name) : name_(name) {}
  SoundClip(const char* name) : name_(name) {}
  Name name() const { return name_; }
  explicit operator bool() const { return !name_.empty(); }
  float Length() const;  // seconds
  void ReadFrom(const Json& json, class Reading& reading);  // logs a name without a file

 private:
  Name name_;
};

// A voice that plays one clip at a time, and any number of short ones over it.
class SoundSource : public Component {
 public:
  SoundClip clip;
  float volume = 1;
  bool loop = false, playOnEnable = false;
  void Play();
  void PlayOnce(const SoundClip& clip, float volume = 1);
  void Pause();
  void Resume();
  void Stop();
  bool IsPlaying() const;
  void SetVolume(float volume);
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  int channel_ = -1;
  double endsAt_ = 0;  // real time; without a sound device clips still take their time
  bool paused_ = false;
};

}  // namespace engine
