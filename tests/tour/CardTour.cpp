/*
 * Taps through the card tab: filtering, equipping, raising a card and following a tutorial.
 * OpenCards first gives the player a fixed set of cards and currencies and then opens the tab, so
 * the three tests start from the same collection and compare the card data with what their taps
 * should have changed.
 */
#include "Tour.h"
#include "cards/CardScreens.h"
#include "data/TutorialRS.h"
#include "home/menu/ToolbarScaler.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

// The card tab of a player who has found a few cards.
class CardTour : public Tour {
 protected:
  static constexpr int kBramble = 119, kMissing = 130;
  CardTour() : Tour("cards_") {}
  void OpenCards() {
    ReachHome();
    // The amounts vary from 1 to 4 with the id: 104 gives 1, 105 gives 2 and kBramble, 119, gives
    // 4. kMissing is left out on purpose of its test.
    for (int id : {104, 105, 107, 110, 114, kBramble}) Hold(id, id % 4 + 1);
    Hold(ConstantItemID::CoinID, 12400);
    Hold(ConstantItemID::WildCard, 12);
    Hold(ConstantItemID::Star, 30);
    GameRS::Ins()->Profile->currentLv = 10;
    Tap("tabCards", 1);
  }
};

TEST_P(CardTour, BrowsesFiltersAndEquips) {
  OpenCards();
  Look("01_collection");
  Tap("sortTypeButton");
  TapFilter(*game, 1);
  Look("02_one_faction");
  TapFilter(*game, 0);
  TapCard(*game, kBramble);
  Look("03_buttons");
  Tap("equipButton");
  Look("04_picker");
  Tap("items/slot2");
  EXPECT_EQ(GameRS::Ins()->Cards->CardUsable()[2]->uId, kBramble);
  TapCard(*game, kMissing);
  Look("05_missing_card");
  Tap("mainFrame/closeButton");
}

TEST_P(CardTour, RaisesACard) {
  OpenCards();
  // Fixes the starting level, so that one upgrade after the exchange must give exactly 6.
  CardOf(kBramble).level = 5;
  TapCard(*game, kBramble);
  Tap("infoButton");
  Look("06_info");
  Tap("btnMoreFragment");
  Look("07_exchange");
  Tap("btnExchange");
  Tap("btnUpgradeLevel", 3);
  EXPECT_EQ(CardOf(kBramble).level, 6);
  Tap("btnUpStar");
  Look("08_star");
  Tap("btnUpgrade");
  Tap("btnTabAbility");
  Look("09_ability");
}

TEST_P(CardTour, TheTutorialLeadsToACardsInformation) {
  OpenCards();
  Tap("tabHome");
  // Cleared first, so that finding it true at the end proves that opening the information has set
  // it.
  GameRS::Ins()->Tut->OpenCardInfo = false;
  ToolbarScaler::Instance()->ShowTutUnlockUnit();
  game->Play(0.5f);
  game->TapWorld(ToolbarScaler::Instance()->btnTut[1]->object->Position());
  game->Play(0.4f);
  // The tutorial must hold this button back; the last tap of the test shows that it is free again.
  EXPECT_FALSE(game->Tap("sortTypeButton"));
  game->Play(1);
  const CardData* card = CardList().TutFocusCard()->Model;
  EXPECT_TRUE(card->isOwn && card->rarity == CardRarity::SR);
  game->TapWorld(CellOf(card->uId).object->Position());
  game->Play(0.5f);
  Look("10_tutorial");
  Tap("equipButton");
  Tap("infoButton");
  EXPECT_TRUE(GameRS::Ins()->Tut->OpenCardInfo);
  Tap("mainFrame/closeButton");
  Tap("sortTypeButton");
}

ON_BOTH_SCREENS(CardTour);

}  // namespace Vastel
