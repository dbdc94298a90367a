#pragma once

#include "fx/tweens/TweenSequence.h"
#include "ui/screens/rewards/GetItemSItemView.h"

namespace game {

// Screwdrivers that the player has been given: they fly into the bar of the trap's next breakthrough.
class GetBreakToolEffectView : public UIView<GetItemSItemParams> {
 public:
  float m_delayDuration = 0.2f;
  float m_BreakToolSpreadRange = 200;
  Vec2 m_BreakToolSpreadDurationRange{0.1f, 0.35f};
  float m_waitDuration = 0.5f;
  float FlySpeed = 1500;                // units a second
  float ProgressDurationSpeed = 0.15f;  // seconds for each piece
  int maxCount = 5;                     // of the pieces that fly
  FIELDS_EXTENDING(GetBreakToolEffectView, IUIView, m_delayDuration, m_BreakToolSpreadRange,
                   m_BreakToolSpreadDurationRange, m_waitDuration, FlySpeed, ProgressDurationSpeed, maxCount)

  void Init() override;
  Routine ShowAnimation() override;
  void Clear() override { m_sequence.StopImmediately(); }

 private:
  // Gives those that fly.
  std::vector<Transform*> InitBreakTool(int count, Vec3 from);
  void SetBreakToolAnimation();
  void OnPlayFinish();

  Widget<Transform> m_toolBg{this, "ToolBg"}, m_target{this, "Progress/BarBg/Img"};
  Widget<Text> m_name{this, "ToolBg/Name"}, m_count{this, "ToolBg/Count"};
  Widget<Image> m_tool{this, "ToolBg/BreakToolImg"}, m_bar{this, "Progress/BarBg/BarProgress"};
  Widget<Text> m_progress{this, "Progress/BarBg/Count"}, m_needed{this, "Progress/BarBg/Needed"};
  Widget<SceneObject> m_burst{this, "Progress/BarBg/AddPoint"}, m_effect{this, "Effect"};
  Widget<Transform> m_pieces{this, "Effect/BreakToolRoot"};
  int nowCount = 0, oldCount = 0;  // with this gift and without
  TweenSequence m_sequence;
};

}  // namespace game
