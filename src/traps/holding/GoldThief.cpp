/*
 * Throws a hand on a line at a target, takes coins when it gets close enough, and reels it in
 * again. OnTrapTrigger chooses m_target and turns the trap, ExecuteObjectsInTrigger starts Throw,
 * and BackStateEnter tugs the target and starts ReelIn. The hand's routines share m_handRoutine,
 * and the one before is stopped before another starts, so that two never move the hand at once.
 * While m_inFlying is false, OnLateFrame keeps the hand on the arm.
 */
#include "traps/holding/GoldThief.h"

#include "core/roles/IDamageable.h"
#include "core/roles/IShifted.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/LineRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "engine/scene/Wait.h"
#include "fx/effects/EffectManager.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "savedata/AchievementManager.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"
#include "traps/triggers/CylinderTriggerCreator.h"
#include "ui/binding/I18NVM.h"

namespace game {

REGISTER_CLASS(GoldThief)
REGISTER_ASSET(TrapInfo_GoldThief)

namespace {
constexpr int kCoinsStolenEffect = 1032;
}

void GoldThief::Place_() {
  TrapBase::Place_();
  trigger->ReInit(Config<TrapInfo_GoldThief>().TriggerLength);
}

void GoldThief::ShowAttackArea(bool enable) {
  ShowCircleArea(*this, Config<TrapInfo_GoldThief>().TriggerLength, enable);
}

// After the animator has moved its arm.
void GoldThief::OnLateFrame() {
  if (!m_inFlying)
    hand->SetPositionAndRotation(arm->Position(), arm->Rotation());
  else if (m_inLock && m_target)
    hand->SetPosition(m_target->GetTransform().Position());
  // Set after the hand has been placed, so that the rope ends where the hand is in this frame.
  // While the hand flies without a hold, its routine has moved it instead.
  line->SetPoints({hand->Position(), arm->Position()});
}

bool GoldThief::OnTrapTrigger(SceneObject& other, SceneObject& triggerObject, bool isEnter) {
  // No new target is taken while the trap turns, throws or cools down, because m_target is shared
  // with the running throw. m_inAttack lasts until OnCDFinish.
  if (m_inFlying || m_isWaiting || m_isInAttackDelay || m_inDelay || m_inAttack || !m_isActive || m_isPreview)
    return false;
  if (!IsInSight(other) || !TrapBase::OnTrapTrigger(other, triggerObject, isEnter)) return false;
  m_target = &other;
  m_inDelay = true;
  const Quat facing =
      Quat::LookRotation(LevelWay(GetTransform().Position(), other.GetTransform().Position()));
  // The end of the turn is only one way to clear m_inDelay: OnMoveEnd and ExecuteObjectsInTrigger
  // do it too, so a turn that is cut short doesn't block the trap.
  DoRotation(GetTransform(), facing, 0.1f).OnCompleted([this] { m_inDelay = false; });
  return true;
}

// From where its arm will be when it has turned. The first thing in the way is the wall that it stands for.
bool GoldThief::IsInSight(SceneObject& other) const {
  static const int layers = Layers::Mask({"Wall", "Player"});
  const Collider* body = other.Get<Collider>();
  if (!body) return false;
  const Bounds bounds = body->Bounds();
  const Transform& place = GetTransform();
  const Quat facing = Quat::LookRotation(LevelWay(place.Position(), other.GetTransform().Position()));
  // The arm's offset is taken back into the trap's own directions and then turned by the coming
  // facing, since the trap itself hasn't turned yet.
  const Vec3 start =
      place.Position() + facing * place.InverseTransformDirection(arm->Position() - place.Position());
  // An upright capsule as tall as the target's bounds, so that something low or high in between is
  // met as well.
  const Shape rope =
      Shape::Capsule({start.x, bounds.Max().y, start.z}, {start.x, bounds.Min().y, start.z}, 0.1f);
  const Vec3 way = bounds.center - start;
  std::array<RayHit, 2> hits;
  // Needs the hits in order of distance: the second one must be the target, and anything else in
  // between takes that place and fails the check. A zero way is refused first, as it gives the
  // sweep no direction.
  return way != Vec3() &&
         Physics::SweepAll(rope, way, hits, Distance(arm->Position(), bounds.center) + 1, layers) == 2 &&
         &hits[1].collider->Owner() == &other;
}

void GoldThief::ExecuteObjectsInTrigger() {
  m_inDelay = false;
  if (m_isWaiting || m_inAttack || !m_target) return;
  m_inAttack = true;
  m_handRoutine.Stop();
  m_handRoutine = StartRoutine(Throw());
  TrapBase::ExecuteObjectsInTrigger();
}

float GoldThief::MoveHand(Vec3 goal, float seconds, float share) {
  // The step is a share of what is left. A frame of 0.02 s with seconds at 0.1 and share at 0.3
  // goes 0.2 + 0.3 = 0.5 of the way, so the hand slows down as it nears, and callers stop at a
  // small distance instead of waiting for 0. With seconds at 0 it jumps to the goal.
  hand->SetPosition(Lerp(hand->Position(), goal, seconds > 0 ? Time::Delta() / seconds + share : 1));
  return Distance(hand->Position(), goal);
}

Routine GoldThief::Throw() {
  controller->SetLoop(false, true);
  m_inFlying = true;
  const Ref<Collider> body = m_target->Get<Collider>();
  // The target and its collider can vanish between frames, so both are tested on each pass. The
  // rope's length is measured from arm to hand, so a thief who runs on makes the throw miss once
  // the hand is too far out. A miss clears m_target, which also spares him the tug in
  // BackStateEnter.
  while (m_target && !m_inLock) {
    const auto& config = Config<TrapInfo_GoldThief>();
    if (!body || !body->IsActiveAndEnabled() ||
        Distance(hand->Position(), arm->Position()) > config.RealCatchLength) {
      m_target = nullptr;
    } else if (Distance(hand->Position(), body->Bounds().center) < 0.3f) {
      m_inLock = true;
    } else {
      MoveHand(body->Bounds().center, config.OutTime, 0.3f);
      co_await NextFrame();
    }
  }
  // A miss swings back as well; only the stealing needs a target.
  SwingBack();
  if (m_target && !IsDestroy()) Steal();
}

void GoldThief::SwingBack() {
  controller->SetLoop(false, false);
  controller->SetBack(true);
  controller->SetZeroBack(true);
}

void GoldThief::Steal() {
  OnAttackEnemy(*m_target);
  if (auto* victim = m_target->Get<IDamageable>()) victim->GetDamage(GetFinalDamage(Info->Damage), this);
  // The cast drops the fraction, so 2.9 gives 2 coins, and the same whole number goes to the
  // statistics, the level and m_curCoin.
  const int coins = static_cast<int>(Config<TrapInfo_GoldThief>().StealGlod);
  AchievementManager::Instance().AddStats(AchievementStatType::THIEF_EARNED, coins);
  if (const auto& level = LevelManager::Instance().Logic) level->IncreaseCoin(coins);
  m_curCoin += coins;
  UpdateAdditionInfo();
  EffectManager::Instance().Play(kCoinsStolenEffect,
                                 {.pos = bag->Position(), .parent = bag, .turnsWithParent = true});
  PlaySound(AudioType::trap_hit_thief);
  // Back to its plain size first, so that a pulse that is still running doesn't leave the next one
  // to start from a swollen bag.
  bag->SetLocalScale(Vec3::One());
  DoScale(*bag, Vec3::One() * 1.4f, 0.4f, TweenMode::CompleteParabola);
}

void GoldThief::BackStateEnter() {
  m_inLock = false;
  if (auto* body = m_target ? m_target->Get<IShifted>() : nullptr)
    body->Shifted(LevelWay(m_target->GetTransform().Position(), GetTransform().Position()).Normalized(),
                  Info->Offset, false, this);
  m_handRoutine.Stop();
  // An empty hand comes back faster, with a share of 0.3 a frame, than one that has caught someone
  // or is shown in the overview.
  m_handRoutine = StartRoutine(ReelIn(m_target || m_isInOverview ? 0.1f : 0.3f));
  TrapBase::BackStateEnter();
}

Routine GoldThief::ReelIn(float share) {
  // Waits a frame before the first move. Within 0.2 of the arm it ends, and OnLateFrame then
  // closes the remaining gap by putting the hand on the arm.
  do co_await NextFrame();
  while (MoveHand(arm->Position(), Config<TrapInfo_GoldThief>().Backtime, share) >= 0.2f);
  m_inFlying = false;
}

void GoldThief::OnUpgrade(TrapBase& newTrap) {
  auto* next = newTrap.As<GoldThief>();
  if (!next || m_curCoin == 0) return;
  // Handed on so that the sum goes on counting across levels. With nothing earned yet, the new
  // trap gets no coin entry from here.
  next->m_curCoin = m_curCoin;
  next->UpdateAdditionInfo();
}

void GoldThief::UpdateAdditionInfo() {
  AdditionalBuffs[static_cast<int>(TrapDetailType::Coin)] = I18NVM::TextOf("GetGold", m_curCoin);
}

void GoldThief::ShowOverviewAttack() {
  TrapBase::ShowOverviewAttack();
  hand->SetPosition(arm->Position());
  m_handRoutine.Stop();
  m_handRoutine = StartRoutine(OverView_Throw());
}

Routine GoldThief::OverView_Throw() {
  controller->SetLoop(false, true);
  m_inFlying = true;
  while (MoveHand(arm->Position() + GetTransform().Forward() * 2, Config<TrapInfo_GoldThief>().OutTime,
                  0.1f) >= 0.3f)
    co_await NextFrame();
  SwingBack();
  PlaySound(AudioType::trap_hit_thief);
}

}  // namespace game
