#pragma once

#include <utility>
#include <vector>

#include "core/GameTypes.h"
#include "level/LevelViews.h"
#include "ui/ChildViews.h"
#include "ui/dialogs/BlurBackground.h"

namespace game {

// Reveals new medals and cups, lets them fly into the menu, and closes.
class NewMedalPanel : public BlurBackgroundViewBase<NewMedalParams> {
 public:
  void Init() override;
  Routine ShowAnimation() override;
  void PreClear() override;

 private:
  Routine Fly(Ref<Transform> medal, Vec3 target);

  Widget<HorizontalLayout> m_horiLayout{this, "Row"};
  ChildViews<> m_views{this};
};

}  // namespace game
