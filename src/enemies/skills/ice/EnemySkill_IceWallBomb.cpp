#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/IceWallBombBuff.h"
#include "enemies/skills/SkillTools.h"
#include "fx/sound/LastingSound.h"

namespace game {

struct EnemySkill_IceWallBombConfig : EnemySkillConfigBase {
  int Range = 5;  // how many cells it looks along each axis
  float SpeedIncreaseRate = 2;
  float ExplodeRange = 1;
  float ExplodeDistance = 0.6f;  // it goes off within the square of this from the wall's middle
  float Duration = 5;            // or after this time
  float Damage = 30, IceWallDamage = 1000, DamageableDamage = 200;
  std::string ExplodePointName, FireworkRootName;
  FIELDS_EXTENDING(EnemySkill_IceWallBombConfig, EnemySkillConfigBase, Range, SpeedIncreaseRate, ExplodeRange,
                   ExplodeDistance, Duration, Damage, IceWallDamage, DamageableDamage, ExplodePointName,
                   FireworkRootName)
};

// Lights its fuse when it sees a wall of ice, runs at it and blows up.
class EnemySkill_IceWallBomb : public Skill<EnemySkill_IceWallBombConfig> {
  static constexpr int kFuse = 1085;

  void OnInit() override {
    SetScript({SkillClip(0).At(1, [this] { startRun(); }),
               SkillClip(SkillClip::kLoop, "Run", -1).EachStep([this](float) { Run(); })});
  }

  bool Condition() override {
    if (m_bombBuff) return true;  // it has been held up, and runs on
    m_target = skill::ScanLines(*human, Config().Range, [](Int2 cell) {
      return skill::IsWallTagged(cell, "IceWall") ? skill::Sight::Wanted
             : IsRoadCell(cell)                   ? skill::Sight::Clear
                                                  : skill::Sight::Blocked;
    });
    return m_target.has_value();
  }

  void startRun() {
    if (m_bombBuff) return;
    const auto& config = Config();
    human->InternalData().VelocityFactor.Set(config.SpeedIncreaseRate, -1, "IceWallBomb");
    m_sfx = LastingSound(AudioType::bombfish_effect_bump);
    m_bombBuff = std::make_shared<IceWallBombBuff>(config.Duration, config.ExplodeRange, config.Damage,
                                                   config.IceWallDamage, config.DamageableDamage,
                                                   &skill::PartOf(*human, config.ExplodePointName));
    human->buffController().AddBuff(m_bombBuff);
    if (Transform* fuse = Body().FindDeep(config.FireworkRootName)) skill::CarriedEffect(kFuse, *fuse);
  }

  void Run() {
    const Vec3 wall = skill::PlaceOf(*m_target);
    if (Distance(Body().Position(), wall) < Config().ExplodeDistance * Config().ExplodeDistance)
      m_bombBuff->Explode();
    else
      skill::RunAt(*human, wall, deltaTime);
  }

  void End() override { m_sfx.Stop(); }

  std::optional<Int2> m_target;
  std::shared_ptr<IceWallBombBuff> m_bombBuff;  // from when it runs
  LastingSound m_sfx;
};
REGISTER_SKILL(EnemySkill_IceWallBomb)

}  // namespace game
