#include "combat/effects/TextShowupManager.h"

#include "battle/board/BoardController.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Visuals.h"
#include "engine/ui/Layout.h"
#include "framework/core/Constant.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(TextIngame, Component, lifeTime, size, numberPreload)
FIELDS(TextShowupManager, Component, container, normalHitText, skillHitText, unitHitText, critHitText, oneShotText,
       burnHitText, evasionText, healingText, poisonText, freezeText, addChipText, rankUp, evaUp, headShotUp)
FIELDS(FightNotify, Component, _rect1, _rect2)

// ---- TextIngame

void TextIngame::WhenCreated() {
  visual = Get<Visual>();
  txtContent = Get<Text>();
}

void TextIngame::Show(const std::string& content) {
  if (txtContent) txtContent->text = content;
  age = 0;
  EachFrame();
}

void TextIngame::EachFrame() {
  constexpr float kPops = 0.12f, kFades = 0.15f, kRises = 1.2f;  // seconds, seconds, world units a second at first
  age += Time::delta;
  if (age >= lifeTime) return Hide();
  float left = 1 - age / lifeTime;
  object->local.scale = Vec2{1, 1} * (size * Lerp(1.4f, 1, std::min(age / kPops, 1.0f)));
  object->local.position.y += kRises * left * Time::delta;
  visual->color.a = std::min((lifeTime - age) / kFades, 1.0f);
}

void TextIngame::Hide() { Pool::Recycle(this); }

void TextIngame::PreloadOpenApp() { Pool::RegisterPool(object, numberPreload); }

// ---- TextShowupManager

void TextShowupManager::OnAwake() {
  constexpr int kAtOnce = 20;
  for (const auto& text : {normalHitText, critHitText, skillHitText, unitHitText, burnHitText})
    Pool::RegisterPool(text, kAtOnce);
}

// Low over the fighter, so that it does not rise into the bars of the one above.
void TextShowupManager::Show(const Optional<TextIngame>& kind, const std::string& text, Vec2 position) {
  constexpr float kLower = 0.4f;
  ShowAt(kind, text, GetPosition(position) - Vec2{0, kLower});
}

void TextShowupManager::ShowAt(const Optional<TextIngame>& kind, const std::string& text, Vec2 position) {
  if (kind) Pool::Spawn(kind, container, FreePlaceNear(position))->Show(text);
}

// Beside older texts, so that each can be read.
Vec2 TextShowupManager::FreePlaceNear(Vec2 position) const {
  constexpr float kWidth = 1.3f, kLine = 0.55f;  // world units
  constexpr Vec2 kSteps[] = {{0, 0}, {-1, 0}, {1, 0}, {0, 1}, {-1, 1}, {1, 1}, {0, -1}, {-1, -1}, {1, -1}};
  constexpr float kLeftmost = -0.5f, kRightmost = (BoardController::MaxY - 1) * Constant::Cell - kLeftmost;
  if (!container) return position;
  std::array<Vec2, 32> near;  // how far away the older texts lie that could be in the way of any step
  size_t count = 0;
  const Vec2 wanted = container->ToLocal(position);
  for (const SceneObject* older : container->children()) {
    if (count == near.size()) break;
    const Vec2 apart = older->local.position - wanted;
    near[count] = apart;
    count += (std::abs(apart.x) < 2 * kWidth) & (std::abs(apart.y) < 2 * kLine);
  }
  for (Vec2 step : kSteps) {
    const Vec2 aside = step * Vec2{kWidth, kLine}, place = position + aside;
    if (step.x != 0 && (place.x < kLeftmost || place.x > kRightmost)) continue;  // the screen's edge would cut it
    auto isInTheWay = [aside](Vec2 older) {
      return std::abs(older.x - aside.x) < 0.9f * kWidth && std::abs(older.y - aside.y) < 0.9f * kLine;
    };
    if (std::none_of(near.begin(), near.begin() + count, isInTheWay)) return place;
  }
  return position;
}

void TextShowupManager::ShowHitText(HitType type, const std::string& text, Vec2 position) {
  const Optional<TextIngame>* kinds[] = {&normalHitText, &critHitText, &burnHitText, &oneShotText, &skillHitText,
                                         &unitHitText,   &unitHitText, &healingText, &poisonText,  &freezeText};
  auto index = static_cast<size_t>(type);
  if (index >= std::size(kinds)) return;
  if (type == HitType::Burn) ShowAt(*kinds[index], text, position);  // its ticks come up in one place
  else Show(*kinds[index], text, position);
}

// Numbers are short enough for a text that needs no memory of its own.
void TextShowupManager::ShowHitText(HitType type, int amount, Vec2 position) {
  ShowHitText(type, std::to_string(amount), position);
}

void TextShowupManager::ShowEvasionText(Vec2 position) { Show(evasionText, "MISS", position); }
void TextShowupManager::ShowShieldText(Vec2 position) { Show(evasionText, "BLOCK", position); }
void TextShowupManager::ShowStunText(Vec2 position) { Show(evasionText, "STUN", position); }
void TextShowupManager::ShowImmuneText(Vec2 position) { Show(evasionText, "Immune", position); }
void TextShowupManager::ShowHealingText(const std::string& text, Vec2 position) { Show(healingText, text, position); }
void TextShowupManager::ShowAddChipText(const std::string& text, Vec2 position) { Show(addChipText, text, position); }
void TextShowupManager::ShowRankUp(Vec2 position) { Show(rankUp, "", position); }
void TextShowupManager::ShowHeadShot(Vec2 position) { Show(headShotUp, "", position); }
void TextShowupManager::ShowEvasionUp(Vec2 position) { Show(evaUp, "", position); }

Vec2 TextShowupManager::GetPosition(Vec2 position) {
  float x = RandomHelper::Range(-0.5f, 0.5f);
  return position + Vec2{x, RandomHelper::Range(0.5f, 0.7f)};
}

// ---- FightNotify

void FightNotify::WhenCreated() {
  _anchor1 = _rect1->anchoredPosition();
  _anchor2 = _rect2->anchoredPosition();
  _rect1->SetAnchoredPosition({0, _anchor1.y});
  _rect2->SetAnchoredPosition({-15, _anchor2.y});
}

void FightNotify::RunAnimation() {
  object->SetActive(true);
  StopRoutines();
  Start(Pass());
}

Routine FightNotify::Pass() {
  constexpr float kIn = 0.3f, kDrift = 1, kOut = 0.15f, kDrifts = 3, kAway = 800;
  Slide(0, 0, 0, Ease::Linear);
  Slide(_anchor1.x - kDrifts, _anchor2.x + kDrifts, kIn, Ease::OutQuad);
  co_await Wait(kIn);
  Slide(_anchor1.x + kDrifts, _anchor2.x - kDrifts, kDrift, Ease::Linear);
  co_await Wait(kDrift);
  Slide(kAway, -kAway, kOut, Ease::OutQuad);
  co_await Wait(kOut);
  object->SetActive(false);
}

void FightNotify::Slide(float x1, float x2, float seconds, Ease ease) {
  auto slide = [=](Rect* half, float x) {
    KillTweens(half->object);
    Vec2 from = half->anchoredPosition();
    if (seconds == 0) return half->SetAnchoredPosition({x, from.y});
    Change(half, from, {x, from.y}, seconds, Callback<Vec2>(half, &Rect::SetAnchoredPosition)).With(ease);
  };
  slide(_rect1, x1);
  slide(_rect2, x2);
}

}  // namespace Vastel
