// The camera's flight along the map with which a level opens. A click ends it.
#pragma once

#include <string>

#include "core/GameTypes.h"
#include "core/Hold.h"
#include "core/Operation.h"
#include "core/TMonoSingleton.h"

namespace game {

class LevelPreview : public TSceneSingleton<LevelPreview> {
 public:
  // It keeps that distance, or a greater one where it wouldn't see the map from its near edge to its far one.
  static constexpr float Angle = 50, Distance = 15, Duration = 6, Stay = 0.7f, BackSpeed = 16;

  // Once the map and the camera stand.
  void Init(int level, LevelMode mode);
  void Init(std::string levelNameKey, LevelMode mode);
  RoutineHandle WaitPreview();
  // The camera stays where it is.
  void Stop();

 private:
  static constexpr float ShortReturn = 0.4f;  // seconds, after a click

  void CameraPriview();
  Routine Wait();
  bool IsCutShort();
  void EndTitle();
  Routine Fly();
  Routine Return();

  int m_level = 0;
  LevelMode m_mode = LevelMode::Easy;
  std::string m_levelNameKey;
  Vec3 m_moveStartPos, m_moveTargetPos, m_cameraForward;
  Vec3 m_cameraOriginPos;
  Quat m_cameraOriginRotation;
  Ref<Transform> m_camera;
  RoutineHandle m_waitCorou;
  IChainOperation m_opera;  // brings up the title card
  Hold m_click;             // that has ended the flight
};

}  // namespace game
