#pragma once
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class ButtonBase;
class TacticItemData;
class TacticStars;
class WhiteFrameEffect;

// A card of the tactic offer: what the tactic does, and on its back all about it.
class TacticItem : public Component {
 public:
  Ref<Text> tacticName, des, infoTacticName, fullDes;
  Ref<Image> background, light;  // the card, and what shines behind the icon
  Ref<Image> icon;
  Ref<Figure> cardUnitIcon;  // instead of the icon: the unit that is lent
  Ref<ButtonBase> select, btnInfo;
  Ref<SceneObject> notiNew, frameSelected, mainGroup, infoGroup;
  Ref<TacticStars> stars;
  Optional<WhiteFrameEffect> white;
  // Of the card and its light: an ordinary one, one with an extra level, one of the pick before the battle.
  Color normalColor1, normalColor2, techcoreColor1, techcoreColor2, specialColor1, specialColor2;
  Ref<TacticItemData> model;

  void WhenCreated() override;
  void Open(TacticItemData* tactic, Callback<TacticItem*> onSelected);
  void PlayEffectStarUpable();  // the stars that it would bring
  void OnSelectAnim();
  void OnUnSelectAnim();
  void ChooseAnim();  // it was taken
  void Apply();       // its tactic
  void Locked();      // another one was

 private:
  void ShowAnim();
  void UpdateUI();
  void GetIcon();
  void GetBackgroundColor();
  void Select();
  void ShowInfo();
  void Grow(float scale, float seconds);
  Callback<TacticItem*> onSelect_;
};

}  // namespace Vastel
