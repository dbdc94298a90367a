/*
 * Declares the card for one trap in the old lab's grid, with the parameters it is opened with.
 * From outside, the card's state can be read and its frame switched; the rest it draws itself from
 * its parameters and the save data.
 */
#pragma once

#include <vector>

#include "traplab/LabParts.h"
#include "ui/UIView.h"

namespace game {

// Used only by reference here, so the declaration is enough.
struct TrapInfo;

struct TrapCardLabParams {
  LabTrap trapInfo;
  // When false, ShowAnimation ends at once without the pop-in.
  bool IsShowOpenAnimation = false;
};

// A trap in the grid of the old lab, with a bubble for what it can do next.
class TrapCard_Lab : public UIView<TrapCardLabParams> {
 public:
  enum class TrapEnhanceState { NoImprove, EnhanceAble, BreakAble };
  std::vector<Color> levelFontColor;  // by quality
  FIELDS_EXTENDING(TrapCard_Lab, IUIView, levelFontColor)

  void Init() override;
  Routine ShowAnimation() override;

  // Worked out during Init, so it does not follow later changes of the save data by itself.
  TrapEnhanceState GetState() const { return _enhanceState; }
  void SetFrame(bool isShown) { _frame->SetActive(isShown); }

 private:
  void SetCardState(const TrapInfo& trap);
  void SetLevelUpTip(int trapID);
  void OnClick();

  Widget<Button> m_button{this, "Background", {this, &TrapCard_Lab::OnClick}};
  Widget<Image> _bg{this, "Background"}, m_icon{this, "Image-Icon"}, _level{this, "Level"};
  Widget<Text> _levelText{this, "Level/TrapLevel"}, _passLevelText{this, "Image-Mask/Source/PassLevel/Text"};
  Widget<SceneObject> _frame{this, "Image-Frame"}, _iconMask{this, "Image-Mask"}, _redTip{this, "Red"};
  Widget<SceneObject> _enhanceTip{this, "Red/Bubble/Enhance"}, _breakTip{this, "Red/Bubble/Break"},
      _addPointTip{this, "Red/Bubble/AddP"};
  TrapEnhanceState _enhanceState = TrapEnhanceState::NoImprove;
};

}  // namespace game
