#pragma once

#include "ui/UIView.h"

namespace game {

struct WaitParams {
  float Duration = -1;  // seconds; -1 until somebody closes it
};

// Keeps the player from touching anything while something takes its time.
class WaitView : public UIView<WaitParams> {
 public:
  void Init() override { m_timer = 0; }
  void Refresh() override;

 private:
  Widget<Transform> m_wheel{this, "Wheel"};
  float m_timer = 0;
};

}  // namespace game
