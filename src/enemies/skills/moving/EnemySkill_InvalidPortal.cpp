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
  FIELDS_EXTENDING(EnemySkill_InvalidPortalConfig, EnemySkillConfigBase, RangeRadius, IsDestroySelf, ReleaseDistance, SpeedRate)
};

// No portal takes it. It runs to the first that it sees, and shuts it for good.
class EnemySkill_InvalidPortal : public Skill<EnemySkill_InvalidPortalConfig> {
  void OnInit() override {
    SetScript({SkillClip(0.3f).At(1, [this] { Release(); }),
               SkillClip(SkillClip::kLoop).EachStep([this](float) { WalkToTarget(); }),
               SkillClip(0.4f, "Attack").At(0, [this] { EndWalkToTarget(); }).At(1, [this] { InvalidPortal(); })});
  }

  void Start() override { human->buffController().AddBuff(std::make_shared<InvalidPortalBuff>()); }

  bool Condition() override {
    if (m_isReleased) return false;
    const std::optional<Int2> found = skill::ScanLines(*human, Config().RangeRadius, [](Int2 cell) {
      if (skill::IsRoad(cell)) return skill::Sight::Clear;
      const auto* portal = skill::IsWallTagged(cell, "Portal") ? skill::StandingOn<PortalWall>(cell) : nullptr;
      return portal && portal->Active() ? skill::Sight::Wanted : skill::Sight::Blocked;
    });
    if (found) m_target = *found;
    return found.has_value();
  }

  void Release() {
    m_isReleased = WalkFlag = true;
    InternalBlackboardData& data = human->InternalData();
    m_goal = data.GoalPos;
    data.TargetPos = data.GoalPos = m_target;
    data.VelocityFactor.Set(Config().SpeedRate, -1, "InvalidPortal");
  }

  bool IsThere() const {
    return Distance(Body().Position(), skill::PlaceOf(m_target)) < Config().ReleaseDistance * Config().ReleaseDistance;
  }

  void WalkToTarget() {
    if (IsThere()) breakSkillLoop();
  }

  void EndWalkToTarget() {
    WalkFlag = false;
    if (IsThere()) skill::Face(Body(), skill::PlaceOf(m_target));
  }

  void InvalidPortal() {
    auto* portal = skill::StandingOn<PortalWall>(m_target);
    if (!portal) return;
    portal->SetEnable(false);
    if (Config().IsDestroySelf) human->Kill(false);
  }

  // However it ends, a unit that lives on mustn't be left walking into a wall.
  void EndWork(bool isInterrupt) override {
    EnemySkillBase::EndWork(isInterrupt);
    InternalBlackboardData& data = human->InternalData();
    if (m_isReleased) data.TargetPos = data.GoalPos = m_goal;
  }

  Int2 m_target, m_goal;
  bool m_isReleased = false;
};
REGISTER_SKILL(EnemySkill_InvalidPortal)

}  // namespace game
