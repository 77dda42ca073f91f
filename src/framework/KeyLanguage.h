#pragma once
#include <string>

#include "framework/Language.h"

namespace Vastel {

enum class Faction;
enum class CClass;

// The keys of names that are looked up by their value. Empty when there is none.
struct KeyLanguage {
  static std::string GetKeyCClass(CClass cClass);
  static std::string GetKeyFaction(Faction faction);
  static std::string GetKeyLangauge(Languages type);
};

}  // namespace Vastel
