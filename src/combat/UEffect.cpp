/*
 * Tints a fighter's figure through one flash colour and one flash amount, shared by the fade-in,
 * the white hit flash and the veil of an invisible fighter. Each of these kills the tween held in
 * `flash` before it writes its own values, since an older one would go on changing the amount.
 * Rank sets the scale and the glows apart from this.
 */
#include "combat/UEffect.h"

#include "combat/Decorations.h"
#include "enemies/BBase.h"
#include "engine/Fields.h"
#include "engine/Visuals.h"

namespace Vastel {

FIELDS(UEffect, Component, eliteEffect, figure, white, size, rankGoldEffect, rankDiamondEffect, rankGoldColor,
       rankDiamondColor, whiteTime)

void UEffect::Initialize() {
  if (eliteEffect) eliteEffect->Deactive();
}

void UEffect::WhenEnabled() {
  if (GetInParents<BBase>()) BossAppear();
}

// Fades in from its black outline.
void UEffect::BossAppear() {
  if (!figure) return;
  figure->flashColor = Color::Hex(0);
  flash.Kill();
  flash = Change(this, 1, 0, 1, Callback<float>(this, &UEffect::Fill)).With(Ease::Linear);
}

void UEffect::InvokeEliteEffect() {
  if (eliteEffect) eliteEffect->Active();
}

void UEffect::WhiteEffect(UEffectColor) {
  // The end of a hit flash sets the amount to 0, which would take the veil off an invisible
  // fighter.
  if (invisible || !figure) return;
  flash.Kill();
  figure->flashColor = kPaper;
  Fill(1);
  flash = After(whiteTime, this, [this] { Fill(0); }).Real(false);
}

void UEffect::ForceWhite(int loops, float seconds) {
  if (white) Change(white, &white->color.a, 1, seconds).Repeat(loops, Loop::Yoyo);
}

void UEffect::ChangeSize(int rank) {
  constexpr int kGrown = 2, kGold = 4, kDiamond = 6;
  // Ranks 0 and 1 give 0.85, ranks 2 and 3 give 1, and from 4 on it is 1.15.
  if (size) size->local.scale = Vec2{1, 1} * (rank < kGrown ? 0.85f : rank < kGold ? 1 : 1.15f);
  for (auto [glow, from] : {std::pair{rankGoldEffect, kGold}, std::pair{rankDiamondEffect, kDiamond}}) {
    if (!glow) continue;
    // At rank 4 only the gold glow is on; at rank 6 both are, and both in the diamond colour.
    glow->color = rank == kDiamond ? rankDiamondColor : rankGoldColor;
    glow->object->SetActive(rank >= from);
  }
}

void UEffect::Invisible(bool status) {
  constexpr float kVeiled = 0.5f;
  invisible = status;
  if (!figure) return;
  flash.Kill();
  figure->flashColor = kPaper;
  Fill(status ? kVeiled : 0);
}

void UEffect::Fill(float part) { figure->flash = part; }

}  // namespace Vastel
