#pragma once
#include "framework/core/EventDispatcher.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Listens to one event for as long as its object says.
class EventListenerBase : public Component {
 public:
  void SetListener(int key, EventDispatcher::Listener action) {
    key_ = key;
    action_ = std::move(action);
    Listen(true);
  }

 protected:
  void Listen(bool on) {
    if (!action_) return;
    if (on) EventDispatcher::Instance()->AddListener(key_, action_);
    else EventDispatcher::Instance()->RemoveListener(key_, action_);
  }

 private:
  int key_ = 0;
  EventDispatcher::Listener action_;
};

// Until the object is destroyed.
class EventDestroyListener : public EventListenerBase {
 public:
  void WhenDestroyed() override { Listen(false); }
};

// While the object is active.
class EvenDisableListener : public EventListenerBase {
 public:
  void WhenEnabled() override { Listen(true); }
  void WhenDisabled() override { Listen(false); }
};

}  // namespace Vastel
