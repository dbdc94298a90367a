/*
 * Lets a unit shoot projectiles at road cells and summon an enemy where each one lands.
 * CandyShooting holds what both skills share; the derived classes bring the script and must set
 * m_rightHand and m_flashEffect in OnInit, as OnStartWork and Shoot use them unchecked.
 * EnemySkill_ShootEnemy fires at the target that Condition found, while EnemySkill_CrazyShoot
 * searches again before each shot. A bullet reports its landing through OnCompleted, which summons
 * the enemy and raises the count that Condition compares with the limit.
 */
#include "enemies/skills/SkillTools.h"

namespace game {

// A sweet that is shot at a cell: it stays high at first, and falls steeply at the end.
class CandyBullet : public Component {
 public:
  std::function<void()> OnCompleted;

  void Set(Vec3 startPos, Vec3 targetPos, float Speed) {
    StartRoutine(IE_Update(startPos, targetPos, Distance(startPos, targetPos) / Speed));
  }

 private:
  static constexpr int kLanding = 1037;

  Routine IE_Update(Vec3 from, Vec3 to, float duration) {
    // A flight of no length skips the loop, and with it a division by zero, and lands at once.
    for (float timer = 0; timer < duration;) {
      timer += Time::Delta();
      const float t = timer / duration;
      // The height follows t squared: at half the time a fall from 2 to 0 has done only a quarter
      // of the drop and is at 1.5.
      GetTransform().SetPosition({Lerp(from.x, to.x, t), Lerp(from.y, to.y, t * t), Lerp(from.z, to.z, t)});
      co_await NextFrame();
    }
    skill::Effect(kLanding, {.pos = to});
    Destroy(&Owner());
    if (OnCompleted) OnCompleted();
  }
};
REGISTER_CLASS(CandyBullet)

struct CandyShootingConfig : EnemySkillConfigBase {
  int MaxDistance = 5;  // not included
  int MinDistance = 3;
  float BulletSpeed = 7;
  game::SummonEnemySetting SummonEnemySetting;
  FIELDS_EXTENDING(CandyShootingConfig, EnemySkillConfigBase, MaxDistance, MinDistance, BulletSpeed,
                   SummonEnemySetting)
};

// Shoots sweets at the road ahead, and where one lands a thief comes out of the ground.
template <class TConfig>
class CandyShooting : public Skill<TConfig> {
 protected:
  using Skill<TConfig>::Config;
  using Skill<TConfig>::Body;

  bool Condition() override {
    // Counts the sweets that have landed; those still in the air are not in it yet.
    if (*m_summonCount >= Config().SummonEnemySetting.MaxCount) return false;
    if (FindTarget()) return true;
    EnemySkillBase::EndWork(false);  // a search in vain counts as a release
    return false;
  }

  void OnStartWork() override { m_handEffect = skill::CarriedEffect(kGunGlow, *m_rightHand); }
  void OnEndWork(bool) override { m_handEffect.Stop(); }

  // The last target stays when there is no other.
  bool FindTarget() {
    for (int tries = 0; tries < 5; ++tries) {
      // With the defaults this draws 3 or 4.
      const auto distance = static_cast<float>(Random::Range(Config().MinDistance, Config().MaxDistance));
      const Int2 cell = MapCellAt(Body().Position() + Body().Forward() * distance);
      if (!IsRoadCell(cell)) continue;
      target = cell;
      return true;
    }
    return false;
  }

  void Turn2Target(float progress) {
    skill::TurnTowards(Body(), LevelWay(Body().Position(), skill::PlaceOf(target)), progress);
  }

  void Shoot(Transform& gun) {
    skill::Effect(kMuzzleFlash, {.pos = m_flashEffect->Position(), .parent = m_flashEffect});
    auto* bullet = skill::Drop<CandyBullet>("Enemies/Items/CandyBullet.prefab", gun.Position());
    if (!bullet) return;
    // Must be set before the flight starts, as one of no length has no frame to wait for. The
    // callback holds the count and what it needs to summon, not the skill itself, and so does not
    // depend on the unit.
    bullet->OnCompleted = [arrive = skill::SummonLater(Config().SummonEnemySetting.EnemyID, target),
                           count = m_summonCount] {
      arrive();
      ++*count;
      skill::Sound(AudioType::monster_skill_ghost);
    };
    bullet->Set(gun.Position(), skill::PlaceOf(target), Config().BulletSpeed);
  }

  Ref<Transform> m_rightHand, m_flashEffect;

 private:
  static constexpr int kGunGlow = 1041, kMuzzleFlash = 1042;

  Int2 target;
  EffectHandle m_handEffect;
  std::shared_ptr<int> m_summonCount = std::make_shared<int>(0);  // sweets may land after the unit has gone
};

struct EnemySkill_ShootEnemyConfig : CandyShootingConfig {
  std::string HandRootPath, EffectRootPath;
  FIELDS_EXTENDING(EnemySkill_ShootEnemyConfig, CandyShootingConfig, HandRootPath, EffectRootPath)
};

// One sweet at a time.
class EnemySkill_ShootEnemy : public CandyShooting<EnemySkill_ShootEnemyConfig> {
  void OnInit() override {
    SetScript(
        {SkillClip(0.8f, "PreShoot")
             .EachStep([this](float progress) { Turn2Target(progress); })
             .At(0, [] { skill::Sound(AudioType::monster_skill_bean, {.name = "monster_skill_bean"}); }),
         SkillClip(1, "Shoot").At(0, [this] { Shoot(*m_rightHand); })});
    m_rightHand = &skill::PartOf(*human, Config().HandRootPath);
    m_flashEffect = &skill::PartOf(*human, Config().EffectRootPath);
  }
};
REGISTER_SKILL(EnemySkill_ShootEnemy)

struct EnemySkill_CrazyShootConfig : CandyShootingConfig {
  Int2 ShootTimesRange{5, 10};   // the second not included
  float HealthCondition = 0.2f;  // the share of its health from which on
  FIELDS_EXTENDING(EnemySkill_CrazyShootConfig, CandyShootingConfig, ShootTimesRange, HealthCondition)
};

// A whole volley, once it is badly hurt.
class EnemySkill_CrazyShoot : public CandyShooting<EnemySkill_CrazyShootConfig> {
  void OnInit() override {
    SetScript({SkillClip(0).At(1, [this] { FindTarget(); }),
               SkillClip(0.6f, "PreShoot")
                   .EachStep([this](float progress) { Turn2Target(progress); })
                   .At(0, [] { skill::Sound(AudioType::monster_skill_bean); })
                   .At(1, [this] { Shoot(skill::PartOf(*human, "Gun")); }),
               SkillClip(0.5f, "Shoot").At(0, [this] {
                 // The shot has been fired by now, so the count goes down after it: a draw of 5
                 // repeats the stage at 4, 3, 2 and 1 and ends at 0, which makes five shots.
                 SetNextStage(1, --m_shootTimes > 0 ? 1 : SkillStage::kEnd);
               })});
    m_rightHand = &skill::PartOf(*human, "Gun");
    m_flashEffect = &skill::PartOf(*human, "FlashEffectRoot");
  }

  bool Condition() override {
    // Health comes first, because the base condition ends the work when its search fails, and a
    // healthy unit must not get that far. Of 100 health, 20 or less will do.
    return human->CurrHP() <= human->MaxHP() * Config().HealthCondition && CandyShooting::Condition();
  }

  void OnStartWork() override {
    // The glow at the hand is started by the base and would be missing without this call.
    CandyShooting::OnStartWork();
    m_shootTimes = Random::Range(Config().ShootTimesRange.x, Config().ShootTimesRange.y);
  }

  int m_shootTimes = 0;
};
REGISTER_SKILL(EnemySkill_CrazyShoot)

}  // namespace game
