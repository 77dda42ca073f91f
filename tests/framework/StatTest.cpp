/*
 * Checks how a stat turns its base value and its modifiers into a result. Each modifier adds a
 * flat amount, joins a summed percentage or multiplies, and the stat applies them in order.
 * IntStat rounds up to a whole number, while FloatStat rounds to four decimals. Further tests
 * cover removal, cached values, copies and allocations.
 */
#include "Support.h"
#include "framework/core/Stat.h"

using namespace Vastel;

namespace {

using enum StatModType;
auto Mod(float value, StatModType type) { return std::make_shared<StatModifier>(value, type); }
auto Mod(float value, StatModType type, int order, int source = 0) {
  return std::make_shared<StatModifier>(value, type, order, source);
}

}  // namespace

TEST(Stat, AppliesModifiersInTheirOrder) {
  struct Case {
    const char* what;
    float base;
    std::vector<std::shared_ptr<StatModifier>> mods;
    int whole;
    float exact;
  };
  // With all kinds mixed, the flat 10 comes first: 110. The percentages are summed to 0.3, giving
  // 143, and the multiplier of 1.5 makes 214.5, or 215 as a whole number. In the interrupted run
  // the two percentages apply separately: 110, then 120, then 132. As a float, 0.2 lies slightly
  // above its decimal value, so 120 and a tiny rest round up to 121.
  const Case cases[] = {
      {"nothing", 0, {}, 0, 0},
      {"a run of percentages is summed", 100, {Mod(0.1f, PercentAdd), Mod(0.2f, PercentAdd)}, 130, 130},
      {"a float's last digit counts", 100, {Mod(0.2f, PercentAdd)}, 121, 120},
      {"and not always", 100, {Mod(0.1f, PercentAdd)}, 110, 110},
      {"all kinds, added in any order",
       100,
       {Mod(0.5f, PercentMult), Mod(0.1f, PercentAdd), Mod(10, Flat), Mod(0.2f, PercentAdd)},
       215,
       214.5f},
      {"an interrupted run", 100, {Mod(0.1f, PercentAdd, 0), Mod(10, Flat, 1), Mod(0.1f, PercentAdd, 2)}, 132, 132},
      {"equal orders stay as added", 100, {Mod(10, Flat, 0), Mod(0.1f, PercentAdd, 0)}, 121, 121},
      {"rounded up below zero", 10, {Mod(-10.5f, Flat)}, 0, -0.5f},
      {"a whole number stays in its range", 2e9f, {Mod(5, PercentMult)}, 2147483647, 1.2e10f},
  };
  for (const Case& c : cases) {
    IntStat whole(static_cast<int>(c.base));
    FloatStat exact(c.base);
    for (auto& mod : c.mods) {
      whole.AddModifier(mod);
      exact.AddModifier(mod);
    }
    EXPECT_EQ(whole.Value(), c.whole) << c.what;
    EXPECT_EQ(exact.Value(), c.exact) << c.what;
  }
  // Both numbers are exact in binary and lie precisely between two results with four decimals, so
  // only the rule for halves decides.
  EXPECT_EQ(FloatStat(0.03125f).Value(), 0.0312f);  // halves go to the even digit
  EXPECT_EQ(FloatStat(0.09375f).Value(), 0.0938f);
}

TEST(Stat, OtherWaysToCount) {
  IntStat stat(100);
  for (float percent : {0.5f, 0.5f}) stat.AddModifier(Mod(percent, PercentAdd));
  stat.AddModifier(Mod(1, PercentMult));
  // Value1 sums the percentages: 100 * 2 * 2 = 400. Value2 applies each by itself: 100 * 1.5 * 1.5
  // * 2 = 450.
  EXPECT_EQ(stat.Value1(), 400);
  EXPECT_EQ(stat.Value2(), 450);
}

TEST(Stat, FollowsEveryChange) {
  IntStat stat(100);
  auto own = Mod(10, Flat, 0, 9), other = Mod(20, Flat, 0, 8), kept = Mod(40, Flat, 0, 5);
  // The same modifier may be added twice and then counts twice: 100 + 10 + 10 + 20 + 40 = 180.
  for (auto& mod : {own, own, other, kept}) stat.AddModifier(mod);
  EXPECT_EQ(stat.Value(), 180);
  // Removal goes by identity, so an equal clone matches nothing. Removing the real one takes away
  // one of its two entries.
  EXPECT_FALSE(stat.RemoveModifier(own->Clone()));
  EXPECT_TRUE(stat.RemoveModifier(own));
  EXPECT_EQ(stat.Value(), 170);
  IntStat copy = stat;
  // Sources 9 and 8 take the remaining 10 and the 20 with them. The copy keeps its own list and
  // stays at 170.
  EXPECT_TRUE(stat.RemoveAllModifiersFromSource(9, 8));
  EXPECT_FALSE(stat.RemoveAllModifiersFromSource(9));
  EXPECT_EQ(stat.Value(), 140);
  EXPECT_EQ(copy.Value(), 170);
  stat.SetBaseValue(50);
  EXPECT_EQ(stat.Value(), 90);
  kept->Value = 1;  // is seen when something else changes
  EXPECT_EQ(stat.Value(), 90);
  stat.SetBaseValue(51);
  EXPECT_EQ(stat.Value(), 52);
  // The second argument also drops the modifiers, or the result would be 51.
  stat.SetBaseValue(50, true);
  EXPECT_EQ(stat.Value(), 50);
}

TEST(Stat, AHitKeepsTheValuesOfItsMoment) {
  IntStat damage(100);
  FloatStat hit(0.5f);
  IStats shot(damage, IntStat(5), IntStat(150), hit, FloatStat());
  damage.AddModifier(Mod(1, PercentMult));
  EXPECT_EQ(shot.Damage.Value(), 100);
  EXPECT_EQ(shot.Hit.Value(), 0.5f);
}

TEST(Stat, RecomputingAllocatesNothing) {
  IntStat stat(100);
  // The orders fall from 20 to 1, so each new modifier belongs in front of those before it.
  // Sorting them must not need memory once counting starts.
  for (int i = 0; i < 20; i++) stat.AddModifier(Mod(1, Flat, 20 - i));
  Allocations allocations;
  stat.SetBaseValue(200);
  EXPECT_EQ(stat.Value(), 220);
  EXPECT_EQ(allocations.Count(), 0);
}
