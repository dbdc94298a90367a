// Draws a whole frame: all cameras in their order, then the canvases on the screen. Only the sources of this
// folder use it.
#pragma once

#include "engine/picture/BloomPainter.h"
#include "engine/picture/ScenePainter.h"

namespace engine {

class RenderTarget;
struct Bitmap;

class FramePainter {
 public:
  // Smooth edges and bloom take a software rasteriser too long for a moving picture, but not for a still.
  explicit FramePainter(bool isMoving = false);
  ~FramePainter();

  // Into memory of the graphics side.
  void DrawFrame();
  Bitmap Read();
  // Stretches the frame over the window.
  void Show(Int2 windowSize);
  void Blit(const std::shared_ptr<RenderTarget>& target, const Material& material);

 private:
  // Where cameras draw: with smooth edges first, then copied to a plain picture.
  struct Surface {
    Int2 size;
    unsigned smoothFrame = 0, colors = 0, depths = 0;
    unsigned plainFrame = 0, plainColors = 0;
    int lastUsed = 0;
  };
  Surface& SurfaceOf(Int2 size);
  const Surface& ScreenSurface();
  static void Free(const Surface& surface);
  void Clean();
  void DrawBloom(const Camera& camera, const Surface& surface);
  static void Copy(unsigned from, unsigned to, Int2 fromSize, Int2 toSize);
  // Binds a frame that draws into the texture.
  void Bind(const std::shared_ptr<RenderTarget>& target);

  bool m_isHurried;  // no smooth edges, no bloom, plain shadows
  ScenePainter m_scene;
  BloomPainter m_bloom;
  unsigned m_textureFrame = 0;
  std::shared_ptr<RenderTarget> m_blitted;
  std::vector<std::unique_ptr<Surface>> m_surfaces;
  Surface m_window;  // its frames are 0
  int m_frame = 0;
  Int2 m_size;
};

}  // namespace engine
