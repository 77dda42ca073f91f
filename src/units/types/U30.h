#pragma once
#include "units/SummonSkill.h"
#include "units/UAttackLink.h"
#include "units/UBase.h"
#include "units/UMove.h"

namespace Vastel {

class U30ChildAttackLink;

// One of Regina's guards: it flies from enemy to enemy and stings each with a beam, until she calls it back.
class U30Drone : public UBase {
 public:
  Ref<U30ChildAttackLink> u30ChildAttackLink;
  LifeRef<CharacterBase> parentDrone;  // who let it loose
  bool healHpOnDeactive = false;       // its return heals her
  bool canAttack = false;              // false on its way back

  void Active() override;
  void EachFrame() override;  // it only looks where it goes
  void Died() override;
  void SetData(int attack, int hp, Vec2 midPoint1, Vec2 midPoint2);
  void SetHealHpOnDeactive(bool status, CharacterBase* parent);
  void Revive();
  void ChangeTarget();
  void OnAttackCompleted();  // sets it going again, even after it was called back
  void Deactive();

 private:
  void StartChangerTarget(Vec2 midPoint);
  void AttackOnChanage();
  void MergeDrone();
  void Fly(Vec2 middle, Vec2 end, void (U30Drone::*then)());
  bool IsLeft() const { return object->SiblingIndex() % 2 == 0; }
  float Aside() const { return IsLeft() ? -1.5f : 1.5f; }  // world units that its flights swing out

  Vec2 posEnd;  // of its flight
};

// A drone's beam. When it ends the drone flies on.
class U30ChildAttackLink : public UAttackLink {
 public:
  void ForceShot();
  void EndAttack() override;
  void DestroyAttack() override { UAttackLink::EndAttack(); }
};

// A drone never walks.
class U30ChildMove : public UMove {
 public:
  void SetTarget(CharacterBase*) override {}
};

// Lets loose a swarm of drones for a while. With the highest ability each one that comes back heals.
class U30Skill : public SummonSkill {
 public:
  Optional<U30Drone> dronePrefab;
  std::vector<int> childCount;
  std::vector<int> durations;             // real seconds until they are called back
  Ref<SceneObject> midPoint1, midPoint2;  // they leave by way of these
  std::vector<LifeRef<U30Drone>> dronesAll;

  void OnCreate() override;
  void OnStartPlayAnim() override {}
  void Shot() override;
  void DestroyAttack() override;
  void Unbinding() override;

 private:
  void SpawnNew();
};

}  // namespace Vastel
