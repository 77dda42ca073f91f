#pragma once
#include <string>

#include "engine/draw/Visuals.h"
#include "framework/text/Language.h"

namespace Vastel {

// Shows the text beside it in the chosen language. The layout carries the English one.
class LabelLanguages : public Component {
 public:
  std::string key;
  Optional<Text> text;       // without one: the label on the same object
  bool setRickText = false;  // "(n)" in the text begins a new line
  bool ignore = false;       // something else writes this label

  const std::string& Key() const { return key; }
  // Shows the text again, with another key and with something behind it if they are given.
  virtual void SetText(std::string_view newKey = {}, std::string_view s = {});
  void Refresh() { SetText(); }
  void ForeText();  // the same, and writes it into the log

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  std::string authored_;  // the English text, while another language is shown
  bool translated_ = false;
};

}  // namespace Vastel
