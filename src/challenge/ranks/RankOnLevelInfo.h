#pragma once

#include "challenge/ranks/RankWidget.h"

namespace game {

struct RankOnLevelInfoParams {
  int levelID = 0;
  bool isSmash = false;
};

// The best players of a level, beside its panel.
class RankOnLevelInfo : public UIView<RankOnLevelInfoParams, RankWidget> {
 public:
  void InitOnce() override;
  void Init() override { Load(this, UIParameters()); }

 private:
  static Task<> Load(OpenedView opening, Params level);
};

}  // namespace game
