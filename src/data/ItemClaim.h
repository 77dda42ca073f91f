#pragma once
#include <string>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class IItem;
class UnitInfoData;

// A reward: an amount of an item that the player gets.
struct ItemClaim {
  int id = 0;
  int amount = 0;

  ItemClaim() = default;
  ItemClaim(int itemId, int itemAmount) : id(itemId), amount(itemAmount) {}

  IItem* Item() const;  // its definition, or null
  std::string Name() const;
  std::string Description() const;
  Sprite Icon() const;
  bool IsEmpty() const { return id == 0 || amount <= 0; }

  void Claim() const;
  void Claim(float multi, bool showable) const;  // halves are rounded to the even neighbour
  void CloneP(int newId);
  void ForceCloneP(int newId) { CloneP(newId); }

 private:
  mutable Ref<IItem> item_;
};

// Opens the reward popup over everything else. The reward has been given already.
void ShowReward(const ItemClaim& claim);

// A reward of one unit's card, which also sets the card's level and star.
struct ItemCardClaim {
  int id = 0;      // card id
  int amount = 0;  // pieces
  int grade = 0;   // level
  int rank = 0;    // star

  ItemCardClaim() = default;
  ItemCardClaim(int cardId, int pieces) : id(cardId), amount(pieces) {}

  UnitInfoData* Item() const;  // the unit's record, or null
  std::string Name() const;
  std::string Description() const;
  Sprite Icon() const;
  bool IsEmpty() const { return id == 0 || amount <= 0; }
  bool IsOwn() const;
  void SetAmount(int value) { amount = value; }
  void Claim() const;
  void Claim(float multi) const;
};

}  // namespace Vastel
