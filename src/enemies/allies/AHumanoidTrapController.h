// A tin soldier, who stands on the map for the trap that has sent him out. When his health is gone he lies
// down for a while, and then gets up again.
#pragma once

#include "core/roles/IRebirthable.h"
#include "enemies/allies/FighterController.h"

namespace game {

class AHumanoidTrapController : public FighterController, public IRebirthable {
 public:
  // From now on he fights in that trap's name and with its values; his health is its HP x HPScale.
  void SetTrap(TrapBase& humanoidTrap, float HPScale);
  // For the trap lab, where he is only shown.
  virtual void OverviewAttack();

  bool GetDamage(float damage, IAttacker* attacker) override;
  bool ProcessDead() override { return true; }
  // Where he lies, or at home when nobody can stand there.
  bool Rebirth() override;
  // Before he gets up: he may lie on water, where he would float for good, or have slid to where nobody can
  // stand.
  void ReturnHomeIfStranded();
  bool IsTarget(int trapID, bool isDamage) override;
  void Thrown(Vec3, Vec3, float, IAttacker*) override {}
  AttackObjectType attackObject() const override { return AttackObjectType::EnemyTrap; }

  bool IsNoHurt = false;

  int DefualtConfigID = 0;  // the trap whose values he has until SetTrap
  float AttackDistance = 0.5f;
  std::vector<int> TrapID;  // the traps that act on him
  FIELDS_EXTENDING(AHumanoidTrapController, FighterController, DefualtConfigID, AttackDistance, TrapID)

 protected:
  void OnInitBlackboard() override;
  BT::NodePtr CreateBehaviorTree() override;
  BT::NodePtr CreateHurtTree() override;

 private:
  static BT::NodePtr CreateRebirthTree();
  void ReturnHome();
};

}  // namespace game
