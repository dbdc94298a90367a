// The ears of the player: sources in the world are loud when they are near it.
#pragma once

#include "engine/scene/Component.h"

namespace engine {

class AudioListener : public Component {};

}  // namespace engine
