/*
 * Finds labels that stay English when the language changes while the game is running. It reads the
 * screens in English, again after switching to Korean, and a third time after a restart in Korean,
 * which serves as the measure. Labels are gathered as sets of path and text, so the three readings
 * can be compared entry by entry.
 */
#include <set>

#include "Tour.h"
#include "engine/draw/Painter.h"
#include "framework/frames/HudRoots.h"
#include "home/menu/HomePanel.h"

namespace Vastel {

class LanguageTour : public Tour {
 protected:
  using Labels = std::set<std::string>;
  LanguageTour() : Tour("language_") {}

  void Read(Labels& labels) {
    // More than two Latin letters are required, which passes over numbers and short marks such as
    // x2. The bytes are taken as unsigned because isalpha is undefined for negative values. The
    // path keeps equal texts in different places apart.
    for (const Shown& shown : WhatIsShown())
      if (const auto* text = dynamic_cast<Text*>(shown.visual);
          text && std::ranges::count_if(text->text, [](unsigned char c) { return std::isalpha(c); }) > 2)
        labels.insert(Fmt("{0} \"{1}\"", text->object->Path(), text->text));
  }

  // The labels in Latin letters on the home screen, its tabs and all that its menu opens.
  Labels ReadEverything() {
    Labels labels;
    Read(labels);
    for (const char* tab : {"tabShop", "tabCards", "tabCore", "tabUnits", "tabHome"}) {
      Tap(tab);
      Read(labels);
      PopupHUD::Instance()->HideAll();
    }
    std::vector<MenuButton*> buttons;
    HomePanel::Current()->object->CollectInChildren(buttons);
    for (const MenuButton* button : buttons) {
      // The result is ignored on purpose: a button that cannot be tapped at the moment simply adds
      // nothing new.
      game->Tap(button->object->name.str());
      game->Play(0.7f);
      Read(labels);
      PopupHUD::Instance()->HideAll();
      game->Play(0.2f);
    }
    return labels;
  }

  void Choose(const std::string& language) {
    for (const char* button : {"settingButton", "languageButton", language.c_str()}) Tap(button);
    Look("choice_" + language);
    Tap("btnClose");
    Tap("btnClose");
  }
};

TEST_P(LanguageTour, ScreensThatWereOpenBeforeFollowAChange) {
  ReachHome();
  GameRS::Ins()->Conqueror->UZ = 5;
  Choose("en");
  const Labels english = ReadEverything();
  Choose("Ko");
  const Labels changed = ReadEverything();

  StartGame();
  ReachHome();
  EXPECT_EQ(LanguageSystem::Instance()->Type, Languages::Ko);
  const Labels korean = ReadEverything();
  // Guards the comparison below, which would mean little if the restart had come up in English: of
  // 200 English labels, at most 99 may remain.
  EXPECT_LT(korean.size(), english.size() / 2);
  // A label found after the restart as well is accepted as untranslated. The fault is one that was
  // there in English, survived the change and is gone after a restart.
  for (const std::string& label : changed)
    EXPECT_TRUE(korean.contains(label) || !english.contains(label)) << label << " stays English";
}

// One screen height is enough here, so the suite is instantiated directly with 2400.
INSTANTIATE_TEST_SUITE_P(Screens, LanguageTour, testing::Values(2400), testing::PrintToStringParamName());

}  // namespace Vastel
