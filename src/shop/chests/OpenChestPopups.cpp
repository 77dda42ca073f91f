/*
 * Plays the opening of a chest, for one card or for several. Begin resets the scene, and Advance,
 * which serves both taps and the back key, moves the stage from Closed to Shaking to Open.
 * ShowCards then hands over to the subclass through CardsShown, and further taps go to its Skip
 * until that calls Finish. Finish hides the popup and passes the rewards on to ShowRewards. The
 * cards report back through onRevealed, which updates the caption or the buttons.
 */
#include "shop/chests/OpenChestPopups.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/Grant.h"
#include "data/ItemExtension.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "shop/CardPoster.h"

namespace Vastel {

FIELDS(OpenChestPopup, TweenFrame, beforeFrame, afterFrame, hint, whiteFrame, ground, rays, openButton, chestAnim,
       skins, shakeWeak, shakeStrong, timeShowWhiteFrame, openingEffect, confetti, openingColor, groundColor,
       shakeSound, burstSound)
FIELDS(OpenChestX1Popup, OpenChestPopup, card, caption, headline)
FIELDS(OpenChestX10Popup, OpenChestPopup, items, skipButton, tap2Close, layouts, spacing)

void ShowOpenedChest(const std::vector<ItemClaim>& rewards, int chestIndex) {
  // The choice below goes by the number of claims, not of pieces: a single claim of 30 pieces is
  // one card.
  if (rewards.empty() || !PopupHUD::HasInstance()) return;
  if (rewards.size() == 1) PopupHUD::Instance()->Show<OpenChestX1Popup>()->SetData(rewards.front(), chestIndex);
  else PopupHUD::Instance()->Show<OpenChestX10Popup>()->SetData(rewards, chestIndex);
}

// ---- The chest

void OpenChestPopup::AddEvent() {
  openButton->AddEvent({this, &OpenChestPopup::Advance});
  chestAnim->onEvent.Add({this, &OpenChestPopup::OnAnimationEvent});
}

Frame* OpenChestPopup::OnBack() {
  Advance();
  return this;
}

void OpenChestPopup::Begin(const std::vector<ItemClaim>& rewards, int chestIndex) {
  stage_ = Stage::Closed;
  rewards_ = rewards;
  best_ = CardRarity::N;
  // The highest rarity among the rewards sets the colours of the whole opening: N, SR, N gives SR.
  for (const ItemClaim& reward : rewards)
    best_ = std::max(best_, ConstantRS::Instance()->Cards->GetItem(reward.id)->rarity);
  KillTweens(object);
  // A timer still running from an earlier opening would call ShowCards on the chest that has just
  // been closed.
  flash_.Kill();
  whiteFrame->color.a = 0;
  ground->color = Palette::Night;
  rays->color = Palette::Violet;
  afterFrame->SetActive(false);
  beforeFrame->SetActive(true);
  hint->SetActive(true);
  openingEffect->Stop(/*clear=*/true);
  chestAnim->figure->sprite = skins.at(chestIndex);
  chestAnim->Play(shakeWeak, /*loop=*/true);
}

void OpenChestPopup::Advance() {
  switch (stage_) {
    case Stage::Closed: return OpenChest();
    case Stage::Shaking: return ShowCards();
    case Stage::Open: return Skip();
  }
}

void OpenChestPopup::OpenChest() {
  constexpr float kDawn = 0.6f;  // seconds in which the rarity's colour fills the screen
  const auto rarity = static_cast<size_t>(best_);
  // Set before the strong shake starts, because OnAnimationEvent ignores the "white" event in any
  // other stage.
  stage_ = Stage::Shaking;
  hint->SetActive(false);
  chestAnim->Play(shakeStrong);
  openingEffect->color = confetti->color = RarityColor(best_);
  openingEffect->Play();
  Change(this, ground->color, groundColor.at(rarity), kDawn, {this, [this](Color color) { ground->color = color; }});
  Change(this, rays->color, openingColor.at(rarity), kDawn, {this, [this](Color color) { rays->color = color; }});
  PlaySound(shakeSound);
}

void OpenChestPopup::OnAnimationEvent(Name, Name event) {
  // The clip names the moment of the flash. An event that comes after a tap has already shown the
  // cards is dropped.
  if (event != "white" || stage_ != Stage::Shaking) return;
  FadeWhite(1);
  // FadeWhite takes half of this time. With 0.3 s the screen is fully white after 0.15 s and stays
  // so until the cards replace the chest at 0.3 s.
  flash_ = After(timeShowWhiteFrame, this, {this, &OpenChestPopup::ShowCards});
}

void OpenChestPopup::ShowCards() {
  stage_ = Stage::Open;
  // A tap can get here ahead of the timer, which would then show the cards a second time.
  flash_.Kill();
  beforeFrame->SetActive(false);
  afterFrame->SetActive(true);
  // After an early tap the white may not have grown yet, so the fade starts from full white in
  // either case.
  whiteFrame->color.a = 1;
  FadeWhite(0);
  confetti->Play();
  PlaySound(burstSound);
  // Comes after the frames are switched, since UpdateButtons asks whether beforeFrame is still
  // active.
  CardsShown();
}

void OpenChestPopup::FadeWhite(float alpha) {
  // Both fades share one tween, so a new one ends the old instead of competing with it for the
  // same alpha.
  tweener_.Kill();
  tweener_ = Change(whiteFrame, &whiteFrame->color.a, alpha, timeShowWhiteFrame / 2).With(Ease::Linear);
}

void OpenChestPopup::Finish() {
  // The cards stay in view while the popup hides, and afterFrame is turned off when that is done.
  Hide({this, [this] { afterFrame->SetActive(false); }});
  // rewards_ holds the full list, including claims for which OpenChestX10Popup had no item left.
  ShowRewards(ItemExtension::Stack(rewards_));
}

// ---- One card

void OpenChestX1Popup::AddEvent() {
  OpenChestPopup::AddEvent();
  card->onRevealed = {this, &OpenChestX1Popup::ShowCaption};
}

void OpenChestX1Popup::SetData(const ItemClaim& itemData, int chestIndex) {
  Begin({itemData}, chestIndex);
  card->Set(itemData);
  caption->SetActive(false);
}

void OpenChestX1Popup::ShowCaption() {
  constexpr float kSlamFrom = 1.6f, kSlam = 0.14f;
  const CardData& won = *card->Model.get();
  // For a new unit this headline takes the place of the one with the rarity.
  headline->text = won.isNew ? Language::GetKey("uichest_newunit", "NEW UNIT!")
                             : Fmt(Language::GetKey("uichest_raritycard", "{0} CARD"), RarityName(won.rarity));
  caption->SetActive(true);
  headline->object->local.scale = {kSlamFrom, kSlamFrom};
  Scale(headline->object, 1, kSlam).With(Ease::InQuad);
}

// ---- Several cards

void OpenChestX10Popup::AddEvent() {
  OpenChestPopup::AddEvent();
  skipButton->AddEvent({this, &OpenChestX10Popup::Skip});
  tap2Close->AddEvent({this, &OpenChestX10Popup::Skip});
  for (const auto& item : items) item->onRevealed = {this, &OpenChestX10Popup::UpdateButtons};
}

void OpenChestX10Popup::SetData(const std::vector<ItemClaim>& itemDatas, int chestIndex) {
  Begin(itemDatas, chestIndex);
  // Claims beyond the number of items get no card, and items beyond the number of claims are
  // switched off.
  count_ = std::min(itemDatas.size(), items.size());
  for (size_t i = 0; i < items.size(); i++) {
    items[i]->object->SetActive(i < count_);
    if (i >= count_) continue;
    items[i]->Set(itemDatas[i]);
    // The search stops at the first claim with this id, so any other address means a repeat. With
    // ids 7, 3, 7 the third card is one, and only the first 7 may keep its tag. Set has just
    // switched the tag by isNew, so this has to follow it.
    const bool repeated = &*std::ranges::find(itemDatas, itemDatas[i].id, &ItemClaim::id) != &itemDatas[i];
    if (repeated) items[i]->newTag->SetActive(false);
  }
  UpdateButtons();
}

void OpenChestX10Popup::CardsShown() {
  LoadLayout();
  UpdateButtons();
}

// The cards fly from the chest to their places. Few are shown larger.
void OpenChestX10Popup::LoadLayout() {
  constexpr float kFlight = 0.35f, kApart = 0.04f;  // seconds
  // Needs at least one card, which ShowOpenedChest ensures by turning away empty lists. The
  // numbers in the rows must not add up to more than there are items.
  const std::vector<int>& rows = layouts.at(count_ - 1);
  const float size = rows.size() <= 2 && std::ranges::max(rows) <= 3 ? 1.3f : 1;
  size_t next = 0;
  for (size_t row = 0; row < rows.size(); row++)
    for (int column = 0; column < rows[row]; column++, next++) {
      // Centres each row and the block of rows on the origin. With rows {3, 2} and a spacing of
      // 200 by 300, the first row lies at x -200, 0, 200 and y 150, the second at x -100, 100 and
      // y -150. This layout gets size 1.3, so the places spread by the same factor.
      const Vec2 place{(column - (rows[row] - 1) / 2.0f) * spacing.x, ((rows.size() - 1) / 2.0f - row) * spacing.y};
      SceneObject* tile = items.at(next)->object;
      tile->local.position = {};
      tile->local.scale = {size, size};
      MoveLocal(tile, place * size, kFlight).With(Ease::OutBack).Delay(next * kApart);
    }
}

void OpenChestX10Popup::Skip() {
  // Each call does the next thing that is left. With three of ten cards tapped, the first call
  // turns the other seven, the next cuts short the turns still playing, and the one after that
  // finishes.
  if (AllCards(&OpenChestItem::revealed)) return Finish();
  const bool turning = AllCards(&OpenChestItem::selected);
  for (size_t i = 0; i < count_; i++) turning ? items[i]->RevealNow() : items[i]->OnSelected();
}

void OpenChestX10Popup::UpdateButtons() {
  const bool skipable = AllCards(&OpenChestItem::revealed);
  skipButton->object->SetActive(!skipable);
  tap2Close->object->SetActive(skipable);
  // Between the burst and the last revealed card the ground takes no taps, so a tap beside a card
  // cannot reach Skip.
  openButton->interactable = skipable || beforeFrame->activeSelf();
}

bool OpenChestX10Popup::AllCards(bool OpenChestItem::*state) const {
  // Looks at the first count_ items only, as the rest may hold flags from an earlier opening.
  return std::all_of(items.begin(), items.begin() + count_, [state](const auto& item) { return item.get()->*state; });
}

}  // namespace Vastel
