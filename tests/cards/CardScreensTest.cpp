/*
 * Plays the card tab of the real game: upgrades, exchanges, trials, teams, filters and sorting,
 * and what of it reaches a battle or a saved game. The fixture starts at the first scene, goes to
 * the home screen and opens the tab. Tests then press widgets by name and compare the texts and
 * order on the screen with the card data and the inventory. Most amounts are set exactly
 * beforehand, so a payment can be checked to the last coin.
 */
#include "cards/CardScreens.h"

#include "Support.h"
#include "battle/flow/GameSpawn.h"
#include "cards/spare/ItemDisplay.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "cards/upgrade/CardInfoUnitTabView.h"
#include "cards/upgrade/CardUpgrade.h"
#include "cards/upgrade/CardUpgradePopup.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/SaveLoad.h"
#include "data/UnitInfoData.h"
#include "data/UnitSkillData.h"
#include "framework/core/EventDispatcher.h"
#include "home/menu/ToolbarScaler.h"
#include "play/Inspector.h"
#include "play/Player.h"
#include "progression/profile/ProfileData.h"
#include "units/UAttackComponent.h"
#include "units/UBase.h"
#include "units/UStats.h"

namespace Vastel {
namespace {

using ID = ConstantItemID;

// The real game on its card tab.
class CardScreensTest : public EngineTest {
 protected:
  static constexpr int kPip = 100, kScrap = 104;  // in the first team, and not
  // Has to be set in the constructor, since the base class's SetUp already starts the game with
  // these options.
  CardScreensTest() { options.firstScene = 0; }
  void SetUp() override {
    EngineTest::SetUp();
    OpenCards();
  }
  void OpenCards() {
    ASSERT_TRUE(Player(*game).ReachHome());
    game->Play(1);
    Tap("tabCards");
  }
  void Tap(const std::string& name) {
    // A failed assertion leaves this helper but not the test that called it, so the trace of the
    // name tells which press went wrong.
    ASSERT_TRUE(game->Tap(name)) << name;
    // Long enough for a popup to move and for the next press to count; presses that follow too
    // quickly are ignored.
    game->Play(0.7f);
  }
  static int Held(int id) { return GameRS::Ins()->Inv->GetAmount(id); }
  static CardCollectionData& Cards() { return *GameRS::Ins()->Cards; }
  static CardInfoUnitTabView& Info() { return *PopupHUD::Instance()->GetFrame<CardInfoPopup>()->unitTab; }

  // Card ids by section, as they stand on the screen.
  static std::vector<std::vector<int>> Sections() {
    // Read from the scene's own children instead of the card data, so the result is the order the
    // player sees.
    std::vector<std::vector<int>> sections;
    for (SceneObject* section : CardList().scroll->content->object->children()) {
      // Sections without cards stay in the scene but are hidden, and would otherwise show up as
      // extra entries.
      if (!section->activeSelf()) continue;
      sections.emplace_back();
      for (SceneObject* cell : section->Get<UnitSort>()->holder->children())
        sections.back().push_back(cell->Get<CardItemView>()->Model->uId);
    }
    return sections;
  }
};

TEST_F(CardScreensTest, TheNextBattleGetsExactlyWhatTheUpgradesPromised) {
  GameRS::Ins()->Profile->currentLv = 10;
  for (int item : {ID::CoinID, ID::Star, ID::Ability}) Hold(item, 50000);
  struct Promise {
    int hp, atk, ap;
    std::string ability;
  };
  // The row reads like "120+15": stoi stops at the plus for the first number and takes the signed
  // rest for the second, which gives 135. A text without a plus makes substr throw, so a missing
  // preview fails the test.
  auto afterNextLevel = [](UiUnitStatView* row) {
    const std::string& text = row->valueText->text;
    return std::stoi(text) + std::stoi(text.substr(text.find('+')));
  };
  std::map<int, Promise> promised;
  for (const auto& card : Cards().CardUsable()) {
    // Level 9 is the last one of the first star, so the star has to be bought before the next
    // level can be.
    card->level = 9;
    Hold(card->uId, 10);
    TapCard(*game, card->uId);
    EXPECT_FALSE(game->Tap("btnUpgradeLevel")) << "the first star's last level";
    Tap("btnUpStar");
    Tap("btnUpgrade");
    Tap("btnClose");
    const CardInfoBoardStat& board = *Info().statBoard;
    Promise& promise = promised[card->uId];
    // The promise is noted before the button is pressed. Afterwards the rows would already show
    // the level after it.
    promise = {afterNextLevel(board.hpGroup), afterNextLevel(board.atkGroup), afterNextLevel(board.apGroup), ""};
    Tap("btnUpgradeLevel");
    Tap("btnUpAbility");
    // The ability's text is likewise taken from the preview, before the upgrade is paid.
    promise.ability = PopupHUD::Instance()->GetFrame<CardUpgradePopup>()->groups[1]->label->text;
    Tap("btnUpgrade");
    Tap("btnClose");
    Tap("mainFrame/closeButton");
  }

  Tap("tabHome");
  // A merged unit would have a higher rank, and its stats could no longer be compared with the
  // promise for its card.
  Player player(*game, Player::Habit::NeverMerges);
  ASSERT_TRUE(player.EnterBattle());
  player.SetUp();
  ASSERT_FALSE(GameSpawn::Instance()->units.empty());
  for (const auto& unit : GameSpawn::Instance()->units) {
    const Promise& promise = promised.at(unit->data->uId);
    EXPECT_EQ(unit->statBase->GetMaxHp(), promise.hp);
    EXPECT_EQ(unit->statBase->GetDamage(), promise.atk);
    EXPECT_EQ(unit->statBase->GetAp(), promise.ap);
    const int skillLevel = unit->object->Find("ultimateAttack")->Need<UAttackComponent>()->skillLevel;
    EXPECT_EQ(skillLevel, 1);
    // The popup writes the ability as text, so the strength is worked out from the unit's ability
    // power and the skill's percentage, and its number is looked for in that text.
    const int strength = PercentOf(unit->GetAp(), unit->data->ability->items[skillLevel].Value);
    EXPECT_NE(promise.ability.find(std::to_string(strength)), std::string::npos) << promise.ability;
  }
}

TEST_F(CardScreensTest, EveryCardFitsItsPosterAndItsAbilityPageAtTheTop) {
  for (const auto& card : Cards().cards) {
    SCOPED_TRACE(card->uId);
    card->SetOwner();
    // The highest level, star and ability, where the numbers are longest and the layout has the
    // least room.
    card->SetInfo(99, 4);
    card->ability->SetLevel(4);
    CardInfoPopup::Open(card);
    game->Play(0.3f);
    // Compared with an empty list instead of asking for emptiness, so a failure prints the flaws
    // themselves.
    EXPECT_EQ(Inspector::LayoutFlaws(), std::vector<std::string>{});
    EXPECT_TRUE(Info().goMaxUpgrade->IsActive());
    Tap("btnUpAbility");
    EXPECT_EQ(Inspector::LayoutFlaws(), std::vector<std::string>{});
    EXPECT_FALSE(game->Tap("btnUpgrade"));
    // The next card must open on a bare screen, or its flaws would be mixed with those of this
    // one.
    PopupHUD::Instance()->HideAll();
  }
}

TEST_F(CardScreensTest, ATrialLeadsBackToItsCardOnce) {
  constexpr int kMissing = 134;
  ASSERT_FALSE(CardOf(kMissing).isOwn);
  // An owned card and a missing one have different buttons, but both must lead into a battle with
  // that card and back to its popup.
  for (auto [id, button] : {std::pair{kPip, "btnTry"}, {kMissing, "btnTryLock"}}) {
    TapCard(*game, id);
    Tap(button);
    game->Play(6);
    EXPECT_EQ(GameSpawn::Instance()->units.at(0)->data->uId, id);
    ASSERT_TRUE(Player(*game).GoHome());
    game->Play(1);
    ASSERT_TRUE(PopupHUD::Instance()->GetActiveFrame<CardInfoPopup>());
    EXPECT_EQ(Info().txtCardName->text, CardOf(id).unitData->Name());
    Tap("mainFrame/closeButton");
    EXPECT_EQ(Inspector::LayoutFlaws(), std::vector<std::string>{});
  }
  // An ordinary battle comes last: the way back must not open the card tab again, so the memory of
  // the trial has to be used up by then.
  Tap("tabHome");
  Player player(*game);
  ASSERT_TRUE(player.EnterBattle());
  ASSERT_TRUE(player.GoHome());
  EXPECT_FALSE(CardPanel::Current());
}

TEST_F(CardScreensTest, AnUpgradeIsPaidInFullOrNotAtAll) {
  struct Case {
    const char* what;
    bool (*upgrade)(CardData&);
    int playerLevel, level, star, ability;
    int item, held, coins;    // all that is held is spent when it succeeds
    std::vector<int> events;  // none: it is refused
  };
  // Refused rows mostly differ from a passing one in a single value, one piece, coin or player
  // level short, so it is clear which condition stops them.
  const Case cases[] = {
      {"first level", CardUpgrade::Level, 0, 0, 0, 0, kPip, 2, 100, {3003}},
      {"a piece short", CardUpgrade::Level, 0, 0, 0, 0, kPip, 1, 100, {}},
      {"a coin short", CardUpgrade::Level, 0, 0, 0, 0, kPip, 2, 99, {}},
      {"tenth level", CardUpgrade::Level, 0, 8, 0, 0, kPip, 10, 900, {3003, 3033}},
      {"at the star's cap", CardUpgrade::Level, 0, 9, 0, 0, kPip, 10, 1000, {}},
      {"first star", CardUpgrade::Star, 10, 0, 0, 0, ID::Star, 5, 1000, {3030, 3010}},
      {"second star", CardUpgrade::Star, 15, 0, 1, 0, ID::Star, 15, 2500, {3010}},
      {"player too low", CardUpgrade::Star, 9, 0, 0, 0, ID::Star, 5, 1000, {}},
      {"a star short", CardUpgrade::Star, 10, 0, 0, 0, ID::Star, 4, 1000, {}},
      {"no sixth star", CardUpgrade::Star, 90, 0, 4, 0, ID::Star, 999, 99999, {}},
      {"first ability", CardUpgrade::Ability, 0, 0, 1, 0, ID::Ability, 1, 500, {3009, 3058}},
      {"last ability", CardUpgrade::Ability, 0, 0, 4, 3, ID::Ability, 4, 2000, {3009, 3034}},
      {"ability at its star", CardUpgrade::Ability, 0, 0, 1, 1, ID::Ability, 99, 9999, {}},
      {"ability a coin short", CardUpgrade::Ability, 0, 0, 1, 0, ID::Ability, 1, 499, {}},
  };
  // These tables are fixed here, so the star and ability costs in the cases don't depend on the
  // game's data. The second star, for instance, takes 15 stars, 2500 coins and player level 15.
  CstUnitStar& stars = *ConstantRS::Instance()->Star;
  stars.data[0] = {.coinNeed = {1000, 2500}, .starNeed = {5, 15}};
  stars.levelNeedUpgradeStat = {10, 15};
  // Levels count from zero: with a cap of 10 the step from 8 to 9 is the tenth level and the last
  // one allowed.
  stars.MaxLevelViaStar[0] = 10;
  ConstantRS::Instance()->Skill->data[0] = {.coinNeed = {500, 1000, 1500, 2000}, .skillNeed = {1, 2, 3, 4}};
  // Shared with the listeners, which hold their own copies of the pointer, so the list stays alive
  // as long as one of them does.
  auto heard = std::make_shared<std::vector<int>>();
  for (int key : {3003, 3009, 3010, 3030, 3033, 3034, 3058})
    EventDispatcher::Instance()->AddListener(key, [heard, key](int) { heard->push_back(key); });
  CardData& card = CardOf(kPip);
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    GameRS::Ins()->Profile->currentLv = c.playerLevel;
    card.SetInfo(c.level, c.star);
    card.ability->SetLevel(c.ability);
    Hold(c.item, c.held);
    Hold(ID::CoinID, c.coins);
    // Cleared after the setup, so that just the events of the upgrade are compared, in their
    // order.
    heard->clear();
    const bool succeeds = !c.events.empty();
    EXPECT_EQ(c.upgrade(card), succeeds);
    EXPECT_EQ(*heard, c.events);
    EXPECT_EQ(Held(c.item), succeeds ? 0 : c.held);
    EXPECT_EQ(Held(ID::CoinID), succeeds ? 0 : c.coins);
    // An upgrade moves exactly one of the three by one step. The bool counts as 1 or 0 here.
    EXPECT_EQ(card.level + card.star + card.ability->cLevel, c.level + c.star + c.ability + succeeds);
  }
}

TEST_F(CardScreensTest, ASecondTapInTheSameMomentBuysNoOtherStep) {
  GameRS::Ins()->Profile->currentLv = 40;
  for (int item : {ID::CoinID, ID::Star, kPip}) Hold(item, 50000);
  // The second press comes after 0.2 seconds and does reach the button, so it is the screen that
  // has to turn it down. The pause after it lets later presses count again.
  auto tapTwice = [this](const char* button) {
    ASSERT_TRUE(game->Tap(button));
    game->Play(0.2f);
    Tap(button);
  };
  TapCard(*game, kPip);
  tapTwice("btnUpgradeLevel");
  EXPECT_EQ(CardOf(kPip).level, 1);
  Tap("btnUpStar");
  tapTwice("btnUpgrade");
  EXPECT_EQ(CardOf(kPip).star, 1);
  // With the pause over, the same button buys the next star, so the press before was refused for
  // its timing and not for lack of means.
  Tap("btnUpgrade");
  EXPECT_EQ(CardOf(kPip).star, 2);
}

TEST_F(CardScreensTest, WildCardsFillExactlyTheMissingPieces) {
  // At level 3 the next step takes 5 pieces. With 2 held, 3 are missing: two wild cards can't fill
  // that and nothing moves, while ten can, and 7 are left.
  CardOf(kPip).level = 3;
  Hold(kPip, 2);
  Hold(ID::WildCard, 2);
  TapCard(*game, kPip);
  Tap("btnMoreFragment");
  Tap("btnExchange");
  EXPECT_EQ(std::pair(Held(kPip), Held(ID::WildCard)), std::pair(2, 2));
  Hold(ID::WildCard, 10);
  Tap("btnExchange");
  EXPECT_EQ(std::pair(Held(kPip), Held(ID::WildCard)), std::pair(5, 7));
  EXPECT_EQ(Info().txtFragment->text, "5/5");

  Hold(kPip, 9);
  EXPECT_FALSE(CardUpgrade::Exchange(CardOf(kPip))) << "spare pieces never become wild cards";
  EXPECT_EQ(Held(ID::WildCard), 7);

  // With no pieces left the popup also offers the way to the campaign, which has to switch the
  // toolbar to the home tab.
  Hold(kPip, 0);
  Tap("btnMoreFragment");
  Tap("btnGoCampaign");
  EXPECT_EQ(ToolbarScaler::Instance()->CType(), ToolBarType::Home);
  EXPECT_FALSE(game->Tap("sortTypeButton")) << "the card tab stays hidden";
}

TEST_F(CardScreensTest, AnItemStandsInAButtonWithItsAmount) {
  auto* display = (new SceneObject("button"))->Add<ItemDisplay>();
  display->imageItem = display->object->Add<Image>();
  display->textReward = display->object->Add<Text>();
  display->UpdateUiItem({ID::CoinID, 300});
  EXPECT_EQ(display->imageItem->sprite, ItemDatabase::TryGetItem(ID::CoinID)->Icon());
  EXPECT_EQ(display->textReward->text, "300");
}

TEST_F(CardScreensTest, TheRowChoosesTheBattleTeamAndThePickerDoesNot) {
  Hold(kScrap, 1);
  Tap("team3");
  // Teams are numbered from 1 on the screen and from 0 in the data, so "team3" is index 2 and
  // "team2" below is index 1.
  EXPECT_EQ(Cards().equipTeam, 2);
  TapCard(*game, kScrap);
  Tap("infoButton");
  EXPECT_TRUE(Info().notiNewSelect->IsActive());
  Tap("mainFrame/closeButton");
  TapCard(*game, kScrap);
  Tap("infoButton");
  EXPECT_FALSE(Info().notiNewSelect->IsActive()) << "a card is new only once";
  // The picker opened from the card's popup puts the card into team 2. The battle team, chosen in
  // the row, stays the third, so the card is not in the battle team.
  Tap("btnSelect");
  Tap("team2");
  Tap("items/slot4");
  EXPECT_EQ(PopupHUD::Instance()->GetActiveFrameCount(), 0);
  EXPECT_EQ(Cards().equipTeam, 2);
  EXPECT_FALSE(Cards().HasEquip(kScrap));

  TapCard(*game, kScrap);
  Tap("equipButton");
  Tap("team2");
  Tap("items/slot0");
  // The card already stands in slot 4 of this team, so slot 0 keeps the card it had.
  EXPECT_EQ(Cards().GetTeam(1)[0]->uId, kPip) << "a card is in a team only once";
  Tap("equipView/closeButton");
  Tap("team2");
  EXPECT_EQ(CardPanel::Current()->unitTab->unitEquipment->cards[4]->Model->uId, kScrap);
}

TEST_F(CardScreensTest, AFilterKeepsOneSectionInItsOrderAndDimsTheRestOfTheTeam) {
  std::vector<int> modern;
  for (const auto& card : Cards().cards)
    if (card->Faction() == Faction::Modern) modern.push_back(card->uId);
  ASSERT_EQ(modern.size(), 4u);
  // Owned, rarity and level for the four cards. Below, the three owned ones come before the
  // missing one, though that one has the highest rarity of the four.
  const std::tuple<bool, CardRarity, int> states[] = {
      {true, CardRarity::N, 5}, {true, CardRarity::SSR, 1}, {false, CardRarity::SSR, 0}, {true, CardRarity::R, 4}};
  for (int i = 0; i < 4; i++)
    std::tie(CardOf(modern[i]).isOwn, CardOf(modern[i]).rarity, CardOf(modern[i]).level) = states[i];

  ASSERT_TRUE(game->Tap("sortTypeButton"));
  game->Play(0.1f);
  Tap("sortTypeButton");
  EXPECT_EQ(CardList().typeText->text, "Faction") << "the second press came too early";
  const std::vector<std::vector<int>> shown = {{modern[3], modern[0], modern[1], modern[2]}};
  // A second press on the same filter must change nothing, neither clear it nor turn the order
  // round.
  for (int press = 0; press < 2; press++) {
    TapFilter(*game, 1);
    EXPECT_EQ(Sections(), shown);
  }
  const auto& row = CardPanel::Current()->unitTab->unitEquipment->cards;
  // The team row keeps its cards under a filter. Cards of other factions are dimmed there instead
  // of hidden.
  for (const auto& cell : row)
    EXPECT_EQ(cell->cardMask->object->activeSelf(), cell->Model->Faction() != Faction::Modern);
  TapFilter(*game, 0);
  // The number of sections tells the groupings apart: 10 by faction, then 11, then 4 by rarity
  // with the highest on top.
  EXPECT_EQ(Sections().size(), 10u);
  for (const auto& cell : row) EXPECT_FALSE(cell->cardMask->object->activeSelf());

  Tap("sortTypeButton");
  EXPECT_EQ(Sections().size(), 11u);
  Tap("sortTypeButton");
  ASSERT_EQ(Sections().size(), 4u);
  EXPECT_EQ(CardOf(Sections()[0][0]).rarity, CardRarity::SSR);
}

TEST_F(CardScreensTest, TurningTheListRoundLeavesEveryCardItsLevel) {
  CardOf(kPip).level = 7;
  TapFilter(*game, 1);
  // Under a filter the raised card comes last in its section, while without one it comes first.
  EXPECT_EQ(Sections()[0].back(), kPip) << "lowest first";
  TapFilter(*game, 0);
  EXPECT_EQ(Sections()[0].front(), kPip);
  Tap("sortReverseButton");
  EXPECT_EQ(Sections()[0].back(), kPip);
  // The list is saved while turned round and then loaded by a new game. Levels must go by card id;
  // if they went by place in the list, another card would come back with level 7.
  SaveNow();
  StartGame();
  OpenCards();
  for (const auto& card : Cards().cards) EXPECT_EQ(card->level, card->uId == kPip ? 7 : 0);
}

}  // namespace
}  // namespace Vastel
