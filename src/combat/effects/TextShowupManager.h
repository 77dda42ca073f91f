#pragma once
#include <string>

#include "combat/fighter/HitInfor.h"
#include "framework/core/Singleton.h"

namespace engine {
class Text;
class Visual;
}  // namespace engine

namespace Vastel {

// One number, word or sign that pops up over the fight, rises, fades and returns to its pool.
class TextIngame : public Component {
 public:
  float lifeTime = 0.6f;  // seconds
  float size = 1;
  int numberPreload = 0;

  void WhenCreated() override;
  void Show(const std::string& content);
  void EachFrame() override;
  void Hide();
  void PreloadOpenApp();  // of the template

 private:
  Visual* visual = nullptr;
  Text* txtContent = nullptr;  // the same, when it is one
  float age = 0;
};

// Shows the numbers and words of a battle, each kind with a template of its own.
class TextShowupManager : public SingletonBind<TextShowupManager> {
 public:
  Optional<SceneObject> container;
  Optional<TextIngame> normalHitText, skillHitText, unitHitText, critHitText, oneShotText, burnHitText, evasionText,
      healingText, poisonText, freezeText, addChipText, rankUp, evaUp, headShotUp;

  void OnAwake() override;
  void ShowHitText(HitType type, const std::string& text, Vec2 position);
  void ShowHitText(HitType type, int amount, Vec2 position);
  void ShowEvasionText(Vec2 position);
  void ShowShieldText(Vec2 position);
  void ShowStunText(Vec2 position);
  void ShowImmuneText(Vec2 position);
  void ShowHealingText(const std::string& text, Vec2 position);
  void ShowAddChipText(const std::string& text, Vec2 position);
  void ShowRankUp(Vec2 position);
  void ShowHeadShot(Vec2 position);
  void ShowEvasionUp(Vec2 position);
  Vec2 GetPosition(Vec2 position);  // a little beside it, always above

 private:
  const Optional<TextIngame>& TextOf(HitType type) const;
  void Show(const Optional<TextIngame>& kind, const std::string& text, Vec2 position);
  void ShowAt(const Optional<TextIngame>& kind, const std::string& text, Vec2 position);
  void MakeRoom(Vec2 place);  // in the container
};

}  // namespace Vastel
