#pragma once

#include "ui/dialogs/BlurBackground.h"

namespace game {

struct UnlockNewSeasonParams {
  int seasonID = 1;
};

// Tells that the boards have begun anew. A tap closes it.
class UnlockNewSeasonView : public BlurBackgroundViewBase<UnlockNewSeasonParams> {
 public:
  void Init() override;
  Routine ShowAnimation() override;
  Routine HideAnimation() override;

 private:
  Widget<Transform> m_root{this, "Root"};
  Widget<Text> content{this, "Root/Content"};
};

}  // namespace game
