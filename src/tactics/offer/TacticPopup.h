#pragma once
#include <vector>

#include "data/Item.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class TacticAffectedUnit;
class TacticChosen;
class TacticData;
class TacticItem;
class TacticItemData;

// After some waves the player takes one of three tactics. There is no other way out.
class TacticPopup : public TweenFrame {
 public:
  std::vector<Ref<TacticItem>> items;
  Ref<TacticAffectedUnit> affectedUnit;
  Ref<TacticChosen> chosen;
  Ref<ButtonBase> btnChoose, rerollByItem;
  Ref<SceneObject> chooseFirst;  // in place of `btnChoose` until a tactic is chosen
  Ref<Text> rerollText;
  ItemStack rerollItem{ConstantItemID::TacticReroll, 1};  // the price of new cards
  std::vector<int> ids;                                   // of the tactics on the cards of this deal

  Frame* OnBack() override { return this; }
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void AddEvent() override;
  TacticItemData* GetTacticItem(int index);  // for the card at that place; null when there is none at all
  void RerollByItem();

 private:
  void ForceReroll();
  void RerollSuccess();
  Routine GenItem();
  TacticItemData* Draw(int index);
  void UpdateUI();
  void OnSelectItem(TacticItem* card);
  void HideChoice();
  void AwaitChoice();
  void Choose();
  void PreAppyDispatchEvent(const TacticItemData& tactic);
  void DispatchEvent(int stack);
  void SaveRun();
  Routine IEClose();
  void Close();
  void Closed();

  Ref<TacticData> model_;
  Ref<TacticItem> chooseTactic_;  // the card selected last
  RoutineRef dealing_;
};

}  // namespace Vastel
