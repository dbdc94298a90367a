/*
 * Grows an ice block in front of the machine and hands it over to the map. AttackDelay takes a
 * block from the pool and starts its tweens, and BackStateEnter lets it go through ReleaseWall,
 * after which the block looks after itself. m_curWall still points to the block after that, so
 * m_isCreating tells a growing block from one already set down. Apart from this, the machine keeps
 * its own cell walled and remembers which one in m_walledCell, also through moves and upgrades.
 */
#include "traps/building/IceMachine.h"

#include "core/events/EnvironmentEvent.h"
#include "core/roles/IDeformedable.h"
#include "core/roles/IShifted.h"
#include "engine/sound/AudioSource.h"
#include "fx/effects/EffectManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/Tile.h"
#include "traps/TrapTools.h"
#include "traps/building/MachineIceWall.h"

namespace game {

REGISTER_CLASS(IceMachine)
REGISTER_ASSET(TrapInfo_IceMachine)

namespace {
constexpr int kMachineWorksEffect = 1113, kBlockLandsEffect = 1114;
}

// Ice on which it was put back becomes water again, but it still stands there.
void IceMachine::OnCreate() {
  TrapBase::OnCreate();
  m_thaw.Add<EnvironmentEvent::WaterMelt>([this] {
    if (m_walledCell) ModifyTileInfo(true);
  });
}

void IceMachine::Place_() {
  TrapBase::Place_();
  // While the machine is being moved its cell is only released; OnMoveEnd walls the final one.
  ModifyTileInfo(!IsMoving);
}

void IceMachine::ModifyTileInfo(bool isPlace) {
  // The remembered cell is freed, not the one below the machine now, since the machine may have
  // moved in between. Clearing comes first, so at most one cell is walled at a time.
  if (Tile* tile = m_walledCell ? MapTile(*m_walledCell) : nullptr) tile->SetAsFloor();
  m_walledCell.reset();
  const Int2 cell = MapCellAt(GetTransform().Position());
  if (!isPlace || !MapTile(cell)) return;
  MapTile(cell)->SetAsDecorativeWall("DecorativeWall_0");
  m_walledCell = cell;
}

void IceMachine::OnDestroy() {
  TrapBase::OnDestroy();
  if (!IsToUpgrade) ModifyTileInfo(false);  // otherwise its next level stands there already
  m_effect.Stop();
  m_sfx.Stop();
}

void IceMachine::OnMoveStart() {
  // OnMoveEnd compares these with the new place and direction.
  m_moveBackupPlace = GetTransform().Position();
  m_moveBackupDir = GetTransform().Forward();
  ModifyTileInfo(false);
  SetGrowthPaused(true);
}

void IceMachine::OnMoveEnd(bool isCancel) {
  ModifyTileInfo(true);
  SetGrowthPaused(false);
  // A growing block is carried along with the machine, so only one already set down can be left in
  // the wrong place.
  if (isCancel || m_isCreating || !m_curWall) return;
  // m_walledCell was renewed by ModifyTileInfo above, so it is the new cell here. Same cell and
  // same direction mean the block is still in front; otherwise it is broken.
  if (MapCellAt(m_moveBackupPlace) == m_walledCell && m_moveBackupDir == GetTransform().Forward()) return;
  std::exchange(m_curWall, nullptr)->Destroy();
}

void IceMachine::SetGrowthPaused(bool isPaused) {
  for (Tween& tween : m_bornTweens) isPaused ? tween.Pause() : tween.Continue();
  // The sound belongs to growth alone: it starts anew on resuming and is replaced by an empty one
  // in all other cases.
  m_sfx = m_isCreating && !isPaused ? LastingSound(AudioType::machine_ice_run) : LastingSound();
}

bool IceMachine::TriggerCondition() {
  const Tile* front = HasLevelStarted() ? MapTile(MapCellAt(Front())) : nullptr;
  // Before the level starts, or with the front off the map, there is no tile and so no attack.
  return front && !front->IsWall();
}

bool IceMachine::AttackDelay() {
  StartCreateWall();
  m_effect = EffectManager::Instance().Play(kMachineWorksEffect,
                                            {.pos = m_effectRoot->Position(), .parent = m_effectRoot});
  return false;
}

void IceMachine::StartCreateWall() {
  m_curWall = PopWidget<MachineIceWall>("Traps/Widget/MachineIceWall.prefab");
  // Without a block m_isCreating stays false, and BackStateEnter then has nothing to release.
  if (!m_curWall) return;
  m_isCreating = true;
  Transform& block = m_curWall->GetTransform();
  block.SetParent(m_iceWallRoot, false);
  // The block hangs on m_iceWallRoot but begins at the born root, so moving to local zero carries
  // it from one to the other. Its scale grows to one over the same DelayTime. The start values
  // must be set before the tweens are made.
  block.SetPosition(m_iceWallBornRoot->Position());
  block.SetLocalRotation({});
  block.SetLocalScale({});
  block.Owner().SetActive(true);
  m_bornTweens = {DoLocalTranslate(block, {}, Info->DelayTime).SetCustomCurve("IceWallBorn"),
                  DoScale(block, Vec3::One(), Info->DelayTime).SetCustomCurve("IceWallBorn")};
  m_sfx = LastingSound(AudioType::machine_ice_run);
}

void IceMachine::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  m_effect.Stop();
}

void IceMachine::BackStateEnter() {
  TrapBase::BackStateEnter();
  // Clearing the flag in the same step lets each growth be released once at most; the block may
  // also have gone meanwhile.
  if (std::exchange(m_isCreating, false) && m_curWall) ReleaseWall();
}

void IceMachine::ReleaseWall() {
  const auto& config = Config<TrapInfo_IceMachine>();
  // Tweens left running would go on moving and scaling a block that no longer hangs on the
  // machine.
  for (Tween& tween : m_bornTweens) tween.Stop(false);
  Transform& block = m_curWall->GetTransform();
  // Under the map root the block outlives the machine. Its full scale is set outright, in case
  // growth was cut short.
  block.SetParent(MapRoot());
  block.SetLocalScale(Vec3::One());
  if (HasIceNoHurtPower) block.Owner().Add<MachineIceNoHurtBuff>().SetIceWall(*m_curWall);
  const Int2 cell = MapCellAt(Front());
  if (const Tile* tile = MapTile(cell)) {
    block.SetPositionAndRotation(tile->CraftPos() + Vec3(0, 0.5f, 0),
                                 Quat::Euler(0, GetTransform().EulerAngles().y, 0));
    EffectManager::Instance().Play(kBlockLandsEffect, {.pos = tile->CraftPos()});
  }
  // Init comes after positioning because a splash is placed by the block's position. It also
  // breaks the block if the cell is off the map or has become a wall.
  m_curWall->Init(cell, config.IceWallLifeTime, config.IceWallHealth);
  m_sfx.Stop();
  PlaySound(AudioType::machine_ice_put);
}

void IceMachine::ExecuteObjectsInDamage() {
  for (const auto& target : UnhurtTargets()) Squash(*target);
  TrapBase::ExecuteObjectsInDamage();
}

void IceMachine::Squash(SceneObject& target) {
  // The target is noted as hurt here because this path deals the damage itself, ahead of the base
  // class's own round.
  HurtList.insert(target.InstanceId());
  OnAttackEnemy(target);
  if (auto* victim = target.Get<IDamageable>()) victim->GetDamage(GetFinalDamage(Info->Damage), this);
  if (auto* body = target.Get<IDeformedable>()) body->Deform({1, 0.2f, 1}, 1);
  const Vec3 way = LevelWay(target.GetTransform().Position(), Front()).Normalized();
  // Targets are pushed along the line between them and the front cell, but not against the
  // machine's direction: a way at 120 degrees to it is reversed and becomes one at 60.
  if (auto* body = target.Get<IShifted>())
    body->Shifted(Angle(way, GetTransform().Forward()) > 90 ? -way : way, Info->Offset, false, this);
}

}  // namespace game
