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
  // Whether the processor does the work of a graphics card.
  static bool IsSoftware();

  // Into memory of the graphics side.
  void DrawFrame();
  Bitmap Read();
  // Stretches the frame over the window.
  void Show(Int2 windowSize);
  void Blit(const std::shared_ptr<RenderTarget>& target, const Material& material);

 private:
  struct Surface {
    Int2 size;
    bool takesShapes = true;  // has depths, and smooth edges too; else canvases only
    bool isSmooth = false;
    unsigned frame = 0, colors = 0, depths = 0;
    int lastUsed = 0;
  };
  const Surface& SurfaceOf(Int2 size, bool takesShapes);
  const Surface& ScreenSurface(Int2 size, bool takesShapes);
  const Surface& ScreenSurfaceFor(const Camera& camera);
  static void Free(const Surface& surface);
  void Clean();
  void DrawStack(const Camera& base);
  void DrawBloom(const Camera& camera, const Surface& surface);
  void DrawCanvases();
  void GoOnIn(const Surface& surface);
  void Copy(const Surface& from, const Surface& to);
  static void Copy(unsigned from, unsigned to, Int2 fromSize, Int2 toSize);
  // Binds a frame that draws into the texture.
  void Bind(const std::shared_ptr<RenderTarget>& target);

  bool m_isHurried;  // no smooth edges, no bloom, plain shadows
  ScenePainter m_scene;
  BloomPainter m_bloom;
  unsigned m_textureFrame = 0;
  std::shared_ptr<RenderTarget> m_blitted;
  std::vector<std::unique_ptr<Surface>> m_surfaces;
  Surface m_window;                  // its frame is 0
  const Surface* m_drawn = nullptr;  // holds the picture as far as it has come
  int m_frame = 0;
};

}  // namespace engine
