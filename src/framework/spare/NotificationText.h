#pragma once
#include <string>

#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

enum class NoticeType { Error, Info };

// A plainer notice for scenes that carry one: a coloured line that rises and fades.
class NotificationText : public Component {
 public:
  Ref<Text> text;
  Color errorColor, infoColor;
  static Ref<NotificationText> Instance;
  NotificationText* Show(const std::string& title, NoticeType type, bool log = false);
  void SetColor(Color color) { text->color = color; }
  void Hide();
  void WhenCreated() override;

 private:
  Vec2 place_;
  Tween rise_, fade_;
};

}  // namespace Vastel
