// A function that runs over many frames and belongs to a scene object.
//
//   Routine Door::Open() {
//     co_await Seconds(1);
//     co_await Swing(90);   // another routine
//   }
//   StartRoutine(Open());
//
// Parameters by value. No captures that die before the routine, no co_await inside catch or a larger
// expression.
#pragma once

#include <coroutine>
#include <memory>
#include <utility>

#include "engine/scene/Wait.h"

namespace engine {

class Routine;
class SceneObject;

namespace detail {
struct RoutineState;
}

// Names a started routine. Copies name the same one.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::shared_ptr<detail::RoutineState> state) : m_state(std::move(state)) {}
  // Also stops the routine it waits for. Harmless when it has ended; may be called from inside the routine.
  void Stop();
  bool IsRunning() const;
  friend bool operator==(const RoutineHandle&, const RoutineHandle&) = default;

 private:
  friend class Routine;
  std::shared_ptr<detail::RoutineState> m_state;
};

// A routine that hasn't been started: hand it to StartRoutine or co_await it.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  Routine() = default;
  explicit Routine(Frame frame) : m_frame(frame) {}
  Routine(Routine&& other) noexcept : m_frame(std::exchange(other.m_frame, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(m_frame, other.m_frame);
    return *this;
  }
  ~Routine();
  Frame Take() { return std::exchange(m_frame, nullptr); }

 private:
  Frame m_frame;
};

struct Routine::promise_type {
  struct Suspend {
    bool await_ready() const noexcept { return ready; }
    void await_suspend(std::coroutine_handle<>) const noexcept {}
    void await_resume() const noexcept {}
    bool ready = false;
  };

  detail::RoutineState* state = nullptr;  // set when it is started

  Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();

  Suspend await_transform(Wait wait);
  Suspend await_transform(Routine routine);
  Suspend await_transform(RoutineHandle other);
};

namespace detail {
RoutineHandle StartRoutine(SceneObject& owner, Routine routine);
}

}  // namespace engine
