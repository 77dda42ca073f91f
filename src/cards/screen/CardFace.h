#pragma once
#include <vector>

#include "engine/content/Clips.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;

// A card in its faction's colour, at any size. It takes no taps.
class CardFace : public Component {
 public:
  Ref<Image> ground, imgFrameUnit, cardIcon, classIcon, imgTag, imgFrameLevel, progress, progressFull;
  Ref<Text> nameText, tagText, priceText, levelText, pierceText;
  Ref<SceneObject> progressGroup, levelGroup;

  void Show(const CardData* card);  // with its level and pieces when the player owns it
  void HideProgress();              // after Show
  void Grey();                      // after Show
};

// A unit's figure that stands and breathes.
class UnitFigure : public Component {
 public:
  void Show(int uId);  // unit id or card id
  void FadeTo(float alpha);
  void FadeIn(float alpha);
};

// The five stars of a card.
class CardStars : public Component {
 public:
  std::vector<Ref<Image>> stars;
  void Show(int star);  // from 0, which lights one
};

}  // namespace Vastel
