#pragma once
#include "engine/draw/Visuals.h"
#include "framework/text/Language.h"

namespace Vastel {

// The game's fixed sizes and prices, and the notices that several screens show.
struct Constant {
  static constexpr float Cell = 1.68f;  // side of a board cell, world units
  static constexpr int OldMaxX = 7;     // columns of an earlier board
  static constexpr int MaxX = 5;        // columns and rows of the board; BoardController names them the other way round
  static constexpr int MaxY = 11;
  static constexpr int MaxH = 4;  // rows of the player's half
  static constexpr int MaxRank = 6;
  static constexpr int MaxZone = 10;
  static constexpr float BorderWidth = 20.5f;  // the play field, world units
  static constexpr float BorderHeight = 27.0f;
  static constexpr int OffsetBorder = 5;  // how far outside of it things still count
  static constexpr int RefreshPrice = 2, RefreshHalfPrice = 3;
  static constexpr int MaxEnergy = 20;
  static constexpr int DayToSecond = 86400, WeekToSecond = 604800, HourToSecond = 3600;
  static constexpr int ReviveTime = 5;  // seconds
  static constexpr float FixDeltaTime = 0.02f;
  static constexpr int CardBasePrice = 10, UpgradeUnitBasePrice = 100;
  static constexpr float BaseAspd = 50.0f;
  static constexpr float MoveMulti = 1.1f, BulletMulti = 3.0f, LookMulti = 0.6f, AnimTimeScale = 1.25f;
  static constexpr int TacticSource = 9, WeatherSource = 8, ConnectSource = 5;  // whose a stat modifier is
  static constexpr const char* LanguageSetting = "LanguageSetting";

  static std::string InternetNotAvalable() { return Text("noti_Internetnotavalable", "Internet not available!"); }
  static std::string PurchaseOpen() { return Text("noti_purchaseopen", "Your last purchase is still open!"); }
  static std::string NotEnoughCoin() { return Text("noti_notenoughcoin", "Not enough Coin!"); }
  static std::string NotEnoughCrystal() { return Text("noti_notenoughcrystal", "Not enough Crystal!"); }
  static std::string InsufficientResources() { return Text("noti_insufficientresources", "Insufficient Resources"); }
  static std::string MaxSlot() { return Text("noti_maxslot", "Max Slot!"); }
  static std::string Maximum() { return Text("noti_maximum", "Maximum!"); }
  static std::string DragToBoard() { return Text("noti_dragtoboard", "Drag unit to board!"); }
  static std::string FullSlot() { return Text("noti_fullslot", "Full slot!"); }
  static std::string ComingSoon() { return Text("noti_comingsoon", "Coming soon"); }
  static std::string Successful() { return Text("noti_successful", "Successful"); }
  static std::string NotReachable() { return Text("noti_notreachable", "Not reachable!"); }
  static std::string MaxLevel() { return Text("noti_maxlevel", "Upgrade Star to upgrade more level!"); }
  static std::string UnlockMorePlay() { return Text("noti_unlockmoreplay", "Unlock after one more play"); }
  static std::string UnlockAfterClear() { return Text("noti_unlockafterclear", "Unlock after clear "); }  // + where

 private:
  static std::string Text(const char* key, const char* fallback) { return Language::GetKey(key, fallback); }
};

// Notices that are the same in every language.
struct GameDefine {
  static constexpr const char* InsufficientResources = "Insufficient Resources";
  static constexpr const char* LoginSuccess = "Sign in success!";
  static constexpr const char* LoginFail = "Sign in fail!";
  static constexpr const char* InternetDisconnected = "Internet disconnected!";
  static constexpr const char* WaitForGPS = "Wait for the games service to initialize!";
  static constexpr const char* UnlockPreviousAbility = "Unlock previous ability Lv.5!";
  static constexpr const char* UpgradeYourGrade = "Upgrade your grade to buy more!";
  static constexpr const char* ExchangeSuccess = "Exchange Success!";
  static constexpr const char* Success = "Success!";
  static constexpr const char* AcountNameExist = "Account name has exist, input an another name!";
};

// What a scene object is to colliders and searches.
struct GameTag {
  static inline const Name Player = "Player", Unit = "Unit", Enemy = "Enemy", Bullet = "Bullet",
                           EnemyBullet = "EnemyBullet", Shield = "Shield", EnemyShield = "EnemyShield",
                           Border = "Border";
};

// The layers of what collides and what is drawn.
struct GameLayer {
  static constexpr const char *Border = "Border", *Default = "Default", *Player = "Player", *Unit = "Unit",
                              *Enemy = "Enemy", *Effect = "Effect", *UI = "UI", *Tutorial = "Tutorial",
                              *TopMost = "TopMost";
};

using GameSortingLayer = Canvas::Layer;

// Names of the device's preferences.
struct PlayerPreftKey {
  static constexpr const char* NotifyBeginerChest = "notibeginerchest";
};

// The clips that every figure has.
struct AnimationEventName {
  static inline const Name IDLE = "idle", MOVE = "move", ATTACK = "attack", ATTACKED = "attacked", OPEN = "open",
                           ABILITY = "ability", End = "end";
};

}  // namespace Vastel
