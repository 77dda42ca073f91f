/*
 * Keeps the player's switches in the device's preferences and plays the home music and short
 * interface sounds. While a SoundIG exists, playing and pausing music is passed on to it, so
 * callers need not know whether a battle runs. The home music starts on the event that the home
 * scene has loaded.
 */
#include "framework/sound/SoundManager.h"

#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

bool SoundManager::Switch(const char* key, bool fallback) {
  static std::string name;  // keeps its memory: each sound of a battle asks here
  // The one string is shared by all calls, so the switches must be read from a single thread.
  name = key;
  return Use().preferences->GetInt(name, fallback) != 0;
}
void SoundManager::SetSwitch(const char* key, bool on) { Use().preferences->SetInt(key, on); }

void SoundManager::SetBackgroundMusicEnable(bool on) {
  // Without a change nothing happens, so setting the same value again does not restart the music.
  if (on == BackgroundMusicEnable()) return;
  // Stored before the music starts, because playing asks this very switch. It is also stored when
  // no manager exists yet.
  SetSwitch("BackgroundMusicEnable", on);
  if (!Initialized()) return;
  if (on) Instance()->PlayBackgroundMusic();
  else Instance()->PauseBackgroundMusic();
}

void SoundManager::WhenStarted() {
  EventDispatcher::Instance()->AddListener(EventKey::OnLoadHomeScene, {this, &SoundManager::OnLoadHomeScene});
}

void SoundManager::WhenDestroyed() {
  // Names the same event and method as WhenStarted, so that the dispatcher no longer calls a
  // destroyed manager.
  EventDispatcher::Instance()->RemoveListener(EventKey::OnLoadHomeScene, {this, &SoundManager::OnLoadHomeScene});
  SingletonBindAlive::WhenDestroyed();
}

void SoundManager::PlayBackgroundHome(bool resume) {
  // The clip is set even while a battle has the music, ready for the next time this source plays.
  if (backgroundMusic) backgroundMusic->clip = home;
  PlayBackgroundMusic(resume);
}

void SoundManager::PlayBackgroundMusic(bool resume, bool loop) {
  if (SoundIG::Initialized()) return SoundIG::Instance()->PlayBackgroundMusic(resume);
  // Music that already plays goes on undisturbed, so this may be called repeatedly.
  if (!backgroundMusic || !BackgroundMusicEnable() || backgroundMusic->IsPlaying()) return;
  backgroundMusic->loop = loop;
  if (resume) backgroundMusic->Resume();
  else backgroundMusic->Play();
}

void SoundManager::PauseBackgroundMusic() {
  if (SoundIG::Initialized()) return SoundIG::Instance()->PauseBackgroundMusic();
  if (backgroundMusic && backgroundMusic->IsPlaying()) backgroundMusic->Pause();
}

void SoundManager::StopBackgroundMusic(Callback<> onComplete) {
  if (backgroundMusic && backgroundMusic->IsPlaying()) backgroundMusic->Stop();
  // Called at once, also when nothing was playing, so the caller can always go on from here.
  onComplete();
}

void SoundManager::PlaySoundEffect(const SoundClip& clip, PlaySoundType type, float volume) {
  if (!soundEffect || !clip || !SoundEffectEnable()) return;
  // None and Override act alike: the new sound is dropped while the source is busy. Quick taps
  // therefore do not pile up.
  if (type == PlaySoundType::Duplicate || !soundEffect->IsPlaying()) soundEffect->PlayOnce(clip, volume);
}

void SoundManager::Tap() { PlaySoundEffect(tap, PlaySoundType::Override, 0.5f); }
void SoundManager::TapChange() { PlaySoundEffect(tapChange, PlaySoundType::Override); }

void PlaySound(const SoundClip& clip) {
  // Without a manager the sound is silently left out, so screens can call this at any time.
  if (SoundManager::Initialized())
    SoundManager::Instance()->PlaySoundEffect(clip, SoundManager::PlaySoundType::Duplicate);
}

FIELDS(SoundManager, Component, backgroundMusic, soundEffect, home, tap, tapChange)

}  // namespace Vastel
