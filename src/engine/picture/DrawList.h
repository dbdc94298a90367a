// What one camera sees in one frame, ready for the graphics side. Renderers add themselves.
#pragma once

#include <memory>
#include <vector>

#include "engine/picture/CanvasPicture.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/picture/View.h"

namespace engine {

class GpuStore;
class Renderer;

// One shape, as the shaders read it.
struct ShapeInstance {
  Vec3 right;
  float rounding;
  Vec3 up;
  float eaten;  // share of the surface that is left out
  Vec3 forward;
  float shaded;  // 1: shadows fall on it
  Vec3 origin;
  float unused = 0;
  Color color, glow;
};

// How flat triangles get their colour.
enum class FlatLook { Plain, Picture, Alpha, Distance, Soft, Spark, Ring };

class DrawList {
 public:
  struct Shape {
    ShapeInstance instance;
    Vec3 center;
    float radius;
    float distance;
    uint64_t kind;  // equal ones can be drawn together
    int depthMesh;  // a coarser mesh, which does for the maps of light
    bool seen, casts;
  };
  // What a kind is made of.
  struct Kind {
    explicit Kind(uint64_t kind)
        : mesh(int(kind >> 40)),
          paint(kind >> 25 & 0x7fff),
          texture(unsigned(kind >> 2 & 0x7fffff)),
          eaten(kind & 2),
          mirrored(kind & 1) {}
    static uint64_t Of(int mesh, size_t paint, unsigned texture, bool eaten, bool mirrored) {
      return uint64_t(mesh) << 40 | uint64_t(paint & 0x7fff) << 25 | uint64_t(texture & 0x7fffff) << 2 |
             uint64_t(eaten) << 1 | uint64_t(mirrored);
    }
    int mesh;
    size_t paint;
    unsigned texture;
    bool eaten, mirrored;
  };
  // A material with a shader of its own, and what a renderer lays over it. The first is none of either.
  struct Paint {
    const Material* material = nullptr;
    const MaterialProperties* own = nullptr;
  };

  struct Flat {
    FlatLook look;
    bool adds;  // brightens what is behind instead of covering it
    unsigned texture;
    bool multiplied;  // the texture's colours are multiplied with its alpha, as cameras leave them
    size_t paint;
    uint32_t first, count;  // indices
  };
  // Half-transparent things, in the order in which they are drawn.
  struct Blended {
    int layer, order, queue;
    float distance;
    enum { kShape, kFlat, kCanvas } kind;
    size_t index;
    uint64_t coatKind = 0;  // coats on solid shapes hide nothing of each other: they are sorted by this
  };

  void Collect(const View& view, int layers, const Camera* camera, GpuStore& store);

  const View& Eye() const { return m_view; }

  // For renderers.
  struct RibbonPoint {
    Vec3 position;
    float width;
    Color color;
  };
  void AddShape(const Renderer& renderer, ShapeKind shape, const std::shared_ptr<Mesh>& mesh,
                const Affine& place, float rounding, Color color, Color glow,
                const std::shared_ptr<Texture>& texture);
  void AddRibbon(const Renderer& renderer, const std::vector<RibbonPoint>& points, bool loop = false,
                 bool lying = false);
  // Flat pictures, turned towards the eye or lying on the ground. They share one place in the order of
  // half-transparent things.
  struct Sprite {
    Vec3 position;
    Vec3 along;  // lengthens it this way
    float size, turn;
    Color color;
  };
  void AddSprites(const Renderer& renderer, FlatLook look, bool lying, const std::vector<Sprite>& sprites);

  std::vector<Shape> shapes;       // solid ones
  std::vector<Shape> clearShapes;  // half-transparent ones
  std::vector<Paint> paints;
  std::vector<Flat> flats;
  std::vector<CanvasVertex> vertices;
  std::vector<uint32_t> indices;
  std::vector<Blended> blended;

 private:
  void Quad(const CanvasVertex& a, const CanvasVertex& b, const CanvasVertex& c, const CanvasVertex& d);
  void EndFlat(const Renderer& renderer, FlatLook look, uint32_t firstIndex, uint32_t firstVertex);
  float DistanceTo(Vec3 point) const;
  Sprite Raised(Sprite sprite) const;
  float PixelsPerUnit(float distance) const;
  size_t PaintOf(const Renderer& renderer, size_t slot);

  View m_view;
  Vec3 m_forward;
  GpuStore* m_store = nullptr;
};

}  // namespace engine
