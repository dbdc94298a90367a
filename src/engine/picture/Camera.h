// An eye in the world.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class RenderTarget;

enum class CameraKind { Base, Overlay };
ENUM_NAMES(CameraKind, Base, Overlay)
enum class CameraClear { Sky, Color, Depth, Nothing };
ENUM_NAMES(CameraClear, Sky, Color, Depth, Nothing)

// Base cameras draw in the order of their depth, each followed by the overlay cameras of its stack. An
// overlay camera in no stack draws nothing.
class Camera : public Component {
 public:
  // The first active one tagged "MainCamera".
  static Camera* Main();
  static const std::vector<Camera*>& All();
  Camera();
  ~Camera() override;

  CameraKind kind = CameraKind::Base;
  std::vector<Ref<Camera>> stack;
  float depth = 0;

  bool orthographic = false;
  float fieldOfView = 60;      // from bottom to top, in degrees
  float orthographicSize = 5;  // half the height of what it sees
  float nearPlane = 0.1f, farPlane = 200;

  CameraClear clear = CameraClear::Sky;
  Color background{0.36f, 0.66f, 0.95f, 1};
  int layers = -1;  // bit n: objects of layer n are seen
  bool shadows = true;
  bool postProcessing = true;
  std::shared_ptr<RenderTarget> target;  // none: the screen
  FIELDS(Camera, kind, stack, depth, orthographic, fieldOfView, orthographicSize, nearPlane, farPlane, clear,
         background, layers, shadows, postProcessing, target)

  // Screen and viewport points count from the lower left corner, the viewport from 0 to 1; their z is the
  // distance along the view. Behind the camera it is negative.
  Vec3 WorldToViewport(Vec3 world) const;
  Vec3 ViewportToWorld(Vec3 point) const;
  Vec3 WorldToScreen(Vec3 world) const;
  Vec3 ScreenToWorld(Vec3 point) const;
  // From the near plane into the world.
  Ray ViewportRay(Vec2 point) const;
  Ray ScreenRay(Vec2 point) const;

  // Of the target or the screen.
  Int2 PixelSize() const;
  float Aspect() const;
  // Half the width and height of what it sees at a distance.
  Vec2 Reach(float distance) const;
};

}  // namespace engine
