/*
 * Checks cards, items, rewards, teams and player levels on the live objects of the game. A test
 * changes state through the inventory, a claim or a loaded JSON block, then reads it back from the
 * card, from events or from the saved text. Ids and several sums come from the game's content, so
 * a changed table can break a test here without any change in code.
 */
#include <nlohmann/json.hpp>

#include "DataTest.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/CardTables.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/ItemExtension.h"
#include "data/RandomItems.h"
#include "data/UnitInfoData.h"
#include "data/spare/CardSkillData.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "progression/profile/ProfileData.h"
#include "progression/spare/ExpProgressInfor.h"
#include "shop/offers/PackOfferData.h"

using namespace Vastel;
using ID = ConstantItemID;

// The player's things with the game's own content.
class CardsTest : public DataTest {
 protected:
  Inventory& Inv() { return *GameRS::Ins()->Inv.GetRef(); }
  CardCollectionData& Cards() { return *GameRS::Ins()->Cards.GetRef(); }
  CardData* Card(int id) { return ConstantRS::Instance()->Cards->GetItem(id); }
  void Hear(int key) {
    EventDispatcher::Instance()->AddListener(key, Callback<int>([this, key](int v) { heard.push_back({key, v}); }));
  }
  std::vector<std::pair<int, int>> heard;
};

TEST_F(CardsTest, TheFirstPieceOfACardIsUsedUp) {
  CardData* card = Card(105);
  std::vector<std::pair<int, bool>> seen;  // pieces, and whether it is owned
  EventDispatcher::Instance()->AddListener(EventKey::OnInventoryChanged, Callback<int>([&](int) {
                                             seen.push_back({Inv().GetAmount(105), card->isOwn});
                                           }));
  Inv().Add(105, 5);
  EXPECT_TRUE(card->isOwn);
  EXPECT_EQ(Inv().GetAmount(105), 4);
  // Both events come before isOwn is set: first with the 5 pieces added, then with the 4 left once
  // one has paid for the card. A listener that asks isOwn here still gets the old answer.
  EXPECT_EQ(seen, (decltype(seen){{5, false}, {4, false}}));
  Inv().Add(105, 3);
  EXPECT_EQ(Inv().GetAmount(105), 7);
}

TEST_F(CardsTest, SpendingNeverGoesBelowZeroAndTellsWhatWasAsked) {
  Inv().Add(ID::CoinID, 30);
  Hear(EventKey::CoinChanged);
  Hear(EventKey::SpendCoin);
  Inv().Remove(ID::CoinID, 50);
  EXPECT_EQ(Inv().GetAmount(ID::CoinID), 0);
  // The events carry the 50 that were asked for, not the 30 that were there.
  EXPECT_EQ(heard, (std::vector<std::pair<int, int>>{{EventKey::CoinChanged, -50}, {EventKey::SpendCoin, 50}}));
  Inv().Add(ID::GemId, 2147483647);
  Inv().Add(ID::GemId, 5);
  EXPECT_EQ(Inv().GetAmount(ID::GemId), 2147483647);
  ItemClaim(ID::CoinID, 2000000000).Claim(2, false);
  EXPECT_EQ(Inv().GetAmount(ID::CoinID), 2147483647);
  // The price is 2000000000 x 2 = 4000000000, which in 32 bits would wrap to -294967296 and look
  // affordable.
  EXPECT_FALSE(ItemStack(ID::GemId, 2000000000).Enough(true, 2));
}

TEST_F(CardsTest, TheLastLegendKeyBringsAnOffer) {
  const auto& offer = dynamic_cast<PackOffer3Data&>(GameRS::Ins()->Offer->Of(PackOfferType::OfferKey));
  Inv().Add(ID::LegendKey, 5);
  std::string seen;
  for (int key : {EventKey::OnInventoryChanged, EventKey::LegenedKeyChanged})
    EventDispatcher::Instance()->AddListener(
        key, Callback<int>([&, key](int) { seen += Fmt("{0}:{1},{2} ", key, offer.count, int{offer.active}); }));
  Inv().Remove(ID::LegendKey, 1);
  Inv().Remove(ID::LegendKey, 4);
  // On both removals 499 is heard before the offer has counted the keys and 498 after it, so the
  // count goes from 0 to 1, then from 1 to 5. The offer turns active once no key is left.
  EXPECT_EQ(seen, "499:0,0 498:1,0 499:1,0 498:5,1 ");
}

TEST_F(CardsTest, TheInventoryIsReadAnewEachTime) {
  Json block = Json::parse(R"({"its":[{"i":1,"a":-5},{"i":1,"a":7},{"i":77,"a":1}]})");
  Inv().LoadFJson(block);
  Inv().LoadFJson(block);
  // The -5 for the same item takes nothing from the 7, and loading replaces what was held, or the
  // second call would make it 14.
  EXPECT_EQ(Inv().GetAmount(ID::CoinID), 7);
  EXPECT_EQ(Inv().Save2Json().dump(), R"({"its":[{"i":1,"a":7},{"i":77,"a":1}]})");
}

TEST_F(CardsTest, TheDatabaseCountsEachItemOnce) {
  int known = 0;
  for (int id = ItemDatabase::NoneId; id < 1000; id++) known += ItemDatabase::Constains(id);
  EXPECT_EQ(ItemDatabase::GetCount(), known);
  EXPECT_FALSE(ItemDatabase::Constains(ItemDatabase::NoneId));
}

TEST_F(CardsTest, ANewPlayerOwnsTheGiftAndHasEnergy) {
  Inv().LoadFJson(nullptr);
  Cards().LoadFJson(nullptr);
  EXPECT_EQ(Inv().GetAmount(ID::EnergyId), 20);
  EXPECT_TRUE(Cards().Playable());
  for (const auto& card : Cards().CardUsable()) {
    EXPECT_TRUE(card->isOwn) << card->path;
    EXPECT_FALSE(card->isNew) << card->path;
    EXPECT_TRUE(card->EnoughCard()) << "the first lesson about cards ends in a level";
  }
  Card(100)->SetNewSelect();
  EXPECT_EQ(Card(100)->Save2Json().dump(), R"({"c":0,"ie":1,"o":1})");
  EXPECT_EQ(Card(134)->Save2Json().dump(), R"({"c":0,"p1":1})");
  EXPECT_TRUE(Cards().Save2Json().dump().starts_with(R"({"p1":0,"e":0,"n":false,"i1":[100,101,102,103,106,108],"i2")"));

  // Only the list from GetAllCard may be reordered, which has happened 1.1 seconds after the load.
  // The save goes by the places in cards, so GetBaseCard(4) must still be 104.
  EXPECT_EQ(Cards().GetAllCard(), Cards().cards);
  game->Play(1.1f);
  EXPECT_TRUE(std::ranges::is_partitioned(Cards().GetAllCard(), [](const auto& card) { return card->isOwn; }));
  EXPECT_EQ(Cards().GetBaseCard(4)->uId, 104) << "the places in the save stay";
}

TEST_F(CardsTest, RewardsRoundHalvesToTheEvenNeighbour) {
  // 1.5 becomes 2 and 7.5 becomes 8, but 4.5 becomes 4, where rounding halves up would give 5.
  for (auto [amount, given] : {std::pair{1, 2}, {5, 8}, {3, 4}}) {
    int before = Inv().GetAmount(ID::CoinID);
    ItemClaim(ID::CoinID, amount).Claim(1.5f, false);
    EXPECT_EQ(Inv().GetAmount(ID::CoinID) - before, given);
  }
}

TEST_F(CardsTest, ACardThatIsGivenRaisedNeverLowersTheOwnOne) {
  ItemCardClaim reward(105, 1);
  // grade is held against the card's level and rank against its star. A card at 30 and 3 keeps
  // both.
  reward.grade = 10, reward.rank = 1;
  for (auto [level, star] : {std::pair{0, 0}, {30, 3}}) {
    Card(105)->SetInfo(level, star);
    reward.Claim();
    EXPECT_EQ(Card(105)->level, std::max(level, 10));
    EXPECT_EQ(Card(105)->star, std::max(star, 1));
  }
}

TEST_F(CardsTest, RandomRewardsGiveTheCardsThatAreOwned) {
  Card(110)->SetOwner();
  // Card 110 is owned before the draw, so all three draws fall on it and Stack joins them into one
  // entry. Opening has already put the pieces in the inventory: nothing claims the picks here.
  std::vector<ItemClaim> picks = ItemExtension::Stack(ItemExtension::Open(ItemClaim(ID::RandomSR, 3)));
  ASSERT_EQ(picks.size(), 1u);
  EXPECT_EQ(picks[0].id, 110);
  EXPECT_EQ(picks[0].amount, 3);
  EXPECT_EQ(Inv().GetAmount(110), 3);
  GameRS::Ins()->Profile->currentLv = 10;
  EXPECT_EQ(ItemExtension::OpenP(ItemClaim(ID::Afk, 2)).amount, 600);
}

TEST_F(CardsTest, LevelsCostPiecesAndCoins) {
  CardData* card = Card(100);
  struct Case {
    int level, pieces, coins;
  };
  // Coins are 100 x (level + 1), so level 8 costs 900. Pieces go up in steps: 17 still takes 10,
  // 18 takes 15.
  for (Case c : {Case{0, 2, 100}, {8, 10, 900}, {17, 10, 1800}, {18, 15, 1900}, {99, 55, 10000}}) {
    card->level = c.level;
    EXPECT_EQ(card->GetPiece(), c.pieces) << c.level;
    EXPECT_EQ(card->GetPrice(), c.coins) << c.level;
  }
}

TEST_F(CardsTest, StarsAndAbilitiesNeedTheirLevelAndTheirPrice) {
  CardData* card = Card(100);
  const CstUnitStar* stars = ConstantRS::Instance()->Star;
  EXPECT_EQ(stars->GetStarNeed(CardRarity::SR, 7), stars->data[2].starNeed.back());
  EXPECT_EQ(stars->RequireLevel(0), Fmt("Require level {0}", stars->levelNeedUpgradeStat[0] + 1));
  // The star items are just enough for the first star, which is why the second one is refused
  // below.
  Inv().Add({{ID::CoinID, 100000}, {ID::Star, stars->GetStarNeed(card->rarity, 0)}, {ID::Ability, 100}});
  EXPECT_FALSE(card->StarUpgradeable());
  GameRS::Ins()->Profile->currentLv = 50;
  EXPECT_TRUE(card->StarUpgradeable());
  EXPECT_FALSE(card->AbilityUpgradeable()) << "it never passes the star";

  Hear(EventKey::MissionWinUpgradeStar3);
  card->UpgradeStar();
  EXPECT_FALSE(card->StarUpgradeable()) << "the next one needs more items";
  EXPECT_TRUE(card->AbilityUpgradeable());
  // UpgradeStar raises the star although StarUpgradeable has just said no, so a caller has to ask
  // first. It stops at 4.
  for (int i = 0; i < 5; i++) card->UpgradeStar();
  EXPECT_EQ(card->star, 4);
  EXPECT_EQ(heard.size(), 1u);
}

TEST_F(CardsTest, ACardIsSavedInShort) {
  struct Case {
    const char* entry;
    int level, star, ability;
    bool owned, isNew;
    const char* saved;
  };
  // An ability can't pass the star, so c 3 with r 2 loads as 2. Numbers out of range go to the
  // nearest end, as r 99 to 4. An o that is there means owned, even as 0, and is written back as
  // 1. A level or star of 0 is left out of the text, while c is written at 0 too.
  for (const Case& c : {Case{R"({"c":3,"r":2})", 0, 2, 2, false, true, R"({"r":2,"c":2})"},
                        Case{R"({"lv":7,"c":0,"ie":1,"o":1})", 7, 0, 0, true, false, R"({"lv":7,"c":0,"ie":1,"o":1})"},
                        Case{R"({"lv":-4,"r":99,"c":-1,"o":0})", 0, 4, 0, true, false, R"({"r":4,"c":0,"o":1})"}}) {
    CardData* card = Card(101);
    // One card takes all three entries, so it starts anew: the second has no r and expects star 0,
    // where the first left 2.
    card->InitData();
    card->LoadFJson(Json::parse(c.entry));
    EXPECT_EQ(card->level, c.level) << c.entry;
    EXPECT_EQ(card->star, c.star) << c.entry;
    EXPECT_EQ(card->ability->cLevel, c.ability) << c.entry;
    EXPECT_EQ(card->isOwn, c.owned) << c.entry;
    EXPECT_EQ(card->isNew, c.isNew) << c.entry;
    EXPECT_EQ(card->Save2Json().dump(), c.saved);
  }
}

TEST_F(CardsTest, TeamsAreRepairedAndRemembered) {
  // p1 is brought down to the last team, index 2. The first two lists are short and begin with an
  // id of no card; that place takes the default team's card, while 105 stays second.
  Cards().LoadFJson(Json::parse(R"({"p1":9,"e":2,"i1":[-1,105],"i2":[-1,105],"i3":[110,111,112,113,114,115]})"));
  EXPECT_EQ(Cards().currentTeam, 2);
  EXPECT_TRUE(Cards().EnoughCard(0)) << "a battle needs all six";
  EXPECT_EQ(Cards().GetTeam(0)[1]->uId, 105);
  EXPECT_EQ(Cards().GetTeam(1)[0], Cards().defaultTeam[0]);
  EXPECT_EQ(Cards().CardUsableIndex()[5], 115);
  Json saved = Cards().Save2Json();
  EXPECT_EQ(saved["i3"].dump(), "[110,111,112,113,114,115]");
  EXPECT_EQ(saved["c"].size(), Cards().GetAllCardToSpawn().size());
}

TEST_F(CardsTest, PowerRoundsToEvenAndTellsOnlyChanges) {
  int changes = 0;
  EventDispatcher::Instance()->AddListener<EventKey::EventChangePower>([&changes](auto) { changes++; });
  Cards().LoadFJson(nullptr);
  for (int i = 0; i < 6; i++) {  // only the hit counts here: 12 12 12 13 13 13
    UnitInfoData* unit = Cards().defaultTeam[i]->unitData;
    unit->atk = unit->hp = unit->ap = unit->evasion = 0;
    unit->hit = i < 3 ? 12 : 13;
  }
  // The six hits make 75, and 75 / 6 = 12.5 goes to the even 12.
  EXPECT_EQ(Cards().GetPower(), 12);
  // The listener was there before the load, so neither the load nor the first reading counts as a
  // change.
  EXPECT_EQ(changes, 0);
  Cards().defaultTeam[0]->unitData->hit = 112;
  EXPECT_EQ(Cards().GetPower(), 29);
  EXPECT_EQ(changes, 1);
}

TEST_F(CardsTest, AbilitiesTellTheirValues) {
  CardData* card = Card(129);
  card->unitData->ap = 33;
  card->ability->items[0].Value = 150;
  card->ability->SetLevel(0);
  // 150 percent of 33 is 49.5; the text cuts the fraction off, as rounding would show 50.
  EXPECT_NE(card->ability->GetDes().find("<color=#0CEEDB>49</color>"), std::string::npos);
  std::string atFirst = card->ability->GetDes();
  card->ability->SetLevel(1);
  EXPECT_NE(card->ability->GetDes(), atFirst);
  for (const auto& each : Cards().cards)
    for (int level = 0; level < 5; level++) {
      each->ability->SetLevel(level);
      EXPECT_EQ(each->ability->GetDes().find('{'), std::string::npos) << each->path;
    }
}

TEST_F(CardsTest, AnAbilityWithoutACardTellsWhatItIsGiven) {
  using enum EventKey::StatEvent;
  CardSkillData ability;
  ability.skillDes = "{0} and {1}";
  ability.items = {{.Stat = Atk, .Value = 10}, {.Stat = Hp, .Value = 50}, {.Stat = Atk, .Value = 20}};
  EXPECT_EQ(ability.GetDes({300, 90}), "{0} and {1}");
  ability.AbilityStats = {Atk, Hp};
  // Two items name Atk and the later one counts: 20 percent of 300 is 60. Hp gives 50 percent of
  // 90, which is 45.
  EXPECT_EQ(ability.GetDes({300, 90}), "<color=#0CEEDB>60 </color> and <color=#0CEEDB>45 </color>");
  EXPECT_EQ(ability.U15GetDes(10), "<color=#0CEEDB>2 </color> and <color=#0CEEDB>5 </color>");
  ability.SetLevel(3);
  ability.Upgrade();
  EXPECT_TRUE(ability.IsMax());
}

TEST_F(CardsTest, LevelsOfThePlayerPayEach) {
  ProfileData* profile = GameRS::Ins()->Profile;
  // One call pays for four levels in a row and leaves 10. By the sums below, three of them bring
  // 500 coins and 10 gems each, and one brings 50 gems instead.
  profile->AddExp(950 + 1100 + 1250 + 1400 + 10);
  EXPECT_EQ(profile->currentLv, 4);
  EXPECT_EQ(profile->ownedExp, 10);
  EXPECT_EQ(Inv().GetAmount(ID::CoinID), 3 * 500);
  EXPECT_EQ(Inv().GetAmount(ID::GemId), 3 * 10 + 50);
  ExpProgressInfor{.Rewards = {{ID::GemId, 20}}}.ClaimReward();
  EXPECT_EQ(Inv().GetAmount(ID::GemId), 3 * 10 + 70);
  EXPECT_EQ(ProfileData::GetExpEarn(10, 1, 10, 0), 1200);
}
