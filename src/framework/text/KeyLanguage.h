#pragma once
#include <string>

#include "framework/text/Language.h"

namespace Vastel {

enum class Faction;
enum class CClass;

// The keys of texts that are chosen by a value. Any other key stands beside its English text; those of notices that
// several screens show are in Constant.
struct KeyLanguage {
  // By value; empty when there is none.
  static std::string GetKeyCClass(CClass cClass);
  static std::string GetKeyFaction(Faction faction);
  static std::string GetKeyLangauge(Languages type);
  static std::string GetFormatMonth(Languages type);
};

}  // namespace Vastel
