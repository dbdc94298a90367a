// Steers the editor's camera: the right button turns it, the wheel zooms, the left button drags the map.
#pragma once

#include "core/TMonoSingleton.h"
#include "engine/base/Curve.h"
#include "story/cameras/LevelCamera.h"

namespace game {

class Editor_CameraController : public TSceneSingleton<Editor_CameraController> {
 public:
  LevelCamera::CameraParams PCParams;
  // Of the glide back to the first view
  Curve autoMoveCurve;
  float autonMoveTime = 0.5f;
  FIELDS(Editor_CameraController, PCParams, autoMoveCurve, autonMoveTime)

  bool isLockTranslate = false;

  // The first call takes the view as it is; later ones glide back to it.
  void Init();
  // Within which the middle of the view stays.
  void SetBounds(Bounds bounds) { translateRange = bounds; }

  void OnFrame() override;

 private:
  // Follows what is asked for with some delay, and forgets the rest when the direction changes.
  struct Eased {
    float remaining = 0;
    float Step(float asked, float speed);
  };
  struct Placement {
    Vec3 position;
    Quat rotation;
  };
  void Steer();
  void Glide();

  Ref<Transform> center;
  Bounds translateRange;
  Vec2 mousePosition;
  Eased m_angle, m_scale;
  Vec3 m_way;  // that the ground still has to go to be below the hand
  Placement m_centerBackup, m_cameraBackup, m_glideStart;
  bool isResetting = false;
  float autoMoveTimer = 0;
};

}  // namespace game
