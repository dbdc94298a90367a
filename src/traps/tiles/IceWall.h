// A block of ice that bars a cell until it is broken or melted.
#pragma once

#include "core/roles/ITrapTarget.h"
#include "levelmap/tiles/BreakableBlock.h"

namespace game {

class IceWall : public BreakableBlock, public ITrapTarget {
 public:
  IceWall() : BreakableBlock(LevelMapItem::IceWall, 0.08f) {}
  static constexpr float MeltFactor = 10;  // damage for each degree above 0, in every frame

  bool IsTarget(int /*trapID*/, bool /*isDamage*/) override { return true; }
  FIELDS_EXTENDING(IceWall, BreakableBlock)

  void OnStart() override;

 private:
  void OnBroken() override { Clear(); }
  void OnTemperature(float temperature);
};

}  // namespace game
