#pragma once
#include <vector>

#include "engine/content/Content.h"
#include "framework/core/EventDispatcher.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// A command that content can name: "go to the shop".
class GameAction : public DataAsset {
 public:
  void Execute() { Execute(nullptr, {}); }
  void Execute(Entity* user) { Execute(user, {}); }
  virtual void Execute(Entity* user, Callback<> onCompleted) = 0;
};

// A command for a target, such as what a unit's passive skill does.
template <class T>
class GameActionOn : public DataAsset {
 public:
  void Execute(T* target) { Execute(target, {}); }
  virtual void Execute(T* target, Entity* user, Callback<> onCompleted) = 0;
  virtual void Execute(T* target, Callback<> onCompleted) = 0;
};

// A yes-or-no question about the player's data, asked by notification dots.
class GameCondition : public DataAsset {
 public:
  virtual bool CheckCondition(Entity* target) = 0;
};

// Makes a condition that layouts can name, in the .cpp of the feature that it asks. Needs Fields.h.
//   DOT_CONDITION(PiggyNotiCondition, GameRS::Ins()->Piggy->Notiable())
#define DOT_CONDITION(Class, ...)                                 \
  struct Class : GameCondition {                                  \
    bool CheckCondition(Entity*) override { return __VA_ARGS__; } \
  };                                                              \
  FIELDS(Class, GameCondition)

// A channel that tells dots to look again.
class NotiRegister : public DataAsset {
 public:
  CallbackList<> onUpdate;
  virtual void OnNotificationUpdated() { onUpdate(); }
};

// One that speaks at each of some game events.
class EventNotiRegister : public NotiRegister {
 public:
  std::vector<int> eventRegisters;  // event keys
  void WhenLoaded() override;
};

// The dot on a button. It looks again when it appears, when the button is clicked and when a register says so.
class NotiDot : public Component {
 public:
  Optional<ButtonBase> clickButton;

  void CheckToShow();
  virtual bool CheckConditions() = 0;
  virtual void SetNotificationGraphicState(bool show) = 0;
  void AssignClick();
  void UnassignClick();

  void WhenEnabled() override { CheckToShow(); }

 protected:
  void ListenTo(NotiRegister* channel);
};

// A dot for one condition, which may also listen to a game event itself.
class ANotiListener : public NotiDot {
 public:
  Optional<SceneObject> noti;
  Ref<NotiRegister> notiRegister;
  Ref<GameCondition> condition;
  int eventRegisters = 0;  // an event key; 0: none

  bool CheckConditions() override;
  void SetNotificationGraphicState(bool show) override;
  void WhenStarted() override;
};

}  // namespace Vastel
