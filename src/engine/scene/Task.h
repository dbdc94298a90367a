// Work that goes on over many frames and belongs to nobody: it outlives whoever started it.
//
//   Task<int> Load() {
//     std::string text = co_await RunOnWorker<std::string>([] { return ReadAll(); });
//     co_return Count(text);
//   }
//
// A task runs at once to its first wait and continues on the main thread. Awaiting a finished task costs no
// frame. An error reaches whoever awaits the task; when nobody does, it is logged. Parameters by value.
#pragma once

#include <atomic>
#include <coroutine>
#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/scene/Wait.h"

namespace engine {

namespace detail {

struct TaskStateBase {
  std::vector<std::coroutine_handle<>> waiting;
  std::exception_ptr error;
  bool done = false;
  bool errorSeen = false;

  ~TaskStateBase();  // logs an error that nobody has seen
  void Finish();
  void Abandon();  // nobody can finish it any more: frees what waits for it
  void Rethrow() {
    if (!error) return;
    errorSeen = true;
    std::rethrow_exception(error);
  }
};
template <class T>
struct TaskState : TaskStateBase {
  std::optional<T> value;
};
template <>
struct TaskState<void> : TaskStateBase {};

void ResumeAfter(Wait wait, std::coroutine_handle<> task);

struct WaitAwaiter {
  Wait wait;
  bool await_ready() const noexcept { return false; }
  void await_suspend(std::coroutine_handle<> task) { ResumeAfter(std::move(wait), task); }
  void await_resume() const noexcept {}
};

template <class T>
struct TaskPromiseBase {
  std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
  ~TaskPromiseBase() { state->Abandon(); }
  std::suspend_never initial_suspend() noexcept { return {}; }
  // The frame frees itself; what others need is in the state.
  struct Final {
    std::shared_ptr<TaskState<T>> state;
    bool await_ready() noexcept {
      state->Finish();
      return true;
    }
    void await_suspend(std::coroutine_handle<>) noexcept {}
    void await_resume() noexcept {}
  };
  Final final_suspend() noexcept { return {state}; }
  void unhandled_exception() { state->error = std::current_exception(); }
};
template <class T>
struct TaskPromise : TaskPromiseBase<T> {
  void return_value(T value) { this->state->value = std::move(value); }
};
template <>
struct TaskPromise<void> : TaskPromiseBase<void> {
  void return_void() {}
};

}  // namespace detail

template <class T = void>
class Task {
 public:
  struct promise_type : detail::TaskPromise<T> {
    Task get_return_object() { return Task(this->state); }
    detail::WaitAwaiter await_transform(Wait wait) { return {std::move(wait)}; }
    template <class A>
    A&& await_transform(A&& other) {
      return std::forward<A>(other);
    }
  };

  Task() = default;
  explicit Task(std::shared_ptr<detail::TaskState<T>> state) : m_state(std::move(state)) {}

  bool IsDone() const { return m_state && m_state->done; }
  bool HasFailed() const { return IsDone() && m_state->error; }
  // Of a finished task; throws its error.
  auto Result() const -> std::add_lvalue_reference_t<const T> {
    if (!IsDone()) throw std::logic_error("the task has not finished");
    m_state->Rethrow();
    if constexpr (!std::is_void_v<T>) return *m_state->value;
  }

  bool await_ready() const { return IsDone(); }
  void await_suspend(std::coroutine_handle<> waiter) const { m_state->waiting.push_back(waiter); }
  T await_resume() const { return T(Result()); }

 private:
  std::shared_ptr<detail::TaskState<T>> m_state;
};

template <>
inline void Task<void>::await_resume() const {
  Result();
}

// A task's result that is set from outside, for callbacks. Copies set the same task; when the last one goes
// without an answer, whatever awaits the task is given up.
template <class T>
class TaskSource {
 public:
  Task<T> GetTask() const { return Task<T>(m_end->state); }
  // Only the first of these counts. Main thread only. Without an argument for Task<void>.
  template <class... Value>
  void SetResult(Value&&... value) const {
    const auto state = m_end->state;
    if (state->done) return;
    if constexpr (!std::is_void_v<T>) state->value.emplace(std::forward<Value>(value)...);
    state->Finish();
  }
  void SetError(std::exception_ptr error) const {
    const auto state = m_end->state;
    if (state->done) return;
    state->error = std::move(error);
    state->Finish();
  }

 private:
  struct End {
    std::shared_ptr<detail::TaskState<T>> state = std::make_shared<detail::TaskState<T>>();
    ~End() { state->Abandon(); }
  };
  std::shared_ptr<End> m_end = std::make_shared<End>();
};

// Work for the main thread, done in the next task phase. Any thread may call it.
void PostToMainThread(std::function<void()> work);

// Runs work on a worker thread; done is called on the main thread. While it runs, a host that steps frames
// faster than real time waits for it, up to the given seconds.
void RunOnWorkerThread(std::function<void()> work, std::function<void(std::exception_ptr error)> done,
                       double longestSeconds = 30);

template <class T>
Task<T> RunOnWorker(std::function<T()> work) {
  TaskSource<T> source;
  auto result = std::make_shared<std::optional<T>>();
  RunOnWorkerThread([work = std::move(work), result] { *result = work(); },
                    [source, result](std::exception_ptr error) mutable {
                      if (error)
                        source.SetError(error);
                      else
                        source.SetResult(std::move(**result));
                    });
  return source.GetTask();
}

// Tells long work to stop early. Copies share one flag.
class CancellationSource {
 public:
  void Cancel() { *m_cancelled = true; }
  bool IsCancelled() const { return *m_cancelled; }

 private:
  std::shared_ptr<std::atomic<bool>> m_cancelled = std::make_shared<std::atomic<bool>>(false);
};

// Admits one task at a time, in the order they came: co_await lock.Enter(); ...; lock.Leave();
class OneSlotSemaphore {
 public:
  Task<bool> Enter();  // true, once it is this caller's turn
  void Leave();

 private:
  bool m_taken = false;
  std::deque<TaskSource<bool>> m_waiting;
};

}  // namespace engine
