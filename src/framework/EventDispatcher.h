#pragma once
#include <typeindex>
#include <unordered_map>

#include "engine/Callback.h"
#include "framework/Singleton.h"

namespace Vastel {

// Where parts of the game that do not know each other tell what happened:
//   EventDispatcher::Instance()->AddListener(EventKey::CoinChanged, {this, &CurrencyView::OnCoinChanged});
//   EventDispatcher::Instance()->Dispatch(EventKey::CoinChanged, change);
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
  void Dispatch(T eventParams) {
    DebugLog("Dispatch {0}", FullTypeName<T>());
    if (auto* listeners = Listeners<T>()) (*listeners)(eventParams);
  }

 private:
  template <class T>
  CallbackList<T>* Listeners() {
    auto found = paramsEventObserver_.find(typeid(T));
    return found == paramsEventObserver_.end() ? nullptr : static_cast<CallbackList<T>*>(found->second.get());
  }
  template <class... Args>
  static void DebugLog(std::string_view pattern, const Args&... args) {
    if (Logs::Settings::ObserverLogEnable) Logs::Log("[EventDispatcher] " + Fmt(pattern, args...), true);
  }

  std::unordered_map<int, CallbackList<int>> intEventObserver_;
  std::unordered_map<std::type_index, std::shared_ptr<void>> paramsEventObserver_;  // a CallbackList for each record
};

}  // namespace Vastel
