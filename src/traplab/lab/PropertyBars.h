// The rows of the new lab that show a property of a trap: its name, how far it has been raised, its value.
#pragma once

#include <string>
#include <vector>

#include "traplab/LabParts.h"
#include "traps/TrapInfoConfigManager.h"
#include "ui/UIView.h"

namespace game {

struct PropertyBarParams {
  LabTrap trapInfo;
  TrapUpgradeConfig::Property prop;
  Action selectedCb;    // it is pressed, and accepts that
  Action clickMaskTip;  // it is pressed, and refuses
};

// As it has been saved. In the detail panel, where a press leads to the reset: "TrapEnhanceBarItem".
class TrapEnhanceBarItem : public UIView<PropertyBarParams> {
 public:
  std::vector<float> MaskWidth;  // by level
  FIELDS_EXTENDING(TrapEnhanceBarItem, IUIView, MaskWidth)

  // In place of the bars there are, one for each of the trap's first four properties.
  template <class Bar>
  static void OpenBars(ChildViews<Bar>& bars, std::string_view viewName, Transform* parent, Params bar) {
    bars.Close();
    for (const TrapUpgradeConfig::Property& property : ShownProperties(*bar.trapInfo)) {
      bar.prop = property;
      bars.Open(viewName, parent, bar);
    }
  }

  void Init() override;

 protected:
  virtual void OnSelected();
  int TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }
  const std::string& PropertyName() const { return UIParameters().prop.NameI18NKey; }
  int SavedLevel() const;
  // seconds: for the bar to get there.
  void SetBars(int level, float seconds);

 private:
  static std::vector<TrapUpgradeConfig::Property> ShownProperties(const TrapinfoConfigBase& trap);
  // The line of the trap's details that tells of the same: both name it alike. Some durations have none.
  const TrapDetailInfoData* Detail() const;
  std::string ValueAt(int level) const;

  Widget<Image> m_Icon{this, "Icon"};
  Widget<Text> m_Tile{this, "Tile"}, m_Value{this, "Value"};
  // The half one shows the level; the full one goes in steps of three.
  Widget<UIRect> _halfMask{this, "Progress/Item/HalfMask"}, _mask{this, "Progress/Item/Mask"};
  Widget<Image> _progressBg1{this, "Progress/Item/HalfMask/Img"},
      _progressBg2{this, "Progress/Item/Mask/Img"};
  Widget<Button> m_button{this, "Btn", {this, &TrapEnhanceBarItem::OnSelected}};
};

// One that presses raise, until it is stopped.
class RaisingBar : public TrapEnhanceBarItem {
 public:
  void Init() override;
  // No further presses count.
  void OpenMask() { AllowRaising(false); }

 protected:
  void OnSelected() override;
  void AllowRaising(bool allows);
  void Restart(int level);

  int m_level = 0;  // what it shows
  bool _canLevelup = true;

 private:
  Widget<SceneObject> m_plus{this, "AddBtn"};
};

// In the level-up: each press is a new level of the trap.
class TrapEnhanceBarItem2 : public RaisingBar {
 public:
  void RefreshBar() { Restart(SavedLevel()); }
  // Spends an enhance point for each press.
  void LevelUpConfirm();

 private:
  void OnSelected() override;
};

// In the reset: each press is a point that has been taken back.
class TrapEnhanceBarItemInReset : public RaisingBar {
 public:
  void ResetBar() { Restart(0); }
  void ConfirmEnhance();
};

}  // namespace game
