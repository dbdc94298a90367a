/*
 * Turns a rising step into broken pieces: SetCurrentStep works out how many are due, and BreakWall
 * spends that shared count side by side, beginning with the side of the hit. m_useFlag remembers
 * the pieces that have gone, so that a later step takes others.
 */
#include "levelmap/tiles/WallPieces.h"

#include "core/GameFunction.h"
#include "fx/effects/EffectManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/Tile.h"

namespace game {

REGISTER_CLASS(WallPieces)

void WallPieces::SetCurrentStep(int step, Vec3 hitPoint) {
  step = std::clamp(step, 0, std::max(totalStepCount, 0));
  if (step == m_curStep) return;
  const int effect = step < totalStepCount ? NormalBreakEffectID : FinalBreakEffectID;
  if (effect > 0) EffectManager::Instance().Play(effect, {.pos = GetTransform().Position()});

  const int piecesPerStep = static_cast<int>(pieceInfos.size()) / std::max(totalStepCount, 1);
  // With 12 pieces and 4 steps, 3 go per step; a jump from step 1 to step 3 breaks 6.
  int count = piecesPerStep * (step - std::exchange(m_curStep, step));
  m_useFlag.resize(pieceInfos.size());
  // The side of the hit, the next one clockwise, the next the other way round, the opposite one.
  const int side = SideFacing(hitPoint);
  for (const int quarters : {0, 1, 3, 2}) BreakWall((side + quarters) % 4, count);
}

// As Tile counts them.
int WallPieces::SideFacing(Vec3 hitPoint) const {
  const Vec3 direction = ProjectOnPlane(hitPoint - GetTransform().Position(), Vec3::Up());
  const int side = Tile::GetWallDiractionIndex(GameFunction::NearestDir(direction, &GetTransform()));
  // A hit straight above or below the centre has no direction on the plane; it counts as side 3,
  // the flag Left.
  return direction == Vec3() || side < 0 ? 3 : side;
}

void WallPieces::BreakWall(int side, int& count) {
  for (size_t i = 0; i < pieceInfos.size() && count > 0; ++i) {
    // The side is a bit number: 2 tests the flag 4, Back.
    if (m_useFlag[i] || !(static_cast<int>(pieceInfos[i].Direction) >> side & 1)) continue;
    --count;
    BreakPiece(i);
  }
}

void WallPieces::BreakPiece(size_t index) {
  m_useFlag[index] = true;
  const Ref<SceneObject> piece = pieceInfos[index].Piece;
  if (!piece) return;
  if (!isFall) return piece->SetActive(false);
  Transform& place = piece->GetTransform();
  DoTranslateY(place, place.Position().y - 5, 0.6f, TweenMode::Accelerated).OnCompleted([piece] {
    if (piece) piece->SetActive(false);
  });
}

}  // namespace game
