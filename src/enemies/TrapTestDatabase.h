// What a test measures, in the editor's sandbox or of a whole level: the damage of each trap, and how long
// traps keep units from walking.
#pragma once

#include <map>

#include "core/Game.h"
#include "engine/base/Delegate.h"

namespace game {

class EnemyController;
class TrapBase;

class TrapTestDatabase {
 public:
  TrapTestDatabase();
  TrapTestDatabase(const TrapTestDatabase&) = delete;
  ~TrapTestDatabase();
  // The newest; none while nothing is measured.
  static TrapTestDatabase* Running();

  // A trap has one handler, the first.
  void RegisterDamage(const TrapBase& trap, Delegate<void(float)> handler);
  void UnRegisterDamage(const TrapBase* trap);
  // 0 when it only moves the unit.
  void CountHit(const EnemyController& enemy, const TrapBase* trap, float damage);

  void RegisterControlTime(const EnemyController& enemy);
  void RestartControlTime(const EnemyController& enemy);
  // In each step that it walks.
  void CountControlTime(const EnemyController& enemy);
  void UnRegisterControlTime(const EnemyController& enemy);

  Event<float> OnControlTimeChanged;  // with the total of the test
  // Of any trap, or of none. Before the unit loses the health.
  Event<const EnemyController&, const TrapBase*, float> OnHit;

 private:
  struct ControlInfo {
    float StartTime = 0;
    float WalkTime = 0;
  };

  static inline TrapTestDatabase* s_newest = nullptr;
  // By instance ids
  std::map<int, Delegate<void(float)>> m_damageRegistry;
  std::map<int, ControlInfo> m_controlRegistry;
  float m_controlTime = 0;
};

}  // namespace game
