#pragma once
#include <vector>

#include "framework/core/Singleton.h"

namespace Vastel {

class BackgroundHitBox;

// Finds the way over the board: the first step of a shortest path over free cells.
class SPA : public SingletonBind<SPA> {
 public:
  // The start itself when there is no way, no fight or nowhere to go.
  BackgroundHitBox* UFind(BackgroundHitBox* source, BackgroundHitBox* des);
  BackgroundHitBox* UCaculator(BackgroundHitBox* source, BackgroundHitBox* des);

  // For looking into a way by hand.
  Ref<BackgroundHitBox> testSource, testDes;
  BackgroundHitBox* UAction();
  static void Log(const std::vector<BackgroundHitBox*>& cells);
};

// Finds the same way, also between waves, and goes two steps of it.
class SA : public SingletonBind<SA> {
 public:
  BackgroundHitBox* UFind(BackgroundHitBox* source, BackgroundHitBox* des);
};

}  // namespace Vastel
