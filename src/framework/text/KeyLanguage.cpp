/*
 * Turns enum values into the keys of their texts, and languages also into locale names. Classes
 * and factions use the value as an index into a list, languages go through a switch. A value
 * without an entry gives an empty string in all four.
 */
#include "framework/text/KeyLanguage.h"

#include <initializer_list>

namespace Vastel {

namespace {

template <class E>
std::string KeyAt(E value, std::initializer_list<const char*> keys) {
  // A negative value becomes a huge size_t, so the one bound check below catches it too.
  auto i = static_cast<size_t>(value);
  return i < keys.size() ? keys.begin()[i] : "";
}

}  // namespace

std::string KeyLanguage::GetKeyCClass(CClass cClass) {
  // The position is the value: 2 picks the third key. A change to the order of CClass needs the
  // same change here.
  return KeyAt(cClass,
               {"uiunit_ablity_Striker", "uiunit_ablity_Sniper", "uiunit_ablity_Vanguard", "uiunit_ablity_Ranger",
                "uiunit_ablity_Stealth", "uiunit_ablity_Medic", "uiunit_ablity_Saboteur", "uiunit_ablity_Stationary",
                "uiunit_ablity_Scout", "uiunit_ablity_Energize", "uiunit_ablity_Commander"});
}

// The language files spell the last one this way.
std::string KeyLanguage::GetKeyFaction(Faction faction) {
  return KeyAt(faction,
               {"uiunit_faction_modern", "uiunit_faction_future", "uiunit_faction_raider", "uiunit_faction_imperial",
                "uiunit_faction_steampunk", "uiunit_faction_cyberpunk", "uiunit_faction_highborn",
                "uiunit_faction_mutation", "uiunit_faction_space", "uiunit_faction_seast"});
}

std::string KeyLanguage::GetKeyLangauge(Languages type) {
  switch (type) {
    case Languages::vn: return "uilanguage_vn";
    case Languages::en: return "uilanguage_en";
    case Languages::fr: return "uilanguage_fr";
    // The key ends in jp although the value is Ja, so it can't be built from the enum's name.
    case Languages::Ja: return "uilanguage_jp";
    case Languages::Ko: return "uilanguage_ko";
    default: return "";
  }
}

std::string KeyLanguage::GetFormatMonth(Languages type) {
  switch (type) {
    case Languages::en: return "en-US";
    case Languages::Ja: return "ja-JP";
    case Languages::Ko: return "ko-KR";
    default: return "";
  }
}

}  // namespace Vastel
