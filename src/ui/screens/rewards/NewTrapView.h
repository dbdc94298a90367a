#pragma once

#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"
#include "ui/ingame/trapinfo/TrapIconVM.h"

namespace game {

struct NewTrapParams {
  int TrapID = 0;
  int OpenStyle = 0;  // 1: it rises out of a box
};

// The card of a trap that the player has got. From then on the trap is the player's.
class NewTrapView : public BlurBackgroundViewBase<NewTrapParams> {
 public:
  Color detailTextColor;
  FIELDS_EXTENDING(NewTrapView, DimmingView, detailTextColor)

  void InitOnce() override;
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Widget<TrapIconVM> trapInfoVM{this, ""};
  Widget<Button> m_trigger{this, "Trigger", {this, &NewTrapView::CloseSelf}};
  Widget<Transform> m_root{this, "Root"}, m_details{this, "Root/Card/Details"};
  Widget<SceneObject> m_line{this, "Root/Card/Line"};
  Widget<Image> m_icon{this, "Root/Card/Icon"}, m_typeIcon{this, "Root/Card/TypeIcon"};
  Widget<Text> m_name{this, "Root/Card/Name"}, m_type{this, "Root/Card/Type"}, m_info{this, "Root/Card/Info"};
  ChildViews<> detailViews{this};
};

}  // namespace game
