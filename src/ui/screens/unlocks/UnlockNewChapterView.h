#pragma once

#include "level/LevelViews.h"
#include "ui/screens/unlocks/UnlockPopup.h"

namespace game {

// A chapter's hard mode has opened.
class UnlockNewChapterView : public UIView<UnlockNewChapterParams, UnlockPopup> {
 public:
  void Init() override;

 private:
  Widget<Text> MapTitle{this, "Root/Title/Text"}, MapContent{this, "Root/Content"};
  Widget<Image> MapSprite{this, "Root/Picture"};
};

}  // namespace game
