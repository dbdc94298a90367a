/*
 * Checks how a globe follows a finger, coasts, stops and turns by command. The stage puts a camera
 * ten units before a sphere of radius 3 on a 1000 by 1000 screen, so {500, 500} points at its
 * middle. Each Touch sets the finger and advances one frame, so a row of calls makes a drag, and
 * the result is read as the angle from the unturned position.
 */
#include "engine/input/Input.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Screen.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"
#include "ui/screens/globe/SphereController.h"

using namespace game;

namespace {

// A globe before a camera, and a finger in the middle of it.
struct GlobeStage : TestHost {
  GlobeStage() {
    Screen::SetSize({1000, 1000});
    SceneObject& eye = SceneObject::Create("eye");
    eye.SetTag("MainCamera");
    eye.GetTransform().SetPosition({0, 0, -10});
    eye.Add<Camera>();
    SceneObject& object = SceneObject::Create("globe");
    object.SetLayer(Layers::Find("LevelSelect"));
    object.Add<SphereCollider>().SetRadius(3);
    globe = &object.Add<SphereController>();
    Step();
  }
  void Touch(Vec2 place, bool isDown = true) {
    Input::SetTouch(1, place, isDown);
    Step();
  }
  float Turned() const { return Angle(globe->GetTransform().Rotation(), Quat()); }

  SphereController* globe;
};

}  // namespace

TEST(SphereController, AFingerTurnsItAndItCoastsOnAfterAFlick) {
  // Both drags move ten pixels a frame and differ in length alone: six moves coast on, thirty
  // don't.
  for (const auto& [end, coasts] : {std::pair{460.0f, true}, {700.0f, false}}) {  // for 0.12 and 0.6 s
    GlobeStage stage;
    EXPECT_EQ(stage.globe->Radius(), 3);
    for (float x = 400; x <= end; x += 10) stage.Touch({x, 500});
    EXPECT_TRUE(stage.globe->IsCharging());
    const float dragged = stage.Turned();
    EXPECT_GT(dragged, 1);
    stage.Touch({end + 10, 500}, false);
    stage.Run(2);
    EXPECT_EQ(stage.Turned() > dragged, coasts);
    EXPECT_FALSE(stage.globe->IsCharging());
    // Two seconds after the release any coasting must be over, so the angle stays exactly the
    // same.
    const float rested = stage.Turned();
    stage.Run(0.5);
    EXPECT_EQ(stage.Turned(), rested);
  }
}

TEST(SphereController, AFingerThatRestsBeforeItLeavesStopsIt) {
  GlobeStage stage;
  for (float x = 400; x <= 500; x += 10) stage.Touch({x, 500});
  stage.Run(0.4);
  const float dragged = stage.Turned();
  stage.Touch({500, 500}, false);
  stage.Run(0.5);
  EXPECT_EQ(stage.Turned(), dragged);
}

TEST(SphereController, ATouchWithoutTimeMovesNothing) {
  GlobeStage stage;
  stage.Touch({500, 500});
  // Down in one frame and up in the next, 60 pixels away: the jump doesn't count as a drag.
  stage.Touch({560, 500}, false);
  stage.Run(0.5);
  EXPECT_EQ(stage.Turned(), 0);
}

TEST(SphereController, TheGameTurnsItWhileFingersCant) {
  GlobeStage stage;
  stage.globe->Rotate({1, 0, 0}, {0, 0, -1}, 0.5f);
  EXPECT_TRUE(stage.globe->IsLocked());
  // Touches in the middle of the half-second turn, which must still reach its end and then unlock.
  stage.Touch({500, 500});
  stage.Run(0.6);
  EXPECT_FALSE(stage.globe->IsLocked());
  EXPECT_NEAR(Distance(stage.globe->GetTransform().Right(), Vec3(0, 0, -1)), 0, 1e-3f);
}
