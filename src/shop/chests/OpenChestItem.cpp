/*
 * Takes one card from face down to face up. Set stores the claim and binds the card, and UpdateUI
 * puts the view back to its closed state. OnSelected starts the Reveal routine, which ends in
 * ShowSide; RevealNow goes there directly. Between `selected` and `revealed` the turn is still
 * playing.
 */
#include "shop/chests/OpenChestItem.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundManager.h"
#include "shop/CardPoster.h"

namespace Vastel {

FIELDS(OpenChestItem, Component, selectButton, body, lockFrame, front, newTag, poster, imgSmallFrame, emblem, glow,
       cardName, txtPiece, baseEffect, burst, rotateTime, srShakeRange, ssrShakeRange, srShakePower, ssrShakePower,
       trembleSound, turnSound)

void OpenChestItem::Set(const ItemClaim& pieces, Callback<Ref<CardData>> onSelected) {
  reward = pieces;
  Initialize(ConstantRS::Instance()->Cards->GetItem(pieces.id), onSelected);
}

void OpenChestItem::UpdateUI() {
  selected = revealed = false;
  // Stops a turn left from an earlier use, whose routine would later show the face of the new
  // card.
  StandStill();
  ShowSide(/*face=*/false);
  const Color color = RarityColor(Model->rarity);
  imgSmallFrame->color = glow->color = baseEffect->color = burst->color = color;
  emblem->color = IsRare() ? color : Palette::Lilac;
  poster->Show(*Model.get());
  cardName->text = UnitName(*Model.get());
  txtPiece->text = Fmt("x{0}", reward.amount);
  newTag->SetActive(Model->isNew);
  PlayBaseEffect(/*force=*/true);
}

bool OpenChestItem::IsRare() const { return Model->rarity >= CardRarity::SR; }

void OpenChestItem::PlayBaseEffect(bool force) {
  const bool shines = force && Model && IsRare();
  glow->object->SetActive(shines);
  baseEffect->object->SetActive(shines);
}

void OpenChestItem::OnSelected() {
  if (std::exchange(selected, true)) return;
  Start(Reveal());
  onClaimed(Model);
}

Routine OpenChestItem::Reveal() {
  constexpr float kTremble = 1, kSwell = 1.12f;  // seconds; size at the end of it
  if (IsRare()) {
    const bool best = Model->rarity == CardRarity::SSR;
    const float range = best ? ssrShakeRange : srShakeRange;
    ShakePosition(body, {range, range}, kTremble, best ? ssrShakePower : srShakePower);
    Scale(body, kSwell, kTremble).With(Ease::InQuad);
    PlaySound(trembleSound);
    co_await Wait(kTremble);
  }
  const float half = rotateTime.at(static_cast<size_t>(Model->rarity));
  // Narrows the card to 2% of its width, so that the sides swap while it is nearly edge-on. With a
  // rotateTime of 0.1 it takes 0.1 s to narrow and 0.2 s to open again.
  Scale(body, Vec2{0.02f, kSwell}, half).With(Ease::Linear);
  co_await Wait(half);
  ShowSide(/*face=*/true);
  Scale(body, 1, 2 * half).With(Ease::OutBack);
}

void OpenChestItem::RevealNow() {
  if (revealed) return;
  // Comes first so that a card nobody tapped is still claimed. StandStill then stops the Reveal
  // this may have started, which would otherwise run ShowSide a second time.
  OnSelected();
  StandStill();
  ShowSide(/*face=*/true);
}

void OpenChestItem::ShowSide(bool face) {
  lockFrame->SetActive(!face);
  front->SetActive(face);
  selectButton->object->SetActive(!face);
  if (!face) return;
  revealed = true;
  if (IsRare()) burst->Play();
  if (Model->rarity == CardRarity::SSR && SoundManager::VibrateEnable()) Use().device->Vibrate();
  PlaySound(turnSound.at(static_cast<size_t>(Model->rarity)));
  // Comes after `revealed` is set, since listeners such as OpenChestX10Popup::UpdateButtons read
  // that flag.
  onRevealed();
}

void OpenChestItem::StandStill() {
  StopRoutines();
  KillTweens(body);
  // A killed tween leaves the body half turned or off its place.
  body->local = {};
}

}  // namespace Vastel
