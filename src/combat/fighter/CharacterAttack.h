#pragma once
#include "engine/core/Object.h"
#include "framework/core/Countdowner.h"

namespace Vastel {

class AttackComponent;
class CharacterBase;

// Decides which attack comes next, waits between attacks and gathers the mana for the skill.
class CharacterAttack : public Component {
 public:
  CharacterBase* characterBase = nullptr;
  Ref<AttackComponent> current;  // the attack under way or chosen
  float maxMp = 0, curMp = 0, startMp = 0;
  float mpGain = 0;  // for each attack
  int mpGainBonus = 0;
  int attackRange = 0;       // cells; left out in content: as the record says
  bool UseAspdBase = true;   // the pause between attacks follows the attack speed, else `waitForNext`
  float waitForNext = 0.3f;  // seconds
  bool Attacking = false;    // its clip is playing
  bool isSkill = false;      // the attack now chosen is the skill
  bool cooldowning = false;
  bool updatable = false, attackable = false;  // begun, and cooled down; units and enemies do not ask for them
  bool isDisarm = false, isStunBase = false, isSilent = false, isInvisible = false;
  bool preEnd = false;  // the pause after an attack has begun
  Countdowner apsdCd;

  // Its two attacks; each may be missing.
  virtual AttackComponent* Normal() const = 0;
  virtual AttackComponent* Ultimate() const = 0;

  virtual void OnCreate();
  virtual void OnPreload();
  virtual void EndAttack();
  virtual void ChooseAttack();
  virtual void Initialize();
  virtual void Destroy() { DestroyAttack(); }
  virtual void DestroyAttack() { EndAttack(); }
  virtual void Stun();
  virtual void Updating();  // units and enemies run their current attack instead
  virtual void NormalUpdating() {}
  virtual void SkillUpdating() {}
  virtual void ResetAim();
  virtual void EndState();
  virtual void CheckApplySkill();
  virtual void OnChangeAttackType();
  virtual int GetAttackRange() { return attackRange; }
  virtual bool HasSkill() { return Ultimate() != nullptr; }
  virtual bool Cooldowning();
  virtual void SetAspd(bool forceZero);
  virtual void SetMp(float max, float start, float mpGain);
  virtual void IncreaseMaxMp(int value) { maxMp += static_cast<float>(value); }
  virtual void SetMpGain(float multi, bool isAdd) { mpGainBonus = isAdd ? static_cast<int>(mpGain * multi) : 0; }
  virtual void BonusMpGain(int value) { mpGainBonus = value; }
  virtual void AddMp();
  virtual void ResetMp();
  virtual void SetDisarm(bool isActive);
  virtual void SetInvisible(bool isActive);
  virtual void Unbinding();

  void ChangeAttackType(bool skill);
  void ForceAddMp(int value);
  float ManaRatio() const { return maxMp > 0 ? curMp / maxMp : 0; }
  void StartCooldown();
  void StartAttack();
  void StopAttack() { attackable = false; }
  void SetUpdatable(bool status) { updatable = status; }
  void SetTimeWaitForNext(float seconds) { waitForNext = seconds; }
  void Restart();  // as at its spawn, and ready at once
  void SetAttackRange(int range) { attackRange = range; }
  void SetSilent(bool isActive);
  void SetStunBase(bool isActive);

 protected:
  virtual int RecordRange() const = 0;  // cells
  virtual void OnCooledDown() {}        // before it aims or walks again
  bool CastsSkill() const;
  void UpdateCurrent();
  void PreEndState();
  void ShowMana();

 private:
  bool SkillRunsOut() const;
  void ChooseAnew();
  template <class F>
  void ForBoth(F&& act) const;
};

}  // namespace Vastel
