/*
 * Halts its unit, plays the meal, then takes the ground trap on the cell ahead and adds its price
 * to a purse. The purse outlasts a single meal: it grows over several runs of the skill and is
 * paid out at End, not when a run is over.
 */
#include "enemies/skills/SkillTools.h"
#include "fx/effects/SharedEffects.h"
#include "level/LevelLogic.h"
#include "level/LevelManager.h"
#include "traps/TrapBase.h"

namespace game {

struct EnemySkill_EatTrapConfig : EnemySkillConfigBase {
  float EatDistance = 1;  // in cells
  FIELDS_EXTENDING(EnemySkill_EatTrapConfig, EnemySkillConfigBase, EatDistance)
};

// Eats the ground trap before it. The player gets the price of all it has eaten when it goes.
class EnemySkill_EatTrap : public Skill<EnemySkill_EatTrapConfig> {
  void OnInit() override {
    SetScript({SkillClip(1.5f, "Eat"), SkillClip(0).At(0, [this] { Eat(); }), SkillClip(1, "Jump")});
  }

  // Each cell gets one try.
  bool Condition() override {
    const Int2 cell = FrontCell();
    if (Distance(Body().Position(), skill::PlaceOf(cell)) >
        Config().EatDistance * TerrainManager::Instance().Size)
      return false;
    // The distance is tested first, so a cell still too far off doesn't use up its try. The cell
    // is noted before the trap is looked for, so one without a trap is used up too, until another
    // cell comes up ahead.
    return std::exchange(lastPos, cell) != cell && skill::GroundTrapOn(cell);
  }

  void OnStartWork() override {
    originFactor = human->SpeedFactor();
    human->SetSpeedFactor(0);
  }
  // Gives back the factor it had before, not 1, so a unit slowed to 0.7 walks on at 0.7.
  void OnEndWork(bool) override { human->SetSpeedFactor(originFactor); }
  void End() override {
    if (getCoin > 0 && LevelManager::Exists() && LevelManager::Instance().Logic)
      LevelManager::Instance().Logic->IncreaseCoin(std::exchange(getCoin, 0));
  }

  Int2 FrontCell() const {
    const TerrainManager& terrain = TerrainManager::Instance();
    return terrain.GetValidIndex(terrain.Position2GridIndex(Body().Position(), true) +
                                 CellStep(Body().Forward()));
  }

  void Eat() {
    // Looked up again, as the trap can vanish during the 1.5 seconds of the meal.
    TrapBase* trap = skill::GroundTrapOn(FrontCell());
    if (!trap) return;
    getCoin += trap->GetFinalPrice();
    skill::Effect(SharedEffect::kEnemyBurst, {.pos = trap->Shown().Position()});
    trap->LoseToThieves();
  }

  Int2 lastPos;
  float originFactor = 1;
  int getCoin = 0;
};
REGISTER_SKILL(EnemySkill_EatTrap)

}  // namespace game
