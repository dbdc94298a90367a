/*
 * Drops a block of ice onto a cell, turns it into a wall there and freezes the trap and the
 * enemies beneath. Init places it and starts the fall, and OnFallCompleted claims the cell and
 * does the freezing. Each way to fail, run out of time or be smashed leads to Break, which undoes
 * the freezing and destroys the object.
 */
#include "enemies/skills/ice/FallIceWall.h"

#include "enemies/skills/SkillTools.h"
#include "engine/physics/Collider.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "story/cameras/CameraController.h"
#include "traps/TrapManager.h"
#include "traps/holding/Cage.h"
#include "traps/tiles/IceWall.h"

namespace game {

REGISTER_CLASS(FallIceWall)

namespace {
constexpr float kSmashingBlow = std::numeric_limits<float>::max();
constexpr const char* kIceWallTile = "DecorativeWall_3";
}  // namespace

void FallIceWall::OnCreate() {
  m_iceWall = GetComponentInChildren<IceWall>();
  m_wallCollider = GetTransform().Find("IceWall/Wall")->GetComponent<Collider>();
  // Stays off until the block has landed, so that it is no obstacle while it falls.
  m_wallCollider->SetEnabled(false);
}

void FallIceWall::Init(Int2 target, float lifeTime, float iceWallHealth, float fallSpeed, float height) {
  m_isEnable = true;
  m_target = target;
  m_lifeTime = lifeTime;
  m_iceWall->SetMaxHealth(iceWallHealth);
  const Vec3 landing = skill::PlaceOf(target) + Vec3(0, 0.5f, 0);
  // A height of 6 at speed 6 takes 1 second. A speed of 0 or less gives no fall time: the block is
  // put straight on its landing place and completes within this call.
  const float fallTime = fallSpeed > 0 ? height / fallSpeed : 0;
  GetTransform().SetPosition(landing + Vec3(0, fallTime > 0 ? height : 0, 0));
  if (fallTime <= 0) return OnFallCompleted();
  DoTranslateY(GetTransform(), landing.y, fallTime, TweenMode::Accelerated)
      .SetIsFixedUpdate(true)
      .OnCompleted({this, &FallIceWall::OnFallCompleted});
}

void FallIceWall::OnFallCompleted() {
  if (!m_isEnable || !m_iceWall || !Owner().IsActive()) return;
  TerrainManager& terrain = TerrainManager::Instance();
  EditorTile* cell = terrain.GetEditorTile(m_target);
  if (!cell || !cell->SetUpperTile(&m_iceWall->Owner(), kIceWallTile)) return Break();
  terrain.GetTile(m_target)->SetAsDecorativeWall(kIceWallTile);
  terrain.GetTile(m_target)->SetObstacleWeight(kBreakable);
  // Comes before the search for a boss, so Break has to thaw the trap again if one is found.
  CrushTraps();

  const auto below = BoxCollection::Collect(GetTransform().Position(), 0.9f, 0.9f, 1);
  // All are checked before anyone is frozen: a single boss breaks the block and spares the others
  // too.
  if (std::ranges::any_of(below, [](EnemyController* unit) { return unit->IsBoss(); })) return Break();
  for (EnemyController* unit : below) {
    unit->Frozen(-1, false);
    unit->Locked(-1, nullptr);
    // Break frees just those on this list.
    m_frozenEnemies.emplace_back(unit);
  }
  if (!below.empty() && FreezeCallback) FreezeCallback(static_cast<int>(below.size()));
  m_wallCollider->SetEnabled(true);
  CameraController::Instance().Shake(0.2f, 0.03f, 0.3f, true);
  skill::Sound(AudioType::snowman_skill_icefall);
}

void FallIceWall::CrushTraps() {
  const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(m_target);
  if (!traps) return;
  if (traps->GroundTrap) traps->GroundTrap->Frozen(-1);
  m_hasFrozenTrap = traps->GroundTrap != nullptr;
  if (auto* cage = dynamic_cast<Cage*>(traps->ContainerTrap.Get())) cage->GetDamage(kSmashingBlow);
}

void FallIceWall::OnFixedStep() {
  // The lifetime already runs during the fall. A missing wall means that it was smashed, and then
  // the frozen must be let go as well.
  if (m_isEnable && (!m_iceWall || (m_lifeTime -= Time::Delta()) < 0)) Break();
}

void FallIceWall::Break() {
  // Cleared first, so that neither a later step nor the end of the fall carries on with a broken
  // block.
  m_isEnable = false;
  if (m_iceWall) m_iceWall->GetDamage(kSmashingBlow, nullptr);
  if (m_wallCollider) m_wallCollider->SetEnabled(false);
  // The trap may have been upgraded since.
  if (TrapBase* trap = std::exchange(m_hasFrozenTrap, false) ? skill::GroundTrapOn(m_target) : nullptr)
    trap->UnFrozen();
  for (const Ref<EnemyController>& unit : std::exchange(m_frozenEnemies, {})) {
    if (!unit) continue;
    unit->UnFrozen();
    unit->Unlocked();
  }
  Destroy(&Owner());
}

}  // namespace game
