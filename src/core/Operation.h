// Chains of steps that run over time, written in one expression:
//
//   m_opening = Operation::StartChain(RepeatType::Fixed)
//                   .BindTo(&Owner())
//                   .Append([this] { ShowLid(); })
//                   .Repeat([this](float progress) { Turn(progress); }, 0.5f)
//                   .Wait(1)
//                   .Final([this] { m_isOpen = true; });
//
// A chain ends after its last step, by a Check that fails, by a step that throws, with the life it is bound
// to, or by Stop. Its final step runs in any case. A step that takes time moves the chain to the queue that
// it belongs to.
#pragma once

#include <functional>
#include <memory>

#include "core/Game.h"

namespace game {

class Chain;
class IRepeatOperation;

// Where steps are ticked: each frame, each fixed step, or late in each frame.
enum class RepeatType { None, Frame, Fixed, Late };

// A running chain. Copies name the same one; an ended or empty one ignores everything.
class IChainOperation {
 public:
  IChainOperation() = default;
  void Pause();
  void Resume();
  void Stop();

 protected:
  explicit IChainOperation(std::shared_ptr<Chain> chain) : m_chain(std::move(chain)) {}
  std::shared_ptr<Chain> m_chain;
};

// A chain to which steps can be added.
class INormalOperation : public IChainOperation {
 public:
  INormalOperation& Append(std::function<void()> action);

  // Once a tick, while a condition holds: Repeat(action).Condition(condition).
  IRepeatOperation Repeat(std::function<void()> action);
  IRepeatOperation RepeatFixed(std::function<void()> action);
  IRepeatOperation RepeatLate(std::function<void()> action);
  // Once a tick for that long, with a progress from 0 towards 1. It never sees 1 itself: that is for the next
  // step.
  INormalOperation& Repeat(std::function<void(float)> action, float duration, bool isUnscaleTime = false);
  INormalOperation& RepeatFixed(std::function<void(float)> action, float duration,
                                bool isUnscaleTime = false);
  INormalOperation& RepeatLate(std::function<void(float)> action, float duration, bool isUnscaleTime = false);

  // Ends the chain when the condition is false.
  INormalOperation& Check(std::function<bool()> condition);
  // isUnscale: in real time. Otherwise it stands still while the game is paused.
  INormalOperation& Wait(float duration, bool isUnscale = false);
  // Waits while the condition holds.
  INormalOperation& Wait(std::function<bool()> condition);
  INormalOperation& WaitFrame(int frames);
  // Counts fixed steps, whatever the ticks' own length.
  INormalOperation& WaitFixedTime(float duration, bool isUnscale = false);

  // The step that always runs, once.
  IChainOperation Final(std::function<void()> action);

  // The chain ends when the object is destroyed, or when the condition is false. The last one counts.
  INormalOperation& BindTo(SceneObject* object);
  INormalOperation& BindTo(std::function<bool()> lifecycle);

 private:
  friend class Operation;
  friend class IRepeatOperation;
  explicit INormalOperation(std::shared_ptr<Chain> chain) : IChainOperation(std::move(chain)) {}
  INormalOperation& AddTimed(RepeatType queue, std::function<void(float)> action, float duration,
                             bool isUnscale);
};

// A repeated action that still lacks its condition.
class [[nodiscard]] IRepeatOperation {
 public:
  INormalOperation Condition(std::function<bool()> condition);

 private:
  friend class INormalOperation;
  IRepeatOperation(INormalOperation chain, RepeatType queue, std::function<void()> action)
      : m_chain(std::move(chain)), m_queue(queue), m_action(std::move(action)) {}
  INormalOperation m_chain;
  RepeatType m_queue;
  std::function<void()> m_action;
};

class Operation {
 public:
  // First ticked in the next pass of that queue.
  static INormalOperation StartChain(RepeatType repeatType);
};

}  // namespace game
