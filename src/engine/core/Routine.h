#pragma once
#include <coroutine>
#include <cstddef>
#include <cstdint>
#include <utility>

namespace engine {

class Component;

// What a routine waits for. Written as a statement of its own: `co_await Wait(0.5f);`
struct Pause {
  enum Kind : uint8_t { Seconds, RealSeconds, Frame, FrameEnd } kind;
  float seconds = 0;
};
inline Pause Wait(float seconds) { return {Pause::Seconds, seconds}; }          // stands still at time scale 0
inline Pause WaitReal(float seconds) { return {Pause::RealSeconds, seconds}; }  // goes on while the game is paused
inline Pause NextFrame() { return {Pause::Frame}; }
inline Pause EndOfFrame() { return {Pause::FrameEnd}; }

// A function that runs over several frames: a member function with value arguments that awaits pauses. It does nothing
// until a component starts it.
class Routine {
 public:
  struct promise_type {
    Pause pause{Pause::Frame};

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { throw; }
    struct Suspend {
      bool await_ready() const noexcept { return false; }
      void await_suspend(std::coroutine_handle<>) const noexcept {}
      void await_resume() const noexcept {}
    };
    Suspend await_transform(Pause p) {
      pause = p;
      return {};
    }
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);
  };
  using Handle = std::coroutine_handle<promise_type>;

  Routine(Routine&& o) noexcept : handle_(std::exchange(o.handle_, nullptr)) {}
  Routine(const Routine&) = delete;
  ~Routine() {
    if (handle_) handle_.destroy();
  }
  Handle Release() { return std::exchange(handle_, nullptr); }

 private:
  explicit Routine(Handle handle) : handle_(handle) {}
  Handle handle_;
};

// A running routine. Stopping one that has ended is harmless.
class RoutineRef {
 public:
  RoutineRef() = default;
  explicit RoutineRef(uint64_t id) : id_(id) {}
  bool Running() const;
  void Stop();

 private:
  uint64_t id_ = 0;
};

}  // namespace engine
