/*
 * Keeps one list of listeners for each number. Only AddListener creates a list; removing and
 * dispatching look the key up with find, so a key nobody has listened to leaves no empty entry
 * behind.
 */
#include "framework/core/EventDispatcher.h"

namespace Vastel {

void EventDispatcher::AddListener(int key, Listener eventCallback) {
  DebugLog("Register Key: {0}", key);
  intEventObserver_[key].AddOnce(std::move(eventCallback));
}

void EventDispatcher::RemoveListener(int key, const Listener& eventCallback) {
  DebugLog("UnRegister Key: {0}", key);
  auto listeners = intEventObserver_.find(key);
  if (listeners != intEventObserver_.end()) listeners->second.Remove(eventCallback);
}

void EventDispatcher::Dispatch(int key, int value) {
  auto listeners = intEventObserver_.find(key);
  Call(listeners == intEventObserver_.end() ? nullptr : &listeners->second, key, value, value);
}

}  // namespace Vastel
