// The buttons that end the time for building.
#pragma once

#include "level/LevelViews.h"
#include "ui/UIView.h"

namespace game {

// Before the first wave.
class PreparationView : public UIView<PreparationParams> {
 public:
  void Rush();

  void Init() override;

 private:
  Widget<Button> m_start{this, "Button-Start", {this, &PreparationView::Rush}},
      m_back{this, "Button-Back", {this, &PreparationView::CloseSelf}};
};

// Between waves: the view "RoundPreparationView".
class RoundPreparetionView : public UIView<> {
 public:
  void InitOnce() override;
  void Init() override;

 private:
  Widget<Button> m_start{this, "Button-Start"};
  Widget<Text> m_label{this, "Button-Start/Text (TMP)"};
};

}  // namespace game
