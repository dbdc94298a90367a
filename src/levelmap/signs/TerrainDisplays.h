// What is laid on the map for a while: a trap's reach and footprint, a lesson's markers, the thieves' way.
#pragma once

#include <optional>
#include <vector>

#include "core/GameObjectPool.h"
#include "core/events/TerrainEvent.h"
#include "engine/scene/SceneObject.h"

namespace game {

class TerrainManager;

class TerrainDisplays {
 public:
  explicit TerrainDisplays(TerrainManager& map) : m_map(map) {}
  // They lie below the map's root, and go with it.
  void Init();
  void Clear() { m_shown.reset(); }

  // A row of cells up to the next wall; a circle; an arrow to where somebody lands. Outside the map nothing
  // is shown.
  TerrainEvent::ShowTrapAttackArea::Result ShowAttackArea(const TerrainEvent::ShowTrapAttackArea& area);
  TerrainEvent::ShowTrapCircleAttackArea::Result ShowCircleAttackArea(
      const TerrainEvent::ShowTrapCircleAttackArea& area);
  TerrainEvent::ShowTrapPointerArea::Result ShowPointerArea(const TerrainEvent::ShowTrapPointerArea& area);
  void HideAttackArea();

  void UpdateCreateBox(const TerrainEvent::ShowTrapBox& trap);
  void HideCreateBox();
  void ShowTutorialTips(const TerrainEvent::ShowTutorialTileTip& tips);
  void HideTutorialTips() { ShowTutorialTips({}); }
  void ShowCastTip(const TerrainEvent::ShowTopCastTip& tip);
  void HideCastTip();
  void ShowEnemyMovingLine(const TerrainEvent::ShowEnemyMovingTip& tip);
  void ClearEnemyMovingLine(const TerrainEvent::RemoveEnemyMovingTip& tip);

 private:
  // As many copies of one template as are wanted at the moment.
  class Markers {
   public:
    Markers(const char* key, int keptCount, Transform* parent);
    // Switched on.
    const std::vector<Ref<SceneObject>>& Show(size_t count);

   private:
    GameObjectPool m_pool;
    std::vector<Ref<SceneObject>> m_inUse;
  };
  struct Shown {
    Markers attackAreas, groundBoxes, wallBoxes, tutorialTips;
    GameObjectPool movingLines;
    Ref<SceneObject> circle, pointer, landing, castTip;
  };

  TerrainManager& m_map;
  std::optional<Shown> m_shown;  // while there is a map
};

}  // namespace game
