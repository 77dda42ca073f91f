#pragma once
#include <array>

#include "data/ItemClaim.h"
#include "engine/platform/Sound.h"
#include "framework/widgets/ListViews.h"

namespace Vastel {

class CardData;
class CardPoster;

// A card that lies face down until it is tapped. A rare one glows and trembles before it turns.
class OpenChestItem : public ItemView<Ref<CardData>> {
 public:
  Ref<ButtonBase> selectButton;
  Ref<SceneObject> body;  // what trembles and turns
  Ref<SceneObject> lockFrame, front, newTag;
  Ref<CardPoster> poster;
  Ref<Image> imgSmallFrame, emblem, glow;
  Ref<Text> cardName, txtPiece;
  Ref<Particles> baseEffect, burst;
  std::array<float, 4> rotateTime{};            // by rarity: seconds of half a turn
  float srShakeRange = 20, ssrShakeRange = 30;  // px
  int srShakePower = 20, ssrShakePower = 50;    // swings
  SoundClip trembleSound;
  std::array<SoundClip, 4> turnSound;  // by rarity

  ItemClaim reward;
  bool selected = false, revealed = false;
  Callback<> onRevealed;

  void Set(const ItemClaim& pieces, Callback<Ref<CardData>> onSelected = {});
  void UpdateUI() override;
  void AddEvent() override { selectButton->AddEvent({this, &OpenChestItem::Tapped}); }
  void PlayBaseEffect(bool force);
  void OnSelected();
  void RevealNow();  // cuts the trembling and the turn short

 private:
  bool IsRare() const;
  void Tapped() { selected ? RevealNow() : OnSelected(); }
  Routine Reveal();
  void ShowSide(bool face);
  void StandStill();
};

}  // namespace Vastel
