/*
 * Joins the shop's sections into one save block and one notification dot. Refresh lets the chests,
 * daily cards and gold renew themselves, then redraws the shop if it is open. Loading and saving
 * only pass a node on to each section.
 */
#include "shop/ShopData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/Noti.h"
#include "shop/ShopPanel.h"
#include "shop/chests/ChestPackData.h"
#include "shop/packs/CurrencyPacks.h"
#include "shop/packs/DailyShopData.h"
#include "shop/packs/StagePackData.h"

namespace Vastel {

FIELDS(ShopData, Data, Chest, Card, Gold, Stage, Gems, Coin)

DOT_CONDITION(ShopDotNotiCondition,
              GameRS::Ins()->Tut->CurrentStep >= GameProgressStep::UnlockCard && GameRS::Ins()->Shop->NotiFree())

bool ShopData::NotiFree() const { return Card->NotiFree() || Chest->NotiFree() || Coin->NotiFree(); }

// The resets come before the redraw, so an open panel shows the renewed offers. Without a home HUD
// the data is still renewed.
void ShopData::Refresh() {
  Chest->CheckReset();
  Card->CheckReset();
  Gold->CheckReset();
  if (!HomeHUD::HasInstance()) return;
  if (auto panel = HomeHUD::Instance()->GetActiveFrame<ShopPanel>()) panel->Refresh();
}

// The keys must match those in Save2Json; a key changed on one side alone loses that section's
// progress.
void ShopData::LoadFJson(const Json& node) {
  Chest->LoadFJson(JK::Get(node, "cst"));
  Card->LoadFJson(JK::Get(node, "c"));
  Gold->LoadFJson(JK::Get(node, "g"));
  Stage->LoadFJson(JK::Get(node, "st"));
  Gems->LoadFJson(JK::Get(node, "gb"));
  Coin->LoadFJson(JK::Get(node, "cn"));
}

Json ShopData::Save2Json() {
  return {{"cst", Chest->Save2Json()}, {"c", Card->Save2Json()},  {"g", Gold->Save2Json()},
          {"st", Stage->Save2Json()},  {"gb", Gems->Save2Json()}, {"cn", Coin->Save2Json()}};
}

}  // namespace Vastel
