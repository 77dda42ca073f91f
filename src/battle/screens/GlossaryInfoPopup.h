#pragma once
#include <string>
#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class BackgroundHitBox;
class CharacterBase;
class EBase;
class TraySlotView;
class UBase;

// Tells about what the player tapped: a unit, an enemy, a boss, a crate or a tile. All have a picture, a name and a
// description; fighters also their numbers.
class GlossaryInfoPopup : public Component {
 public:
  Ref<Image> picture, skillIcon, classIcon, factionIcon;
  Ref<Text> title, subtitle, skillName, description;
  Ref<SceneObject> numbers;
  Ref<Text> hpValue, atkValue, apValue, aspdValue, hitValue, evasionValue;
  std::vector<Ref<SceneObject>> stars;  // one more than the fighter's rank, as on the board

  void Open(BackgroundHitBox* cell);
  void Open(TraySlotView* slot);
  void Close();

 private:
  void ShowAt(Vec2 place, bool lowered);
  void Describe(Sprite sprite, const std::string& name, const std::string& kind, const std::string& text);
  void ShowNumbers(bool shown);
  void TellNumbers(CharacterBase* fighter, float attackSpeed);
  void FillUnit(UBase* unit);
  void FillEnemy(EBase* enemy);
  void FillCrate(EBase* crate);
  bool FillTerrain(BackgroundHitBox* cell);
};

}  // namespace Vastel
