/*
 * Changes the looks of a fighter's body by writing the figure's flash amount and colour and by
 * switching the objects around it. Hits, pulses, the veil and the boss's fade share that one flash
 * amount, so they also share the tween handle flash: whoever takes over kills the running tween
 * first, or the old one would go on writing.
 */
#include "combat/effects/UEffect.h"

#include "combat/effects/Decorations.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(UEffect, Component, eliteEffect, figure, white, size, burst, appearEffect, destroyEffect, rankGoldEffect,
       rankDiamondEffect, rankGoldColor, rankDiamondColor, whiteTime)

void UEffect::Initialize() {
  if (eliteEffect) eliteEffect->Deactive();
  Invisible(false);
  // Comes last, since Invisible kills the running tween and would end the fade at once.
  if (GetInParents<BBase>()) BossAppear();
}

// Fades in from its black outline.
void UEffect::BossAppear() {
  if (!figure) return;
  figure->flashColor = Color::Hex(0);
  Fill(1);
  flash.Kill();
  flash = Change(this, 1, 0, 1, Callback<float>(this, &UEffect::Fill)).With(Ease::Linear);
}

void UEffect::InvokeEliteEffect() {
  if (eliteEffect) eliteEffect->Active();
}

void UEffect::WhiteEffect(UEffectColor effectType) {
  // A hit would end in ShowHit(false), which sets the flash amount to 0 and so wipes out the veil.
  if (invisible) return;
  flash.Kill();
  ShowHit(true);
  if (burst && effectType == UEffectColor::Green) burst->SetActive(false);  // healing does not hurt
  flash = After(whiteTime, this, [this] { ShowHit(false); }).Real(false);
}

void UEffect::ShowHit(bool shown) {
  if (figure) figure->flashColor = kPaper;
  Fill(shown ? 1 : 0);
  if (burst) burst->SetActive(shown);
}

void UEffect::ForceWhite(int loops, float seconds) {
  if (white) Change(white, &white->color.a, 1, seconds).Repeat(loops, Loop::Yoyo);
  flash.Kill();
  ShowHit(false);
  flash = Change(this, 0, 1, seconds, Callback<float>(this, &UEffect::Fill)).Repeat(loops, Loop::Yoyo);
}

void UEffect::ChangeSize(int rank) {
  constexpr int kGrown = 2, kGold = 4, kDiamond = 6;
  // Ranks below 2 shrink to 0.85, 2 and 3 keep 1, from 4 on it is 1.15.
  if (size) size->local.scale = Vec2{1, 1} * (rank < kGrown ? 0.85f : rank < kGold ? 1 : 1.15f);
  for (auto [glow, from] : {std::pair{rankGoldEffect, kGold}, std::pair{rankDiamondEffect, kDiamond}}) {
    if (!glow) continue;
    glow->color = rank == kDiamond ? rankDiamondColor : rankGoldColor;
    // Rank 5 shows the gold glow alone, rank 6 both.
    glow->object->SetActive(rank >= from);
  }
}

void UEffect::Invisible(bool status) {
  constexpr float kVeiled = 0.5f;
  invisible = status;
  flash.Kill();
  ShowHit(false);
  // After ShowHit, which has just set the amount to 0.
  Fill(status ? kVeiled : 0);
}

void UEffect::LeaveRemains(Particles* deathEffect) {
  auto* remains = deathEffect ? deathEffect->Get<Remains>() : nullptr;
  if (remains && figure) remains->Show(figure->sprite, figure->size * figure->object->World().scale.y);
}

void UEffect::Fill(float part) {
  if (figure) figure->flash = part;
}

}  // namespace Vastel
