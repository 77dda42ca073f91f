#pragma once
#include <algorithm>
#include <cstdint>
#include <string>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class IItem;

// Amounts stop at the largest number; none is below 0.
inline int ToAmount(int64_t amount) { return static_cast<int>(std::clamp<int64_t>(amount, 0, INT32_MAX)); }

// An amount of an item that is held or asked for.
struct ItemStack {
  int i = 0;  // item id, 0: nothing
  int a = 0;  // amount

  ItemStack() = default;
  ItemStack(int itemId, int amount) : i(itemId), a(amount) {}

  int Id() const { return i; }
  int Amount() const { return a; }
  IItem* Item() const;  // its definition, or null
  std::string Name() const;
  std::string Description() const;
  Sprite Icon() const;
  bool IsEmpty() const { return i == 0 || a <= 0; }
  std::string ToString() const;
  std::string ToShortString() const;

  // Whether the player holds `multi` times as much. `paid` takes it away, `noti` says what is missing.
  bool Enough(bool paid = false, int multi = 1, bool noti = false) const;
  void Clone(int id);

 private:
  mutable Ref<IItem> item_;
};

}  // namespace Vastel
