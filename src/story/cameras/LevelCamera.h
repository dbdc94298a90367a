// The player's view of a level. It circles a pivot on the ground: one finger or the keys move that, two
// fingers turn the view and zoom. Everything is eased, in real time.
#pragma once

#include <deque>
#include <optional>

#include "engine/base/Curve.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"
#include "story/cameras/CameraBase.h"

namespace game {

// A marker at a place where enemies are about to come.
class IBornPointTip {
 public:
  virtual ~IBornPointTip() = default;
  // How far the camera has to move for the place to be well in view.
  virtual Vec3 GetmoveOffset() = 0;
  // Moves it there.
  virtual void Adjust() = 0;
};

class LevelCamera : public CameraBase {
 public:
  // A part of the screen, by its edges' distances from the middle; the screen reaches from -0.5 to 0.5.
  struct TouchZoom {
    float mTouchZoomWidthLeft = 0, mTouchZoomWidthRight = 0;
    float mTouchZoomHeightTop = 0, mTouchZoomHeightBottom = 0;
    FIELDS(TouchZoom, mTouchZoomWidthLeft, mTouchZoomWidthRight, mTouchZoomHeightTop, mTouchZoomHeightBottom)
  };
  struct CameraParams {
    float rotationSpeed = 10;          // degrees for each degree of the fingers
    float scaleSpeed = 5;              // units for each pixel
    float moveSpeed = 1;               // how far the ground goes for each unit that the hand passes on it
    float keyboardMoveSpeed = 0.1f;    // units for each sixtieth of a second
    float interpolationSpeed = 0.15f;  // how fast turn, zoom and move follow
    float AngleSpeed = 1;              // how fast the view tilts
    float mBackScale = -3;             // the zoom that comes with the view from above, and goes with it
    float mExitTime = 2;               // for how long that view stays afterwards
    TouchZoom mTouchZoom;              // where touches steer the camera
    TouchZoom mClickLimitZoom;         // where taps move a trap
    FIELDS(CameraParams, rotationSpeed, scaleSpeed, moveSpeed, keyboardMoveSpeed, interpolationSpeed,
           AngleSpeed, mBackScale, mExitTime, mTouchZoom, mClickLimitZoom)
  };

  CameraParams PCParams, AndroidParams;  // the first only gives the keys' speed
  float scaleMin = 3;
  Curve autoMoveCurve;  // of the animated reset
  float autonMoveTime = 0;
  float maxDistanceFactor = 1.5f;  // on both limits of the zoom
  FIELDS_EXTENDING(LevelCamera, CameraBase, PCParams, AndroidParams, scaleMin, autoMoveCurve, autonMoveTime,
                   maxDistanceFactor)

  // Takes the camera's pose as the origin; in a level without a scene of its own it chooses one. Without
  // force a camera that hasn't been left since only goes back to its origin.
  void Init(int levelID, Bounds bounds, bool force = false);
  // Makes the present pose the origin. 0: done; 1: too flat, 2: too steep, 3: too near.
  int InitOrigin();

  void ResetCamera() override;
  void ResetCamera(bool useAnimation);
  // Drops the moves that are still being eased.
  void ResetControl();

  // The view from above while a trap is placed, if the player wants it.
  void SetSelectTrap(Vec3 trapPos = {});
  void ExitSelectTrap();
  void ExitMode();

  // Eased, by x along the pivot's right and z along its forward. The factor on the speed lasts until the next
  // such move, or until the player takes hold of the map.
  void MoveCamera(Vec3 offset, float extraFactor = 1);
  // Shows those that are out of view, one a second, until the player touches the screen.
  void StartViewBornPoints(std::deque<Ref<IBornPointTip>> tips);
  void StopViewBornPoints();

  // 1 at the origin.
  float GetDistancePercent() const;
  static bool IsInTouchZoom(Vec2 screenPosition, const TouchZoom& zone);
  // From what lies below one point of the screen to what lies below another, on the ground at that height.
  static Vec3 GroundWay(const Camera& lens, Vec2 from, Vec2 to, float height);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnRefresh() override;

  void MakeCenter();
  void FollowSensitivity();
  // What begins on a widget isn't meant for the map.
  void ReadHand();
  void Drag();
  void EasePan();

  Ref<Transform> center;
  Bounds translateRange;

 private:
  // A move that is asked for, and how much of it has been made.
  struct Eased {
    float total = 0, done = 0;
    // A turn of direction drops what is left.
    void Add(float amount);
    // Gives the step, which takes this share of what is left.
    float Step(float share);
    float Left() const { return total - done; }
  };

  void LookOverMap();
  // Remembers the pose that belongs to the pivot, to come back to it.
  void NotePose();
  void OnSensitivityChanged(int old, int now);
  Transform* GetCenter() { return center; }
  bool LockMovement(bool isLocked);

  void ReadTurn();
  void Turn(float degrees);
  void Zoom();
  bool ReadKeys();
  void EasePitch();
  float EaseShare() const;
  float DistanceToCenter() const;
  Routine AnimateReset();
  Routine ViewBornPoints(std::deque<Ref<IBornPointTip>> tips);

  float planeY = 0;
  Vec2 scaleRange;  // the nearest and the farthest distance
  bool requireInit = true;
  float m_sensitivityRate = 1;

  // The origin.
  Vec3 centerPosBackup;
  Quat centerRotBackup;
  float fieldOfView = 60;
  float m_pitch = 0;
  float m_InitDistance = 1;
  // Where it comes back to after another mode.
  Vec3 posTemp;
  Quat rotTemp;

  Eased m_turn, m_zoom, m_panX, m_panZ;
  float angleOffset = 0;  // turned since the origin
  float extraMoveSpeedFactor = 1;
  bool lockMovement = false;

  float m_targetAngle = 0, m_curAngle = 0;
  bool isTopDownView = false, Exiting = false;
  float exitTimer = 0;
  std::optional<float> m_distanceBefore;  // where it comes back to from above, unless the player zooms there

  RoutineHandle m_tour, m_reset;
};

}  // namespace game
