/*
 * Explains the item under a button when it is tapped. Ids in the card range lead to the card's own
 * popup, and the rest to a bubble on the special HUD or, without one, on the battle HUD. The
 * bubble takes its place from the button first and then fills in the item's texts and icon.
 */
#include "cards/items/ButtonItemInfo.h"

#include "battle/screens/IngameHUD.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"

namespace Vastel {

FIELDS(ButtonItemInfo, ButtonBase, Item)
FIELDS(ItemInfoPopup, TweenFrame, txtTittle, txtContent, icon, main, arrow)

// ---- ButtonItemInfo

void ButtonItemInfo::WhenStarted() {
  ButtonBase::WhenStarted();
  AddEvent({this, &ButtonItemInfo::Open});
}

void ButtonItemInfo::SetItem(int id) {
  Item.Clone(id);
  Need<Image>()->touchable = id != 0;
}

void ButtonItemInfo::Open() {
  constexpr int kLastCard = 200;
  // Both ends belong to the range, so 200 is still a card and 201 opens the bubble.
  if (Item.i >= ConstantItemID::FirstCard && Item.i <= kLastCard) return OpenCard();
  if (SpecialHUD::HasInstance()) SpecialHUD::Instance()->Show<ItemInfoPopup>()->UpdateUI(this);
  else if (IngameHUD::HasInstance()) IngameHUD::Instance()->Show<ItemInfoPopup>()->UpdateUI(this);
}

void ButtonItemInfo::OpenCard() {
  CardData* card = GameRS::Ins()->Cards->GetCard(Item.i);
  // The tap does nothing for an unknown card, outside the home HUD, or until the tutorial has set
  // OpenCardInfo.
  if (!card || !HomeHUD::HasInstance() || !GameRS::Ins()->Tut->OpenCardInfo) return;
  CardInfoPopup::Open(card);
  const Ref<Frame> popup = GetInParents<Frame>();
  // A button may lie in a popup of another HUD; that popup steps aside for the card's information.
  // A frame of the home HUD stays.
  if (popup && popup->Hud != HomeHUD::Instance().get()) popup->StepAside(PopupHUD::Instance()->CardInfo);
}

// ---- ItemInfoPopup

void ItemInfoPopup::AddEvent() { tap2Hide->AddEvent({this, &ItemInfoPopup::Close}); }

void ItemInfoPopup::UpdateUI(ButtonItemInfo* button) {
  PointAt(button->object);
  const Item* item = ItemDatabase::TryGetItem(button->Item.i);
  if (!item) return;
  txtTittle->text = item->Name();
  txtContent->text = item->Description();
  icon->sprite = item->Icon();
}

// Above the target and a little to its side, but never off the screen: below a target at the upper edge.
void ItemInfoPopup::PointAt(SceneObject* target) {
  constexpr float kGap = 90, kAside = 100, kRightHalf = 170, kMargin = 20, kTip = 14, kCorner = 70;  // design px
  // The arrow is put on the target in world coordinates, so that its local position gives the
  // target's place in the bubble's own coordinates.
  arrow->SetPosition(target->Position());
  const Vec2 at = arrow->local.position, half = main->Size() / 2, room = Need<Rect>()->Size() / 2 - half;
  // `room` is how far the bubble's centre may move from the middle. With half.y 100 and room.y
  // 860, a target at 600 needs 810 and gets the bubble above; one at 700 needs 910 and gets it
  // below.
  const float up = at.y + kGap + half.y + kMargin < room.y ? 1 : -1;
  const float x = std::clamp(at.x + (at.x > kRightHalf ? -kAside : kAside), kMargin - room.x, room.x - kMargin);
  main->object->local.position = {x, at.y + up * (kGap + half.y)};
  // The bubble's near edge is 90 from the target and the arrow sits at 104, so it overlaps the
  // bubble by 14. Sideways it follows the target but stays 70 clear of the bubble's corners.
  arrow->local.position = {std::clamp(at.x, x - half.x + kCorner, x + half.x - kCorner), at.y + up * (kGap + kTip)};
}

}  // namespace Vastel
