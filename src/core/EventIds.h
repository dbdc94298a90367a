// The events on EventManager, in blocks of 10000 for each category.
#pragma once

#include <any>
#include <functional>

#include "core/EventId.h"
#include "core/Game.h"
#include "engine/base/Math.h"

namespace game {

class EnemyController;
enum class EnemyDeathStyle;
struct ComboSingleData;
struct ComboStreamData;
struct SettlementResult;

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
constexpr EventId<void(bool isOccupied)> SetOccupied{10001};
constexpr EventId<void(bool isOccupied, bool stopRoutines)> SetOccupied_StopRoutines{SetOccupied.number};
constexpr EventId<Transform*()> LevelCamera_GetCenter{10002};
constexpr EventId<void(bool isAnimation)> LevelCamera_Reset{10003};
constexpr EventId<bool(bool flag)> LevelCamera_LockMovement{10004};  // false when it was so already
constexpr EventId<int()> LevelCamera_SetOrigin{10005};
constexpr EventId<void()> FinalKillCamera_Pause{10007};
constexpr EventId<void()> FinalKillCamera_Continue{10008};
constexpr EventId<void(Transform*, std::function<void()> onCompleted)> LevelSelectorCamera_MoveToTarget{
    10009};
constexpr EventId<void(Vec3, Quat, float duration, std::function<void()> onCompleted)> SphereCamera_MoveTo{
    10010};
constexpr EventId<void(bool isAnimation)> SphereCamera_Reset{10011};
constexpr EventId<float()> SphereCamera_GetScaleFactor{10012};
constexpr EventId<bool()> SphereCamera_SwitchView{10013};
}  // namespace CameraEvent

// Routes of GlobalInfos to the saved game.
namespace GameDataEvent {
constexpr int Index = EventIndex::GameDataEvent;
constexpr EventId<void(int attribute, int value)> SetAttribute_int{20001};
constexpr EventId<void(int attribute, float value)> SetAttribute_float{20002};
constexpr EventId<void(int attribute, bool value)> SetAttribute_bool{20003};
constexpr EventId<std::any(int attribute)> GetAttribute{20004};
constexpr EventId<void(int attribute)> ResetAttribute{20005};
constexpr EventId<int(int attribute)> GetAttribute_int{20006};
constexpr EventId<float(int attribute)> GetAttribute_float{20007};
constexpr EventId<bool(int attribute)> GetAttribute_bool{20008};
}  // namespace GameDataEvent

namespace DataEvent {
constexpr int Index = EventIndex::DataEvent;
constexpr EventId<void()> LevelInit{30001};
constexpr EventId<void(int damage)> ReduceCandy{30002};
constexpr EventId<void()> FreshEnemy{30003};
constexpr EventId<void(int instanceId)> killEnemy{30004};
constexpr EventId<void(int instanceId)> killBoss{30005};
constexpr EventId<void(ComboSingleData)> ComboCount{30006};
constexpr EventId<void(ComboStreamData)> Attack{30007};
constexpr EventId<void(int coins)> Reward{30008};
constexpr EventId<void(int)> AdditionalReward{30009};
constexpr EventId<void(int coins)> Cost{30010};
constexpr EventId<void(SettlementResult)> Win{30011};
constexpr EventId<void()> Exit{30012};
constexpr int SendMetaData = 30013;  // void(MetaValues), which only analytics knows
}  // namespace DataEvent

namespace EnemyEvent {
constexpr int Index = EventIndex::EnemyEvent;
constexpr EventId<void(int damage)> EnterTarget{40001};  // an enemy has entered the goal
constexpr EventId<void(EnemyController*, EnemyDeathStyle)> EnemyDeath{40003};
constexpr int GenEnemy = 40004;  // bool(Int2, Rounds::EnemyGenInfo), which only the editor knows
constexpr EventId<void(EnemyController*, EnemyDeathStyle)> FriendCampEnemyDeath{
    40005};  // a unit of the player's camp
}  // namespace EnemyEvent

// Routes of GlobalInfos to the running level.
namespace LevelLogicEvent_ {
constexpr int Index = EventIndex::LevelLogicEvent;
constexpr EventId<std::any(int attribute)> GetValue{50004};
constexpr EventId<int(int attribute)> GetValue_int{50011};
constexpr EventId<float(int attribute)> GetValue_float{50012};
constexpr EventId<bool(int attribute)> GetValue_bool{50013};
}  // namespace LevelLogicEvent_

// Routes of GlobalInfos to the tile map.
namespace TerrainEvent_ {
constexpr int Index = EventIndex::TerrainEvent;
constexpr EventId<std::any(int attribute)> GetAttribute{70004};
constexpr EventId<int(int attribute)> GetAttribute_int{70018};
constexpr EventId<float(int attribute)> GetAttribute_float{70019};
constexpr EventId<bool(int attribute)> GetAttribute_bool{70020};
}  // namespace TerrainEvent_

namespace EnemySkillEvent {
constexpr int Index = EventIndex::EnemySkillEvent;
constexpr EventId<void()> EndSuperJump{140001};  // on the dispatcher of the enemy's skills
constexpr EventId<void(int enemyID, int generation)> SetEnemyCloneGeneration{140002};
}  // namespace EnemySkillEvent

}  // namespace game
