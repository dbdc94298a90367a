// Draws a wave by rules: it spends a budget on kinds of thieves, within limits on their number, their kinds
// and their elites.
#pragma once

#include "config/EnemyGenerateContainer.h"

namespace game::RandomRound {

// From the shared generator. Rules that leave no born point or no kind give an empty round.
EnemyGenerateRoundInfo Draw(const EnemyGeneratorInfoRandom& rules);

}  // namespace game::RandomRound
