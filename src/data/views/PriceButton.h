#pragma once
#include <string>

#include "data/ItemStack.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

class Product;

// A button that shows what it costs, at any size: its label on the face and the price in the darker end, or the price
// alone when the label is empty. A price turns red while the player can't pay it. Gold leads the eye: in a list of
// offers only what is free is gold.
class PriceButton : public ButtonBase {
 public:
  Ref<Rect> face;
  Ref<Text> label, price;
  Ref<Image> icon;
  float faceShare = 0.7f;  // of the width, when there is a label
  bool inList = false;     // among other offers

  void Set(const ItemStack& cost);
  void SetProduct(const Product& product);
  void SetFree();
  void SetAd();  // or free, for a player whose club removes advertisements
  void SetText(const std::string& text, Sprite sign = {});

  void WhenStarted() override;

 private:
  void Arrange();
  void ShowColors();
  ItemStack cost_;
  bool costs_ = false;
};

}  // namespace Vastel
