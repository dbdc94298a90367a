// Base of what can be seen in the interface. It fills the rectangle of its object, which has to be a UIRect.
#pragma once

#include <memory>

#include "engine/interface/UIRect.h"
#include "engine/picture/Material.h"

namespace engine {

class Canvas;
class Painter;

class Graphic : public Component {
 public:
  Color GetColor() const { return m_color; }
  void SetColor(Color color) { m_color = color; }
  float Alpha() const { return m_color.a; }
  void SetAlpha(float alpha) { m_color.a = alpha; }

  // Whether it catches the pointer, and keeps it from what lies behind.
  bool IsHitTarget() const { return m_isHitTarget; }
  void SetHitTarget(bool isTarget) { m_isHitTarget = isTarget; }

  // None for the usual look.
  const std::shared_ptr<Material>& GetMaterial() const { return m_material; }
  void SetMaterial(std::shared_ptr<Material> material) { m_material = std::move(material); }

  // A second colour on top of the own one, for effects that leave the own colour alone.
  Color Tint() const { return m_tint; }
  void FadeTint(Color tint, float seconds, bool unscaled = true);
  void FadeAlpha(float alpha, float seconds, bool unscaled = true);

  UIRect& GetRect() const { return static_cast<UIRect&>(GetTransform()); }
  // The nearest enabled canvas above, or none.
  Canvas* GetCanvas() const;

  // Draws itself in the space of its rectangle. The painter knows the colour and the tint.
  virtual void Draw(Painter& painter) = 0;
  // Whether a point of the rectangle belongs to it.
  virtual bool Holds(Vec2 /*point*/) const { return true; }

  void OnCreate() override;

  FIELDS(Graphic, m_color, m_isHitTarget, m_material)

 protected:
  Color m_color;
  std::shared_ptr<Material> m_material;
  bool m_isHitTarget = true;

 private:
  friend class CanvasPainter;
  friend class Fades;
  Color m_tint, m_tintFrom, m_tintTo;
  float m_fadeTime = 0, m_fadeSeconds = 0;
  bool m_fadeIsUnscaled = true, m_isFading = false;
  float m_drawnScale = 1;  // when it was drawn last
};

}  // namespace engine
