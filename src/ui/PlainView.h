// A view that shows what its template says, and closes by its "CloseBtn".
#pragma once

#include "ui/UIView.h"

namespace game {

class PlainView : public UIView<> {
 public:
  void InitOnce() override;
};

}  // namespace game
