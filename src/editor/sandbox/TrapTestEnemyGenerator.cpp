/*
 * Sends a stream of equal enemies from a routine that waits between them. Startup first ends the
 * stream before it and takes its enemies away, so two streams don't overlap.
 */
#include "editor/sandbox/TrapTestEnemyGenerator.h"

#include "enemies/TrapTestDatabase.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"

namespace game {

void TrapTestEnemyGenerator::Startup(SceneObject& host, Stream stream) {
  Clear();
  EnemyGenerator::Instance().Init();
  m_stream = std::move(stream);
  m_routine = host.StartRoutine(Tick());
}

Routine TrapTestEnemyGenerator::Tick() const {
  // The entrance is no time in which traps have held it.
  const auto onEntered = [](EnemyController& enemy) {
    if (TrapTestDatabase* test = TrapTestDatabase::Running()) test->RestartControlTime(enemy);
  };
  co_await NextFrame();
  // A count of 3 with an interval of 2 sends enemies after about 0, 2 and 4 seconds; a count of 0
  // sends none.
  for (int left = m_stream.count; left > 0; --left) {
    EnemyGenerator::Instance().Generate(m_stream.enemy, m_stream.bornPoint, m_stream.targetPoint, onEntered,
                                        EnemyShow::kBornProp);
    co_await Seconds(m_stream.interval);
  }
}

void TrapTestEnemyGenerator::Clear() {
  // Without this the routine would go on sending enemies into the emptied map.
  m_routine.Stop();
  EnemyGenerator::Instance().Clear(true);
}

}  // namespace game
