/*
 * Adds the configured skill to the generator's extra skills, and removes it by the same ID on
 * Clear.
 */
#include "level/cards/kinds/WalkOnWaterCard.h"

#include "enemies/spawning/EnemyGenerator.h"

namespace game {

REGISTER_CARD(WalkOnWaterCard, CardConfig_WalkOnWater)

void WalkOnWaterCard::Init() { EnemyGenerator::Instance().AddExtraSkill(config->SkillID); }
void WalkOnWaterCard::Clear() { EnemyGenerator::Instance().RemoveExtraSkill(config->SkillID); }

}  // namespace game
