// The buttons that end the time for building.
#pragma once

#include "ui/UIView.h"

namespace game {

struct PreparationParams {
  bool isPreview = false;  // a way back in place of the start
};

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

 private:
  Widget<Button> m_start{this, "Button-Start"};
};

}  // namespace game
