/*
 * Holds the sources and clips of a battle's sound and gives each event a method of its own. The
 * short event methods hand their clip to PlayEffect without a timeLife, so they use its default of
 * 2. Callers therefore name what happened and need not know the clip.
 */
#pragma once
#include <vector>

#include "engine/Sound.h"
#include "engine/Tween.h"
#include "framework/Singleton.h"

namespace Vastel {

// The music and the sounds of a battle.
class SoundIG : public SingletonBind<SoundIG> {
 public:
  Ref<SoundSource> Music, Ambience, Effect;
  SoundClip merge, buyUnit, reroll, upSlot, sell, winWave, loseWave;
  std::vector<SoundClip> unitDied;
  SoundClip music_prepare, music_combat, music_victory, music_defeat;

  void PrepareField(bool resume);
  void CombatField(bool resume);
  void PlayBackgroundMusic(bool resume);
  void PauseBackgroundMusic();
  void Victory();
  void Defeat();
  void PlayEffect(const SoundClip& clip, float timeLife = 2);
  void WinWave() { PlayEffect(winWave); }
  void LoseWave() { PlayEffect(loseWave); }
  void CharacterDied();
  void Sell() { PlayEffect(sell); }
  void UpgradeSlot() { PlayEffect(upSlot); }
  void Refresh() { PlayEffect(reroll); }
  void BuyUnit() { PlayEffect(buyUnit); }
  void Merge() { PlayEffect(merge); }

 private:
  Tween music_Tween, amb_Tween;
};

}  // namespace Vastel
