// Takes a unit apart as it loses health: at each stage some of its things vanish from the figure and fly off
// as pieces. The last stage is its end.
#pragma once

#include <vector>

#include "core/Game.h"
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

namespace game {

class CorpsePiece;
class CorpsePieceLoader;
class EnemyController;

// A part of the figure that is switched off, or else a renderer whose materials are told the stage.
struct PieceInfo {
  Ref<Transform> Piece;
  Ref<engine::Renderer> Renderer;
  FIELDS(PieceInfo, Piece, Renderer)
};
struct PiecesList {
  std::vector<PieceInfo> piece;
  FIELDS(PiecesList, piece)
};

class Corpse : public Component {
 public:
  static constexpr float PieceMaskStep = 0.2f;
  static CorpsePieceLoader& CorpseLoader();

  void Init(EnemyController* enemy);
  // Plays all stages that are left, and removes the unit's object.
  void LastExplore();

  int CurrentStage() const { return m_curProgress; }
  int progress() const { return static_cast<int>(m_bodyPieces.size()); }  // the number of stages
  // For coats on the figure, which hide what is lost by it.
  float PieceMask() const { return static_cast<float>(m_curProgress) * PieceMaskStep + 0.01f; }

  Event<int> OnPieceStepChanged;  // with the stage, before its pieces fly

  bool rigidbodyInterpolation = false;
  float ExploreRadiusMin_ = 1, ExploreRadiusMax_ = 1;
  float ExplorePowerMin_ = 2, ExplorePowerMax_ = 4;
  float ExplorePositionRadius_ = 0.2f;  // how far beside the explosion point a blast may be
  Ref<Transform> explosionPoint;
  std::vector<PiecesList> m_bodyPieces;  // by stage
  float DestroyTime = 3;                 // pieces are gone after half of it
  FIELDS(Corpse, rigidbodyInterpolation, ExploreRadiusMin_, ExploreRadiusMax_, ExplorePowerMin_,
         ExplorePowerMax_, ExplorePositionRadius_, explosionPoint, m_bodyPieces, DestroyTime)

 private:
  void onHealthChanged(float health);
  void Explore(int stage);
  void Fling(CorpsePiece& piece);
  void Hide(const PieceInfo& part) const;

  int m_curProgress = 0;
  float m_maxHealth = 0;
  int m_enemyID = 0;
};

}  // namespace game
