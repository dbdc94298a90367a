#include "engine/picture/FramePainter.h"

#include <epoxy/gl.h>

#include "engine/picture/Bitmap.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/PostProcessing.h"
#include "engine/picture/RenderTarget.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Window.h"

namespace engine {

namespace {
bool IsSoftware() {
  const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return renderer.find("llvmpipe") != std::string_view::npos;
}

int Samples() {
  GLint most = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  return std::min(most, 4);
}

constexpr int kFramesToKeep = 100;  // what hasn't been used for longer is given back
}  // namespace

FramePainter::FramePainter(bool isMoving) : m_isHurried(isMoving && IsSoftware()), m_scene(m_isHurried) {
  glGenFramebuffers(1, &m_textureFrame);
}

FramePainter::~FramePainter() {
  for (const auto& surface : m_surfaces) Free(*surface);
  glDeleteFramebuffers(1, &m_textureFrame);
}

FramePainter::Surface& FramePainter::SurfaceOf(Int2 size) {
  for (const auto& surface : m_surfaces) {
    if (!(surface->size == size)) continue;
    surface->lastUsed = m_frame;
    return *surface;
  }
  auto surface = std::make_unique<Surface>();
  surface->size = size;
  surface->lastUsed = m_frame;
  const int samples = m_isHurried ? 0 : Samples();
  const auto attach = [&](unsigned& buffer, GLenum place, GLenum format, int count) {
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, count, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
  };
  glGenFramebuffers(1, &surface->smoothFrame);
  glBindFramebuffer(GL_FRAMEBUFFER, surface->smoothFrame);
  attach(surface->colors, GL_COLOR_ATTACHMENT0, GL_RGBA8, samples);
  attach(surface->depths, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, samples);
  glGenFramebuffers(1, &surface->plainFrame);
  glBindFramebuffer(GL_FRAMEBUFFER, surface->plainFrame);
  attach(surface->plainColors, GL_COLOR_ATTACHMENT0, GL_RGBA8, 0);
  return *m_surfaces.emplace_back(std::move(surface));
}

// A software rasteriser takes long to copy, and so draws into the window itself wherever that fits.
const FramePainter::Surface& FramePainter::ScreenSurface() {
  m_window.size = m_size;
  return m_isHurried && m_size == Window::Size() ? m_window : SurfaceOf(m_size);
}

void FramePainter::Free(const Surface& surface) {
  for (const unsigned frame : {surface.smoothFrame, surface.plainFrame}) glDeleteFramebuffers(1, &frame);
  for (const unsigned buffer : {surface.colors, surface.depths, surface.plainColors})
    glDeleteRenderbuffers(1, &buffer);
}

void FramePainter::Clean() {
  if (m_frame % kFramesToKeep != 0) return;
  m_scene.Clean();
  std::erase_if(m_surfaces, [this](const auto& surface) {
    const bool old = m_frame - surface->lastUsed > kFramesToKeep;
    if (old) Free(*surface);
    return old;
  });
}

void FramePainter::DrawFrame() {
  ++m_frame;
  Clean();
  m_size = Screen::Resolution();
  std::vector<const Camera*> bases;
  for (const Camera* camera : Camera::All())
    if (camera->IsActiveAndEnabled() && camera->kind == CameraKind::Base) bases.push_back(camera);
  // Targets first: what is shown on the screen may use them.
  std::stable_sort(bases.begin(), bases.end(), [](const Camera* a, const Camera* b) {
    const bool aFirst = a->target != nullptr, bFirst = b->target != nullptr;
    return aFirst != bFirst ? aFirst : a->depth < b->depth;
  });

  const auto clear = [](unsigned frame) {
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  };
  const Surface& screen = ScreenSurface();
  bool screenDrawn = false;
  for (const Camera* base : bases) {
    const Surface& surface = base->target ? SurfaceOf(base->PixelSize()) : screen;
    const bool clearsItself = base->clear == CameraClear::Sky || base->clear == CameraClear::Color;
    if (!clearsItself && (base->target || !screenDrawn)) clear(surface.smoothFrame);
    // Without overlays it carries the cover itself.
    const bool isHidden = !base->target && !base->stack.empty() && Picture::IsWorldCovered();
    m_scene.Draw(*base, isHidden ? 0 : base->layers, surface.smoothFrame, surface.size);
    DrawBloom(*base, surface);
    for (const Ref<Camera>& overlay : base->stack)
      if (overlay && overlay->IsActiveAndEnabled() && overlay->kind == CameraKind::Overlay)
        m_scene.Draw(*overlay, overlay->layers, surface.smoothFrame, surface.size);
    screenDrawn = screenDrawn || !base->target;
    if (!base->target) continue;
    Bind(base->target);
    Copy(surface.smoothFrame, m_textureFrame, surface.size, surface.size);
  }

  if (screenDrawn) Copy(screen.smoothFrame, screen.plainFrame, m_size, m_size);
  if (!screenDrawn) clear(screen.plainFrame);
  glBindFramebuffer(GL_FRAMEBUFFER, screen.plainFrame);
  glViewport(0, 0, m_size.x, m_size.y);
  m_scene.DrawScreenCanvases(Screen::Size());
}

// Only on the screen, and below the overlays.
void FramePainter::DrawBloom(const Camera& camera, const Surface& surface) {
  const PostProcessing* effects = m_isHurried || camera.target ? nullptr : PostProcessing::For(camera);
  if (effects && effects->bloom && effects->bloom->active)
    m_bloom.Draw(*effects->bloom, surface.smoothFrame, surface.size);
}

void FramePainter::Copy(unsigned from, unsigned to, Int2 fromSize, Int2 toSize) {
  if (from == to) return;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glBlitFramebuffer(0, 0, fromSize.x, fromSize.y, 0, 0, toSize.x, toSize.y, GL_COLOR_BUFFER_BIT,
                    fromSize == toSize ? GL_NEAREST : GL_LINEAR);
}

void FramePainter::Bind(const std::shared_ptr<RenderTarget>& target) {
  const unsigned texture = m_scene.Store().TextureName(target);
  glBindFramebuffer(GL_FRAMEBUFFER, m_textureFrame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
}

void FramePainter::Blit(const std::shared_ptr<RenderTarget>& target, const Material& material) {
  // A picture can't be read and written at once: it goes through a second one.
  const Int2 size{target->Width(), target->Height()};
  if (!m_blitted || m_blitted->Width() != size.x || m_blitted->Height() != size.y ||
      m_blitted->IsPrecise() != target->IsPrecise())
    m_blitted = std::make_shared<RenderTarget>(size.x, size.y, target->IsPrecise());
  glViewport(0, 0, size.x, size.y);
  Bind(m_blitted);
  m_scene.DrawPicture(target, material);
  glBindTexture(GL_TEXTURE_2D, m_scene.Store().TextureName(target));
  glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, size.x, size.y);
}

void FramePainter::Show(Int2 windowSize) { Copy(ScreenSurface().plainFrame, 0, m_size, windowSize); }

Bitmap FramePainter::Read() {
  Bitmap image(m_size.x, m_size.y), turned = image;
  glBindFramebuffer(GL_FRAMEBUFFER, ScreenSurface().plainFrame);
  glReadPixels(0, 0, m_size.x, m_size.y, GL_RGBA, GL_UNSIGNED_BYTE, turned.pixels.data());
  const size_t row = size_t(m_size.x) * 4;
  for (size_t y = 0; y < size_t(m_size.y); ++y)
    std::copy_n(&turned.pixels[y * row], row, &image.pixels[(size_t(m_size.y) - 1 - y) * row]);
  return image;
}

}  // namespace engine
