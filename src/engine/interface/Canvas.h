// Shows the interface below its object, and decides what lies above what.
#pragma once

#include "engine/interface/UIRect.h"

namespace engine {

class Camera;
class CanvasPicture;
class Graphic;

// Whose hands a canvas is in: the screen's, a camera's, or those of whoever places it in the world.
enum class CanvasPlace { Screen, Camera, World };
ENUM_NAMES(CanvasPlace, Screen, Camera, World)

// A canvas below another one is part of it, unless it overrides the sorting.
class Canvas : public Component {
 public:
  explicit Canvas(CanvasPlace place = CanvasPlace::Screen);
  ~Canvas() override;

  // None when the object has a canvas already.
  static Canvas* AddTo(SceneObject& object);

  // Higher layers lie above lower ones, and in a layer higher orders above lower ones. A layer that is named
  // for the first time lies above all named before.
  const std::string& SortingLayer() const { return m_sortingLayer; }
  void SetSortingLayer(std::string layer);
  int SortingOrder() const { return m_sortingOrder; }
  void SetSortingOrder(int order) { m_sortingOrder = order; }
  bool OverridesSorting() const { return m_overridesSorting; }
  void SetOverridesSorting(bool overrides) { m_overridesSorting = overrides; }

  // With a camera the canvas fills what the camera sees, at the given distance from it; positions in the
  // world, rays and projections agree with that.
  void SetCamera(Camera* camera, float distance = 0);
  CanvasPlace Place() const { return m_place; }
  void SetPlace(CanvasPlace place);

  // A canvas that fills the screen counts in units: as many as the reference size has, in width (match 0), in
  // height (match 1) or between the two.
  float Match() const { return m_match; }
  void SetMatch(float match);
  // Pixels of the screen for one unit.
  float Scale() const;

  UIRect& GetRect() const { return static_cast<UIRect&>(GetTransform()); }
  // The nearest enabled one on or above an object.
  static Canvas* Above(const Transform& node);

  // Where a point of the screen lies in a rectangle's own space; false when it can't be seen there.
  static bool ScreenToLocal(const UIRect& rect, Vec2 screenPoint, Vec2& local);
  // Where the screen shows a point of a rectangle.
  static Vec2 LocalToScreen(const UIRect& rect, Vec2 local);

  static bool RayToLocal(const UIRect& rect, const Ray& ray, Vec2& local);

  // In order of creation.
  static const std::vector<Canvas*>& All();
  // Those that are seen and sorted for themselves, the topmost first.
  static std::vector<Canvas*> FromTop();
  // Adds the graphics that take the pointer there, the topmost first.
  void HitTest(Vec2 screenPoint, std::vector<Graphic*>& hits);

  // All that fill the screen or a camera's view.
  static void FitAll();

  void OnCreate() override;
  void OnEnable() override;

  FIELDS(Canvas, m_place, m_sortingLayer, m_sortingOrder, m_overridesSorting, m_referenceSize, m_match)

 private:
  friend class CanvasPainter;
  void Fit();  // places the rectangle where the screen or the camera wants it
  void Fit(Vec2 size, float scale, Vec3 position, Quat rotation);
  // The one that all others above and below share the space of.
  const Canvas& Outermost() const;
  bool IsSortedAlone() const;
  Ray RayAt(Vec2 screenPoint) const;

  CanvasPlace m_place;
  std::string m_sortingLayer = "Default";
  int m_sortingOrder = 0;
  bool m_overridesSorting = false;
  Vec2 m_referenceSize{1920, 1080};
  float m_match = 0.5f;
  Ref<Camera> m_camera;
  float m_distance = 0;
  int m_layerNumber = 0;
  std::unique_ptr<CanvasPicture> m_picture;  // as it was drawn last
};

// Lets the pointer reach the graphics of a canvas. It stands on the canvas's object.
class HitTester : public Component {
 public:
  FIELDS(HitTester)
};

}  // namespace engine
