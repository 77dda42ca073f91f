#pragma once
#include "engine/platform/Sound.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// The home music, the taps, and the player's switches for this device.
class SoundManager : public SingletonBindAlive<SoundManager> {
 public:
  enum class PlaySoundType { None, Override, Duplicate };  // only a duplicate sounds together with others
  Ref<SoundSource> backgroundMusic, soundEffect;
  SoundClip home, tap, tapChange;

  // The switches, remembered on the device.
  static bool SoundEffectEnable() { return Switch("SoundEffectEnable", true); }
  static bool BackgroundMusicEnable() { return Switch("BackgroundMusicEnable", true); }
  static bool VibrateEnable() { return Switch("VibrateEnable", true); }
  static bool GuideEnable() { return Switch("gee", true); }  // hints while dragging on the board
  static bool AutoDeploy() { return Switch("ady", false); }  // recruits leave the tray by themselves
  static bool NotificationEnable() { return Switch("NotificationEnable", true); }
  static void SetSoundEffectEnable(bool on) { SetSwitch("SoundEffectEnable", on); }
  static void SetBackgroundMusicEnable(bool on);  // also starts or pauses the music
  static void SetVibrateEnable(bool on) { SetSwitch("VibrateEnable", on); }
  static void SetGuideEnable(bool on) { SetSwitch("gee", on); }
  static void SetAutoDeploy(bool on) { SetSwitch("ady", on); }
  static void SetNotificationEnable(bool on) { SetSwitch("NotificationEnable", on); }

  // Music calls go to the battle's own sounds while there are any.
  void PlayBackgroundHome(bool resume = false);
  void PlayBackgroundMusic(bool resume = false, bool loop = true);
  void PauseBackgroundMusic();
  void StopBackgroundMusic(Callback<> onComplete = {});
  // Dropped while another one still sounds, unless it may be a duplicate.
  void PlaySoundEffect(const SoundClip& clip, PlaySoundType type = PlaySoundType::None, float volume = 1);
  void Tap();
  void TapChange();

  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  static bool Switch(const char* key, bool fallback);
  static void SetSwitch(const char* key, bool on);
  void OnLoadHomeScene() { PlayBackgroundHome(); }
};

// A screen's own sound, heard together with whatever else sounds.
void PlaySound(const SoundClip& clip);

}  // namespace Vastel
