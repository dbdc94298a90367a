#pragma once

#include <memory>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Wait.h"

namespace game {

// For waiting until somebody has called back, which may be after the routine has been stopped. Copies are the
// same one.
class Completion {
 public:
  void Finish() const { *m_isDone = true; }
  Delegate<void()> Callback() const {
    return [self = *this] { self.Finish(); };
  }
  Routine Wait() const {
    while (!*m_isDone) co_await NextFrame();
  }

 private:
  std::shared_ptr<bool> m_isDone = std::make_shared<bool>(false);
};

}  // namespace game
