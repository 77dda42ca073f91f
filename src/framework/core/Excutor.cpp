/*
 * Takes tasks and routines into two queues, each with its own lock, and empties them in EachFrame.
 * A delayed task becomes a routine first, waits there, and then joins the task queue.
 */
#include "framework/core/Excutor.h"

#include <optional>

#include "engine/content/Fields.h"

namespace Vastel {

namespace {

template <class T>
void Push(std::queue<T>& queue, std::mutex& lock, T item) {
  std::lock_guard guard(lock);
  queue.push(std::move(item));
}

template <class T>
std::optional<T> Pop(std::queue<T>& queue, std::mutex& lock) {
  // The lock covers only the taking out, so a running task can schedule more work without a
  // deadlock.
  std::lock_guard guard(lock);
  if (queue.empty()) return std::nullopt;
  std::optional<T> first(std::move(queue.front()));
  queue.pop();
  return first;
}

}  // namespace

void Excutor::Schedule(Task task, float delayTime, bool ignoreTimeScale) {
  Ref<Excutor> excutor = Instance();
  if (delayTime != 0) return Schedule(excutor->IEDelay(std::move(task), delayTime, ignoreTimeScale));
  Push(excutor->tasks_, excutor->tasksLock_, std::move(task));
}

void Excutor::Schedule(Routine enumerator) {
  Ref<Excutor> excutor = Instance();
  Push(excutor->enumerators_, excutor->enumeratorsLock_, std::move(enumerator));
}

Routine Excutor::IEDelay(Task task, float delayTime, bool ignoreTimeScale) {
  if (ignoreTimeScale) co_await WaitReal(delayTime);
  else co_await Wait(delayTime);
  // Goes back through the queue, so a delayed task gets the same catch as others.
  Schedule(task);
}

void Excutor::ExcuteTasks() {
  // Runs until the queue is empty, including tasks added meanwhile without delay.
  while (auto task = Pop(tasks_, tasksLock_)) {
    try {
      if (*task) (*task)();
    } catch (...) {
      ReportFailure("scheduled task", this);
    }
  }
  while (auto routine = Pop(enumerators_, enumeratorsLock_)) Start(std::move(*routine));
}

FIELDS(Excutor, Component)

}  // namespace Vastel
