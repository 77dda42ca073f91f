/*
 * Fills two panels of the tactic offer: the team units that the selected tactic helps, and the
 * tactics already held. ShowTeam binds each slot to a team card and leaves it faint; UpdateUI runs
 * ShowTeam again and then lets each bound slot brighten if the tactic helps it. The held row is
 * read afresh from TacticSystem at each reload, so it has to be reloaded after a pick.
 */
#include "tactics/offer/TacticAffectedUnit.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "cards/techcore/TechCoreSystem.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/text/Translated.h"
#include "framework/widgets/ButtonBase.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

FIELDS(TacticAffectedUnitItem, Component, unitIcon, classIcon, txtCost)
FIELDS(TacticAffectedUnit, Component, items, itemGroup, textGroup, textValue)
FIELDS(TacticChosen, Component, items, group, btnLock, lockInfo)

// ---- Whom it helps

void TacticAffectedUnitItem::Init(CardData* card) {
  card_ = card;
  object->SetActive(card != nullptr);
  // Every bind starts faint, so the highlight of the tactic selected before can't linger.
  Need<CanvasGroup>()->alpha = kFaint;
  if (!card) return;
  unitIcon->sprite = card->unitData->IconIg;
  unitIcon->baseColor = ConstantRS::Instance()->Rarity->GetFactionInfo(card->Faction()).color;
  classIcon->sprite = ConstantRS::Instance()->Rarity->GetCClass(card->unitData->cclass);
  txtCost->text = std::to_string(card->price);
}

void TacticAffectedUnitItem::UpdateUI(const TacticItemData& tactic) {
  if (card_) Need<CanvasGroup>()->alpha = Helps(tactic) ? 1 : kFaint;
}

bool TacticAffectedUnitItem::Helps(const TacticItemData& tactic) const {
  constexpr int kLowRarity = 11, kMelee = 17, kRanged = 18;  // tactics that ask for more than a faction
  const bool melee = card_->unitData->atkRange == 1;
  // Three ids are judged by rarity or attack range and ignore the faction: id 17 helps any unit
  // with atkRange 1. Other tactics go by faction, where None means everyone.
  switch (tactic.Id) {
    case kLowRarity: return card_->rarity <= CardRarity::R;
    case kMelee: return melee;
    case kRanged: return !melee;
    default: return tactic.faction == Faction::None || tactic.faction == card_->Faction();
  }
}

void TacticAffectedUnit::ShowTeam() {
  object->SetActive(true);
  itemGroup->SetActive(true);
  textGroup->SetActive(false);
  const auto team = GameManager::Instance()->controller->Team();
  // Slots beyond the team get null and hide: with 3 units and 5 slots, slots 3 and 4 disappear.
  for (size_t i = 0; i < items.size(); i++) items[i]->Init(i < team.size() ? team[i].get() : nullptr);
}

void TacticAffectedUnit::UpdateUI(const TacticItemData& tactic) {
  // Has to come first, because it switches on the panel and the unit row, which the lines below
  // then set by EffectOn.
  ShowTeam();
  object->SetActive(tactic.EffectOn != EffectOnType::NoDisplay);
  itemGroup->SetActive(tactic.EffectOn == EffectOnType::Normal);
  textGroup->SetActive(tactic.EffectOn == EffectOnType::Text);
  textValue->text = Translated(tactic.EffectOnValue);
  for (const auto& item : items) item->UpdateUI(tactic);
}

// ---- What is held

void TacticChosen::WhenCreated() { btnLock->AddEvent({this, &TacticChosen::OpenLockGroup}); }

void TacticChosen::UpdateUI() {
  group->alpha = 0;
  Change(group, &group->alpha, 1, 0.3f);
  ReloadUI();
}

void TacticChosen::ReloadUI() {
  const auto& held = TacticSystem::Instance()->tacticUsing;
  for (size_t i = 0; i < items.size(); i++) {
    items[i]->object->SetActive(i < held.size());
    if (i < held.size()) items[i]->sprite = held[i]->Icon;
  }
  lockInfo->SetActive(false);
  btnLock->object->SetActive(TechCoreSystem::Instance()->bonusTacticCount == 0);
}

void TacticChosen::OpenLockGroup() { lockInfo->SetActive(!lockInfo->activeSelf()); }

}  // namespace Vastel
