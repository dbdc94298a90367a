// A map with a "Stage" beside it, in a level that has a row for a boss.
#pragma once

#include "core/Attributes.h"
#include "core/EventIds.h"
#include "enemies/bosses/BossController.h"
#include "savedata/AchievementManager.h"
#include "tests/traps/TrapStage.h"

namespace game {

// Plays the level's part by answering its value events. The answers are read from the fields at
// each call, so a test can change them after construction, but must set the row before it spawns
// the boss that reads it. The listeners hold this object's address, so it must stay where it is.
struct BossStage : TrapStage {
  static constexpr Vec3 kStage{-2, 0, -0.5f};

  explicit BossStage(const std::vector<std::string>& rows) : TrapStage(rows) {
    SceneObject::Create("Stage").GetTransform().SetPositionAndRotation(kStage, Quat::Euler(0, 180, 0));
    DestroyNow(&AchievementManager::Instance().Owner());  // there are no views to show them in
    EventManager& events = EventManager::Instance();
    events.AddEventListener(LevelLogicEvent_::GetValue, [this](int attribute) {
      const bool isAsked = hasRow && attribute == LevelLogicAttribute::BossConfig;
      // The any holds a pointer to const, and a cast out of it must name exactly that type. An
      // empty one means no row.
      return isAsked ? std::any(&std::as_const(row)) : std::any();
    });
    events.AddEventListener(LevelLogicEvent_::GetValue_int, [this](int attribute) {
      return attribute == LevelLogicAttribute::EnemyTotalCount ? enemyCount : 0;
    });
    events.AddEventListener(LevelLogicEvent_::GetValue_bool, [this](int attribute) {
      return attribute == LevelLogicAttribute::IsFinishEnemyGenerate && isLastWaveOut;
    });
  }

  BossCommonConfig row{.Health = {100, 200, 300},
                       .RelaxTime = {2, 2},
                       .BornPoint = {3, 0},
                       .TargetPoint = {3, 13},
                       .Damage = 5};
  bool hasRow = true;
  bool isLastWaveOut = false;
};

}  // namespace game
