/*
 * Changes the unit's mass addition once, when the buff is added.
 */
#include "enemies/buffs/WeightLossBuff.h"

#include "enemies/EnemyController.h"

namespace game {

void WeightLossBuff::OnGetBuff() { Unit().ModifyMassAddition(m_weightScale); }

}  // namespace game
