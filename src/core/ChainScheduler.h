// Ticks all chains. The first one started makes it.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "core/Operation.h"
#include "core/TMonoSingleton.h"

namespace game {

class ChainScheduler : public TMonoSingleton<ChainScheduler> {
 public:
  CLASS_NAME(ChainScheduler, "OperationChain.ChainScheduler")

  void AddChain(std::shared_ptr<Chain> chain, RepeatType repeatType);
  // False when it has ended.
  bool RemoveChain(const std::shared_ptr<Chain>& chain);
  // Of those that run, for diagnosis.
  size_t ChainCount() const {
    size_t count = 0;
    for (const Queue& queue : m_queues)
      count += queue.size() - static_cast<size_t>(std::ranges::count(queue, nullptr));
    return count;
  }

  void OnFixedStep() override { Run(RepeatType::Fixed); }
  void OnFrame() override;
  void OnLateFrame() override { Run(RepeatType::Late); }

 private:
  // In order of their start; removed ones are none until their queue's next pass has ended.
  using Queue = std::vector<std::shared_ptr<Chain>>;
  Queue& QueueOf(RepeatType type) { return m_queues.at(static_cast<size_t>(type) - 1); }
  void Run(RepeatType type);

  std::array<Queue, 3> m_queues;
};

}  // namespace game
