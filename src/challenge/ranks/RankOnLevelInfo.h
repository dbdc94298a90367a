#pragma once

#include "ui/UIView.h"

namespace game {

struct RankOnLevelInfoParams {
  int levelID = 0;
  bool isSmash = false;
};

// The best players of a level, beside its panel. So far it only says that there are none.
class RankOnLevelInfo : public UIView<RankOnLevelInfoParams> {};

}  // namespace game
