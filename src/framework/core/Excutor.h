#pragma once
#include <functional>
#include <mutex>
#include <queue>

#include "framework/core/Singleton.h"

namespace Vastel {

// Carries work of any thread to the main one. It has to exist before another thread uses it.
class Excutor : public SingletonFreeAlive<Excutor> {
 public:
  using Task = std::function<void()>;
  // In the next frame, or after some seconds, which go on while the game is paused unless asked otherwise.
  static void Schedule(Task task, float delayTime = 0, bool ignoreTimeScale = true);
  template <class T>
  static void Schedule(std::type_identity_t<std::function<void(T)>> task, T value, float delayTime = 0,
                       bool ignoreTimeScale = true) {
    if (task) Schedule(Task([task, value] { task(value); }), delayTime, ignoreTimeScale);
  }
  static void Schedule(Routine enumerator);

  void ExcuteTasks();
  void EachFrame() override { ExcuteTasks(); }

 private:
  Routine IEDelay(Task task, float delayTime, bool ignoreTimeScale);

  std::mutex tasksLock_, enumeratorsLock_;
  std::queue<Task> tasks_;
  std::queue<Routine> enumerators_;
};

}  // namespace Vastel
