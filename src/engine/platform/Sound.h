#pragma once
#include <string_view>

#include "engine/content/Content.h"
#include "engine/core/Object.h"

namespace engine {

// A sound by the name of its file in content/Sounds, without ending.
class SoundClip {
 public:
  SoundClip() = default;
  SoundClip(std::string_view name) : name_(name) {}
  SoundClip(const char* name) : name_(name) {}
  Name name() const { return name_; }
  explicit operator bool() const { return !name_.empty(); }
  float Length() const;  // seconds, also on a device without sound; 0 when there is no such file
  void ReadFrom(const Json& json, class Reading& reading);  // logs a name without a file

 private:
  Name name_;
};

// Something that can be heard: it plays its clip, and any number of short ones over it. All of that counts as playing
// and is paused or stopped together. It falls silent when its object becomes inactive, and goes on while the game's
// time stands still. Without a sound device everything takes its time as if there was one.
class SoundSource : public Component {
 public:
  SoundClip clip;
  float volume = 1;  // when it starts; SetVolume also changes what is already heard
  bool loop = false, playOnEnable = false;
  float variety = 0;  // how far its pitch strays from one time to the next, as a share
  void Play();        // from its beginning
  void PlayOnce(const SoundClip& clip, float volume = 1);
  void Pause();
  void Resume();
  void Stop();
  bool IsPlaying() const;
  void SetVolume(float volume);
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenAppPauses() override;
  void WhenAppResumes() override;
};

}  // namespace engine
