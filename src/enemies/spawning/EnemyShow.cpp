/*
 * Chooses the entrance for a unit and starts it. Init maps the scene's props by grid cell; Display
 * disables the unit, tries the prop at its cell for kBornProp, and otherwise runs a show as a
 * routine on the unit itself. Init has to run before a prop can be found.
 */
#include "enemies/spawning/EnemyShow.h"

#include "enemies/EnemyController.h"
#include "enemies/spawning/EnemyShowItems.h"
#include "engine/animation/Animator.h"
#include "levelmap/TerrainManager.h"

namespace game {

EnemyShow::EnemyShow() : m_timelineShow(std::make_unique<TimelineShow>()) {
  m_shows[kFallDown] = std::make_unique<FallDownShow>();
  m_shows[kGrow] = std::make_unique<BiggerShow>();
  m_shows[kJump] = std::make_unique<JumpFromGroundShow>();
}

EnemyShow::~EnemyShow() = default;

void EnemyShow::Init() {
  const SceneObject* root = FindObject("EnemyBornRoot");
  if (!root) return;
  for (Transform* prop : root->GetTransform().Children()) {
    Animator* animator = prop->GetComponent<Animator>();
    const Transform* place = prop->Find("Pos");
    if (animator && place)
      m_props[TerrainManager::Instance().Position2GridIndex(place->Position())] =
          std::make_shared<AutoShow>(*animator);
  }
}

void EnemyShow::Display(int id, EnemyController& enemy, Vec3 pos, std::function<void()> callback) {
  enemy.SetEnabled(false);
  // An unknown id or kNone enables the unit and calls back before Display returns, even if the
  // unit has a timeline.
  if (id != kBornProp && !m_shows.contains(id)) return EndShow(enemy, callback);
  if (id == kBornProp && !enemy.ShowTimeline) {
    const auto prop = m_props.find(TerrainManager::Instance().Position2GridIndex(pos));
    // The callback goes in as a copy, so a prop that refuses leaves it whole for the jump.
    if (prop != m_props.end() && prop->second->Show(enemy, callback)) return;
    id = kJump;
  }
  EnemyShowItemBase& show = enemy.ShowTimeline ? *m_timelineShow : *m_shows[id];
  enemy.StartRoutine(show.Show(&enemy, pos, std::move(callback)));
}

void EnemyShow::Clear() { m_props.clear(); }

}  // namespace game
