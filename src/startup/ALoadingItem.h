// One unit of work of a loading process.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/scene/Routine.h"

namespace game {

class ALoadingItem {
 public:
  virtual ~ALoadingItem() = default;

  // From 0 to 1, which is when it has finished.
  float Progress() const { return m_progress; }
  // What the player reads meanwhile.
  virtual std::string Tips() const = 0;

  Routine Load();

 protected:
  // Ends also when the work has failed.
  virtual Routine LoadImpl() = 0;

  void SetProgress(float target) { m_progress = target; }
  // dp is the progress of a part that leads from start to target.
  void SetProgress(float start, float target, float dp) {
    m_progress = target > start ? start + (target - start) * dp : target;
  }

 private:
  float m_progress = 0;
};

}  // namespace game
