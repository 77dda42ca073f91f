/*
 * Keeps the synergy button in step with the battle team and plays the celebration when cards make
 * a synergy. PlayEffect sends one spark per card position; when a spark's time is up it calls
 * PlayFadeEffect, which bumps the button, starts the rings and refreshes the texts. The rings go
 * on until OnDeactiveEffectButtonSynergy arrives, which the synergy popup dispatches as it hides.
 */
#include "cards/screen/SynergyButton.h"

#include "cards/screen/SynergyPopup.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "framework/widgets/UiEffects.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {

FIELDS(SynergyEffect, Component, effect, duration)
FIELDS(SynergyButton, Component, btnSelect, textActive, title, path1, path2, synergyEffect, newNoti, colorActived,
       colorDeactive, colorButtonActived, colorButtonDeactive, objectFade, fadeEffect)

void SynergyEffect::SpawnEffect(Vec2 position, Callback<> onLanded) {
  constexpr float kGlow = 0.5f;  // seconds that a spark stays
  SceneObject* spark = Instantiate(effect, object);
  spark->SetPosition(position);
  // The path peaks halfway to the button, with a random lift of 1.5 to 2 units so that sparks do
  // not share one arc.
  const Vec2 goal = object->Position(), top = Lerp(position, goal, 0.5f) + Vec2{0, RandomHelper::Range(1.5f, 2.0f)};
  MoveAlong(spark, {top, goal}, duration);
  // The button reacts only after the glow: with a duration of 0.5 the spark arrives at 0.5 s and
  // onLanded runs at 1.0 s.
  After(duration + kGlow, spark, [spark, onLanded] {
    onLanded();
    spark->Destroy();
  }).Real(false);
}

void SynergyButton::WhenCreated() {
  // Decided once, at creation: the mark shows only if synergies were still closed then, and goes
  // when the popup is opened.
  newNoti->SetActive(!SynergyData::IsOpen());
  btnSelect->AddEvent({this, &SynergyButton::OpenSynergyPopup});
  EventDispatcher::Instance()->AddListener(EventKey::OnDeactiveEffectButtonSynergy,
                                           {this, &SynergyButton::DeactiveEffect});
  EventDispatcher::Instance()->AddListener(EventKey::OnChangerTeam, {this, &SynergyButton::UpdateUi});
}

void SynergyButton::UpdateUi() {
  object->SetActive(SynergyData::IsOpen());
  if (!object->activeSelf()) return;
  const bool active = GameRS::Ins()->Synergy->IsActive();
  textActive->text = active ? Language::GetKey("uiweaklyclub_actived", "Activated")
                            : Language::GetKey("synergy_inactive", "Inactivated");
  textActive->color = title->color = active ? colorActived : colorDeactive;
  btnSelect->SetColor(active ? colorButtonActived : colorButtonDeactive);
  for (PathMoveOnUI* path : {path1.get(), path2.get()}) {
    path->object->SetActive(active);
    if (active) path->StartMove();
  }
}

void SynergyButton::OpenSynergyPopup() {
  newNoti->SetActive(false);
  PopupHUD::Instance()->Show<SynergyPopup>();
}

void SynergyButton::PlayEffect(const std::vector<Vec2>& cards) {
  if (!object->IsActive() || cards.empty()) return;
  PlaySound("star");
  for (size_t i = 0; i < cards.size(); i++) {
    // The sparks leave one by one, after 0.025, 0.05, 0.10, 0.15 s and so on.
    const float delay = i == 0 ? 0.025f : 0.05f * static_cast<float>(i);
    After(delay, this, [this, from = cards[i]] {
      synergyEffect->SpawnEffect(from, {this, &SynergyButton::PlayFadeEffect});
    }).Real(false);
  }
}

void SynergyButton::PlayFadeEffect() {
  if (!object->IsActive()) return;  // the player left while the stars were flying
  // Sparks land faster than a pulse ends. Without the reset, a pulse cut off at 1.06 would make
  // the next one swing back to 1.06 instead of 1.
  pulse_.Kill();
  object->local.scale = {1, 1};
  pulse_ = Scale(object, 1.1f, 0.1f).With(Ease::Linear).Repeat(2, Loop::Yoyo);
  objectFade->SetActive(true);
  // Each landing spark comes through here, but the loop of rings never ends by itself, so a second
  // one would double them.
  if (!rings_.Running()) rings_ = Start(SendRings());
  UpdateUi();
}

Routine SynergyButton::SendRings() {
  for (;;) {
    for (const auto& ring : fadeEffect) ring->Play();
    co_await Wait(1.5f);
  }
}

void SynergyButton::DeactiveEffect() {
  rings_.Stop();
  objectFade->SetActive(false);
  for (const auto& ring : fadeEffect) ring->Pause();
}

}  // namespace Vastel
