#pragma once

#include "story/cameras/CameraBase.h"

namespace game {

// For developers: W, A, S, D, Q and E fly, faster with Shift; the right button turns, and Space leads home.
class FreeCamera : public CameraBase {
 public:
  struct CameraParams {
    float rotationSpeed = 10;
    float scaleSpeed = 5;
    float moveSpeed = 1;
    float extraSpeed = 2.5f;
    float interpolationSpeed = 0.15f;
    FIELDS(CameraParams, rotationSpeed, scaleSpeed, moveSpeed, extraSpeed, interpolationSpeed)
  };
  CameraParams PCParams, AndroidParams;  // for mouse and keys; for the pinch
  FIELDS_EXTENDING(FreeCamera, CameraBase, PCParams, AndroidParams)

  void Init();
  // Instead of its home, when it is next used.
  void StartFrom(const Transform& pose);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnRefresh() override;

 private:
  void Turn();
  void Move();
  void Zoom();

  float totalScale = 0, currScale = 0;
  Vec3 posTemp;
  Quat rotTemp;
};

}  // namespace game
