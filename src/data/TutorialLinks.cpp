// What the back key and the notification dots ask about the tutorial and the team.
#include <algorithm>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "framework/GameLinks.h"
#include "framework/NotiConditions.h"

namespace Vastel {
namespace {

bool CanGrow(const CardData* card) {
  return card && (card->Upgradeable() || card->StarUpgradeable() || card->AbilityUpgradeable());
}

[[maybe_unused]] const bool linked = [] {
  Links().backKeyWorks = []() -> bool { return GameRS::Ins()->Tut->OpenCardInfo; };
  Dots().tutorialStep = [] { return static_cast<int>(GameProgressStep{GameRS::Ins()->Tut->CurrentStep}); };
  Dots().teamUpgradeable = [] { return std::ranges::any_of(GameRS::Ins()->Cards->GetCurrentCard(), CanGrow); };
  return true;
}();

}  // namespace
}  // namespace Vastel
