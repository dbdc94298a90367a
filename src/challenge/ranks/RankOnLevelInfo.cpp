#include "challenge/ranks/RankOnLevelInfo.h"

namespace game {

REGISTER_CLASS(RankOnLevelInfo)

}  // namespace game
