/*
 * Drives the camera singleton in a bare host, where a tagged camera object has to exist before the
 * controller is initialised. The tests steer by touches, direct calls and dispatched events, step
 * some frames, and read the result from the camera's transform or from the scale-factor event.
 */
#include "story/cameras/CameraController.h"

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

struct CameraStage : TestHost {
  CameraStage() {
    SceneObject& eye = SceneObject::Create("eye");
    eye.SetTag("MainCamera");
    eye.Add<Camera>();
    camera = &eye.GetTransform();
    cameras.Init();
  }
  CameraController& cameras = CameraController::Instance();
  Transform* camera;
};

Transform& Place(Vec3 position) {
  Transform& place = SceneObject::Create("place").GetTransform();
  place.SetPosition(position);
  return place;
}

// Gives -1 when nothing answers, so that a missing answer can't pass for 0 (near) or 1 (far).
float ScaleFactor() {
  return EventManager::Instance().DispatchUniqueEvent(CameraEvent::SphereCamera_GetScaleFactor).value_or(-1);
}

}  // namespace

TEST(CameraController, AShakeEndsWhereItBegan) {
  CameraStage stage;
  stage.cameras.Shake(0.5f, 0.03f, 0.2f, true);
  float farthest = 0;
  for (int i = 0; i < 20; ++i) {
    stage.Step();
    farthest = std::max(farthest, stage.camera->Position().Length());
  }
  // Shows that the camera moved at all; without it, the return to the origin would prove nothing.
  EXPECT_GT(farthest, 0.01f);
  EXPECT_LT(farthest, 0.21f);
  stage.Run(0.5);
  EXPECT_EQ(stage.camera->Position(), Vec3());
}

TEST(SphereCamera, SwitchesBetweenNearAndFarAndFliesToALevel) {
  CameraStage stage;
  Transform& near = Place({0, 0, -8});
  stage.cameras.Init<SphereCamera>(&near, &Place({0, 0, -12}));
  stage.cameras.Use<SphereCamera>();
  EXPECT_EQ(ScaleFactor(), 0);

  Input::SetTouch(1, {400, 500}, true);  // two fingers meet
  Input::SetTouch(2, {600, 500}, true);
  stage.Step();
  // The fingers close from 200 to 150 pixels apart, which sends the camera from near (0) to far
  // (1).
  Input::SetTouch(1, {450, 500}, true);
  stage.Step();
  Input::SetTouch(1, {450, 500}, false);
  Input::SetTouch(2, {600, 500}, false);
  stage.Run(0.8);
  EXPECT_FLOAT_EQ(ScaleFactor(), 1);

  bool hasArrived = false;
  EventManager::Instance().DispatchEvent(CameraEvent::SphereCamera_MoveTo, Vec3(1, 2, 3), Quat(), 0.5f,
                                         std::function<void()>([&] { hasArrived = true; }));
  EventManager::Instance().DispatchEvent(CameraEvent::SphereCamera_Reset, false);  // not on the way
  stage.Run(0.6);
  EXPECT_TRUE(hasArrived);
  EXPECT_EQ(stage.camera->Position(), Vec3(1, 2, 3));
  // Once the flight is over the same reset counts, and leads to the far place, the last one
  // chosen.
  EventManager::Instance().DispatchEvent(CameraEvent::SphereCamera_Reset, false);
  EXPECT_EQ(stage.camera->Position(), Vec3(0, 0, -12));

  // Without the globe there is nothing to switch between.
  Destroy(&near.Owner());
  stage.Step();
  // Now the fingers spread from 130 to 150 pixels, the opposite of the pinch above, which would
  // ask for the near place.
  Input::SetTouch(1, {470, 500}, true);
  Input::SetTouch(2, {600, 500}, true);
  stage.Step();
  Input::SetTouch(1, {450, 500}, true);
  stage.Step();
  EXPECT_EQ(stage.camera->Position(), Vec3(0, 0, -12));
}
