/*
 * Turns each canvas that is seen and sorted for itself into a picture made anew. PaintAll makes a
 * painter for each such canvas. Paint then fills in where the picture belongs, Measure finds how
 * many pixels a unit takes, and Visit goes down the objects, handing position, clip and alpha on
 * to the children while Draw lets the graphics draw. Measure has to come before Visit, because
 * Draw and CutHole read the scale it leaves. A canvas that isn't sorted for itself gets no picture
 * of its own here: the walk of the canvas above it takes it along.
 */
#include "engine/interface/CanvasPainter.h"

#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "engine/interface/Mask.h"
#include "engine/interface/WidgetGroup.h"
#include "engine/picture/CanvasPicture.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

// The clip before any mask has narrowed it. It is finite, so that Intersect can add and subtract
// its edges.
constexpr Rect kEverywhere{-1e9f, -1e9f, 2e9f, 2e9f};

// Rectangles that don't meet give a size of 0, never a negative one: from 0 to 10 and from 20 to
// 30 the left edge becomes 20, the right one 10, and the width 0.
Rect Intersect(const Rect& a, const Rect& b) {
  const Vec2 from{std::max(a.x, b.x), std::max(a.y, b.y)};
  const Vec2 to{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
  return {from.x, from.y, std::max(0.0f, to.x - from.x), std::max(0.0f, to.y - from.y)};
}

// Around a rectangle that may be turned.
Rect BoundsOf(const Affine& toCanvas, const Rect& rect) {
  const Vec2 middle = toCanvas.Point(rect.Center()).XY();
  const Vec3 right = toCanvas.right * (rect.width / 2), up = toCanvas.up * (rect.height / 2);
  // Adds up how far both half sides reach along each axis. A square of 100 turned by 45 degrees
  // has half sides that reach 35.4 each, so its bounds are about 141 wide.
  const Vec2 half{std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)};
  return {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
}

// So that something that grows isn't drawn anew for each size on its way.
float Step(float scale) { return scale > 0 ? std::exp2(std::round(std::log2(scale) * 2) / 2) : 1; }

}  // namespace

void CanvasPainter::PaintAll() {
  for (Canvas* canvas : Canvas::All()) {
    const bool isSeen = canvas->IsAlive() && canvas->IsActiveAndEnabled() && canvas->IsSortedAlone();
    // A canvas that is no longer seen keeps its picture and only hides it.
    if (canvas->m_picture) canvas->m_picture->visible = isSeen;
    if (isSeen) CanvasPainter(*canvas).Paint();
  }
}

void CanvasPainter::Paint() {
  if (!m_canvas.m_picture) m_canvas.m_picture = std::make_unique<CanvasPicture>();
  CanvasPicture& picture = *m_canvas.m_picture;
  const Canvas& outermost = m_canvas.Outermost();
  picture.place = outermost.m_place == CanvasPlace::Screen || !outermost.m_camera
                      ? CanvasPicture::Place::Screen
                      : CanvasPicture::Place::Camera;
  // Has to follow the choice above, which would take a canvas in the world without a camera for
  // one on the screen.
  if (outermost.m_place == CanvasPlace::World) picture.place = CanvasPicture::Place::World;
  picture.camera = outermost.m_camera;
  picture.layer = m_canvas.Owner().Layer();
  picture.sortingLayer = m_canvas.m_layerNumber;
  picture.sortingOrder = m_canvas.m_sortingOrder;
  picture.toSpace = m_canvas.GetTransform().ToWorld();
  picture.Clear();

  m_painter.m_picture = &picture;
  Measure(outermost);
  float alpha = 1;
  // Starts at the parent, since Visit counts a group on the canvas's own object itself. For a
  // canvas below another one, this brings in the groups that its own walk never passes.
  for (const Transform* at = m_canvas.GetTransform().Parent(); at; at = at->Parent())
    if (const WidgetGroup* group = EnabledOn<WidgetGroup>(at->Owner())) alpha *= group->Alpha();
  // The clip starts anew here, so masks above a canvas that is sorted for itself don't narrow it.
  Visit(m_canvas.GetTransform(), {{}, kEverywhere, alpha});
  picture.MarkChanged();
}

// How the canvas's units lie to the pixels of the screen.
void CanvasPainter::Measure(const Canvas& outermost) {
  const UIRect& rect = m_canvas.GetRect();
  const bool isInWorld = outermost.m_place == CanvasPlace::World;
  const float way = isInWorld ? 1 : 1000;  // long, to be exact
  // Measures with two points on the screen. The long way makes the rounding error of their
  // difference a thousand times smaller once it is divided.
  const Vec2 zero = Canvas::LocalToScreen(rect, {}),
             unit = (Canvas::LocalToScreen(rect, {way, way}) - zero) / way;
  m_isOnPixels = !isInWorld && unit.x > 0 && std::abs(unit.x - unit.y) < 1e-4f;
  // In the world, things come closer all the time.
  const float scale = Clamp(std::max(std::abs(unit.x), std::abs(unit.y)), 0.01f, 200);
  m_painter.m_canvasScale = isInWorld ? Step(scale) : scale;
  // Where the screen's zero lies in units of the canvas: with the canvas's origin at pixel (960,
  // 540) and a scale of 2, at (-480, -270). It takes the exact scale, not the stepped one.
  m_painter.m_canvasCorner = -zero / scale;
}

// Takes its state by value, so what one object changes reaches those below it but not its
// siblings. An object's graphics are drawn before its children, which thus come later in the
// picture.
void CanvasPainter::Visit(Transform& node, Above above) {
  SceneObject& object = node.Owner();
  if (!object.IsActive()) return;
  // The canvas's own transform is left out, because the picture carries it in toSpace.
  if (&node != &m_canvas.GetTransform()) {
    const Canvas* own = object.Get<Canvas>();
    // A canvas that is switched off hides all below it. One that overrides the sorting gets its
    // own turn in PaintAll and would otherwise be drawn twice.
    if (own && (!own->IsEnabled() || own->OverridesSorting())) return;
    above.toCanvas =
        above.toCanvas * Affine::Of(node.LocalPosition(), node.LocalRotation(), node.LocalScale());
  }
  if (const WidgetGroup* group = EnabledOn<WidgetGroup>(object)) above.alpha *= group->Alpha();
  const UIRect* rect = node.As<UIRect>();
  const Control* control = object.Get<Control>();
  if (rect && control && control->DrawnScale() != 1) {
    // Scales around the middle instead of the pivot: with a middle at 100 and a scale of 0.9, the
    // shift is 10, and 10 + 0.9 * 100 is 100 again.
    const Vec3 middle = rect->LocalRect().Center();
    above.toCanvas = above.toCanvas * Affine::Of(middle * (1 - control->DrawnScale()), Quat(),
                                                 Vec3::One() * control->DrawnScale());
  }
  if (rect) {
    for (Component* component : object.Components())
      if (Graphic* graphic = component->As<Graphic>(); graphic && graphic->IsEnabled()) Draw(*graphic, above);
    // Comes after the object's own graphics, so the narrower clip holds only for what lies below
    // the object. A hole goes into the painter instead of the state handed down, and isn't taken
    // back when the walk leaves the object.
    if (const Mask* mask = EnabledOn<Mask>(object)) {
      if (mask->GetKind() == Mask::Kind::Hole)
        CutHole(*mask, above);
      else
        above.clip = Intersect(above.clip, BoundsOf(above.toCanvas, rect->LocalRect()));
    }
  }
  for (Transform* child : node.Children()) Visit(*child, above);
}

void CanvasPainter::Draw(Graphic& graphic, const Above& above) {
  const Affine& to = above.toCanvas;
  m_painter.m_toCanvas = to;
  m_painter.m_clip = above.clip;
  m_painter.m_tint = graphic.Tint() * Color{1, 1, 1, above.alpha};
  if (m_painter.m_tint.a * graphic.Alpha() <= 0) return;
  m_painter.m_material = graphic.GetMaterial();
  // Straight means that the sides still run along the axes; mirrored or stretched still counts.
  m_painter.m_isStraight = to.right.y == 0 && to.right.z == 0 && to.up.x == 0 && to.up.z == 0;
  const float scale = std::max(to.right.Length(), to.up.Length());
  if (scale <= 0) return;  // letters would lie nowhere, in no colour
  // What keeps its size is drawn for exactly this size.
  const bool isSteady = scale == std::exchange(graphic.m_drawnScale, scale);
  // While the size changes, it is rounded to half powers of two: 1.3 becomes 1.41, and so does
  // 1.5. The first drawing at an unchanged size is exact again.
  m_painter.m_pixelsPerUnit = m_painter.m_canvasScale * (isSteady ? scale : Step(scale));
  m_painter.m_isOnPixels =
      m_isOnPixels && isSteady && m_painter.m_isStraight && to.right.x > 0 && to.right.x == to.up.y;
  graphic.Draw(m_painter);
}

void CanvasPainter::CutHole(const Mask& mask, const Above& above) {
  const UIRect& rect = static_cast<const UIRect&>(mask.GetTransform());
  Painter::Hole hole{BoundsOf(above.toCanvas, rect.LocalRect()), nullptr, {}};
  const Image* image = mask.Owner().Get<Image>();
  // Without a sprite the hole is the plain bounds. The image may be switched off and still give
  // the hole its shape.
  if (image && image->GetSprite()) {
    const Sprite::Piece piece =
        image->GetSprite()->Surroundings(m_painter.m_canvasScale * above.toCanvas.up.Length());
    hole.rest = piece.texture;
    hole.uv = piece.uv;
  }
  m_painter.m_holes.push_back(hole);
}

}  // namespace engine
