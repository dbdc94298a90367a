#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "engine/base/Math.h"
#include "ui/UIView.h"

namespace game {

struct CandyProgressParams {
  LevelMode Mode{};
  int TotalCount = 0, CurrentCount = 0;
  int LastCount = 0;  // when the player last looked
  float AnimationDelay = 0;
  int _level = 0;
};

// The bar of a level's candies, which grows by what is new: "NormalCandyProgress" and "DiffCandyProgress".
class CandyProgressViewV2 : public UIView<CandyProgressParams> {
 public:
  std::vector<float> m_stageWidth;     // from stage 0 on
  std::vector<Vec2> m_effectPosition;  // of the glow, from stage 1 on
  FIELDS_EXTENDING(CandyProgressViewV2, IUIView, m_stageWidth, m_effectPosition)

  // Of 6 in the hard mode, else of 7.
  static int StageOf(int count, int total, LevelMode mode);

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  void AfterAnimationInit() override;

 private:
  float WidthOf(int stage) const;
  void ShowMarker(int stage);

  Widget<UIRect> m_fill{this, "Progress/Fill"}, m_goal{this, "Progress/Goal"};
  Widget<Transform> m_markers{this, "Progress/Stage"}, m_glow{this, "Progress/Glow"};
  int m_stage = 0;
};

}  // namespace game
