/*
 * Looks up faction and class names by language key, with the enumerator's own name as the fallback
 * text.
 */
#include "cards/CardNames.h"

#include "engine/content/Fields.h"
#include "framework/text/KeyLanguage.h"

namespace Vastel {

std::string FactionName(Faction faction) {
  return Language::GetKey(KeyLanguage::GetKeyFaction(faction), std::string(EnumName(faction)));
}

std::string ClassName(CClass cclass) {
  return Language::GetKey(KeyLanguage::GetKeyCClass(cclass), std::string(EnumName(cclass)));
}

}  // namespace Vastel
