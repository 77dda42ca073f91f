#pragma once
#include <vector>

#include "engine/core/Tween.h"
#include "engine/platform/Sound.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// The sounds of a battle that belong to no single fighter: its music, its ambience and its events.
class SoundIG : public SingletonBind<SoundIG> {
 public:
  Ref<SoundSource> Music, Ambience, Effect;
  SoundClip merge, buyUnit, reroll, upSlot, sell, winWave, loseWave;
  std::vector<SoundClip> unitDied;
  std::vector<SoundClip> music_prepare, music_combat;  // in turn, else each wave would begin with the same bars
  SoundClip music_victory, music_defeat;

  void PrepareField(bool resume = false);
  void CombatField(bool resume = false);
  void PlayBackgroundMusic(bool resume = false);  // the one of the moment
  void PauseBackgroundMusic();
  void Victory() { PlayMusic(music_victory, /*resume=*/false, /*loop=*/false); }
  void Defeat() { PlayMusic(music_defeat, /*resume=*/false, /*loop=*/false); }

  void PlayEffect(const SoundClip& clip, float timeLife = -1);  // seconds; -1: as long as the clip
  void WinWave() { PlayEffect(winWave); }
  void LoseWave() { PlayEffect(loseWave); }
  void CharacterDied();
  void Sell() { PlayEffect(sell); }
  void UpgradeSlot() { PlayEffect(upSlot); }
  void Refresh() { PlayEffect(reroll); }
  void BuyUnit() { PlayEffect(buyUnit); }
  void Merge() { PlayEffect(merge); }

  void WhenStarted() override { PrepareField(); }
  void WhenDestroyed() override;

 private:
  void PlayMusic(const SoundClip& clip, bool resume, bool loop);
  void PlayAmbience();

  Tween musicFade_, ambienceFade_;
};

}  // namespace Vastel
