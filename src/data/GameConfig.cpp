#include "data/GameConfig.h"

#include <nlohmann/json.hpp>

#include "data/DataLinks.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"

namespace Vastel {

bool DeveloperMode() { return Setting("Developer") == "on"; }

Json GameConfig::Save2Json() { return {{"1300", firstPlayVersion1300 ? 1 : 0}}; }

void GameConfig::LoadFJson(const Json& node) {
  // A document without this part has either no run at all, or one of an older version.
  firstPlayVersion1300 = JK::Exist(node) ? JK::Get(node, "1300", 0) == 1 : !Above().hasSavedRun();
  if (JK::Exist(node)) SolveFirstPlayVersion();
}

void GameConfig::SolveFirstPlayVersion() {
  if (!std::exchange(firstPlayVersion1300, true)) Above().dropSavedRun();
}

FIELDS(GameConfig, Data)

}  // namespace Vastel
