/*
 * Colours the layers of a zone's landscape from the zone's night, moon and day colours. Only the
 * landmark is a sprite of its own.
 */
#include "modes/prepare/ZonePicture.h"

#include "data/zones/ZoneData.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ZonePicture, Component, sky, dots, sun, land, hillBack, hillFront)

namespace {

// The same hue with its brightest channel at `top`.
Color Lit(Color color, float top) {
  // The floor of 0.01 keeps black from dividing by zero.
  float k = top / std::max({color.r, color.g, color.b, 0.01f});
  return {color.r * k, color.g * k, color.b * k, 1};
}

}  // namespace

void ZonePicture::Show(const ZoneData& zone) {
  constexpr float kSkyBrightness = 2.2f, kBrightestSky = 240 / 255.0f;
  float brightest = std::max({zone.night.r, zone.night.g, zone.night.b});
  // A brightest channel of 0.2 rises to 0.44, while 0.5 would give 1.1 and is capped at about
  // 0.94.
  sky->color = Lit(zone.night, std::min(brightest * kSkyBrightness, kBrightestSky));
  dots->color = Lerp(sky->color, Palette::Ink, 0.25f);
  sun->color = Lerp(Lit(zone.moon, 1), Color::Hex(0xffd0c0), 0.5f);
  land->sprite = zone.zoneIcon;
  hillBack->color = Lerp(zone.day, Color::Hex(0x106070), 0.4f);
  hillFront->color = zone.day;
}

}  // namespace Vastel
