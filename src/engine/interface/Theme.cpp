#include "engine/interface/Theme.h"

#include "engine/scene/SceneObject.h"

namespace engine {

namespace {
constexpr Color kWhite{1, 1, 1, 1};

std::shared_ptr<Sprite> Make(SpriteShape shape, float size, void (*describe)(SpriteLook&) = nullptr) {
  SpriteLook look;
  look.shape = shape;
  look.size = {size, size};
  look.color = kWhite;
  if (describe) describe(look);
  return std::make_shared<Sprite>(look);
}
}  // namespace

const std::shared_ptr<Sprite>& Theme::Panel() {
  static const auto sprite = Make(SpriteShape::Tile, 128, [](SpriteLook& look) {
    look.radius = 32;
    look.shadow = 16;
  });
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Button() {
  static const auto sprite = Make(SpriteShape::Tile, 96, [](SpriteLook& look) {
    look.radius = 24;
    look.lip = 7;
    look.lowColor = {0.95f, 0.94f, 0.95f, 1};
  });
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Tile() {
  static const auto sprite = Make(SpriteShape::Tile, 64, [](SpriteLook& look) { look.radius = 16; });
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Field() {
  static const auto sprite = Make(SpriteShape::Tile, 64, [](SpriteLook& look) {
    look.radius = 16;
    look.line = 2.5f;
    look.lineColor = {0.8f, 0.76f, 0.8f, 1};
  });
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Pill() {
  static const auto sprite = Make(SpriteShape::Pill, 32);
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Knob() {
  static const auto sprite = Make(SpriteShape::Circle, 48, [](SpriteLook& look) {
    look.shadow = 5;
    look.line = 3;
    look.lineColor = kAccent;
  });
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Check() {
  static const auto sprite = Make(SpriteShape::None, 48, [](SpriteLook& look) {
    look.symbol = "✔";
    look.symbolSize = 0.8f;
  });
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Arrow() {
  static const auto sprite = Make(SpriteShape::None, 32, [](SpriteLook& look) {
    look.symbol = "▼";
    look.symbolSize = 0.6f;
  });
  return sprite;
}

UIRect& Theme::AddRect(Transform& parent, const char* name) {
  auto& rect = static_cast<UIRect&>(SceneObject::Create<UIRect>(name, &parent).GetTransform());
  rect.Stretch();
  return rect;
}

Image& Theme::AddImage(Transform& parent, const char* name, const std::shared_ptr<Sprite>& sprite,
                       Color color) {
  Image& image = AddRect(parent, name).Owner().Add<Image>();
  image.SetSprite(sprite);
  image.SetKind(ImageKind::Sliced);
  image.SetColor(color);
  return image;
}

Text& Theme::AddText(Transform& parent, const char* name, Alignment alignment, Color color) {
  Text& text = AddRect(parent, name).Owner().Add<Text>();
  text.SetAlignment(alignment);
  text.SetColor(color);
  text.SetHitTarget(false);
  return text;
}

}  // namespace engine
