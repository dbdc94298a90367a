/*
 * Holds its unit still, and at the 0.5 mark of the clip deals one blow to traps and units. The
 * same search for traps serves twice: the condition lets the skill begin when it finds one, and
 * the release runs it again, since traps may have come or gone in between.
 */
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"
#include "traps/TrapBase.h"
#include "traps/TrapManager.h"

namespace game {

struct EnemySkill_DestroyConfig : EnemySkillConfigBase {
  int Range = 1;  // in cells
  float Damage = 100;
  FIELDS_EXTENDING(EnemySkill_DestroyConfig, EnemySkillConfigBase, Range, Damage)
};

// Lashes out at the traps on the cells around it, and at everybody near, itself too.
class EnemySkill_Destroy : public Skill<EnemySkill_DestroyConfig>, public IAttacker {
  AttackObjectType attackObject() const override { return AttackObjectType::None; }
  void OnInit() override {
    SetScript({SkillClip(0.8f, "Attack").At(0.5f, [this] { ReleaseSkill(); })});
  }
  bool Condition() override { return !TrapsAround().empty(); }
  void OnStartWork() override { human->SetSpeedFactor(0); }
  void OnEndWork(bool) override { human->SetSpeedFactor(1); }

  // Gathers the references into a list of its own, so that a trap which leaves the map when it is
  // hit doesn't upset the caller's loop.
  std::vector<Ref<TrapBase>> TrapsAround() const {
    std::vector<Ref<TrapBase>> found;
    for (const Int2 cell :
         skill::CellsAround(MapCellAt(Body().Position()), -Config().Range, Config().Range)) {
      const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(cell);
      if (!traps) continue;
      // The ground and container slots hold one trap each, the walls several; empty slots are left
      // out, so callers needn't test for null.
      for (const Ref<TrapBase>& trap : {traps->GroundTrap, traps->ContainerTrap})
        if (trap) found.push_back(trap);
      for (const Ref<TrapBase>& trap : traps->WallTrap)
        if (trap) found.push_back(trap);
    }
    return found;
  }

  void ReleaseSkill() {
    skill::Effect(SharedEffect::kGroundPunch, {.pos = Body().Position()});
    for (const Ref<TrapBase>& trap : TrapsAround())
      if (!trap->IsDestroy()) trap->GetDamage(Config().Damage);
    for (EnemyController* unit :
         CircleCollection::Collect(Body().Position(), static_cast<float>(Config().Range)))
      unit->GetDamage(Config().Damage, this);
  }
};
REGISTER_SKILL(EnemySkill_Destroy)

}  // namespace game
