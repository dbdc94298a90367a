// The sounds of the game by name.
#pragma once

#include "core/GameTypes.h"

namespace game {

enum class AudioType {
#define SOUND(folder, name, number) name = number,
#include "config/AudioTypes.inc"
#undef SOUND
};
const EnumInfo& EnumInfoOf(AudioType*);

// The address of the sound's clip; empty when there is no such sound.
std::string ClipAddressOf(AudioType sound);

}  // namespace game
