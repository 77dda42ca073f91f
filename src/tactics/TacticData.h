#pragma once
#include <vector>

#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class TacticItemData;

// The catalogue of tactics, and the draw of the next offer.
class TacticData : public DataAsset {
 public:
  using List = std::vector<Ref<TacticItemData>>;
  static constexpr int kForeignUnit = 15;  // id of the tactic that lends a unit

  List all;  // by id
  List common, modern, future, raider, imperial, beast;
  List backup;            // when nothing else is left
  List tutorial;          // the cards of the first battle's offer
  int ownerPercent = 40;  // chance that a card raises a tactic that is held

  // In this battle:
  List usable, owner, noneOwner, firstTactic;
  int maxTacticUsable = 0, curTacticUsable = 0;  // different ones that may be held, and that are

  void AssignUsable();
  void RemoveTacticInDailyMode();
  TacticItemData* GetOne();
  TacticItemData* GetOneAtTut(int index);
  TacticItemData* GetTactic16();
  TacticItemData* GetTactic(int id);
  void Destack(TacticItemData* data);  // a pick
  void ReApply();
  void RefreshCurrentTactic();
  bool IsMaxUsable();     // also looks up what the tech core adds
  bool Differenceable();  // an offer can still show different tactics

 private:
  void RefreshMaxTactic();
};

}  // namespace Vastel
