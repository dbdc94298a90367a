#pragma once

#include "challenge/screens/DareSettlementVM.h"
#include "ui/UIView.h"
#include "ui/ingame/results/ResultView.h"

namespace game {

struct DareSettlementParams {
  bool isEndless = false;
  Action callBack;  // when the player goes on
  DareSettlementResult settlementResult;
};

// Counts up the score of a run, and shows its chest and the board.
class DareSettlementPanel : public UIView<DareSettlementParams, ResultView> {
 public:
  using Param = Params;

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;

 private:
  void GoOn() override;

  Widget<DareSettlementVM> m_vm{this, ""};
  Widget<WidgetGroup> m_round{this, "Root/LeftRoot/ScoreRoot/Round"};
  Widget<Text> m_roundText{this, "Root/LeftRoot/ScoreRoot/Round/Score"};
  Widget<SceneObject> m_chest{this, "Root/LeftRoot/ScoreRoot/Grade"};
  Widget<Text> m_titleText{this, "Root/LevelRoot/Level"};
};

}  // namespace game
