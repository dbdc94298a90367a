// Birdcage: it drops once, and locks in whoever is under it until it has been broken to pieces.
#pragma once

#include "traps/TrapBase.h"

namespace game {

struct TrapInfo_Cage : TrapinfoConfigBase {
  float DropSpeed = 15;  // the cage doesn't mind it
  FIELDS_EXTENDING(TrapInfo_Cage, TrapinfoConfigBase, DropSpeed)
};

struct PieceGroup {
  std::vector<Ref<Transform>> pieces;
  FIELDS(PieceGroup, pieces)
};

class Cage : public TrapBase {
 public:
  std::vector<PieceGroup> pieceSequence;  // in the order they fall off
  Ref<Transform> effectRoot;
  Ref<BoxCollider> inside;
  Ref<SceneObject> originCage, brokenCage, wallRoot;
  FIELDS_EXTENDING(Cage, TrapBase, pieceSequence, effectRoot, inside, originCage, brokenCage, wallRoot)

  void ShowOverviewAttack() override { m_isInOverview = true; }
  void ForwardStateEnter() override;
  void OnCreate() override;
  void OnStart() override;
  void OnDestroy() override;

 private:
  void Place_() override;
  void ExecuteObjectsInDamage() override;
  void onGetDamage(float damage) override;

  int StageCount() const { return static_cast<int>(pieceSequence.size()) + 2; }
  void PullInside(EnemyController& enemy) const;
  void DropPiece(Transform& piece) const;

  Targets m_lockables;
  int m_currStage = 0;  // it goes down to 0
  bool m_isReciverDamage = false;
};

}  // namespace game
