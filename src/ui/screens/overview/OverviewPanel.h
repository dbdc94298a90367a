#pragma once

#include <string>
#include <vector>

#include "ui/ChildViews.h"
#include "ui/screens/overview/ChapterPage.h"

namespace game {

// All levels by chapters: the quick way to any of them.
class OverviewPanel : public UIView<> {
 public:
  int SmashStartIndexOneBase = 4;  // the first tab of the hard mode
  std::vector<std::string> togNameKeys;
  Color tabTextSelectColor, tabTextUnselectColor;
  Vec2 tabTextSelectPos, tabTextUnselectPos;
  FIELDS_EXTENDING(OverviewPanel, IUIView, SmashStartIndexOneBase, togNameKeys, tabTextSelectColor,
                   tabTextUnselectColor, tabTextSelectPos, tabTextUnselectPos)

  // Why the chapter's hard mode can't be entered yet; empty when it can.
  static std::string SmashLockText(int chapter);

  void InitOnce() override;
  void Init() override;
  void Clear() override;

 private:
  struct Tab {
    Ref<Toggle> toggle;
    Ref<Text> caption;
    Ref<Button> lock;
  };
  void AddTab(Transform& tab);
  void SelectTab(int index, ChapterPage::EnterType enterType);
  // Below 1 for a tab of the story.
  int SmashChapterOf(int tab) const { return tab + 2 - SmashStartIndexOneBase; }
  static void OpenRanks();

  PoppingPart _root{this, "Scale", 0.25f, 0};
  Widget<Transform> _tab{this, "Scale/Tab"}, _pageRoot{this, "Scale/BG/ChapterPageRoot"};
  Widget<Transform> _candyRoot{this, "CandyRoot"}, _energyRoot{this, "EnergyRoot"},
      _coinRoot{this, "CoinRoot"};
  Widget<Button> m_rank{this, "Rank"};
  std::vector<Tab> m_tabs;
  ChildViews<> m_counters{this}, _currentPage{this};
  int _curSelIndex = 0;
  int _firstInitLevel = 0;
  bool _hasFirstInit = false;
};

}  // namespace game
