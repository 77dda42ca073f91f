/*
 * Keeps the switched-on layers sorted by order and offers them the back key from the uppermost
 * down. Each frame first ends a timed lock whose condition no longer holds, then routes the key,
 * and shows the tap effect only if nothing took it. The lock and the curtain are separate flags
 * behind one input switch, so lifting one leaves input off while the other holds.
 */
#include "framework/frames/HUDManager.h"

#include <algorithm>
#include <ranges>

#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "engine/ui/Input.h"
#include "framework/core/GameLinks.h"
#include "framework/core/PoolManager.h"
#include "framework/sound/SoundManager.h"

namespace Vastel {

FIELDS(BackKeyCover, Component, answer)

namespace {

// Nothing opened above the frame that it lies in, if it does.
bool IsOnTop(const BackKeyCover* cover) {
  const Frame* frame = cover->GetInParents<Frame>();
  // The first layer from above that has a frame decides; layers that are gone or have none are
  // passed over. A cover outside any frame counts as on top.
  for (const auto& hud : std::views::reverse(HUDManager::GetHuds()))
    if (const Frame* top = hud ? hud->GetFrameOnTop() : nullptr) return !frame || frame == top;
  return true;
}

BackKeyCover* UppermostCover() {
  for (const Shown& shown : std::views::reverse(WhatIsShown()))
    if (auto* cover = shown.visual->GetInParents<BackKeyCover>(); cover && IsOnTop(cover)) return cover;
  return nullptr;
}

}  // namespace

void HUDManager::Add(HUDLayer* hud) {
  auto& huds = Instance()->huds_;
  // Gone layers must leave before the sort, which reads the order through each pointer. A layer
  // added again moves behind its equals: with orders 1, 5, 5 the 5 added last hears the back key
  // first.
  std::erase_if(huds, [hud](const auto& h) { return !h || h == hud; });
  huds.push_back(hud);
  std::ranges::stable_sort(huds, {}, [](const auto& h) { return h->order; });
}

bool HUDManager::Remove(HUDLayer* hud) { return Initialized() && std::erase(Instance()->huds_, hud) > 0; }

const std::vector<Ref<HUDLayer>>& HUDManager::GetHuds() { return Instance()->huds_; }
int HUDManager::GetHudCount() { return static_cast<int>(GetHuds().size()); }

void HUDManager::IgnoreUserInput(bool ignore) {
  Ref<HUDManager> manager = Instance();
  if (!manager) return;
  // An older condition would otherwise lift this lock from EachFrame.
  manager->lockLasts_ = {};
  manager->ignored_ = ignore;
  manager->SwitchInput();
}

void HUDManager::SetCurtain(bool down) {
  Ref<HUDManager> manager = Instance();
  if (!manager) return;
  manager->curtain_ = down;
  manager->SwitchInput();
}

void HUDManager::SwitchInput() { Input::SetOn(!ignored_ && !curtain_); }

void HUDManager::IgnoreUserInputWhile(std::function<bool()> lasts) {
  // This call clears lockLasts_, so the new condition can only be stored after it.
  IgnoreUserInput(true);
  if (Initialized()) Instance()->lockLasts_ = std::move(lasts);
}

void HUDManager::GiveInputBack() {
  const bool lasts = Initialized() && Instance()->lockLasts_ && Instance()->lockLasts_();
  if (!lasts) IgnoreUserInput(false);
}

void HUDManager::SetLockButton() {
  IsLockButton = true;
  After(kButtonRest, this, {this, &HUDManager::UnlockButton});
}

void HUDManager::EachFrame() {
  // Without this check GiveInputBack would lift a plain lock, which has no condition, on the next
  // frame.
  if (lockLasts_) GiveInputBack();
  if (Input::IsOn() && !RouteBackKey()) ShowTap();
}

bool HUDManager::RouteBackKey() {
  if (!Input::BackPressed()) return false;
  if (BackKeyCover* cover = UppermostCover()) {
    if (cover->answer) cover->answer->InvokeOnClick();
    return true;
  }
  // If the fifth layer's turn leaves only two, i becomes min(4, 2) = 2 and the second layer comes
  // next.
  for (size_t i = huds_.size(); i > 0; i = std::min(i - 1, huds_.size()))  // a layer may open or close others
    if (huds_[i - 1] && huds_[i - 1]->OnUpdate()) return true;
  return false;
}

void HUDManager::ShowTap() {
  constexpr int kHomeScene = 2;  // build index; the scenes before it only load
  const auto& touches = Input::Touches();
  if (touches.size() != 1 || touches[0].phase != Input::Phase::Began) return;
  SceneObject* effect = Links().tapEffect();
  if (!effect || Time::scale <= 0.5f || World::CurrentScene() < kHomeScene || !Camera::Main()) return;
  Pool::Spawn(effect, Camera::Main()->ToWorld(touches[0].screen));
  if (SoundManager::Initialized()) SoundManager::Instance()->Tap();
}

}  // namespace Vastel
