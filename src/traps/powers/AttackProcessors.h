// What the powers of the lab add to a trap's hits. Their numbers are the manager's common values.
#pragma once

#include "core/ChemistryTypes.h"
#include "traps/powers/TrapProcessorController.h"

namespace game {

struct IElementBuffData;

class AHitProcessor : public ATrapProcessorBase {
 public:
  AHitProcessor() : ATrapProcessorBase(TrapBehaviorType::AttackToEnemy) {}
};

// Beats anybody but a boss at once; then all traps of the kind have to wait. They gleam when that is over.
class DeadlyStrikeProcessor : public AHitProcessor {
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
  void OnUpdate() override;

  bool m_isCooling = true;
};

// Who is hit explodes if he is beaten soon.
class CurseAttackProcessor : public AHitProcessor {
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
};

// Who is hit can be pushed further from then on.
class WeightLoseAttackProcessor : public AHitProcessor {
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
};

// Who is hit cools down.
class IceAttackProcessor : public AHitProcessor {
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
};

// Who is hit pays more if he is beaten soon.
class ExtraKillRewardAttackProcessor : public AHitProcessor {
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
};

// Who is hit walks more slowly.
class DecelerateAttackProcessor : public AHitProcessor {
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
};

// What the power for that element makes of the trap's hits; none without the power.
std::shared_ptr<IElementBuffData> AttackElementOf(TrapBase& trap, ElementType type);

// Who is hit burns, is poisoned or electrified. For traps without an area that carries the element.
template <ElementType type>
class ElementAttackProcessor : public AHitProcessor {
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
};

// Hurts whom a continuous attack holds.
class HellAttackProcessor : public ATrapProcessorBase {
 public:
  HellAttackProcessor() : ATrapProcessorBase(TrapBehaviorType::ContinueAttackEnemy) {}
  void ExecuteToEnemy(TrapBase& trap, EnemyController& enemy) override;
};

}  // namespace game
