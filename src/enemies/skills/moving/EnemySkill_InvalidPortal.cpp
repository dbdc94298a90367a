/*
 * Makes the unit run to a portal in its line of sight and switch it off, by default at the cost of
 * its own life. Condition stores the portal's cell in m_target, and the script then goes through
 * Release, the run and the blow. Release spends the only attempt, so Condition fails from then on.
 */
#include "enemies/buffs/BuffController.h"
#include "enemies/buffs/InvalidPortalBuff.h"
#include "enemies/skills/SkillTools.h"
#include "levelmap/tiles/PortalWall.h"

namespace game {

struct EnemySkill_InvalidPortalConfig : EnemySkillConfigBase {
  int RangeRadius = 0;  // how many cells it looks along each axis
  bool IsDestroySelf = true;
  float ReleaseDistance = 1;  // it strikes within the square of this
  float SpeedRate = 2;
  FIELDS_EXTENDING(EnemySkill_InvalidPortalConfig, EnemySkillConfigBase, RangeRadius, IsDestroySelf,
                   ReleaseDistance, SpeedRate)
};

// No portal takes it. It runs to the first that it sees, and shuts it for good.
class EnemySkill_InvalidPortal : public Skill<EnemySkill_InvalidPortalConfig> {
  static constexpr float kLongestRun = 10;  // then it gives up: something has come between

  void OnInit() override {
    SetScript(
        {SkillClip(0.3f).At(1, [this] { Release(); }),
         SkillClip(SkillClip::kLoop, "Run", -1).EachStep([this](float seconds) { WalkToTarget(seconds); }),
         SkillClip(0.4f, "Attack").At(1, [this] { InvalidPortal(); })});
  }

  void Start() override { human->buffController().AddBuff(std::make_shared<InvalidPortalBuff>()); }

  bool Condition() override {
    if (m_isReleased) return false;
    // Road lets the sight pass and an active portal is what it looks for; anything else blocks it,
    // a portal already shut included.
    const std::optional<Int2> found = skill::ScanLines(*human, Config().RangeRadius, [](Int2 cell) {
      if (IsRoadCell(cell)) return skill::Sight::Clear;
      const auto* portal =
          skill::IsWallTagged(cell, "Portal") ? skill::StandingOn<PortalWall>(cell) : nullptr;
      return portal && portal->Active() ? skill::Sight::Wanted : skill::Sight::Blocked;
    });
    if (found) m_target = *found;
    return found.has_value();
  }

  void Release() {
    // Set at the end of the first clip, so a release cut short before that can be tried again.
    m_isReleased = true;
    human->InternalData().VelocityFactor.Set(Config().SpeedRate, -1, "InvalidPortal");
  }

  void WalkToTarget(float seconds) {
    if (seconds > kLongestRun) return EndWork(false);
    const Vec3 portal = skill::PlaceOf(m_target);
    skill::RunAt(*human, portal, deltaTime);
    if (Distance(Body().Position(), portal) < Config().ReleaseDistance * Config().ReleaseDistance)
      breakSkillLoop();
  }

  void InvalidPortal() {
    // Looked up anew, as the portal may have gone during the run; in that case the unit is not
    // killed either.
    auto* portal = skill::StandingOn<PortalWall>(m_target);
    if (!portal) return;
    portal->SetEnable(false);
    if (Config().IsDestroySelf) human->Kill(false);
  }

  Int2 m_target;
  bool m_isReleased = false;
};
REGISTER_SKILL(EnemySkill_InvalidPortal)

}  // namespace game
