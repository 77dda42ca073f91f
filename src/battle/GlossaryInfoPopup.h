#pragma once
#include <vector>

#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

class BackgroundHitBox;
class CardData;
class EBase;
class TraySlotView;
class UBase;

// Tells about what the player tapped: a unit, an enemy, a boss, a crate or a tile.
class GlossaryInfoPopup : public Component {
 public:
  Ref<SceneObject> unitInfo, enemyInfo, terrainInfo, dummyInfo, eDummyInfo;  // its pages
  // Unit
  Ref<Image> avatarIcon, skillIcon, classIcon, factionIcon;
  Ref<Text> unitName, txtLevel, txtClass, txtFaction, skillName, skillDes;
  Ref<Text> unitHpValue, atkValue, maxHpValue, apValue, aspdValue, hitValue, evasionValue;
  std::vector<Ref<SceneObject>> stars;  // one for each rank
  // Enemy
  Ref<Image> imgEnemy;
  Ref<Text> txtEnemyName, txtEnemyAbilityDes;
  Ref<Text> txtEnemyHpValue, txtEnemyatkValue, txtEnemyApValue, txtEnemyAspdValue, txtEnemyHitValue,
      txtEnemyEvasionValue;
  Ref<SceneObject> enemyAbilityGroup, enemyNoAbilityGroup;
  std::vector<Ref<SceneObject>> enemyStars;
  // Tile, practice dummy, crate
  Ref<Image> imgTerrain, imgEDummy;
  Ref<Text> txtTerrainName, txtTerrainDes, txtDummyHp, txtEDummyName, txtEDummyDes;

  void Open(BackgroundHitBox* cell);
  void Open(TraySlotView* slot);
  void Close();

 private:
  void ShowPage(SceneObject* page, Vec2 at);
  void FillUnit(UBase* unit);
  void FillEnemy(EBase* enemy);
  void FillCrate(EBase* crate);
  bool FillTerrain(BackgroundHitBox* cell);
};

}  // namespace Vastel
