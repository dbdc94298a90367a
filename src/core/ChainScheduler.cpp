#include "core/ChainScheduler.h"

#include "core/Chain.h"
#include "engine/scene/Time.h"

namespace game {

void ChainScheduler::AddChain(std::shared_ptr<Chain> chain, RepeatType repeatType) {
  QueueOf(repeatType).push_back(std::move(chain));
}

bool ChainScheduler::RemoveChain(const std::shared_ptr<Chain>& chain) {
  for (const RepeatType type : {RepeatType::Fixed, RepeatType::Frame, RepeatType::Late}) {
    Queue& queue = QueueOf(type);
    const auto found = std::find(queue.begin(), queue.end(), chain);
    if (found == queue.end()) continue;
    *found = nullptr;
    return true;
  }
  return false;
}

void ChainScheduler::OnFrame() {
  // While time stands still there are no fixed steps, which else would send these here.
  if (Time::Delta() == 0)
    for (auto& chain : QueueOf(RepeatType::Fixed))
      if (chain && chain->Queue() == RepeatType::Frame)
        QueueOf(RepeatType::Frame).push_back(std::move(chain));
  Run(RepeatType::Frame);
}

// Chains started last come first. Steps may start, stop and move chains meanwhile.
void ChainScheduler::Run(RepeatType type) {
  Queue& queue = QueueOf(type);
  std::exception_ptr error;  // of a final step or a bond; the other chains go first
  const auto keepError = [&error](auto&& work) {
    try {
      work();
    } catch (...) {
      if (!error) error = std::current_exception();
    }
  };
  for (size_t i = queue.size(); i-- > 0;) {
    const std::shared_ptr<Chain> chain = queue[i];
    if (!chain) continue;
    bool isAtEnd = true;
    keepError([&] { isAtEnd = chain->Tick(); });
    if (isAtEnd) {
      queue[i] = nullptr;  // before its final step, which may throw
      keepError([&] { chain->Finish(); });
    } else if (queue[i] && chain->Queue() != type) {
      QueueOf(chain->Queue()).push_back(std::move(queue[i]));
    }
  }
  std::erase(queue, nullptr);
  if (error) std::rethrow_exception(error);
}

}  // namespace game
