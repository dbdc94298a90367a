// What is seen and heard of cards.
#pragma once

#include "core/Game.h"

namespace game {

enum class AudioType;
class TrapBase;

namespace CardEffects {
// A box opens, or a card is taken.
void SparkleBeforeCamera();
void PlayOverMap(int effectID, AudioType sound);
// The trap gleams once, in that state of the gleam's material.
void Dress(TrapBase& trap, const char* state);
}  // namespace CardEffects

}  // namespace game
