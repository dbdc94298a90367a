// All nodes that the trees of units are made of, for those who build one.
#pragma once

#include "enemies/behaviour/ControlNodes.h"
#include "enemies/behaviour/DeathNodes.h"
#include "enemies/behaviour/DisplacementNodes.h"
#include "enemies/behaviour/MoveNodes.h"
#include "enemies/behaviour/PathNodes.h"
#include "enemies/behaviour/StatusNodes.h"
