#include "data/Purchase.h"

#include "data/Grant.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "framework/text/Translated.h"

namespace Vastel {

FIELDS(Product, DataAsset, id, name, price)

namespace {

struct Checkout : Singleton<Checkout> {
  bool busy = false;  // the store has not answered yet
};

}  // namespace

std::string Product::PriceText() const { return Use().store->PriceText(id, price); }

void Purchase(const Product& product, std::function<std::vector<ItemClaim>()> grant, Callback<> bought) {
  if (std::exchange(Checkout::Instance()->busy, true)) return;
  Use().store->Buy(product.id,
                   Fmt(Language::GetKey("uistore_offer", "{0} for {1}"), Translated(product.name), product.PriceText()),
                   [grant, bought](bool paid) {
                     Checkout::Instance()->busy = false;
                     if (!paid) return;
                     const std::vector<ItemClaim> rewards = grant();
                     Dispatch(EventKey::MissionBuyIAP);
                     const std::vector<ItemClaim> given = Give(rewards);
                     if (given.empty()) PlaySound("purchase");  // else the rewards are heard
                     if (TopMostHUD::HasInstance()) ShowRewards(given);
                     bought();
                   });
}

}  // namespace Vastel
