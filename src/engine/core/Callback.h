#pragma once
#include <atomic>
#include <concepts>
#include <cstring>
#include <memory>
#include <vector>

#include "engine/core/Entity.h"

namespace engine {

void ReportFailure(const char* where, const Entity* entity);  // logs the exception being handled
uint64_t NewIdentity();

// Something to call later. Two callbacks are equal when they name the same receiver and method, or are copies of one
// lambda. A callback with an owner is skipped once that owner is gone.
//   Callback<>(this, &QuitPopup::OnYes)     a method
//   Callback<int>(this, [..](int n) {..})   a lambda that is dropped with its owner
//   Callback<>([..] {..})                   a lambda that lives on its own
template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class T, class C, class R>
  requires std::derived_from<T, C> Callback(T* receiver, R (C::*method)(Args...)) : owner_(receiver), hasOwner_(true) {
    StoreMethod<C>(receiver, method);
  }
  // A method that takes nothing can be called wherever something is passed.
  template <class T, class C, class R>
  requires(std::derived_from<T, C> && sizeof...(Args) > 0) Callback(T* receiver, R (C::*method)())
      : owner_(receiver), hasOwner_(true) {
    StoreMethod<C>(receiver, method);
  }
  template <class F>
  requires(std::invocable<F&, Args...> && !std::same_as<std::remove_cvref_t<F>, Callback>) Callback(F function) {
    StoreFunction(std::move(function));
  }
  template <class T, class F>
  requires(std::derived_from<T, Entity>&& std::invocable<F&, Args...>) Callback(T* owner, F function)
      : owner_(owner), hasOwner_(true) {
    StoreFunction(std::move(function));
  }

  explicit operator bool() const { return call_ && (!hasOwner_ || owner_); }
  // Runs it when there is still something to run. Failures go to the caller.
  void operator()(Args... args) const {
    if (!*this) return;
    Callback keep = *this;  // the call may clear the slot that holds it
    keep.call_(keep.heap_ ? keep.heap_.get() : keep.data_, args...);
  }
  // The same, but a failure is logged and ends only this call.
  void Try(const char* where, Args... args) const {
    Ref<Entity> owner = owner_;  // the call may move the list that holds it
    try {
      (*this)(args...);
    } catch (...) {
      ReportFailure(where, owner.get());
    }
  }
  bool operator==(const Callback& o) const {
    if (identity_ || o.identity_) return identity_ == o.identity_;
    return call_ == o.call_ && std::memcmp(data_, o.data_, sizeof data_) == 0;
  }
  bool operator==(std::nullptr_t) const { return !*this; }
  Entity* Owner() const { return owner_; }

 private:
  using Call = void (*)(void*, Args...);
  static constexpr size_t kInline = 40;  // bytes of captures that need no allocation

  template <class F>
  void Store(const F& target, Call call) {
    static_assert(sizeof(F) <= kInline && std::is_trivially_copyable_v<F>);
    new (data_) F(target);
    call_ = call;
  }
  // Keeps no identity: it is told apart by receiver and method, whatever class the receiver was named by.
  template <class C, class Method>
  void StoreMethod(C* receiver, Method method) {
    struct Target {
      C* receiver;
      Method method;
    };
    Store(Target{receiver, method}, [](void* data, Args... args) {
      auto& t = *static_cast<Target*>(data);
      if constexpr (std::invocable<Method, C*, Args...>) (t.receiver->*t.method)(args...);
      else (t.receiver->*t.method)();
    });
  }
  template <class F>
  void StoreFunction(F function) {
    identity_ = NewIdentity();
    call_ = [](void* data, Args... args) { (*static_cast<F*>(data))(args...); };
    if constexpr (sizeof(F) <= kInline && std::is_trivially_copyable_v<F> && alignof(F) <= 8) {
      new (data_) F(std::move(function));
    } else {
      heap_ = std::make_shared<F>(std::move(function));
    }
  }

  Call call_ = nullptr;
  Ref<Entity> owner_;
  bool hasOwner_ = false;
  uint64_t identity_ = 0;
  std::shared_ptr<void> heap_;
  alignas(8) mutable std::byte data_[kInline] = {};
};

// Callbacks that are called together, in the order of their registration. What is removed while the list runs is not
// called any more; what is added waits for the next time.
template <class... Args>
class CallbackList {
 public:
  using Entry = Callback<Args...>;

  // Entries of owners that are gone leave before the list grows, for some lists never run.
  void Add(Entry entry) {
    const bool full = entries_.size() == entries_.capacity();
    if (full && !running_) std::erase_if(entries_, [](auto& e) { return !e.call; });
    entries_.push_back({std::move(entry), false});
  }
  // Keeps one entry of each kind: a second one replaces the first in its place.
  void AddOnce(Entry entry) {
    for (auto& e : entries_)
      if (!e.removed && e.call == entry) {
        e.call = std::move(entry);  // the first may belong to an object that is gone and left its address
        return;
      }
    Add(std::move(entry));
  }
  // Moves an equal entry to the end instead of keeping its place.
  void AddLast(Entry entry) {
    Remove(entry);
    Add(std::move(entry));
  }
  // Removes the first equal entry.
  void Remove(const Entry& entry) {
    for (size_t i = 0; i < entries_.size(); i++) {
      if (entries_[i].removed || !(entries_[i].call == entry)) continue;
      if (running_) {
        entries_[i].removed = true;
        dirty_ = true;
      } else {
        entries_.erase(entries_.begin() + i);
      }
      return;
    }
  }
  void Clear() {
    if (!running_) return entries_.clear();
    for (auto& e : entries_) e.removed = true;
    dirty_ = true;
  }
  bool Empty() const { return Count() == 0; }
  size_t Count() const {
    size_t n = 0;
    for (auto& e : entries_) n += !e.removed;
    return n;
  }
  void operator()(Args... args) {
    running_++;
    for (size_t i = 0, n = entries_.size(); i < n; i++) {
      if (entries_[i].removed) continue;
      if (!entries_[i].call) {  // its owner is gone
        entries_[i].removed = dirty_ = true;
        continue;
      }
      entries_[i].call.Try("callback", args...);
    }
    if (--running_ == 0 && dirty_) {
      std::erase_if(entries_, [](auto& e) { return e.removed; });
      dirty_ = false;
    }
  }

 private:
  struct Item {
    Entry call;
    bool removed;
  };
  std::vector<Item> entries_;
  int running_ = 0;
  bool dirty_ = false;
};

}  // namespace engine
