// The numbers of the events on EventManager, in blocks of 10000 for each category. Behind each id: the form
// of its handlers.
#pragma once

#include "core/Game.h"

namespace game {

namespace EventIndex {
constexpr int Level = 10000;  // the width of a block
constexpr int CameraEvent = 10000;
constexpr int GameDataEvent = 20000;
constexpr int DataEvent = 30000;
constexpr int EnemyEvent = 40000;
constexpr int LevelLogicEvent = 50000;
constexpr int OperationEvent = 60000;
constexpr int TerrainEvent = 70000;
constexpr int TrapEvent = 80000;
constexpr int UIEvent = 90000;
constexpr int GameDataAttribute = 100000;
constexpr int LevelLogicAttribute = 110000;
constexpr int TerrainAttribute = 120000;
constexpr int ToolEvent = 130000;
constexpr int EnemySkillEvent = 140000;
constexpr int AVGEvent = 150000;
constexpr int AchievementEvent = 160000;
constexpr int TutorialEvent = 170000;
constexpr int PathfindingEvent = 180000;
constexpr int EnvironmentEvent = 190000;

// The block in which an id lies, or -1. The first block's own number lies in none.
constexpr int GetLevel(int id) { return id > Level ? id / Level * Level : -1; }
}  // namespace EventIndex

namespace CameraEvent {
constexpr int Index = EventIndex::CameraEvent;
constexpr int SetOccupied = 10001;  // void(bool isOccupied), void(bool isOccupied, bool stopRoutines)
constexpr int LevelCamera_GetCenter = 10002;     // Transform*()
constexpr int LevelCamera_Reset = 10003;         // void(bool isAnimation)
constexpr int LevelCamera_LockMovement = 10004;  // bool(bool flag): false when it was so already
constexpr int LevelCamera_SetOrigin = 10005;     // int()
constexpr int FinalKillCamera_Pause = 10007;     // void()
constexpr int FinalKillCamera_Continue = 10008;  // void()
constexpr int LevelSelectorCamera_MoveToTarget =
    10009;  // void(Transform*, std::function<void()> onCompleted)
constexpr int SphereCamera_MoveTo =
    10010;  // void(Vec3, Quat, float duration, std::function<void()> onCompleted)
constexpr int SphereCamera_Reset = 10011;           // void(bool isAnimation)
constexpr int SphereCamera_GetScaleFactor = 10012;  // float()
constexpr int SphereCamera_SwitchView = 10013;      // bool()
}  // namespace CameraEvent

// Routes of GlobalInfos to the saved game.
namespace GameDataEvent {
constexpr int Index = EventIndex::GameDataEvent;
constexpr int SetAttribute_int = 20001;    // void(int attribute, int value)
constexpr int SetAttribute_float = 20002;  // void(int attribute, float value)
constexpr int SetAttribute_bool = 20003;   // void(int attribute, bool value)
constexpr int GetAttribute = 20004;        // std::any(int attribute)
constexpr int ResetAttribute = 20005;      // void(int attribute)
constexpr int GetAttribute_int = 20006;    // int(int attribute)
constexpr int GetAttribute_float = 20007;  // float(int attribute)
constexpr int GetAttribute_bool = 20008;   // bool(int attribute)
}  // namespace GameDataEvent

namespace DataEvent {
constexpr int Index = EventIndex::DataEvent;
constexpr int LevelInit = 30001;         // void()
constexpr int ReduceCandy = 30002;       // void(int damage)
constexpr int FreshEnemy = 30003;        // void()
constexpr int killEnemy = 30004;         // void(int instanceId)
constexpr int killBoss = 30005;          // void(int instanceId)
constexpr int ComboCount = 30006;        // void(ComboSingleData)
constexpr int Attack = 30007;            // void(ComboStreamData)
constexpr int Reward = 30008;            // void(int coins)
constexpr int AdditionalReward = 30009;  // void(int)
constexpr int Cost = 30010;              // void(int coins)
constexpr int Win = 30011;               // void(SettlementResult)
constexpr int Exit = 30012;              // void()
constexpr int SendMetaData = 30013;      // void(MetaValues)
}  // namespace DataEvent

namespace EnemyEvent {
constexpr int Index = EventIndex::EnemyEvent;
constexpr int EnterTarget = 40001;  // void(int damage): an enemy has entered the goal
constexpr int EnemyDeath = 40003;   // void(EnemyController*, EnemyDeathStyle)
constexpr int GenEnemy = 40004;     // bool(Int2, EnemyGenInfo)
constexpr int FriendCampEnemyDeath =
    40005;  // void(EnemyController*, EnemyDeathStyle): a unit of the player's camp
}  // namespace EnemyEvent

// Routes of GlobalInfos to the running level.
namespace LevelLogicEvent_ {
constexpr int Index = EventIndex::LevelLogicEvent;
constexpr int GetValue = 50004;        // std::any(int attribute)
constexpr int GetValue_int = 50011;    // int(int attribute)
constexpr int GetValue_float = 50012;  // float(int attribute)
constexpr int GetValue_bool = 50013;   // bool(int attribute)
}  // namespace LevelLogicEvent_

// Routes of GlobalInfos to the tile map.
namespace TerrainEvent_ {
constexpr int Index = EventIndex::TerrainEvent;
constexpr int GetAttribute = 70004;        // std::any(int attribute)
constexpr int GetAttribute_int = 70018;    // int(int attribute)
constexpr int GetAttribute_float = 70019;  // float(int attribute)
constexpr int GetAttribute_bool = 70020;   // bool(int attribute)
}  // namespace TerrainEvent_

namespace EnemySkillEvent {
constexpr int Index = EventIndex::EnemySkillEvent;
constexpr int EndSuperJump = 140001;             // void(), on the dispatcher of the enemy's skills
constexpr int SetEnemyCloneGeneration = 140002;  // void(int enemyID, int generation)
}  // namespace EnemySkillEvent

}  // namespace game
