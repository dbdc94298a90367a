/*
 * Builds the matrix that takes the world into an eye's view and the six planes around what it
 * covers. View::Of chooses a lens, applies it after Matrix::Into, and the constructor reads the
 * planes from the product. Forward is positive z, and depth runs from -1 at the near plane to 1 at
 * the far one.
 */
#include "engine/picture/View.h"

#include "engine/picture/Camera.h"
#include "engine/scene/Transform.h"

namespace engine {

Matrix Matrix::Perspective(Vec2 reach, float n, float f) {
  Matrix m;
  m.values[0] = 1 / reach.x;
  m.values[5] = 1 / reach.y;
  m.values[10] = (f + n) / (f - n);
  // Puts the distance into w, so that the later division by w makes far things small. With n = 1
  // and f = 3, z = 3 gives (2 * 3 - 3) / 3 = 1.
  m.values[11] = 1;
  m.values[14] = -2 * f * n / (f - n);
  return m;
}

Matrix Matrix::Orthographic(Vec3 low, Vec3 high) {
  const Vec3 size = high - low, sum = high + low;
  Matrix m;
  m.values[0] = 2 / size.x;
  m.values[5] = 2 / size.y;
  m.values[10] = 2 / size.z;
  // From 2 to 6, the scale is 2 / 4 and the shift -8 / 4, so 2 lands on -1 and 6 on 1.
  m.values[12] = -sum.x / size.x;
  m.values[13] = -sum.y / size.y;
  m.values[14] = -sum.z / size.z;
  m.values[15] = 1;
  return m;
}

Matrix Matrix::From(const Affine& a) {
  Matrix m;
  m.values = {a.right.x,   a.right.y,   a.right.z,   0, a.up.x,     a.up.y,     a.up.z,     0,
              a.forward.x, a.forward.y, a.forward.z, 0, a.origin.x, a.origin.y, a.origin.z, 1};
  return m;
}

Matrix Matrix::Into(Vec3 eye, Quat rotation) {
  const Quat back = rotation.Inverse();
  // Undoes the eye's placement: the last column moves the eye itself to the origin.
  return From({back.Right(), back.Up(), back.Forward(), -(back * eye)});
}

Matrix operator*(const Matrix& a, const Matrix& b) {
  // The sums below rely on its values starting at zero. The product applies b first, then a.
  Matrix product;
  for (size_t column = 0; column < 4; ++column)
    for (size_t row = 0; row < 4; ++row)
      for (size_t k = 0; k < 4; ++k)
        product.values[column * 4 + row] += a.values[k * 4 + row] * b.values[column * 4 + k];
  return product;
}

View::View(const Matrix& matrix) : matrix(matrix) {
  const auto& m = matrix.values;
  for (size_t i = 0; i < 6; ++i) {
    const size_t row = i / 2;
    const float sign = i % 2 ? -1.0f : 1.0f;
    // A point is in view while each coordinate lies between -w and w, so the last row plus or
    // minus another is a plane.
    const Vec4 plane{m[3] + sign * m[row], m[7] + sign * m[4 + row], m[11] + sign * m[8 + row],
                     m[15] + sign * m[12 + row]};
    // Normals of length 1 make the plane's result a distance, which Sees compares with a radius.
    const float length = Vec3(plane.x, plane.y, plane.z).Length();
    planes[i] = plane * (length > 0 ? 1 / length : 1);
  }
}

View View::Of(const Camera& camera, int height) {
  const Transform& place = camera.GetTransform();
  const Quat rotation = place.Rotation();
  const Vec3 eye = place.Position();
  // Equal planes would make the lens divide by zero.
  const float farPlane = std::max(camera.farPlane, camera.nearPlane + 0.01f);
  const Vec2 reach = camera.Reach(1);
  const Matrix lens =
      camera.orthographic
          ? Matrix::Orthographic({-reach.x, -reach.y, camera.nearPlane}, {reach.x, reach.y, farPlane})
          : Matrix::Perspective(reach, std::max(camera.nearPlane, 0.01f), farPlane);
  View view(lens * Matrix::Into(eye, rotation));
  view.eye = eye;
  view.rotation = rotation;
  view.reach = reach.y;
  view.pixels = static_cast<float>(height) / 2;
  view.orthographic = camera.orthographic;
  return view;
}

}  // namespace engine
