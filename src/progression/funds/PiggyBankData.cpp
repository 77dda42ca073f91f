/*
 * Takes the bank round its cycle: progress grows up to target, Buy sets purchased, and Claim pays
 * the gems out and puts progress back to startAt.
 */
#include "progression/funds/PiggyBankData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Item.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/Noti.h"
#include "progression/funds/BuyAccess.h"

namespace Vastel {

FIELDS(PiggyBankData, Data, startAt, target, product)

DOT_CONDITION(PiggyNotiCondition, GameRS::Ins()->Piggy->Notiable())

float PiggyBankData::Ratio() const {
  // With 100 and 1200 as the ends, 650 gems give 550 / 1100 = 0.5. Progress below startAt counts
  // as empty.
  return static_cast<float>(std::max(progress - startAt, 0)) / static_cast<float>(target - startAt);
}

void PiggyBankData::Buy(Callback<> bought) {
  if (!purchased) BuyAccess(*product, purchased, bought);
}

void PiggyBankData::Claim() {
  // The flag is read and cleared in one step, so a second call pays nothing.
  if (!std::exchange(purchased, false)) return;
  const int gems = std::exchange(progress, startAt);
  Grant({{ConstantItemID::GemId, gems}});
}

void PiggyBankData::TurnOffNotiOffline() {
  notiOffine = false;
  Dispatch(EventKey::ProgressChanged);
}

void PiggyBankData::LoadFJson(const Json& node) {
  claimed = JK::Get(node, "c", false);
  purchased = JK::Get(node, "ipc", false);
  // Without a save the bank begins at startAt, but a save that lacks the number counts as 0.
  progress = std::clamp(JK::Get(node, "pgr", JK::Exist(node) ? 0 : startAt), 0, target);
  notiOffine = true;
}

Json PiggyBankData::Save2Json() { return {{"c", claimed}, {"ipc", purchased}, {"pgr", progress}}; }

}  // namespace Vastel
