#pragma once
#include <string_view>
#include <utility>

#include "engine/core/Math.h"

namespace engine {

// The inks that every screen is painted with. Content names them in small letters: "gold", with alpha "ink/d6".
struct Palette {
  static constexpr Color Ink = Color::Hex(0x1b1446);     // panels, text on light
  static constexpr Color Night = Color::Hex(0x2e2469);   // ground of menus
  static constexpr Color Paper = Color::Hex(0xfff4e0);   // text on dark
  static constexpr Color Gold = Color::Hex(0xffc93c);    // the one main action
  static constexpr Color Amber = Color::Hex(0xe39b1c);   // its price end
  static constexpr Color Hot = Color::Hex(0xff5130);     // foes, dots, a price too high on dark
  static constexpr Color Blood = Color::Hex(0x7d0019);   // a price too high on light
  static constexpr Color Violet = Color::Hex(0x5a44c0);  // second buttons
  static constexpr Color Lilac = Color::Hex(0x8777d3);   // used-up rows
  static constexpr Color Haze = Color::Hex(0xb9aee8);    // quiet text on Ink
  static constexpr Color Slot = Color::Hex(0x7262c8);
  static constexpr Color Sky = Color::Hex(0x46d9ff);   // mana, crystals
  static constexpr Color Lime = Color::Hex(0x9cf04a);  // health, progress

  static constexpr std::pair<std::string_view, Color> kByName[] = {
      {"ink", Ink},   {"night", Night}, {"paper", Paper},   {"gold", Gold},   {"amber", Amber},
      {"hot", Hot},   {"blood", Blood}, {"violet", Violet}, {"lilac", Lilac}, {"haze", Haze},
      {"slot", Slot}, {"sky", Sky},     {"lime", Lime}};
};

}  // namespace engine
