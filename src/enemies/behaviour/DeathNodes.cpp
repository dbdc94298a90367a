/*
 * Ends a unit by bursting, by a trap that swallows it, by a fall through a sky tile or by
 * drowning. FallDown and Drown look at the tile underfoot, set their flags, and then sink the body
 * a little in each tick until it is removed. Explore and Swallow do their work in one tick and
 * leave the removal to a routine, a timeline or the corpse. Except when swallowed, a unit that is
 * IRebirthable is asked first, and is spared if Rebirth returns true.
 */
#include "enemies/behaviour/DeathNodes.h"

#include "core/assets/AssetsManager.h"
#include "core/roles/IRebirthable.h"
#include "enemies/EnemyAnimator.h"
#include "enemies/EnemyChemistryReceiver.h"
#include "enemies/EnemyController.h"
#include "enemies/TrapTestDatabase.h"
#include "enemies/UnitEffects.h"
#include "enemies/corpses/Corpse.h"
#include "engine/physics/CapsuleCollider.h"
#include "fx/effects/SharedEffects.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/TerrainManager.h"
#include "savedata/AchievementManager.h"
#include "story/timelines/TimelineManager.h"
#include "traps/TrapBase.h"

namespace game::Enemy::Behaviors {

namespace {

void RemoveBody(EnemyController* unit) {
  if (unit) AssetsManager::Instance().DestroyGameobject(&unit->Owner());
}

// The unit may be gone when the wait is over, so RemoveBody accepts null.
Routine RemoveBodyAfter(Ref<EnemyController> unit, float seconds) {
  co_await Seconds(seconds);
  RemoveBody(unit);
}

// Nothing acts on it any more.
void LayToRest(EnemyController& unit) {
  unit.ChemistryReceiver().SetActive(false);
  unit.InternalData().StopEffects();
  if (TrapTestDatabase* test = TrapTestDatabase::Running()) test->UnRegisterControlTime(unit);
}

// Draws the body to a point its own height below the trap. Each frame covers 0.3 of the remaining
// way per second, so with 1 to go and a step of 0.02 it moves 0.006. As it slows down and would
// never quite arrive, kNear ends the loop; so does the loss of the trap.
Routine MoveDown(Ref<EnemyController> unit) {
  constexpr float kRate = 0.3f, kNear = 0.02f;
  Transform& body = unit->GetTransform();
  const Vec3 depth = Vec3::Up() * (unit->BodyCollider().Height() + 2 * unit->BodyCollider().Radius());
  const Ref<TrapBase> trap = unit->InternalData().Deathblow;
  if (trap && trap->Owner().IsActive()) body.SetParent(&trap->GetTransform());
  while (trap) {
    const Vec3 way = trap->GetTransform().Position() - depth - body.Position();
    if (way.Length() < kNear) break;
    body.SetPosition(body.Position() + way * (Time::Delta() * kRate));
    co_await NextFrame();
  }
  unit->InternalData().Swallow = false;
  RemoveBody(unit);
}

bool GetsUpAgain(EnemyController& unit) {
  auto* other = unit.As<IRebirthable>();
  return other && other->Rebirth();
}

// One step of going down ever faster; after the duration the unit is gone.
void Sink(EnemyController& unit, float& timer, float duration) {
  unit.GetTransform().Translate(Vec3::Up() * -(timer * timer), false);
  if ((timer += Time::Delta()) <= duration) return;
  // A unit that gets up again must start its next sinking slowly, from 0.
  timer = 0;
  if (GetsUpAgain(unit)) return;
  unit.ProcessDead();
  RemoveBody(&unit);
}

}  // namespace

// Null also for a unit that is grabbed or off the ground, so that it doesn't fall or drown merely
// by passing over such a tile.
const Tile* TileUnderfoot(const InternalBlackboardData& data) {
  if (data.ControlType == ControlType::Grab || !data.IsOnGround) return nullptr;
  return TerrainManager::Instance().GetTile(data.CurrPos);
}

BT::Status Explore::Execute() {
  // The body may outlast this tick, as a boss does by a second. Later ticks must not repeat the
  // sound, the burst and the removal.
  if (m_isDone) return SUCCESS;
  if (GetsUpAgain(Unit())) return FAILURE;
  m_isDone = true;
  AudioManager::Instance().PlayAudio(AudioType::monster_effect_dead);
  UnitEffects::PlayAt(SharedEffect::kEnemyBurst, Body().Position());
  TerrainManager::Instance().SetDecal(Body().Position());
  TakeBodyAway();
  LayToRest(Unit());
  return SUCCESS;
}

void Explore::TakeBodyAway() {
  constexpr float kBossDeathTime = 1;
  EnemyController& unit = Unit();
  if (unit.IsBoss()) {
    unit.animator().Play("Dead", kBossDeathTime, true, false);
    unit.StartRoutine(RemoveBodyAfter(&unit, kBossDeathTime));
    return;
  }
  unit.SetEnabled(false);
  if (!unit.DeadTimeline) return unit.GetCorpse().LastExplore();
  // The unit is already disabled, but its object has to last until the timeline is over, so the
  // callback removes it.
  TimelineManager::Instance().Play(unit.DeadTimeline, nullptr,
                                   [unit = Ref(&unit)](Director*) { RemoveBody(unit); }, {&unit});
}

BT::Status Swallow::Execute() {
  if (!Data().Swallow) return FAILURE;
  AudioManager::Instance().PlayAudio(AudioType::KidDeath);
  Data().DeathStyle = EnemyDeathStyle::Swallow;
  Unit().StartRoutine(MoveDown(&Unit()));
  Unit().SetEnabled(false);
  Data().Animator->SetActive(false);
  LayToRest(Unit());
  return SUCCESS;
}

BT::Status FallDown::Execute() {
  constexpr float fallDuration = 2;
  InternalBlackboardData& data = Data();
  // Once he falls, the tile isn't asked any more: the sinking goes on even when he no longer
  // counts as on the ground.
  if (!data.IsFallDown) {
    const Tile* tile = TileUnderfoot(data);
    if (!tile || !tile->IsSky()) return FAILURE;
    data.DeathStyle = EnemyDeathStyle::Drown;
    data.IsFallDown = data.IsDead = true;
  }
  Sink(Unit(), m_timer, fallDuration);
  return SUCCESS;
}

BT::Status Drown::Execute() {
  constexpr float drownDuration = 0.6f, kSplashTime = 0.4f * drownDuration;
  // The flag lets Begin, with its sound and statistics, run only at the start of a drowning.
  if (!Data().IsDrown) {
    const Tile* tile = TileUnderfoot(Data());
    if (!tile || !tile->IsWater()) return FAILURE;
    Begin();
  }
  const float before = m_timer;
  Sink(Unit(), m_timer, drownDuration);
  // Splashes in the step that crosses 0.24 seconds, as from 0.23 to 0.25. The time before Sink is
  // needed to see the crossing.
  if (before <= kSplashTime && m_timer > kSplashTime) UnitEffects::Splash(Body().Position());
  return SUCCESS;
}

void Drown::Begin() {
  InternalBlackboardData& data = Data();
  data.DeathStyle = EnemyDeathStyle::Drown;
  data.Velocity = {};
  data.IsDrown = data.IsDead = true;
  AudioManager::Instance().PlayAudio(AudioType::KidWater);
  Unit().OnDrown();
  AchievementManager& achievements = AchievementManager::Instance();
  achievements.AddStats(AchievementStatType::TERRAIN_KILL_PRO, 1);
  if (Unit().LastAttackType == AttackObjectType::GoldThief)
    achievements.UnlockAchivement(AchievementType::PARTTIME_JOB);
}

}  // namespace game::Enemy::Behaviors
