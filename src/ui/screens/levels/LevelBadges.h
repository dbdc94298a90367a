#pragma once

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

// The medals and the cup that the player has won in a level, each in its frame.
class LevelBadges : public Component {
 public:
  Ref<UIRect> _badgeEasy, _badgeNormal, _badgeSmash, _badgeRank;
  Vec2 _rankBadgeNormalPos, _rankBadgeSmashPos;
  FIELDS(LevelBadges, _badgeEasy, _badgeNormal, _badgeSmash, _badgeRank, _rankBadgeNormalPos,
         _rankBadgeSmashPos)

  void Show(int levelID, bool isSmash);
};

}  // namespace game
