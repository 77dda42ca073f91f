/*
 * Keeps a list of listeners for each number and calls those of the dispatched one with a value.
 */
#include "framework/EventDispatcher.h"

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
  DebugLog("Dispatch {0} with {1}", key, value);
  // Looked up with find, since [] would add an empty list for a key that nobody listens to.
  auto listeners = intEventObserver_.find(key);
  if (listeners != intEventObserver_.end()) listeners->second(value);
}

}  // namespace Vastel
