/*
 * Spawns short texts from pools over a place in the battle and keeps them legible. Most kinds go
 * through Show, which shifts the place at random, and all end in ShowAt, which pushes nearby texts
 * up before it spawns the new one. From then on each text ages by itself: it pops, rises, fades
 * and goes back to its pool. Its height is changed both by its own rise and by the push from newer
 * texts.
 */
#include "combat/effects/TextShowupManager.h"

#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(TextIngame, Component, lifeTime, size, numberPreload)
FIELDS(TextShowupManager, Component, container, normalHitText, skillHitText, unitHitText, critHitText, oneShotText,
       burnHitText, evasionText, healingText, poisonText, freezeText, addChipText, rankUp, evaUp, headShotUp)

// ---- TextIngame

void TextIngame::WhenCreated() {
  visual = Get<Visual>();
  txtContent = Get<Text>();
}

void TextIngame::Show(const std::string& content) {
  if (txtContent) txtContent->text = content;
  age = 0;
  // A pooled text still has the scale and alpha of its last end. This first step sets both before
  // it is seen.
  EachFrame();
}

void TextIngame::EachFrame() {
  constexpr float kPops = 0.12f, kFades = 0.15f, kRises = 1.2f;  // seconds, seconds, world units a second at first
  age += Time::delta;
  // Leaving here also keeps a lifeTime of 0 out of the division below.
  if (age >= lifeTime) return Hide();
  // Falls from 1 towards 0, so the rise slows down as the text ages.
  float left = 1 - age / lifeTime;
  // Starts at 1.4 times its size and shrinks to it in 0.12 seconds: after 0.06 seconds it is at
  // 1.2.
  object->local.scale = Vec2{1, 1} * (size * Lerp(1.4f, 1, std::min(age / kPops, 1.0f)));
  object->local.position.y += kRises * left * Time::delta;
  // Opaque until 0.15 seconds are left; with 0.075 left the alpha is 0.5.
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
  // GetPosition adds 0.5 to 0.7 in height, so 0.1 to 0.3 remain, and up to 0.5 to either side.
  ShowAt(kind, text, GetPosition(position) - Vec2{0, kLower});
}

void TextShowupManager::ShowAt(const Optional<TextIngame>& kind, const std::string& text, Vec2 position) {
  // A kind without a template shows nothing.
  if (!kind) return;
  // Done before the spawn, or the new text would find itself among the older ones. The children
  // are compared by local position, hence the conversion.
  if (container) MakeRoom(container->ToLocal(position));
  Pool::Spawn(kind, container, position)->Show(text);
}

// A new text pushes older ones up, so that each can be read and still stands over its own fighter.
void TextShowupManager::MakeRoom(Vec2 place) {
  constexpr float kWidth = 1, kLine = 0.46f;  // world units
  constexpr size_t kLines = 4;                // the oldest give way to more
  // Room for 32 neighbours without an allocation; further ones are left where they are.
  std::array<SceneObject*, 32> above;
  size_t count = 0;
  for (SceneObject* older : container->children()) {
    if (count == above.size()) break;
    const Vec2 apart = older->local.position - place;
    // Only texts less than 1 unit to the side count, and none that is 0.23 or more below the new
    // place.
    if (std::abs(apart.x) < kWidth && apart.y > -kLine / 2) above[count++] = older;
  }
  auto isLower = [](const SceneObject* a, const SceneObject* b) { return a->local.position.y < b->local.position.y; };
  // Lowest first: the highest are at the end and are hidden until three remain, which makes four
  // lines with the new one. The push below also needs this order, as each text is measured against
  // the one under it.
  std::sort(above.begin(), above.begin() + count, isLower);
  while (count >= kLines) above[--count]->Get<TextIngame>()->Hide();
  // With the new text at 0 and older ones at 0.1, 0.5 and 1.5, the first moves to 0.46 and the
  // second to 0.92. The third is already above 1.38, so the loop ends there.
  float lowest = place.y;
  for (size_t i = 0; i < count && above[i]->local.position.y < lowest + kLine; i++)
    lowest = above[i]->local.position.y = lowest + kLine;
}

const Optional<TextIngame>& TextShowupManager::TextOf(HitType type) const {
  switch (type) {
    case HitType::Normal: return normalHitText;
    case HitType::Crit: return critHitText;
    case HitType::Burn: return burnHitText;
    case HitType::OneShot: return oneShotText;
    case HitType::Skill: return skillHitText;
    case HitType::BaseEnemy:
    case HitType::SkillEnemy: return unitHitText;
    case HitType::Heal: return healingText;
    case HitType::Poison: return poisonText;
    case HitType::Freeze: return freezeText;
  }
  // Reached only by a value that none of the cases names.
  return normalHitText;
}

void TextShowupManager::ShowHitText(HitType type, const std::string& text, Vec2 position) {
  if (type == HitType::Burn) ShowAt(TextOf(type), text, position);  // its ticks come up in one place
  else Show(TextOf(type), text, position);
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

}  // namespace Vastel
