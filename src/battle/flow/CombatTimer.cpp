/*
 * Counts a wave down second by second and shows the banner that closes it. SetData loads the
 * seconds and Play lets them run; EachFrame then takes one off whenever the one-second countdown
 * is out, and below zero it asks the battle screen to end the wave. EndWaveAnimation picks banner,
 * icon and sound by the result and runs them through one shared sequence.
 */
#include "battle/flow/CombatTimer.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "engine/content/Fields.h"
#include "framework/core/Extension.h"
#include "framework/sound/SoundIG.h"
#include "units/UAnim.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(CombatTimer, Component, timerText)
FIELDS(EndWaveAnimation, Component, winWave, loseWave, winIcon, loseIcon, timeIcon, sparks)

namespace {

constexpr int kHurry = 5;                         // the last seconds are red
constexpr float kLastBlow = 0.4f, kCheer = 1.1f;  // seconds until the winners cheer, and how long

}  // namespace

// ---- CombatTimer

CombatTimer* CombatTimer::SetData(int seconds) {
  fullTime = seconds;
  cd.StartCd(1);
  ShowTime();
  return this;
}

void CombatTimer::Play() { active = true; }
void CombatTimer::Hide() { active = false; }

void CombatTimer::ForcePause() {
  // Once the controller reports that no wave is left, this changes nothing.
  if (!GameManager::Instance()->controller->IsOver()) active = false;
}

void CombatTimer::ResetData() {
  active = false;
  fullTime = 0;
  ShowTime();
  // Must follow ShowTime, which paints 0 in the hot colour because it is within the last five
  // seconds.
  timerText->color = Palette::Paper;
}

void CombatTimer::EachFrame() {
  if (!active) return;
  cd.Cd();
  if (!cd.IsOut()) return;
  fullTime--;
  ShowTime();
  if (fullTime > 0 && fullTime <= kHurry) SoundIG::Instance()->PlayEffect("countdown");
  cd.StartCd(1);
  // Zero is still shown for a full second: a clock set to 30 reads 0 after 30 s and ends the wave
  // on the next tick.
  if (fullTime < 0) ForceEndWave();
}

void CombatTimer::ShowTime() {
  timerText->text = Extension::TimeFormat(fullTime);
  timerText->color = fullTime > kHurry ? Palette::Paper : Palette::Hot;
}

void CombatTimer::ForceEndWave() {
  if (!active || GameManager::Instance()->controller->IsOver()) return;
  // Cleared before the call, so that the next frame cannot end the wave a second time.
  active = false;
  IngameHUD::Instance()->GameUI->ForceEndwave();
}

// ---- EndWaveAnimation

void EndWaveAnimation::UpdateUI(bool isWin, bool isTimeOut) {
  constexpr float kStay = 1.5f, kUntilLifeBroke = 2.2f;  // seconds
  object->SetActive(true);
  winWave->object->SetActive(isWin);
  loseWave->object->SetActive(!isWin);
  if (isWin) {
    SoundIG::Instance()->WinWave();
    Play(winWave, winIcon, kStay);
    if (sparks) sparks->Play();
    // The units are looked up when the delay is over, so those that no longer fight by then do not
    // cheer.
    After(kLastBlow, this, [] {
      for (UBase* unit : GameSpawn::Instance()->units)
        if (unit && unit->Fights()) unit->Anim->Cheer(kCheer);
    });
  } else {
    SoundIG::Instance()->LoseWave();
    Play(loseWave, isTimeOut ? timeIcon : loseIcon, kUntilLifeBroke);
  }
}

void EndWaveAnimation::Play(Rect* banner, CanvasGroup* icon, float stay) {
  constexpr float kStep = 0.3f;  // seconds
  constexpr float kSlam = 1.6f;  // size at which the words come in
  const Vec2 closed{0, 200}, open{1200, 200};
  auto grow = [banner](Vec2 from, Vec2 to) {
    return Change(banner, from, to, kStep, Callback<Vec2>([banner](Vec2 size) { banner->SetSizeDelta(size); })).Real();
  };
  auto fade = [icon](float to) { return Change(icon, &icon->alpha, to, kStep).Real(); };
  // The icon stays invisible until the banner is open after 0.3 s, then shrinks from 1.6 to its
  // size in 0.15 s while it fades in.
  icon->alpha = 0;
  grow(closed, open).Then({banner, [=] {
                             icon->object->local.scale = {kSlam, kSlam};
                             Scale(icon->object, 1, kStep / 2).Real();
                             fade(1);
                           }});
  // The stay counts from the start of the opening. The icon fades out before the banner closes.
  After(stay, banner, [=] { fade(0).Then({banner, [=] { grow(open, closed); }}); });
}

}  // namespace Vastel
