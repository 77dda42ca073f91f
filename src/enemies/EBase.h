#pragma once
#include "combat/fighter/CharacterBase.h"
#include "engine/core/Tween.h"

namespace Vastel {

class EAnim;
class EAttack;
class EHealth;
class EHitBox;
class EMove;
class EStats;

// An enemy on the board.
class EBase : public CharacterBase {
 public:
  // The same parts as the base's, as what they are here.
  EHitBox* Hit = nullptr;
  EStats* Stat = nullptr;
  EHealth* Health = nullptr;
  EMove* Move = nullptr;
  EAttack* Attack = nullptr;
  EAnim* Anim = nullptr;

  int EId = 0;  // of its record in the table of its kind
  bool IsBoss = false;

  void Initialize() override;
  void Appear(int posX, int posY) override;
  void Destroy(bool deploy) override;
  void FindTarget() override;
  void Died() override;
  virtual void DispatchEvent();    // counts the kill
  virtual void Appear(float pos);  // drops to that local height

  // A skill of its own keeps it paused: a stun that ends meanwhile does not free it, nor does the skill end a stun.
  void Hold();
  void Release();
  void UnPause() override { isPause = held_; }

 protected:
  void FindParts() override;

 private:
  void OnAppearDone();
  Tween appearTween;
  bool held_ = false;
};

}  // namespace Vastel
