/*
 * Runs the tile puzzle. A tile keeps its index for good, while m_id2Index says which cell it lies
 * in now and m_originPos where each cell is. The first tap lifts a tile and the second swaps it
 * with a neighbour or lets it down. The swap, the check and the reward run as one routine, during
 * which taps are ignored.
 */
#include "level/scenery/TreasureBox.h"

#include "fx/tweens/TransformTweenExtension.h"

namespace game {

REGISTER_CLASS(TreasureBox)

void TreasureBox::OnCreate() {
  SceneProp::OnCreate();
  for (size_t tile = 0; tile < grids.size(); ++tile) {
    grids[tile].Clickable->OnClick.Add([this, tile] { OnClick(tile); });
    m_originPos.push_back(TileOf(tile).LocalPosition());
    m_id2Index.push_back(tile);
  }
}

void TreasureBox::OnLevelClear() {
  // Routine and tweens must stop before the tiles are put back, or they would go on moving them,
  // and the old level's reward could still be paid.
  m_moving.Stop();
  m_isEnable = false;
  m_curSelecting.reset();
  for (size_t tile = 0; tile < grids.size(); ++tile) {
    StopAllTweenImmediately(TileOf(tile));
    TileOf(tile).SetLocalScale(Vec3::One());
    TileOf(tile).SetLocalPosition(m_originPos[tile]);
    m_id2Index[tile] = tile;
  }
}

void TreasureBox::OnClick(size_t tile) {
  if (!m_isEnable || m_moving.IsRunning()) return;
  const auto lift = [this](size_t which, float height) {
    DoLocalTranslate(TileOf(which), m_originPos[m_id2Index[which]] + Vec3::Up() * height, 0.15f,
                     TweenMode::Parabola);
  };
  // The choice is cleared by each tap and set again only by a first one. Tapping the lifted tile
  // again finds a distance of 0, which is no valid swap, and lowers it.
  const std::optional<size_t> lifted = std::exchange(m_curSelecting, std::nullopt);
  if (!lifted) {
    m_curSelecting = tile;
    lift(tile, 0.2f);
  } else if (CheckExchangeValid(*lifted, tile)) {
    m_moving = StartRoutine(Exchange(*lifted, tile));
  } else {
    lift(*lifted, 0);
  }
}

bool TreasureBox::CheckExchangeValid(size_t first, size_t second) const {
  const auto [low, high] = std::minmax(m_id2Index[first], m_id2Index[second]);
  // Cells 1 and 4 differ by 3 and lie in one column. Cells 2 and 3 differ by 1, but 3 begins the
  // second row, so they aren't neighbours.
  return high - low == kColumns || (high - low == 1 && high % kColumns != 0);
}

Routine TreasureBox::Exchange(size_t first, size_t second) {
  // Swapped before the tweens, which read their targets from it. Both take equally long, so
  // waiting for the second covers the first.
  std::swap(m_id2Index[first], m_id2Index[second]);
  DoLocalTranslate(TileOf(first), m_originPos[m_id2Index[first]], MoveDuration, TweenMode::Parabola);
  co_await DoLocalTranslate(TileOf(second), m_originPos[m_id2Index[second]], MoveDuration,
                            TweenMode::Parabola);
  if (CheckSuccess()) co_await OnSuccess();
}

bool TreasureBox::CheckSuccess() const {
  size_t whites[2] = {};
  for (size_t tile = 0; tile < kCells; ++tile)
    whites[m_id2Index[tile] / kColumns] += grids[tile].WhiteOrBlack;
  // A row has 0 to 3 whites, and only 0 (all black) and 3 (all white) leave no remainder.
  return whites[0] % kColumns == 0 || whites[1] % kColumns == 0;
}

Routine TreasureBox::OnSuccess() {
  m_isEnable = false;
  UnlockCuriosity();
  for (size_t tile = 0; tile < kCells; ++tile)
    DoLocalTranslate(TileOf(tile), m_originPos[m_id2Index[tile]] + Vec3::Up(), riseDuration,
                     TweenMode::Parabola);
  co_await Seconds(riseDuration);
  for (size_t tile = 0; tile < kCells; ++tile) DoScale(TileOf(tile), Vec3(), 0.15f, TweenMode::Accelerated);
  // A little longer than the shrinking, so the tiles are gone before the coins come.
  co_await Seconds(0.2);
  // 50 coins give 10 jingles.
  PayCoins(SuccessRewardCoin, SuccessRewardCoin / 5,
           (coinEffectRoot ? *coinEffectRoot : GetTransform()).Position());
}

}  // namespace game
