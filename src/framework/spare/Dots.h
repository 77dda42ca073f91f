#pragma once
#include <algorithm>

#include "framework/widgets/Noti.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A channel that speaks at one game event.
class ARegisterNoti : public NotiRegister {
 public:
  int eventRegisters = 0;  // an event key; 0: none
  void WhenLoaded() override;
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

// A channel that passes on the records of one kind that are sent.
template <class T>
class NotiRegisterOn : public DataAsset {
 public:
  CallbackList<T> onUpdate;
  virtual void OnNotificationUpdated(T param) { onUpdate(param); }
  void WhenLoaded() override {
    EventDispatcher::Instance()->AddListener<T>({this, &NotiRegisterOn::OnNotificationUpdated});
  }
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

}  // namespace Vastel
