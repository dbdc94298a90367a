/*
 * Declares the panel that gathers a set of props and gives it back to whoever opened it. Its slots
 * are child views that report taps by index, and the level's description comes from a view model
 * of its own. Cancelling takes the same way out as Dismiss.
 */
#pragma once

#include <set>

#include "level/LevelViews.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"
#include "ui/ingame/props/PropView.h"
#include "ui/screens/levels/LevelDetailInfoVM.h"

namespace game {

// The choice of props from within a level.
class ReSelectPropPanel : public BlurBackgroundViewBase<ReSelectPropParams> {
 public:
  void InitOnce() override;
  void Init() override;
  void PreClear() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;
  void Cancel() override { Dismiss(); }

  // The index is the slot's place in m_propView, not its prop ID.
  void OnSelectProp(int index, bool isSelected, int id);

 private:
  void ShowLevel();
  void Confirm();
  void Dismiss();

  Widget<LevelDetailInfoVM> m_levelInfoVM{this, ""};
  Widget<SceneObject> m_propArea{this, "bg/PropRoot"};
  Widget<Transform> propViewRoot{this, "bg/PropRoot/PropContent"}, enengyRoot{this, "EnengyRoot"};
  Widget<Button> m_confirm{this, "bg/ReStartBtn", {this, &ReSelectPropPanel::Confirm}};
  Widget<Text> m_confirmText{this, "bg/ReStartBtn/Text (TMP)"}, levelTxt{this, "bg/Level/Num"};
  Widget<Text> m_costTip{this, "role/bubble/num"};
  Widget<Image> minimap{this, "bg/MiniMapBg/MiniMap"}, levelMode{this, "bg/difficulty"};
  Widget<WidgetGroup> m_roleCG{this, "role"}, m_bgCG{this, "bg"};
  Widget<Transform> m_bubble{this, "role/bubble"};

  ChildViews<PropView> m_propView{this};
  ChildViews<> m_energyView{this};
  // Kept in step with the level's own list by OnSelectProp.
  std::set<int> m_selectedProp;
  float m_roleOriginPosX = 0, m_bgOriginPosX = 0;
};

}  // namespace game
