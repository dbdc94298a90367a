/*
 * Turns a level's result into a sprite name and loads that sprite from its set; nothing is kept
 * here.
 */
#include "ui/Medals.h"

#include "ui/UISpriteResources.h"

namespace game {

std::shared_ptr<Sprite> MedalSprite(LevelMode mode, bool isFull) {
  // A full result in the mode of value 0 gives "medal_1", otherwise "medal_1x".
  return UISpriteResources::LoadSprite("Medals",
                                       Format("medal_{0}{1}", static_cast<int>(mode) + 1, isFull ? "" : "x"));
}

std::shared_ptr<Sprite> CupSprite(int cupIndex) {
  return cupIndex < 1 ? nullptr : UISpriteResources::LoadSprite("Cups", Format("cup_{0}", cupIndex));
}

}  // namespace game
