// Shows how far a wall is broken: with each step some of its pieces go, first on the side of the hit.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/scene/SceneObject.h"

namespace game {

class WallPieces : public Component {
 public:
  // The wall's own sides, as flags.
  enum class Direction { Forward = 1, Right = 2, Back = 4, Left = 8 };
  struct PieceInfo {
    Ref<SceneObject> Piece;
    WallPieces::Direction Direction{};
    FIELDS(PieceInfo, Piece, Direction)
  };

  void SetTotalStepCount(int totalStep) { totalStepCount = totalStep; }
  // From 0, whole, to the total. What is broken stays so.
  void SetCurrentStep(int step, Vec3 hitPoint);

  std::vector<PieceInfo> pieceInfos;
  bool isFall = false;  // pieces drop before they vanish
  int NormalBreakEffectID = 1080, FinalBreakEffectID = 1083;
  int totalStepCount = 0;
  FIELDS(WallPieces, pieceInfos, isFall, NormalBreakEffectID, FinalBreakEffectID, totalStepCount)

 private:
  int SideFacing(Vec3 hitPoint) const;
  void BreakWall(int side, int& count);
  void BreakPiece(size_t index);

  int m_curStep = 0;
  std::vector<bool> m_useFlag;  // for each piece: it is broken
};
ENUM_NAMES(WallPieces::Direction, Forward, Right, Back, Left)

}  // namespace game
