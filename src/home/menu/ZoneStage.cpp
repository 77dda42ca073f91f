#include "home/menu/ZoneStage.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/zones/ZoneData.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ZoneStage, ZonePicture, head, firstZone, heroes)

// Short phones see all of it, smaller, above the play button.
void ZoneStage::WhenCreated() {
  constexpr float kTall = 2400, kFoot = 680;  // design px: its height, and what the button covers
  const float scale = std::min((Screen::DesignHeight() - kFoot) / (kTall - kFoot), 1.0f);
  object->local.scale = {scale, scale};
  object->local.position.y += kFoot * (1 - scale);
}

void ZoneStage::Show(const ZoneData& zone) {
  ZonePicture::Show(zone);
  head->color = dots->color;
  if (firstZone) firstZone->SetActive(zone.zoneIndex == 1);
  const auto& team = GameRS::Ins()->Cards->CardUsable();
  for (size_t i = 0; i < heroes.size(); i++) {
    CardData* card = i < team.size() ? team[(i + zone.zoneIndex - 1) % team.size()].get() : nullptr;
    heroes[i]->object->SetActive(card != nullptr);
    if (card) heroes[i]->sprite = card->CardIcon;
  }
}

}  // namespace Vastel
