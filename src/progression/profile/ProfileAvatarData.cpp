/*
 * Builds the avatars from the cards and keeps which one is in use and which are marked new.
 * OfferAll has to run before LoadFJson, because the saved choice and marks are fitted to the list
 * as it stands.
 */
#include "progression/profile/ProfileAvatarData.h"

#include <nlohmann/json.hpp>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/JsonKey.h"

namespace Vastel {

int AvatarInfo::CardId() const { return ConstantItemID::CardOf(index); }

bool AvatarInfo::IsOwn() const {
  const CardData* card = GameRS::Ins()->Cards->GetCard(CardId());
  return card && card->isOwn;
}

void ProfileAvatarData::OfferAll() {
  data.clear();
  // ProfileAvatarFrame uses AvatarInfo::index as a position in this list, so the cards must come
  // in the order of their unit numbers.
  for (const auto& card : GameRS::Ins()->Cards->cards)
    data.push_back({ConstantItemID::UnitOf(card->uId), card->CardAvatar});
}

void ProfileAvatarData::Use(int index) { currentSelected = index >= 0 && index < std::ssize(data) ? index : 0; }

void ProfileAvatarData::InitData() {
  currentSelected = 0;
  for (AvatarInfo& avatar : data) avatar.isNew = true;
}

void ProfileAvatarData::LoadFJson(const Json& node) {
  if (!JK::Exist(node)) return InitData();
  Use(JK::Get(node, "c", 0));
  const Json& marks = JK::List(node, "n");
  // Marks go by position: with three saved marks and five avatars, the last two count as not new.
  for (size_t i = 0; i < data.size(); i++) data[i].isNew = i < marks.size() && marks[i] == true;
}

Json ProfileAvatarData::Save2Json() const {
  Json marks = Json::array();
  for (const AvatarInfo& avatar : data) marks.push_back(avatar.isNew);
  return {{"c", currentSelected}, {"n", marks}};
}

}  // namespace Vastel
