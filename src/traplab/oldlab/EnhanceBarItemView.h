/*
 * Declares the row for one property of a trap, and the parameters it is opened with. The row draws
 * itself from these and the save data, while its owner can switch the button effects from outside.
 */
#pragma once

#include "traplab/LabParts.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/UIView.h"

namespace game {

struct EnhanceBarItemParams {
  LabTrap trapInfo;
  // Its NameI18NKey is the key of the shown name and also the key under which the level is stored,
  // so another key means another stored level.
  TrapUpgradeConfig::Property prop;
};

// A property in the old lab, with buttons that put a point in and take one out. The view's name is
// "EnhanceBarItem".
class EnhanceBarItemView : public UIView<EnhanceBarItemParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void Refresh() override;

  // The effects sit below the buttons, so one that is switched on still does not show while
  // Refresh has hidden its button.
  void SetBarBtnEffect(bool isShown);

 private:
  int TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }
  void MovePoint(bool isIn);
  void OnRefeshBar();
  void SetBars();

  Widget<UIRect> _bgBar{this, "EnhanceBar/PropProgressBar"},
      _baseBar{this, "EnhanceBar/PropProgressBar/Base"};
  Widget<UIRect> _addBar{this, "EnhanceBar/PropProgressBar/Add"},
      _subBar{this, "EnhanceBar/PropProgressBar/Sub"};
  Widget<Image> _propIcon{this, "EnhanceBar/IconBg/Icon"};
  Widget<Button> _addBtn{this, "EnhanceBar/AddBtn"}, _extBtn{this, "EnhanceBar/ExtractBtn"};
  Widget<Text> _propText{this, "EnhanceBar/PropText"};
  Widget<SceneObject> _addEffect{this, "EnhanceBar/PropProgressBar/AddPoint"},
      _extEffect{this, "EnhanceBar/PropProgressBar/refinePoint_new"};
  Widget<SceneObject> _addBtnEffect{this, "EnhanceBar/AddBtn/Button"},
      _extBtnEffect{this, "EnhanceBar/ExtractBtn/Button_2"};
};

}  // namespace game
