// How large a unit may grow by what it eats and gathers.
#pragma once

namespace game {

class EnemyController;

// Its body size when it has grown by that. The growth ends where it still passes between two walls that meet
// at a corner.
float BodySizeGrownBy(const EnemyController& unit, float growth);

}  // namespace game
