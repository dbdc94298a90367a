#pragma once

#include "engine/interface/UIRect.h"

namespace engine {

// Only what lies in its rectangle is seen and hit of the objects below it.
class Mask : public Component {
 public:
  enum class Kind {
    Window,  // shows the inside
    Hole,    // of what the canvas draws after it, shows the outside
  };
  Kind GetKind() const { return m_kind; }
  void SetKind(Kind kind) { m_kind = kind; }

  // Whether the pointer may reach the objects on and below it at this point of the screen.
  virtual bool LetsPointerIn(Vec2 screenPoint) const;

  FIELDS(Mask, m_kind)

 private:
  Kind m_kind = Kind::Window;
};
ENUM_NAMES(Mask::Kind, Window, Hole)

}  // namespace engine
