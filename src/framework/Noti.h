#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/Content.h"
#include "framework/ButtonBase.h"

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

// A question that the room which owns the matter answers. As long as nobody does, the answer is no.
//   static const bool answered = NotiCondition::Answer("DailyMission", [] { return ...; });
class NotiCondition : public GameCondition {
 public:
  std::string about;
  static bool Answer(const std::string& about, std::function<bool()> answer);
  bool CheckCondition(Entity* target) override;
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

// The dot on a button: it shows while one of its conditions holds.
class NotiListener : public Component {
 public:
  Optional<ButtonBase> clickButton;  // a click on it looks again
  Optional<SceneObject> notificationGraphic;
  std::vector<Ref<NotiRegister>> registers;
  std::vector<Ref<GameCondition>> conditions;

  void CheckToShow();
  virtual bool CheckConditions();
  void SetNotificationGraphicState(bool show);

  void WhenEnabled() override { CheckToShow(); }
  void WhenStarted() override;
};

// The same for one condition, which may also listen to a game event itself.
class ANotiListener : public NotiListener {
 public:
  int eventRegisters = 0;  // an event key; 0: none
  void WhenStarted() override;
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

  void CheckToShow();
  void WhenEnabled() override { CheckToShow(); }
  void WhenStarted() override;
};

}  // namespace Vastel
