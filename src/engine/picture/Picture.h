// Draws the world, into a window or without one.
#pragma once

#include <memory>
#include <string>

#include "engine/picture/Bitmap.h"

namespace engine {

class Material;
class RenderTarget;
class Texture;

class Picture {
 public:
  // From now on every frame is drawn. False when there is no display; the log tells why.
  static bool OpenWindow(const std::string& title, Int2 size);
  static void SetIcon(const Texture& picture);  // the window's on the desktop; one with colours
  static void Close();
  // False also without a window.
  static bool HasGraphicsCard();

  // Draws the world as it stands. Needs neither window nor display: the first call then makes what it needs,
  // and frames that nobody asks for cost nothing.
  static Bitmap Draw();
  static bool SaveFrame(const std::string& path);

  // Draws a target's own picture through a material and back into it. The material sees it as _MainTex.
  // Nothing happens while frames aren't drawn.
  static void Blit(const std::shared_ptr<RenderTarget>& target, const Material& material);

  // For whoever lays something over the whole screen: while this is kept, base cameras with overlays see
  // nothing there but the sky.
  [[nodiscard]] static std::shared_ptr<const void> CoverWorld();
  static bool IsWorldCovered();
};

}  // namespace engine
