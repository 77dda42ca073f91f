/*
 * Takes an enemy through its time on the board: its typed parts are looked up, it drops in, seeks
 * a target, and on death is counted and handed to GameSpawn. A skill's hold and a stun can
 * overlap, so held_ and the attack's stun flag together decide when isPause may clear.
 */
#include "enemies/EBase.h"

#include "battle/board/BoardController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/bars/HpbarBase.h"
#include "enemies/EAnim.h"
#include "enemies/EAttack.h"
#include "enemies/EHealth.h"
#include "enemies/EHitBox.h"
#include "enemies/EMove.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EBase, CharacterBase, EId, IsBoss)

void EBase::FindParts() {
  Hit = Part<EHitBox>();
  Stat = Part<EStats>();
  Health = Part<EHealth>();
  Move = Part<EMove>();
  Attack = Part<EAttack>();
  Anim = Part<EAnim>();
  CharacterBase::FindParts();
}

void EBase::Initialize() {
  held_ = false;
  CharacterBase::Initialize();
}

void EBase::Hold() { isPause = held_ = true; }

// A stun that came during the hold keeps isPause true; UnPause then clears it, as held_ is already
// false.
void EBase::Release() {
  held_ = false;
  isPause = Attack->isStunBase;
}

// Starts at local height 1 and lands at 0, where OutBack carries it slightly past before it
// settles.
void EBase::Appear(int posX, int posY) {
  Hit->SetCurrentPosition(posX, posY);
  object->local.position.y = 1;
  Appear(0);
}

void EBase::Appear(float pos) {
  body->local.rotation = 180;  // towards the units
  appearTween.Kill();
  appearTween = MoveLocalY(object, pos, 0.5f).With(Ease::OutBack).Then({this, &EBase::OnAppearDone});
}

void EBase::OnAppearDone() {
  HpBar->Appear();
  AppearEffect();
}

void EBase::FindTarget() { Target = BoardController::Instance()->FindUTarget(Hit->PositionX, Hit->PositionY); }

// Once IsDied is set a further call does nothing, so one death is not counted or despawned twice.
void EBase::Died() {
  if (IsDied) return;
  CharacterBase::Died();
  DispatchEvent();
  GameSpawn::Instance()->DespawnEnemy(this, /*deploy=*/false);
}

void EBase::DispatchEvent() {
  if (Mergeable || isDummy) GameCounter::Instance()->AddEnemyDied(isElite);
}

void EBase::Destroy(bool deploy) {
  // The parts are shut down only for an enemy that was awake or while a battle runs; the base's
  // teardown follows in either case.
  if (IsActivated || GameManager::Instance()->IsCombating) {
    Attack->Destroy();
    Move->KillMove();
    Hit->Destroy();
  }
  CharacterBase::Destroy(deploy);
}

}  // namespace Vastel
