/*
 * Turns a caught bullet into body size. The condition finds a live bullet in the box ahead and
 * switches it off at once; the script then starts tweens side by side, which grow the body, turn
 * it, and shrink the bullet on its way to the mouth. OnEndWork stops them and takes back a growth
 * that was cut short.
 */
#include "enemies/skills/fighting/EnemySkill_SwallowBullet.h"

#include "enemies/skills/SkillTools.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/ValueTween.h"
#include "savedata/AchievementManager.h"
#include "traps/TrapBase.h"
#include "traps/projectiles/ProjectileBase.h"

namespace game {

REGISTER_SKILL(EnemySkill_SwallowBullet)

namespace {
constexpr float kGulpTime = 0.6f;
constexpr int kGulpCloud = 1036;
}  // namespace

void EnemySkill_SwallowBullet::OnInit() {
  SetScript({SkillClip(kGulpTime).At(0, [this] { swallow(); })});
  m_mouseRoot = &skill::PartOf(*human, "Mouse");
  if (m_mouseRoot == &Body()) Log::Error("未配置嘴巴节点");
}

bool EnemySkill_SwallowBullet::Condition() {
  static const int layers = Layers::Mask({"Default"});
  // Half the length ahead, so the box reaches from its centre to Distance: with 1, the middle lies
  // 0.5 in front.
  const Vec3 middle = human->Center() + Body().Forward() * (Config().Distance / 2);
  for (SceneObject* object :
       BoxCollection::CollectObjects(middle, Config().RectRadius * 2, Config().Distance, layers, 10)) {
    auto* bullet = object->Tag() == "Bullet" ? object->Get<ProjectileBase>() : nullptr;
    if (!bullet || !bullet->IsEnabled() || !bullet->Active()) continue;
    m_bullet = bullet;
    // Claims the bullet: the test above skips inactive ones, so no other swallower takes it too.
    bullet->SetActive(false);
    return true;
  }
  return false;
}

void EnemySkill_SwallowBullet::swallow() {
  if (!m_bullet) return EndWork(false);
  skill::Sound(AudioType::monster_state_eat);
  Grow();
  DoRotation(Body(), Quat::LookRotation(LevelWay(Body().Position(), m_bullet->GetTransform().Position())),
             0.3f);
  SuckIn();
  skill::CarriedEffect(kGulpCloud, *m_mouseRoot, Vec3::One() * (1.4f * human->GetBodyRadius()));
  AchievementManager::Instance().AddStats(AchievementStatType::I_AM_HUNGREY, 1);
}

void EnemySkill_SwallowBullet::Grow() {
  m_bodySizeTween.Stop(true);
  // What is left of the lifetime limit caps the growth: with 0.2 and 0.4, two gulps add 0.2 each
  // and a third adds 0. The sum rises only when the tween completes, so a gulp cut short isn't
  // charged.
  const float growth = std::min(Config().IncreaseSize, Config().MaxIncreaseSize - m_increasedSize);
  m_originBodySize = human->BodySize();
  m_bodySizeTween =
      ValueTween::To(
          human, [this] { return human->BodySize(); }, [this](float size) { human->SetBodySize(size); },
          m_originBodySize + growth, kGulpTime)
          .SetCustomCurve("Swallow")
          .OnCompleted([this, growth] { m_increasedSize += growth; });
}

void EnemySkill_SwallowBullet::SuckIn() {
  Transform& flight = m_bullet->GetTransform();
  // Keeps the scale from before the shrinking and gives it back after Destroy; otherwise the
  // bullet would stay at zero size.
  const auto recycle = [bullet = m_bullet, scale = flight.LocalScale()] {
    if (!bullet) return;
    bullet->Destroy();
    bullet->GetTransform().SetLocalScale(scale);
  };
  m_tween1 = DoScale(flight, {}, kGulpTime);
  m_tween2 = DoTranslate(flight, m_mouseRoot->Position(), kGulpTime).OnCompleted(recycle);
}

void EnemySkill_SwallowBullet::OnEndWork(bool isInterrupt) {
  StopAllTweenImmediately(Body());
  m_tween1.Stop(true);
  m_tween2.Stop(true);
  if (!isInterrupt || !m_bodySizeTween.IsRunning()) return;
  m_bodySizeTween.Stop(true);
  human->SetBodySize(m_originBodySize);
}

}  // namespace game
