// What a unit does, and what comes first.
#include "enemies/EnemyController.h"
#include "enemies/behaviour/Nodes.h"

namespace game {

namespace Do = Enemy::Behaviors;

BT::NodePtr EnemyController::CreateBehaviorTree() {
  using namespace BT;
  using Data = InternalBlackboardData;
  // The status given to OnRequest suits its parent: SUCCESS lets this sequence go on to the
  // activity, while FAILURE further down lets the selector go on to skills and walking.
  NodePtr harmed = New<Do::OnRequest>(Status::SUCCESS, &Data::IsInTrouble,
                                      New<Sequence>(CreateHurtTree(), CreateBuffTree()));
  // Once Locked succeeds, this branch succeeds whatever the skill does, so the selector ends here
  // and a held unit neither gets displaced nor walks.
  NodePtr held = New<Sequence>(New<Do::Locked>(), New<AlwaysSuccess>(CreateSkillTree()));
  NodePtr moved =
      BreakingOff(New<Selector>(CreateControlledDisplacementTree(), CreateFixedDisplacementTree()));
  NodePtr handled = New<Do::OnRequest>(Status::FAILURE, &Data::HasDisplacementRequests,
                                       New<Selector>(std::move(held), std::move(moved)));
  // Inverted, so that a walk that succeeds stops BreakingOff at its first step and leaves the
  // skill alone. Only a failed walk leads to the interruption.
  NodePtr walking = BreakingOff(New<Inverter>(CreateWalkingTree()));
  // The order is the priority: being handled by others, then its own skill, then walking.
  NodePtr activity = New<Selector>(std::move(handled), CreateSkillTree(), std::move(walking));
  // The wall check stands beside the sequence, not behind it, so it does not depend on how harm
  // and activity end.
  return New<Parallel>(Parallel::kAll, Parallel::kAll, New<Sequence>(std::move(harmed), std::move(activity)),
                       New<Do::CollideWithWall>());
}

// The two follow-ups run only once the cause has succeeded.
BT::NodePtr EnemyController::BreakingOff(BT::NodePtr cause) {
  using namespace BT;
  return New<Sequence>(std::move(cause), New<Do::InterruptSkill>(), New<Do::ProcessAbnormalState>());
}

// Fails while the unit drowns, falls or dies.
BT::NodePtr EnemyController::CreateHurtTree() {
  using namespace BT;
  NodePtr afloat = New<Sequence>(New<Do::StayAtWater>(), New<Do::StopWalking>(), New<Do::InterruptSkill>(),
                                 New<Do::ProcessAbnormalState>());
  NodePtr dying = New<Do::IsHPEmpty>(New<Selector>(New<Do::Swallow>(), New<Do::Explore>()));
  // The inverters turn drowning, falling and dying into failure. That ends the sequence, so buffs
  // and activity are not reached. Drown is tried only if the unit could not stay afloat.
  return New<Sequence>(New<Selector>(std::move(afloat), New<Inverter>(New<Do::Drown>())),
                       New<Inverter>(New<Do::FallDown>()), New<AlwaysSuccess>(New<Do::Hurt>()),
                       New<Inverter>(std::move(dying)));
}

BT::NodePtr EnemyController::CreateBuffTree() {
  using namespace BT;
  // Each step is wrapped so that its failure does not cut off the next: a unit that does not burn
  // still has its poison handled.
  return New<Sequence>(New<AlwaysSuccess>(New<Do::Burning>()), New<AlwaysSuccess>(New<Do::Poisoning>()),
                       New<AlwaysSuccess>(CreateUnwalkBuff()),
                       New<AlwaysSuccess>(New<Do::IsOnGround>(New<Do::DropDown>())),
                       New<AlwaysSuccess>(New<Do::Shifted>()));
}

BT::NodePtr EnemyController::CreateUnwalkBuff() {
  using namespace BT;
  // One success is enough, but all three are ticked. In a selector, a frozen unit would not have
  // its dizziness and shock handled.
  return New<Sequence>(
      New<Parallel>(1, Parallel::kAll, New<Do::Freeze>(), New<Do::Dizzy>(), New<Do::Electric>()),
      New<Do::StopWalking>(), New<Do::InterruptSkill>());
}

BT::NodePtr EnemyController::CreateSkillTree() {
  using namespace BT;
  // If UpdateSkill fails, the whole tree fails and the unit may walk. The override is optional, so
  // the moves follow without it.
  return New<Sequence>(New<Do::UpdateSkill>(), New<Do::StopWalking>(), New<Do::ProcessAbnormalState>(),
                       New<AlwaysSuccess>(New<Do::OverrideTranslate>()), New<Do::VerticalMove>(),
                       New<Do::HorizontalMove>());
}

BT::NodePtr EnemyController::CreateControlledDisplacementTree() {
  using namespace BT;
  return New<Selector>(New<Do::Grabbed>(), New<Do::StickInGround>());
}

BT::NodePtr EnemyController::CreateFixedDisplacementTree() {
  using namespace BT;
  NodePtr moved = New<Parallel>(1, Parallel::kAll, New<Do::Thrown>(), New<Do::Pushed>(), New<Do::Shooting>());
  // Displacement, skill and walking each end with their own moves, because the selector above
  // takes only one of them.
  return New<Sequence>(std::move(moved), New<Do::VerticalMove>(), New<Do::HorizontalMove>());
}

BT::NodePtr EnemyController::CreateWalkingTree() {
  using namespace BT;
  NodePtr walk = New<Sequence>(CreatePathfindingTree(),
                               New<Selector>(New<Do::LeavePocket>(), CreatePathfindingWalkingTree()));
  // Wrapped so that a unit that is stopped or in the air skips the walk but still gets its
  // vertical and horizontal moves.
  return New<Sequence>(CreateWalkBuffTree(),
                       New<AlwaysSuccess>(New<Do::IsNotStopWalk>(New<Do::IsOnGround>(std::move(walk)))),
                       New<Do::VerticalMove>(), New<Do::HorizontalMove>());
}

BT::NodePtr EnemyController::CreateWalkBuffTree() {
  using namespace BT;
  NodePtr buffs =
      New<Sequence>(New<AlwaysSuccess>(New<Do::Decelerate>()), New<AlwaysSuccess>(New<Do::Fearing>()),
                    New<AlwaysSuccess>(New<Do::BackPointing>()));
  return New<Do::OnRequest>(Status::SUCCESS, &InternalBlackboardData::HasWalkBuffRequests,
                            New<AlwaysSuccess>(std::move(buffs)));
}

BT::NodePtr EnemyController::CreatePathfindingTree() {
  using namespace BT;
  // A new path is sought when the unit is off its way; the target is reset only if that branch
  // fails. The wrapper lets walking go on even when neither applies.
  NodePtr tree = New<AlwaysSuccess>(
      New<Selector>(New<Do::IsNotOnTheWay>(New<Sequence>(New<Do::FindPath>(), New<Do::FindNext>())),
                    New<Do::IsReachedTarget>(
                        New<Sequence>(New<Do::ResetTarget>(), New<Do::FindPath>(), New<Do::FindNext>()))));
  // A borrowed pointer: the node belongs to the returned tree and is valid only as long as that
  // tree lives.
  m_findPathTree = tree.get();
  return tree;
}

BT::NodePtr EnemyController::CreatePathfindingWalkingTree() {
  using namespace BT;
  return New<Selector>(New<Do::IsReachedGoal>(New<Do::EnterGoal>()), Do::StepAlongPath());
}

}  // namespace game
