// Views, a new player, and the level's camera above a map of 14 by 12 cells whose middle is the origin.
#pragma once

#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Camera.h"
#include "story/cameras/CameraController.h"
#include "tests/levelmap/MapStage.h"
#include "tests/ui/ViewStage.h"

namespace game {

struct StoryStage : ViewStage {
  static constexpr Vec3 kOrigin{0, 15, -15};

  StoryStage() {
    MapStage::LoadNewPlayer(*this);
    Assets::Load<ObjectTemplate>("Cameras/CameraController.prefab")->Copy();
    SceneObject& object = SceneObject::Create("Main Camera");
    object.SetTag("MainCamera");
    object.Add<Camera>();
    eye = &object.GetTransform();
    Cameras().Init();
    BeginLevel();
    Run(1);
  }

  void BeginLevel() {
    eye->SetPosition(kOrigin);
    eye->LookAt({});
    Cameras().Init<LevelCamera>(104, Bounds{{0, -0.5f, 0}, {7, 0.5f, 6}}, true);
    Cameras().Use<LevelCamera>();
  }

  static CameraController& Cameras() { return CameraController::Instance(); }
  bool IsAtOrigin() const { return Distance(eye->Position(), kOrigin) < 0.01f && !Cameras().IsOccupied; }

  Transform* eye;
};

}  // namespace game
