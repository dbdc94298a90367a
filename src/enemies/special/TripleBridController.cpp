/*
 * Fits the body's capsule and its flying height to what is left of the unit, each time the corpse
 * reports another stage.
 */
#include "enemies/special/TripleBridController.h"

#include "enemies/behaviour/InternalBlackboardData.h"
#include "enemies/corpses/Corpse.h"
#include "engine/physics/CapsuleCollider.h"

namespace game {

REGISTER_CLASS(TripleBridController)

void TripleBridController::OnInit() {
  EnemyController::OnInit();
  GetCorpse().OnPieceStepChanged.Add({this, &TripleBridController::OnPieceStageChanged});
}

void TripleBridController::OnPieceStageChanged(int stage) {
  // The cast makes a negative stage huge, so one test covers both ends.
  if (static_cast<size_t>(stage) >= StageShape.size()) return;
  const CapsuleShape& shape = StageShape[static_cast<size_t>(stage)];
  InternalBlackboardData& data = InternalData();
  const float pulledDown = data.FlyOffset.y - data.FlyHeight;  // by a gravity field
  BodyCollider().SetCenter(shape.Center - Vec3::Up() * pulledDown);
  BodyCollider().SetRadius(shape.Radius);
  BodyCollider().SetHeight(shape.Height);
  data.FlyOffset = Vec3::Up() * (shape.Center.y - shape.Height / 2);
  // Keeps the pull: offset 3 and height 2 mean 1, so a shape with centre 3 and height 2 gives
  // offset 2 and height 1.
  data.FlyHeight = data.FlyOffset.y - pulledDown;
}

}  // namespace game
