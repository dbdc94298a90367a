// Lies over a test of the prototype's level, which lasts as long as it is open.
#pragma once

#include "editor/prototype/model/MapData.h"
#include "editor/prototype/model/RoundData.h"
#include "ui/ingame/CommonGamingPanel.h"

namespace game::prototype {

struct TestLevelParams {
  MapData mapData;
  RoundData roundData;
};

class TestLevelPanel : public UIView<TestLevelParams, CommonGamingPanel> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  Widget<Text> m_round{this, "TopLeft/Text-Round"},
      m_pauseLabel{this, "TrapCardsList/EditorButton-Pause/Text (TMP)"},
      m_speedLabel{this, "TrapCardsList/EditorButton-Accelerate/Text (TMP)"};
  Widget<Button> m_exit{this, "Button-Exit"}, m_pause{this, "TrapCardsList/EditorButton-Pause"},
      m_accelerate{this, "TrapCardsList/EditorButton-Accelerate"};
};

}  // namespace game::prototype
