/*
 * Paints a picture of an object and its children on the processor. Their shapes become triangles
 * seen from a fixed angle, which are scaled to fill the square and painted with a depth for each
 * sample, at twice the size both ways. This happens in strips of rows that are averaged into
 * pixels, and an ink line around the figure comes last. Opaque shapes have to go before clear
 * ones, since a clear colour is mixed with what is there already.
 */
#include "engine/picture/Portrait.h"

#include "engine/picture/Geometry.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

// A shape as the portrait's eye sees it: x to the right, y upwards, z away.
struct SeenShape {
  Geometry geometry;
  Color color, glow;
};

SeenShape See(const ShapeRenderer& shape, bool isSecond) {
  const int detail = shape.size.Length() > 0.6f ? 3 : 2;
  const bool hasMesh = shape.shape == ShapeKind::Mesh && shape.mesh;
  SeenShape seen{hasMesh ? MakeGeometry(*shape.mesh) : MakeGeometry(shape.shape, detail),
                 shape.color * shape.SharedMaterial()->GetColor("_Color"), shape.glow};
  const Affine eye = Affine::Of({}, Quat::Euler(-26, 0, 0) * Quat::Euler(0, 208, 0), Vec3::One());
  const Affine place = eye * shape.Place(isSecond);
  // The lower limit keeps a shape that is flat along an axis from dividing by zero.
  const auto length = [](Vec3 axis) { return std::max(axis.Length(), 1e-5f); };
  const Vec3 size{length(place.right), length(place.up), length(place.forward)};
  const Vec3 perUnit{1 / size.x, 1 / size.y, 1 / size.z};
  // At most half the shortest side, so that the rounded edges of opposite sides can't pass each
  // other; cones get less.
  const float radius = std::min(
      shape.rounding, std::min({size.x, size.y, size.z}) * (shape.shape == ShapeKind::Cone ? 0.15f : 0.5f));
  for (ShapeVertex& vertex : seen.geometry.vertices) {
    // The inset is in the shape's own units, which the transform stretches afterwards. Dividing by
    // the axis lengths keeps corners round: on an axis of length 2, a radius of 0.1 moves the
    // vertex by 0.05, which becomes 0.1 again.
    vertex.place = place.Point(vertex.place - vertex.inset * perUnit * radius);
    // Normals of a stretched shape need the scale divided out, not multiplied in. The transform
    // multiplies by it once, so two divisions leave one.
    vertex.normal = place.Vector(vertex.normal * perUnit * perUnit).Normalized();
  }
  return seen;
}

void SeeAll(const SceneObject& object, std::vector<SeenShape>& shapes) {
  for (const ShapeRenderer* shape : object.GetAll<ShapeRenderer>())
    for (const bool isSecond : {false, true})
      if (shape->IsEnabled() && (!isSecond || shape->paired)) shapes.push_back(See(*shape, isSecond));
  // An inactive child leaves out its whole branch. The model itself isn't asked, so it can be
  // painted while it is inactive.
  for (const Transform* child : object.GetTransform().Children())
    if (child->Owner().IsActiveSelf()) SeeAll(child->Owner(), shapes);
}

// From then on x and y count pixels from the upper left corner.
void FitInto(std::vector<SeenShape>& shapes, float side, float margin) {
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (const SeenShape& shape : shapes)
    for (const ShapeVertex& vertex : shape.geometry.vertices) {
      low = {std::min(low.x, vertex.place.x), std::min(low.y, vertex.place.y)};
      high = {std::max(high.x, vertex.place.x), std::max(high.y, vertex.place.y)};
    }
  // The longer side decides: a figure 2 wide and 3 high on a side of 256 with a margin of 8 gets
  // 240 / 3 = 80 pixels a unit. Depth keeps its old scale, as it is only compared.
  const float scale = (side - 2 * margin) / std::max({high.x - low.x, high.y - low.y, 1e-5f});
  const Vec2 middle = (low + high) / 2;
  for (SeenShape& shape : shapes)
    for (ShapeVertex& vertex : shape.geometry.vertices) {
      vertex.place.x = side / 2 + (vertex.place.x - middle.x) * scale;
      // The minus turns y downwards, as rows are counted.
      vertex.place.y = side / 2 - (vertex.place.y - middle.y) * scale;
    }
}

// Shadows lean towards plum, as those of the world do.
Color LitInPortrait(const SeenShape& shape, Vec3 normal) {
  static const Vec3 sun = Vec3{-0.45f, 0.7f, -0.55f}.Normalized();
  // Halfway between the sun and the way back to the eye, so surfaces facing it show the highlight.
  static const Vec3 mirror = (sun - Vec3::Forward()).Normalized();
  // Facing the sun gives 1.2, cut to 1; edge-on gives 0.58; only surfaces turned almost fully away
  // reach 0.
  const float light = Clamp01(Dot(normal, sun) * 0.62f + 0.58f);
  const float shine = 0.25f * std::pow(Clamp01(Dot(normal, mirror)), 40.0f);
  const Color lit = shape.color * Lerp(Color{0.66f, 0.58f, 0.74f, 1}, Color{1.03f, 1.02f, 1, 1}, light);
  return {lit.r + shape.glow.r + shine, lit.g + shape.glow.g + shine, lit.b + shape.glow.b + shine, lit.a};
}

// Some rows of the portrait at a time: the memory for a whole one takes longer to get than to paint. Its
// colours are multiplied by their alpha.
class PortraitSheet {
 public:
  PortraitSheet(int side, int rows) : m_side(side), m_rows(rows) {}

  void Begin(int top) {
    m_top = top;
    m_colors.assign(static_cast<size_t>(m_side * m_rows), Color{0, 0, 0, 0});
    m_depths.assign(m_colors.size(), 1e30f);
  }

  void Paint(const SeenShape& shape) {
    const auto& [vertices, indices] = shape.geometry;
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
      PaintTriangle(shape, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
  }

  // Of four samples.
  Color Pixel(int x, int y) const {
    const auto row = [&](int at) {
      // Averaging is right because the colours are multiplied by alpha: empty samples lower the
      // alpha without darkening the colour once it is divided out.
      return Lerp(m_colors[Index(2 * x, at)], m_colors[Index(2 * x + 1, at)], 0.5f);
    };
    return Lerp(row(2 * y), row(2 * y + 1), 0.5f);
  }
  // The share of these that the figure covers.
  float Covered(int x, int y) const {
    int covered = 0;
    for (const int row : {2 * y, 2 * y + 1})
      for (const int column : {2 * x, 2 * x + 1}) covered += m_colors[Index(column, row)].a > 0;
    return static_cast<float>(covered) / 4;
  }

 private:
  size_t Index(int x, int y) const { return static_cast<size_t>((y - m_top) * m_side + x); }

  void PaintTriangle(const SeenShape& shape, const ShapeVertex& a, const ShapeVertex& b,
                     const ShapeVertex& c) {
    const auto area = [](Vec3 from, Vec3 to, Vec3 point) {
      return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
    };
    const float whole = area(a.place, b.place, c.place);
    // With y downwards, a triangle that runs clockwise on the picture has a positive area. The
    // negated test also drops areas that are not a number.
    if (!(whole > 0)) return;  // seen from behind
    const auto [left, right] = std::minmax({a.place.x, b.place.x, c.place.x});
    const auto [top, bottom] = std::minmax({a.place.y, b.place.y, c.place.y});
    // Only rows of the current strip are painted; a triangle that crosses into the next one is
    // continued when that strip's turn comes.
    const int last = std::min(m_top + m_rows - 1, static_cast<int>(bottom));
    for (int y = std::max(m_top, static_cast<int>(top)); y <= last; ++y)
      for (int x = std::max(0, static_cast<int>(left)); x <= std::min(m_side - 1, static_cast<int>(right));
           ++x) {
        const Vec3 point{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f, 0};
        // Each weight is the share of the triangle opposite its corner, and the three add up to 1.
        const float u = area(b.place, c.place, point) / whole, v = area(c.place, a.place, point) / whole;
        const float w = 1 - u - v, depth = a.place.z * u + b.place.z * v + c.place.z * w;
        // As the remainder, w carries the rounding of the other two; the small allowance keeps
        // gaps from opening along shared edges.
        if (u < 0 || v < 0 || w < -1e-5f || depth >= m_depths[Index(x, y)]) continue;
        const Color lit = LitInPortrait(shape, (a.normal * u + b.normal * v + c.normal * w).Normalized());
        // Half-clear paint on an empty sample gives half the colour and alpha 0.5, which is the
        // multiplied form.
        m_colors[Index(x, y)] = Lerp(m_colors[Index(x, y)], lit.WithAlpha(1), lit.a);
        // Clear surfaces leave their depth too, so whatever is painted later behind them is
        // skipped.
        m_depths[Index(x, y)] = depth;
      }
  }

  int m_side, m_rows, m_top = 0;
  std::vector<Color> m_colors;
  std::vector<float> m_depths;
};

struct FigurePixel {
  Color color;
  float covered;
};

// How much of the line around the figure covers a pixel. The line is as wide everywhere, whatever share of
// the pixels at its edge the figure covers.
float OutlineCover(const std::vector<FigurePixel>& figure, int side, int x, int y, float width) {
  // A pixel's cover adds at most 1 to the width, so none farther away can count.
  const int reach = static_cast<int>(width) + 1;
  float cover = 0;
  for (int row = std::max(0, y - reach); row <= std::min(side - 1, y + reach); ++row)
    for (int column = std::max(0, x - reach); column <= std::min(side - 1, x + reach); ++column) {
      const auto& [color, covered] = figure[static_cast<size_t>(row * side + column)];
      if (covered <= 0) continue;
      const float distance = Vec2{static_cast<float>(column - x), static_cast<float>(row - y)}.Length();
      // An opaque shape over half the samples has 0.5 / 0.5 = 1 and gets the full line, while
      // glass of alpha 0.3 comes to 0.09 once squared.
      const float opacity = color.a / covered;  // glass stays clear
      // For a width of 4, a half-covered pixel at distance 4 gives 4 + 0.5 - 4 = 0.5, so the
      // line's outer edge is as smooth as the figure's.
      cover = std::max(cover, Clamp01(width + covered - distance) * opacity * opacity);
    }
  return cover;
}

}  // namespace

Bitmap PaintPortrait(const SceneObject& model, int pixels) {
  constexpr Color kInk{0.27f, 0.21f, 0.35f, 1};
  const int side = std::max(pixels, 4);
  // A side of 120 gets a line of 2 pixels; from 240 on it stays at 4.
  const float line = std::min(static_cast<float>(side) / 60, 4.0f);
  std::vector<SeenShape> shapes;
  SeeAll(model, shapes);
  // Measured in samples, two to a pixel. The margin leaves room for the line and one pixel more.
  FitInto(shapes, 2 * static_cast<float>(side), 2 * (line + 1));
  // Stable, so that clear shapes keep the order in which they were found.
  std::ranges::stable_partition(shapes, [](const SeenShape& shape) { return shape.color.a >= 1; });
  constexpr int kRows = 32;
  PortraitSheet sheet(2 * side, 2 * kRows);
  std::vector<FigurePixel> figure;
  figure.reserve(static_cast<size_t>(side * side));
  for (int top = 0; top < side; top += kRows) {
    sheet.Begin(2 * top);
    for (const SeenShape& shape : shapes) sheet.Paint(shape);
    for (int y = top; y < std::min(top + kRows, side); ++y)
      for (int x = 0; x < side; ++x) figure.push_back({sheet.Pixel(x, y), sheet.Covered(x, y)});
  }
  Bitmap image(side, side);
  for (size_t i = 0; i < figure.size(); ++i) {
    const Color own = figure[i].color;
    const int at = static_cast<int>(i);
    // The ink lies behind the figure and fills only what its alpha leaves open, so full pixels
    // skip the costly search.
    const float ink = own.a < 1 ? OutlineCover(figure, side, at % side, at / side, line) * (1 - own.a) : 0;
    // The image takes colours that aren't multiplied by alpha, so it is divided out below; the
    // tiny minimum avoids a division by zero on empty pixels.
    const float alpha = std::max(own.a + ink, 1e-6f);
    image.Set(i, {(own.r + kInk.r * ink) / alpha, (own.g + kInk.g * ink) / alpha,
                  (own.b + kInk.b * ink) / alpha, alpha});
  }
  return image;
}

}  // namespace engine
