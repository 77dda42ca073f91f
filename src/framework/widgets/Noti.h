#pragma once
#include <algorithm>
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

// A question about one kind of target.
template <class T>
class GameConditionOn : public GameCondition {
 public:
  bool CheckCondition(Entity* target) override {
    T* fitting = dynamic_cast<T*>(target);
    return fitting && CheckCondition(fitting);
  }
  virtual bool CheckCondition(T* target) = 0;
};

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

// One that speaks at one event.
class ARegisterNoti : public NotiRegister {
 public:
  int eventRegisters = 0;  // an event key; 0: none
  void WhenLoaded() override;
};

// One that passes on the records of one kind that are sent.
template <class T>
class NotiRegisterOn : public DataAsset {
 public:
  CallbackList<T> onUpdate;
  virtual void OnNotificationUpdated(T param) { onUpdate(param); }
  void WhenLoaded() override {
    EventDispatcher::Instance()->AddListener<T>({this, &NotiRegisterOn::OnNotificationUpdated});
  }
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

// A dot that shows while one of its conditions holds.
class NotiListener : public NotiDot {
 public:
  Optional<SceneObject> notificationGraphic;
  std::vector<Ref<NotiRegister>> registers;
  std::vector<Ref<GameCondition>> conditions;

  bool CheckConditions() override;
  void SetNotificationGraphicState(bool show) override;
  void WhenStarted() override;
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

// A dot whose conditions look at the record that was sent.
template <class T>
class NotiListenerOn : public Component {
 public:
  Optional<SceneObject> notificationGraphic;
  virtual std::vector<Ref<NotiRegisterOn<T>>> GetRegisters() = 0;
  virtual std::vector<Ref<GameConditionOn<T>>> GetConditions() = 0;
  virtual bool CheckConditions(T param) {
    return std::ranges::any_of(GetConditions(), [&](GameConditionOn<T>* c) { return c && c->CheckCondition(&param); });
  }

  void CheckToShow(T param) { SetNotificationGraphicState(CheckConditions(param)); }
  void SetNotificationGraphicState(bool show) {
    if (notificationGraphic) notificationGraphic->SetActive(show);
  }
  void WhenStarted() override {
    for (const auto& channel : GetRegisters())
      if (channel) channel->onUpdate.Add({this, &NotiListenerOn::CheckToShow});
  }
};

// Several dots of which at most one shows: the first whose condition holds.
class UINotiListeners : public Component {
 public:
  struct UINotiListener {
    Ref<ButtonBase> clickButton;
    Ref<SceneObject> noti;
    Ref<NotiRegister> notiRegister;
    Ref<GameCondition> condition;
  };
  std::vector<UINotiListener> uiNotiListner;
  size_t index = 0;  // of the entry that is looked at

  void CheckToShow();
  virtual bool CheckConditions();
  void SetNotiStatus(bool show);  // of that entry; all others go out
  void WhenEnabled() override { CheckToShow(); }
  void WhenStarted() override;
};

}  // namespace Vastel
