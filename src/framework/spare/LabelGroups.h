#pragma once
#include "framework/text/LabelLanguages.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Shows a whole group of labels in the chosen language. One whose key it lacks stays English.
class LanguageElement : public Component {
 public:
  struct Item {
    std::string Key;
    Ref<Text> Label;
    std::string authored;  // its English text
  };
  std::vector<Item> Elements;
  void WhenCreated() override;
  void WhenEnabled() override { Refresh(); }

 private:
  void Refresh();
};

// Labels that a screen refreshes together.
class LanguageContainer : public Component {
 public:
  std::vector<Ref<LabelLanguages>> languages;
  void LoadAllLabel();
};

}  // namespace Vastel
