/*
 * Turns the calls of a chain expression into steps on one shared Chain, which ChainScheduler runs
 * later. Each step is a function whose result moves the chain on, keeps it at this step for
 * another tick, or ends it. Counters such as elapsed time live inside the step's function, so they
 * start with its first tick and not when the expression is written. Steps that take time also name
 * the queue they are ticked in.
 */
#include "core/Operation.h"

#include <stdexcept>

#include "core/Chain.h"
#include "core/ChainScheduler.h"
#include "engine/scene/Time.h"

namespace game {

void IChainOperation::Pause() {
  if (m_chain) m_chain->isPaused = true;
}

void IChainOperation::Resume() {
  if (m_chain) m_chain->isPaused = false;
}

void IChainOperation::Stop() {
  // Exists comes first, so that stopping during clean-up doesn't make a new scheduler. Finish
  // depends on RemoveChain having succeeded, so a chain that it doesn't remove isn't finished
  // here.
  if (m_chain && ChainScheduler::Exists() && ChainScheduler::Instance().RemoveChain(m_chain))
    m_chain->Finish();
}

INormalOperation Operation::StartChain(RepeatType repeatType) {
  const auto chain = std::make_shared<Chain>();
  // The chain is handed over while still empty; the rest of the expression fills it through the
  // shared pointer.
  ChainScheduler::Instance().AddChain(chain, repeatType);
  return INormalOperation(chain);
}

INormalOperation& INormalOperation::Append(std::function<void()> action) {
  m_chain->Add({.tick = [action = std::move(action)] {
    if (action) action();
    return Chain::kNext;
  }});
  return *this;
}

IRepeatOperation INormalOperation::Repeat(std::function<void()> action) {
  return {*this, RepeatType::Frame, std::move(action)};
}
IRepeatOperation INormalOperation::RepeatFixed(std::function<void()> action) {
  return {*this, RepeatType::Fixed, std::move(action)};
}
IRepeatOperation INormalOperation::RepeatLate(std::function<void()> action) {
  return {*this, RepeatType::Late, std::move(action)};
}

INormalOperation IRepeatOperation::Condition(std::function<bool()> condition) {
  // A missing condition throws here, while the chain is being written, and not later in a tick.
  if (!condition) throw std::invalid_argument("Condition is null!");
  m_chain.m_chain->Add({m_queue, [condition = std::move(condition), action = std::move(m_action)] {
                          // Tested before the action, so a condition that is false from the start
                          // means the action never runs.
                          if (!condition()) return Chain::kNext;
                          if (action) action();
                          return Chain::kStay;
                        }});
  return m_chain;
}

INormalOperation& INormalOperation::Repeat(std::function<void(float)> action, float duration,
                                           bool isUnscaleTime) {
  return AddTimed(RepeatType::Frame, std::move(action), duration, isUnscaleTime);
}
INormalOperation& INormalOperation::RepeatFixed(std::function<void(float)> action, float duration,
                                                bool isUnscaleTime) {
  return AddTimed(RepeatType::Fixed, std::move(action), duration, isUnscaleTime);
}
INormalOperation& INormalOperation::RepeatLate(std::function<void(float)> action, float duration,
                                               bool isUnscaleTime) {
  return AddTimed(RepeatType::Late, std::move(action), duration, isUnscaleTime);
}

INormalOperation& INormalOperation::AddTimed(RepeatType queue, std::function<void(float)> action,
                                             float duration, bool isUnscale) {
  m_chain->Add({queue, [action = std::move(action), duration, isUnscale, elapsed = 0.0f]() mutable {
                  elapsed += isUnscale ? Time::UnscaledDelta() : Time::Delta();
                  // Time is added before the test: with a duration of 0.5 and ticks of 0.2 the
                  // action gets 0.4 and 0.8, and the third tick moves on without calling it. A
                  // duration of 0 leaves here at once, before the division.
                  if (elapsed >= duration) return Chain::kNext;
                  if (action) action(elapsed / duration);
                  return Chain::kStay;
                }});
  return *this;
}

INormalOperation& INormalOperation::Check(std::function<bool()> condition) {
  if (!condition) throw std::invalid_argument("Condition is null!");
  m_chain->Add(
      {.tick = [condition = std::move(condition)] { return condition() ? Chain::kNext : Chain::kEnd; }});
  return *this;
}

INormalOperation& INormalOperation::Wait(float duration, bool isUnscale) {
  // The flag picks both the queue and the clock: scaled waits count down in fixed steps, real-time
  // ones in frames. A wait of 1 with ticks of 0.4 leaves 0.6, 0.2, then -0.2, and so passes on the
  // third.
  m_chain->Add({isUnscale ? RepeatType::Frame : RepeatType::Fixed, [left = duration, isUnscale]() mutable {
                  left -= isUnscale ? Time::UnscaledDelta() : Time::Delta();
                  return left <= 0 ? Chain::kNext : Chain::kStay;
                }});
  return *this;
}

INormalOperation& INormalOperation::WaitFixedTime(float duration, bool isUnscale) {
  // Here the flag picks only the queue; either way a tick takes off one fixed step. With steps of
  // 0.02, a duration of 0.05 takes three ticks.
  m_chain->Add({isUnscale ? RepeatType::Frame : RepeatType::Fixed, [left = duration]() mutable {
                  left -= Time::FixedDelta();
                  return left <= 0 ? Chain::kNext : Chain::kStay;
                }});
  return *this;
}

INormalOperation& INormalOperation::Wait(std::function<bool()> condition) {
  if (!condition) throw std::invalid_argument("ConditionWaitNode Condition can't be Null!");
  m_chain->Add({RepeatType::Frame,
                [condition = std::move(condition)] { return condition() ? Chain::kStay : Chain::kNext; }});
  return *this;
}

INormalOperation& INormalOperation::WaitFrame(int frames) {
  // The step's own first tick counts, so 3 passes on the third tick, and 0 or less passes on the
  // first, just like 1.
  m_chain->Add({RepeatType::Frame,
                [frames, passed = 0]() mutable { return ++passed >= frames ? Chain::kNext : Chain::kStay; }});
  return *this;
}

IChainOperation INormalOperation::Final(std::function<void()> action) {
  m_chain->Add({.tick =
                    [action = std::move(action)] {
                      if (action) action();
                      return Chain::kNext;
                    },
                .isFinal = true});
  // Returned as the base type, which still shares the chain but has no methods for adding steps.
  return *this;
}

INormalOperation& INormalOperation::BindTo(SceneObject* object) {
  // Holds a Ref instead of the bare pointer, so that the test can turn false once the object is
  // destroyed.
  return BindTo([object = Ref(object)] { return static_cast<bool>(object); });
}

INormalOperation& INormalOperation::BindTo(std::function<bool()> lifecycle) {
  m_chain->lifecycle = std::move(lifecycle);
  return *this;
}

}  // namespace game
