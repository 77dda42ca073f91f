#pragma once

#include "combat/fighter/HitInfor.h"
#include "tactics/environment/WeatherData.h"

namespace Vastel {

class CharacterStats;
class UBase;

// A weather that changes the numbers of those who stand on the board when a wave's enemies have come. Its values are
// parts of a stat: 0.1 is 10 % more.
class StatWeather : public WeatherItemData {
 public:
  void Apply() override;
  bool WeighsOnUnits() const override { return true; }

 protected:
  virtual void OnEnemy(CharacterStats& stats) = 0;
  virtual void OnUnit(UBase& unit) {}

 private:
  void AfterSpawn();
};

// Enemies walk faster.
class Weather_02 : public StatWeather {
 public:
  float precenMoveSpeed = 0;
  bool WeighsOnUnits() const override { return false; }

 protected:
  void OnEnemy(CharacterStats& stats) override;
};

// Enemies walk faster; Raiders aim better, all other units worse.
class Weather_03 : public StatWeather {
 public:
  float hit = 0;

 protected:
  void OnEnemy(CharacterStats& stats) override;
  void OnUnit(UBase& unit) override;
};

// Enemies strike harder; Beasts aim better, all other units worse.
class Weather_04 : public StatWeather {
 public:
  float hit = 0;

 protected:
  void OnEnemy(CharacterStats& stats) override;
  void OnUnit(UBase& unit) override;
};

// Everybody's attack speed changes alike.
class Weather_05 : public StatWeather {
 public:
  float aspd = 0;

 protected:
  void OnEnemy(CharacterStats& stats) override;
  void OnUnit(UBase& unit) override;
};

// Lightning strikes a cell now and then. Its effect is the strike.
class Weather_06 : public WeatherItemData {
 public:
  int timeLoop = 4;  // seconds between two strikes
  HitInfor hitInfor;

  void Apply() override;

 private:
  void Strike();
};

// Enemies strike harder, units faster.
class Weather_09 : public StatWeather {
 public:
  float hit = 0;

 protected:
  void OnEnemy(CharacterStats& stats) override;
  void OnUnit(UBase& unit) override;
};

// Units are healed by half as much, enemies by half as much again.
class Weather_16 : public WeatherItemData {
 public:
  void Apply() override;
  void Remove() override;
};

}  // namespace Vastel
