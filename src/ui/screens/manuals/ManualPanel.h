/*
 * Declares the frame of the manual: the tabs with their red marks, a holder for the current page
 * and another for the coin counter. A tab's value is the index into the widget arrays, so their
 * order has to follow the enum.
 */
#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

// The book of thieves, traps and achievements: a tab for each.
class ManualPanel : public UIView<> {
 public:
  Color SelectedTabTextColor;
  FIELDS_EXTENDING(ManualPanel, IUIView, SelectedTabTextColor)

  void InitOnce() override;
  void Init() override;
  void Refresh() override;
  void Clear() override;

 private:
  enum Tab { None = -1, Enemy, Trap, Achievement };
  void OnSelected(Tab tab);

  Widget<Toggle> m_toggles[3]{{this, "Tabs/Enemy"}, {this, "Tabs/Trap"}, {this, "Tabs/Achievement"}};
  Widget<SceneObject> m_redTips[3]{
      {this, "Tabs/Enemy/Red"}, {this, "Tabs/Trap/Red"}, {this, "Tabs/Achievement/Red"}};
  Widget<WidgetGroup> m_bookCG{this, "Book"};
  Widget<Transform> m_pageRoot{this, "Page"}, _coinRoot{this, "CoinRoot"};
  ChildViews<> m_currentView{this}, coinview{this};
  // None matches no tab, so the first selection isn't taken for a repeat.
  Tab m_curTab = None;
};

}  // namespace game
