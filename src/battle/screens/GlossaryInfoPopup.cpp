/*
 * Fills one info board for whatever lies under the player's finger and places it beside that spot.
 * Open picks the matching Fill method, which first calls Describe to write the common parts and
 * clear the rest, then adds signs, skill and numbers where they apply. ShowAt comes last and keeps
 * the board within the camera's view. Nothing is kept between two openings except what Describe
 * overwrites.
 */
#include "battle/screens/GlossaryInfoPopup.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/recruit/TrayManager.h"
#include "cards/CardNames.h"
#include "combat/fighter/CharacterData.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "data/UnitSkillData.h"
#include "enemies/EAttack.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EBase.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/text/Language.h"
#include "framework/text/Translated.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/environment/TerrainData.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(GlossaryInfoPopup, Component, picture, skillIcon, classIcon, factionIcon, title, subtitle, skillName,
       description, numbers, hpValue, atkValue, apValue, aspdValue, hitValue, evasionValue, stars)

namespace {
constexpr float kGrow = 0.1f;  // seconds

std::string KindOf(EBase* enemy) {
  // A range of exactly 1 counts as melee, for bosses and common enemies alike.
  const bool melee = enemy->GetAttackRange() == 1;
  if (enemy->IsBoss)
    return melee ? Language::GetKey("uiglossary_melee_boss", "Melee Boss")
                 : Language::GetKey("uiglossary_ranged_boss", "Ranged Boss");
  return melee ? Language::GetKey("uiglossary_melee", "Melee Enemy")
               : Language::GetKey("uiglossary_ranged", "Ranged Enemy");
}
}  // namespace

void GlossaryInfoPopup::Open(BackgroundHitBox* cell) {
  if (!cell) return;
  // The order matters: a unit goes before an enemy, an enemy before the ground. A crate also
  // passes CanGetEnemy, so its dummy mark is tested before the general case. If there is no
  // terrain to tell about either, the board stays as it was.
  if (cell->CanGetUnit() && cell->GetU()) FillUnit(cell->GetU());
  else if (cell->CanGetEnemy() && cell->fighter->isDummy) FillCrate(cell->ForceGetE());
  else if (cell->CanGetEnemy()) FillEnemy(cell->ForceGetE());
  else if (!FillTerrain(cell)) return;
  // The cell offers its own anchor; one that lies lower than the cell makes the board hang below
  // it.
  const Vec2 place = cell->GetInfoBoardPos();
  ShowAt(place, place.y < cell->Place().y);
}

void GlossaryInfoPopup::Open(TraySlotView* slot) {
  if (!slot || !slot->target) return;
  FillUnit(slot->target);
  ShowAt(slot->GetInfoBoardPos(), /*lowered=*/false);
}

// It leaves in sight what it tells about: above the place, or below one that lies under it or too high up.
void GlossaryInfoPopup::ShowAt(Vec2 place, bool lowered) {
  constexpr Vec2 kHalf{3.6f, 3.2f};  // world units
  constexpr float kAway = kHalf.y + 0.75f;
  const Camera* camera = Camera::Main();
  const Vec2 seen = camera->object->Position();
  // How far the board's centre may move from the camera's. With a camera size of 10 and a 9:16
  // screen the view is 5.625 by 10 from its centre, which leaves 2.025 by 6.8. The view must be
  // larger than the board, as std::clamp needs a lower bound that doesn't exceed the upper.
  const Vec2 room = Vec2(camera->size * Screen::width / Screen::height, camera->size) - kHalf;
  // Example for that view centred at 0: a place at (4, 5) would put the board at 5 + 3.95 = 8.95,
  // above 6.8, so it goes below to 1.05. The clamp then moves x from 4 to 2.025.
  place.y += lowered || place.y + kAway > seen.y + room.y ? -kAway : kAway;
  object->SetPosition(
      {std::clamp(place.x, seen.x - room.x, seen.x + room.x), std::clamp(place.y, seen.y - room.y, seen.y + room.y)});
  object->SetActive(true);
  // A shrink begun by Close may still be running and would work against the growing.
  KillTweens(object);
  Scale(object, 1, kGrow).Real();
}

void GlossaryInfoPopup::Close() {
  if (!object->activeSelf()) return;
  KillTweens(object);
  // The object is switched off only after it has shrunk, since an inactive one would vanish at
  // once.
  Scale(object, 0, kGrow).Real().Then({object, [this] { object->SetActive(false); }});
}

// ---- What it says

void GlossaryInfoPopup::Describe(Sprite sprite, const std::string& name, const std::string& kind,
                                 const std::string& text) {
  picture->sprite = sprite;
  title->text = name;
  subtitle->text = kind;
  description->text = text;
  // Skill, signs, numbers and stars are cleared here, so a tile opened after a fighter shows none
  // of the fighter's. Callers must therefore add theirs after Describe.
  skillName->text.clear();
  for (Image* sign : {skillIcon, classIcon, factionIcon}) sign->object->SetActive(false);
  ShowNumbers(false);
  for (SceneObject* star : stars) star->SetActive(false);
}

void GlossaryInfoPopup::ShowNumbers(bool shown) {
  constexpr float kWith = 650, kWithout = 430;  // height of the board
  numbers->SetActive(shown);
  // The board is the parent of the numbers; its width stays and its height follows whether they
  // are shown.
  const Ref<Rect> board = numbers->parent()->Need<Rect>();
  board->SetSize({board->Size().x, shown ? kWith : kWithout});
}

void GlossaryInfoPopup::TellNumbers(CharacterBase* fighter, float attackSpeed) {
  ShowNumbers(true);
  const CharacterStats& stats = *fighter->statBase;
  hpValue->text = Fmt("{0}", fighter->statBase->GetMaxHp());
  atkValue->text = Fmt("{0}", fighter->GetDamage());
  apValue->text = Fmt("{0}", fighter->GetAp());
  aspdValue->text = Fmt("{0:0}", attackSpeed);
  hitValue->text = Fmt("{0:0}", stats.hit.Value());
  evasionValue->text = Fmt("{0:0}", stats.evasion.Value());
  // Rank counts from 0: rank 2 lights stars 0, 1 and 2. Stars beyond that are switched off.
  for (int i = 0; i < static_cast<int>(stars.size()); i++) stars[i]->SetActive(i <= fighter->Rank);
}

void GlossaryInfoPopup::FillUnit(UBase* unit) {
  // A dummy, or a unit without card data, gets only a name and its highest HP, as the rest is read
  // from the card.
  if (unit->isDummy || !unit->data) {
    Describe("dummy", Language::GetKey("uiglossary_dummy", "Training dummy"), "",
             Fmt(Language::GetKey("uiglossary_hp", "{0} HP"), unit->statBase->GetMaxHp()));
    return;
  }
  const CardData& card = *unit->data;
  const CardRarityData& signs = *ConstantRS::Instance()->Rarity;
  // The stored level counts from 0, so level 4 reads as "Lvl. 5".
  Describe(card.CardProfile, card.unitData->unitName,
           Fmt(Language::GetKey("uiglossary_unit", "Lvl. {0} · {1} · {2}"), card.level + 1, ClassName(card.Cclass()),
               FactionName(card.Faction())),
           unit->AbilityText());
  skillName->text = card.ability->AbilityName();
  for (Image* sign : {skillIcon, classIcon, factionIcon}) sign->object->SetActive(true);
  skillIcon->sprite = card.ability->abilityIcon;
  classIcon->sprite = signs.GetCClass(card.Cclass());
  factionIcon->sprite = signs.GetFaction(card.Faction());
  TellNumbers(unit, unit->statBase->aspd.Value());
  // Replaces the plain maximum that TellNumbers wrote: a unit shows its current HP too, such as
  // 80/120.
  hpValue->text = Fmt("{0}/{1}", unit->healthBase->currentHp, unit->statBase->GetMaxHp());
}

void GlossaryInfoPopup::FillEnemy(EBase* enemy) {
  // Generic because bosses and common enemies have different record types; both offer ability,
  // description and aspd under the same names.
  auto tell = [&](const auto& info, const std::string& name, Sprite icon, bool hasSkill) {
    const EAttackComponent* skill = enemy->Attack->specialAttack;
    // The ability on the attack component wins if it has a name; otherwise the one from the record
    // is told.
    const EnemyAbilityData& ability = skill && !skill->ability.abilityName.empty() ? skill->ability : info.ability;
    Describe(icon, Translated(name), KindOf(enemy),
             hasSkill ? ability.GetDes(enemy->GetSkillDesValue()) : Translated(info.description));
    if (hasSkill) skillName->text = Translated(ability.abilityName);
    TellNumbers(enemy, info.aspd);
  };
  const CharacterData& tables = *GameRS::Ins()->CharacterData;
  if (const auto* boss = dynamic_cast<const BBase*>(enemy)) {
    // A boss supplies its own record and is always described with a skill, while other enemies are
    // looked up by EId and asked whether they have one.
    const BossInfoData info = boss->Record();
    tell(info, info.bossName, info.icon, /*hasSkill=*/true);
  } else {
    const EnemyInfoData& info = tables.enemies->Get(enemy->EId);
    tell(info, info.enemyName, info.GetIcon(GameManager::Instance()->controller->Zone()), enemy->Attack->HasSkill());
  }
}

void GlossaryInfoPopup::FillCrate(EBase* crate) {
  Describe(GameRS::Ins()->CharacterData->coinDummy->GetIcon(crate->EId),
           Language::GetKey("uiglossary_crate", "Coin crate"), "",
           Language::GetKey("uiglossary_crate_des", "Contains coins"));
}

bool GlossaryInfoPopup::FillTerrain(BackgroundHitBox* cell) {
  // False tells Open that nothing was filled in, so it returns before showing the board.
  if (!cell->CanGetTerrain()) return false;
  const TerrainItemData* tile = EnviromentSystem::Instance()->Terrain->GetItem(cell->terrainType);
  if (tile) Describe(tile->GetIcon(GameManager::Instance()->controller->Zone()), tile->GetName(), "", tile->GetDes());
  return tile != nullptr;
}

}  // namespace Vastel
