/*
 * Checks how the tech core and the class collection turn saved levels and owned cards into
 * bonuses, first in their own data and then in the stats of cards and fighters. The fixture fixes
 * the prices of two core nodes, so the sums can be worked out by hand. Levels and talent flags are
 * often set directly, to look at one bonus without buying it. Values before and after a change are
 * compared, mostly with a second class as the control.
 */
#include <nlohmann/json.hpp>

#include "battle/Battle.h"
#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreData.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "units/UAttack.h"
#include "units/UHealth.h"
#include "units/UStats.h"

using namespace Vastel;

namespace {

// The tech core and the class collection, from their data to a fighter.
class BonusesTest : public BattleTest {
 protected:
  void SetUp() override {
    BattleTest::SetUp();
    engine::Instantiate(engine::Assets::Template("Prefabs/Ui/Notices"));
    // The price of a node's levels from first to last, 7 in all. Neither of the two nodes may have
    // more levels than this array has entries.
    constexpr int kPrices[] = {1, 1, 1, 2, 2};
    for (TechCoreItemBase* node : {Core().items[0].get(), Core().items[2].get()})
      for (size_t level = 0; level < node->items.size(); level++) node->items[level].ItemNeedUpgrade = kPrices[level];
  }
  TechCoreData& Core() { return *GameRS::Ins()->TechCore.GetRef(); }
  CollectionData& Classes() { return *GameRS::Ins()->Collection.GetRef(); }
  Inventory& Items() { return *GameRS::Ins()->Inv.GetRef(); }
  // Makes exactly these cards owned, whatever the account held before. InitData has to come last,
  // because it works out the talents from the ownership.
  void Own(std::initializer_list<int> cardIds) {
    for (const auto& card : GameRS::Ins()->Cards->cards) card->isOwn = false;
    for (int id : cardIds) GameRS::Ins()->Cards->GetCard(id)->isOwn = true;
    Classes().InitData();
  }
};

TEST_F(BonusesTest, PointsAreTiedUpAndComeBack) {
  Items().Add(ConstantItemID::Techcore, 10);
  // A saved list may be short or out of range. Here 99 is cut to the top level 4, -5 is raised to
  // -1 for "not bought", and the five nodes that are not named are filled up with -1.
  Core().LoadFJson(Json::parse(R"({"cn":7,"its":[2,99,-5]})"));
  EXPECT_EQ(Core().remainCore, 5);
  EXPECT_EQ(Core().Save2Json().dump(), R"({"cn":7,"its":[2,4,-1,-1,-1,-1,-1,-1]})");
  // Levels count from zero, so 2 and 4 mean three and five bought levels. The two counts share out
  // these eight as seven and one.
  EXPECT_EQ(Core().GetNode1Count(), 7);
  EXPECT_EQ(Core().GetNode10Count(), 1);

  TechCoreItemBase& node = *Core().items[0];
  // The fourth and fifth level cost 2 each, so the 5 free points shrink to 1, and the node is at
  // its top.
  EXPECT_TRUE(Core().Buy(node) && Core().Buy(node));
  EXPECT_EQ(Core().remainCore, 1);
  EXPECT_FALSE(Core().Buy(node));
  EXPECT_EQ(node.GetPriceString(), "Max");
  for (const auto& each : Core().items) each->SetData(99);
  Items().Add(ConstantItemID::Techcore, 9);
  EXPECT_FALSE(Core().Notiable()) << "nothing is left to buy";
  Items().Remove(ConstantItemID::Techcore, 9);
  // The levels and the held points were changed behind the core's back, so the free points have to
  // be worked out again before a purchase is tried.
  Core().ReloadRemainCore();
  // From level 2 the next step costs 2. The free points don't cover it, so the purchase is refused
  // and the price turns red.
  Core().items[2]->SetData(2);
  EXPECT_FALSE(Core().Buy(*Core().items[2]));
  EXPECT_EQ(Core().items[2]->GetPriceString(), "<color=#FF5959>2</color>");
  // Buying ties points up without taking them from the inventory, so the amount held is still 10.
  EXPECT_EQ(Items().GetAmount(ConstantItemID::Techcore), 10);
  // Giving a node up returns what its levels cost: 1 + 1 + 1 + 2 + 2.
  EXPECT_EQ(node.UnUpgrade(), 7);

  Core().ResetData();
  EXPECT_EQ(Core().remainCore, 12);
  EXPECT_EQ(Core().GetNode1Count() + Core().GetNode10Count(), 0);
}

TEST_F(BonusesTest, ALockedCoreAndATrialGiveNothing) {
  Ref<TechCoreSystem> sums = TechCoreSystem::Instance();
  Core().items[0]->SetData(1);
  Core().Locked = true;
  // A locked core saves an empty object, although a node has a level.
  EXPECT_EQ(Core().Save2Json(), Json::object());
  sums->Apply();
  Core().Locked = false;
  RM::Instance()->mode = GameMode::Trial;
  sums->Apply();
  EXPECT_EQ(sums->crystalStart, 0);
  // The same node does give crystals in a story battle, so the zero above is not due to an empty
  // core.
  RM::Instance()->mode = GameMode::Story;
  sums->Apply();
  EXPECT_GT(sums->crystalStart, 0);
}

TEST_F(BonusesTest, HalfCrystalsGoToTheEvenNumber) {
  // Ten percent of 5, 15 and 25 are 0.5, 1.5 and 2.5, which become 0, 2 and 2. From 26 comes 2.6,
  // which is no half and simply rounds to 3.
  TechCoreSystem::Instance()->ApplyItem(TechCoreType::CrystalElite, 10);
  for (auto [base, more] : {std::pair{5, 0}, {15, 2}, {25, 2}, {26, 3}})
    EXPECT_EQ(TechCoreSystem::Instance()->GetAllCrystalPerWave(base, 1), more) << base;
}

TEST_F(BonusesTest, TalentsFollowTheCardsOnceTheCollectionIsOpen) {
  CollectionSniperData& sniper = Classes().sniper;
  Own({102, 105});  // a sniper and a saboteur
  // The talent already counts as active from the cards alone, but its effect stays off until the
  // collection is open.
  EXPECT_TRUE(sniper.Talents[0].Active);
  EXPECT_FALSE(sniper.IsSniperCritRate);
  EXPECT_FALSE(Classes().striker.IsActive());

  // No InitData follows: adding the piece to the inventory has to make the card owned and bring
  // the talents up to date by itself.
  GameRS::Ins()->Conqueror->UZ = 3;
  Items().Add(104, 1);  // the first piece of another sniper
  EXPECT_EQ(sniper.currentStack, 1);
  EXPECT_TRUE(sniper.IsSniperCritRate && sniper.IsSniperAbilityMoreDamage);
  EXPECT_FALSE(sniper.IsSniperHeadShot);

  // Losing the cards must switch the effects off again, not just stop new ones.
  Own({});
  EXPECT_FALSE(sniper.IsSniperCritRate || sniper.Talents[0].Active);
}

TEST_F(BonusesTest, ATalentThatReplacesTheCoresBonusIsNoLoss) {
  // The values are read with the whole core at its top. The talents are then switched on by their
  // flags, without the cards, so the difference comes from them.
  for (const auto& node : Core().items) node->SetData(99);
  TechCoreSystem::Instance()->Apply();
  const CardData *sniper = GameRS::Ins()->Cards->GetCard(102), *sneak = GameRS::Ins()->Cards->GetCard(121);
  const int rate = sniper->GetCritRate(), damage = sneak->GetCritDamage();
  Classes().sniper.IsSniperCritRate = Classes().stealth.IsStealthCritDamage = true;
  EXPECT_GE(sniper->GetCritRate(), rate);
  EXPECT_GT(sneak->GetCritDamage(), damage);
}

TEST_F(BonusesTest, ALevelCostsCoinsAndChipsOrNothingHappens) {
  Own({101, 103});
  CollectionItemData& striker = Classes().striker;
  // The same repair as in the core: 500 is cut to the top level 98, -1 becomes 0, and classes that
  // are not named start at 0.
  Classes().LoadFJson(Json::parse(R"({"p1":3,"p2":500,"p9":-1})"));
  Classes().InitData();
  EXPECT_EQ(Classes().Save2Json().dump(), R"({"p1":3,"p2":98,"p3":0,"p4":0,"p5":0,"p6":0,"p7":0,"p8":0,"p9":0})");
  Items().Add(ConstantItemID::CoinID, 400);
  Items().Add(striker.CurrencyId, 3);
  // The step from level 3 costs 400 coins and 4 chips. One chip is missing, so there is neither a
  // notice nor a purchase, and the coins must stay for the next try.
  EXPECT_FALSE(Classes().Notiable() || striker.BuyLevel());
  Items().Add(striker.CurrencyId, 1);
  EXPECT_TRUE(Classes().Notiable() && striker.BuyLevel());
  EXPECT_EQ(striker.level, 4);
  EXPECT_EQ(Items().GetAmount(ConstantItemID::CoinID) + Items().GetAmount(striker.CurrencyId), 0);

  // 3 * 2.5 is 7.5, and the fraction is dropped.
  striker.GainStat = 2.5f;
  striker.level = 3;
  EXPECT_EQ(striker.GetCurrentValue(), 7);
  // Empty data must set the levels back, or the levels of the account before would live on.
  Classes().LoadFJson({});  // another account
  EXPECT_EQ(striker.level, 0);
}

TEST_F(BonusesTest, EachClassLevelRaisesItsOwnStat) {
  const struct {
    CClass cclass;
    int card;
    // Lambdas without captures turn into plain function pointers, so each row can bring its own
    // way to read the stat.
    float (*stat)(const CardData&);
  } cases[] = {
      {CClass::Striker, 101, [](const CardData& card) -> float { return card.GetAtk(); }},
      {CClass::Vanguard, 106, [](const CardData& card) -> float { return card.GetHp(); }},
      {CClass::Ranger, 100, [](const CardData& card) -> float { return card.GetAspd(); }},
      {CClass::Stealth, 121, [](const CardData& card) -> float { return card.GetEvasion(); }},
      {CClass::Energize, 107, [](const CardData& card) -> float { return card.GetAp(); }},
      {CClass::Sniper, 102, [](const CardData& card) -> float { return card.GetHit(); }},
      {CClass::Commander, 123, [](const CardData& card) { return card.GetMpGain(); }},
      {CClass::Scout, 125,
       [](const CardData& card) { return GameRS::Ins()->Collection->GetMoveSpeed(card.Cclass(), 2); }},
  };
  // A card of a class that isn't in the table. Its stats must not move when another class gains a
  // level.
  const CardData& saboteur = *GameRS::Ins()->Cards->GetCard(105);
  for (const auto& each : cases) {
    const CardData& card = *GameRS::Ins()->Cards->GetCard(each.card);
    // Read anew for each case, because the levels set by earlier cases stay in place.
    const float before = each.stat(card), other = each.stat(saboteur);
    CollectionItemData& entry = *Classes().GetEntry(each.cclass);
    entry.level = 3;
    EXPECT_EQ(each.stat(card), before + 3 * entry.GainStat) << entry.collectionName;
    EXPECT_EQ(each.stat(saboteur), other) << entry.collectionName;
  }
}

TEST_F(BonusesTest, AWoundedMedicRegeneratesByItsClassLevel) {
  Classes().medic.level = 5;
  UBase* medic = PutUnit(0, 0, "Prefabs/Unit/U09");
  StartFight();
  // The wound comes after the start of the fight, so the regeneration is measured from a known
  // 100. Three ticks fall into the 2.5 seconds.
  medic->Health->currentHp = 100;
  Play(2.5f);
  EXPECT_EQ(medic->Health->currentHp, 100 + 3 * Classes().medic.GetCurrentValue());
}

TEST_F(BonusesTest, WithItsTalentAScoutStrikesFasterByTheSpeedItHasGained) {
  Classes().scout.level = 10;
  // Each reading puts a fresh unit on a lane of its own, so its stat is made with the talent flag
  // as it stands at that moment.
  auto attackSpeed = [&](int lane, const char* unit) { return PutUnit(0, lane, unit)->Stat->aspd.Value(); };
  const float untalented = attackSpeed(0, "Prefabs/Unit/U16"), ranger = attackSpeed(1, "Prefabs/Unit/U01");
  Classes().scout.IsScoutIncreaseMoveSpeed = true;
  EXPECT_EQ(attackSpeed(2, "Prefabs/Unit/U16"), untalented + Classes().scout.GetCurrentValue());
  EXPECT_EQ(attackSpeed(3, "Prefabs/Unit/U01"), ranger);
}

TEST_F(BonusesTest, CountersOfABattleRaiseStatsAndStartAnew) {
  Classes().energize.IsEnergizeIncreaseAp = Classes().ranger.IsRangerIncreaseAtk = true;
  UBase *ranger = PutUnit(0, 0, "Prefabs/Unit/U01"), *striker = PutUnit(0, 1, "Prefabs/Unit/U02");
  const int hp = ranger->Stat->GetMaxHp();
  for (int i = 0; i < 25; i++) {
    // Both counters are driven by hand: a finished skill raises the ability power, a last hit the
    // ranger's bonus. After 25 rounds each gives a quarter more, such as 250 for 200.
    striker->OnEndAttack(/*isSkill=*/true);
    for (UBase* killer : {ranger, striker}) Classes().ranger.InvokeLastHit(killer);
  }
  StartFight();
  EXPECT_EQ(Classes().GetAp(CClass::Energize, 200), 250);
  EXPECT_EQ(ranger->Stat->GetMaxHp(), hp * 5 / 4);
  // The counters rose before the fight began, so the ranger also starts with its health filled up
  // to the raised maximum.
  EXPECT_EQ(ranger->Health->currentHp, hp * 5 / 4);
  // Preparing the collection for a battle clears both counters, so nothing is carried over into
  // the next one.
  manager->Collection->InitData();
  EXPECT_EQ(Classes().energize.apValue + Classes().ranger.attackUpValue, 0);
}

}  // namespace
