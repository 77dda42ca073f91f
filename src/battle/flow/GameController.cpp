/*
 * Holds a battle's crystals, board slots and healing factors, as defaults that a mode may
 * override. Active sets the starting values, and InitData later adds the tech core's bonuses to
 * them, so it must come second. Changes of crystals are announced by an event. GetReward sends
 * crystals flying to the counter, and the routine it starts pays the wave's bonus once they have
 * landed.
 */
#include "battle/flow/GameController.h"

#include "battle/flow/GameManager.h"
#include "battle/recruit/SetupBoard.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/effects/EffectManager.h"
#include "data/CardCollectionData.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"
#include "framework/core/Yielder.h"
#include "framework/sound/SoundManager.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(GameController, Component)

void GameController::WhenStarted() {
  uhpReduce = ehpReduce = 1;
  crytalEndWave = 0;
}

void GameController::Active() {
  AwakeGame();
  object->SetActive(true);
}

void GameController::AwakeGame() {
  zoneRewards.clear();
  crystal = 5;
  maxSlot = 3;
  uhpReduce = ehpReduce = 1;
}

void GameController::InitData() {
  crystal += TechCoreSystem::Instance()->crystalStart;
  // May bring the price to 0 or below, which makes rerolls free: 1 - 1 = 0.
  refreshCount -= TechCoreSystem::Instance()->refreshCore;
  After(0.5f, this, {this, [] {
                       if (SetupBoard* board = SetupBoard::Current()) board->UpdateCoinValue();
                     }});
}

std::span<const Ref<CardData>> GameController::Team() const { return GameRS::Ins()->Cards->CardUsable(); }

void GameController::EndSession() { uhpReduce = ehpReduce = 1; }

// Asking already pays, so call it once for each reroll: with 5 crystals and a price of 2, 3 are
// left.
bool GameController::Rerollable() {
  if (refreshCount <= 0) return true;
  if (crystal < refreshCount) return false;
  AddCoin(-refreshCount);
  return true;
}

bool GameController::EnoughCoin(int value) {
  if (crystal >= value) return true;
  Toast(Constant::NotEnoughCrystal());
  return false;
}

void GameController::AddCoin(int value) {
  if (value == 0) return;
  // Stops at 0, while the event carries the value as it was asked for.
  crystal = std::max(0, crystal + value);
  Dispatch(EventKey::CoinIngameChanged, value);
}

void GameController::ForceCrystal(int value) {
  // A value outside 0 to 500 is ignored and the present crystals stay.
  if (value < 0 || value > kMostCrystals) return;
  crystal = value;
  Dispatch(EventKey::CoinIngameChanged, value);
}

void GameController::AddSlot() {
  if (maxSlot < kMostSlots) maxSlot++;
}

void GameController::GetReward(bool isWin) {
  if (GameManager::Instance()->Ending) return;
  if (SetupBoard::Current() && EffectManager::Instance()->CrytalEffect) {
    constexpr float kSpread = 0.8f;  // world units around the middle of the screen
    for (int left = RandomHelper::Range(8, 12); left > 0; left--) {
      Vec2 place = Camera::Main()->object->Position() + RandomHelper::InsideCircle(kSpread);
      SceneObject* effect = Pool::Spawn(EffectManager::Instance()->CrytalEffect, place, Vec2{0, 0});
      Scale(effect, 1, 0.3f);
      flying_.push_back(effect);
    }
  }
  // Starts even when no effects were spawned, because the payment happens in there.
  Start(CollectCrystals(isWin));
}

Routine GameController::CollectCrystals(bool isWin) {
  co_await Yielder::Wait(0.4f);
  for (size_t i = 0; i < flying_.size(); i++) {
    if (flying_[i]) Fly(flying_[i]);
    co_await Yielder::Wait(0.03f);
  }
  // A flight takes 0.5 s, so the last crystal has landed before the counter rises. Ten crystals
  // take 0.4 + 0.3 + 0.5 = 1.2 s.
  co_await Yielder::Wait(0.5f);
  // Must come before crytalEndWave is cleared below, since the default bonus is read from it.
  AddCoin(GetBonusCrystal(isWin));
  PlaySound("crystal");
  crytalEndWave = 0;
  for (; !flying_.empty(); flying_.pop_back())
    if (flying_.back()) Pool::Recycle(flying_.back());
}

void GameController::Fly(SceneObject* effect) {
  // The growth begun in GetReward would otherwise work against the shrinking below.
  KillTweens(effect);
  effect->local.scale = {1, 1};
  Vec2 bend(RandomHelper::Range(-5, 5), RandomHelper::Range(-5, 0));
  MoveBezier(effect, effect->Position(), bend, SetupBoard::Current()->gold->Position(), 0.5f).With(Ease::InFlash);
  Scale(effect, 0.5f, 0.5f).With(Ease::InFlash);
}

// Runs while the program's statics are set up and hooks in a function that reports the slots of
// the current battle, or 0 when there is none.
[[maybe_unused]] static const bool slotsLinked = [] {
  Above().boardSlots = [] {
    const GameController* battle = GameManager::Initialized() ? GameManager::Instance()->controller.get() : nullptr;
    return battle ? battle->maxSlot : 0;
  };
  return true;
}();

}  // namespace Vastel
