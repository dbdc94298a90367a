#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"
#include "ui/ingame/trapinfo/TrapBaseInfoVM.h"

namespace game {

class TrapBase;

struct TrapUpgradeInfoParams {
  Ref<TrapBase> trapbase;
};

// Beside the menu of a trap that stands: what it does now, and what upgrades would make of it.
class TrapUpgradeInfoView : public UIView<TrapUpgradeInfoParams> {
 public:
  Color detailTextColor;
  FIELDS_EXTENDING(TrapUpgradeInfoView, IUIView, detailTextColor)

  UIRect& Sheet() const { return background; }

  void InitOnce() override;
  void Init() override;

 private:
  Widget<TrapBaseInfoVM> trapBaseInfoVM{this, ""};
  Widget<UIRect> background{this, "Background"};
  Widget<Text> m_name{this, "Background/Text (TMP)-Name"}, m_info{this, "Background/Text (TMP)-Info"};
  Widget<Text> m_stars{this, "Background/Text (TMP)-Name/Stars"};
  Widget<SceneObject> m_whyDearer{this, "Background/WhyDearer"};
  Widget<Transform> baseInfo{this, "Background/BaseInfo"};
  ChildViews<> detailViews{this};
};

}  // namespace game
