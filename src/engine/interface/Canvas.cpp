/*
 * Fits canvases to the screen or to a camera's view, orders them, and finds the graphics under a
 * point. Canvases enter a shared list when they are made and leave it when they are destroyed. In
 * the layout phase the outermost ones are fitted before the layouts are flushed, and painting is
 * hooked in before drawing. For the pointer, FromTop gives the order of the canvases and HitTest
 * searches one of them with a ray, which depends on where its outermost canvas is placed.
 */
#include "engine/interface/Canvas.h"

#include "engine/interface/CanvasPainter.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Layouts.h"
#include "engine/interface/Mask.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/Camera.h"
#include "engine/picture/CanvasPicture.h"
#include "engine/picture/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_CLASS(Canvas);
REGISTER_CLASS(HitTester);

namespace {

std::vector<Canvas*> g_all;  // in order of creation
std::vector<std::string> g_layers;
AT_START(World::OnReset([] { g_layers.clear(); }));

Vec2 ScreenSize() {
  const Int2 size = Screen::Size();
  return {static_cast<float>(size.x), static_cast<float>(size.y)};
}

// The graphics below a canvas that a ray meets.
struct HitSearch {
  const Canvas& canvas;
  Vec2 screenPoint;
  Ray ray;
  std::vector<Graphic*>& hits;

  // Children lie above their parent, and later ones above earlier ones.
  void Visit(Transform& node, bool isTested) {
    SceneObject& object = node.Owner();
    if (!object.IsActive()) return;
    const Canvas* own = object.Get<Canvas>();
    if (own && own != &canvas) {
      // A canvas with a sorting of its own is listed by FromTop and searched on its own, so it is
      // left out here. Others are searched along with this one, but their own HitTester decides
      // whether they are tested.
      if (!own->IsEnabled() || own->OverridesSorting()) return;
      isTested = EnabledOn<HitTester>(object) != nullptr;
    }
    const WidgetGroup* group = EnabledOn<WidgetGroup>(object);
    if (group && !group->BlocksPointer()) return;
    const Mask* mask = EnabledOn<Mask>(object);
    if (mask && !mask->LetsPointerIn(screenPoint)) return;
    const auto& children = node.Children();
    // The last child comes first and the node itself after its children, so the hits are listed
    // from the top down. Children are visited even where nothing is tested, since a canvas among
    // them may have a HitTester.
    for (size_t i = children.size(); i-- > 0;) Visit(*children[i], isTested);
    const UIRect* rect = node.As<UIRect>();
    if (!isTested || !rect) return;
    for (Component* component : object.Components()) {
      Graphic* graphic = component->As<Graphic>();
      if (!graphic || !graphic->IsEnabled() || !graphic->IsHitTarget()) continue;
      Vec2 point;
      if (Canvas::RayToLocal(*rect, ray, point) && rect->LocalRect().Contains(point) && graphic->Holds(point))
        hits.push_back(graphic);
    }
  }
};

}  // namespace

Canvas::Canvas(CanvasPlace place) : m_place(place) { g_all.push_back(this); }
Canvas::~Canvas() { std::erase(g_all, this); }
const std::vector<Canvas*>& Canvas::All() { return g_all; }

Canvas* Canvas::AddTo(SceneObject& object) { return object.Get<Canvas>() ? nullptr : &object.Add<Canvas>(); }

Canvas* Canvas::Above(const Transform& node) {
  for (const Transform* at = &node; at; at = at->Parent())
    if (Canvas* canvas = EnabledOn<Canvas>(at->Owner())) return canvas;
  return nullptr;
}

// Counts disabled canvases too, whereas Above passes over them.
const Canvas& Canvas::Outermost() const {
  const Canvas* outermost = this;
  for (const Transform* at = GetTransform().Parent(); at; at = at->Parent())
    if (const Canvas* canvas = at->Owner().Get<Canvas>()) outermost = canvas;
  return *outermost;
}

void Canvas::OnCreate() { SetSortingLayer(m_sortingLayer); }
void Canvas::OnEnable() { Fit(); }

void Canvas::SetSortingLayer(std::string layer) {
  m_sortingLayer = std::move(layer);
  const auto known = std::find(g_layers.begin(), g_layers.end(), m_sortingLayer);
  // Worked out before push_back, which may make the iterator invalid. A new layer gets the old
  // length as its number, so layers rank in the order in which they were first named, later ones
  // above.
  m_layerNumber = static_cast<int>(known - g_layers.begin());
  if (known == g_layers.end()) g_layers.push_back(m_sortingLayer);
}

void Canvas::SetCamera(Camera* camera, float distance) {
  m_camera = camera;
  m_distance = distance;
  SetPlace(camera ? CanvasPlace::Camera : CanvasPlace::Screen);
}

void Canvas::SetPlace(CanvasPlace place) {
  m_place = place;
  Fit();
}

void Canvas::SetMatch(float match) {
  m_match = Clamp01(match);
  Fit();
}

// Blends the two ratios by their powers. If the screen is twice as wide as the reference and just
// as high, match 0 gives 2, match 1 gives 1, and 0.5 gives about 1.41.
float Canvas::Scale() const {
  const Vec2 ratio = ScreenSize() * Vec2{1 / m_referenceSize.x, 1 / m_referenceSize.y};
  return std::pow(ratio.x, 1 - m_match) * std::pow(ratio.y, m_match);
}

void Canvas::Fit() {
  // A canvas in the world keeps the place it was given, and an inner one is left to the layout of
  // its parents.
  if (m_place == CanvasPlace::World || &Outermost() != this) return;
  const Vec2 screen = ScreenSize(), size = screen / Scale();
  // Without a camera a unit of the world is a pixel, and the canvas lies around the middle of the
  // screen. RayAt counts on this.
  if (m_place != CanvasPlace::Camera || !m_camera) return Fit(size, Scale(), screen / 2, Quat());
  // In perspective nothing nearer than the near plane is seen, so the canvas is kept from lying
  // before it.
  const float distance = m_camera->orthographic ? m_distance : std::max(m_distance, m_camera->nearPlane);
  const auto at = [&](float x, float y) { return m_camera->ViewportToWorld({x, y, distance}); };
  // The scale makes the canvas as high as the view at that distance: a view 10 high and a size of
  // 500 give 0.02.
  Fit(size, Distance(at(0, 0), at(0, 1)) / size.y, at(0.5f, 0.5f), m_camera->GetTransform().Rotation());
}

// Nothing below has to be placed again when all is as it was.
void Canvas::Fit(Vec2 size, float scale, Vec3 position, Quat rotation) {
  UIRect& rect = GetRect();
  if (!(rect.SizeDelta() == size)) rect.SetSizeDelta(size);
  if (!(rect.LocalScale() == Vec3::One() * scale)) rect.SetLocalScale(Vec3::One() * scale);
  if (!(rect.Position() == position) || !(rect.Rotation() == rotation))
    rect.SetPositionAndRotation(position, rotation);
}

void Canvas::FitAll() {
  for (Canvas* canvas : g_all)
    if (canvas->IsActiveAndEnabled()) canvas->Fit();
}

Ray Canvas::RayAt(Vec2 screenPoint) const {
  const Canvas& outermost = Outermost();
  const Camera* camera = outermost.m_camera;
  if (outermost.m_place == CanvasPlace::World && !camera) camera = Camera::Main();
  if (outermost.m_place != CanvasPlace::Screen && camera) return camera->ScreenRay(screenPoint);
  // World and pixels are the same here, so the ray starts one unit before the canvas and goes
  // straight at it.
  return {{screenPoint.x, screenPoint.y, -1}, Vec3::Forward()};
}

bool Canvas::RayToLocal(const UIRect& rect, const Ray& ray, Vec2& local) {
  // What is folded flat would map a whole row of the screen onto its middle.
  if (rect.ToWorld().right == Vec3() || rect.ToWorld().up == Vec3()) return false;
  const Vec3 from = rect.InverseTransformPoint(ray.origin), way = rect.InverseTransformVector(ray.direction);
  const Vec3 scale = rect.WorldScale();
  if (way.z == 0 || scale.x == 0 || scale.y == 0) return false;  // what is folded flat lies nowhere
  // The rectangle lies in the plane z = 0 of its own space: from z = -1 with a way of 1, the ray
  // meets it at distance 1. A negative distance lies behind the start and gives false, though
  // local has been written.
  const float distance = -from.z / way.z;
  local = (from + way * distance).XY();
  return distance >= 0;
}

bool Canvas::ScreenToLocal(const UIRect& rect, Vec2 screenPoint, Vec2& local) {
  const Canvas* canvas = Above(rect);
  return canvas && RayToLocal(rect, canvas->RayAt(screenPoint), local);
}

Vec2 Canvas::LocalToScreen(const UIRect& rect, Vec2 local) {
  const Vec3 world = rect.TransformPoint(local);
  const Canvas* canvas = Above(rect);
  if (!canvas) return {};
  const Canvas& outermost = canvas->Outermost();
  const Camera* camera = outermost.m_camera;
  // The same choice of camera as in RayAt, so that the ways to the screen and back agree.
  if (outermost.m_place == CanvasPlace::World && !camera) camera = Camera::Main();
  return outermost.m_place != CanvasPlace::Screen && camera ? camera->WorldToScreen(world).XY() : world.XY();
}

bool Canvas::IsSortedAlone() const { return m_overridesSorting || &Outermost() == this; }

std::vector<Canvas*> Canvas::FromTop() {
  std::vector<Canvas*> found;
  for (Canvas* canvas : g_all)
    if (canvas->IsAlive() && canvas->IsActiveAndEnabled() && canvas->IsSortedAlone()) found.push_back(canvas);
  const auto isBelow = [](const Canvas* a, const Canvas* b) {
    // Negated, so that a place with a lower value in the enum comes out further on top.
    const auto place = [](const Canvas* canvas) { return -static_cast<int>(canvas->Outermost().m_place); };
    return std::tuple(place(a), a->m_layerNumber, a->m_sortingOrder) <
           std::tuple(place(b), b->m_layerNumber, b->m_sortingOrder);
  };
  // Equal canvases keep their order of creation here, and reversing then puts the later one on
  // top. Sorting directly from the top would leave the older one there.
  std::stable_sort(found.begin(), found.end(), isBelow);
  std::reverse(found.begin(), found.end());
  return found;
}

void Canvas::HitTest(Vec2 screenPoint, std::vector<Graphic*>& hits) {
  // The search starts at this canvas and wouldn't notice a group above it that lets the pointer
  // through.
  for (const Transform* at = GetTransform().Parent(); at; at = at->Parent())
    if (const WidgetGroup* group = EnabledOn<WidgetGroup>(at->Owner()); group && !group->BlocksPointer())
      return;
  // Hits are added and never cleared, so canvases asked in the order of FromTop give one list from
  // the top down.
  HitSearch search{*this, screenPoint, RayAt(screenPoint), hits};
  search.Visit(GetTransform(), EnabledOn<HitTester>(Owner()) != nullptr);
}

namespace {
AT_START(World::AddPhase(World::Phase::Layout, [] {
  Canvas::FitAll();
  Layouts::Flush();
}));
const bool g_painting = CanvasPicture::BeforeDrawing(&CanvasPainter::PaintAll);
}  // namespace

}  // namespace engine
