/*
 * Drops a pooled star on a target and hurts the enemies around it. Summon takes a star from the
 * pool and starts it, the drive moves it along the path, and the drive's completion calls Fall,
 * which deals the damage and gives the star back.
 */
#include "level/cards/kinds/Aerolite.h"

#include "enemies/AreaQueries.h"
#include "enemies/EnemyController.h"
#include "fx/drives/BezierLinePhysicsDrive.h"
#include "fx/effects/EffectManager.h"
#include "fx/sound/AudioManager.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"

namespace game {

REGISTER_CLASS(Aerolite)

namespace {
constexpr const char* kAeroliteTemplate = "Traps/Widget/Aerolite.prefab";
constexpr int kMeteorMark = 1122, kMeteorImpact = 1123;
}  // namespace

void Aerolite::Summon(Vec3 target, float damage) {
  auto* star = PopWidget<Aerolite>(kAeroliteTemplate);
  if (!star) return;
  star->Owner().SetActive(true);
  star->Start(target, damage);
}

void Aerolite::OnCreate() {
  auto& drive = *GetComponent<BezierLinePhysicsDrive>();
  drive.IsEnablePhysics = drive.IsFollowDirection = false;
  // Added here and not in Start, which runs for each use of a pooled star and would add the
  // handler again.
  drive.OnCompleted.Add({this, &Aerolite::Fall});
}

void Aerolite::Start(Vec3 target, float damage) {
  m_targetPos = target;
  m_damage = damage;
  GetTransform().SetPosition(target + posOffset);
  auto& drive = *GetComponent<BezierLinePhysicsDrive>();
  drive.Enable = true;
  drive.InitBySpeed(*movePath, target, speed);
  EffectManager::Instance().Play(kMeteorMark, {.pos = target, .rotation = Quat()});
  AudioManager::Instance().PlayAudio(AudioType::rogue_rockfly);
}

void Aerolite::Fall() {
  // The circle is drawn around the star itself, while the impact effect is played at the stored
  // target.
  for (EnemyController* enemy : CircleCollection::Collect(GetTransform().Position(), radius))
    if (enemy->IsEnabled() && !enemy->IsDead()) enemy->GetDamage(m_damage, this);
  EffectManager::Instance().Play(kMeteorImpact, {.pos = m_targetPos});
  AudioManager::Instance().PlayAudio(AudioType::rogue_breakrock);
  auto& drive = *GetComponent<BezierLinePhysicsDrive>();
  // The drive is reset and switched off before the star goes back, and Start enables it again.
  drive.Clear();
  drive.Enable = false;
  TrapManager::Recycle(kAeroliteTemplate, Owner());
}

}  // namespace game
