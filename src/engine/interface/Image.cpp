#include "engine/interface/Image.h"

#include "engine/interface/Painter.h"
#include "engine/picture/Texture.h"

namespace engine {

REGISTER_CLASS(Image);
REGISTER_CLASS(RawImage);

void Image::SetNativeSize() {
  if (m_sprite) GetRect().SetSize(m_sprite->Size());
}

void Image::Draw(Painter& painter) {
  painter.Quad(nullptr, GetRect().LocalRect(), {0, 0, 1, 1}, painter.Tint());
}

void RawImage::SetNativeSize() {
  if (m_texture)
    GetRect().SetSize({static_cast<float>(m_texture->Width()), static_cast<float>(m_texture->Height())});
}

void RawImage::Draw(Painter& painter) {
  painter.Quad(m_texture, GetRect().LocalRect(), m_part, painter.Tint());
}

}  // namespace engine
