#pragma once
#include "data/CardTypes.h"
#include "engine/ui/Layout.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class SynergyItemData;

// One tier of a synergy: the cards that it needs and what it gives.
class InfoSynergy : public Component {
 public:
  Ref<Text> textprogess, textContent;
  Ref<SceneObject> bgActive;

  void SetData(const SynergyItemData& record, int tier, bool active);
};

// The tiers of a synergy, and the number of the one that is reached.
class FactionContentUi : public Component {
 public:
  std::vector<Ref<InfoSynergy>> infoSynergys;
  Ref<Text> textActiveQuantity;
  Ref<SceneObject> objectActiveQuantity;

  void SetData(const SynergyItemData& record);
  float ShowLines(size_t count);  // answers their height
};

// A place for one card of a faction.
class SynergyAavatar : public Component {
 public:
  Ref<Image> imageAvatar, imageFactionIcon;
};

// One faction in the popup. A tap unfolds its tiers.
class SynergyContentUI : public Component {
 public:
  Faction faction = Faction::None;
  Ref<FactionContentUi> factionContentUi;
  Ref<Text> textTitle, textContentFaction, textDropContent;
  Ref<Image> imageFactionIcon, imageBackground, imageTitleTopLeft;
  Ref<ButtonBase> buttonContentInfo;
  Ref<SceneObject> tranfromArrowExpand;
  std::vector<Ref<SynergyAavatar>> synergyAavatars;

  bool expand = false;

  void WhenCreated() override;
  void SetData();
  const SynergyItemData& Record() const;

 private:
  void ShowAvatars();
  void SetExpand(bool unfolded);
  void EventButtonContentInfo();
  void Resized();

  Tween resize_;
};

// The five synergies with what the battle team has of them, the reached ones first.
class SynergyPopup : public TweenFrame {
 public:
  std::vector<Ref<SynergyContentUI>> synergyConten;
  Ref<ScrollView> scroll;
  Ref<ButtonBase> btnTips;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void SortUI();
};

// Explains how a team comes by a synergy.
class SynergyTipPopup : public TweenFrame {
 public:
  void AddEvent() override;
};

}  // namespace Vastel
