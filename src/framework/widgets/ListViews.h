#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"

namespace Vastel {

// A copy of a list's row template under its container, from the pool.
SceneObject* SpawnRow(SceneObject* itemPrefab, SceneObject* container);

// One row or cell of a list, bound to one model. `T` is a small value or a reference, such as Ref<MissionItemData>.
template <class T>
class ItemView : public Component {
 public:
  T Model{};
  Callback<T> onClaimed;  // tells the list that the model was claimed or used

  virtual void Initialize(T data, Callback<T> actionOnClaimed) {
    Model = data;
    onClaimed = actionOnClaimed;
    UpdateUI();
  }
  virtual void UpdateUI() {}
  virtual void AddEvent() {}  // once, for its buttons and events
  virtual bool Claimable() { return false; }
  virtual bool Focusable() { return false; }
  virtual bool Claimed() { return false; }
  virtual void OnVisible(bool status) {}  // came into the visible part of the list, or left it

  void WhenStarted() override { AddEvent(); }
};

// What lists have in common: the models, and one row for each. Rows are made once and used again; surplus ones are
// hidden. A row that the pool has taken back is made anew. U is the model, T its ItemView<U>.
template <class U, class T>
class ListRows {
 public:
  Ref<T> itemPrefab;
  Ref<SceneObject> container;
  std::vector<LifeRef<T>> items;  // in the order of `data`
  std::vector<U> data;            // set it, then call Gen()

  virtual ~ListRows() = default;
  virtual void InvokeOnClaimed(U model) {}

 protected:
  virtual void PrepareRow(T& row) {}  // before it gets its model

  // Shows row i, or hides it when there is no such model. Answers false when there is neither.
  bool ShowRow(size_t i, Entity* list) {
    bool wanted = i < data.size();
    if (i >= items.size() && !wanted) return false;
    if (i >= items.size()) items.resize(i + 1);
    if (!items[i]) {
      SceneObject* row = SpawnRow(itemPrefab->object, container);
      items[i] = row->Get<T>();
    }
    PrepareRow(*items[i]);
    if (wanted) items[i]->Initialize(data[i], Callback<U>(list, [this](U model) { InvokeOnClaimed(model); }));
    items[i]->object->SetActive(wanted);
    return true;
  }
  void ShowRows(Entity* list) {
    DropDeadRows();
    for (size_t i = 0; ShowRow(i, list); i++) {
    }
  }
  void HideRows() {
    for (const auto& row : items)
      if (row) row->object->SetActive(false);
  }
  void DropDeadRows() {
    std::erase_if(items, [](const auto& row) { return !row; });
  }
};

// A list inside a screen. A class made from it names its fields as its own:
//   FIELDS(MissionList, Component, itemPrefab, container)
template <class U, class T>
class LayoutView : public Component, public ListRows<U, T> {
 public:
  virtual void Gen() { this->ShowRows(this); }
};

// A list that is a screen or popup of its own.
//   FIELDS(MissionPopup, TweenFrame, itemPrefab, container)
template <class U, class T>
class LayoutFrameView : public TweenFrame, public ListRows<U, T> {
 public:
  // Shows all rows at once.
  virtual void Gen() {
    filling_.Stop();
    this->ShowRows(this);
  }
  // Shows them one after the other.
  virtual void IEGen() {
    filling_.Stop();
    filling_ = this->Start(Fill());
  }

 private:
  Routine Fill() {
    co_await Wait(0.1f);
    this->DropDeadRows();
    for (size_t i = 0; this->ShowRow(i, this); i++) co_await Wait(0.05f);
  }
  RoutineRef filling_;
};

// A view of one model without a list around it.
template <class T>
class MonoView : public Component {
 public:
  T data{};
  virtual void AddEvent() {}
  virtual void RemoveEvent() {}
  virtual void SetData(T value) { data = value; }
  void WhenStarted() override { AddEvent(); }
  void WhenDestroyed() override { RemoveEvent(); }
};

}  // namespace Vastel
