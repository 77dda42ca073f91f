#include "home/menu/ZoneStage.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "modes/ZoneData.h"

namespace Vastel {

FIELDS(ZoneStage, Component, sky, head, dots, sun, land, hillBack, hillFront, firstZone, heroes)

namespace {

// The same hue with its brightest channel at `top`.
Color Lit(Color color, float top) {
  float k = top / std::max({color.r, color.g, color.b, 0.01f});
  return {color.r * k, color.g * k, color.b * k, 1};
}

}  // namespace

// Short phones see all of it, smaller, above the play button.
void ZoneStage::WhenCreated() {
  constexpr float kTall = 2400, kFoot = 680;  // design px: its height, and what the button covers
  const float scale = std::min((Screen::DesignHeight() - kFoot) / (kTall - kFoot), 1.0f);
  object->local.scale = {scale, scale};
  object->local.position.y += kFoot * (1 - scale);
}

void ZoneStage::Show(const ZoneData& zone) {
  constexpr float kSkyBrightness = 2.2f, kBrightestSky = 240 / 255.0f;
  const Color ink = Palette::Ink;
  float brightest = std::max({zone.night.r, zone.night.g, zone.night.b});
  sky->color = Lit(zone.night, std::min(brightest * kSkyBrightness, kBrightestSky));
  head->color = dots->color = Lerp(sky->color, ink, 0.25f);
  sun->color = Lerp(Lit(zone.moon, 1), Color::Hex(0xffd0c0), 0.5f);
  land->sprite = zone.zoneIcon;
  hillBack->color = Lerp(zone.day, Color::Hex(0x106070), 0.4f);
  hillFront->color = zone.day;
  if (firstZone) firstZone->SetActive(zone.zoneIndex == 1);
  const auto& team = GameRS::Ins()->Cards->CardUsable();
  for (size_t i = 0; i < heroes.size(); i++) {
    CardData* card = i < team.size() ? team[(i + zone.zoneIndex - 1) % team.size()].get() : nullptr;
    heroes[i]->object->SetActive(card != nullptr);
    if (card) heroes[i]->sprite = card->CardIcon;
  }
}

}  // namespace Vastel
