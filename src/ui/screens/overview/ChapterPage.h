#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

struct ChapterUnitParams {
  int unitId = 0;
  bool isSmash = false;
};

// Some levels of a chapter under one name.
class ChapterUnitItem : public UIView<ChapterUnitParams> {
 public:
  void Init() override;

 private:
  Widget<Transform> _levelRoot{this, "Root"};
  Widget<Text> _unitNameText{this, "UnitNameBg/UnitName"};
  ChildViews<> _levelItemViews{this};
};

struct ChapterPageParams {
  enum class EnterType { ByToggle, ByFirstInit, HoldLastPlace };
  int chapterIndex = 0;  // the tab, from 1 on
  bool isSmash = false;
  EnterType enterType = EnterType::ByToggle;
  int levelIndex = 0;  // ByFirstInit scrolls towards the level of this number
};

// One tab of the overview.
class ChapterPage : public UIView<ChapterPageParams> {
 public:
  using EnterType = ChapterPageParams::EnterType;
  // How much of a tab's levels has been passed, in whole percents. The story counts both of its modes.
  static int ProgressOf(int chapterIndex, bool isSmash);

  void Init() override;

 private:
  void ScrollToTop();
  Routine ScrollToLevel();

  Widget<ScrollView> m_scroll{this, "Scroll View"};
  Widget<UIRect> _unitRoot{this, "Scroll View/Viewport/Content"};
  Widget<Text> _chapterNameText{this, "TitleBg/ChapterName"}, _progressText{this, "TitleBg/ChapterProg"};
  ChildViews<> _unitViews{this};
};

}  // namespace game
