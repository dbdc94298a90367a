/*
 * Builds the triangles of the solid shapes, and brings meshes into the same form. A vertex lies
 * where the sharp shape has it and carries an inset, which times the rounding radius is taken from
 * its place, so one geometry serves for different roundings. Faces that meet at an edge have
 * vertices of their own there, and bevels fill the gap that rounding opens between them. A Builder
 * collects vertices and then the triangles between them, settles which way these face, and gives
 * everything up in Take.
 */
#include "engine/picture/Geometry.h"

namespace engine {

namespace {

class Builder {
 public:
  // Without rounding, the triangles that would make it have no area and are left out.
  explicit Builder(bool isRounded = true) : m_isRounded(isRounded) {}
  // Normals needn't have length 1, as the cone's don't. An unrounded builder drops the inset,
  // which is what makes the bevels collapse.
  uint32_t Add(Vec3 place, Vec3 normal, Vec3 inset = {}, Vec2 uv = {}) {
    m_geometry.vertices.push_back({place, normal.Normalized(), m_isRounded ? inset : Vec3(), uv});
    return static_cast<uint32_t>(m_geometry.vertices.size() - 1);
  }
  // Turns the triangle so that it faces the way its normals do.
  void Triangle(uint32_t a, uint32_t b, uint32_t c) {
    const auto& v = m_geometry.vertices;
    // Judged at a rounding of 0.1, since without one the bevels have no area and no direction.
    // Callers may thus give the corners in either turn.
    const Vec3 way = Cross(Rounded(b) - Rounded(a), Rounded(c) - Rounded(a));
    if (way.LengthSquared() < 1e-12f) return;
    if (Dot(way, v[a].normal + v[b].normal + v[c].normal) < 0) std::swap(b, c);
    for (const uint32_t corner : {a, b, c}) m_geometry.indices.push_back(corner);
  }
  void Quad(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    // The corners must go round the edge, as a to c is the diagonal. Where two neighbours
    // coincide, as at a pole, one triangle drops out and the other stays.
    Triangle(a, b, c);
    Triangle(a, c, d);
  }
  // Joins two rings of the same length.
  void Band(const std::vector<uint32_t>& low, const std::vector<uint32_t>& high) {
    for (size_t i = 0; i + 1 < low.size(); ++i) Quad(low[i], low[i + 1], high[i + 1], high[i]);
  }
  void Fan(uint32_t middle, const std::vector<uint32_t>& ring) {
    for (size_t i = 0; i + 1 < ring.size(); ++i) Triangle(middle, ring[i], ring[i + 1]);
  }
  // make(cosine, sine, turn from 0 to 1) adds one vertex; the last lies on the first.
  template <class Make>
  std::vector<uint32_t> Ring(int sides, Make&& make) {
    std::vector<uint32_t> ring;
    // 6 sides give 7 vertices: the doubled place lets the texture end at 1 there instead of
    // running back to 0, and closes what Band and Fan make of the ring.
    for (int i = 0; i <= sides; ++i) {
      const float turn = static_cast<float>(i) / static_cast<float>(sides), angle = turn * 2 * kPi;
      ring.push_back(make(std::cos(angle), std::sin(angle), turn));
    }
    return ring;
  }
  Geometry Take() { return std::move(m_geometry); }

 private:
  Vec3 Rounded(uint32_t index) const {
    const ShapeVertex& vertex = m_geometry.vertices[index];
    return vertex.place - vertex.inset * 0.1f;
  }
  bool m_isRounded;
  Geometry m_geometry;
};

Vec3 Axis(int axis, float length = 1) {
  return {axis == 0 ? length : 0, axis == 1 ? length : 0, axis == 2 ? length : 0};
}

// Six faces, drawn in by the rounding, with bevels between them. Smooth normals make the bevels look round.
Geometry Box(bool isRounded) {
  Builder builder(isRounded);
  uint32_t corners[3][2][2][2];  // face axis; then the sides that the corner lies on, by axis
  for (int axis = 0; axis < 3; ++axis) {
    const int u = axis == 0 ? 2 : 0, v = axis == 1 ? 2 : 1;
    for (int corner = 0; corner < 8; ++corner) {
      const int sides[3] = {corner & 1, corner >> 1 & 1, corner >> 2 & 1};
      const Vec3 way{sides[0] ? 1.0f : -1.0f, sides[1] ? 1.0f : -1.0f, sides[2] ? 1.0f : -1.0f};
      // Keeps the one part of way along the axis. Corner 5 has the sides 1, 0, 1 and way (1, -1,
      // 1); on axis 0, out is (1, 0, 0) and the inset (0, -1, 1). At a radius of 0.1 the vertex
      // moves from (0.5, -0.5, 0.5) to (0.5, -0.4, 0.4), within its face.
      const Vec3 out = way * Axis(axis);
      corners[axis][sides[0]][sides[1]][sides[2]] = builder.Add(
          way / 2.0f, out, way - out, {static_cast<float>(sides[u]), static_cast<float>(sides[v])});
    }
  }
  const auto at = [&](int face, int axis1, int side1, int axis2, int side2, int axis3, int side3) {
    int sides[3];
    sides[axis1] = side1;
    sides[axis2] = side2;
    sides[axis3] = side3;
    return corners[face][sides[0]][sides[1]][sides[2]];
  };
  for (int a = 0; a < 3; ++a) {
    // Taking b as the axis after a reaches each of the 12 edges once. Rounded, the box has 12
    // triangles in faces, 24 along edges and 8 at corners; sharp, just the first 12.
    const int b = (a + 1) % 3, c = (a + 2) % 3;
    for (int sideA = 0; sideA < 2; ++sideA) {
      builder.Quad(at(a, a, sideA, b, 0, c, 0), at(a, a, sideA, b, 1, c, 0), at(a, a, sideA, b, 1, c, 1),
                   at(a, a, sideA, b, 0, c, 1));
      for (int sideB = 0; sideB < 2; ++sideB)
        builder.Quad(at(a, a, sideA, b, sideB, c, 0), at(a, a, sideA, b, sideB, c, 1),
                     at(b, a, sideA, b, sideB, c, 1), at(b, a, sideA, b, sideB, c, 0));
    }
  }
  for (int corner = 0; corner < 8; ++corner) {
    const int x = corner & 1, y = corner >> 1 & 1, z = corner >> 2 & 1;
    builder.Triangle(corners[0][x][y][z], corners[1][x][y][z], corners[2][x][y][z]);
  }
  return builder.Take();
}

// What closes the end at half that height.
std::vector<uint32_t> Lid(Builder& builder, int sides, float up) {
  const auto lid = builder.Ring(sides, [&](float c, float s, float) {
    return builder.Add({c / 2, up / 2, s / 2}, {0, up, 0}, {c, 0, s}, {c / 2 + 0.5f, s / 2 + 0.5f});
  });
  builder.Fan(builder.Add({0, up / 2, 0}, {0, up, 0}, {}, {0.5f, 0.5f}), lid);
  return lid;
}

Geometry Cylinder(int sides, bool isRounded) {
  Builder builder(isRounded);
  std::vector<uint32_t> walls[2];
  for (const int top : {0, 1}) {
    const float y = top ? 1.0f : -1.0f;
    walls[top] = builder.Ring(sides, [&](float c, float s, float turn) {
      return builder.Add({c / 2, y / 2, s / 2}, {c, 0, s}, {0, y, 0}, {turn, static_cast<float>(top)});
    });
    // Rounding pulls the wall back from the end and the lid back from the wall; this band is the
    // bevel between them.
    builder.Band(walls[top], Lid(builder, sides, y));
  }
  builder.Band(walls[0], walls[1]);
  return builder.Take();
}

Geometry Cone(int sides, bool isRounded) {
  Builder builder(isRounded);
  const auto foot = builder.Ring(sides, [&](float c, float s, float turn) {
    // The slope falls by 1 while it widens by 0.5, hence the normal. The inset follows the slope:
    // at a radius of 0.1 the foot moves from 0.5 wide at height -0.5 to 0.45 wide at -0.4.
    return builder.Add({c / 2, -0.5f, s / 2}, {c, 0.5f, s}, {c / 2, -1, s / 2}, {turn, 0});
  });
  const auto neck = builder.Ring(sides, [&](float c, float s, float turn) {
    // A negative inset pushes outwards: the neck starts in the tip and opens with the rounding, at
    // 0.1 into a ring of radius 0.1 at height 0.34, below the tip at 0.4.
    return builder.Add({0, 0.5f, 0}, {c, 0.5f, s}, {-c, 1.6f, -s}, {turn, 0.95f});
  });
  builder.Band(foot, neck);
  builder.Band(foot, Lid(builder, sides, -1));
  builder.Fan(builder.Add({0, 0.5f, 0}, {0, 1, 0}, {0, 1, 0}, {0.5f, 1}), neck);
  return builder.Take();
}

// A ball, or a capsule: a ball cut through the middle, its halves moved apart.
Geometry Ball(int sides, bool capsule) {
  Builder builder;
  // This rests on the counts in MakeGeometry: 6 gives 3, raised to 4, and 12 gives 6. A new count
  // such as 10 would give 5, with no ring in the middle.
  const int rings = std::max(sides / 2, 4);  // an even number, so that one lies on the widest place
  std::vector<uint32_t> last;
  for (int ring = 0; ring <= rings; ++ring) {
    const float angle = (static_cast<float>(ring) / static_cast<float>(rings) - 0.5f) * kPi;
    const float y = std::sin(angle), wide = std::cos(angle);
    const auto add = [&](float end) {
      auto next = builder.Ring(sides, [&](float c, float s, float turn) {
        const Vec3 way{c * wide, y, s * wide};
        const Vec2 uv{turn, static_cast<float>(ring) / static_cast<float>(rings)};
        if (!capsule) return builder.Add(way / 2.0f, way, {}, uv);
        // At a radius of 0.5 the inset brings the height from end / 2 to y / 2, which is a whole
        // ball; a smaller one leaves the halves apart.
        return builder.Add({way.x / 2, end / 2, way.z / 2}, way, {0, end - y, 0}, uv);
      });
      if (!last.empty()) builder.Band(last, next);
      last = std::move(next);
    };
    if (ring * 2 <= rings) add(-1);
    // A capsule gets its middle ring twice, once for each half, and the band between the two is
    // its straight wall.
    if (ring * 2 > rings || (capsule && ring * 2 == rings)) add(1);
  }
  return builder.Take();
}

Geometry Flat(Vec3 right, Vec3 up, Vec3 normal) {
  Builder builder;
  uint32_t corners[4];
  for (const int i : {0, 1, 2, 3}) {
    const Vec2 uv{i == 1 || i == 2 ? 1.0f : 0.0f, i >= 2 ? 1.0f : 0.0f};
    corners[i] = builder.Add(right * (uv.x - 0.5f) + up * (uv.y - 0.5f), normal, {}, uv);
  }
  builder.Quad(corners[0], corners[1], corners[2], corners[3]);
  return builder.Take();
}

}  // namespace

// Counts the bounds reached, from 0 to 4: 50 pixels reach 9, 18 and 40, which gives 3.
int DetailFor(float pixels) { return (pixels >= 9) + (pixels >= 18) + (pixels >= 40) + (pixels >= 120); }

Geometry MakeGeometry(ShapeKind shape, int detail) {
  constexpr int kSides[kShapeDetails] = {6, 8, 12, 20, 40};
  // The detail serves as an index just as it comes, so it must lie from 0 to 4.
  const int sides = kSides[detail];
  switch (shape) {
    case ShapeKind::Ball:
      return Ball(sides, false);
    case ShapeKind::Capsule:
      return Ball(sides, true);
    case ShapeKind::Cylinder:
      return Cylinder(sides, detail > 0);
    case ShapeKind::Cone:
      return Cone(sides, detail > 0);
    case ShapeKind::Plane:
      return Flat(Vec3::Right(), Vec3::Forward(), Vec3::Up());
    case ShapeKind::Quad:
      return Flat(Vec3::Right(), Vec3::Up(), -Vec3::Forward());
    default:
      return Box(detail > 0);
  }
}

Geometry MakeGeometry(const Mesh& mesh) {
  Mesh smooth;
  if (mesh.normals.size() != mesh.vertices.size()) {
    smooth = mesh;
    smooth.ComputeNormals();
  }
  const auto& normals = smooth.normals.empty() ? mesh.normals : smooth.normals;
  Geometry geometry;
  for (size_t i = 0; i < mesh.vertices.size(); ++i)
    geometry.vertices.push_back(
        {mesh.vertices[i], normals[i], {}, i < mesh.uvs.size() ? mesh.uvs[i] : Vec2()});
  for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
    // A negative corner turns into a huge number, so one comparison catches it as well. Such
    // triangles are left out whole.
    const auto whole = [&](int corner) { return size_t(corner) < mesh.vertices.size(); };
    if (!whole(mesh.triangles[i]) || !whole(mesh.triangles[i + 1]) || !whole(mesh.triangles[i + 2])) continue;
    for (size_t k = i; k < i + 3; ++k) geometry.indices.push_back(uint32_t(mesh.triangles[k]));
  }
  return geometry;
}

}  // namespace engine
