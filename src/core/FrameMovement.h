#pragma once

#include <array>
#include <map>
#include <vector>

#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

enum class MovementType {
  Player,        // pushes by other bodies
  Wall,          // pushes out of walls
  Offset,        // thrown back
  OverrideWalk,  // walking by script
  Extruding,
  Max
};

// What has moved a body since its last fixed step, added up for each kind. Contacts write it, the body's next
// step reads it. What nobody renews reads as zero one step later.
class FrameMovement {
 public:
  // For these kinds the single movements are kept as well.
  FrameMovement(bool isRecordPerExtrudingMovement, bool isRecordPerWallMovement);

  void SetMovement(Vec3 movement, MovementType type);
  Vec3 GetMovement(MovementType type) const;
  Vec3 GetTotalMovement() const;
  // None when the kind isn't recorded.
  const std::vector<Vec3>* GetMovementDetail(MovementType type) const;

 private:
  struct Sum {
    Vec3 movement;
    int step = 0;  // the fixed step in which it was begun
  };
  std::array<Sum, static_cast<size_t>(MovementType::Max)> m_sums;
  std::map<MovementType, std::vector<Vec3>> m_details;
};

}  // namespace game
