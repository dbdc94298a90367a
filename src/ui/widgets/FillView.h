#pragma once

#include "ui/ChildViews.h"
#include "ui/UIView.h"

namespace game {

struct FillParams {
  int CurrentValue = 0;
  int KeyPointValue = 0;  // one that is marked between 0 and the end
  int MaxValue = 0;
  float tempScale = 1;  // where the key point lies: its share of the way, times this
};

// A bar with numbers along it: its ends, the key point, and how far the player has come.
class FillView : public UIView<FillParams> {
 public:
  void Init() override;

 private:
  void AddPoint(int value, float x);

  Widget<UIRect> m_fillBg{this, "FillBg"};
  Widget<Image> m_fill{this, "FillBg/Fill"};
  Widget<Transform> m_fillPointRoot{this, "FillBg/FillPointsRoot"};
  ChildViews<> m_viewPoints{this};
};

struct FillPointParams {
  bool isReached = false;
  int Num = 0;
};

// One number on the bar.
class FillPoint : public UIView<FillPointParams> {
 public:
  void Init() override;

 private:
  Widget<SceneObject> m_on{this, "On"};
  Widget<Text> m_num{this, "Num"};
};

}  // namespace game
