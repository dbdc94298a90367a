// A puzzle of black and white tiles in two rows of three. The player swaps neighbours; a row of one colour
// opens it, once in a level.
#pragma once

#include "level/scenery/Clickables.h"

namespace game {

class TreasureBox : public SceneProp {
 public:
  struct GridInfo {
    Ref<game::Clickable> Clickable;
    bool WhiteOrBlack = false;
    FIELDS(GridInfo, Clickable, WhiteOrBlack)
  };

  int SuccessRewardCoin = 50;
  float MoveDuration = 0.2f, riseDuration = 0.4f;
  Ref<Transform> coinEffectRoot;
  std::vector<GridInfo> grids;  // six, as they begin: row by row
  FIELDS(TreasureBox, SuccessRewardCoin, MoveDuration, riseDuration, coinEffectRoot, grids)

  void OnCreate() override;
  void OnClick(size_t tile);

 private:
  static constexpr size_t kColumns = 3, kCells = 6;

  void OnLevelInit() override { m_isEnable = grids.size() == kCells; }
  void OnLevelClear() override;
  Transform& TileOf(size_t tile) const { return grids[tile].Clickable->GetTransform(); }
  bool CheckExchangeValid(size_t first, size_t second) const;
  Routine Exchange(size_t first, size_t second);
  bool CheckSuccess() const;
  Routine OnSuccess();

  std::vector<Vec3> m_originPos;   // by cell
  std::vector<size_t> m_id2Index;  // each tile's cell
  std::optional<size_t> m_curSelecting;
  bool m_isEnable = false;
  RoutineHandle m_moving;
};

}  // namespace game
