#pragma once
#include "combat/fighter/HitInfor.h"
#include "engine/core/Object.h"
#include "framework/core/TypeName.h"

namespace engine {
class Canvas;
class Particles;
}  // namespace engine

namespace Vastel {

class BaseAnim;
class CharacterAttack;
class CharacterHealth;
class CharacterHitBox;
class CharacterStats;
class CharacterStatusEffect;
class HpbarBase;
class MoveBase;
class ShieldManager;
enum class StatusEffectType;

enum class UnitState : uint8_t { Idle, Move, Aim, ChooseAttack, Attack, EndAttack };

// A fighter on the board: the body that holds its parts together, keeps its target and decides each frame what to do.
class CharacterBase : public Component {
 public:
  static constexpr int kMaxRank = 6;

  // Its parts stand on the same object for its whole life.
  CharacterHitBox* hitboxBase = nullptr;
  CharacterStats* statBase = nullptr;
  CharacterHealth* healthBase = nullptr;
  MoveBase* moveBase = nullptr;
  CharacterAttack* attackBase = nullptr;
  BaseAnim* animBase = nullptr;

  int Rank = 0;  // 0 to 6, grows by merging
  bool Initialized = false;
  bool IsActivated = false;  // takes part in the fight
  bool IsDied = false;
  bool Mergeable = true;
  bool IsChild = false;           // summoned by another fighter
  bool IsNoninteractive = false;  // left out of counts, saves and the search for allies
  bool isOnlyFocus = false;       // attacks `targetOnlyFocus` while that one lives
  bool isElite = false;
  bool isPause = false;  // stunned
  bool isUsing = false;  // on the board, not on the tray
  bool isDummy = false;  // never acts on its own
  bool isFake = false;   // fights on the other side
  bool hidden = false;   // cannot be chosen as a target
  int fakeId = 0;
  UnitState state = UnitState::Idle;
  LifeRef<CharacterBase> Target, targetOnlyFocus;

  // What turns with its facing: empty but for the fire point. The fighter itself never turns, so its figure, bar and
  // stars stay upright.
  Ref<SceneObject> body;
  Ref<HpbarBase> HpBar;
  Optional<ShieldManager> Shield;
  Optional<Particles> appearEffect, destroyEffect;  // templates
  Optional<SceneObject> trail;                      // shown while it fights
  Optional<Canvas> layer;
  Ref<CharacterStatusEffect> StatusEffect;  // made when the first effect comes

  // Once for the template: fills the pools.
  virtual void Create();
  // A cell took it: shows its arrival.
  virtual void Appear(int posX, int posY) = 0;
  virtual void OnSpawned();
  virtual void Preload();
  virtual void Initialize();
  virtual void InitUI() {}
  virtual void Unbinding();
  // `deploy`: cleared away at the end of a wave, without sound and death effect.
  virtual void Destroy(bool deploy);
  virtual void EffectOnDestroy(bool deploy);
  void EachFrame() override;
  virtual void CheckTargetExist();
  virtual void ForceFindTarget();
  virtual void FindTarget() {}
  virtual void ChangeState(UnitState next) { state = next; }
  virtual void IdleState() {}
  virtual void MoveState();
  virtual void AimState();
  virtual void ChooseAttackState();
  virtual void AttackState();
  virtual void End();
  virtual void Active();
  virtual void Upgrade();
  virtual void Downgrade();
  virtual void SetRank(int rank);
  virtual void Died();
  virtual void Pause() { isPause = true; }
  virtual void UnPause() { isPause = false; }
  virtual int GetDamage();
  virtual int GetAp();
  virtual int GetSkillDesValue();
  virtual int GetAttackRange();
  virtual float GetAspd();  // seconds between two attacks
  virtual void OnChangedAttackTarget() {}
  virtual bool HeadShotable() { return false; }
  virtual bool AbilityCritable() { return false; }
  virtual void OnFirstHitDamage() {}
  virtual void StunTarget(float stunTime, StatusEffectType stunType);
  virtual void Damage(const HitInfor& hit);
  virtual void HitDam(const HitInfor& hit);
  virtual void AddStatusEffect(StatusEffectType type, float duration, float deltaShot, int value);
  virtual void SetHidden(bool status) { hidden = status; }
  // The stats were derived again, which dropped their modifiers: a type puts its lasting ones back here.
  virtual void OnStatsDerived() {}

  bool Fights() const { return isUsing && !IsDied; }  // of a unit: it stands on the board, and lives
  bool HasTarget() const;
  void SetUsing(bool status);
  void SetFake(bool value, int id);
  void SetElite() { isElite = true; }
  void SetOnlyFocus(CharacterBase* character);
  void TurnTrail(bool active);

 protected:
  virtual void FindParts();  // once, when its first operation needs them
  template <class T>
  T* Part() const {  // without one of them it can't live
    T* part = Get<T>();
    return part ? part : throw EmptyReference(object->Path() + " has no " + std::string(TypeName<T>()));
  }
  void AppearEffect();
  void RefreshRank();

 private:
  void UnbindParts();
};

}  // namespace Vastel
