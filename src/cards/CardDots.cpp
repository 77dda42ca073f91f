/*
 * Lights the card tab's dot once the tutorial is past UnlockShop and a current card can grow;
 * before that, no card is examined.
 */
#include "cards/upgrade/CardUpgrade.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/widgets/Noti.h"

namespace Vastel {

DOT_CONDITION(CardTabDotNotiCondition,
              GameRS::Ins()->Tut->CurrentStep > GameProgressStep::UnlockShop &&
                  std::ranges::any_of(GameRS::Ins()->Cards->GetCurrentCard(), CardUpgrade::CanGrow))

}  // namespace Vastel
