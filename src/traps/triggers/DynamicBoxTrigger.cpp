/*
 * Fits a box to the free way ahead of the trap in each frame. CalculateCastDistance stores how far
 * a ray gets before a wall, and ResizeCollider lays the box over that stretch, less the ignored
 * cells. The second works from the stored m_castDistance, so the first has to run before it, as in
 * Fit.
 */
#include "traps/triggers/DynamicBoxTrigger.h"

#include "core/GlobalInfos.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "traps/TrapBase.h"
#include "traps/chemistry/TrapAttackElement.h"

namespace game {

REGISTER_CLASS(DynamicBoxTrigger)

namespace {

constexpr float kLongestReach = 1000;

// Shown outside a level, a trap has no map.
float SizeOfCells() {
  const float size = GlobalInfos::Get(TerrainAttribute::Size);
  return size > 0 ? size : 1;
}

// This is called in every frame, so it writes to the collider only what has changed.
void Reshape(BoxCollider& box, Vec3 center, Vec3 size) {
  if (box.Center() != center) box.SetCenter(center);
  if (box.Size() != size) box.SetSize(size);
}

}  // namespace

void DynamicBoxTrigger::OnCreate() {
  TriggerBase::OnCreate();
  m_boxCollider = GetComponent<BoxCollider>();
}

void DynamicBoxTrigger::Fit() {
  CalculateCastDistance();
  ResizeCollider();
}

float DynamicBoxTrigger::CalculateCastDistance() {
  const float cells = distance < 0 ? kLongestReach : std::min(distance, kLongestReach);
  // The ray starts at the object, but the reach starts at offset: 3 cells of size 1 with an offset
  // of 0.5 cast 3.5, and a wall at 2 leaves a reach of 1.5.
  const float length = cells * SizeOfCells() + offset;
  const Vec3 ahead = (m_trapBase ? m_trapBase->GetTransform() : GetTransform()).Forward();
  const RayHit wall = Physics::Raycast(GetTransform().Position(), ahead, length, wallLayers);
  return m_castDistance = (wall ? wall.distance : length) - offset;
}

void DynamicBoxTrigger::ResizeCollider() {
  if (!m_boxCollider) return;
  const Transform& place = GetTransform();
  const float skipped = SizeOfCells() * static_cast<float>(ignoreGrid);
  // A wall nearer than offset makes m_castDistance negative, and ignored cells may exceed it; both
  // end in a length of 0.
  const float length = std::max(m_castDistance - skipped, 0.0f);
  // With a reach of 3, one ignored cell of size 1 and an offset of 0.5, the length is 2 and the
  // middle lies 2.5 ahead, so the box covers 1.5 to 3.5.
  const Vec3 center = place.InverseTransformVector(place.Forward() * (length / 2 + offset + skipped));
  const Vec3 size = LocalSize(place, {colliderSize.x, colliderSize.y, length});
  Reshape(*m_boxCollider, center, size);
  // The elements that powers have put on it reach as far.
  for (const Transform* child : place.Children())
    if (auto* box = child->GetComponent<BoxCollider>(); box && child->GetComponent<TrapAttackElement>())
      Reshape(*box, center, size);
}

}  // namespace game
