/*
 * Names what the event dispatcher carries, in two forms. A plain event is a number, sent with one
 * int at most, and listeners are looked up by that number. An event that needs more has a struct
 * of its own, and there the C++ type itself takes the place of the key. StatEvent is a separate
 * list of numbers for ability data and shares no range with the keys, so its values must not be
 * passed as keys.
 */
#pragma once
#include "engine/core/Entity.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Declared only by name, since the records below hold them through Ref; a listener that looks
// inside an item has to include the full class.
class CardItemView;
class TechcoreItemView;
class TechCoreItem;

// What can be heard of on the event dispatcher. Content holds the numbers, so they stay as they are.
struct EventKey {
  // Without a name and with int beneath, so a key passes straight to AddListener and Dispatch
  // without a cast. Two keys with the same number would still compile and then share one list of
  // listeners, so a new key needs a number not used here.
  enum : int {
    // Lies below the other keys, which start at 100, so it cannot be mistaken for one of them.
    None = -1,
    // Start-up and scenes
    OnLoginGPSFinish = 100,
    OnLoadHomeScene = 101,
    OnLoadGameScene = 102,
    // Battle screen effects
    UiEffectStart = 401,
    UiIgPointerDown = 402,
    UiIgPointerUp = 403,
    // Keys, inventory, panels and popups
    NormalKeyChanged = 496,
    EliteKeyChanged = 497,
    LegenedKeyChanged = 498,
    OnInventoryChanged = 499,
    OnCloseDaily7dPopup = 500,
    OnCloseDaily28dPopup = 501,
    OnCloseDailyMissionPopup = 502,
    OnClosePiggyBankPopup = 503,
    OnCloseGrowth01Popup = 504,
    OnCloseGrowth02Popup = 505,
    OnRefreshShopPanel = 506,
    OnRefreshCardPanel = 507,
    TutNextStep = 508,
    TutCloseStep = 509,
    OnCloseWeeklyMissionPopup = 510,
    OnClosebattlePassPopup = 511,
    OnCloseWelcomeMissionPopup = 512,
    OnWatchRewardAdSuccess = 513,
    OnChooseItemCardInfo = 514,
    OnChooseAfk = 515,
    OnCloseZoneReward = 516,
    OnUpgradeTechcore = 517,
    OnCloseGrowthFundExtra = 518,
    OnCloseWeeklyClubPopup = 519,
    OnCloseFirstPurchase = 520,
    OnDeactiveEffectButtonSynergy = 521,
    ReSortCurrentFilter = 522,
    OnChangerTeam = 523,
    OnCloseAdvancedTraining = 524,
    OnCloseCyberMarket = 525,
    OnCloseGiftCenter = 526,
    OnRefreshCollectionNoti = 527,
    // Battle results and currencies
    OnEquipUnit = 1001,
    OnEquipEnemy = 1002,
    OnWin = 1003,
    OnLose = 1004,
    OnEndTime = 1005,
    OnMonsterDied = 1006,
    OnBuyCard = 1007,
    CoinChanged = 1008,
    GemChanged = 1009,
    ExpChanged = 1010,
    OnLevelSystemUp = 1011,
    EnergyChanged = 1012,
    WildCardChanged = 1013,
    BattlePassChanged = 1014,
    EndSession = 1015,
    SkillChanged = 1016,
    StarChanged = 1017,
    TechcoreNotify = 1018,
    // Battle flow
    SwipeUp = 1100,
    SwipeDown = 1101,
    StartWave = 1102,
    EndWave = 1103,
    CoinIngameChanged = 1104,
    Boss07Stunned = 1105,
    // Cards and profile
    OnEquipCard = 2001,
    OnUnEquipCard = 2002,
    UpdateName = 2003,
    ChangeLanguage = 2004,
    UpdateAvatar = 2005,
    OnClaimDailyPacks = 2006,
    OnClaimGrowthReward = 2007,
    ProgressChanged = 2100,  // the inventory, the save or the day may have changed: whatever shows a dot looks again
    // Mission counters
    MissionWinDailyCoin = 2996,
    ClaimQuickRewardAfk = 2997,
    ClaimAfkEarning = 2998,
    GetGemInDailyShop = 2999,
    SpendGem = 3000,
    MissionLoginGame = 3001,
    MissionPlayGame = 3002,
    MissionUpgradeUnit = 3003,
    MissionOpenChest = 3004,
    SpendCoin = 3005,
    MissionKillEnemy = 3006,
    MissionKilleLiteEnemy = 3007,
    MissionKilleBoss = 3008,
    MissionUpgradeSkill = 3009,
    MissionUpgradeUnitStar = 3010,
    MissionPlayGameMode2 = 3011,
    MissionPlayGameMode3 = 3012,
    MissionLoginGame5Times = 3013,
    MissionPlayUnit = 3014,
    MissionPlayZone = 3015,
    NotTactic = 3016,
    MissionRefreshCount = 3017,
    MissionExpand6Slot = 3018,
    MissionSellUnit = 3019,
    MissionMergeUnit2GoldRank = 3020,
    MissionUseCrytal = 3021,
    // The numbers jump here from 3021 to 3026. As each key states its own value, a gap does no
    // harm, and closing it would renumber the keys that follow.
    MissionUseEnergy = 3026,
    MissionBuyUnitCardShop = 3027,
    MissionSpendGemInWeeklyShop = 3028,
    MissionWatchVideoEnergy = 3029,
    MissionWinUpgradeStar3 = 3030,
    MissionWinDailyModeDif3 = 3031,
    MissionUsingTicket = 3032,
    MissionUpgradeUnitToLevelX = 3033,
    MissionUpgradeMaxSkill = 3034,
    MissionAcceptChallengeAndWin = 3035,
    Mission3StarStage1 = 3036,
    Mission2StarStage2 = 3037,
    MissionRerollTactic = 3038,
    MissionDailyModeV1 = 3039,
    MissionDailyModeV2 = 3040,
    MissionDailyModeV3 = 3041,
    MissionClearStage3 = 3042,
    MissionPlayGameMode2or3 = 3043,
    MissionBuyItemInShop = 3044,
    MissionBuyEnergy = 3045,
    // Another jump, from 3045 to 3049, to be kept for the same reason.
    MissionUpTacticLevel3 = 3049,
    MissionUpTacticLevel5 = 3050,
    MissionChoose5TacticDifferent = 3051,
    MissionChooseTactic = 3052,
    MissionBuyIAP = 3053,
    MissionWatchAds = 3054,
    MissionOpenIronChest = 3055,
    MissionOpenSilverChest = 3056,
    MissionOpenGoldenChest = 3057,
    MissionUpgradeAbilityLevel2 = 3058,
  };

  // What is sent with its own record instead of a key.
  struct UIdSelected {  // a card cell was drawn anew
    int uid = 0;
    bool IsOnBoard = false;
  };
  struct OnChooseItemCard {  // a card cell opened its buttons
    // Tells listeners which cell it was, so they need not search for it.
    Ref<CardItemView> Item;
  };
  struct OnChooseTechCoreItem {
    Ref<TechcoreItemView> Item;
  };
  struct OnGetInfoTechCoreItem {
    // Holds the item and not its view, unlike the record above. The two are different types, so a
    // listener for one does not hear the other.
    Ref<TechCoreItem> Item;
  };
  struct EventChangePower {  // of the battle team
    // Both values travel together, so a listener can show the step without remembering the last
    // one: 100 and 130 make a gain of 30.
    int OldPower = 0, NewPower = 0;
  };

  // The numbers that ability data speaks of.
  enum class StatEvent {
    // Values are counted from 0 here and not written out, so the order is part of the data: Atk is
    // 1, Hp is 2. Putting a name in between or removing one shifts all that follow.
    None,
    Atk,
    Hp,
    Ap,
    Aspd,
    CritChance,
    CritDamage,
    Evasion,
    Hit,
    PierceRange,
    SpinDuration,
    ChargeTime,
    StunTime,
    BulletCount,
    BarrierExplode,
    Burn,
    HealYour,
    HealUs,
    U10Ability5,
    MpGain,
    HpRegen,
    Barrier,
    ReduceEnemyDamage,
    ReduceEnemyEvasion,
    ReduceEnemyHit,
    ReplicaQuantity,
    ReplicaAtk,
    ReplicaHp,
    ReplicaHpAtk,
    U19MaxStack,
    U19Ability5,
    U20Ability5,
    U21Ability5,
    U22Ability5,
    U23Ability5,
    U24Ability5,
    // This is 36, the highest value. A new entry belongs after it, where it moves no other.
    U25Ability5
  };
};

}  // namespace Vastel
