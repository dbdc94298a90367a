/*
 * Paints a frame by letting the cameras draw one after another into surfaces, and carries the
 * picture along when the next one needs a surface of another size or kind. m_drawn points to the
 * surface that holds the picture so far: DrawFrame empties it, DrawStack and GoOnIn move it on,
 * and Show and Read take the result from it, so a DrawFrame must come before them. Surfaces are
 * kept for reuse and freed once a whole frame has passed without them. A GL context must be
 * current from construction to destruction.
 */
#include "engine/picture/FramePainter.h"

#include <epoxy/gl.h>

#include "engine/picture/Bitmap.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Picture.h"
#include "engine/picture/PostProcessing.h"
#include "engine/picture/RenderTarget.h"
#include "engine/picture/Screen.h"
#include "engine/picture/ShapeRenderer.h"
#include "engine/picture/Window.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {
int Samples() {
  GLint most = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  return std::min(most, 4);
}

// Covers whatever has been drawn before.
bool BeginsAnew(const Camera& camera) {
  // For such a camera DrawStack leaves out GoOnIn, and with it the clearing and the copy of what
  // came before.
  return camera.kind == CameraKind::Base &&
         (camera.clear == CameraClear::Sky || camera.clear == CameraClear::Color);
}

bool CarriesCanvases(const Camera& camera) {
  return std::ranges::any_of(CanvasPicture::All(), [&](const CanvasPicture* canvas) {
    return canvas->place == CanvasPicture::Place::Camera && canvas->camera == &camera && canvas->visible &&
           !canvas->batches.empty();
  });
}

bool SeesShapes(const Camera& camera) {
  return std::ranges::any_of(Renderer::All(), [&](const Renderer* renderer) {
    // Bit n of layers stands for layer n: 5 is binary 101 and takes in layers 0 and 2. The mask of
    // 31 keeps the shift within 32 bits.
    return renderer->IsActiveAndEnabled() && camera.layers >> (renderer->Owner().Layer() & 31) & 1 &&
           dynamic_cast<const ShapeRenderer*>(renderer);
  });
}

constexpr int kFramesBetweenCleanings = 100;
}  // namespace

// Members are set in the order of their declaration, so m_isHurried must stay declared before
// m_scene, which is built from it.
FramePainter::FramePainter(bool isMoving) : m_isHurried(isMoving && IsSoftware()), m_scene(m_isHurried) {
  glGenFramebuffers(1, &m_textureFrame);
}

bool FramePainter::IsSoftware() {
  const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return renderer.find("llvmpipe") != std::string_view::npos;
}

FramePainter::~FramePainter() {
  for (const auto& surface : m_surfaces) Free(*surface);
  glDeleteFramebuffers(1, &m_textureFrame);
}

// A surface keeps its address while the list grows, as each has its own allocation, so m_drawn and
// the references held by callers stay good until Clean frees it. A new one is left bound, and its
// content is undefined until it is cleared or drawn over.
const FramePainter::Surface& FramePainter::SurfaceOf(Int2 size, bool takesShapes) {
  for (const auto& surface : m_surfaces) {
    if (surface->size != size || surface->takesShapes != takesShapes) continue;
    surface->lastUsed = m_frame;
    return *surface;
  }
  const int samples = takesShapes && !m_isHurried ? Samples() : 0;
  Surface& surface = *m_surfaces.emplace_back(std::make_unique<Surface>());
  surface = {.size = size, .takesShapes = takesShapes, .isSmooth = samples > 0, .lastUsed = m_frame};
  const auto attach = [&](unsigned& buffer, GLenum place, GLenum format) {
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
  };
  glGenFramebuffers(1, &surface.frame);
  glBindFramebuffer(GL_FRAMEBUFFER, surface.frame);
  attach(surface.colors, GL_COLOR_ATTACHMENT0, GL_RGBA8);
  if (takesShapes) attach(surface.depths, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
  return surface;
}

// A software rasteriser takes long to copy, and so draws into the window itself wherever that fits.
const FramePainter::Surface& FramePainter::ScreenSurface(Int2 size, bool takesShapes) {
  m_window.size = Window::Size();
  // A hurried painter always asks for depths: with one kind for each size, the canvases can go on
  // in the surface that cameras of the same size used, and GoOnIn has nothing to copy.
  return m_isHurried && size == m_window.size ? m_window : SurfaceOf(size, takesShapes || m_isHurried);
}

// However coarse the world is, letters are sharp: from the first camera that carries canvases on, the picture
// is as fine as the screen. Smooth edges take much memory there, and are only for models among the canvases.
const FramePainter::Surface& FramePainter::ScreenSurfaceFor(const Camera& camera) {
  const Int2 fine = Screen::Size(), coarse = Screen::Resolution();
  // With a screen of 1920x1080 and a resolution of 960x540, a first camera without canvases draws
  // at 960x540. One with canvases moves the picture to 1920x1080, and later cameras stay there
  // unless they begin anew without canvases.
  const bool isOver = m_drawn && m_drawn->size == fine && !BeginsAnew(camera);
  if (fine == coarse || !(isOver || CarriesCanvases(camera))) return ScreenSurface(coarse, true);
  return ScreenSurface(fine, SeesShapes(camera));
}

void FramePainter::Free(const Surface& surface) {
  glDeleteFramebuffers(1, &surface.frame);
  for (const unsigned buffer : {surface.colors, surface.depths}) glDeleteRenderbuffers(1, &buffer);
}

void FramePainter::Clean() {
  if (m_frame % kFramesBetweenCleanings == 0) m_scene.Clean();
  // At once: while the window is dragged larger, each frame needs others.
  std::erase_if(m_surfaces, [this](const auto& surface) {
    // A surface last used in frame 7 outlives the cleaning of frame 8 and goes in frame 9.
    const bool old = surface->lastUsed < m_frame - 1;
    if (old) Free(*surface);
    return old;
  });
}

void FramePainter::DrawFrame() {
  ++m_frame;
  Clean();
  m_drawn = nullptr;
  std::vector<const Camera*> bases;
  for (const Camera* camera : Camera::All())
    if (camera->IsActiveAndEnabled() && camera->kind == CameraKind::Base) bases.push_back(camera);
  // Targets first: what is shown on the screen may use them.
  std::stable_sort(bases.begin(), bases.end(), [](const Camera* a, const Camera* b) {
    // Within each group the lower depth goes first, and equal depths keep the order of
    // Camera::All(), as the sort is stable.
    const bool aFirst = a->target != nullptr, bFirst = b->target != nullptr;
    return aFirst != bFirst ? aFirst : a->depth < b->depth;
  });
  for (const Camera* base : bases) DrawStack(*base);
  DrawCanvases();
}

void FramePainter::DrawStack(const Camera& base) {
  const auto draw = [&](const Camera& camera, int layers) -> const Surface& {
    const Surface& surface = base.target ? SurfaceOf(base.PixelSize(), true) : ScreenSurfaceFor(camera);
    if (!BeginsAnew(camera)) GoOnIn(surface);
    m_drawn = &surface;
    m_scene.Draw(camera, layers, surface.frame, surface.size);
    return surface;
  };
  // Without overlays it carries the cover itself.
  const bool isHidden = !base.target && !base.stack.empty() && Picture::IsWorldCovered();
  DrawBloom(base, draw(base, isHidden ? 0 : base.layers));
  for (const Ref<Camera>& overlay : base.stack)
    if (overlay && overlay->IsActiveAndEnabled() && overlay->kind == CameraKind::Overlay)
      draw(*overlay, overlay->layers);
  if (!base.target) return;
  Bind(base.target);
  // The sizes are equal, so this copy also resolves the smooth edges into the plain texture.
  Copy(m_drawn->frame, m_textureFrame, m_drawn->size, m_drawn->size);
  // Otherwise the next camera that doesn't begin anew would be laid over this target's picture.
  m_drawn = nullptr;
}

void FramePainter::DrawCanvases() {
  // This surface never has smooth edges, so Show may stretch it and Read may fetch its pixels,
  // neither of which GL allows with several samples. Where no camera has drawn, GoOnIn starts it
  // in black.
  GoOnIn(ScreenSurface(Screen::Size(), false));
  // GoOnIn binds nothing if the picture is already here.
  glBindFramebuffer(GL_FRAMEBUFFER, m_drawn->frame);
  glViewport(0, 0, m_drawn->size.x, m_drawn->size.y);
  m_scene.DrawScreenCanvases(m_drawn->size);
}

// What has been drawn so far lies below what is drawn there next.
void FramePainter::GoOnIn(const Surface& surface) {
  if (m_drawn == &surface) return;
  glBindFramebuffer(GL_FRAMEBUFFER, surface.frame);
  glClearColor(0, 0, 0, 1);
  // The copy brings colours alone, so the depths have to start afresh here.
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  if (m_drawn) Copy(*m_drawn, surface);
  m_drawn = &surface;
}

// Only on the screen, and below the overlays.
void FramePainter::DrawBloom(const Camera& camera, const Surface& surface) {
  const PostProcessing* effects = m_isHurried || camera.target ? nullptr : PostProcessing::For(camera);
  if (effects && effects->bloom && effects->bloom->active)
    m_bloom.Draw(*effects->bloom, surface.frame, surface.size);
}

void FramePainter::Copy(const Surface& from, const Surface& to) {
  for (const Surface* end : {&from, &to}) {
    // GL resolves smooth edges only between equal sizes. From a smooth 960x540 to a plain
    // 1920x1080, the picture is first resolved at 960x540 and then stretched; if the goal is
    // smooth too, the second call goes through a plain 1920x1080 as well.
    if (from.size == to.size || !end->isSmooth) continue;
    const Surface& between = SurfaceOf(end->size, false);  // smooth edges can't be stretched
    Copy(from, between);
    return Copy(between, to);
  }
  Copy(from.frame, to.frame, from.size, to.size);
}

void FramePainter::Copy(unsigned from, unsigned to, Int2 fromSize, Int2 toSize) {
  // Both are 0 when the frame was drawn into the window itself.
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
  // The copy reads from the bound frame, so DrawPicture has to leave the one with m_blitted bound.
  glCopyTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 0, 0, size.x, size.y);
}

void FramePainter::Show(Int2 windowSize) { Copy(m_drawn->frame, 0, m_drawn->size, windowSize); }

Bitmap FramePainter::Read() {
  const Int2 size = m_drawn->size;
  Bitmap image(size.x, size.y), turned = image;
  glBindFramebuffer(GL_FRAMEBUFFER, m_drawn->frame);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, turned.pixels.data());
  const size_t row = size_t(size.x) * 4;
  // GL gives the lowest row first, and the bitmap begins with the highest: of 3 rows, row 0 goes
  // to row 2.
  for (size_t y = 0; y < size_t(size.y); ++y)
    std::copy_n(&turned.pixels[y * row], row, &image.pixels[(size_t(size.y) - 1 - y) * row]);
  return image;
}

}  // namespace engine
