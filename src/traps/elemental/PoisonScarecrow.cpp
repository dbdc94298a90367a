/*
 * Attacks and spinning are independent here. Place_ prepares one set of buff data, which the
 * clouds of later attacks are given; onWind refills m_rotateTimer, and OnFixedStep turns that into
 * the spinner's speed.
 */
#include "traps/elemental/PoisonScarecrow.h"

#include "config/AudioType.h"
#include "engine/scene/Time.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/MaterialContainer.h"
#include "traps/elemental/ElementCloud.h"

namespace game {

REGISTER_CLASS(PoisonScarecrow)
REGISTER_ASSET(TrapInfo_PoisonScarecrow)

void PoisonScarecrow::Place_() {
  TrapBase::Place_();
  m_buffData = std::make_shared<PoisonBuffData>(Config<TrapInfo_PoisonScarecrow>().PoisonBuffData);
  // The data was copied from the config, so scaling its damage leaves the config's own value
  // unchanged for other scarecrows.
  m_buffData->Damage = GetFinalDamage(m_buffData->Damage);
  m_buffData->Trap = this;
  for (const auto& container : m_materialContainer)
    container->Material().OnMove.Add({this, &PoisonScarecrow::onWind});
}

void PoisonScarecrow::ShowOverviewAttack() { ShowOverviewPose(); }

void PoisonScarecrow::ForwardStateEnter() {
  PlaySound(AudioType::trap_hit_crow_boom);
  TrapBase::ForwardStateEnter();
  const auto& config = Config<TrapInfo_PoisonScarecrow>();
  ElementCloud::Launch("Traps/Widget/PoisonCloud.prefab", explodePoint->Position(), m_buffData, {},
                       config.Range, config.PoisonDuration);
}

void PoisonScarecrow::OnCDFinish() { PlaySound(AudioType::trap_hit_crow_ready); }

void PoisonScarecrow::onWind(TriggerState, Wind&) {
  if (!m_isWaiting) m_rotateTimer = 0.3f;
}

void PoisonScarecrow::OnFixedStep() {
  TrapBase::OnFixedStep();
  if (IsMoving) return;
  const float step = Time::Delta();
  m_rotateTimer -= step;
  // The fade climbs while the wind timer runs and sinks afterwards, a full second each way. At 0.5
  // the default curve gives half of the full 900 per second.
  m_fadeTimer = Clamp01(m_fadeTimer + (m_rotateTimer > 0 ? step : -step));
  if (const float share = windRotateCurve.Evaluate(m_fadeTimer); share != 0)
    spinner->Rotate({0, share * 900 * step, 0});
}

}  // namespace game
