// An area of a lesson's scene that tells the lesson when a unit walks into it.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/scene/Component.h"

namespace game {

class EnemyEnterChecker : public Component {
 public:
  int triggerCheckLayer = 1024;  // the mask of exactly one layer
  std::string triggerCheckTag = "Player";
  bool Active = true;
  FIELDS(EnemyEnterChecker, triggerCheckLayer, triggerCheckTag, Active)

  void OnContactEnter(Collider& own, Collider& other) override;
};

}  // namespace game
