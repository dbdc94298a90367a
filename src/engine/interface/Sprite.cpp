#include "engine/interface/Sprite.h"

#include "engine/picture/Texture.h"

namespace engine {

Sprite::Sprite(std::shared_ptr<Texture> texture) : m_texture(std::move(texture)) {
  look.size = {static_cast<float>(m_texture->Width()), static_cast<float>(m_texture->Height())};
}

Vec2 Sprite::Size() const { return look.size; }

float Sprite::Border() const {
  return look.shape == SpriteShape::Tile ? look.radius + look.shadow : look.size.y / 2;
}

std::shared_ptr<Sprite> SpriteAtlas::Find(std::string_view name) const {
  const std::string key(name);
  if (const auto* made = m_made.Find(key)) return *made;
  const auto* listed = sprites.Find(key);
  if (!listed) return nullptr;
  return m_made[key] = std::make_shared<Sprite>(listed->value_or(SpriteLook()), key);
}

}  // namespace engine
