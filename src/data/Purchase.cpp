/*
 * Runs a purchase from the store's window to the rewards. Purchase leaves the order open in
 * Checkout while the store decides; Answer moves a paid one into a queue, and GrantPaidPurchases
 * empties that queue as long as a save is loaded. A load ends with the same call, so an order that
 * was paid too early is delivered then.
 */
#include "data/Purchase.h"

#include <deque>

#include "data/Grant.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "framework/text/Translated.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(Product, DataAsset, id, name, price)

namespace {

struct Order {
  std::function<std::vector<ItemClaim>()> grant;
  Callback<> bought;
  bool paid = false;
};

struct Checkout : Singleton<Checkout> {
  std::shared_ptr<Order> open;                   // the store has not answered yet
  std::deque<std::shared_ptr<Order>> ungranted;  // paid

  void Answer(const std::shared_ptr<Order>& order, bool paid) {
    // A late answer to an earlier order must not close the one that is open now.
    if (open == order) open = nullptr;
    // The exchange marks the order as paid and tells whether it already was, so a second report of
    // the same payment ends here.
    if (!paid || std::exchange(order->paid, true)) return;
    ungranted.push_back(order);
    GrantPaidPurchases();
  }
};

void Deliver(const Order& order) {
  const std::vector<ItemClaim> rewards = order.grant();
  Dispatch(EventKey::MissionBuyIAP);
  const std::vector<ItemClaim> given = Give(rewards);
  if (given.empty()) PlaySound("purchase");  // else the rewards are heard
  ShowRewards(given);
  order.bought();
}

}  // namespace

std::string Product::PriceText() const { return Use().store->PriceText(id, price); }

void Purchase(const Product& product, std::function<std::vector<ItemClaim>()> grant, Callback<> bought) {
  if (IsPurchaseOpen()) return Toast(Constant::PurchaseOpen());
  const auto order = std::make_shared<Order>(std::move(grant), std::move(bought));
  // Set before the store is asked, so that an answer given at once still finds the order and
  // clears it.
  Checkout::Instance()->open = order;
  Use().store->Buy(product.id,
                   Fmt(Language::GetKey("uistore_offer", "{0} for {1}"), Translated(product.name), product.PriceText()),
                   [order](bool paid) { Checkout::Instance()->Answer(order, paid); });
}

bool IsPurchaseOpen() { return Checkout::Instance()->open != nullptr; }

void GrantPaidPurchases() {
  std::deque<std::shared_ptr<Order>>& ungranted = Checkout::Instance()->ungranted;
  while (!ungranted.empty() && SaveLoad::Instance()->loaded) {
    const std::shared_ptr<Order> order = ungranted.front();
    // Taken off the queue before the delivery, so that a call from within it can't deliver the
    // same order again.
    ungranted.pop_front();
    Deliver(*order);
  }
}

}  // namespace Vastel
