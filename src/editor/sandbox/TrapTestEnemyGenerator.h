// Sends the sandbox's enemies, one after the other.
#pragma once

#include "config/EnemyTables.h"
#include "engine/scene/SceneObject.h"

namespace game {

class TrapTestEnemyGenerator {
 public:
  struct Stream {
    EnemyInfo enemy;
    Int2 bornPoint, targetPoint;
    int count = 0;
    float interval = 0;
  };

  // In place of the one that runs. The host runs the routine.
  void Startup(SceneObject& host, Stream stream);
  // Takes all enemies away, also those that are still on their way.
  void Clear();

 private:
  Routine Tick() const;

  Stream m_stream;
  RoutineHandle m_routine;
};

}  // namespace game
