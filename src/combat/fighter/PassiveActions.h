#pragma once
#include <vector>

#include "framework/core/Singleton.h"
#include "framework/widgets/Noti.h"

namespace Vastel {

class EBase;
class UBase;

// An effect that a type of fighter carries and that acts without an attack.
template <class T>
class PassiveSkillAction : public GameActionOn<T> {
 public:
  void Execute(T* target, Entity* user, Callback<> onCompleted) override {}
  void Execute(T* target, Callback<> onCompleted) override {}
  virtual void ReExecute(T* target, Callback<> onCompleted) {}  // again, on one that comes into its range
  virtual void RemoveExecute() {}
};
class UPassiveSkillAction : public PassiveSkillAction<UBase> {};
class EPassiveSkillAction : public PassiveSkillAction<EBase> {};

// The passive actions of a battle that act in a range.
class PassiveManager : public SingletonBind<PassiveManager> {
 public:
  std::vector<Ref<UPassiveSkillAction>> skillRange;
  std::vector<Ref<EPassiveSkillAction>> eSkillRange;

  void AddUnitSkillRange(UPassiveSkillAction* skill) { skillRange.push_back(skill); }
  void AddEnemySkillRange(EPassiveSkillAction* skill) { eSkillRange.push_back(skill); }
  void CheckActiveUnitSkillRange(UBase* unit);
  void CheckActiveEnemySkillRange(EBase* enemy);
};

}  // namespace Vastel
