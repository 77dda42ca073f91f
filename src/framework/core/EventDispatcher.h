#pragma once
#include <typeindex>
#include <unordered_map>

#include "engine/core/Callback.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// Where parts of the game that do not know each other tell what happened:
//   EventDispatcher::Instance()->AddListener(EventKey::CoinChanged, {this, &CurrencyView::OnCoinChanged});
//   Dispatch(EventKey::CoinChanged, change);
// A listener takes the number that is sent along, or nothing. Adding the same one twice keeps it once.
class EventDispatcher : public Singleton<EventDispatcher> {
 public:
  using Listener = Callback<int>;
  void AddListener(int key, Listener eventCallback);
  void RemoveListener(int key, const Listener& eventCallback);
  void Dispatch(int key, int value = 0);  // 0: nothing is sent along

  // The same for a record that is sent without a key:
  //   AddListener<EventKey::EventChangePower>({this, &NotificationUI::OnChangePower})
  template <class T>
  void AddListener(std::type_identity_t<Callback<T>> eventCallback) {
    DebugLog("Register Key: {0}", FullTypeName<T>());
    auto& listeners = paramsEventObserver_[typeid(T)];
    if (!listeners) listeners = std::make_shared<CallbackList<T>>();
    static_cast<CallbackList<T>*>(listeners.get())->AddOnce(std::move(eventCallback));
  }
  template <class T>
  void RemoveListener(const std::type_identity_t<Callback<T>>& eventCallback) {
    DebugLog("UnRegister Key: {0}", FullTypeName<T>());
    if (auto* listeners = Listeners<T>()) listeners->Remove(eventCallback);
  }
  template <class T>
  requires std::is_class_v<T>
  void Dispatch(T eventParams) { Call(Listeners<T>(), FullTypeName<T>(), FullTypeName<T>(), eventParams); }

 private:
  template <class T>
  CallbackList<T>* Listeners() {
    auto found = paramsEventObserver_.find(typeid(T));
    return found == paramsEventObserver_.end() ? nullptr : static_cast<CallbackList<T>*>(found->second.get());
  }
  // `what` says in the log what is sent.
  template <class Key, class What, class T>
  static void Call(CallbackList<T>* listeners, Key key, What what, const T& value) {
    if (!listeners) return DebugLog("No dispatch to send: (key:{0}, action:{1})", key, what);
    if (Logs::Settings::ObserverLogEnable)
      DebugLog("Dispatch total_events={1}, key={0}, action=[{2}])", key, listeners->Count(), what);
    (*listeners)(value);
  }
  template <class Key, class... Args>
  static void DebugLog(std::string_view pattern, Key key, Args... args) {
    if (Logs::Settings::ObserverLogEnable)
      Logs::Log(Fmt("[EventDispatcher][{0}] ", key) + Fmt(pattern, key, args...), /*forceLog=*/true);
  }

  std::unordered_map<int, CallbackList<int>> intEventObserver_;
  std::unordered_map<std::type_index, std::shared_ptr<void>> paramsEventObserver_;  // a CallbackList for each record
};

inline void Dispatch(int key, int value = 0) { EventDispatcher::Instance()->Dispatch(key, value); }

}  // namespace Vastel
