#pragma once

#include <optional>
#include <string>

#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Asks the server whether a name is free, and makes it the player's if it is.
class NameCheck : public Component {
 public:
  enum class Answer { Free, Taken, None };  // None has been told by a toast: no network, a failure, or silence

  static constexpr int kShortest = 2, kLongest = 15;

  static std::string Trimmed(std::string_view text);  // of white space in any script
  static int Length(std::string_view text);           // in UTF-16 units

  // `done` is called once, after half a second at the soonest. While one name is checked, no other is taken.
  void Submit(const std::string& name, Callback<Answer> done);
  void Cancel();  // without calling back
  void WhenDisabled() override { Cancel(); }

 private:
  void Post(const std::string& name);
  Routine AwaitAnswer(std::string name, Callback<Answer> done);

  int request_ = 0;  // counts them, so that a late reply can't answer for another name
  bool waiting_ = false;
  std::optional<Answer> answer_;
};

}  // namespace Vastel
