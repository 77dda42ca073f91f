#pragma once
#include "data/CacheLoader.h"
#include "framework/core/Singleton.h"

namespace Vastel {

class AbilityData;
class AdvancedTrainingData;
class AdvancedTrainingMissionData;
class AfkEarningData;
class Almanac;
class AnnouncementData;
class BPData;
class CardCollectionData;
class CharacterData;
class CollectionData;
class ConquerorData;
class CyberMarketData;
class DWMPackData;
class Daily28dData;
class Daily7dData;
class DailyChallengeData;
class DailyMissionData;
class DailyModeData;
class EffectCache;
class ExclusiveOfferData;
class FirstPurchaseData;
class GiftCenterData;
class GrowthFundExtraData;
class GrowthPack01Data;
class GrowthPack02Data;
class HonorShopData;
class Inventory;
class LanguageSetting;
class MonthlyClubData;
class MonthlyConfigData;
class MoreEnergyData;
class PackOfferData;
class PiggyBankData;
class PreloadGame;
class ProfileData;
class SaveSquadData;
class ShopData;
class SynergyData;
class TechCoreData;
class TowerModeData;
class TutorialRS;
class WeeklyMissionData;
class WelcomeMissionData;
class ZoneRewardData;

enum class TrialPosition { Cheat, CardInfo, BattlePass };  // where a unit's trial was started from

// Everything that the game remembers or looks up, by feature: GameRS::Ins()->Inv->Add(...).
class GameRS : public SingletonScriptable<GameRS> {
 public:
  int TrialId = 0;  // card id - 100 of the unit that is tried
  TrialPosition TrialPos = TrialPosition::Cheat;

  CacheLoader<TutorialRS> Tut;
  CacheLoader<AbilityData> Ability;
  CacheLoader<DailyMissionData> DailyMission;
  CacheLoader<WeeklyMissionData> WeeklyMisson;
  CacheLoader<Daily7dData> Daily7d;
  CacheLoader<Daily28dData> Daily28d;
  CacheLoader<PreloadGame> Preload;
  CacheLoader<GrowthPack01Data> Growth1;
  CacheLoader<GrowthPack02Data> Growth2;
  CacheLoader<PiggyBankData> Piggy;
  CacheLoader<MoreEnergyData> MoreEnergy;
  CacheLoader<DailyModeData> DailyMode;
  CacheLoader<TowerModeData> TowerMode;
  CacheLoader<BPData> BattlePass;
  CacheLoader<WelcomeMissionData> WelcomeMission;
  CacheLoader<GrowthFundExtraData> GrowthFund;
  CacheLoader<SynergyData> Synergy;
  CacheLoader<PackOfferData> Offer;
  CacheLoader<HonorShopData> Honor;
  CacheLoader<AdvancedTrainingData> AdvancedTraining;
  CacheLoader<AdvancedTrainingMissionData> AdvancedTrainingMisison;
  CacheLoader<CyberMarketData> CyberMarket;
  CacheLoader<GiftCenterData> GiftCenter;
  CacheLoader<CollectionData> Collection;
  CacheLoader<FirstPurchaseData> FirstPurchase;
  CacheLoader<ExclusiveOfferData> ExclusiveOffer;
  CacheLoader<AfkEarningData> Afk;
  CacheLoader<DWMPackData> DWMPack;
  CacheLoader<ZoneRewardData> ZoneReward;
  CacheLoader<MonthlyClubData> MonthlyClub;
  CacheLoader<SaveSquadData> SaveSquad;
  CacheLoader<ProfileData> Profile;
  CacheLoader<CardCollectionData> Cards;
  CacheLoader<Vastel::CharacterData> CharacterData;
  CacheLoader<ConquerorData> Conqueror;
  CacheLoader<EffectCache> Effects;
  CacheLoader<Inventory> Inv;
  CacheLoader<ShopData> Shop;
  CacheLoader<TechCoreData> TechCore;
  CacheLoader<MonthlyConfigData> ConfigData;
  CacheLoader<Vastel::DailyChallengeData> DailyChallengeData;
  CacheLoader<Vastel::LanguageSetting> LanguageSetting;
  CacheLoader<Vastel::AnnouncementData> AnnouncementData;
  CacheLoader<Vastel::Almanac> Almanac;

  static Ref<GameRS> Ins() { return Instance(); }

  // Empties what loading adds to, before another save document replaces this one. Nothing is saved until it is loaded.
  void Reload();
  // Looks for a new day, once the app is back and the server's time is known, and for what late remote values changed.
  void Refresh();
};

}  // namespace Vastel
