#pragma once
#include <array>

#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

enum class PackOfferType { OfferSR, OfferSSR, OfferKey, OfferStar };

// The packs for players who run short of something. For now it only notes what they are short of; nothing is offered.
class PackOfferData : public DataAsset {
 public:
  struct Offer {
    int64_t spent = 0;
    int wanted = 0;  // item id
    int plays = 0;   // battles with such a card
    void AddPlayCount(int) { plays++; }
    void AddUpgradeCount(int value) { spent += value; }
  };
  std::array<Offer, 4> Offers;  // by type

  void ActiveOffer(PackOfferType type, int uid) { Offers[static_cast<int>(type)].wanted = uid; }
};

}  // namespace Vastel
