#pragma once
#include <vector>

#include "framework/core/Singleton.h"

namespace Vastel {

class BackgroundHitBox;

// Finds a shortest way over free cells. T is the search's own class and says how far it goes.
template <class T>
class WaySearch : public SingletonBind<T> {
 public:
  // The start itself when there is no way or nowhere to go.
  BackgroundHitBox* UFind(BackgroundHitBox* source, BackgroundHitBox* des);

  // For looking into a way by hand.
  Ref<BackgroundHitBox> testSource, testDes;
  BackgroundHitBox* UAction();
  static void Log(const std::vector<BackgroundHitBox*>& cells);
};

// How fighters walk: one step, and none between waves.
class SPA : public WaySearch<SPA> {
 public:
  BackgroundHitBox* UCaculator(BackgroundHitBox* source, BackgroundHitBox* des);
};

// Goes two steps of the same way, at any time.
class SA : public WaySearch<SA> {
 public:
  BackgroundHitBox* UCaculator(BackgroundHitBox* source, BackgroundHitBox* des);
};

}  // namespace Vastel
