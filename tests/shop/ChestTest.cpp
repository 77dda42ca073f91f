/*
 * Checks the chests with scripted dice: random->next lists the rolls that a draw uses up in turn,
 * so a test can steer the rarity and the choice between an owned and a new card. Counters are held
 * by reference and therefore move while chests are opened. ReloadWithoutSaving drops what is only
 * in memory, so whatever is still there afterwards was saved by the opening itself.
 */
#include "RecordedAnalytics.h"
#include "ShopTest.h"
#include "data/CardCollectionData.h"
#include "data/zones/ConquerorData.h"
#include "online/RemoteSystem.h"
#include "progression/missions/PeriodMissionData.h"
#include "shop/chests/ChestPackData.h"
#include "shop/chests/PromotedChestAvailable.h"
#include "shop/packs/StagePackData.h"

namespace Vastel {

class ChestTest : public ShopTest {
 protected:
  static ChestPackData* Chests() { return Shop()->Chest; }
  // The end lies far ahead, so that the promotion runs at the test's time.
  static PromotedRemote& Promote(int id) {
    PromotedRemote& promotion = RemoteSystem::Instance()->promoted;
    promotion.Id = id;
    promotion.EYear = 2099;
    return promotion;
  }
  static constexpr int kOwned = 0, kNew = 999, kLastRow = 999;  // rolls
};

TEST_F(ChestTest, TablesAreWalkedPerMille) {
  using enum CardRarity;
  // A row includes its upper bound: N reaches up to 700, R up to 950, and SR takes the rest.
  for (auto [roll, rarity] : {std::pair{0, N}, {700, N}, {701, R}, {950, R}, {951, SR}, {999, SR}}) {
    random->next = {double(roll)};
    EXPECT_EQ(Chests()->coinChest->rarity->Ran(), rarity) << roll;
  }
  RateInfo rates{{{500, 1}, {300, 2}, {200, 3}}};
  // 600 passes the first 500 and falls into the second row, which is removed. 800 lies beyond the
  // 700 left to the other two, yet must give 1. The last 999 shows that the final row can be drawn
  // again.
  random->next = {600, 800, 999, 999};
  for (int value : {2, 1, 3, 3}) EXPECT_EQ(rates.Ran(/*remove=*/true), value);
}

TEST_F(ChestTest, ALongRunMatchesTheOddsAndEveryTenthDrawIsTheBest) {
  constexpr int kRounds = 1000;
  ChestItem* chest = Chests()->normalChest;
  std::map<CardRarity, int> drawn;
  for (int round = 0; round < kRounds; round++) {
    const std::vector<ItemClaim> ten = chest->GetReward(10);
    ASSERT_EQ(Card(ten.back().id)->rarity, CardRarity::SSR);
    // The tenth draw is left out, as it is guaranteed and would distort the odds.
    for (size_t i = 0; i < 9; i++) drawn[Card(ten[i].id)->rarity]++;
  }
  // Percent is per mille here. Over 9000 draws a share of one half has a standard deviation of
  // about 5 per mille, so 12 leaves room for chance.
  for (const RarityInfo& row : chest->rarity->info)
    EXPECT_NEAR(drawn[row.Rarity] * 1000.0 / (9 * kRounds), row.Percent, 12);
}

TEST_F(ChestTest, TheSameCardTwiceInARowIsFollowedByANewOne) {
  ChestItem* chest = Chests()->coinChest;
  const auto drawSR = [&](int ownedRoll) {
    // 999 falls into the coin chest's SR row; the third roll decides between an owned and a new
    // card.
    random->next = {kLastRow, 1, double(ownedRoll), 0};
    return chest->GetReward().id;
  };
  const int first = drawSR(kNew);
  EXPECT_EQ(drawSR(kOwned), first);
  EXPECT_EQ(drawSR(kOwned), first);
  // The roll still asks for an owned card, but after two repeats a new one is due, and the count
  // starts again at 0.
  EXPECT_NE(drawSR(kOwned), first);
  EXPECT_EQ(Chests()->srBackup.count, 0);
}

TEST_F(ChestTest, AStarterPackOwesOneNewSSR) {
  Shop()->Stage->packs[1]->bought = true;
  // A first roll of 0 would normally give an R, as the second opening shows; the debt of the pack
  // overrides it once.
  random->next = {0, 2, kOwned, 0};
  const ItemClaim owed = Chests()->eliteChest->GetReward();
  EXPECT_EQ(Card(owed.id)->rarity, CardRarity::SSR);
  EXPECT_EQ(Held(owed.id), 1);  // the first piece made it the player's
  random->next = {0};
  EXPECT_EQ(Card(Chests()->eliteChest->GetReward().id)->rarity, CardRarity::R);
}

TEST_F(ChestTest, TheLegendChestsFreeOpeningGivesNoSSRAndComesBackAfterThreeDays) {
  KeyChestItemData* chest = Chests()->eliteChest;
  // References, so the values read below are those after the openings.
  const int &opened = Count(EventKey::MissionOpenChest), &golden = Count(EventKey::MissionOpenGoldenChest);
  random->next = {kLastRow, 3, kNew, 0};
  // Looked up before the claim, because the claim makes this card an owned one.
  const int firstSR = ConstantRS::Instance()->Cards->GetCardNotOwnerType(CardRarity::SR).front()->uId;
  chest->ClaimFree();
  // The free opening is used up, so this changes nothing: one opening is counted, not two.
  chest->ClaimFree();
  EXPECT_EQ(Held(firstSR), 2);
  EXPECT_EQ(opened, 1);
  EXPECT_EQ(golden, 0);
  ReloadWithoutSaving();
  // The chest stays closed on the day of the claim and the two days after it; on the third the
  // refresh frees it.
  for (int daysLeft : {3, 2, 1}) {
    Chests()->CheckReset();
    EXPECT_FALSE(chest->free);
    EXPECT_EQ(chest->GetRemainDay(), daysLeft);
    PassDays(1);
  }
  GameRS::Ins()->Refresh();
  EXPECT_TRUE(chest->free);
}

TEST_F(ChestTest, KeysAndCardsAreSavedTogetherBeforeTheChestIsSeen) {
  ChestItem* chest = Chests()->normalChest;
  const int& silver = Count(EventKey::MissionOpenSilverChest);
  Get(ConstantItemID::EliteKey, 4);
  chest->Buy(chest->keyPrice, 3, 3);
  // Three of the four keys are gone, so this must leave keys, cards and progress as they are.
  chest->Buy(chest->keyPrice, 3, 3);  // too few keys
  const Json held = GameRS::Ins()->Inv->Save2Json();
  ReloadWithoutSaving();
  EXPECT_EQ(GameRS::Ins()->Inv->Save2Json(), held);
  EXPECT_EQ(Held(ConstantItemID::EliteKey), 1);
  EXPECT_EQ(chest->progress, 3);
  EXPECT_EQ(silver, 3);
}

TEST_F(ChestTest, TheStatisticsHearWhichChestWasOpened) {
  const auto analytics = std::make_shared<RecordedAnalytics>();
  Use().analytics = analytics;
  Shop()->Chest->coinChest->ClaimFree();
  Shop()->Chest->eliteChest->ClaimFree();
  ASSERT_EQ(analytics->events.size(), 2u);
  EXPECT_EQ(analytics->events[0].first, "open_CoinChestPackItemData");
  // The event carries another name than the field eliteChest.
  EXPECT_EQ(analytics->events[1].first, "open_LegendChestPackItemData");
}

TEST_F(ChestTest, TheLessonsCardMakesTheFirstTeamStrongerInAnyPlace) {
  CardCollectionData* cards = GameRS::Ins()->Cards;
  for (int draw = 0; draw < 30; draw++) {
    // With all pieces removed, the one card held after TutClaim is the one it gave.
    for (const auto& card : cards->cards) GameRS::Ins()->Inv->RemoveAllAmount(card->uId);
    Chests()->normalChest->TutClaim();
    const auto given = std::ranges::find_if(cards->cards, [](CardData* card) { return Held(card->uId) > 0; });
    ASSERT_NE(given, cards->cards.end());
    EXPECT_EQ((*given)->rarity, CardRarity::SR);
    for (int place = 0; place < CardCollectionData::kSlots; place++) {
      const Ref<CardData> before = cards->CardUsable()[place];
      // The gain is computed before the card is put in, then compared with the real change in
      // power.
      const int power = cards->GetPower(), gain = cards->PowerGain(*given, cards->equipTeam, place);
      cards->EquipByTeam(*given, cards->equipTeam, place);
      EXPECT_GT(gain, 0) << (*given)->uId;
      EXPECT_EQ(cards->GetPower(), power + gain);
      // Puts the former card back, so each place is measured against the same team.
      cards->EquipByTeam(before, cards->equipTeam, place);
    }
  }
}

TEST_F(ChestTest, TheBeginnerChestOpensOnceAfterTheTenthWave) {
  const int& opened = Count(EventKey::MissionOpenChest);
  // Wave 9 is too early. Wave 10 gives ten openings, and the second try adds none, though the game
  // was reloaded in between.
  for (auto [wave, openings] : {std::pair{9, 0}, {10, 10}, {10, 10}}) {
    GameRS::Ins()->Conqueror->Zones[0].highestWave = wave;
    Chests()->beginnerChest->Open();
    EXPECT_EQ(opened, openings);
    // The openings move the weekly missions too, and that progress must be saved along with the
    // chest.
    const Json missions = GameRS::Ins()->WeeklyMisson->Save2Json();
    ReloadWithoutSaving();
    EXPECT_EQ(GameRS::Ins()->WeeklyMisson->Save2Json(), missions);
  }
  EXPECT_FALSE(ConstantRS::Instance()->Cards->GetCardOwnerType(CardRarity::SR).empty());
}

TEST_F(ChestTest, ThePromotedChestKeepsBothGuarantees) {
  Promote(12);
  SpecialChestItemData* chest = Chests()->specialChest;
  for (int opening = 1; opening <= 50; opening++) {
    random->next = {0};
    // Opening 50 gets no such rolls: there the long guarantee decides the card, not the dice.
    if (opening % 10 == 0 && opening < 50) random->next = {0, 6, 2, kNew, 0};
    const ItemClaim reward = chest->GetReward();
    EXPECT_EQ(Card(reward.id)->rarity, opening % 10 ? CardRarity::R : CardRarity::SSR) << opening;
    if (opening % 10 == 0) {
      EXPECT_EQ(reward.amount, opening == 50 ? 4 : 2);
    }
  }
  // The fiftieth opening gives four pieces of the promoted unit 12, card 112. The first makes the
  // card the player's, which leaves 3.
  EXPECT_EQ(Held(112), 3);
  EXPECT_EQ(chest->Save2Json().dump(), R"({"pgr":0,"p1":0,"p2":12})");
}

TEST_F(ChestTest, AnotherPromotedUnitStartsOnlyTheLongGuaranteeAnew) {
  Promote(11);
  // A new unit sets pgr to 0 but keeps p1. A save without p2 keeps both, and values out of range
  // are pulled back: 57 to 50, -4 to 0.
  for (auto [saved, loaded] : {std::pair{R"({"pgr":23,"p1":3,"p2":12})", R"({"pgr":0,"p1":3,"p2":11})"},
                               {R"({"pgr":23,"p1":3})", R"({"pgr":23,"p1":3,"p2":11})"},
                               {R"({"pgr":57,"p1":-4,"p2":11})", R"({"pgr":50,"p1":0,"p2":11})"}}) {
    Chests()->specialChest->LoadFJson(Json::parse(saved));
    EXPECT_EQ(Chests()->specialChest->Save2Json().dump(), loaded);
  }
}

TEST_F(ChestTest, APromotionThatIsHeardOfLateTakesNothingAway) {
  SpecialChestItemData* chest = Chests()->specialChest;  // the game's own promotion is over
  // No promotion runs at this point, and loading must not take that for a change of unit.
  chest->LoadFJson(Json::parse(R"({"pgr":49,"p1":9,"p2":15})"));
  Promote(15);
  chest->FollowPromotion();
  EXPECT_EQ(chest->progress, 49);
}

TEST_F(ChestTest, ThePromotionIsAnnouncedAtTheFirstLookOfAMorning) {
  Promote(12);
  // On day 2 the first look comes at 12, too late for a morning, but it uses up the day: the look
  // at 9 shows nothing. Hour 0 already counts as morning.
  const struct {
    int day, hour;
    bool shown;
  } looks[] = {{1, 11, true}, {1, 11, false}, {2, 12, false}, {2, 9, false}, {3, 0, true}};
  for (const auto& look : looks) {
    RM::Instance()->RealTime = DateTime::FromDate(2024, 3, look.day);
    RM::Instance()->RealTime.Hour = look.hour;
    EXPECT_EQ(GameRS::Ins()->AnnouncementData->OnShowPromoted(), look.shown) << look.day << " " << look.hour;
  }
}

}  // namespace Vastel
