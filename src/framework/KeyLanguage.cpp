/*
 * Builds language keys from enum values: the value is an index into a list of endings, and a fixed
 * beginning goes before the ending found there.
 */
#include "framework/KeyLanguage.h"

#include <array>

namespace Vastel {

namespace {

// A value past the list or at a null entry gives an empty string. A negative one turns into a huge
// size_t and fails the same test.
template <class E, size_t N>
std::string KeyOf(const char* beginning, const std::array<const char*, N>& names, E value) {
  auto i = static_cast<size_t>(value);
  return i < N && names[i] ? std::string(beginning) + names[i] : "";
}

}  // namespace

// The language files spell the last faction this way.
std::string KeyLanguage::GetKeyFaction(Faction faction) {
  // The order must follow the numbers of the enum: value 2 gives "uiunit_faction_raider".
  return KeyOf("uiunit_faction_",
               std::to_array({"modern", "future", "raider", "imperial", "steampunk", "cyberpunk", "highborn", "mutation",
                              "space", "seast"}),
               faction);
}

std::string KeyLanguage::GetKeyCClass(CClass cClass) {
  return KeyOf("uiunit_ablity_",
               std::to_array({"Striker", "Sniper", "Vanguard", "Ranger", "Stealth", "Medic", "Saboteur", "Stationary",
                              "Scout", "Energize", "Commander"}),
               cClass);
}

std::string KeyLanguage::GetKeyLangauge(Languages type) {
  // The nulls hold places 3 to 9, so that jp stays at 10 and ko at 11.
  constexpr const char* kNone = nullptr;
  return KeyOf("uilanguage_",
               std::to_array({"vn", "en", "fr", kNone, kNone, kNone, kNone, kNone, kNone, kNone, "jp", "ko"}), type);
}

}  // namespace Vastel
