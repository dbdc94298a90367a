#pragma once

#include "traplab/LabParts.h"
#include "ui/UIView.h"

namespace game {

struct TrapCardLabNewParams {
  LabTrap trapInfo;
  Delegate<void(int trapIndex)> btnClickCallback;
  bool IsShowOpenAnimation = false;
  int trapIndex = 0;
};

// A trap in the grid of the new lab: how far it has grown, or where the player gets it.
class TrapCard_LabNew : public UIView<TrapCardLabNewParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;

 private:
  void ShowGrowth(int trapID);
  void ShowSource(int trapID);
  void SetBackground(int quality);

  Widget<Button> m_button{this, "Background"};
  Widget<Image> m_background{this, "Background"}, m_icon{this, "Icon"}, m_tools{this, "Held/Break/Fill"};
  Widget<Text> m_name{this, "Name"}, m_level{this, "Held/Level/Text"}, m_toolCount{this, "Held/Break/Text"};
  Widget<SceneObject> m_held{this, "Held"}, m_notHeld{this, "NotHeld"};
  Widget<SceneObject> m_break{this, "Held/Break"}, m_levelUp{this, "Held/LevelUp"};
  Widget<Text> m_price{this, "NotHeld/Coin"}, m_pack{this, "NotHeld/Pack"},
      m_unlockLevel{this, "NotHeld/Level"};
};

}  // namespace game
