/*
 * Holds the one frame painter and decides when it works. While a window is open and not minimised,
 * the world's picture phase draws and presents a frame; Draw does so on request and makes the
 * painter itself if there is none yet. Both bring the canvases up to date before painting.
 */
#include "engine/picture/Picture.h"

#include "engine/picture/CanvasPicture.h"
#include "engine/picture/FramePainter.h"
#include "engine/picture/Window.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

std::unique_ptr<FramePainter> g_painter;  // lives as long as the drawing context
std::weak_ptr<const void> g_cover;

bool MakePainter() {
  if (!Window::MakeContext()) return false;
  if (!g_painter) g_painter = std::make_unique<FramePainter>(Window::IsOpen());
  return true;
}

void DrawFrame() {
  CanvasPicture::UpdateAll();
  g_painter->DrawFrame();
}

const bool g_phase = World::AddPhase(World::Phase::Picture, [] {
  if (!Window::IsOpen() || Window::IsMinimised()) return;
  DrawFrame();
  g_painter->Show(Window::Size());
  Window::Present();
});

}  // namespace

bool Picture::OpenWindow(const std::string& title, Int2 size) {
  Close();
  return Window::Open(title, size) && MakePainter();
}

void Picture::SetIcon(const Texture& picture) { Window::SetIcon(picture); }

void Picture::Close() {
  // The painter goes before the window, because it must not outlive the drawing context.
  g_painter.reset();
  Window::Close();
}

bool Picture::HasGraphicsCard() { return Window::IsOpen() && !FramePainter::IsSoftware(); }

Bitmap Picture::Draw() {
  if (!MakePainter()) return {};
  DrawFrame();
  return g_painter->Read();
}

bool Picture::SaveFrame(const std::string& path) { return Draw().SavePng(path); }

void Picture::Blit(const std::shared_ptr<RenderTarget>& target, const Material& material) {
  if (g_painter && target) g_painter->Blit(target, material);
}

std::shared_ptr<const void> Picture::CoverWorld() {
  // Everyone who covers the world shares one token, held only weakly here. The world counts as
  // covered until the last of them lets go, and the next call then makes a new token.
  auto cover = g_cover.lock();
  if (!cover) g_cover = cover = std::make_shared<int>();
  return cover;
}

bool Picture::IsWorldCovered() { return !g_cover.expired(); }

}  // namespace engine
