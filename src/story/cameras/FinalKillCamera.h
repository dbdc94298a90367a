#pragma once

#include "fx/tweens/Tween.h"
#include "story/cameras/CameraBase.h"

namespace game {

// Closes in on the place of a level's last kill, in the game's time, which runs slowly then.
class FinalKillCamera : public CameraBase {
 public:
  Vec3 Offset;  // where it ends, from that place
  FIELDS_EXTENDING(FinalKillCamera, CameraBase, Offset)

  void Init(Vec3 killPosition, float duration);
  // It stays where it is, and aims no more.
  void StopMovement();

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnRefresh() override;

 private:
  void Pause() { m_moveTween.Pause(); }
  void Continue() { m_moveTween.Continue(); }

  Tween m_moveTween;
  Vec3 m_targetPos;
  bool m_isStopMovement = false;
};

}  // namespace game
