/*
 * Shows a lamp's beam as a see-through cone in the draw list. The constructor gives it a flat
 * material and no shadow, and AddTo works out the cone anew from the object's place.
 */
#include "engine/picture/SpotLight.h"

#include "engine/picture/DrawList.h"
#include "engine/scene/Transform.h"

namespace engine {

REGISTER_CLASS(SpotLight)

SpotLight::SpotLight() {
  const auto unlit = std::make_shared<Material>();
  unlit->shader = "Flat";
  SetSharedMaterial(unlit);
  castsShadows = false;
}

Bounds SpotLight::WorldBounds() const { return {GetTransform().Position(), Vec3::One() * range}; }

void SpotLight::AddTo(DrawList& list) const {
  if (intensity <= 0) return;
  const Transform& lamp = GetTransform();
  // The beam's full width at its far end: range 10 and angle 20 give 2 * 10 * tan(10°) = 3.5. The
  // clamp stays clear of 180 degrees, where the tangent has no bound.
  const float width = 2 * range * std::tan(Clamp(angle, 0, 170) / 2 * kDegreesToRadians);
  // Shapes are centred on their origin, so the cone moves half its length forward to begin at the
  // lamp.
  const Affine cone = Affine::Of(lamp.Position() + lamp.Forward() * (range / 2),
                                 lamp.Rotation() * Quat::Euler(-90, 0, 0), {width, range, width});
  // Rises ever more slowly towards one half: intensity 1 covers 0.11, 4 covers 0.32.
  const float covers = 0.5f * (1 - std::exp(-intensity / 4));
  list.AddShape(*this, ShapeKind::Cone, nullptr, cone, 0, color.WithAlpha(covers), {0, 0, 0, 1}, nullptr);
}

}  // namespace engine
