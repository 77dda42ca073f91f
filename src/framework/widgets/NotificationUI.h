#pragma once
#include <string>

#include "framework/core/EventKey.h"
#include "framework/core/Singleton.h"
#include "framework/frames/TweenFrame.h"
#include "framework/widgets/LockbarNotify.h"
#include "framework/widgets/Noti.h"

namespace Vastel {

// Lies over every scene: one-line notices, icons that fly to where a reward went, and the change of the team's power.
class NotificationUI : public SingletonBindAlive<NotificationUI> {
 public:
  Ref<LockbarNotify> toast;
  Ref<SceneObject> power;  // the panel that counts the team's power
  Ref<Text> txtPower;
  Ref<CanvasGroup> cgPower;
  Color colorPower1, colorPower2;  // of a rise and of a fall
  Ref<SceneObject> itemUi;         // template of a flying icon

  NotificationUI* SetContent(const std::string& text, float timeMove, bool showWithIcon = false,
                             const std::string& iconContent = "");
  NotificationUI* SetOriginPos(Vec2 position = {}) { return this; }  // notices always start from the same place
  NotificationUI* SetOriginPos(float x, float y) { return this; }
  NotificationUI* Show();
  // Lets icons of an item fly to a widget, one after the other.
  void CollectItemInUI(SceneObject* target, int itemId, int quantity);

  void WhenStarted() override;

 private:
  void ShowPowerChange(EventKey::EventChangePower change);
  Routine CountPower(float from, float to);
  void WritePower(float value);
  void Launch(SceneObject* target, int itemId);
  bool onAnimationPower_ = false;
};

// A one-line notice that comes and goes by itself.
void Toast(const std::string& text);

// One flying icon.
class NotiItem : public Component {
 public:
  Ref<Image> imageIcon;
  void AnimationItem(SceneObject* target, int id);

 private:
  Routine Fly(LifeRef<SceneObject> target);
  bool flying_ = false;
};

// Says that something can be had in the shop.
class NotifyPopup : public TweenFrame {
 public:
  Ref<ButtonBase> goShop;
  Ref<GameAction> action;
  void AddEvent() override;
};

}  // namespace Vastel
