// The steps of a running chain, and where it stands.
#pragma once

#include <climits>
#include <functional>
#include <vector>

#include "core/Operation.h"

namespace game {

class Chain {
 public:
  // What a step's tick returns: how many steps to go on.
  static constexpr int kStay = 0, kNext = 1, kEnd = INT_MAX;

  struct Step {
    RepeatType queue = RepeatType::None;  // none for steps that take no time
    std::function<int()> tick;
    bool isFinal = false;
  };

  // The final step stays last.
  void Add(Step step);
  // Runs steps until one takes time. True when the chain is at its end: Finish it then.
  bool Tick();
  // Runs the final step if it hasn't been reached. What that throws comes through.
  void Finish();

  // Where the current step wants to be ticked.
  RepeatType Queue() const;

  bool isPaused = false;
  std::function<bool()> lifecycle;

 private:
  std::vector<Step> m_steps;
  size_t m_current = 0;
  bool m_isFinished = false;
};

}  // namespace game
