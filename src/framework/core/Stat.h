#pragma once
#include <memory>
#include <vector>

#include "framework/core/Vastel.h"

namespace Vastel {

enum class StatModType { Flat, PercentAdd, PercentMult };

// One change of a stat: "+10", "+20 %". Whoever adds it keeps it, to take the same one away again.
struct StatModifier {
  float Value = 0;  // in the stat's unit, or a fraction: 0.1 is +10 %
  StatModType Type = StatModType::Flat;
  int Order = 0;   // lower ones are applied first
  int Source = 0;  // whose it is, so that all of one origin can be removed together

  StatModifier(float value, StatModType type) : StatModifier(value, type, static_cast<int>(type)) {}
  StatModifier(float value, StatModType type, int order, int source = 0)
      : Value(value), Type(type), Order(order), Source(source) {}
  // In the memory of ended ones: skills make them in the middle of fights.
  static std::shared_ptr<StatModifier> Make(auto... values) { return StatModifier(values...).Clone(); }
  std::shared_ptr<StatModifier> Clone() const;
  std::shared_ptr<StatModifier> CloneS() const { return Clone(); }
};

// A number of a fighter: a base and the modifiers that tactics, weather, effects and skills put on it. T is int, whose
// value is rounded up, or float, rounded to four decimals.
template <class T>
class Stat {
 public:
  using Modifier = std::shared_ptr<StatModifier>;

  Stat() = default;
  explicit Stat(T baseValue) : baseValue_(baseValue) {}
  Stat(const Stat& other);  // with modifiers of its own
  Stat(Stat&&) = default;
  Stat& operator=(Stat other) {
    std::swap(baseValue_, other.baseValue_);
    std::swap(value_, other.value_);
    std::swap(isDirty_, other.isDirty_);
    statModifiers_.swap(other.statModifiers_);
    return *this;
  }

  T GetBaseValue() const { return baseValue_; }
  void SetBaseValue(T baseValue, bool reset = false) {
    if (reset) RemoveAllModifiers();
    if (baseValue_ == baseValue) return;
    baseValue_ = baseValue;
    isDirty_ = true;
  }
  T Value() const {
    if (isDirty_) [[unlikely]]
      Recompute();
    return value_;
  }
  // Two other ways to count, in the order of adding: percentages of the base, or each on what came before.
  T Value1() const { return ValueInTurn(/*ofBase=*/true); }
  T Value2() const { return ValueInTurn(/*ofBase=*/false); }

  void AddModifier(Modifier mod);            // one that is added twice counts twice
  bool RemoveModifier(const Modifier& mod);  // the same object that was added; answers whether it was there
  void MakeRoom(size_t modifiers) { statModifiers_.reserve(modifiers); }
  void RemoveAllModifiers();
  void Reset() { RemoveAllModifiers(); }
  bool RemoveAllModifiersFromSource(int source) { return RemoveAllModifiersFromSource(source, source); }
  bool RemoveAllModifiersFromSource(int source, int source1);
  const std::vector<Modifier>& StatModifiers() const { return statModifiers_; }

 private:
  void Recompute() const;
  T ValueInTurn(bool ofBase) const;

  T baseValue_ = 0;
  mutable T value_ = 0;
  mutable bool isDirty_ = true;
  mutable std::vector<Modifier> statModifiers_;
};
using IntStat = Stat<int>;
using FloatStat = Stat<float>;
extern template class Stat<int>;
extern template class Stat<float>;

// What a hit or a shot carries of its causer: the values of that moment.
struct IStats {
  IntStat Damage, CritChance, CritDamage;
  FloatStat Hit, Evasion;

  IStats() = default;
  IStats(const IntStat& damage, const IntStat& critChance, const IntStat& critDamage, const FloatStat& hit,
         const FloatStat& evasion)
      : Damage(damage.Value()),
        CritChance(critChance.Value()),
        CritDamage(critDamage.Value()),
        Hit(hit.Value()),
        Evasion(evasion.Value()) {}
};

}  // namespace Vastel
