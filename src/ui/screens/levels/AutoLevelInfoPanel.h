#pragma once

#include "ui/UIView.h"
#include "ui/screens/levels/LevelBadges.h"
#include "ui/screens/levels/LevelDetailInfoVM.h"

namespace game {

// The little card over a level's tag, which unfolds while the tag is in the middle of the screen. The view's
// name is "AutoLevelInfo".
class AutoLevelInfoPanel : public UIView<> {
 public:
  static inline Ref<AutoLevelInfoPanel> ShowingPanel;  // at most one is unfolded

  void InitOnce() override;
  void Clear() override { HidePage(0); }

  // The card, apart from the tag that it belongs to.
  UIRect& Card() const { return *m_card; }
  void MoveTo(Vec3 place) { m_Root->SetPosition(place); }
  void ShowPage(int index, LevelMode mode);
  void HidePage(float seconds);

 private:
  void ShowName();
  void OpenLevel();
  void Fold(float width, float seconds);

  Widget<LevelDetailInfoVM> levelDetailVM{this, ""};
  Widget<Transform> m_Root{this, "Root"};
  Widget<UIRect> m_card{this, "Root/Bg"};
  Widget<Text> _levelName{this, "Root/Bg/Level"};
  Widget<LevelBadges> m_badges{this, "Root/Bg/Badges"};
  Widget<Button> m_button{this, "Root/Bg/Button", {this, &AutoLevelInfoPanel::OpenLevel}};
  bool isScrolled = false, m_isSmash = false;
  int levelID = 0;
};

}  // namespace game
