// Derives what a player's results unlock, so that a record from an older version or from the cloud never
// lacks an unlock that was earned. It only ever adds.
#pragma once

#include <cstdint>

#include "core/Game.h"

namespace game {

// Areas of the game record that an operation has changed.
namespace DataCheckEvent {
constexpr int64_t LevelState = 1;
constexpr int64_t InGameTimes = 2;
constexpr int64_t EnemyManual = 4;
constexpr int64_t TrapManual = 8;
}  // namespace DataCheckEvent

class ArchiveDataCheck {
 public:
  // All checks.
  void Init();
  // The checks of these areas. What they change themselves is checked too, once they are through.
  void SetDirty(int64_t areas);

 private:
  int64_t m_dirty = 0;
  bool m_isChecking = false;
};

}  // namespace game
