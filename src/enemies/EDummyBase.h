#pragma once
#include "enemies/EAnim.h"
#include "enemies/EBase.h"
#include "enemies/EHitBox.h"

namespace Vastel {

// The coin that hops out of a broken crate.
class EDummyCoin : public Component {
 public:
  Ref<SceneObject> coin;
  void Active();
};

// A coin crate of the daily mode: an enemy that only takes hits.
class EDummyBase : public EBase {
 public:
  Optional<EDummyCoin> coin;  // template

  void Preload() override;
  void Initialize() override;
  void EachFrame() override;
  void Active() override;
  void Died() override;
  void SetHp();
};

// A crate rattles when it is hit.
class EDummyAnim : public EAnim {
 public:
  Name attacked = "attacked";
  void OnAnimEvent(Name, Name) override {}
  void Attacked();

 private:
  double quietUntil = 0;  // at most one hurt clip in a while
};

// Tells the crate's clips of each hit.
class EDummyHitbox : public EHitBox {
 public:
  EDummyAnim* dAnim = nullptr;
  void Initialize() override;
  void TakeHit(const HitInfor& hit, Vec2 position) override;
};

}  // namespace Vastel
