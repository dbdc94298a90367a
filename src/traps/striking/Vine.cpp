/*
 * Time in the level drives growth, and growth swaps models. OnFixedUpdate finds the stage that is
 * due, changeStage records it and lets the old model wither, and DestroyStateExit then calls
 * ChangeState, which sets up the new model with its animator, renderers and poison.
 * m_isReadyNextStep links these steps and keeps the vine from being triggered meanwhile. In a
 * strike m_curStage picks the sound, the damage and the push, and the poison is active from
 * ForwardStateEnter to BackStateEnter.
 */
#include "traps/striking/Vine.h"

#include "core/roles/IShifted.h"
#include "engine/picture/Renderer.h"
#include "engine/scene/Time.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapTools.h"
#include "traps/chemistry/ElementContainer.h"

namespace game {

REGISTER_CLASS(Vine)
REGISTER_ASSET(TrapInfo_Vine)

// Growing

void Vine::OnFixedUpdate() {
  if (HasLevelStarted()) m_growTimer += Time::Delta();
  // The timer has already run on, but the vine grows here only while it waits for a trigger.
  if (!m_isWaitTrigger) return;
  const auto& config = Config<TrapInfo_Vine>();
  float age = 0;
  int stage = 1;
  // Ages add up: with durations of 10, 20 and 30 the later stages begin after 10, 30 and 60
  // seconds. stage++ compares with the old stage and leaves the next one for changeStage, so a
  // late check at 40 climbs from 1 to 3 in one call.
  for (const float duration :
       {config.GrowDuration_Stage1To2, config.GrowDuration_Stage2To3, config.GrowDuration_Stage3To4}) {
    age += duration;
    if (m_curStage == stage++ && m_growTimer > age) changeStage(stage);
  }
}

void Vine::OnUpgrade(TrapBase& newTrap) {
  if (auto* next = newTrap.As<Vine>()) next->changeStage(m_curStage);
}

void Vine::changeStage(int stage) {
  if (std::exchange(m_curStage, stage) == stage) return;
  // A second change before the old model has gone only moves m_curStage on; the controller is told
  // once.
  if (!std::exchange(m_isReadyNextStep, true)) controller->SetDestroy();
  PlaySound(stage == 4   ? AudioType::trap_effect_vinegrow3
            : stage == 3 ? AudioType::trap_effect_vinegrow2
                         : AudioType::trap_effect_vinegrow1);
}

void Vine::DestroyStateExit() {
  if (std::exchange(m_isReadyNextStep, false)) ChangeState();
}

SceneObject& Vine::ShowModel(int stage) {
  SceneObject& model = *stages[static_cast<size_t>(stage - 1)].Object;
  for (const Stage& each : stages) each.Object->SetActive(each.Object == &model);
  controller->ChangeAnimator(*model.Get<Animator>());
  return model;
}

void Vine::ChangeState() {
  SceneObject& model = ShowModel(m_curStage);
  DoScale(*soil, Vec3::One() * stages[static_cast<size_t>(m_curStage - 1)].SoilSize, 0.3f,
          TweenMode::Accelerated);
  SetInfo(Info);  // gives the new animator its speeds
  controller->SetDelayDuration(Info->DelayTime);
  controller->Active(true);
  m_isWaiting = false;
  m_isWaitTrigger = true;

  UnSelected();
  Renderers.clear();
  for (Renderer* renderer : model.GetAllInChildren<Renderer>()) Renderers.emplace_back(renderer);

  const auto& config = Config<TrapInfo_Vine>();
  // The poison is a copy, so setting Trap leaves the config untouched, and all containers of the
  // model share it. Any stage before the last takes the data of stage 3.
  const auto poison = std::make_shared<PoisonBuffData>(
      m_curStage == kLastStage ? config.PoisonBuffData_Stage4 : config.PoisonBuffData_Stage3);
  poison->Trap = this;
  m_ec.clear();
  for (ElementContainer* container : model.GetAllInChildren<ElementContainer>()) {
    container->Element().BuffDataPack = poison;
    m_ec.emplace_back(container);
  }
  SetPoisonous(false);
}

// Striking

void Vine::SetPoisonous(bool isPoisonous) {
  for (const auto& container : m_ec)
    if (container) container->SetActive(isPoisonous);
}

bool Vine::AttackDelay() {
  const Vec3 place = GetTransform().Position();
  const SceneObject* target =
      m_curStage == kLastStage ? NearestDamageable(m_inTrapTriggerGameObjects, place) : nullptr;
  if (!target) return true;
  // The extra 90 degrees turn the left side of rotateRoot, not its front, to the thief, because
  // AfterHit pushes along -Right(). The turn lasts Info->DelayTime, the same delay that
  // ChangeState gives the controller.
  const Quat facing =
      Quat::Euler(0, 90, 0) * Quat::LookRotation(LevelWay(place, target->GetTransform().Position()));
  DoRotation(*rotateRoot, facing, Info->DelayTime, TweenMode::Smooth).SetIsFixedUpdate(true);
  return false;
}

void Vine::PreForwardStateEnter() {
  using enum AudioType;
  PlaySound(std::array{trap_hit_vine1, trap_hit_vine2, trap_hit_vine3,
                       trap_hit_vine4}[static_cast<size_t>(m_curStage - 1)]);
}

void Vine::ForwardStateEnter() {
  TrapBase::ForwardStateEnter();
  SetPoisonous(true);
}

void Vine::BackStateEnter() {
  TrapBase::BackStateEnter();
  SetPoisonous(false);
}

float Vine::HitDamage() const {
  const auto& config = Config<TrapInfo_Vine>();
  // Stages count from 1 and the array from 0, so stage 3 reads index 2; m_curStage has to stay
  // within 1 to 4.
  return std::array{config.Damage_Stage1, config.Damage_Stage2, config.Damage_Stage3,
                    config.Damage_Stage4}[static_cast<size_t>(m_curStage - 1)];
}

bool Vine::AfterHit(SceneObject& target) {
  auto* body = target.Get<IShifted>();
  if (body && m_curStage == kLastStage)
    body->Shifted(-rotateRoot->Right(), Info->Displacement, false, this);
  else if (body)
    body->Shifted(Vec3::Up(), Info->Offset, false, this);
  return true;
}

// In menus

void Vine::ShowUltimateStage() {
  // This changes only what is seen: m_curStage and m_ec stay as they were.
  for (ElementContainer* container : ShowModel(kLastStage).GetAllInChildren<ElementContainer>())
    container->SetActive(false);
  controller->Overview();
}

void Vine::ShowOverviewAttack() {
  m_curStage = kLastStage;
  ShowUltimateStage();
  // ShowModel has just changed the animator, so the speeds have to be set again.
  SetInfo(Info);
  TrapBase::ShowOverviewAttack();
}

}  // namespace game
