/*
 * Works out a number from a base value and a list of modifiers. Changes to the list only set
 * isDirty_; Recompute sorts the list, applies it, stores the result in value_ and clears the flag.
 * ValueInTurn is a second way to count, which leaves the stored result alone.
 */
#include "framework/core/Stat.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <memory_resource>

namespace Vastel {

namespace {

// The smallest whole number that is not below x, kept inside the range of int.
int Round(float x, int) {
  // This bound is exact as a float, while the largest int is not. It is tested before the cast,
  // because casting a float outside the range of int is undefined.
  constexpr float kEnd = 2147483648.0f;
  x = std::ceil(x);
  if (x >= kEnd) return std::numeric_limits<int>::max();
  return x >= -kEnd ? static_cast<int>(x) : std::numeric_limits<int>::min();
}

// Four decimals, halves to the even digit.
float Round(float x, float) { return static_cast<float>(std::nearbyint(static_cast<double>(x) * 1e4) / 1e4); }

}  // namespace

std::shared_ptr<StatModifier> StatModifier::Clone() const {
  // The pool has no lock, so clones must not be made or released on two threads at once.
  static auto* memory = new std::pmr::unsynchronized_pool_resource;  // outlives every stat
  return std::allocate_shared<StatModifier>(std::pmr::polymorphic_allocator<>(memory), *this);
}

template <class T>
Stat<T>::Stat(const Stat& other) : baseValue_(other.baseValue_), value_(other.value_), isDirty_(other.isDirty_) {
  // The copy gets modifiers of its own, so a pointer held for the original's modifier does not
  // match any in the copy.
  statModifiers_.reserve(other.statModifiers_.size());
  for (const Modifier& mod : other.statModifiers_) statModifiers_.push_back(mod->Clone());
}

template <class T>
void Stat<T>::Recompute() const {
  // Sorted in place, because stats change in the middle of fights, where nothing may allocate.
  auto first = statModifiers_.begin();
  // An insertion sort: each modifier is rotated into place behind those of equal Order, so equals
  // keep the order in which they were added.
  for (auto next = first; next != statModifiers_.end(); ++next) {
    auto place = std::upper_bound(first, next, *next, [](auto& a, auto& b) { return a->Order < b->Order; });
    std::rotate(place, next, next + 1);
  }

  float x = static_cast<float>(baseValue_), sum = 0;
  for (size_t i = 0; i < statModifiers_.size(); i++) {
    const StatModifier& mod = *statModifiers_[i];
    if (mod.Type == StatModType::Flat) x += mod.Value;
    if (mod.Type == StatModType::PercentMult) x *= 1 + mod.Value;
    if (mod.Type != StatModType::PercentAdd) continue;
    sum += mod.Value;
    // Neighbouring PercentAdd modifiers are summed and applied once, at the end of their run: 100
    // with 0.1 and 0.2 becomes 130, where two PercentMult would give 132. Another type sorted
    // between them splits the run.
    if (i + 1 < statModifiers_.size() && statModifiers_[i + 1]->Type == StatModType::PercentAdd) continue;
    x *= 1 + sum;
    sum = 0;
  }
  // T{} only picks the overload: for int, 12.1 becomes 13 and -2.5 becomes -2.
  value_ = Round(x, T{});
  isDirty_ = false;
}

template <class T>
T Stat<T>::ValueInTurn(bool ofBase) const {
  // Takes the list as it stands, without sorting or summing. With base 100, Flat 20 and then
  // PercentAdd 0.5, the result is 170 if ofBase is set, as half the base is added, and otherwise
  // 180.
  float base = static_cast<float>(baseValue_), x = base;
  for (const Modifier& mod : statModifiers_) {
    if (mod->Type == StatModType::Flat) x += mod->Value;
    else if (mod->Type == StatModType::PercentAdd && ofBase) x += mod->Value * base;
    else x *= 1 + mod->Value;
  }
  return Round(x, T{});
}

template <class T>
void Stat<T>::AddModifier(Modifier mod) {
  statModifiers_.push_back(std::move(mod));
  isDirty_ = true;
}

template <class T>
bool Stat<T>::RemoveModifier(const Modifier& mod) {
  // Compares pointers, so an equal modifier made separately is not found.
  auto found = std::find(statModifiers_.begin(), statModifiers_.end(), mod);
  if (found == statModifiers_.end()) return false;
  statModifiers_.erase(found);
  isDirty_ = true;
  return true;
}

template <class T>
void Stat<T>::RemoveAllModifiers() {
  statModifiers_.clear();
  isDirty_ = true;
}

template <class T>
bool Stat<T>::RemoveAllModifiersFromSource(int source, int source1) {
  size_t removed =
      std::erase_if(statModifiers_, [=](const Modifier& m) { return m->Source == source || m->Source == source1; });
  // Or-ed in, so that finding nothing does not clear a flag set by an earlier change.
  isDirty_ |= removed > 0;
  return removed > 0;
}

// The templates' bodies are in this file, so any other T would need its own line here to link.
template class Stat<int>;
template class Stat<float>;

}  // namespace Vastel
