/*
 * Lets a bar glide towards a goal at an even speed in real time, and keeps the lists of bars in a
 * battle. A change of HP sets only the goal, and EachFrame then moves the fill. ForceFill sets
 * both at once, so nothing is left to glide.
 */
#include "combat/spare/HpbarBaseUI.h"

#include "combat/bars/HpbarEBase.h"
#include "combat/bars/HpbarUBase.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHealth.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(HpbarBaseUI, Component, processImage, speed)
FIELDS(HpbarManager, Component)

void HpbarBaseUI::WhenStarted() {
  ForceFill(1);
  if (!eBase) eBase = GetInParents<CharacterBase>();
  if (eBase) eBase->healthBase->AddActionOnHPChanged(Callback<float>(this, &HpbarBaseUI::OnHpChanged));
}

void HpbarBaseUI::HandleBarChanged(float pct) {
  // While the bar is inactive the change is dropped and the old goal stays.
  if (object->IsActive()) goal = std::clamp(pct, 0.0f, 1.0f);
}

void HpbarBaseUI::EachFrame() {
  float& now = processImage->fillAmount;
  float step = speed * Time::realDelta;
  // The step is cut off at the goal, so the fill cannot swing around it: from 0.95 towards 1, a
  // step of 0.1 ends at 1.
  if (now != goal) now = now < goal ? std::min(now + step, goal) : std::max(now - step, goal);
}

void HpbarBaseUI::ForceFill(float value) { processImage->fillAmount = goal = std::min(value, 1.0f); }

void HpbarBaseUI::FillBar(float start, float end) {
  ForceFill(start);
  HandleBarChanged(end);
}

void HpbarBaseUI::ProcessDown() {
  float from = processImage->fillAmount > 0 ? processImage->fillAmount : 1;
  // The sum may fall below zero, which HandleBarChanged clamps: 0.3 with -0.5 becomes a goal of 0.
  FillBar(from, from + RandomHelper::Range(-0.5f, -0.1f));
}

void HpbarBaseUI::ProcessUp() {
  float from = processImage->fillAmount < 1 ? processImage->fillAmount : 0;
  FillBar(from, from + RandomHelper::Range(0.1f, 0.5f));
}

namespace {

template <class T>
void AddNew(std::vector<Ref<T>>& bars, T* bar) {
  // A bar that is already listed is not added again, so one removal is enough.
  if (std::ranges::find(bars, bar, &Ref<T>::get) == bars.end()) bars.push_back(bar);
}

}  // namespace

void HpbarManager::AddHpbar(HpbarEBase* bar) { AddNew(hpbars, bar); }
void HpbarManager::RemoveHpbar(HpbarEBase* bar) { std::erase(hpbars, bar); }
void HpbarManager::AddUHpbar(HpbarUBase* bar) { AddNew(uhpbars, bar); }
void HpbarManager::RemoveUHpbar(HpbarUBase* bar) { std::erase(uhpbars, bar); }

}  // namespace Vastel
