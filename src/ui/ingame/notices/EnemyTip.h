#pragma once

#include "levelmap/signs/BornPointController.h"
#include "story/cameras/LevelCamera.h"
#include "ui/ingame/ScreenMargins.h"
#include "ui/widgets/Track3DObjectView.h"

namespace game {

// Marks an entrance from which thieves are about to come.
class EnemyTip : public Track3DObjectView<EnemyTipParams>, public IBornPointTip {
 public:
  ScreenMargins margins;
  FIELDS_EXTENDING(EnemyTip, IUIView, margins)

  // How far the camera has to go for the entrance to be well in sight.
  Vec3 GetmoveOffset() override;
  // Sends it there.
  void Adjust() override { ScreenMargins::MoveCamera(GetmoveOffset()); }
  void Close() { CloseSelf(); }

  void InitOnce() override;
  void Init() override;
  void Refresh() override;

 private:
  bool HidesCounter() const;

  PoppingPart m_pop{this, "", 0.15f, 0.15f, TweenMode::Resilience};
  Widget<UIRect> m_sign{this, "Sign"};
  Vec2 m_signPlace;  // above the entrance
};

}  // namespace game
