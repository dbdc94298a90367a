/*
 * Declares the view in which a trap is levelled and its points are spread over its properties. The
 * numbers come from the view model, the rows live in _bars, and the buttons for levelling,
 * resetting and the rules are tied to their methods in their declarations.
 */
#pragma once

#include <vector>

#include "traplab/oldlab/EnhanceBarItemView.h"
#include "ui/ingame/trapinfo/TrapEnhanceInfoVM.h"

namespace game {

// The first tab of the old lab: a level for each press, and a row for each property to put its point in.
class EnhanceOperationView : public UIView<LabTrapParams> {
 public:
  // LabParts::ByQuality picks one by the trap's quality, so their order matters.
  std::vector<Color> _qualityColors;  // of the level
  FIELDS_EXTENDING(EnhanceOperationView, IUIView, _qualityColors)

  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  int TrapID() const { return UIParameters().trapInfo->BaseInfo.ID; }
  void ShowTrapInfo();
  void ShowEnhanceBars();
  void HoldingMatChange();
  void LevelUpClick();
  void ResetTrapPoint();
  void ShowRule();
  void ReportPoints() const;
  void SetAllBarBtnEffect(bool isShown);
  // A shop opened over the view puts out the rows' button effects until it closes; Init subscribes
  // to both events.
  void OnOpenShopView(const UIEvent::OnOpenShopView&) { SetAllBarBtnEffect(false); }
  void OnCloseShopView(const UIEvent::OnCloseShopView&) { SetAllBarBtnEffect(true); }

  Widget<TrapEnhanceInfoVM> _trapEnhanceInfoVM{this, ""};
  Widget<Image> m_levelBg{this, "LevelQuality"}, _matBar{this, "Bottom/BarBG/MatBar"},
      m_matIcon{this, "Bottom/BarBG/MatIcon"};
  Widget<Text> _levelText{this, "LevelQuality/LevelText"}, m_need{this, "Bottom/NeedText"},
      MatNum{this, "Bottom/BarBG/MatNumText"};
  Widget<Text> m_extractPoints{this, "ExtractPoint/PointText"},
      m_enhancePoints{this, "EnhancePoint/PointText"};
  Widget<Button> _levelUpBtn{this, "Bottom/LevelUpBtn", {this, &EnhanceOperationView::LevelUpClick}},
      m_reset{this, "RefreshBtn", {this, &EnhanceOperationView::ResetTrapPoint}},
      m_rule{this, "TipBtn", {this, &EnhanceOperationView::ShowRule}};
  Widget<Button> m_goBreakUp{this, "BreakUpTip/GoBreakUp"};
  Widget<SceneObject> _bottom{this, "Bottom"}, _breakUpTip{this, "BreakUpTip"}, _split{this, "Split"};
  Widget<Transform> _enhanceBarsContent{this, "EnhanceBarsContent"};
  // ShowEnhanceBars closes these and opens new ones, so a pointer taken from All() must not be
  // kept across that call.
  ChildViews<EnhanceBarItemView> _bars{this};
};

}  // namespace game
