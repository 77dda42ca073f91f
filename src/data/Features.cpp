/*
 * Lists the blocks of the save document in one table and ties each to the feature that owns it.
 * The table is given out in two orders, one for writing and one for loading, and the flags in
 * calls tell which features GameRS::Reload and GameRS::Refresh go to. Owners are looked up among
 * the assets by name at each call, so the table itself holds no feature.
 */
#include "data/Features.h"

namespace Vastel {
namespace {

constexpr std::nullopt_t kNoFile = std::nullopt;
// The rows stand in the order of writing, and the number is the place in loading: Almanac is
// written last but loads first with 0, and CardCollectionData is written second but loads at 8,
// right after Inventory at 7. Each number from 0 to 37 is used once. A new row needs its own,
// because the sort doesn't promise to keep equal ones in the order of the rows.
constexpr Block kBlocks[] = {
    {"td", "TutorialRS", 1, FeatureSave::Tutorial},
    {"c", "CardCollectionData", 8, FeatureSave::CardCollection, Block::Reloaded},
    {"d7", "Daily7dData", 2, FeatureSave::Daily7d, Block::Refreshed},
    {"dl", "Daily28dData", 3, FeatureSave::Daily28d, Block::Refreshed},
    {"dmk", "DailyMissionData", 4, FeatureSave::DailyMission, Block::Refreshed},
    {"ww", "WeeklyMissionData", 5, FeatureSave::WeeklyMission},
    {"cd", "ConquerorData", 6, FeatureSave::Conqueror},
    {"ivt", "Inventory", 7, FeatureSave::Inventory, Block::Reloaded},
    {"shop", "ShopData", 9, FeatureSave::Shop, Block::Refreshed},
    {"pl", "ProfileData", 10, FeatureSave::Profile, Block::Reloaded},
    {"p1", "GrowthPack01Data", 11, kNoFile},
    {"p2", "GrowthPack02Data", 12, kNoFile},
    {"p3", "PiggyBankData", 13, FeatureSave::Piggy},
    {"ed", "MoreEnergyData", 15, FeatureSave::Energy, Block::Refreshed},
    {"m2", "DailyModeData", 14, FeatureSave::CoinMode, Block::Refreshed},
    {"w2te", "WelcomeMissionData", 16, FeatureSave::Welcome},
    {"bp1", "BPData", 17, FeatureSave::BattlePass, Block::Refreshed},
    {"tws", "TowerModeData", 18, kNoFile, Block::Refreshed},
    {"fpc", "FirstPurchaseData", 19, FeatureSave::FirstPurchase},
    {"exc", "ExclusiveOfferData", 20, FeatureSave::Exclusive},
    {"sqd", "SaveSquadData", 21, FeatureSave::SaveSquad},
    {"fek", "AfkEarningData", 22, FeatureSave::Afk},
    {"dwm", "DWMPackData", 23, FeatureSave::DWMPack},
    {"tce", "TechCoreData", 24, FeatureSave::Techcore},
    {"zrd", "ZoneRewardData", 25, FeatureSave::ZoneReward},
    {"mlc", "MonthlyClubData", 26, FeatureSave::MonthlyPack, Block::Refreshed},
    {"gfe", "GrowthFundExtraData", 27, FeatureSave::GrowthFund, Block::Reloaded},
    {"cfd", "MonthlyConfigData", 28, FeatureSave::ConfigData},
    {"dlc", "DailyChallengeData", 29, kNoFile},
    {"hns", "HonorShopData", 30, FeatureSave::HonorShop},
    {"avdt", "AdvancedTrainingData", 31, FeatureSave::AdvancedTraining},
    {"avdm", "AdvancedTrainingMissionData", 32, FeatureSave::AdvancedTraningMission},
    {"cymk", "CyberMarketData", 33, FeatureSave::CyberMarket},
    {"gifc", "GiftCenterData", 34, FeatureSave::GiftCenter},
    {"pof", "PackOfferData", 35, FeatureSave::PackOffer, Block::AfterSynergies},
    {"coln", "CollectionData", 36, FeatureSave::Collection},
    {"gcg", "GameConfig", 37, FeatureSave::Config},
    {"alm", "Almanac", 0, kNoFile},
};

}  // namespace

Ref<Data> Block::Owner() const {
  // The name has to match the asset under Datas/, or no owner is found; callers check for that.
  Data* owner = Assets::Get<Data>(std::string("Datas/") + feature);
  // A feature without a key of its own gets its class name, since the key names the file that
  // Data::SaveLocal writes.
  if (owner && owner->keyEncrypt.empty()) owner->SetKey(feature);
  return owner;
}

// A view of the constant table, which stays valid as long as the program runs; nothing is copied.
std::span<const Block> Block::InWriteOrder() { return kBlocks; }

std::vector<Block> Block::InLoadOrder() {
  // Sorts a copy, so the order of writing stays as it is.
  std::vector<Block> blocks(std::begin(kBlocks), std::end(kBlocks));
  std::ranges::sort(blocks, {}, &Block::loadAt);
  return blocks;
}

}  // namespace Vastel
