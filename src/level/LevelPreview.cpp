/*
 * Flies the camera along the map before play, shows the title card meanwhile, and brings the
 * camera back to where it was. Init works out both ends of the flight and must come before
 * WaitPreview, whose routine runs Fly and then Return. Both poll IsCutShort, and m_click remembers
 * between them that the player has clicked.
 */
#include "level/LevelPreview.h"

#include "core/GlobalInfos.h"
#include "core/UIViewName.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "level/LevelViews.h"
#include "story/cameras/CameraController.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"

namespace game {

namespace {

// From where the lens, tilted down by these degrees, sees all that lies up to depth before and behind its
// target.
float DistanceToSee(float depth, float tilt, const Camera& lens) {
  // The near edge decides, as it lies closest to the lens. Depth 10, a tilt of 50 and a field of
  // view of 60 give 10 * (0.77 / 0.58 + 0.64), about 19.7.
  const float down = tilt * kDegreesToRadians;
  return depth * (std::sin(down) / std::tan(lens.fieldOfView / 2 * kDegreesToRadians) + std::cos(down));
}

}  // namespace

void LevelPreview::Init(int level, LevelMode mode) {
  m_level = level;
  Init("", mode);
}

void LevelPreview::Init(std::string levelNameKey, LevelMode mode) {
  m_levelNameKey = std::move(levelNameKey);
  m_mode = mode;
  CameraPriview();
}

// From the camera's left to its right, along the nearer of the map's axes.
void LevelPreview::CameraPriview() {
  const Camera* camera = CameraController::Instance().MainCamera();
  m_camera = camera ? &camera->GetTransform() : nullptr;
  if (!m_camera) return;
  const auto map = GlobalInfos::Get(TerrainAttribute::BoundingBox);
  const Vec3 right = m_camera->Right();
  // A camera whose right is (0.9, 0, -0.4) flies along (1, 0, 0).
  const Vec3 way =
      std::abs(right.x) > std::abs(right.z) ? Vec3(Sign(right.x), 0, 0) : Vec3(0, 0, Sign(right.z));
  const Vec3 away = Quat::AngleAxis(Angle, way) * Cross(Vec3::Up(), way);
  const float depth = way.x != 0 ? map.extents.z : map.extents.x;
  const Vec3 offset = away * std::max(Distance, DistanceToSee(depth, Angle, *camera));
  m_cameraForward = -away;
  // Since way has a single component, the product moves the start along that axis alone, by half
  // the map's size.
  m_moveStartPos = map.center - way * map.extents + offset;
  m_moveTargetPos = map.center + way * map.extents + offset;
  m_cameraOriginPos = m_camera->Position();
  m_cameraOriginRotation = m_camera->Rotation();
}

RoutineHandle LevelPreview::WaitPreview() { return m_waitCorou = StartRoutine(Wait()); }

Routine LevelPreview::Wait() {
  // Without a camera neither the flight nor the title card begins.
  if (!m_camera) co_return;
  const LevelTitleParams title{m_level, m_mode, 3.5f, m_levelNameKey};
  m_opera = Operation::StartChain(RepeatType::Fixed).BindTo(&Owner()).Wait(1.5f).Append([title] {
    UIManager::OpenView(UIViewName::LevelTitleView, title);
  });
  const Hold camera = CameraController::Instance().HoldCamera();
  co_await Fly();
  co_await Return();
  // Input stays held through the way back, so a click that cut the flight short can't reach the
  // map before the camera is home.
  m_click.Release();
}

// Whoever clicks wants to begin. Nothing else hears that click, nor its end.
bool LevelPreview::IsCutShort() {
  if (!m_click && Input::WentDown(0) && !UIManager::IsWorldCovered()) {
    m_click = UIManager::HoldInput();
    UIUtilities::ForgetPress();  // it may last longer than the flight
    EndTitle();
  }
  return static_cast<bool>(m_click);
}

void LevelPreview::EndTitle() {
  m_opera.Stop();
  UIManager::CloseView(UIViewName::LevelTitleView);
}

// At the end it stays for a moment.
Routine LevelPreview::Fly() {
  // The position reaches its target after 6 seconds, and the remaining 0.7 keep x at 1.
  for (float timer = 0; timer < Duration + Stay && !IsCutShort();) {
    timer += Time::UnscaledDelta();
    const float x = Clamp01(timer / Duration);
    m_camera->SetPosition(Lerp(m_moveStartPos, m_moveTargetPos, x * x * (3 - 2 * x)));
    m_camera->SetForward(m_cameraForward);
    co_await NextFrame();
  }
}

Routine LevelPreview::Return() {
  const Vec3 position = m_camera->Position();
  const Quat rotation = m_camera->Rotation();
  // A distance of 32 takes 2 seconds. If the camera is already home the span is 0, and the loop
  // with its division is skipped.
  const float span = (position - m_cameraOriginPos).Length() / BackSpeed;
  for (float timer = 0; timer < span;) {
    // A click speeds up the return as well: a span of 2 seconds runs 5 times as fast and takes
    // 0.4.
    timer += Time::UnscaledDelta() * (IsCutShort() ? std::max(1.0f, span / ShortReturn) : 1);
    const float progress = Clamp01(timer / span);
    m_camera->SetPositionAndRotation(Lerp(position, m_cameraOriginPos, progress),
                                     Slerp(rotation, m_cameraOriginRotation, progress));
    co_await NextFrame();
  }
}

// A stopped routine doesn't reach its own release of the click, so that is done here.
void LevelPreview::Stop() {
  m_waitCorou.Stop();
  m_click.Release();
  EndTitle();
}

}  // namespace game
