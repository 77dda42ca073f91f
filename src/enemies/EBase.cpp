#include "enemies/EBase.h"

#include "battle/BoardController.h"
#include "battle/GameCounter.h"
#include "battle/GameManager.h"
#include "battle/GameSpawn.h"
#include "combat/HpbarBase.h"
#include "enemies/EAnim.h"
#include "enemies/EAttack.h"
#include "enemies/EHealth.h"
#include "enemies/EHitBox.h"
#include "enemies/EMove.h"
#include "enemies/EStats.h"
#include "engine/Fields.h"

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

void EBase::OnSpawned() {
  if (!Anim) FindParts();
  Anim->OnSpawned();
  CharacterBase::OnSpawned();
}

void EBase::Preload() {
  Stat->Preload();
  Hit->Preload();
  Attack->OnPreload();
  Health->Preload();
}

void EBase::Initialize() {
  CharacterBase::Initialize();
  Stat->Initialize();
  Hit->Initialize();
  Attack->Initialize();
  Health->Initialize();
  Move->Initialize(this);
  HpBar->Initialize(Rank);
  Anim->Initialize();
}

void EBase::Appear(int posX, int posY) {
  Hit->SetCurrentPosition(posX, posY);
  object->local.position.y = 1;
  Appear(0);
}

void EBase::Appear(float pos) {
  appearTween.Kill();
  appearTween = MoveLocalY(object, pos, 0.5f).With(Ease::OutBack).Then({this, &EBase::OnAppearDone});
}

void EBase::OnAppearDone() {
  HpBar->Appear();
  AppearEffect();
}

void EBase::FindTarget() { Target = BoardController::Instance()->FindUTarget(Hit->PositionX, Hit->PositionY); }

void EBase::Died() {
  CharacterBase::Died();
  DispatchEvent();
  GameSpawn::Instance()->DespawnEnemy(this, false);
}

void EBase::DispatchEvent() {
  if (Mergeable || isDummy) GameCounter::Instance()->AddEnemyDied(isElite);
}

void EBase::Destroy(bool deploy) {
  if (IsActivated || GameManager::Instance()->IsCombating) {
    Attack->Destroy();
    Move->KillMove();
    Hit->Destroy();
  }
  CharacterBase::Destroy(deploy);
}

void EBase::Unbinding() {
  Attack->Unbinding();
  Move->Unbinding();
  HpBar->Unbinding();
  CharacterBase::Unbinding();
}

}  // namespace Vastel
