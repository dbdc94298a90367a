/*
 * Converts points between the world, the viewport and the screen, and keeps the list of all
 * cameras. Both directions rest on Reach, half the visible size at a distance, so they stay
 * inverse to each other; the screen versions only scale by PixelSize. Rays start from the same
 * conversion, taken at the near plane.
 */
#include "engine/picture/Camera.h"

#include "engine/picture/RenderTarget.h"
#include "engine/picture/Screen.h"
#include "engine/scene/SceneObject.h"

namespace engine {

REGISTER_CLASS(Camera)

namespace {
// In the order of construction, which decides between several main cameras. Constructor and
// destructor keep it free of dangling pointers.
std::vector<Camera*> g_all;
}

const std::vector<Camera*>& Camera::All() { return g_all; }
Camera::Camera() { g_all.push_back(this); }
Camera::~Camera() { std::erase(g_all, this); }

Camera* Camera::Main() {
  for (Camera* camera : g_all)
    if (camera->IsActiveAndEnabled() && camera->Owner().Tag() == "MainCamera") return camera;
  return nullptr;
}

Int2 Camera::PixelSize() const { return target ? Int2{target->Width(), target->Height()} : Screen::Size(); }

float Camera::Aspect() const {
  const Int2 size = PixelSize();
  return static_cast<float>(size.x) / static_cast<float>(size.y);
}

Vec2 Camera::Reach(float distance) const {
  // With 60 degrees at distance 10, up is 10 * tan(30°), about 5.8. An orthographic camera ignores
  // the distance.
  const float up = orthographic ? orthographicSize : distance * std::tan(fieldOfView * kDegreesToRadians / 2);
  return {up * Aspect(), up};
}

Vec3 Camera::WorldToViewport(Vec3 world) const {
  const Transform& eye = GetTransform();
  const Vec3 seen = eye.Rotation().Inverse() * (world - eye.Position());
  const Vec2 reach = Reach(seen.z);
  // In perspective nothing is visible at distance 0, so a point level with the eye gets the middle
  // instead of a division by zero.
  if (reach.x == 0) return {0.5f, 0.5f, seen.z};
  return {seen.x / reach.x / 2 + 0.5f, seen.y / reach.y / 2 + 0.5f, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 point) const {
  const Transform& eye = GetTransform();
  const Vec2 reach = Reach(point.z);
  return eye.Position() +
         eye.Rotation() * Vec3{(point.x * 2 - 1) * reach.x, (point.y * 2 - 1) * reach.y, point.z};
}

Vec3 Camera::WorldToScreen(Vec3 world) const {
  const Int2 size = PixelSize();
  return WorldToViewport(world) * Vec3{static_cast<float>(size.x), static_cast<float>(size.y), 1};
}

Vec3 Camera::ScreenToWorld(Vec3 point) const {
  const Int2 size = PixelSize();
  return ViewportToWorld(
      {point.x / static_cast<float>(size.x), point.y / static_cast<float>(size.y), point.z});
}

Ray Camera::ViewportRay(Vec2 point) const {
  const Vec3 start = ViewportToWorld({point.x, point.y, nearPlane});
  // Orthographic rays are all parallel; in perspective they fan out from the eye through the point
  // on the near plane.
  if (orthographic) return {start, GetTransform().Forward()};
  return {start, (start - GetTransform().Position()).Normalized()};
}

Ray Camera::ScreenRay(Vec2 point) const {
  const Int2 size = PixelSize();
  return ViewportRay({point.x / static_cast<float>(size.x), point.y / static_cast<float>(size.y)});
}

}  // namespace engine
