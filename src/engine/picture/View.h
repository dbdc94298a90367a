// What an eye sees: its matrix and the space it covers. Only the sources of this folder use it.
#pragma once

#include <array>

#include "engine/base/Math.h"

namespace engine {

class Camera;

struct Matrix {
  std::array<float, 16> values{};                                          // column by column
  static Matrix Perspective(Vec2 reach, float nearPlane, float farPlane);  // reach: half of what is seen at 1
  static Matrix Orthographic(Vec3 low, Vec3 high);
  // From the world into the space of an eye.
  static Matrix Into(Vec3 eye, Quat rotation);
  static Matrix From(const Affine& map);
  friend Matrix operator*(const Matrix& a, const Matrix& b);
};

struct View {
  Matrix matrix;
  Vec3 eye;
  Quat rotation;
  bool orthographic = false;
  float reach = 1;             // half the height of what is seen, at distance 1
  float pixels = 1;            // half the height of the picture
  std::array<Vec4, 6> planes;  // their normals look inwards

  static View Of(const Camera& camera, int height);
  View() = default;
  explicit View(const Matrix& matrix);
  bool Sees(Vec3 center, float radius) const {
    for (const Vec4& plane : planes)
      if (plane.x * center.x + plane.y * center.y + plane.z * center.z + plane.w < -radius) return false;
    return true;
  }
};

}  // namespace engine
