#pragma once

namespace Vastel {
class CardView;
}

// What a skilled player does beyond buying and merging: it recruits only the kinds that bring the most power for their
// price, so that more of them merge, and lets the strongest fight, each in the row of its class and off bad tiles.
bool FitsThePlan(const Vastel::CardView& recruit);
void ArrangeUnits();
