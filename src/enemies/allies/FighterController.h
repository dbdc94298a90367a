// An ally who strolls about, attacks whoever comes near, and lets the player carry him elsewhere.
#pragma once

#include "core/roles/IDragable.h"
#include "enemies/allies/AllyController.h"

namespace game {

class FighterController : public AllyController, public IDragable {
 public:
  bool IsDragable() override;
  void Drag() override;
  // Where he can't stand he isn't put down, but is back where he was taken from.
  void EndDrag() override;

  // On the road and on water, but in no wall, above no abyss, and not beside the map.
  static bool CanStandAt(Vec3 place);

  int DragHeight = 2;  // above the ground
  FIELDS_EXTENDING(FighterController, EnemyController, DragHeight)

 protected:
  // The kind has added its FighterBbData in OnInitBlackboard.
  void InitBlackboard() override;
  BT::NodePtr CreatePathfindingWalkingTree() override;
  virtual BT::NodePtr CreateAttackTree() = 0;

  // All that he does on his own feet. `stroll` chooses where he goes after a pause.
  BT::NodePtr CreateActivityTree(BT::NodePtr stroll);
  // Runs the attack once it has been started.
  static BT::NodePtr WhileAttacking(BT::NodePtr attack);
  static BT::NodePtr StartWithinReach();

 private:
  static BT::NodePtr CreateIdleTree(BT::NodePtr stroll);

  Vec3 m_takenFrom;
};

}  // namespace game
