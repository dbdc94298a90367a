// A view that shows what its template says. A child "Panel" pops in and out.
#pragma once

#include "ui/UIView.h"

namespace game {

class PlainView : public UIView<> {
 public:
  Routine ShowAnimation() override { return Scale(true); }
  Routine HideAnimation() override { return Scale(false); }

 private:
  Routine Scale(bool isShow);
};

}  // namespace game
