// The buttons that end the time for building.
#pragma once

#include "level/LevelViews.h"
#include "ui/UIView.h"

namespace game {

// Before the first wave.
class PreparationView : public UIView<PreparationParams> {
 public:
  void Rush();

  void InitOnce() override;
  void Init() override;

 private:
  Widget<Button> m_start{this, "Button-Start"}, m_back{this, "Button-Back"};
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
