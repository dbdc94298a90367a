/*
 * Looks for the effects in the scene only if the camera asks for them; a disabled component counts
 * as none.
 */
#include "engine/picture/PostProcessing.h"

#include "engine/picture/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(PostProcessing)

const PostProcessing* PostProcessing::For(const Camera& camera) {
  const PostProcessing* effects = camera.postProcessing ? FindComponent<PostProcessing>() : nullptr;
  return effects && effects->IsEnabled() ? effects : nullptr;
}

}  // namespace engine
