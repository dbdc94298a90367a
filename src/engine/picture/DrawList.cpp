/*
 * Gathers what one view draws: solid shapes, and a sorted list of everything blended. Collect
 * stores the view and the store, empties the lists and hands itself to each active renderer on a
 * seen layer; AddShape, AddRibbon and AddSprites rely on that state. Blended entries hold an index
 * into clearShapes, flats or the canvases, so sorting moves only the entries. Ribbons and sprites
 * write into shared vertices and indices, and EndFlat makes one flat of what was added.
 */
#include "engine/picture/DrawList.h"

#include "engine/picture/Geometry.h"
#include "engine/picture/GpuStore.h"
#include "engine/picture/QualitySettings.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// The same queue that clear materials get by default, so that canvases and clear shapes are sorted
// among each other by distance.
constexpr int kQueueOfCanvases = 3000;
constexpr float kBeforeAll = std::numeric_limits<float>::max();  // as a distance
constexpr float kSmallestCaster = 0.07f;  // the shadow of a smaller radius falls between the texels
constexpr float kShadowPixels = 12;       // to a unit: shadows are soft, and need little detail

// The radius of the shape's round outline.
float RoundRadius(ShapeKind shape, const Affine& place) {
  // The axes span the full size, hence the half. Height counts only for a ball; for other shapes,
  // stretching them upwards doesn't make the outline larger.
  const float high = shape == ShapeKind::Ball ? place.up.LengthSquared() : 0;
  return std::sqrt(std::max({place.right.LengthSquared(), high, place.forward.LengthSquared()})) / 2;
}

int DetailOf(ShapeKind shape, float radius, float rounding, float pixelsPerUnit) {
  if (shape == ShapeKind::Plane || shape == ShapeKind::Quad) return 0;
  // A box has two details: 1 once its rounding covers a pixel, else 0. A rounding of 0.05 at 30
  // pixels to a unit covers 1.5 pixels and gives 1.
  if (shape == ShapeKind::Box) return std::min(rounding, radius) * pixelsPerUnit >= 1;
  return DetailFor(radius * pixelsPerUnit);
}

bool IsSame(const MaterialProperties* a, const MaterialProperties* b) {
  // Equal contents count as the same even in different objects; null equals only null.
  return a == b || (a && b && a->Entries() == b->Entries());
}

// A material and what the renderer lays over it.
struct Look {
  explicit Look(const Renderer& renderer, size_t slot) {
    const Material& material = *renderer.SharedMaterials()[slot];
    // The material must be read first: the renderer's entries then overwrite it, and what they
    // don't name keeps the material's value.
    Read(material);
    Read(renderer.Properties(slot));
    flat = material.shader == "Flat";
    adds = material.shader == "Glow";
    queue = material.queue;
  }
  void Read(const MaterialProperties& properties) {
    for (const auto& entry : properties.Entries()) {
      const Vec4& v = entry.value;
      if (entry.name == MaterialProperties::kColor) color = {v.x, v.y, v.z, v.w};
      if (entry.name == MaterialProperties::kGlow) glow = {v.x, v.y, v.z, v.w};
      if (entry.name == MaterialProperties::kTexture) texture = entry.texture;
      if (entry.name == MaterialProperties::kEaten) eaten = v.x;
    }
  }
  // A positive queue of the material wins, even over transparency.
  int QueueFor(bool clear) const { return queue > 0 ? queue : clear ? 3000 : 2000; }

  Color color, glow{0, 0, 0, 1};
  std::shared_ptr<Texture> texture;
  float eaten = 0;
  bool flat, adds;
  int queue;
};

}  // namespace

void DrawList::Collect(const View& view, int layers, const Camera* camera, GpuStore& store) {
  m_view = view;
  m_forward = view.rotation.Forward();
  m_store = &store;
  if (QualitySettings::Get().shaderDetail >= QualitySettings::kFullDetail)
    m_view.pixels *= 2;  // rounder shapes
  shapes.clear();
  clearShapes.clear();
  // Entry 0 stands for materials without a shader of their own, so real paints start at 1.
  paints.assign(1, {});
  flats.clear();
  vertices.clear();
  indices.clear();
  blended.clear();
  // Masking with 31 keeps the shift within an int. With layers at -1 every layer passes.
  const auto sees = [layers](int layer) { return layers >> (layer & 31) & 1; };

  for (const Renderer* renderer : Renderer::All())
    if (renderer->IsActiveAndEnabled() && sees(renderer->Owner().Layer())) renderer->AddTo(*this);

  const auto& canvases = CanvasPicture::All();
  for (size_t i = 0; i < canvases.size(); ++i) {
    const CanvasPicture& canvas = *canvases[i];
    // Canvases placed on the screen are left out here.
    const bool here = canvas.place == CanvasPicture::Place::Camera  ? canvas.camera == camera
                      : canvas.place == CanvasPicture::Place::World ? sees(canvas.layer)
                                                                    : false;
    if (here && canvas.visible && !canvas.batches.empty())
      blended.push_back({canvas.sortingLayer, canvas.sortingOrder, kQueueOfCanvases,
                         DistanceTo(canvas.toSpace.origin), Blended::kCanvas, i});
  }
  // Farther things come first, so that nearer ones blend over them, but only within the same
  // layer, order and queue. What is equal in everything keeps the order in which it was added.
  std::stable_sort(blended.begin(), blended.end(), [](const Blended& a, const Blended& b) {
    if (a.layer != b.layer) return a.layer < b.layer;
    if (a.order != b.order) return a.order < b.order;
    if (a.queue != b.queue) return a.queue < b.queue;
    if (a.distance != b.distance) return a.distance > b.distance;
    return a.coatKind < b.coatKind;
  });
}

// Measured along the view direction, not straight to the eye; negative behind it.
float DrawList::DistanceTo(Vec3 point) const { return Dot(point - m_view.eye, m_forward); }

float DrawList::PixelsPerUnit(float distance) const {
  // In perspective, size shrinks with distance. The lower limit keeps points at or behind the eye
  // from giving an infinite or negative result.
  return m_view.pixels / (m_view.reach * (m_view.orthographic ? 1 : std::max(distance, 0.01f)));
}

size_t DrawList::PaintOf(const Renderer& renderer, size_t slot) {
  const Material& material = *renderer.SharedMaterials()[slot];
  if (!material.HasOwnShader()) return 0;
  const MaterialProperties& own = renderer.Properties(slot);
  const MaterialProperties* over = own.Empty() ? nullptr : &own;
  // Runs from the newest paint down to 1 and never reaches entry 0. The paints keep pointers, so
  // materials and properties must stay alive as long as the list is used.
  for (size_t i = paints.size(); i-- > 1;)
    if (paints[i].material == &material && IsSame(paints[i].own, over)) return i;
  paints.push_back({&material, over});
  return paints.size() - 1;
}

void DrawList::AddShape(const Renderer& renderer, ShapeKind shape, const std::shared_ptr<Mesh>& mesh,
                        const Affine& place, float rounding, Color color, Color glow,
                        const std::shared_ptr<Texture>& texture) {
  Shape item;
  int number = 0;
  if (shape == ShapeKind::Mesh) {
    if (!mesh) return;
    number = item.depthMesh = m_store->MeshNumber(mesh);
    const Bounds& bounds = m_store->MeshOf(number).bounds;
    item.center = place.Point(bounds.center);
    // The sum of all three stretched extents is at least the distance to the farthest corner, so
    // the ball surely holds the mesh, at the price of being larger than needed.
    item.radius = bounds.extents.x * place.right.Length() + bounds.extents.y * place.up.Length() +
                  bounds.extents.z * place.forward.Length();
  } else {
    item.center = place.origin;
    // Half the diagonal: a box of size 1 along each axis gets about 0.87.
    item.radius =
        std::sqrt(place.right.LengthSquared() + place.up.LengthSquared() + place.forward.LengthSquared()) / 2;
    const float round = RoundRadius(shape, place);
    const int detail = DetailOf(shape, round, rounding, PixelsPerUnit(DistanceTo(item.center)));
    number = GpuStore::ShapeNumber(shape, detail);
    // The shadow's mesh is never finer than the visible one.
    item.depthMesh =
        GpuStore::ShapeNumber(shape, std::min(detail, DetailOf(shape, round, rounding, kShadowPixels)));
  }
  item.distance = DistanceTo(item.center);
  item.seen = m_view.Sees(item.center, item.radius);
  // A shape out of view may still throw its shadow into it, so only those without a shadow are
  // dropped.
  if (!item.seen && !renderer.castsShadows) return;

  // A negative product means that an odd number of axes is flipped, which reverses the winding of
  // the triangles.
  const bool mirrored = Dot(Cross(place.right, place.up), place.forward) < 0;
  const size_t slots = renderer.SharedMaterials().size();
  bool isSolid = false;
  for (size_t slot = 0; slot < slots; ++slot) {
    const Look look(renderer, slot);
    const bool coat = slot > 0;  // on top of the first
    // The renderer's colour and glow apply to the first material only; coats use their own.
    Color full = coat ? look.color : color * look.color;
    const Color light =
        coat ? look.glow : Color{glow.r + look.glow.r, glow.g + look.glow.g, glow.b + look.glow.b, 1};
    // The queue decides, not alpha alone: a first material with alpha 0.5 and queue 2450 is still
    // drawn as solid.
    const bool clear = coat || look.QueueFor(full.a < 1) > 2500;
    // The material's texture goes before the one passed in, which never reaches a coat.
    const unsigned name = m_store->TextureName(look.texture || coat ? look.texture : texture);
    item.kind = Kind::Of(number, PaintOf(renderer, slot), name, look.eaten > 0, mirrored);
    item.casts = renderer.castsShadows && !clear && item.radius >= kSmallestCaster;
    // One number carries two settings: -1 for flat, otherwise 1 or 0 for whether shadows fall on
    // it.
    const float shaded = look.flat ? -1.0f : renderer.receivesShadows ? 1.0f : 0.0f;
    item.instance = {place.right, rounding,     place.up, look.eaten, place.forward,
                     shaded,      place.origin, 0,        full,       light};
    if (!clear) {
      shapes.push_back(item);
      isSolid = true;
    } else if (item.seen) {
      // Coats on a solid shape come first within their queue. On a clear shape they must follow
      // it, so each slot counts as slightly nearer: at distance 10, slot 1 is sorted as 9.999.
      const float distance = isSolid ? kBeforeAll : item.distance - static_cast<float>(slot) * 1e-3f;
      // Coats share the distance kBeforeAll, so this key puts those of equal slot and kind next to
      // each other.
      const uint64_t coatKind = isSolid ? uint64_t(slot) << 60 ^ item.kind : 0;
      blended.push_back({renderer.sortingLayer, renderer.sortingOrder, look.QueueFor(true), distance,
                         Blended::kShape, clearShapes.size(), coatKind});
      clearShapes.push_back(item);
    }
  }
}

void DrawList::Quad(const CanvasVertex& a, const CanvasVertex& b, const CanvasVertex& c,
                    const CanvasVertex& d) {
  const uint32_t first = static_cast<uint32_t>(vertices.size());
  for (const CanvasVertex& vertex : {a, b, c, d}) vertices.push_back(vertex);
  for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) indices.push_back(first + corner);
}

void DrawList::EndFlat(const Renderer& renderer, FlatLook plain, uint32_t firstIndex, uint32_t firstVertex) {
  const uint32_t count = static_cast<uint32_t>(indices.size()) - firstIndex;
  // Without indices there may be no vertex at firstVertex, whose position is needed below.
  if (count == 0) return;
  const Look look(renderer, 0);
  if (look.color != Color())
    for (size_t i = firstVertex; i < vertices.size(); ++i)
      vertices[i].color = PackColor(UnpackColor(vertices[i].color) * look.color);
  // The whole flat is sorted by its first vertex, so its parts can't interleave with other blended
  // things.
  blended.push_back({renderer.sortingLayer, renderer.sortingOrder, look.QueueFor(true),
                     DistanceTo(vertices[firstVertex].position), Blended::kFlat, flats.size()});
  flats.push_back({look.texture ? FlatLook::Picture : plain, look.adds, m_store->TextureName(look.texture),
                   false, PaintOf(renderer, 0), firstIndex, count});
}

void DrawList::AddRibbon(const Renderer& renderer, const std::vector<RibbonPoint>& points, bool loop,
                         bool lying) {
  const size_t count = points.size();
  if (count < 2) return;
  const uint32_t firstIndex = static_cast<uint32_t>(indices.size()),
                 firstVertex = static_cast<uint32_t>(vertices.size());
  CanvasVertex low, high;
  bool begun = false;
  // Each call gives one cross-section of the ribbon and joins it to the one before; the first has
  // nothing to join.
  const auto add = [&](Vec3 middle, Vec3 side, float along, uint32_t color) {
    const CanvasVertex nextLow{middle - side, {along, 0}, color}, nextHigh{middle + side, {along, 1}, color};
    if (begun) Quad(low, high, nextHigh, nextLow);
    begun = true;
    low = nextLow;
    high = nextHigh;
  };
  // A loop visits its first point again to close: 4 points make 5 steps, with along at 0, 0.25,
  // 0.5, 0.75 and 1.
  const size_t steps = loop ? count + 1 : count;
  for (size_t i = 0; i < steps; ++i) {
    const RibbonPoint& point = points[i % count];
    const bool first = i == 0 && !loop, last = i + 1 == count && !loop;
    const Vec3 before = first ? point.position : points[(i + count - 1) % count].position;
    const Vec3 after = last ? point.position : points[(i + 1) % count].position;
    const Vec3 facing = lying ? Vec3::Up() : m_view.orthographic ? -m_forward : m_view.eye - point.position;
    // At inner points the direction runs from the previous point to the next, which spreads the
    // turn over both pieces.
    const Vec3 way = (after - before).Normalized(), ahead = after - point.position;
    // At a corner, up to a right angle, it is as wide as the pieces that meet there.
    const float bend = ahead == Vec3{} ? 1 : std::max(Dot(way, ahead.Normalized()), 0.7f);
    // Perpendicular to the ribbon and to the line of sight, so the ribbon shows its full width. At
    // a right angle between equal pieces bend is about 0.71, and width 1 gives a side of 0.71
    // instead of 0.5; the limit of 0.7 stops spikes at sharper corners.
    const Vec3 side = Cross(way, facing).Normalized() * (point.width / 2 / bend);
    const Vec3 out = way * (point.width / 2);
    const float along = static_cast<float>(i) / static_cast<float>(steps - 1);
    const uint32_t color = PackColor(point.color);
    // The ends are round.
    const auto cap = [&](float way) {
      // Points on a half circle: at -1 the ribbon has no width and lies half a width before its
      // start, at -0.7 it already has about 0.71 of its width.
      add(point.position + out * way, side * std::sqrt(1 - way * way), along, color);
    };
    if (first)
      for (const float way : {-1.0f, -0.92f, -0.7f, -0.35f}) cap(way);
    add(point.position, side, along, color);
    if (last)
      for (const float way : {0.35f, 0.7f, 0.92f, 1.0f}) cap(way);
  }
  EndFlat(renderer, FlatLook::Plain, firstIndex, firstVertex);
}

// Nearer to the eye by half its size, so that the ground doesn't cut what stands on it. It covers the same
// part of the picture.
DrawList::Sprite DrawList::Raised(Sprite sprite) const {
  if (m_view.orthographic) {
    sprite.position -= m_forward * (sprite.size / 2);
    return sprite;
  }
  // Position and size shrink by the same share towards the eye: size 1 at distance 10 gives 0.95,
  // so distance 9.5 and size 0.95. At most half the way is taken, so a large sprite near the eye
  // doesn't reach it.
  const float share = 1 - std::min(sprite.size / 2 / std::max(DistanceTo(sprite.position), 0.01f), 0.5f);
  return {Lerp(m_view.eye, sprite.position, share), sprite.along * share, sprite.size * share, sprite.turn,
          sprite.color};
}

void DrawList::AddSprites(const Renderer& renderer, FlatLook look, bool lying,
                          const std::vector<Sprite>& sprites) {
  const uint32_t firstIndex = static_cast<uint32_t>(indices.size()),
                 firstVertex = static_cast<uint32_t>(vertices.size());
  const Quat facing = lying ? Quat::Euler(90, 0, 0) : m_view.rotation;
  const Vec3 flatRight = facing.Right(), flatUp = facing.Up(), into = facing.Forward();
  for (const Sprite& given : sprites) {
    const Sprite sprite = lying ? given : Raised(given);
    Vec3 up = flatUp * std::cos(sprite.turn) + flatRight * std::sin(sprite.turn);
    const Vec3 way = ProjectOnPlane(sprite.along, into);
    const float stretch = way.Length();
    // Only the part of along within the sprite's plane stretches it. If that is long enough to
    // have a clear direction, it replaces the turn.
    if (stretch > 0.01f * sprite.size) up = way / stretch;
    const Vec3 right = Cross(up, into) * (sprite.size / 2);
    // The stretch adds to the size: size 1 with a stretch of 3 is 4 long and still 1 wide.
    up = up * ((sprite.size + stretch) / 2);
    const uint32_t color = PackColor(sprite.color);
    Quad({sprite.position - right - up, {0, 0}, color}, {sprite.position - right + up, {0, 1}, color},
         {sprite.position + right + up, {1, 1}, color}, {sprite.position + right - up, {1, 0}, color});
  }
  EndFlat(renderer, look, firstIndex, firstVertex);
}

}  // namespace engine
