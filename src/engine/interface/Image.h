// A sprite or a texture in the interface.
#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/Sprite.h"
#include "engine/picture/Texture.h"

namespace engine {

enum class ImageKind {
  Simple,  // stretched
  Sliced,  // stretched, with edges that keep their size
  Filled,  // only a share of it can be seen
};
ENUM_NAMES(ImageKind, Simple, Sliced, Filled)

// From where a filled image fills up.
enum class FillFrom { Left, Right, Bottom, Top, Around };
ENUM_NAMES(FillFrom, Left, Right, Bottom, Top, Around)

// Without a sprite it is a plain rectangle of its colour.
class Image : public Graphic {
 public:
  const std::shared_ptr<Sprite>& GetSprite() const { return m_sprite; }
  void SetSprite(std::shared_ptr<Sprite> sprite) { m_sprite = std::move(sprite); }
  ImageKind Kind() const { return m_kind; }
  void SetKind(ImageKind kind) { m_kind = kind; }
  // 0..1, seen when the kind is Filled.
  float FillAmount() const { return m_fillAmount; }
  void SetFillAmount(float amount) { m_fillAmount = Clamp01(amount); }
  // Gives the rectangle the sprite's own size.
  void SetNativeSize();

  void Draw(Painter& painter) override;

  FIELDS_EXTENDING(Image, Graphic, m_sprite, m_kind, m_fillAmount, m_fillFrom, m_isBar, m_keepsShape)

 private:
  float SharpnessFor(const Rect& place) const;
  Rect FilledPart(Rect whole) const;
  void DrawBar(Painter& painter, const Sprite::Piece& piece, const Rect& whole, Color color) const;
  // What lies to the right of the end is left out.
  void DrawSliced(Painter& painter, const Sprite::Piece& piece, const Rect& place, Color color,
                  float end = std::numeric_limits<float>::max()) const;
  void DrawSector(Painter& painter, const std::shared_ptr<Texture>& texture, const Rect& place,
                  const Rect& uv, Color color) const;

  std::shared_ptr<Sprite> m_sprite;
  ImageKind m_kind = ImageKind::Simple;
  float m_fillAmount = 1;
  FillFrom m_fillFrom = FillFrom::Left;
  bool m_isBar = false;       // a filled one becomes shorter instead of being cut off, and keeps its edges
  bool m_keepsShape = false;  // the sprite keeps its proportions within the rectangle
};

// A texture as it is, such as what a camera draws into.
class RawImage : public Graphic {
 public:
  void SetTexture(std::shared_ptr<Texture> texture) { m_texture = std::move(texture); }
  // The part of the texture to show; beyond 1 a repeating one goes on.
  Rect Part() const { return m_part; }
  void SetNativeSize();

  void Draw(Painter& painter) override;

  FIELDS_EXTENDING(RawImage, Graphic, m_texture, m_part)

 private:
  std::shared_ptr<Texture> m_texture;
  Rect m_part{0, 0, 1, 1};
};

}  // namespace engine
