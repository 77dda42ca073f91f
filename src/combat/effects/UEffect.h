#pragma once
#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/Tween.h"
#include "engine/draw/Palette.h"
#include "framework/core/Vastel.h"

namespace engine {
class Figure;
class Image;
class Particles;
}  // namespace engine

namespace Vastel {

class BaseAnim;
class EliteEnemyEffect;

enum class UEffectColor { White, Green, Red };

// The looks of a fighter's body: its size and glow by rank, the white flash of a hit, invisibility, a boss's entrance.
class UEffect : public Component {
 public:
  Optional<EliteEnemyEffect> eliteEffect;
  Optional<Figure> figure;                          // the body
  Optional<Image> white;                            // an overlay
  Optional<SceneObject> size;                       // what grows with the rank
  Optional<SceneObject> burst;                      // behind the body while it flashes
  Optional<Particles> appearEffect, destroyEffect;  // templates, for types without their own
  Optional<Particles> rankGoldEffect, rankDiamondEffect;
  Color rankGoldColor = Palette::Gold, rankDiamondColor = Color::Hex(0x3df2e0);
  float whiteTime = 0.08f;  // seconds of a flash
  bool invisible = false;

  void Initialize();
  void BossAppear();
  void InvokeEliteEffect();
  void WhiteEffect(UEffectColor effectType = UEffectColor::White);
  void ForceWhite(int loops, float whiteTime);
  virtual void ChangeSize(int rank);
  void Invisible(bool status);
  void LeaveRemains(Particles* deathEffect);

 private:
  static constexpr Color kPaper = Palette::Paper;
  void Fill(float part);
  void ShowHit(bool shown);
  Tween flash;
};

}  // namespace Vastel
