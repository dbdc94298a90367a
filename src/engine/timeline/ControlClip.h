// Shows an object while it plays: a copy of a template, or one of the scene.
#pragma once

#include "engine/assets/ObjectTemplate.h"
#include "engine/timeline/Timeline.h"

namespace engine {

// Its track needs no binding.
class ControlClip : public TimelineClip {
 public:
  std::shared_ptr<ObjectTemplate> prototype;
  std::string parent;  // what the copy is put below, by the director's references
  std::string object;  // without a template: the object to show, by the director's references
  FIELDS_EXTENDING(ControlClip, TimelineClip, prototype, parent, object)

  std::shared_ptr<ClipBehaviour> MakeBehaviour(Director& director) override;
};

}  // namespace engine
