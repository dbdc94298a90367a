// The add-ons of one trap that react to its attacks. They stay with the trap through its upgrades.
#pragma once

#include <memory>
#include <vector>

#include "core/Game.h"
#include "engine/scene/Object.h"

namespace game {

class EnemyController;
class TrapBase;

enum class TrapBehaviorType {
  Attack,               // the trap begins an attack
  AttackToEnemy,        // it hits an enemy
  ContinueAttackEnemy,  // an enemy stays under a continuous attack for a step
};

class ATrapProcessorBase {
 public:
  explicit ATrapProcessorBase(TrapBehaviorType behavior) : Behavior(behavior) {}
  virtual ~ATrapProcessorBase() = default;

  virtual void Execute(TrapBase& /*trap*/) {}                                     // on Attack
  virtual void ExecuteToEnemy(TrapBase& /*trap*/, EnemyController& /*enemy*/) {}  // on the other two
  virtual void OnAttach() {}
  virtual void OnUpdate() {}  // each frame
  virtual void OnClear() {}

  const TrapBehaviorType Behavior;  // what it reacts to
  Ref<TrapBase> Trap;
};

class TrapProcessorController {
 public:
  // Also hands its processors to another trap.
  void Init(TrapBase& trap);
  // None when there is one of that class already.
  template <class T>
  T* Add() {
    return static_cast<T*>(Add(std::make_shared<T>()));
  }
  template <class T>
  void Remove() {
    Remove(typeid(T));
  }
  void Clear();

  void Update();
  void OnAttack();
  void OnAttackEnemy(EnemyController& enemy);
  void OnContinueAttackEnemy(EnemyController& enemy);

 private:
  ATrapProcessorBase* Add(std::shared_ptr<ATrapProcessorBase> processor);
  void Remove(const std::type_info& type);
  template <class Call>
  void Tell(TrapBehaviorType behavior, const Call& call);

  std::vector<std::shared_ptr<ATrapProcessorBase>> m_processor;
  Ref<TrapBase> m_trap;
};

}  // namespace game
