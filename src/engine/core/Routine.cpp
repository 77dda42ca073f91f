/*
 * Runs coroutines over many frames on behalf of components. StartRoutine adds one to `routines`
 * and resumes it at once up to its first pause; RunRoutines later resumes those whose pause is
 * over. A stopped entry stays in the list, marked, until a RunRoutines call sweeps it out while no
 * routine is running, so that indices hold when routines start or stop others. New ids are larger
 * than all before and go to the end, which keeps the list sorted for the search by id.
 */
#include "engine/core/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/core/Life.h"
#include "engine/core/Log.h"

namespace engine {
namespace {

// Frames of ended routines are kept by size, so that a warm battle allocates nothing.
constexpr size_t kFrameUnit = 64, kFrameClasses = 32;
struct FreeFrame {
  FreeFrame* next;
};
thread_local FreeFrame* freeFrames[kFrameClasses];  // routines may be made on any thread

struct Running {
  Routine::Handle handle;
  Component* owner;
  uint64_t id;
  double due;
  long since;  // frame in which it began to wait
  bool stopped = false, inside = false;
};
std::vector<Running> routines;
uint64_t lastId = 0;
int depth = 0;  // routines that are being run at this moment, one inside the other

// Gives the size of the list when the id isn't there. The 0 of an empty RoutineRef never matches,
// as ids start at 1.
size_t PlaceOf(uint64_t id) {
  auto place =
      std::lower_bound(routines.begin(), routines.end(), id, [](const Running& r, uint64_t i) { return r.id < i; });
  return place != routines.end() && place->id == id ? place - routines.begin() : routines.size();
}

void Stop(Running& r) {
  if (r.stopped) return;
  r.stopped = true;
  // A frame can't be destroyed while its own code runs; Resume does it once control is back.
  if (!r.inside) {
    r.handle.destroy();
    r.handle = nullptr;
  }
}

// Runs it up to its next wait. The list may grow meanwhile, so it is reached by its index.
void Resume(size_t i) {
  Routine::Handle handle = routines[i].handle;
  routines[i].inside = true;
  depth++;
  try {
    handle.resume();
  } catch (...) {
    ReportFailure("routine", routines[i].stopped ? nullptr : routines[i].owner);
  }
  depth--;
  Running& r = routines[i];
  r.inside = false;
  // An exception leaves the coroutine at its final suspend point, so done() holds after a failure
  // too. If it was stopped meanwhile, RoutineRef::Stop or StopRoutines has already seen to the
  // owner.
  if (r.stopped || handle.done()) {
    if (!r.stopped) Life::RoutineEnded(r.owner);
    r.stopped = true;
    r.handle.destroy();
    r.handle = nullptr;
    return;
  }
  const Pause& pause = handle.promise().pause;
  r.since = Time::frame;
  r.due = pause.kind == Pause::Seconds       ? Time::now + pause.seconds
          : pause.kind == Pause::RealSeconds ? Time::real + pause.seconds
                                             : 0;
}

bool IsDue(const Running& r, bool frameEnd) {
  switch (r.handle.promise().pause.kind) {
    case Pause::FrameEnd: return frameEnd;
    case Pause::Frame: return !frameEnd && r.since < Time::frame;
    // Even a wait of 0 seconds lasts until a later frame than the one it began in.
    case Pause::Seconds: return !frameEnd && r.since < Time::frame && Time::now >= r.due && Time::scale > 0;
    case Pause::RealSeconds: return !frameEnd && r.since < Time::frame && Time::real >= r.due;
  }
  return false;
}

}  // namespace

void* Routine::promise_type::operator new(size_t size) {
  // 100 bytes make 2 units, so 128 are allocated and any later frame of 65 to 128 bytes fits. From
  // 1985 bytes on it is 32 units, which goes to the plain heap.
  size_t units = (size + kFrameUnit - 1) / kFrameUnit;
  if (units >= kFrameClasses) return ::operator new(size);
  if (!freeFrames[units]) return ::operator new(units* kFrameUnit);
  void* frame = freeFrames[units];
  freeFrames[units] = freeFrames[units]->next;
  return frame;
}

void Routine::promise_type::operator delete(void* memory, size_t size) {
  size_t units = (size + kFrameUnit - 1) / kFrameUnit;
  if (units >= kFrameClasses) return ::operator delete(memory);
  auto* frame = static_cast<FreeFrame*>(memory);
  frame->next = freeFrames[units];
  freeFrames[units] = frame;
}

bool RoutineRef::Running() const {
  size_t i = PlaceOf(id_);
  return i < routines.size() && !routines[i].stopped;
}

void RoutineRef::Stop() {
  size_t i = PlaceOf(id_);
  if (i == routines.size() || routines[i].stopped) return;
  Life::RoutineEnded(routines[i].owner);
  engine::Stop(routines[i]);
}

RoutineRef Life::StartRoutine(Component* owner, Routine routine) {
  if (!owner->IsLive()) {
    LogWarning("{0}: a routine can't start on an inactive object", owner->object->Path());
    return {};
  }
  uint64_t id = ++lastId;
  routines.push_back({routine.Release(), owner, id, 0, Time::frame});
  owner->routines_++;
  Resume(routines.size() - 1);
  return RoutineRef(id);
}

void Life::StopRoutines(Component* owner) {
  for (size_t i = 0; i < routines.size(); i++)
    if (routines[i].owner == owner && !routines[i].stopped) Stop(routines[i]);
  owner->routines_ = 0;
}

void Life::RunRoutines(bool frameEnd) {
  // Routines started during the pass lie past `n`; they have already run to their first pause.
  for (size_t i = 0, n = routines.size(); i < n; i++)
    if (!routines[i].stopped && IsDue(routines[i], frameEnd)) Resume(i);
  if (depth == 0) std::erase_if(routines, [](const Running& r) { return r.stopped; });
}

void Life::ClearRoutines() {
  for (Running& r : routines) Stop(r);
  routines.clear();
}

}  // namespace engine
