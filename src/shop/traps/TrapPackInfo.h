#pragma once

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

struct TrapLabSellPackConfig;

struct TrapPackInfoParams {
  const TrapLabSellPackConfig* trapPackInfo = nullptr;
  int trapIndex = 0;  // the trap to begin with
};

// Leafs through the traps of a pack, each with its model.
class TrapPackInfo : public BlurBackgroundViewBase<TrapPackInfoParams> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  // Goes on by that many, and round.
  void ShowTrapInfo(int offset);

  Widget<Text> m_packName{this, "Bg/Title/Text"}, m_trapName{this, "Bg/Name"}, m_info{this, "Bg/Info"};
  Widget<Button> m_left{this, "Bg/LeftBtn"}, m_right{this, "Bg/RightBtn"};
  Widget<Transform> m_modelRoot{this, "Bg/ModelRoot"}, indexSelectLab{this, "Bg/Index"};
  ChildViews<> m_showModelView{this};
  int trapIndex = 0;
};

}  // namespace game
