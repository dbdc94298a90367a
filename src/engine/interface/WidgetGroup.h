#pragma once

#include "engine/interface/UIRect.h"

namespace engine {

// Fades, switches off and takes from the pointer everything on and below its object.
class WidgetGroup : public Component {
 public:
  float Alpha() const { return m_alpha; }
  void SetAlpha(float alpha) { m_alpha = Clamp01(alpha); }
  bool Interactable() const { return m_interactable; }
  void SetInteractable(bool interactable) { m_interactable = interactable; }
  // Without it the pointer reaches what lies behind.
  bool BlocksPointer() const { return m_blocksPointer; }
  void SetBlocksPointer(bool blocks) { m_blocksPointer = blocks; }
  // Without it they catch the pointer, but aren't told of presses, clicks, drags and the wheel.
  void SetHearsPointer(bool hears) { m_hearsPointer = hears; }

  // Whether the groups on and above the object let the player work it.
  static bool AllowInteraction(const SceneObject& object) {
    return AllAbove(object, &WidgetGroup::m_interactable);
  }
  // Whether all of them let it hear the pointer.
  static bool AllowHearing(const SceneObject& object) {
    return AllAbove(object, &WidgetGroup::m_hearsPointer);
  }

  FIELDS(WidgetGroup, m_alpha, m_interactable, m_blocksPointer, m_hearsPointer)

 private:
  static bool AllAbove(const SceneObject& object, bool WidgetGroup::*allows);

  float m_alpha = 1;
  bool m_interactable = true, m_blocksPointer = true, m_hearsPointer = true;
};

}  // namespace engine
