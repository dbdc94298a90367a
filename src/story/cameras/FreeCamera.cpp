/*
 * Steers the camera straight from the input, in unscaled time, so that it also moves while the
 * game's time is slowed. posTemp and rotTemp carry the pose from one use to the next: Init or
 * StartFrom sets them, OnEnable goes there, and OnDisable notes where the camera was left.
 */
#include "story/cameras/FreeCamera.h"

#include "engine/scene/Time.h"
#include "story/cameras/CameraController.h"

namespace game {

void FreeCamera::Init() {
  posTemp = cameraPosBackup = Vec3::Up();
  rotTemp = cameraRotBackup = {};
}

void FreeCamera::StartFrom(const Transform& pose) {
  posTemp = pose.Position();
  rotTemp = pose.Rotation();
}

void FreeCamera::OnEnable() { TransferTo_Lock(posTemp, rotTemp); }

void FreeCamera::OnDisable() {
  auto& cameras = CameraController::Instance();
  // If the camera is occupied or gone, the pose noted earlier stays.
  if (cameras.IsOccupied || !cameras.MainCamera()) return;
  posTemp = Self().Position();
  rotTemp = Self().Rotation();
}

void FreeCamera::OnRefresh() {
  if (!CameraController::Instance().MainCamera()) return;
  if (Input::WentDown(Key::Space)) {
    posTemp = cameraPosBackup;
    rotTemp = cameraRotBackup;
    return TransferTo_Lock(posTemp, rotTemp);
  }
  Turn();
  Move();
  Zoom();
}

void FreeCamera::Turn() {
  if (!Input::IsHeld(1)) return;
  const Vec2 degrees = m_hand.Moved() * (PCParams.rotationSpeed * Time::UnscaledDelta());
  Self().Rotate({-degrees.y, 0, 0});
  Self().Rotate({0, degrees.x, 0}, false);
}

void FreeCamera::Move() {
  const Vec3 way{KeyAxis(Key::D, Key::A), KeyAxis(Key::E, Key::Q), KeyAxis(Key::W, Key::S)};
  const float speed = PCParams.moveSpeed * (Input::IsHeld(Key::LeftShift) ? PCParams.extraSpeed : 1);
  Self().Translate(way * (speed * Time::UnscaledDelta()));
}

void FreeCamera::Zoom() {
  const float parted = m_hand.Parted();
  // Fingers that reverse drop what is left of the old zoom: at a scaleSpeed of 5, a total of 10
  // followed by a parting of -2 starts afresh and becomes -10.
  if (parted * totalScale < 0) totalScale = currScale = 0;
  totalScale += AndroidParams.scaleSpeed * parted;
  const float before =
      std::exchange(currScale, Lerp(currScale, totalScale, AndroidParams.interpolationSpeed));
  const float step = (currScale - before) * Time::UnscaledDelta();
  if (std::abs(step) <= 0.00001f)
    totalScale = currScale = 0;
  else
    Self().Translate(Vec3::Forward() * step);
}

}  // namespace game
