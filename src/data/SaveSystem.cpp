#include "data/SaveSystem.h"

#include <array>

#include "data/Features.h"
#include "data/GameRS.h"
#include "framework/text/LanguageSystem.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {
namespace {

// The features by the values of FeatureSave. The daily challenge has no file of its own.
constexpr std::array<const char*, 34> kFeatures = {
    "TutorialRS",
    "Inventory",
    "ProfileData",
    "ShopData",
    "CardCollectionData",
    "ConquerorData",
    "TechCoreData",
    "CollectionData",
    "Daily7dData",
    "Daily28dData",
    "DailyMissionData",
    "WeeklyMissionData",
    "GrowthFundExtraData",
    "PiggyBankData",
    "MoreEnergyData",
    "DailyModeData",
    "WelcomeMissionData",
    "BPData",
    "FirstPurchaseData",
    "ExclusiveOfferData",
    "SaveSquadData",
    "AfkEarningData",
    "DWMPackData",
    "ZoneRewardData",
    "MonthlyClubData",
    "MonthlyConfigData",
    nullptr,
    "HonorShopData",
    "AdvancedTrainingData",
    "AdvancedTrainingMissionData",
    "CyberMarketData",
    "GiftCenterData",
    "PackOfferData",
    "GameConfig",
};

void With(FeatureSave feature, void (Data::*action)()) {
  auto index = static_cast<size_t>(feature);
  if (index < kFeatures.size() && kFeatures[index]) (Features::Instance()->Get(kFeatures[index])->*action)();
}

void WithAll(void (Data::*action)()) {
  for (size_t i = 0; i < kFeatures.size(); i++) With(static_cast<FeatureSave>(i), action);
}

}  // namespace

void SaveSystem::SaveFeature(FeatureSave feature) {
  if (loaded) With(feature, &Data::SaveLocal);
}

void SaveSystem::LoadFeature(FeatureSave feature) { With(feature, &Data::LoadLocal); }

void SaveSystem::LoadAll() {
  loaded = false;
  WithAll(&Data::LoadLocal);
  GameRS::Ins()->Synergy->LoadFJson();
  if (LanguageSystem::Initialized()) LanguageSystem::Instance()->LoadDataLocalLanguage();
  loaded = true;
}

void SaveSystem::SaveTest() {
  if (loaded) WithAll(&Data::SaveLocal);
}

}  // namespace Vastel
