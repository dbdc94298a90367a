#include "core/Chain.h"

#include <stdexcept>

namespace game {

namespace {

// Lists of steps are used again, since chains are short and many.
constexpr size_t kMostSpareLists = 100;
std::vector<std::vector<Chain::Step>>& SpareLists() {
  static std::vector<std::vector<Chain::Step>> lists;
  return lists;
}

}  // namespace

void Chain::Add(Step step) {
  if (m_isFinished) return;
  if (m_steps.empty() && !SpareLists().empty()) {
    m_steps = std::move(SpareLists().back());
    SpareLists().pop_back();
  }
  const bool hasFinal = !m_steps.empty() && m_steps.back().isFinal;
  if (hasFinal && step.isFinal) throw std::logic_error("Repeat Final Operation !");
  m_steps.insert(m_steps.end() - hasFinal, std::move(step));
}

bool Chain::Tick() {
  if (m_current >= m_steps.size()) return true;
  if (isPaused) return false;
  while (true) {
    if (lifecycle && !lifecycle()) return true;
    // Taken out while it runs, since it may finish this very chain.
    auto tick = std::move(m_steps[m_current].tick);
    int advance = kEnd;
    try {
      advance = tick();
    } catch (...) {  // ends the chain, and is no news: what the steps work on may be gone
    }
    if (m_isFinished || advance == kEnd) return true;
    m_steps[m_current].tick = std::move(tick);
    m_current += static_cast<size_t>(advance);
    if (m_current >= m_steps.size()) return true;
    if (m_steps[m_current].queue != RepeatType::None) return false;
  }
}

void Chain::Finish() {
  if (m_isFinished) return;
  m_isFinished = true;
  auto steps = std::move(m_steps);
  std::function<int()> final;
  if (m_current + 1 < steps.size() && steps.back().isFinal) final = std::move(steps.back().tick);
  steps.clear();
  if (SpareLists().size() < kMostSpareLists) SpareLists().push_back(std::move(steps));
  if (final) final();
}

RepeatType Chain::Queue() const {
  const RepeatType queue = m_current < m_steps.size() ? m_steps[m_current].queue : RepeatType::None;
  return queue == RepeatType::None ? RepeatType::Fixed : queue;
}

}  // namespace game
