// Only for the sources that talk to the physics library.
#pragma once

#include <LinearMath/btVector3.h>

#include "engine/base/Math.h"

namespace engine {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }

}  // namespace engine
