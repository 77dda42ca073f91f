/*
 * Works out what a campaign battle pays and prints the ranges for it. A payout draws one value
 * from the zone's range, scales it by the difficulty's percent and then by the share of waves won.
 * The printed texts apply the same percent to both ends of the range and draw nothing.
 */
#include "modes/story/CstLootCampaign.h"

#include <cmath>

#include "data/GameRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(CstLootCampaign, DataAsset, Coin, Star, Ability, RandomUnitN, RandomUnitR, RandomUnitSR, RandomUnitSSR,
       CollectionChip, Diff)

namespace {

constexpr int kCoinStep = 50;

RangeIntValue At(const CstLootCampaign::Ranges& kind, int zone) {
  // A zone outside the table gets a default range instead of failing.
  return zone >= 0 && zone < static_cast<int>(kind.size()) ? kind[zone] : RangeIntValue{};
}

int Nearest(double value) { return static_cast<int>(std::nearbyint(value)); }

}  // namespace

int CstLootCampaign::PercentOf(int diff) const {
  // Without a table every difficulty counts as 100 percent; a difficulty outside it takes the
  // nearest entry.
  return Diff.empty() ? 100 : Diff[std::clamp(diff, 0, static_cast<int>(Diff.size()) - 1)];
}

int CstLootCampaign::GetAmount(const Ranges& kind, int zone, int diff, int won) const {
  int waves = GameRS::Ins()->Conqueror->Zones.at(zone).Waves();
  // The product is formed in 64 bits, so a large draw cannot overflow before the division.
  int full = static_cast<int>(int64_t{At(kind, zone).GetRandomValue()} * PercentOf(diff) / 100);
  // A draw of 200 at 150 percent makes full 300: 5 of 10 waves pay 150, and all 10 pay 300 and a
  // tenth more, 330. The max avoids a division by zero.
  int amount = Nearest(static_cast<double>(won) / std::max(waves, 1) * full);
  return won == waves ? Nearest(amount * 1.1) : amount;
}

int CstLootCampaign::GetCoin(int zone, int diff, int won) const {
  // Rounds to the nearest 50, halves upwards: 174 becomes 150 and 175 becomes 200.
  return (GetAmount(Coin, zone, diff, won) + kCoinStep / 2) / kCoinStep * kCoinStep;
}

std::string CstLootCampaign::GetDes(const Ranges& kind, int zone, int diff) const {
  RangeIntValue range = At(kind, zone);
  return Fmt("{0}-{1}", range.startValue * PercentOf(diff) / 100, range.endValue * PercentOf(diff) / 100);
}

std::string CstLootCampaign::GetCoinDes(int zone, int diff) const {
  RangeIntValue range = At(Coin, zone);
  // Rounds down to a multiple of 50: 130 at 150 percent is 195 and shows as 150.
  auto stepped = [&](int value) { return value * PercentOf(diff) / (100 * kCoinStep) * kCoinStep; };
  return Fmt("{0}-{1}", stepped(range.startValue), stepped(range.endValue));
}

std::string CstLootCampaign::GetRandomSSRDes(int zone, int diff) const {
  return std::to_string(At(RandomUnitSSR, zone).endValue * PercentOf(diff) / 100);
}

}  // namespace Vastel
