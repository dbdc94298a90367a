/*
 * Runs coroutines that belong to scene objects. StartRoutine moves the frame into a shared
 * RoutineState, files it under its owner and resumes it; each co_await then passes through an
 * await_transform overload that arranges what will wake it. When a routine ends, End destroys the
 * frame and resumes those that still wait for it.
 */
#include "engine/scene/Routine.h"

#include "engine/base/Log.h"
#include "engine/scene/WorldState.h"

namespace engine {

using detail::RoutineState;
using detail::TheState;

namespace detail {

void RoutineState::Resume() {
  const auto self = shared_from_this();  // what it does may drop all other names of it
  // While this is set, Stop only marks the routine as ended, because a running frame can't be
  // destroyed. End follows once control is back here.
  executing = true;
  frame.resume();
  executing = false;
  if (ended || frame.done()) End();
}

void RoutineState::Stop() {
  if (ended) return;
  const auto self = shared_from_this();
  ended = true;
  // waitsFor is cleared before the inner one stops, so the inner one's End doesn't resume this
  // routine.
  if (const auto inner = std::exchange(waitsFor, nullptr)) inner->Stop();
  if (!executing) End();
}

void RoutineState::End() {
  if (!frame) return;
  ended = true;
  // Cleared before it is destroyed, so a destructor in the frame that leads back to End finds
  // nothing to do.
  std::exchange(frame, nullptr).destroy();
  auto& state = TheState();
  if (const auto list = state.routines.find(ownerKey); list != state.routines.end()) {
    std::erase(list->second, shared_from_this());
    if (list->second.empty()) state.routines.erase(list);
  }
  for (const auto& entry : std::exchange(waiters, {})) {
    const auto waiter = entry.lock();
    if (!waiter || waiter->ended || waiter->waitsFor.get() != this) continue;
    waiter->waitsFor = nullptr;
    waiter->Resume();
  }
}

RoutineHandle StartRoutine(SceneObject& owner, Routine routine) {
  if (!owner.IsAlive()) throw DestroyedError("the object '" + owner.Name() + "' has been destroyed");
  if (!owner.IsActive()) {
    Log::Warning("A routine can't start on the inactive object '{0}'.", owner.Name());
    return {};
  }
  const auto state = std::make_shared<RoutineState>();
  state->frame = routine.Take();
  if (!state->frame) return {};
  state->frame.promise().state = state.get();
  state->owner = &owner;
  state->ownerKey = &owner;
  // Filed before the first Resume, so End can also take a routine off the list that finishes at
  // once.
  TheState().routines[&owner].push_back(state);
  state->Resume();
  return RoutineHandle(state);
}

void StopRoutinesOf(SceneObject& object) {
  const auto list = TheState().routines.find(&object);
  if (list == TheState().routines.end()) return;
  // A copy, since a routine that ends erases itself from the list, and the last one erases the
  // list.
  for (const auto& routine : std::vector(list->second)) routine->Stop();
}

}  // namespace detail

Routine::~Routine() {
  if (m_frame) m_frame.destroy();
}

void RoutineHandle::Stop() {
  if (m_state) m_state->Stop();
}

bool RoutineHandle::IsRunning() const { return m_state && !m_state->ended; }

void Routine::promise_type::unhandled_exception() {
  try {
    // Rethrown only to learn its type. Nothing leaves this function, so the coroutine goes on to
    // its final suspension and ends like any other, waking its waiters.
    throw;
  } catch (const std::exception& error) {
    Log::Error("A routine of '{0}' ended by an error: {1}", state->owner ? state->owner->Name() : "?",
               error.what());
  } catch (...) {
    Log::Error("A routine ended by an unknown error.");
  }
}

Routine::promise_type::Suspend Routine::promise_type::await_transform(Wait wait) {
  // A routine that has stopped itself isn't put to sleep but still suspends; Resume then sees
  // ended and destroys the frame.
  if (!state->ended) detail::PutToSleep(std::move(wait), state->shared_from_this(), nullptr);
  return {};
}

Routine::promise_type::Suspend Routine::promise_type::await_transform(Routine routine) {
  if (state->ended) return {};
  RoutineHandle inner = detail::StartRoutine(*state->owner, std::move(routine));
  if (state->ended) inner.Stop();  // the inner one has stopped this one before it first waited
  return await_transform(std::move(inner));
}

Routine::promise_type::Suspend Routine::promise_type::await_transform(RoutineHandle other) {
  if (state->ended) return {};
  const auto& inner = other.m_state;
  if (!inner || inner->ended) return {true};
  state->waitsFor = inner;
  // The waiter holds the inner one strongly but is held weakly, so the two don't keep each other
  // alive.
  inner->waiters.push_back(state->weak_from_this());
  return {};
}

}  // namespace engine
