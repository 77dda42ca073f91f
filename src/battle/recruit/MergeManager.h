#pragma once
#include <vector>

#include "framework/core/Singleton.h"

namespace engine {
class Particles;
}

namespace Vastel {

class UBase;

// Makes one unit of the next rank out of two equal ones, again and again until none are equal.
class MergeManager : public SingletonBind<MergeManager> {
 public:
  static constexpr float mergeTime = 0.2f;  // seconds of a step
  static constexpr int kHighestToMerge = 5;

  Optional<Particles> mergeParent;      // template: on the unit that grows
  Optional<SceneObject> mergeChild;     // template: flies over from the other
  std::vector<LifeRef<UBase>> units;    // all that can merge, the first known first
  std::vector<LifeRef<UBase>> merging;  // still to be looked at
  bool isProcessing = false;

  void WhenStarted() override;
  static void RankUp(UBase* unit);
  void TryMerge(UBase* unit, bool isFullSlot);
  void ForceFuseWhenFullSlot(UBase* unit);  // at once
  bool CanCombo(int unitId, int rank) const;
  bool HasCombo(UBase* unit) const;
  bool Upslotable() const;  // there is a unit that a slot could be bought for
  bool HasUnitDifferentNotUsing() const;
  int GetCurrentSlot() const;  // those that take a slot on the board
  void AddOldUnit(UBase* unit);
  void AddMergeList(UBase* unit);
  void RemoveUnit(UBase* unit);
  void ResetData();

 private:
  Routine RecursiveMerge(LifeRef<UBase> unit);
  bool FuseableUnitUsing(UBase* unit);  // into the one that stands on the board, if one does
  void FuseNormal(UBase* unit);         // into the one that was there first
  void Absorb(UBase* base, UBase* other);
  void ShowMerge(UBase* base, UBase* other);
  void GoOn();  // with the next unit of `merging`, or ends the chain
  UBase* FindSame(UBase* unit, bool onBoard) const;
};

}  // namespace Vastel
