#pragma once

#include <string>

#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "engine/platform/Sound.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// What a weather and a kind of tile have in common: their words, picture and sound.
class EnvironmentItem : public DataAsset {
 public:
  std::string Name, Des;        // in English
  std::string nameKey, desKey;  // of their translations
  Optional<Particles> effect;   // template
  SoundClip sound;

  std::string GetName() const;
  std::string GetDes() const;
  void PlaySound() const;
  void Show(Vec2 place) const;  // it acts there: its effect, once, with its sound
};

}  // namespace Vastel
