/*
 * Plays the music, ambience and event sounds of a battle through three sources. Preparing and
 * fighting each take the next piece from their own list and fade it in; fighting adds the
 * ambience, which preparing stops. Music and ambience obey the player's music switch, and effects
 * the one for effects.
 */
#include "framework/sound/SoundIG.h"

#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"
#include "framework/sound/SoundManager.h"

namespace Vastel {

namespace {

constexpr float kFadeIn = 1;            // seconds
constexpr float kBelowTheBlows = 0.5f;  // volume of music and ambience

// Ends the earlier fade first, or two tweens would set the same volume against each other.
void FadeIn(const Ref<SoundSource>& source, Tween& running) {
  running.Kill();
  source->SetVolume(0);
  running = Change(source, 0.0f, kBelowTheBlows, kFadeIn, {source.get(), &SoundSource::SetVolume}).Real();
}

// The list itself remembers whose turn it is: from A, B, C it becomes B, C, A and A is returned,
// so the next call gives B. An empty list gives an empty clip.
SoundClip TakeTurn(std::vector<SoundClip>& pieces) {
  if (pieces.empty()) return {};
  std::ranges::rotate(pieces, pieces.begin() + 1);
  return pieces.back();
}

}  // namespace

void SoundIG::PlayMusic(const SoundClip& clip, bool resume, bool loop) {
  if (!Music || !SoundManager::BackgroundMusicEnable()) return;
  Music->loop = loop;
  // Resuming keeps the clip the source already has and ignores the one passed in.
  if (resume) {
    Music->Resume();
  } else {
    Music->clip = clip;
    Music->Play();
  }
  FadeIn(Music, musicFade_);
}

void SoundIG::PlayAmbience() {
  // Ambience that already plays is left alone, so it neither starts over nor fades in again.
  if (!Ambience || !SoundManager::BackgroundMusicEnable() || Ambience->IsPlaying()) return;
  Ambience->Play();
  FadeIn(Ambience, ambienceFade_);
}

void SoundIG::PrepareField(bool resume) {
  if (Ambience) Ambience->Stop();
  PlayMusic(TakeTurn(music_prepare), resume, /*loop=*/true);
}

void SoundIG::CombatField(bool resume) {
  PlayMusic(TakeTurn(music_combat), resume, /*loop=*/true);
  PlayAmbience();
}

void SoundIG::PlayBackgroundMusic(bool resume) {
  if (Links().isCombating()) CombatField(resume);
  else PrepareField(resume);
}

void SoundIG::PauseBackgroundMusic() {
  if (Music) Music->Pause();
  // Stopped, not paused, because PlayAmbience starts it from the beginning with the next
  // CombatField.
  if (Ambience) Ambience->Stop();
}

void SoundIG::PlayEffect(const SoundClip& clip, float timeLife) {
  if (!Effect || !clip || !SoundManager::SoundEffectEnable()) return;
  if (timeLife < 0) return Effect->PlayOnce(clip);
  SoundSource* voice = Pool::Spawn(Effect, object);  // one of its own, which ends without the others
  voice->PlayOnce(clip);
  // The pooled voice goes back when its time is up, counted in game time, even if the clip is
  // longer.
  After(timeLife, voice, {voice, [voice] { Pool::Recycle(voice); }}).Real(false);
}

void SoundIG::CharacterDied() { PlayEffect(RandomHelper::RandomInCollection(unitDied)); }

void SoundIG::WhenDestroyed() {
  if (Music) Music->Stop();
  if (Ambience) Ambience->Stop();
  SingletonBind::WhenDestroyed();
}

FIELDS(SoundIG, Component, Music, Ambience, Effect, merge, buyUnit, reroll, upSlot, sell, winWave, loseWave, unitDied,
       music_prepare, music_combat, music_victory, music_defeat)

}  // namespace Vastel
