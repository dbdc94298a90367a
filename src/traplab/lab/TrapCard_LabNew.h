/*
 * Declares a grid card and the parameters its owner fills in. The owner passes the trap and an
 * index, and gets that index back when the card is pressed.
 */
#pragma once

#include "traplab/LabParts.h"
#include "ui/UIView.h"

namespace game {

struct TrapCardLabNewParams {
  LabTrap trapInfo;
  Delegate<void(int trapIndex)> btnClickCallback;
  bool IsShowOpenAnimation = false;
  // The card doesn't interpret it and only hands it to btnClickCallback.
  int trapIndex = 0;
};

// A trap in the grid of the new lab: how far it has grown, or where the player gets it.
class TrapCard_LabNew : public UIView<TrapCardLabNewParams> {
 public:
  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;

 private:
  // Init calls just one of these two, by whether the player has the trap; both set the background.
  void ShowGrowth(int trapID);
  void ShowSource(int trapID);
  void SetBackground(int quality);

  // Shares its path with m_background: the button and the image are two components of one object.
  Widget<Button> m_button{this, "Background"};
  Widget<Image> m_background{this, "Background"}, m_icon{this, "Background/Icon"},
      m_tools{this, "Background/Held/Break/Fill"};
  Widget<Text> m_name{this, "Background/Name"}, m_level{this, "Background/Held/Level/Text"},
      m_toolCount{this, "Background/Held/Break/Text"};
  Widget<SceneObject> m_held{this, "Background/Held"}, m_notHeld{this, "Background/NotHeld"};
  Widget<SceneObject> m_break{this, "Background/Held/Break"}, m_levelUp{this, "Background/Held/LevelUp"};
  Widget<Text> m_price{this, "Background/NotHeld/Coin"}, m_pack{this, "Background/NotHeld/Pack"},
      m_unlockLevel{this, "Background/NotHeld/Level"};
};

}  // namespace game
