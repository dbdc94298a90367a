// A texture that cameras and blits draw into.
#pragma once

#include "engine/picture/Texture.h"

namespace engine {

class RenderTarget : public Texture {
 public:
  // precise: half-precision numbers instead of bytes.
  RenderTarget(int width, int height, bool precise = false);
  bool IsPrecise() const { return m_precise; }

 private:
  bool m_precise;
};

}  // namespace engine
