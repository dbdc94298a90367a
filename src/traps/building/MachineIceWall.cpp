/*
 * Runs an ice block from the moment it is set down until it breaks. Init stores the cell and calls
 * Place, which either registers the block as a wall on that cell or starts a fall. OnFixedStep
 * then ages it, moves a falling one and notices when the ground turns to water. Health is kept by
 * the inner iceWall, to which the damage interface passes on, and each ending started here goes
 * through Destroy. The buff at the end switches IsNoHurt for the one block it is tied to.
 */
#include "traps/building/MachineIceWall.h"

#include "core/EventManager_.h"
#include "core/events/TrapEvent.h"
#include "engine/physics/Collider.h"
#include "engine/picture/ParticleSystem.h"
#include "engine/scene/Time.h"
#include "fx/effects/EffectManager.h"
#include "fx/effects/SharedEffects.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"
#include "traps/tiles/IceWall.h"

namespace game {

REGISTER_CLASS(MachineIceWall)

void MachineIceWall::OnCreate() {
  // While it grows the block must neither obstruct nor be found by attacks; Place makes it solid
  // once it has a cell.
  SetSolid(false);
  iceWall->SetEnable(false);
}

void MachineIceWall::SetSolid(bool isSolid) {
  GetComponent<Collider>()->SetEnabled(isSolid);  // what attacks find
  if (wallCollider) wallCollider->SetEnabled(isSolid);
}

void MachineIceWall::Init(Int2 target, float lifeTime, int iceWallHealth) {
  // Until this is set the block doesn't age and takes no damage.
  m_isEnable = true;
  m_target = target;
  m_lifeTime = lifeTime;
  iceWall->SetMaxHealth(static_cast<float>(iceWallHealth));
  iceWall->SetEnable(true);
  if (!Place()) Destroy();
}

bool MachineIceWall::Place() {
  constexpr char kTileKey[] = "DecorativeWall_6";
  Tile* tile = MapTile(m_target);
  // The cell is checked again because it may have been walled while the block was growing.
  if (!tile || tile->IsWall()) return false;
  // Both the splash and the depth limit in OnFixedStep need this height, so it is taken before the
  // block can fall.
  m_groundHeight = tile->CraftPos().y;
  if (tile->IsWater() || tile->IsSky()) {
    Fall(tile->IsWater());
    return true;
  }
  if (!TerrainManager::Instance().GetEditorTile(m_target)->SetUpperTile(&iceWall->Owner(), kTileKey))
    return false;
  tile->SetAsDecorativeWall(kTileKey);
  tile->SetObstacleWeight(kBreakable);
  SetSolid(true);
  return true;
}

void MachineIceWall::Fall(bool isWater) {
  m_isFall = true;
  // Over an abyss the block drops without splash or sound.
  if (!isWater) return;
  const Vec3 place = GetTransform().Position();
  EffectManager::Instance().Play(SharedEffect::kWaterSplash,
                                 {.pos = {place.x, m_groundHeight - 0.1f, place.z}});
  AudioManager::Instance().PlayAudio(AudioType::KidWater);
}

void MachineIceWall::OnFixedStep() {
  constexpr float FALL_HEIGHT = 10, GRAVITY = 10;
  if (!m_isEnable) return;
  // The ice that it stood on has thawed.
  if (const Tile* below = MapTile(m_target); !m_isFall && below && below->IsWater()) {
    // A sinking block mustn't obstruct or be hit any longer.
    SetSolid(false);
    Fall(true);
  }
  if (m_isFall) {
    // Speed is raised before the move. With steps of 0.02 seconds it becomes 0.2 and the block
    // drops 0.004, then 0.4 and 0.008.
    m_fallSpeed += GRAVITY * Time::Delta();
    GetTransform().Translate({0, -m_fallSpeed * Time::Delta(), 0}, false);
  }
  m_lifeTime -= Time::Delta();
  // The block ends when its inner wall has gone, when its time is up, or once it is more than 10
  // below the ground.
  if (!iceWall || m_lifeTime < 0 || GetTransform().Position().y < m_groundHeight - FALL_HEIGHT) Destroy();
}

void MachineIceWall::Destroy() {
  // The damage goes straight to the inner wall, past IsNoHurt, so a shield can't keep the block
  // standing here.
  if (iceWall) iceWall->GetDamage(std::numeric_limits<float>::max(), nullptr);
  m_isEnable = false;
  SetSolid(false);
  // The qualifier is needed: a plain Destroy would mean this class's own method.
  engine::Destroy(&Owner());
}

float MachineIceWall::MaxHP() const { return iceWall->MaxHP(); }
void MachineIceWall::SetMaxHP(float health) { iceWall->SetMaxHP(health); }
float MachineIceWall::CurrHP() const { return iceWall->CurrHP(); }
void MachineIceWall::SetCurrHP(float health) { iceWall->SetCurrHP(health); }

// Its shield hears of the hit first, and so takes it already.
bool MachineIceWall::GetDamage(float damage, IAttacker* attacker) {
  EventManager_::Instance().DispatchEvent(TrapEvent::OnIceTrapGetAttack{this});
  // The inner wall is asked last, so a shielded or disabled block loses no health. Its true result
  // is what reports the block as destroyed.
  if (IsNoHurt || !m_isEnable || !iceWall || !iceWall->GetDamage(damage, attacker)) return false;
  TrapManager::Instance().OnUnitDestroyedByAttack(MaxHP());
  return true;
}

std::vector<Ref<Renderer>> MachineIceWall::GetRenderers() const {
  std::vector<Ref<Renderer>> renderers;
  for (Renderer* renderer : Owner().GetAllInChildren<Renderer>())
    if (!renderer->As<ParticleSystem>()) renderers.emplace_back(renderer);
  return renderers;
}

void MachineIceNoHurtBuff::SetIceWall(MachineIceWall& iceWall) {
  m_iceWall = &iceWall;
  m_hits.Add<TrapEvent::OnIceTrapGetAttack>([this](const auto& event) {
    // The event is sent for a hit on any block, so each buff picks out those on its own.
    if (m_iceWall == event.Ice) Raise(m_iceWall->GetRenderers());
  });
}

void MachineIceNoHurtBuff::SetShielded(bool isShielded) {
  if (m_iceWall) m_iceWall->IsNoHurt = isShielded;
}

}  // namespace game
