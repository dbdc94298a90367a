/*
 * Switches between the level's camera and the free one, and locks or unlocks the former.
 * InitCamera needs the map's bounds and sets up both. Freezing and unfreezing just leave a wish in
 * lockMovement, which Refresh_ passes on as soon as the mode is Restrictive.
 */
#include "editor/prototype/tools/CameraTool.h"

#include "core/EventManager.h"
#include "editor/prototype/LevelEditor.h"
#include "editor/prototype/views/WarningTips.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "story/cameras/CameraController.h"

namespace game::prototype {

namespace {

// False when it was so already.
bool LockLevelCamera(bool isLocked) {
  return EventManager::Instance()
      .DispatchUniqueEvent(CameraEvent::LevelCamera_LockMovement, isLocked)
      .value_or(false);
}

// The level's camera comes too near for editing. From here all cells lie between the panels.
void FrameWholeMap(const Bounds& map) {
  auto& cameras = CameraController::Instance();
  const float aspect = static_cast<float>(Screen::Size().x) / static_cast<float>(Screen::Size().y);
  // A map 32 wide and 10 deep at aspect 1.6 gives max(10, 20, 4) = 20, so the camera stands 60
  // away from the point at z = -3.2.
  const float span = std::max({map.Size().z, map.Size().x / aspect, 4.0f});
  const Quat view = Quat::Euler(55, 0, 0);
  const Vec3 middle{0, 0, -0.16f * span};
  cameras.MainCamera()->fieldOfView = 30;
  cameras.MainCamera()->GetTransform().SetPositionAndRotation(middle - view.Forward() * (3 * span), view);
  cameras.GetLevelCamera().InitOrigin();
}

}  // namespace

void CameraTool::InitOnce_() {
  using namespace ToolEvent;
  Serve(CameraTool_InitCamera, {this, &CameraTool::InitCamera});
  Serve(CameraTool_FreezeCamera, [this] { lockMovement = true; });
  Serve(CameraTool_UnfreezeCamera, [this] { lockMovement = false; });
  Serve(CameraTool_ToggleCameraMode, {this, &CameraTool::ToggleCameraMode});
}

void CameraTool::InitCamera() {
  const std::optional<Bounds> map = DispatchEvent(ToolEvent::MapTool_GetMapBoundingBox);
  if (!map) return Log::Error("Init camera fail.");
  auto& cameras = CameraController::Instance();
  cameras.Init<LevelCamera>(LevelEditor::Instance().LevelID, *map);
  FrameWholeMap(*map);
  cameras.Init<FreeCamera>();
  cameras.freeCamera.StartFrom(cameras.MainCamera()->GetTransform());  // its home lies among the tiles
  cameras.Use<LevelCamera>();
  mode = CameraMode::Restrictive;
  // A wish from before must not reach the camera that was just set up.
  lockMovement.reset();
}

void CameraTool::ToggleCameraMode(CameraMode newMode) {
  mode = newMode;
  if (mode == CameraMode::Free) {
    CameraController::Instance().Use<FreeCamera>();
    ShowTip("摄像机模式：自由移动");
  } else if (mode == CameraMode::Restrictive) {
    CameraController::Instance().Use<LevelCamera>();
    ShowTip("摄像机模式：限制区域移动");
  }
}

void CameraTool::Refresh_() {
  if (mode != CameraMode::Restrictive || !lockMovement) return;
  // Taking the wish out sends it once. Of several in a frame the last one counts.
  const bool isLocked = *std::exchange(lockMovement, std::nullopt);
  if (LockLevelCamera(isLocked)) ShowTip(isLocked ? "摄像机移动功能已锁定" : "摄像机移动功能已解锁");
}

// Before InitCamera the mode is Null, and no camera is switched.
void CameraTool::OnEnable() { ToggleCameraMode(mode); }

// The mode is kept, so that OnEnable can return to the free camera. The lock is lifted directly,
// since Refresh_ doesn't run while the tool is inactive.
void CameraTool::OnDisable() {
  CameraController::Instance().Use<LevelCamera>();
  LockLevelCamera(false);
}

}  // namespace game::prototype
