/*
 * Moves the editor's camera around a centre point that slides over the ground. In each frame it
 * either glides back to the first view or steers by turning, zooming and dragging, all relative to
 * that centre. Camera and centre are moved together, so the distance between them changes only by
 * zooming.
 */
#include "editor/terrain/Editor_CameraController.h"

#include "editor/TerrainEditManager.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"

namespace game {

REGISTER_CLASS(Editor_CameraController)

void Editor_CameraController::Init() {
  Transform& camera = GetTransform();
  translateRange = TerrainEditManager::Instance().GetBounds();
  if (center) {
    Log::Info("reset camera");
    // The centre jumps back at once; only the camera glides.
    center->SetPositionAndRotation(m_centerBackup.position, m_centerBackup.rotation);
    m_glideStart = {camera.Position(), camera.Rotation()};
    autoMoveTimer = 0;
    isResetting = true;
    return;
  }
  center = &SceneObject::Create("Center").GetTransform();
  center->SetPosition(translateRange.center);
  center->SetForward(ProjectOnPlane(camera.Forward(), Vec3::Up()));
  camera.LookAt(center->Position());
  m_centerBackup = {center->Position(), center->Rotation()};
  m_cameraBackup = {camera.Position(), camera.Rotation()};
}

void Editor_CameraController::OnFrame() {
  if (isResetting)
    Glide();
  else if (center)
    Steer();
  // Also kept up during a glide, so the first steered frame after it sees no jump.
  mousePosition = Input::PointerPosition();
}

float Editor_CameraController::Eased::Step(float asked, float speed) {
  // With 5 left, asking for -2 leaves -2, not 3. With 10 left, nothing asked and a speed of 0.1,
  // the step is 1 and 9 remain.
  remaining = asked * remaining < 0 ? asked : remaining + asked;
  const float step = remaining * Clamp01(speed);
  remaining -= step;
  return step * Time::UnscaledDelta();
}

void Editor_CameraController::Steer() {
  constexpr float kNotch = 0.1f;
  const auto dragged = [this](int button) {
    // The frame of the press gives no drag, since that movement came before it.
    return Input::IsHeld(button) && !Input::WentDown(button) ? Input::PointerPosition() - mousePosition
                                                             : Vec2();
  };
  Transform& camera = GetTransform();
  const float speed = PCParams.interpolationSpeed;

  const float angle = m_angle.Step(dragged(1).x * PCParams.rotationSpeed, speed);
  camera.RotateAround(center->Position(), Vec3::Up(), angle);
  center->Rotate({0, angle, 0}, false);
  // Neither into the map nor out of its sight.
  const float distance = Distance(camera.Position(), center->Position());
  // The current distance widens the limits, so a camera already outside them isn't pushed. At 10
  // away, zooming in stops after 7; at 2 away it does nothing.
  const float nearest = std::min(distance, 3.0f),
              farthest = std::max(distance, 4 * translateRange.extents.Length());
  const float zoom = m_scale.Step(Input::Wheel().y * kNotch * PCParams.scaleSpeed, speed);
  camera.Translate(camera.Forward() * Clamp(zoom, distance - farthest, distance - nearest), false);

  if (const Vec2 moved = dragged(0); moved != Vec2() && !isLockTranslate) {
    const Vec2 pointer = Input::PointerPosition();
    m_way += LevelCamera::GroundWay(*GetComponent<Camera>(), pointer - moved, pointer, center->Position().y) *
             PCParams.moveSpeed;
  }
  const Vec3 from = center->Position(), low = translateRange.Min(), high = translateRange.Max();
  const Vec3 step = m_way * Clamp01(speed);
  m_way -= step;
  // The view goes against the hand, so the ground seems to follow it.
  Vec3 to = from - step;
  to = {Clamp(to.x, low.x, high.x), from.y, Clamp(to.z, low.z, high.z)};
  center->SetPosition(to);
  // Uses the clamped way, so the camera stops with the centre at the edge.
  camera.Translate(to - from, false);
}

void Editor_CameraController::Glide() {
  autoMoveTimer += Time::UnscaledDelta();
  isResetting = autoMoveTimer < autonMoveTime;
  // The last frame takes 1 whatever the curve says, to end exactly on the first view. A time of 0
  // gets here without a division.
  const float eased = isResetting ? autoMoveCurve.Evaluate(autoMoveTimer / autonMoveTime) : 1;
  GetTransform().SetPositionAndRotation(Lerp(m_glideStart.position, m_cameraBackup.position, eased),
                                        Slerp(m_glideStart.rotation, m_cameraBackup.rotation, eased));
}

}  // namespace game
