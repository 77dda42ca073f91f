/*
 * Shows a price, a product, a free offer or an advertisement on one button. Each setter goes
 * through SetText, which clears the old cost, swaps text and icon and lays the parts out; priced
 * setters then record the cost and recolour. Inventory changes run ShowColors again, so
 * affordability stays current without another Set.
 */
#include "data/views/PriceButton.h"

#include "data/Purchase.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(PriceButton, ButtonBase, face, label, price, icon, faceShare, inList)

namespace {

constexpr Color kTooDearOnDark = Color::Hex(0xff6e50);  // hot, but bright enough for a number

std::string FreeText() { return Language::GetKey("ui_free", "FREE"); }

// `middle` counts from the middle of the parent.
void PlaceBox(SceneObject* widget, Vec2 middle, Vec2 size) {
  Rect* rect = Rect::Of(widget);
  rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rect->SetSize(size);
  // Shifts by the pivot so that the box itself is centred on `middle`: with pivot x 0 and width
  // 100 the position moves 50 to the left.
  rect->SetAnchoredPosition(middle + Vec2{(rect->pivot.x - 0.5f) * size.x, (rect->pivot.y - 0.5f) * size.y});
}

}  // namespace

void PriceButton::WhenStarted() {
  ButtonBase::WhenStarted();
  EventDispatcher::Instance()->AddListener(EventKey::OnInventoryChanged, {this, &PriceButton::ShowColors});
  ShowColors();
  Arrange();
}

void PriceButton::Set(const ItemStack& cost) {
  // Must come first, since SetText empties cost_ and costs_. The next line removes the ink tint
  // that SetAd may have left on the icon.
  SetText(std::to_string(cost.a), cost.Icon());
  icon->color = {};
  cost_ = cost;
  costs_ = true;
  ShowColors();
}

void PriceButton::SetProduct(const Product& product) {
  SetText(product.PriceText());
  // cost_ stays empty, so a product counts as affordable and its price doesn't turn red.
  costs_ = true;
  ShowColors();
}

void PriceButton::SetFree() { SetText(FreeText()); }
void PriceButton::SetAd() {
  const bool free = Links().adsFree();
  SetText(FreeText(), free ? "gift" : "ad");
  icon->color = free ? Color{} : Palette::Ink;  // the sign is white, and the button gold
}

void PriceButton::SetText(const std::string& text, Sprite sign) {
  cost_ = {};
  costs_ = false;
  price->text = text;
  icon->sprite = sign;
  icon->object->SetActive(static_cast<bool>(sign));
  ShowColors();
  Arrange();
}

void PriceButton::ShowColors() {
  const bool affordable = cost_.IsEmpty() || cost_.Enough(), onDark = inList && costs_;
  if (onDark) price->color = affordable ? Palette::Paper : kTooDearOnDark;
  else price->color = affordable ? Palette::Ink : Palette::Blood;
  // Outside a list only the price changes colour; the label and the ground keep theirs.
  if (!inList) return;
  label->color = onDark ? Palette::Paper : Palette::Ink;
  const Color ground = !costs_ ? Palette::Gold : affordable ? Palette::Violet : Palette::Night;
  face->Need<Image>()->color = Need<Image>()->color = ground;
}

void PriceButton::Arrange() {
  const Vec2 size = Get<Rect>()->Size();
  // For a 200 by 50 button with a label and a share of 0.7, lift is 3, slope 10 and the face 140
  // wide.
  const float lift = 0.06f * size.y, slope = 0.2f * size.y;  // above the lip; clear of the leaning ends
  const float left = -size.x / 2, faceWidth = label->text.empty() ? size.x : faceShare * size.x;
  PlaceBox(face->object, {left + faceWidth / 2, 0}, {faceWidth, size.y});
  PlaceBox(label->object, {left + faceWidth / 2, lift}, {faceWidth - 2 * slope, 0.8f * size.y});

  // In that example the price has the span from 40 to 92. Without a label it starts just inside
  // the left end.
  const float from = label->text.empty() ? left + slope : left + faceWidth, to = size.x / 2 - 0.8f * slope;
  const float iconEdge = icon->sprite ? 0.46f * size.y : 0, gap = icon->sprite ? 0.08f * size.y : 0;
  price->size = 0.56f * size.y;
  PlaceBox(price->object, {}, {to - from - iconEdge - gap, 0.7f * size.y});  // all the room, to be measured in
  // The 2 leaves a little slack, and the cap keeps long text within its room.
  const float width = std::min(price->Measure().x + 2, to - from - iconEdge - gap);
  // Centres icon, gap and text as one group: 23 + 4 + 20 in the span 40 to 92 starts at 42.5.
  const float start = (from + to - iconEdge - gap - width) / 2;
  PlaceBox(icon->object, {start + iconEdge / 2, lift}, {iconEdge, iconEdge});
  PlaceBox(price->object, {start + iconEdge + gap + width / 2, lift}, {width, 0.7f * size.y});
}

}  // namespace Vastel
