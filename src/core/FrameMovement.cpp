/*
 * Keeps one running sum for each kind of movement, stamped with the fixed step it was begun in.
 * The stamp replaces a reset call: the first write of a new step starts the sum afresh, and
 * GetMovement ignores a sum whose stamp is too old.
 */
#include "core/FrameMovement.h"

#include "core/TimeManager.h"

namespace game {

FrameMovement::FrameMovement(bool isRecordPerExtrudingMovement, bool isRecordPerWallMovement) {
  // Naming the key creates its empty list; being in the map is what marks a kind as recorded.
  if (isRecordPerExtrudingMovement) m_details[MovementType::Extruding];
  if (isRecordPerWallMovement) m_details[MovementType::Wall];
}

void FrameMovement::SetMovement(Vec3 movement, MovementType type) {
  Sum& sum = m_sums[static_cast<size_t>(type)];
  const auto detail = m_details.find(type);
  const int step = TimeManager::FixedTimeStep();
  if (sum.step != step) {
    sum = {{}, step};
    if (detail != m_details.end()) detail->second.clear();
  }
  sum.movement += movement;
  if (detail != m_details.end()) detail->second.push_back(movement);
}

Vec3 FrameMovement::GetMovement(MovementType type) const {
  const Sum& sum = m_sums[static_cast<size_t>(type)];
  // A sum begun in step 7 is read in steps 7 and 8, and gives zero from 9 on.
  return std::abs(TimeManager::FixedTimeStep() - sum.step) <= 1 ? sum.movement : Vec3();
}

Vec3 FrameMovement::GetTotalMovement() const {
  Vec3 total;
  for (int type = 0; type < static_cast<int>(MovementType::Max); ++type)
    total += GetMovement(static_cast<MovementType>(type));
  return total;
}

const std::vector<Vec3>* FrameMovement::GetMovementDetail(MovementType type) const {
  const auto detail = m_details.find(type);
  return detail == m_details.end() ? nullptr : &detail->second;
}

}  // namespace game
