// Runs the sandbox in which designers try traps on the edited map, against a stream of one test enemy.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "core/Subscriptions.h"
#include "core/TMonoSingleton.h"
#include "core/events/TrapEvent.h"
#include "editor/sandbox/TrapTestEnemyGenerator.h"
#include "editor/terrain/EditToolBase.h"
#include "enemies/TrapTestDatabase.h"
#include "traps/TrapInfoConfigManager.h"

namespace game {

class TrapBase;
class TrapTestInfoView;

class TrapTestManager : public TSceneSingleton<TrapTestManager> {
 public:
  // A test needs all of these.
  std::optional<float> HP, MoveSpeed, Damage, Weight, EnemyInterval;
  std::optional<int> EnemyCount;
  std::optional<Int2> BornPoint, EnemyTargetPoint;

  Event<float> OnControlTimeChanged;  // with the total of the running test

  // The seconds over which damage is summed up.
  float DPSTime() const { return m_DPSTime; }
  bool SetDPSTime(float seconds);

  // For traps that are placed from now on. A negative one is ignored.
  void SetTrapDamage(int id, float damage);
  float GetTrapDamage(int id);
  // With the damage that the designer has given it.
  TrapInfoConfigManager::Config GetTrapInfo(int id);

  // Enters the sandbox.
  void Init();
  void Test();
  bool IsTesting() const { return m_isTest; }
  // Ends a test.
  void Reset();
  void ClearEnemy() { m_generator.Clear(); }
  // Leaves the sandbox.
  void Clear();
  void EnterTerrainEdit();
  // The markers of the two points that are set.
  void ShowSign();

  void OnCreate() override;

 private:
  void OnTrapPlaced(const TrapEvent::OnTrapPlaced& event);
  void OnTrapGone(const TrapEvent::OnTrapGone& event);
  void AddTrapTestInfoView(TrapBase& trap);
  void RemoveTrapTestInfoView(TrapBase& trap);
  bool CheckConfigState() const;
  void WarnOfBlockedWay() const;
  void SetTesting(bool isTesting);
  void RemoveAllTrapTestInfoView();
  EnemyInfo MakeTestEnemy() const;

  std::unique_ptr<TrapTestDatabase> TraptestDatabase;
  TrapTestEnemyGenerator m_generator;
  std::map<int, float> m_TrapDamage;
  std::map<int, Ref<TrapTestInfoView>> m_TestInfoViewDic;  // by the traps' instance ids
  float m_DPSTime = 1;
  bool m_isTest = false;
  ToolMarker m_bornSign{"TerrainEdit/Sign/SelectSign"}, m_targetSign{"TerrainEdit/Sign/SelectSign_Eraser"};
  Subscriptions m_subscriptions{this};
};

}  // namespace game
