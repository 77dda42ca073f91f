#pragma once
#include <vector>

#include "battle/board/BackgroundHitBox.h"
#include "engine/core/Log.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// Goes so many steps of a shortest way over free cells. The start itself when there is no way.
BackgroundHitBox* StepTowards(BackgroundHitBox* source, BackgroundHitBox* des, int steps);

// Finds a shortest way over free cells. T is the search's own class and says how far it goes.
template <class T>
class WaySearch : public SingletonBind<T> {
 public:
  // The start itself when there is no way or nowhere to go.
  BackgroundHitBox* UFind(BackgroundHitBox* source, BackgroundHitBox* des) {
    return source && des ? static_cast<T*>(this)->UCaculator(source, des) : source;
  }

  // For looking into a way by hand.
  Ref<BackgroundHitBox> testSource, testDes;
  BackgroundHitBox* UAction() { return UFind(testSource, testDes); }
  static void Log(const std::vector<BackgroundHitBox*>& cells) {
    std::string line;
    for (const BackgroundHitBox* cell : cells) line += Fmt("({0},{1})  ", cell->PosX, cell->PosY);
    LogError("{0}", line);
  }
};

// How fighters walk: one step, and none between waves.
class SPA : public WaySearch<SPA> {
 public:
  BackgroundHitBox* UCaculator(BackgroundHitBox* source, BackgroundHitBox* des);
};

}  // namespace Vastel
