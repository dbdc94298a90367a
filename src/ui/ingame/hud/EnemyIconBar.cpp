/*
 * Copies the enemy counts of the level into two parallel arrays and keeps one icon open for each
 * id whose count is above zero. A change of the counts drives UpdateEnemyIcons, which opens,
 * updates or closes icons through the map of handles.
 */
#include "ui/ingame/hud/EnemyIconBar.h"

#include "core/GlobalInfos.h"
#include "ui/UIManager.h"
#include "ui/ingame/hud/EnemyIcon.h"

namespace game {

REGISTER_CLASS(EnemyCountVM)
REGISTER_CLASS(EnemyIconBar)

void EnemyCountVM::UpdateProperties() {
  const auto* alive = GlobalInfos::Get(LevelLogicAttribute::EnemyCount);
  if (!alive) return;
  std::vector<int> ids, counts;
  for (const auto& [id, count] : *alive) {
    ids.push_back(id);
    counts.push_back(count);
  }
  // The ids go first: setting the counts can run UpdateEnemyIcons, which reads both arrays by the
  // same index.
  EnemyIDs.SetArray(std::move(ids));
  EnemyCounts.SetArray(std::move(counts));
}

void EnemyIconBar::InitOnce() {
  enemyCountVM->EnemyCounts.OnValueChanged(this, &EnemyIconBar::UpdateEnemyIcons);
}

void EnemyIconBar::Clear() {
  for (const auto& [id, icon] : std::exchange(enemyIcons, {})) UIManager::CloseView(icon);
}

void EnemyIconBar::UpdateEnemyIcons() {
  for (int i = 0; i < enemyCountVM->EnemyIDs.Length(); ++i) {
    const int id = enemyCountVM->EnemyIDs[i], count = enemyCountVM->EnemyCounts[i];
    OpenedView& icon = enemyIcons[id];
    if (count <= 0) {
      // The entry stays in the map with an empty handle, so the icon can open again when the count
      // rises.
      UIManager::CloseView(std::exchange(icon, {}));
      continue;
    }
    if (!icon.IsOpen()) icon = UIManager::OpenView<EnemyIcon>({.enemyID = id}, {.parent = &GetTransform()});
    icon.As<EnemyIcon>()->UpdateValue(count);
  }
}

}  // namespace game
