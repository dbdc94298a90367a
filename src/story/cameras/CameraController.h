// Drives the main camera, whatever scene it stands in:
//
//   auto& cameras = CameraController::Instance();
//   cameras.Init<SphereCamera>(nearPoint, farPoint);
//   cameras.Use<SphereCamera>();
//
// One of its modes moves the camera; a shake comes on top. While the camera is occupied, by a cut-scene or a
// lesson, neither does.
#pragma once

#include <optional>
#include <typeindex>
#include <unordered_map>

#include "core/Hold.h"
#include "core/TMonoSingleton.h"
#include "engine/base/Log.h"
#include "fx/Shaker.h"
#include "story/cameras/FinalKillCamera.h"
#include "story/cameras/FocusCamera.h"
#include "story/cameras/FreeCamera.h"
#include "story/cameras/LevelCamera.h"
#include "story/cameras/LevelSelectorCamera.h"
#include "story/cameras/SphereCamera.h"

namespace game {

class CameraController : public TMonoSingleton<CameraController> {
 public:
  LevelCamera levelCamera;
  LevelSelectorCamera levelSelectorCamera;
  FreeCamera freeCamera;
  FocusCamera focusCamera;
  FinalKillCamera finalKillCamera;
  SphereCamera sphereCamera;
  FIELDS(CameraController, levelCamera, levelSelectorCamera, freeCamera, finalKillCamera, sphereCamera)

  // Once, at the start-up.
  void Init();

  // None when there is no such mode.
  template <class T>
  T* GetCameraCtrl() {
    const auto found = cameraControlMethods.find(typeid(T));
    if (found != cameraControlMethods.end()) return static_cast<T*>(found->second);
    Log::Error("[{0}] Cannot find camera control method: {1}", Class().fullName, ClassOf<T>().fullName);
    return nullptr;
  }
  template <class T, class... Args>
  void Init(Args... args) {
    if (T* mode = GetCameraCtrl<T>()) mode->Init(args...);
    ForgetHolds();
  }
  template <class T>
  void Use() {
    if (T* mode = GetCameraCtrl<T>()) Use(*mode);
  }

  LevelCamera& GetLevelCamera() { return levelCamera; }

  // None in a scene without one.
  Camera* MainCamera();

  // For whoever moves the camera himself. Its animated way back ends, unless told otherwise.
  [[nodiscard]] Hold HoldCamera(bool stopAllCameraCoroutines = true);
  bool IsOccupied = false;  // somebody holds it
  // In separate steps.
  void SetOccupied(bool isOccupied) { SetOccupied(isOccupied, true); }
  void SetOccupied(bool isOccupied, bool stopAllCameraCoroutines);
  // Occupied for as long as the flight lasts, however that ends.
  void OccupyDuring(Tween flight);
  void EndFlight() { m_flight.reset(); }
  // Leaves the camera where it is; a flight that had occupied it lets it go.
  void StopFlights();

  // A new place within the intensity after each interval. isFade: it dies away.
  void Shake(float duration, float interval, float intensity, bool isFade);

  // Lays the interface over all cameras of a new scene.
  void SetCameraStack();
  // For views that show things of the world with a camera of their own.
  void AttachToMainCamera(Camera& camera);
  void RemoveAtMainCamera(Camera& camera);
  // For views that hide the world: it needn't be drawn meanwhile.
  void DisableBaseCameraRender();
  void EnableBaseCameraRender();

  void OnFrame() override;

 private:
  struct Flight {
    Tween tween;
    Hold hold;
  };
  void Use(CameraBase& mode);
  void ForgetHolds();
  void ReleaseAfterFlight();
  void UpdateShake();

  Ref<Camera> _camera;
  std::unordered_map<std::type_index, CameraBase*> cameraControlMethods;
  CameraBase* currActiveCamera = nullptr;
  Holds m_holds{[this](bool isHeld) { IsOccupied = isHeld; }};
  std::optional<Flight> m_flight;

  Shaker m_shake;
  bool m_isDisableMainRender = false;
};

}  // namespace game
