#pragma once

#include "engine/interface/Text.h"

namespace engine {

// A text that stands in the world instead of in a canvas. Its rectangle and its letters are measured like in
// the interface; its object's scale makes meters of them.
class WorldText : public Text {
 public:
  void OnCreate() override;
  FIELDS_EXTENDING(WorldText, Text)
};

}  // namespace engine
