// Three sparrows, one on top of the other. With each that is knocked off, the body that traps can hit
// changes.
#pragma once

#include "enemies/EnemyController.h"

namespace game {

struct CapsuleShape {
  Vec3 Center;
  float Radius = 0;
  float Height = 0;
  FIELDS(CapsuleShape, Center, Radius, Height)
};

class TripleBridController : public EnemyController {
 public:
  std::vector<CapsuleShape> StageShape;  // by the stages of its Corpse; 0 is the whole one
  FIELDS_EXTENDING(TripleBridController, EnemyController, StageShape)

 private:
  void OnInit() override;
  void OnPieceStageChanged(int stage);
};

}  // namespace game
