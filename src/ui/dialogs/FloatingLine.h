#pragma once

#include "ui/UIView.h"

namespace game {

// A line of text that floats in and away. Views on it give it these animations.
class FloatingLine : public IUIView {
 protected:
  Routine FloatIn();
  Routine FloatOut() { return Float(150, 0); }

  Widget<Text> m_content{this, "Root/Content"};

 private:
  Routine Float(float height, float alpha);

  Widget<WidgetGroup> m_cg{this, ""};
  Widget<Transform> m_root{this, "Root"};
};

}  // namespace game
