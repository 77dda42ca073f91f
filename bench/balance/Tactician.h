#pragma once

namespace Vastel {
class CardView;
}

// What a skilled player does beyond buying and merging.
bool FitsThePlan(const Vastel::CardView& recruit);  // one of the strongest kinds: of fewer kinds more merge
void ArrangeUnits();        // the strongest fight, each in the row of its class and off bad tiles
int ValueOfTactic(int id);  // to choose one of three
