/*
 * Plans a path through walls of ice and hacks at whichever one stands in the way. Start has the
 * path refreshed, and Condition looks around the next cell for a wall in reach and stores it for
 * attack and FaceToTarget. After each blow and pause checkCondition asks Condition again, so the
 * target is renewed from blow to blow.
 */
#include "enemies/skills/SkillTools.h"
#include "levelmap/paths/PathfindingAgent.h"
#include "traps/tiles/IceWall.h"

namespace game {

struct EnemySkill_IceDiggerConfig : EnemySkillConfigBase {
  float AttackDistance = 1.2f;
  float Damage = 50;
  float AttackInterval = 1;
  bool IsIgnoreIceWall = true;  // it plans its way as if there were no ice
  std::string AttackPointPath;  // where the sparks fly
  FIELDS_EXTENDING(EnemySkill_IceDiggerConfig, EnemySkillConfigBase, AttackDistance, Damage, AttackInterval,
                   IsIgnoreIceWall, AttackPointPath)
};

// Takes the way through walls of ice, and hacks at each until it breaks.
class EnemySkill_IceDigger : public Skill<EnemySkill_IceDiggerConfig> {
  static constexpr int kSparks = 1081;

  void OnInit() override {
    SetScript({SkillClip(1, "Attack").At(0.6f, [this] { attack(); }),
               SkillClip(Config().AttackInterval, "Idle", -2)
                   .EachStep([this](float) { FaceToTarget(); })
                   .At(1, [this] { checkCondition(); })});
  }

  void Start() override {
    if (Config().IsIgnoreIceWall) modifyFindPath();
  }

  void modifyFindPath() {
    const auto& agent = human->InternalData().PathfindingAgent;
    std::vector<ChangedNodeInfo> ice;
    // The ice is gathered once, at Start; walls that appear later are not in this list.
    for (const Int2 cell : TerrainManager::Instance().Tiles.Cells())
      if (skill::IsWallTagged(cell, "IceWall")) ice.push_back({cell, 0});
    if (agent) agent->RefreshPath(ice);
  }

  bool Condition() override {
    const TerrainManager& terrain = TerrainManager::Instance();
    const Int2 next = MapCellAt(human->InternalData().NextPosition);
    if (!terrain.GetTileAt(Body().Position()) || !terrain.VerifyGridIndex(next)) return false;
    // A thief of Grid 1 has a reach of 0 and looks at the next cell only; Grid 2 gives 1, so the 3
    // by 3 cells around it.
    const int reach = human->Info().Grid - 1;
    for (int row = -reach; row <= reach; ++row)
      for (int column = -reach; column <= reach; ++column) {
        auto* wall = skill::StandingOn<IceWall>(next + Int2{row, column});
        if (!wall ||
            LevelWay(Body().Position(), wall->GetTransform().Position()).Length() > Config().AttackDistance)
          continue;
        // The first wall within AttackDistance is taken, in the order of the loops, not the
        // nearest.
        m_target = wall;
        return true;
      }
    return false;
  }

  void OnStartWork() override { m_curIndex = human->InternalData().CurrPos; }

  void attack() {
    // The wall may have gone between the check and the blow.
    if (!m_target) return;
    const Vec3 pick = skill::PartOf(*human, Config().AttackPointPath).Position();
    skill::Effect(
        kSparks,
        {.pos = pick, .rotation = Quat::LookRotation(Flat(pick - m_target->GetTransform().Position()))});
    m_target->GetDamage(Config().Damage, human);
  }

  void FaceToTarget() {
    if (m_target) skill::Face(Body(), m_target->GetTransform().Position());
  }

  void checkCondition() {
    // Condition may choose another wall here, so the hacking goes on after one breaks if the next
    // is in reach. It ends when the thief is no longer on the cell where it began.
    SetNextStage(1, Condition() && human->InternalData().CurrPos == m_curIndex ? 1 : SkillStage::kEnd);
  }

  Ref<IceWall> m_target;
  Int2 m_curIndex;  // where it stood when it began
};
REGISTER_SKILL(EnemySkill_IceDigger)

}  // namespace game
