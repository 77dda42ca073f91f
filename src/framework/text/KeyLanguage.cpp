#include "framework/text/KeyLanguage.h"

#include <initializer_list>

namespace Vastel {

namespace {

template <class E>
std::string KeyAt(E value, std::initializer_list<const char*> keys) {
  auto i = static_cast<size_t>(value);
  return i < keys.size() ? keys.begin()[i] : "";
}

}  // namespace

std::string KeyLanguage::GetKeyCClass(CClass cClass) {
  return KeyAt(cClass,
               {keyLanguageClassStriker, keyLanguageClassSniper, keyLanguageClassVanguard, keyLanguageClassRanger,
                keyLanguageClassStealth, keyLanguageClassMedic, keyLanguageClassSaboteur, keyLanguageClassStationary,
                keyLanguageClassScout, keyLanguageClassEnergize, keyLanguageClassCommander});
}

std::string KeyLanguage::GetKeyFaction(Faction faction) {
  return KeyAt(faction, {keyLanguageFactionModern, keyLanguageFactionFuture, keyLanguageFactionRaider,
                         keyLanguageFactionImperial, keyLanguageFactionSteampunk, keyLanguageFactionCyberpunk,
                         keyLanguageFactionHighborn, keyLanguageFactionMutation, keyLanguageFactionSpace,
                         keyLanguageFactionBeast});
}

std::string KeyLanguage::GetKeyLangauge(Languages type) {
  switch (type) {
    case Languages::vn: return KeyLangaugeVietNam;
    case Languages::en: return KeyLangaugeEnglish;
    case Languages::fr: return KeyLangaugeFrance;
    case Languages::Ja: return KeyLangaugeJapan;
    case Languages::Ko: return KeyLangaugeKorean;
    default: return "";
  }
}

std::string KeyLanguage::GetFormatMonth(Languages type) {
  switch (type) {
    case Languages::en: return CultureInfoEn;
    case Languages::Ja: return CultureInfoJP;
    case Languages::Ko: return CultureInfoKR;
    default: return "";
  }
}

}  // namespace Vastel
