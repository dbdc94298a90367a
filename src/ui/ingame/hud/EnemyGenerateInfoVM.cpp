/*
 * Asks the level who is being generated at one entrance and raises an event when the list differs
 * from the last one.
 */
#include "ui/ingame/hud/EnemyGenerateInfoVM.h"

#include "core/GlobalInfos.h"
#include "core/events/LevelLogicEvent.h"

namespace game {

REGISTER_CLASS(EnemyGenerateInfoVM)

void EnemyGenerateInfoVM::UpdateProperties() {
  if (!UpdateFlag) return;
  const auto answer = EventManager_::Instance().DispatchUniqueEvent(
      LevelLogicEvent::GetCurrentGenerateEnemy{.bornPoint = m_bornIndex});
  // The exchange stores the new list and hands back the old one for comparison; no answer counts
  // as an empty list.
  const std::vector<Int2> before = std::exchange(m_info, answer ? answer->enemyList : std::vector<Int2>());
  if (m_info != before) OnGenerateInfoChanged(m_info);
  // With nobody waiting, the progress reads as full.
  Progress = m_info.empty() ? 1 : GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateProgress);
}

}  // namespace game
