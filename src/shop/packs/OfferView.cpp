/*
 * Fills the widgets of one offer for the cell beside it. The public calls that show goods run
 * `Open` first, which resets what an earlier offer may have left, and then add a picture or a
 * card. `SetBadge` and `Close` have to follow them, because `Open` hides the badge and the closed
 * sign again.
 */
#include "shop/packs/OfferView.h"

#include "cards/items/ButtonItemInfo.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "shop/CardPoster.h"

namespace Vastel {

FIELDS(OfferView, Component, icon, closedSign, poster, title, amount, note, badgeText, closedText, badge, noti, closed,
       shade, buyButton, info)

void OfferView::ShowPack(const std::string& name, Sprite picture, const ItemClaim& goods) {
  Open(name, goods, /*isCard=*/false);
  icon->sprite = picture;
}

void OfferView::ShowCard(const CardData& card, int pieces) {
  Open(UnitName(card), {card.uId, pieces}, /*isCard=*/true);
  poster->Show(card);
  // Has to come after `Open`, which empties the note.
  note->text = card.isOwn ? card.RatioString() : Language::GetKey("ui_new", "NEW");
}

void OfferView::ShowUnknownCard(const CardData& card, int pieces, const std::string& name) {
  // Id 0 keeps the info button from giving away which card it is.
  Open(name, {/*id=*/0, pieces}, /*isCard=*/true);
  poster->ShowUnknown(card.rarity);
}

void OfferView::Open(const std::string& name, const ItemClaim& goods, bool isCard) {
  info->SetItem(goods.id);
  title->text = name;
  amount->text = Fmt("x{0}", goods.amount);
  note->text.clear();
  icon->object->SetActive(!isCard);
  poster->object->SetActive(isCard);
  buyButton->object->SetActive(true);
  for (SceneObject* part : {badge.get(), noti.get(), closed.get(), shade.get()}) part->SetActive(false);
}

void OfferView::SetBadge(const std::string& text) {
  badgeText->text = text;
  badge->SetActive(!text.empty());
}

void OfferView::Close(const std::string& why, Sprite sign) {
  closedText->text = why;
  closedSign->sprite = sign;
  closed->SetActive(true);
  shade->SetActive(true);
  // `Open` is what brings the button back, so a closed cell can be bought from again after its
  // next `Show` call.
  buyButton->object->SetActive(false);
}

void OfferView::CloseAsTaken() { Close(Language::GetKey("uishop_soldout", "Sold out"), "check"); }

}  // namespace Vastel
