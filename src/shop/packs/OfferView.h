#pragma once
#include <string>

#include "data/ItemClaim.h"
#include "data/views/PriceButton.h"
#include "framework/core/TimeReset.h"
#include "framework/widgets/ListViews.h"

namespace Vastel {

class ButtonItemInfo;
class CardData;
class CardPoster;

// How one offer of the shop looks: its picture, amount, name and price. The cell class of a section stands beside it on
// the same object and fills it, beginning with one of the `Show` calls.
class OfferView : public Component {
 public:
  Ref<Image> icon, closedSign;
  Ref<CardPoster> poster;
  Ref<Text> title, amount, note, badgeText, closedText;
  Ref<SceneObject> badge, noti, closed, shade;
  Ref<PriceButton> buyButton;
  Ref<ButtonItemInfo> info;  // on the picture

  void ShowItem(const ItemClaim& goods) { ShowPack(goods.Name(), goods.Icon(), goods); }
  void ShowPack(const std::string& name, Sprite picture, const ItemClaim& goods);
  void ShowCard(const CardData& card, int pieces);
  void ShowUnknownCard(const CardData& card, int pieces, const std::string& name);
  void SetBadge(const std::string& text);  // empty: none
  void Close(const std::string& why, Sprite sign);
  void CloseAsTaken();

 private:
  void Open(const std::string& name, const ItemClaim& goods, bool isCard);  // goods without an id stay a secret
};

// A cell of a section that is drawn as an offer. It shows what changed after every purchase.
template <class T>
class OfferCell : public ItemView<Ref<T>> {
 public:
  void AddEvent() override { View().buyButton->AddEvent({this, &OfferCell::Buy}); }
  virtual void Buy() = 0;

 protected:
  OfferView& View() const { return *this->template Need<OfferView>().operator->(); }
  // Something for the data to do later, also when the cell is gone by then.
  Callback<> Later(void (T::*change)()) {
    return [model = this->Model, cell = Ref<OfferCell>(this), change] {
      (model.get()->*change)();
      if (cell) cell->UpdateUI();
    };
  }
};

// A section of offers under a title, with a clock if they are renewed.
template <class T, class Cell>
class OfferSection : public LayoutView<Ref<T>, Cell> {
 public:
  Optional<UITimeReset> timer;

 protected:
  void ShowOffers(const std::vector<Ref<T>>& offers, int daysLeft = 1) {
    this->data = offers;
    this->Gen();
    if (!timer) return;
    timer->SetDay(daysLeft);
    timer->Active(true);
  }
};

}  // namespace Vastel
