#include "progression/funds/PiggyBankData.h"

#include <nlohmann/json.hpp>

#include "data/JsonKey.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(PiggyBankData, Data, startAt, target)

void PiggyBankData::LoadFJson(const Json& node) {
  claimed = JK::Get(node, "c", false);
  purchased = JK::Get(node, "ipc", false);
  progress = std::clamp(JK::Get(node, "pgr", JK::Exist(node) ? 0 : startAt), 0, target);
}

Json PiggyBankData::Save2Json() { return {{"c", claimed}, {"ipc", purchased}, {"pgr", progress}}; }

}  // namespace Vastel
