/*
 * Keeps suspended coroutines until they are due, passes results and errors on to whoever awaits a
 * task, and carries work between threads. Routines and bare tasks sleep in one list of the world
 * state, which WakeSleepers goes through. Background work is entered in the post box by Begin and
 * leaves it with End, which posts its callback; the callback then runs on the main thread in
 * RunPostedWork. Sleepers are handled without a lock, while the post box and the workers' queue
 * each have their own mutex. ResetTasks drops what is left of all this when a world ends.
 */
#include "engine/scene/Task.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/base/Log.h"
#include "engine/scene/Background.h"
#include "engine/scene/WorldState.h"

namespace engine {

using detail::TheState;

// Sleeping

void detail::PutToSleep(Wait wait, std::shared_ptr<RoutineState> routine, std::coroutine_handle<> task) {
  auto& state = TheState();
  double wake = 0;
  if (wait.kind == Wait::Kind::Seconds) wake = state.scaledNow + wait.seconds;
  if (wait.kind == Wait::Kind::RealSeconds) wake = state.unscaledNow + wait.seconds;
  std::unique_ptr<std::function<bool()>> condition;
  if (wait.condition) condition = std::make_unique<std::function<bool()>>(std::move(wait.condition));
  state.sleepers.push_back(
      {wait.kind, state.frameCount, wake, std::move(condition), std::move(routine), task});
}

void detail::ResumeAfter(Wait wait, std::coroutine_handle<> task) {
  PutToSleep(std::move(wait), nullptr, task);
}

namespace {

bool IsDue(const World::State& state, const detail::Sleeper& sleeper) {
  constexpr double kSlack = 1e-9;  // ten steps of 0.1 make a second
  switch (sleeper.kind) {
    case Wait::Kind::Seconds:
      return state.scaledNow + kSlack >= sleeper.wake;
    case Wait::Kind::RealSeconds:
      return state.unscaledNow + kSlack >= sleeper.wake;
    // The other kinds have no clock to check: by the time this is asked, WakeSleepers has already
    // decided by the frame and its phase.
    default:
      return true;
  }
}

// Asks for what the sleeper waits for. That may start routines, which make the list grow. When it fails,
// whoever waits for it ends.
bool Holds(World::State& state, size_t index) {
  // The sleeper stays in a local while its condition runs and goes back by index, since a
  // reference would dangle once the list grows. After a failure the slot stays empty; WakeSleepers
  // passes over it and erases it the next time anything wakes.
  detail::Sleeper asked = std::exchange(state.sleepers[index], {});
  try {
    const bool holds = (*asked.condition)();
    state.sleepers[index] = std::move(asked);
    return holds;
  } catch (const std::exception& error) {
    Log::Exception("A condition failed, which ends what waited for it: {0}", error.what());
  }
  asked.routine ? asked.routine->Stop() : asked.task.destroy();
  return false;
}

}  // namespace

void detail::WakeSleepers(bool endOfFrame) {
  auto& state = TheState();
  // Taken before the loop, so that whoever falls asleep during this pass is not looked at until a
  // later one.
  const size_t count = state.sleepers.size();
  bool woken = false;
  for (size_t i = 0; i < count; ++i) {
    // Not a reference: whoever wakes up may fall asleep again and make the list grow.
    const auto& peek = state.sleepers[i];
    if (!peek.routine && !peek.task) continue;
    if ((peek.kind == Wait::Kind::EndOfFrame) != endOfFrame) continue;
    // What fell asleep in frame 7 is first looked at in frame 8, even if it waits for 0 seconds.
    // Waits for the end of the frame are exempt and can end in the frame they began in.
    if (!endOfFrame && peek.frame == state.frameCount) continue;
    if (peek.routine && peek.routine->ended) {
      state.sleepers[i].routine = nullptr;
      woken = true;
      continue;
    }
    // Holds may have made the list grow, so peek must not be used after this line.
    if (peek.kind == Wait::Kind::Condition ? !Holds(state, i) : !IsDue(state, peek)) continue;
    woken = true;
    // The slot is emptied before anything resumes, so the same wait cannot end twice. The local
    // pointer keeps the routine alive while it runs, and its end is checked once more because the
    // condition may have stopped it.
    const auto routine = std::exchange(state.sleepers[i].routine, nullptr);
    const auto task = std::exchange(state.sleepers[i].task, nullptr);
    if (task)
      task.resume();
    else if (!routine->ended)
      routine->Resume();
  }
  // Erased only after the loop, as the indices above must stay valid.
  if (woken) std::erase_if(state.sleepers, [](const Sleeper& s) { return !s.routine && !s.task; });
}

// Tasks

detail::TaskStateBase::~TaskStateBase() {
  if (!error || errorSeen) return;
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& unseen) {
    Log::Exception("A task failed: {0}", unseen.what());
  } catch (...) {
    Log::Error("A task failed.");
  }
}

void detail::TaskStateBase::Finish() {
  // Set before the waiters run: one that awaits this task again finds it done and goes straight
  // on. The list is detached first for the same reason, as resumed code may reach this state while
  // the loop runs.
  done = true;
  for (const auto& waiter : std::exchange(waiting, {})) waiter.resume();
}

void detail::TaskStateBase::Abandon() {
  // Also reached after a normal end, when the promise or the last source dies; then there is
  // nothing left to do.
  if (done) return;
  done = true;
  // Destroying a waiting task's frame destroys its promise, which abandons that task in turn, so
  // giving up travels along the whole chain of waiters.
  for (const auto& waiter : std::exchange(waiting, {})) waiter.destroy();
}

Task<bool> OneSlotSemaphore::Enter() {
  TaskSource<bool> turn;
  if (m_taken)
    m_waiting.push_back(turn);
  else
    turn.SetResult(true);
  m_taken = true;
  return turn.GetTask();
}

void OneSlotSemaphore::Leave() {
  if (m_waiting.empty()) {
    m_taken = false;
    return;
  }
  // m_taken stays true, as the slot passes straight to the next in line and no newcomer can slip
  // in. The entry is popped first because SetResult resumes the waiter within the call, and that
  // one may itself call Enter or Leave.
  const TaskSource<bool> next = std::move(m_waiting.front());
  m_waiting.pop_front();
  next.SetResult(true);
}

// The main thread's post box, and the workers

namespace {

using Clock = std::chrono::steady_clock;

class Workers {
 public:
  ~Workers() {
    {
      const std::lock_guard lock(m_mutex);
      m_ending = true;
    }
    m_wake.notify_all();
    for (auto& thread : m_threads) thread.join();
  }

  void Add(std::function<void()> work) {
    {
      const std::lock_guard lock(m_mutex);
      m_work.push_back(std::move(work));
      // A worker that was notified but has not woken yet still counts as idle, hence the
      // comparison with the queue's length: with one idle and two pieces queued, another thread
      // starts, up to kMost.
      if (m_threads.size() < kMost && m_idle < m_work.size()) m_threads.emplace_back([this] { Run(); });
    }
    m_wake.notify_one();
  }

 private:
  static constexpr size_t kMost = 4;
  void Run() {
    std::unique_lock lock(m_mutex);
    while (true) {
      ++m_idle;
      m_wake.wait(lock, [this] { return m_ending || !m_work.empty(); });
      --m_idle;
      // Only an empty queue ends a worker, so at shutdown the work still queued is done before the
      // destructor's join returns.
      if (m_work.empty()) return;
      const auto work = std::move(m_work.front());
      m_work.pop_front();
      lock.unlock();
      work();
      lock.lock();
    }
  }
  std::mutex m_mutex;
  std::condition_variable m_wake;
  std::deque<std::function<void()>> m_work;
  std::vector<std::thread> m_threads;
  size_t m_idle = 0;
  bool m_ending = false;
};

struct PostBox {
  std::mutex mutex;
  std::condition_variable arrived;
  std::vector<std::function<void()>> posted;
  std::unordered_map<int, Clock::time_point> running;  // background work and when it is given up
  int lastId = 0;
  bool isAwaited = false;  // only the main thread asks
};
// Never destroyed: workers and the network use it to the very end.
PostBox& TheBox() {
  static PostBox& box = *new PostBox();
  return box;
}

Clock::time_point InSeconds(double seconds) {
  return Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
}

}  // namespace

void PostToMainThread(std::function<void()> work) {
  PostBox& box = TheBox();
  {
    const std::lock_guard lock(box.mutex);
    box.posted.push_back(std::move(work));
  }
  box.arrived.notify_all();
}

void detail::RunPostedWork() {
  PostBox& box = TheBox();
  if (box.isAwaited) Background::WaitForAll();
  std::vector<std::function<void()>> work;
  {
    const std::lock_guard lock(box.mutex);
    // Swapped out under the lock and run without it, so that an item may post more work without a
    // deadlock; that work waits for the next call.
    work.swap(box.posted);
  }
  for (const auto& item : work) {
    try {
      item();
    } catch (const std::exception& error) {
      Log::Exception("Work on the main thread failed: {0}", error.what());
    }
  }
}

int Background::Begin(double longestSeconds) {
  PostBox& box = TheBox();
  const std::lock_guard lock(box.mutex);
  box.running[++box.lastId] = InSeconds(longestSeconds);
  return box.lastId;
}

void Background::End(int id, std::function<void()> done) {
  PostBox& box = TheBox();
  {
    const std::lock_guard lock(box.mutex);
    // Dropped when its world has ended. The function itself is given to the main thread: what it holds dies
    // there.
    const bool wanted = box.running.erase(id) > 0;
    box.posted.push_back(wanted ? std::move(done) : [done = std::move(done)] {});
  }
  box.arrived.notify_all();
}

void Background::WaitForAll(double longestSeconds) {
  PostBox& box = TheBox();
  const auto latest = InSeconds(longestSeconds);
  std::unique_lock lock(box.mutex);
  while (!box.running.empty()) {
    // The latest end among the running work, capped by the caller's limit: ends in 5 and 30
    // seconds with a limit of 10 give 10. It is found anew in each round, since End removes
    // entries.
    auto limit = Clock::time_point::min();
    for (const auto& [id, end] : box.running) limit = std::max(limit, end);
    limit = std::min(limit, latest);
    // Giving up leaves the entries in place, so work that ends later still delivers its callback.
    if (Clock::now() >= limit) return;
    box.arrived.wait_until(lock, limit);
  }
}

void Background::AwaitInEachFrame() { TheBox().isAwaited = true; }

void RunOnWorkerThread(std::function<void()> work, std::function<void(std::exception_ptr error)> done,
                       double longestSeconds) {
  static Workers workers;
  const int id = Background::Begin(longestSeconds);
  workers.Add([id, work = std::move(work), done = std::move(done)]() mutable {
    // An exception must not leave the worker's thread, which would end the program; it travels to
    // done as a pointer instead.
    std::exception_ptr error;
    try {
      work();
    } catch (...) {
      error = std::current_exception();
    }
    Background::End(id, [done = std::move(done), error] { done(error); });
  });
}

void detail::ResetTasks() {
  // Work under way belongs to the world that ends: let it finish, then drop what it has to say.
  Background::WaitForAll();
  PostBox& box = TheBox();
  std::vector<std::function<void()>> dropped;
  {
    const std::lock_guard lock(box.mutex);
    // Work that outlasted the wait no longer finds its id in End, and so its callback is dropped
    // there.
    box.running.clear();
    dropped.swap(box.posted);
  }
  // Freed outside the lock, because destroying these functions can destroy task sources and the
  // coroutines that wait for them, whose destructors may post again.
  dropped.clear();
  for (const auto& sleeper : std::exchange(TheState().sleepers, {}))
    if (sleeper.task) sleeper.task.destroy();
}

}  // namespace engine
