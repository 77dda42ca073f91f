#pragma once
#include <array>
#include <vector>

#include "data/CardTypes.h"
#include "engine/content/Clips.h"
#include "shop/chests/OpenChestItem.h"

namespace Vastel {

// Shows pieces of cards coming out of a chest. They have been given already.
void ShowOpenedChest(const std::vector<ItemClaim>& rewards, int chestIndex);

// A chest that waits for a tap, shakes in the colour of its best card and bursts in a white flash. It covers the whole
// screen; every further tap on its ground, and the back key, skips ahead.
class OpenChestPopup : public TweenFrame {
 public:
  Ref<SceneObject> beforeFrame, afterFrame, hint;
  Ref<Image> whiteFrame, ground;
  Ref<Visual> rays;
  Ref<ButtonBase> openButton;
  Ref<ClipPlayer> chestAnim;
  std::vector<Sprite> skins;  // by the index of the chest
  Name shakeWeak, shakeStrong;
  float timeShowWhiteFrame = 0.3f;  // seconds
  Ref<Particles> openingEffect, confetti;
  std::array<Color, 4> openingColor, groundColor;  // by rarity
  SoundClip shakeSound, burstSound;

  void AddEvent() override;
  Frame* OnBack() override;

 protected:
  void Begin(const std::vector<ItemClaim>& rewards, int chestIndex);
  virtual void CardsShown() = 0;
  virtual void Skip() = 0;
  virtual void Finish();  // on to the list of rewards

 private:
  enum class Stage { Closed, Shaking, Open };
  void Advance();
  void OpenChest();
  void OnAnimationEvent(Name clip, Name event);
  void ShowCards();
  void FadeWhite(float alpha);

  Stage stage_ = Stage::Closed;
  std::vector<ItemClaim> rewards_;
  CardRarity best_ = CardRarity::N;
  Tween tweener_, flash_;
};

// The opening of one chest: its card turns by itself, as large as a poster.
class OpenChestX1Popup : public OpenChestPopup {
 public:
  Ref<OpenChestItem> card;
  Ref<SceneObject> caption;
  Ref<Text> headline;

  void SetData(const ItemClaim& itemData, int chestIndex);
  using Frame::SetData;
  void AddEvent() override;

 private:
  void CardsShown() override { card->OnSelected(); }
  void Skip() override { card->revealed ? Finish() : card->RevealNow(); }
  void ShowCaption();
};

// The opening of several chests: the player turns the cards one by one, or all at once. A tap that misses a card turns
// none.
class OpenChestX10Popup : public OpenChestPopup {
 public:
  std::vector<Ref<OpenChestItem>> items;
  Ref<ButtonBase> skipButton, tap2Close;
  std::vector<std::vector<int>> layouts;  // cards in each row, for one card, for two, ...
  Vec2 spacing;                           // px between the middles of two cards

  void SetData(const std::vector<ItemClaim>& itemDatas, int chestIndex);
  using Frame::SetData;
  void AddEvent() override;

 protected:
  void CardsShown() override;

 private:
  void LoadLayout();
  void Skip() override;
  void UpdateButtons();
  bool AllCards(bool OpenChestItem::*state) const;

  size_t count_ = 0;  // of the items in use
};

}  // namespace Vastel
