/*
 * Makes the default sprites and the interface objects that wear them. A sprite is built when first
 * asked for and then kept in a static, so everyone shares the same object and a change to it would
 * show wherever it is used. AddImage and AddText build on AddRect, which creates a stretched
 * object under the parent.
 */
#include "engine/interface/Theme.h"

#include "engine/scene/SceneObject.h"

namespace engine {

namespace {
// Looks name only what differs; the rest, such as the panel's size, keeps the defaults of
// SpriteLook.
std::shared_ptr<Sprite> Make(SpriteLook look) { return std::make_shared<Sprite>(std::move(look)); }
}  // namespace

const std::shared_ptr<Sprite>& Theme::Panel() {
  static const auto sprite = Make({.radius = 32, .shadow = 16});
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Button() {
  static const auto sprite =
      Make({.size = {96, 96}, .lowColor = {0.95f, 0.94f, 0.95f, 1}, .radius = 24, .lip = 7});
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Tile() {
  static const auto sprite = Make({.size = {64, 64}, .radius = 16});
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Field() {
  static const auto sprite =
      Make({.size = {64, 64}, .radius = 16, .line = 2.5f, .lineColor = {0.8f, 0.76f, 0.8f, 1}});
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Pill() {
  static const auto sprite = Make({.shape = SpriteShape::Pill, .size = {32, 32}});
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Knob() {
  static const auto sprite =
      Make({.shape = SpriteShape::Circle, .size = {48, 48}, .line = 3, .lineColor = kAccent, .shadow = 5});
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Check() {
  static const auto sprite =
      Make({.shape = SpriteShape::None, .size = {48, 48}, .symbol = "✔", .symbolSize = 0.8f});
  return sprite;
}

const std::shared_ptr<Sprite>& Theme::Arrow() {
  static const auto sprite = Make({.shape = SpriteShape::None, .size = {32, 32}, .symbol = "▼"});
  return sprite;
}

// The cast isn't checked: it relies on Create<UIRect> giving the new object a UIRect as its
// transform.
UIRect& Theme::AddRect(Transform& parent, const char* name) {
  auto& rect = static_cast<UIRect&>(SceneObject::Create<UIRect>(name, &parent).GetTransform());
  rect.Stretch();
  return rect;
}

Image& Theme::AddImage(Transform& parent, const char* name, const std::shared_ptr<Sprite>& sprite,
                       Color color) {
  Image& image = AddRect(parent, name).Owner().Add<Image>();
  image.SetSprite(sprite);
  // Callers who want another kind have to set it on the returned image.
  image.SetKind(ImageKind::Sliced);
  image.SetColor(color);
  return image;
}

Text& Theme::AddText(Transform& parent, const char* name, Alignment alignment, Color color) {
  Text& text = AddRect(parent, name).Owner().Add<Text>();
  text.SetAlignment(alignment);
  text.SetColor(color);
  // Otherwise a label could take the pointer from the widget it lies on.
  text.SetHitTarget(false);
  return text;
}

}  // namespace engine
