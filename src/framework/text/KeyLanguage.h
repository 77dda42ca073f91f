#pragma once
#include <string>

#include "framework/text/Language.h"

namespace Vastel {

enum class Faction;
enum class CClass;

// The keys of texts that several screens share.
struct KeyLanguage {
  // By value; empty when there is none.
  static std::string GetKeyCClass(CClass cClass);
  static std::string GetKeyFaction(Faction faction);
  static std::string GetKeyLangauge(Languages type);
  static std::string GetFormatMonth(Languages type);

  // Units; the language files spell the last faction this way
  static constexpr const char* keyLanguageLevel = "uiunit_ablity_level";
  static constexpr const char* keyLanguageClassStriker = "uiunit_ablity_Striker";
  static constexpr const char* keyLanguageClassSniper = "uiunit_ablity_Sniper";
  static constexpr const char* keyLanguageClassVanguard = "uiunit_ablity_Vanguard";
  static constexpr const char* keyLanguageClassRanger = "uiunit_ablity_Ranger";
  static constexpr const char* keyLanguageClassStealth = "uiunit_ablity_Stealth";
  static constexpr const char* keyLanguageClassMedic = "uiunit_ablity_Medic";
  static constexpr const char* keyLanguageClassSaboteur = "uiunit_ablity_Saboteur";
  static constexpr const char* keyLanguageClassStationary = "uiunit_ablity_Stationary";
  static constexpr const char* keyLanguageClassScout = "uiunit_ablity_Scout";
  static constexpr const char* keyLanguageClassEnergize = "uiunit_ablity_Energize";
  static constexpr const char* keyLanguageClassCommander = "uiunit_ablity_Commander";
  static constexpr const char* keyLanguageFactionModern = "uiunit_faction_modern";
  static constexpr const char* keyLanguageFactionFuture = "uiunit_faction_future";
  static constexpr const char* keyLanguageFactionRaider = "uiunit_faction_raider";
  static constexpr const char* keyLanguageFactionImperial = "uiunit_faction_imperial";
  static constexpr const char* keyLanguageFactionSteampunk = "uiunit_faction_steampunk";
  static constexpr const char* keyLanguageFactionCyberpunk = "uiunit_faction_cyberpunk";
  static constexpr const char* keyLanguageFactionHighborn = "uiunit_faction_highborn";
  static constexpr const char* keyLanguageFactionMutation = "uiunit_faction_mutation";
  static constexpr const char* keyLanguageFactionSpace = "uiunit_faction_space";
  static constexpr const char* keyLanguageFactionBeast = "uiunit_faction_seast";

  // Passes, calendars and rewards
  static constexpr const char* KeyLanguageBattlePassSeasonEnd = "uibattlepass_eventend";
  static constexpr const char* KeyLanguageBattlePassSeason = "uibattlepass_season";
  static constexpr const char* KeyLanguageReward = "uimonthlreward_reward";
  static constexpr const char* KeyLanguage28D_Des = "uimonthlreward_title_des";
  static constexpr const char* KeyLanguage28D_Des_1 = "uimonthlreward_title_des_1";
  static constexpr const char* KeyLanguage7D_des = "ui7day_des";
  static constexpr const char* KeyLanguage7D_des_1 = "ui7day_des1";
  static constexpr const char* KeyLanguage7D_des_2 = "ui7day_des2";
  static constexpr const char* KeyLanguageIntro1 = "intro_des1";
  static constexpr const char* KeyLanguageIntro2 = "intro_des2";
  static constexpr const char* KeyLanguageIntro3 = "intro_des3";
  static constexpr const char* KeyLanguageIntro4 = "intro_des4";
  static constexpr const char* KeyLanguageIntro5 = "intro_des5";
  static constexpr const char* KeyLanguageAfkTime = "uiafkearning_afk_time";
  static constexpr const char* KeyLanguageAfkRemaining = "uiquickreward_remainning";
  static constexpr const char* KeyLanguageZoneRewardEasy = "uizonereward_reward_des_easy";
  static constexpr const char* KeyLanguageZoneRewardNormal = "uizonereward_reward_des_normal";
  static constexpr const char* KeyLanguageZoneRewardHard = "uizonereward_reward_des_hard";

  // Upgrades
  static constexpr const char* KeyLanguaeCardPopupAblity = "uiupgradeablity_title";
  static constexpr const char* KeyLanguaeCardPopupStar = "uiupgradeablity_star";
  static constexpr const char* KeyLanguaeCardPopupLevel = "uiupgradeablity_level";
  static constexpr const char* KeyLanguaeUpgardeAblityDamage = "uiupgradeablity_damage";

  // Notices
  static constexpr const char* KeyNoti_InternetNotAvalable = "noti_Internetnotavalable";
  static constexpr const char* KeyNoti_NotEnoughCoin = "noti_notenoughcoin";
  static constexpr const char* KeyNoti_NotEnoughCrystal = "noti_notenoughcrystal";
  static constexpr const char* KeyNoti_InsufficientResources = "noti_insufficientresources";
  static constexpr const char* KeyNoti_MaxSlot = "noti_maxslot";
  static constexpr const char* KeyNoti_DragToBoard = "noti_dragtoboard";
  static constexpr const char* KeyNoti_FullSlot = "noti_fullslot";
  static constexpr const char* KeyNoti_ComingSoon = "noti_comingsoon";
  static constexpr const char* KeyNoti_Successful = "noti_successful";
  static constexpr const char* KeyNoti_NotReachable = "noti_notreachable";
  static constexpr const char* KeyNoti_MaxLevel = "noti_maxlevel";
  static constexpr const char* KeyNoti_UnlockMorePlay = "noti_unlockmoreplay";
  static constexpr const char* KeyNoti_UnlockAfterClear = "noti_unlockafterclear";
  static constexpr const char* KeyNoti_RequireStarlevel = "noti_requirestarlevel";
  static constexpr const char* KeyNoti_Intronotexist = "noti_Intronotexist";
  static constexpr const char* KeyNoti_Cannotspawndummy = "noti_cannotspawndummy";
  static constexpr const char* KeyNoti_Maximum = "noti_maximum";
  static constexpr const char* KeyNoti_RightHall = "noti_rightHall";
  static constexpr const char* KeyNoti_UnlockNewModewhenpasswave15zone3 = "noti_unlocknewModewhenpasswave15zone3";
  static constexpr const char* KeyNoti_Unlocklevel3 = "noti_unlocklevel3";
  static constexpr const char* KeyNoti_Notavailable = "noti_notavailable";
  static constexpr const char* KeyNoti_LeffHall = "noti_leffHall";
  static constexpr const char* KeyNoti_NextwaveEqual20 = "noti_nextwaveEqual20";
  static constexpr const char* KeyNoti_UnlockZoneSuccess = "noti_unlockzonesuccess";
  static constexpr const char* KeyNoti_Valueincorrect = "noti_valueincorrect";
  static constexpr const char* KeyNoti_CantexitinTutorial = "noti_cantexitinTutorial";
  static constexpr const char* KeyNoti_Adsnotready = "noti_adsnotready";
  static constexpr const char* KeyNoti_NotEnoughGem = "noti_notEnoughGem";
  static constexpr const char* KeyNoti_Comebacktomorrow = "noti_comebacktomorrow";
  static constexpr const char* KeyNoti_UnlockatProfileLevel35 = "noti_unlockatprofilelevel35";
  static constexpr const char* KeyNoti_UnlockatProfileLevel65 = "noti_unlockatprofilelevel65";
  static constexpr const char* KeyNoti_Pleasetryagainafter5s = "noti_pleasetryagainafter5s";
  static constexpr const char* KeyNoti_Pleaseequipfullthecards = "noti_pleaseequipfullthecards";
  static constexpr const char* KeyNoti_Nicknamehaveto2_15characters = "noti_nicknamehaveto2_15characters";
  static constexpr const char* KeyNoti_Connectionfail = "noti_connectionfail";
  static constexpr const char* KeyNoti_Thisnamehasexist = "noti_thisnamehasexist";

  // Difficulties, languages, zones and the battle
  static constexpr const char* KeyLanguaeEasy = "uipreplaygame_easy";
  static constexpr const char* KeyLanguaeNormal = "uipreplaygame_normal";
  static constexpr const char* KeyLanguaeHard = "uipreplaygame_hard";
  static constexpr const char* KeyLangaugeEnglish = "uilanguage_en";
  static constexpr const char* KeyLangaugeVietNam = "uilanguage_vn";
  static constexpr const char* KeyLangaugeFrance = "uilanguage_fr";
  static constexpr const char* KeyLangaugeKorean = "uilanguage_ko";
  static constexpr const char* KeyLangaugeJapan = "uilanguage_jp";
  static constexpr const char* KeyLangugaeZoneDataClear = "zonedata_clear";
  static constexpr const char* KeyLangugaeZoneDataWave = "zonedata_wave";
  static constexpr const char* KeyLangugaePreview = "uigameplay_preview";
  static constexpr const char* KeyLangugaeRecruit = "uigameplay_recruit";

  // How months are named
  static constexpr const char* CultureInfoEn = "en-US";
  static constexpr const char* CultureInfoJP = "ja-JP";
  static constexpr const char* CultureInfoKR = "ko-KR";
};

// The keys of texts that keep their English where a language lacks them: see LanguageSystem::GetValue.
struct LocalizeKey {
  static constexpr const char* Day = "day";
  static constexpr const char* Time = "time";
  static constexpr const char* LevelX = "lvx";
  static constexpr const char* Avatar = "ava";
  static constexpr const char* WaveX = "WaveX";
  static constexpr const char* UnitX = "unitX";
  static constexpr const char* Udesc = "udesc";
  static constexpr const char* Resetin = "resetin";
  static constexpr const char* Frame = "frame";
  static constexpr const char* GoldPack = "gp";
  static constexpr const char* Remain = "remain";
  static constexpr const char* Dailymission = "dm";
  static constexpr const char* Reachlv = "reachlv";
  static constexpr const char* CR1Day = "claimrew";
  static constexpr const char* GemPack = "gempack";
  static constexpr const char* Reward = "titlereward";
  static constexpr const char* ClearZone = "clearzone";
  static constexpr const char* CBtomorrow = "comebacktomorrow";
  static constexpr const char* SmartOffer = "smartoffer";
  static constexpr const char* WaveZone = "wz";
  static constexpr const char* Tutorial = "tut";
};

}  // namespace Vastel
