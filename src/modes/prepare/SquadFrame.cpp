/*
 * Shows the player's teams by tab and makes the opened one the battle team if it is full. A tapped
 * tab runs OpenTeam and then tells the owner through onOpened. Other callers of OpenTeam have to
 * refresh what depends on the team themselves.
 */
#include "modes/prepare/SquadFrame.h"

#include "cards/screen/TeamViews.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(PrepareCardItem, Component, cardLevel, unitIcon, unitFrame, light)
FIELDS(SquadFrame, Component, cards, teams)

void PrepareCardItem::UpdateUI() {
  // An empty slot hides its card, and nothing below may then read the model.
  object->SetActive(static_cast<bool>(Model));
  if (!Model) return;
  const CardRarityData& looks = *ConstantRS::Instance()->Rarity;
  cardLevel->text = std::to_string(Model->price);
  unitIcon->sprite = Model->unitData->IconIg;
  unitFrame->color = looks.GetColor(Model->rarity);
  light->color = looks.GetFactionInfo(Model->Faction()).color;
}

void SquadFrame::WhenCreated() {
  teams->onChosen = {this, [this](int team) {
                       OpenTeam(team);
                       // Comes after OpenTeam, so the listener already finds the new team.
                       onOpened();
                     }};
}

void SquadFrame::UpdateUI() { OpenTeam(GameRS::Ins()->Cards->equipTeam); }

void SquadFrame::OpenTeam(int index) {
  CardCollectionData* collection = GameRS::Ins()->Cards;
  collection->SetCurrentTeam(index);
  // A team with gaps is still shown as the current one, but the battle team stays as it was.
  if (collection->EnoughCard()) collection->SetEquipTeam(index);
  else Toast(Language::GetKey("noti_pleaseequipfullthecards", "Please equip full the cards!"));
  teams->Show(index);
  for (size_t i = 0; i < cards.size(); i++) cards[i]->Initialize(collection->CardUsable().at(i), {});
  teams->powerValue->text = std::to_string(collection->GetPower());  // of the team that goes
}

}  // namespace Vastel
