// What the common screens show of items and cards.
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/Item.h"
#include "data/ItemExtension.h"
#include "data/RandomItems.h"
#include "data/UnitInfoData.h"
#include "framework/core/GameLinks.h"

namespace Vastel {
namespace {

ItemLook LookOfItem(int id) {
  IItem* item = ItemDatabase::TryGetItem(id);
  // An unknown id gives an empty look, whereas LookOfCard answers nullopt, so its caller can tell
  // that there is no card.
  if (!item) return {};
  return {item->Name(), item->Description(), item->Icon(), dynamic_cast<RandomItem*>(item) != nullptr};
}

std::optional<CardLook> LookOfCard(int id) {
  CardData* card = ConstantRS::Instance()->Cards->GetItem(id);
  if (!card) return std::nullopt;
  return CardLook{card->unitData->unitName,
                  card->CardIcon,
                  ConstantRS::Instance()->Rarity->GetCClass(card->Cclass()),
                  card->level,
                  card->price,
                  card->isNew,
                  card->RatioString(),
                  card->Ratio()};
}

std::vector<Reward> OpenReward(Reward reward) {
  std::vector<Reward> opened;
  // OpenP comes first, so Open already sees what the idle hours became. A reward that is neither
  // idle time nor random comes back as a single entry.
  for (const ItemClaim& claim : ItemExtension::Open(ItemExtension::OpenP({reward.id, reward.amount})))
    opened.push_back({claim.id, claim.amount});
  return opened;
}

// The variable exists to run this lambda while static objects are set up. The functions are only
// stored then: tables and assets are first touched when a screen calls one of them.
[[maybe_unused]] const bool linked = [] {
  Links().item = LookOfItem;
  Links().card = LookOfCard;
  Links().cardSeen = [](int id) {
    if (CardData* card = ConstantRS::Instance()->Cards->GetItem(id)) card->SetNew();
  };
  Links().openReward = OpenReward;
  Links().greyText = [] { return ConstantRS::Instance()->Mat->GreyColor; };
  return true;
}();

}  // namespace
}  // namespace Vastel
