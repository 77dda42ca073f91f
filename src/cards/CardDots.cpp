#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/widgets/Noti.h"

namespace Vastel {
namespace {

bool CanGrow(const CardData* card) {
  return card && (card->Upgradeable() || card->StarUpgradeable() || card->AbilityUpgradeable());
}

}  // namespace

DOT_CONDITION(CardTabDotNotiCondition, GameRS::Ins()->Tut->CurrentStep > GameProgressStep::UnlockShop &&
                                           std::ranges::any_of(GameRS::Ins()->Cards->GetCurrentCard(), CanGrow))

}  // namespace Vastel
