// An area that reaches some cells ahead of its trap, or up to the first wall.
#pragma once

#include "traps/triggers/TriggerBase.h"

namespace game {

class DynamicBoxTrigger : public TriggerBase {
 public:
  float distance = 1;   // in cells; below 0: as far as can be
  int ignoreGrid = 0;   // cells at its near end that it leaves out
  float offset = 0.5f;  // from its object to where the reach begins
  int wallLayers = 0;
  Vec2 colliderSize{1, 1};  // width and height
  FIELDS_EXTENDING(DynamicBoxTrigger, TriggerBase, distance, ignoreGrid, offset, wallLayers, colliderSize)

  // How far it reaches now.
  float CalculateCastDistance();
  float CastDistance() const { return m_castDistance; }
  void ResizeCollider();

  void OnCreate() override;
  void OnFrame() override { Fit(); }

 private:
  void Fit();

  Ref<BoxCollider> m_boxCollider;
  float m_castDistance = 0;
};

}  // namespace game
