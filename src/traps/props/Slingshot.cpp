/*
 * Grabs enemies, draws them up to the sling and shoots them back to where the first round spawns.
 * The target is fixed at placement. PreForwardStateUpdate fills m_shootList, OnUpdate pulls those
 * in it towards shootRoot and turns the trap to the target, and BackStateEnter releases and shoots
 * them. Both the shot and the removal of the trap go through LetGo, so no enemy stays held.
 */
#include "traps/props/Slingshot.h"

#include "config/EnemyGenerateContainer.h"
#include "config/WaveTables.h"
#include "core/GlobalInfos.h"
#include "enemies/EnemyController.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/TerrainManager.h"
#include "savedata/RunningLevel.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"
#include "traps/triggers/CylinderTriggerCreator.h"

namespace game {

REGISTER_CLASS(Slingshot)
REGISTER_ASSET(TrapInfo_Slingshot)

namespace {

// Of the first round; where that names none, any that the map has.
std::optional<Int2> FirstSpawnCell() {
  // If there is a container, the table is not asked, even when the first round names no cell. Both
  // ways then fall back to the map's spawn list.
  if (const auto* waves = GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateContainer)) {
    const EnemyGenerateRoundInfo* round = waves->GetRound(1);
    if (round && !round->BornPoint.empty() && !round->BornPoint[0].empty()) return round->BornPoint[0][0];
  } else {
    const RunningLevel& level = RunningLevel::Get();
    if (const auto cell =
            EnemyGeneratorTableExtension::GetFirstBornPoint(level.StageID, level.CurrentLevelMode))
      return cell;
  }
  const std::vector<Int2>& spawns = TerrainManager::Instance().GetSpawnIndexes();
  return spawns.empty() ? std::nullopt : std::optional(spawns[0]);
}

}  // namespace

void Slingshot::Place_() {
  TrapBase::Place_();
  const std::optional<Int2> cell = FirstSpawnCell();
  const Tile* tile = cell ? MapTile(*cell) : nullptr;
  // Without a tile the trap aims at its own place, which leaves it no direction to turn to.
  m_target = tile ? tile->CraftPos() : GetTransform().Position();
}

// Whom it takes.
void Slingshot::ShowAttackArea(bool enable) {
  ShowCircleArea(*this, Owner().GetInChildren<CylinderTriggerCreator>()->radius, enable);
}

void Slingshot::PreForwardStateEnter() { PlaySound(AudioType::tool_slingshot_effect); }

void Slingshot::PreForwardStateUpdate() {
  const int most = Config<TrapInfo_Slingshot>().MaxEnemyCount;
  for (const auto& target : Targets(m_inTrapTriggerGameObjects)) {
    // A limit of -1 means no limit. The list is kept from one update to the next, so the limit
    // holds for the whole attack and not for each update.
    if (most != -1 && std::ssize(m_shootList) >= most) break;
    auto* enemy = target ? target->Get<EnemyController>() : nullptr;
    if (!enemy || HurtList.contains(target->InstanceId()) || enemy->IsBoss() || !enemy->CheckShootValidity())
      continue;
    // LetGo undoes these three calls, so a change here needs its counterpart there.
    enemy->Grabbed(shootRoot, nullptr);
    enemy->Locked(-1, nullptr);
    enemy->SetAsUncontrollable();
    m_shootList.emplace_back(enemy);
    // Keeps an enemy from being put on the list again in the next update, while it is still within
    // the trigger.
    HurtList.insert(target->InstanceId());
  }
  // Set back in each update of this state, so the time for the pull starts to add up only when the
  // gathering is over.
  m_timer = 0;
}

void Slingshot::OnUpdate() {
  m_timer += Time::Delta();
  for (const auto& enemy : m_shootList)
    if (enemy) Hang(*enemy, HangDuration > 0 ? m_timer / HangDuration : 1);
  UpdateDirection();
}

void Slingshot::Hang(EnemyController& enemy, float share) {
  Transform& body = enemy.GetTransform();
  // The share applies to what is left of the way and not to the whole, so at 0.5 a body covers
  // half of the remaining distance in that frame.
  body.SetPositionAndRotation(Lerp(body.Position(), shootRoot->Position(), share),
                              Slerp(body.Rotation(), shootRoot->Rotation(), Clamp01(share)));
  // Brings the body towards the size that fits the sling: with a radius of 2, a limit of 1 and a
  // share of 0.5, the factor is 1.5 / 2 = 0.75. A radius of 0 would divide by zero.
  if (const float radius = enemy.GetBodyRadius(); radius > 0)
    body.SetLocalScale(body.LocalScale() *
                       (Lerp(radius, Config<TrapInfo_Slingshot>().MaxEnemyBodySize, share) / radius));
}

void Slingshot::UpdateDirection() {
  Transform& place = GetTransform();
  const Vec3 way = LevelWay(place.Position(), m_target);
  // A zero way has no direction to look in.
  if (IsPlaced && way != Vec3())
    place.SetRotation(RotateTowards(place.Rotation(), Quat::LookRotation(way), RotateSpeed * Time::Delta()));
}

std::vector<EnemyController*> Slingshot::LetGo() {
  std::vector<EnemyController*> freed;
  // Emptying the list first means that a second call finds nobody, and that OnUpdate no longer
  // pulls at those who are freed. Enemies that are gone or dead are dropped.
  for (const auto& enemy : std::exchange(m_shootList, {})) {
    if (!enemy || enemy->IsDead()) continue;
    enemy->Released();
    enemy->Unlocked();
    enemy->SetAsControllable();
    DoScale(enemy->GetTransform(), enemy->NormalScale(), 0.3f);
    freed.push_back(enemy);
  }
  return freed;
}

void Slingshot::BackStateEnter() {
  TrapBase::BackStateEnter();
  const auto& config = Config<TrapInfo_Slingshot>();
  // They have to be released before the shot. With a Damage of 100 and a DamageRate of 0.1, an
  // enemy of 500 health carries 150.
  for (EnemyController* enemy : LetGo())
    enemy->Shoot(m_target, config.ShootVelocity, config.ShootAngle, true,
                 config.Damage + config.DamageRate * enemy->MaxHP(), config.DamageRange, this);
}

void Slingshot::BackStateExit() {
  TrapBase::BackStateExit();
  if (!m_isInOverview) controller->SetDestroy();
}

// After a shot the list is empty and nobody is moved; this matters when the trap goes while
// enemies still hang in it.
void Slingshot::DestroyTrap(bool isSold) {
  // The sling may hang over a wall or over water.
  for (EnemyController* enemy : LetGo()) enemy->GetTransform().SetPosition(GetTransform().Position());
  TrapBase::DestroyTrap(isSold);
}

}  // namespace game
