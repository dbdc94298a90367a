/*
 * Fills a level's candy bar in stages, with widths taken from a table. Init works out the present
 * stage and places the glow; the animation then grows the fill from the stage last seen to the
 * present one, and afterwards the count is stored as viewed.
 */
#include "ui/screens/levels/CandyProgressViewV2.h"

#include "core/WidgetExt.h"
#include "fx/tweens/RectTransformExtension.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "savedata/GameDataTool.h"
#include "ui/binding/I18NVM.h"
#include "ui/dialogs/LongPressTipView.h"

namespace game {

REGISTER_CLASS(CandyProgressViewV2)

int CandyProgressViewV2::StageOf(int count, int total, LevelMode mode) {
  if (total <= 0) return 0;
  const int stages = mode == LevelMode::Hard ? 6 : 7;
  // 10 of 30 candies outside the hard mode: 0.33 * 7 = 2.33, so stage 2. The clamp holds counts
  // above the total at the last stage.
  return std::clamp(
      RoundToInt(static_cast<float>(count) / static_cast<float>(total) * static_cast<float>(stages)), 0,
      stages);
}

void CandyProgressViewV2::InitOnce() {
  LongPressTipHelper::ExplainOnPress(*m_goal, [this] {
    if (UIParameters().Mode == LevelMode::Easy)
      LongPressTipHelper::Open(*m_goal, I18NVM::TextOf("LevelInfoPanel_LastStep"));
  });
}

void CandyProgressViewV2::Init() {
  const Params& bar = UIParameters();
  m_stage = StageOf(bar.CurrentCount, bar.TotalCount, bar.Mode);
  ShowMarker(0);
  const bool glows = bar.CurrentCount != 0 && bar.CurrentCount != bar.TotalCount && !m_effectPosition.empty();
  m_glow->Owner().SetActive(glows);
  // A few candies can still round to stage 0, which has no glow place, so it takes that of stage
  // 1.
  if (glows)
    m_glow->SetLocalPosition(
        m_effectPosition[std::clamp<size_t>(static_cast<size_t>(m_stage), 1, m_effectPosition.size()) - 1]);
}

// Stages beyond the table use its last width, and an empty table gives 0.
float CandyProgressViewV2::WidthOf(int stage) const {
  return m_stageWidth.empty() ? 0
                              : m_stageWidth[std::min(static_cast<size_t>(stage), m_stageWidth.size() - 1)];
}

void CandyProgressViewV2::ShowMarker(int stage) {
  for (Transform* marker : m_markers->Children())
    marker->Owner().SetActive(marker->Owner().Name() == ToText(stage));
}

Routine CandyProgressViewV2::ShowAnimation() {
  const Params bar = UIParameters();
  StopAllTweenImmediately(m_fill);
  TransformExt::SetWidth(m_fill, WidthOf(StageOf(bar.LastCount, bar.TotalCount, bar.Mode)));
  if (bar.AnimationDelay != 0) co_await RealSeconds(bar.AnimationDelay);
  co_await DoWidth(m_fill, WidthOf(m_stage), 0.6f, TweenMode::Smooth);
  // Init showed marker 0; the reached one appears only when the bar has grown.
  ShowMarker(m_stage);
}

void CandyProgressViewV2::AfterAnimationInit() {
  GameDataTool::UpdateViewedCandyCount(UIParameters()._level, UIParameters().Mode,
                                       UIParameters().CurrentCount);
}

}  // namespace game
