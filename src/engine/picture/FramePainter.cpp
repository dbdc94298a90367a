#include "engine/picture/FramePainter.h"

#include <epoxy/gl.h>

#include "engine/picture/Bitmap.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Geometry.h"
#include "engine/picture/PostProcessing.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/RenderTarget.h"
#include "engine/picture/Screen.h"
#include "engine/picture/Shaders.h"
#include "engine/picture/Sun.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

constexpr int kSamples = 4;
constexpr float kSkyTexel = 0.1f;       // of the map that tells how much sky reaches a place
constexpr float kSkyReach = 0.45f;      // how far things darken their surroundings
constexpr float kFinestShadow = 0.03f;  // the width of a texel in the world; finer ones would look hard
constexpr int kFramesToKeep = 100;      // what hasn't been used for longer is given back

const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

void Attribute(GLuint place, GLint count, size_t stride, size_t offset, GLuint perInstance) {
  glEnableVertexAttribArray(place);
  glVertexAttribPointer(place, count, GL_FLOAT, GL_FALSE, GLsizei(stride), Offset(offset));
  glVertexAttribDivisor(place, perInstance);
}

template <class T>
void Fill(GLenum kind, GLuint buffer, const std::vector<T>& items) {
  glBindBuffer(kind, buffer);
  glBufferData(kind, GLsizeiptr(items.size() * sizeof(T)), items.data(), GL_STREAM_DRAW);
}

float ToLinear(float c) { return c * (c * (c * 0.305306011f + 0.682171111f) + 0.012522878f); }
Vec3 ToLinear(Color c, float strength = 1) {
  return Vec3{ToLinear(c.r), ToLinear(c.g), ToLinear(c.b)} * strength;
}

Color HorizonOf(Color sky) { return Lerp(sky, {1, 0.97f, 0.9f, 1}, 0.7f); }

const PostProcessing* EffectsFor(const Camera& camera) {
  const PostProcessing* effects = camera.postProcessing ? FindComponent<PostProcessing>() : nullptr;
  return effects && effects->IsEnabled() ? effects : nullptr;
}

// Exposure, contrast, tint and the like as one map from colour to colour.
Matrix GradingFor(const PostProcessing* effects) {
  Matrix grading = Matrix::From({});
  if (!effects) return grading;
  const auto scale = [](Vec3 by, Vec3 add = {}) {
    return Matrix::From({{by.x, 0, 0}, {0, by.y, 0}, {0, 0, by.z}, add});
  };
  if (effects->whiteBalance && effects->whiteBalance->active) {
    const float warm = effects->whiteBalance->temperature / 100, pink = effects->whiteBalance->tint / 100;
    grading = scale({1 + warm * 0.3f, 1 - pink * 0.2f, 1 - warm * 0.3f}) * grading;
  }
  if (!effects->colorAdjustments || !effects->colorAdjustments->active) return grading;
  const ColorAdjustments& wish = *effects->colorAdjustments;
  grading = scale(ToLinear(wish.colorFilter, std::exp2(wish.postExposure))) * grading;
  const float contrast = 1 + wish.contrast / 100, middle = 0.18f * (1 - contrast);
  grading = scale(Vec3::One() * contrast, Vec3::One() * middle) * grading;
  const Quat turn = Quat::AngleAxis(wish.hueShift, Vec3::One());
  grading = Matrix::From({turn * Vec3::Right(), turn * Vec3::Up(), turn * Vec3::Forward(), {}}) * grading;
  const float colorful = 1 + wish.saturation / 100, gray = 1 - colorful;
  const Vec3 r = Vec3::One() * (0.21f * gray), g = Vec3::One() * (0.72f * gray),
             b = Vec3::One() * (0.07f * gray);
  return Matrix::From({r + Vec3{colorful, 0, 0}, g + Vec3{0, colorful, 0}, b + Vec3{0, 0, colorful}, {}}) *
         grading;
}

const Sun& TheSun(Quat& rotation) {
  static const Sun noon;
  rotation = Quat::Euler(46, -30, 0);
  const Sun* sun = FindComponent<Sun>();
  if (!sun || !sun->IsEnabled()) return noon;
  rotation = sun->GetTransform().Rotation();
  return *sun;
}

}  // namespace

FramePainter::FramePainter()
    : m_shapes("shapes", std::string(kShapePlace) + kShapeVertexShader, kShapeFragmentShader),
      m_depths("depths", std::string(kShapePlace) + kDepthVertexShader, kDepthFragmentShader),
      m_flats("flats", kFlatVertexShader, kFlatFragmentShader),
      m_sky("sky", kSkyVertexShader, kSkyFragmentShader) {
  glGenVertexArrays(1, &m_array);
  glBindVertexArray(m_array);
  for (unsigned* buffer : {&m_instances, &m_flatVertices, &m_flatIndices}) glGenBuffers(1, buffer);
  glGenFramebuffers(1, &m_copyFrame);
  glFrontFace(GL_CW);
  glDepthFunc(GL_LEQUAL);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

FramePainter::~FramePainter() {
  for (const auto& surface : m_surfaces) Free(*surface);
  for (const auto& [id, canvas] : m_canvases) Free(canvas);
  for (unsigned buffer : {m_instances, m_flatVertices, m_flatIndices}) glDeleteBuffers(1, &buffer);
  glDeleteFramebuffers(1, &m_copyFrame);
  glDeleteVertexArrays(1, &m_array);
}

FramePainter::Surface& FramePainter::SurfaceOf(Int2 size) {
  for (const auto& surface : m_surfaces)
    if (surface->size == size) {
      surface->lastUsed = m_frame;
      return *surface;
    }
  auto surface = std::make_unique<Surface>();
  surface->size = size;
  surface->lastUsed = m_frame;
  GLint most = 0;
  glGetIntegerv(GL_MAX_SAMPLES, &most);
  const auto attach = [&](unsigned& buffer, GLenum place, GLenum format, int samples) {
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, size.x, size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
  };
  glGenFramebuffers(1, &surface->smoothFrame);
  glBindFramebuffer(GL_FRAMEBUFFER, surface->smoothFrame);
  attach(surface->colors, GL_COLOR_ATTACHMENT0, GL_RGBA8, std::min(kSamples, most));
  attach(surface->depths, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, std::min(kSamples, most));
  glGenFramebuffers(1, &surface->plainFrame);
  glBindFramebuffer(GL_FRAMEBUFFER, surface->plainFrame);
  attach(surface->plainColors, GL_COLOR_ATTACHMENT0, GL_RGBA8, 0);
  return *m_surfaces.emplace_back(std::move(surface));
}

void FramePainter::Free(const Surface& surface) {
  glDeleteFramebuffers(1, &surface.smoothFrame);
  glDeleteFramebuffers(1, &surface.plainFrame);
  for (const unsigned buffer : {surface.colors, surface.depths, surface.plainColors})
    glDeleteRenderbuffers(1, &buffer);
}

void FramePainter::Free(const GpuCanvas& canvas) {
  glDeleteBuffers(1, &canvas.vertices);
  glDeleteBuffers(1, &canvas.indices);
}

void FramePainter::Clean() {
  if (m_frame % kFramesToKeep != 0) return;
  m_store.Clean();
  std::erase_if(m_surfaces, [this](const auto& surface) {
    const bool old = m_frame - surface->lastUsed > kFramesToKeep;
    if (old) Free(*surface);
    return old;
  });
  std::erase_if(m_canvases, [this](const auto& entry) {
    const auto& all = CanvasPicture::All();
    const bool gone =
        std::none_of(all.begin(), all.end(), [&](auto* canvas) { return canvas->Id() == entry.first; });
    if (gone) Free(entry.second);
    return gone;
  });
}

// Cameras and their stacks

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

  const Surface& screen = SurfaceOf(m_size);
  bool screenDrawn = false;
  const auto begin = [&](const Surface& surface) {
    glBindFramebuffer(GL_FRAMEBUFFER, surface.smoothFrame);
    glViewport(0, 0, surface.size.x, surface.size.y);
  };
  for (const Camera* base : bases) {
    const Surface& surface = base->target ? SurfaceOf(base->PixelSize()) : screen;
    begin(surface);
    DrawCamera(*base, surface);
    for (const Ref<Camera>& overlay : base->stack)
      if (overlay && overlay->IsActiveAndEnabled() && overlay->kind == CameraKind::Overlay)
        DrawCamera(*overlay, surface);
    if (base->target)
      CopyInto(*base->target, m_store.TextureName(base->target), surface.smoothFrame);
    else
      screenDrawn = true;
  }
  if (!screenDrawn) {
    begin(screen);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  Copy(screen.smoothFrame, screen.plainFrame, m_size, m_size);
  glBindFramebuffer(GL_FRAMEBUFFER, screen.plainFrame);
  DrawScreenCanvases();
}

void FramePainter::Copy(unsigned from, unsigned to, Int2 fromSize, Int2 toSize) {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glBlitFramebuffer(0, 0, fromSize.x, fromSize.y, 0, 0, toSize.x, toSize.y, GL_COLOR_BUFFER_BIT,
                    fromSize == toSize ? GL_NEAREST : GL_LINEAR);
}

void FramePainter::CopyInto(const RenderTarget& target, unsigned texture, unsigned from) {
  glBindFramebuffer(GL_FRAMEBUFFER, m_copyFrame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  const Int2 size{target.Width(), target.Height()};
  Copy(from, m_copyFrame, size, size);
}

void FramePainter::Show(Int2 windowSize) { Copy(SurfaceOf(m_size).plainFrame, 0, m_size, windowSize); }

Bitmap FramePainter::Read() {
  Bitmap image(m_size.x, m_size.y), turned = image;
  glBindFramebuffer(GL_FRAMEBUFFER, SurfaceOf(m_size).plainFrame);
  glReadPixels(0, 0, m_size.x, m_size.y, GL_RGBA, GL_UNSIGNED_BYTE, turned.pixels.data());
  const size_t row = size_t(m_size.x) * 4;
  for (size_t y = 0; y < size_t(m_size.y); ++y)
    std::copy_n(&turned.pixels[y * row], row, &image.pixels[(size_t(m_size.y) - 1 - y) * row]);
  return image;
}

void FramePainter::DrawCamera(const Camera& camera, const Surface& surface) {
  const View view = View::Of(camera);
  m_list.Collect(view, camera.layers, &camera, m_store);
  Quat sunRotation;
  const Sun& sun = TheSun(sunRotation);
  if (!m_list.shapes.empty() || !m_list.clearShapes.empty()) {
    DrawLight(camera, sun, sunRotation);
    glBindFramebuffer(GL_FRAMEBUFFER, surface.smoothFrame);
    glViewport(0, 0, surface.size.x, surface.size.y);
  }
  Clear(camera, view);

  glEnable(GL_DEPTH_TEST);
  m_order.clear();
  for (uint32_t i = 0; i < m_list.shapes.size(); ++i)
    if (m_list.shapes[i].seen) m_order.push_back(i);
  SortByKind();
  m_shapes.Use();
  DrawShapes(m_list.shapes, false);

  glEnable(GL_BLEND);
  glDepthMask(GL_FALSE);
  DrawBlended();
  glDepthMask(GL_TRUE);
  glDisable(GL_BLEND);
  glDisable(GL_DEPTH_TEST);
}

void FramePainter::Clear(const Camera& camera, const View& view) {
  if (camera.clear == CameraClear::Nothing) return;
  const bool colors = camera.kind == CameraKind::Base && camera.clear != CameraClear::Depth;
  const Color back = camera.background;
  glClearColor(back.r * back.a, back.g * back.a, back.b * back.a, back.a);
  glClear(GL_DEPTH_BUFFER_BIT | (colors ? GL_COLOR_BUFFER_BIT : 0));
  if (!colors || camera.clear != CameraClear::Sky) return;
  m_sky.Use();
  const Vec2 reach = camera.orthographic ? Vec2() : camera.Reach(1);
  m_sky.Set("right", view.rotation * Vec3::Right() * reach.x);
  m_sky.Set("up", view.rotation * Vec3::Up() * reach.y);
  m_sky.Set("forward", view.rotation * Vec3::Forward());
  const Color horizon = HorizonOf(back);
  m_sky.Set("zenith", Vec3{back.r, back.g, back.b});
  m_sky.Set("horizon", Vec3{horizon.r, horizon.g, horizon.b});
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

// Maps of depth: what the sun sees of the things before the camera, and what the sky does

bool FramePainter::DrawDepths(const Camera& camera, Quat rotation, float reach, float texel, int most,
                              DepthMap& map) {
  map.drawn = false;
  const Quat back = rotation.Inverse();
  const auto bounds = [](const std::vector<Vec3>& points) {
    Bounds all{points[0], {}};
    for (const Vec3 point : points) all.Include(point);
    return all;
  };
  std::vector<Vec3> corners;
  for (const float distance : {camera.nearPlane, std::min(camera.farPlane, reach)})
    for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}})
      corners.push_back(back * camera.ViewportToWorld({corner.x, corner.y, distance}));
  const Bounds room = bounds(corners);
  std::vector<Vec3> seen;
  for (const DrawList::Shape& shape : m_list.shapes) {
    if (!shape.seen) continue;
    const Vec3 center = back * shape.center, around = Vec3::One() * shape.radius;
    seen.push_back(center - around);
    seen.push_back(center + around);
  }
  if (seen.empty()) return false;
  const Bounds things = bounds(seen);
  const auto larger = [](Vec3 a, Vec3 b) {
    return Vec3{std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)};
  };
  Vec3 low = larger(room.Min(), things.Min());
  Vec3 high = -larger(-room.Max(), -things.Max());
  if (high.x <= low.x || high.y <= low.y || high.z <= low.z) return false;

  // Steps of whole texels and a size that seldom changes keep the edges calm while the camera moves.
  const float size = std::ceil(std::max(high.x - low.x, high.y - low.y) / 4) * 4 + 1;
  const int resolution = std::min(most, static_cast<int>(size / texel));
  texel = size / static_cast<float>(resolution);
  low.x = std::floor(low.x / texel) * texel;
  low.y = std::floor(low.y / texel) * texel;
  high = {low.x + size, low.y + size, high.z};

  const Matrix eye = Matrix::Orthographic(low, high) * Matrix::Into({}, rotation);
  const Vec3 half{0.5f, 0.5f, 0.5f};
  map.toMap = Matrix::From({{0.5f, 0, 0}, {0, 0.5f, 0}, {0, 0, 0.5f}, half}) * eye;
  map.texel = texel;
  map.depth = high.z - low.z;
  map.drawn = true;

  m_order.clear();
  for (uint32_t i = 0; i < m_list.shapes.size(); ++i) {
    const DrawList::Shape& shape = m_list.shapes[i];
    if (!shape.casts) continue;
    const Vec3 center = back * shape.center;
    if (center.x + shape.radius >= low.x && center.x - shape.radius <= high.x &&
        center.y + shape.radius >= low.y && center.y - shape.radius <= high.y &&
        center.z - shape.radius <= high.z)
      m_order.push_back(i);
  }
  SortByKind();

  glBindTexture(GL_TEXTURE_2D, map.texture);
  if (map.resolution != resolution) {
    map.resolution = resolution;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, resolution, resolution, 0, GL_DEPTH_COMPONENT,
                 GL_FLOAT, nullptr);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, map.frame);
  glViewport(0, 0, resolution, resolution);
  glClear(GL_DEPTH_BUFFER_BIT);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_POLYGON_OFFSET_FILL);  // so that surfaces don't shade themselves
  glPolygonOffset(2.5f, 4);
  m_depths.Use();
  m_depths.Set("view", eye);
  DrawShapes(m_list.shapes, true);
  glDisable(GL_POLYGON_OFFSET_FILL);
  glDisable(GL_DEPTH_TEST);
  return true;
}

FramePainter::DepthMap::DepthMap(bool compares) {
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, 1, 1, 0, GL_DEPTH_COMPONENT, GL_FLOAT, nullptr);
  const float farthest[] = {1, 1, 1, 1};
  glTexParameterfv(GL_TEXTURE_2D, GL_TEXTURE_BORDER_COLOR, farthest);
  for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_BORDER);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
  if (compares) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
  glDrawBuffer(GL_NONE);
  glReadBuffer(GL_NONE);
}

FramePainter::DepthMap::~DepthMap() {
  glDeleteFramebuffers(1, &frame);
  glDeleteTextures(1, &texture);
}

// Shapes

// Everything that the light needs to know, for all shapes that the camera sees.
void FramePainter::DrawLight(const Camera& camera, const Sun& sun, Quat sunRotation) {
  const PostProcessing* effects = EffectsFor(camera);
  const bool shadows = camera.shadows && QualitySettings::Get().shadows && sun.shadowStrength > 0;
  const bool corners =
      camera.shadows && (!effects || !effects->ambientOcclusion || effects->ambientOcclusion->active);
  const bool hasShadows = shadows && DrawDepths(camera, sunRotation, sun.shadowDistance, kFinestShadow,
                                                QualitySettings::Get().shadowResolution, m_sunMap);
  const bool hasCorners =
      corners && DrawDepths(camera, Quat::Euler(90, 0, 0), sun.shadowDistance, kSkyTexel, 512, m_skyMap);
  m_shapes.Use();
  m_shapes.Set("view", m_list.Eye().matrix);
  m_shapes.Set("eye", m_list.Eye().eye);
  m_shapes.Set("toSun", sunRotation * -Vec3::Forward());
  m_shapes.Set("sunColor", ToLinear(sun.color, sun.intensity));
  m_shapes.Set("skyColor", ToLinear(sun.sky, sun.ambient));
  m_shapes.Set("groundColor", ToLinear(sun.ground, sun.ambient));
  const Vec3 horizon = ToLinear(HorizonOf(camera.background));
  m_shapes.Set("haze", Vec4{horizon.x, horizon.y, horizon.z, sun.haze / 1000});
  m_shapes.Set("grading", GradingFor(effects));

  m_shapes.Set("toShadow", m_sunMap.toMap);
  m_shapes.Set("shadowStrength", hasShadows ? sun.shadowStrength : 0);
  m_shapes.Set("shadowTexel", 1.0f / static_cast<float>(m_sunMap.resolution));
  m_shapes.Set("shadowOffset", m_sunMap.texel);
  m_shapes.Set("toSky", m_skyMap.toMap);
  m_shapes.Set("skyReach", kSkyReach);
  m_shapes.Set("skyStep", kSkyReach / m_skyMap.texel / static_cast<float>(m_skyMap.resolution));
  m_shapes.Set("skyDepth", hasCorners ? m_skyMap.depth : 0);
  m_shapes.Set("picture", 0);
  m_shapes.Set("shadows", 1);
  m_shapes.Set("heights", 2);
  glActiveTexture(GL_TEXTURE1);
  glBindTexture(GL_TEXTURE_2D, m_sunMap.texture);
  glActiveTexture(GL_TEXTURE2);
  glBindTexture(GL_TEXTURE_2D, m_skyMap.texture);
  glActiveTexture(GL_TEXTURE0);
}

void FramePainter::SortByKind() {
  std::sort(m_order.begin(), m_order.end(), [this](uint32_t a, uint32_t b) {
    const uint64_t kindA = m_list.shapes[a].kind, kindB = m_list.shapes[b].kind;
    return kindA != kindB ? kindA < kindB : a < b;
  });
}

// Those in m_order, as many at once as are of one kind.
void FramePainter::DrawShapes(const std::vector<DrawList::Shape>& shapes, bool onlyDepth) {
  if (m_order.empty()) return;
  m_upload.clear();
  for (const uint32_t index : m_order) m_upload.push_back(shapes[index].instance);
  Fill(GL_ARRAY_BUFFER, m_instances, m_upload);
  const auto kindOf = [&](size_t i) {
    const uint64_t kind = shapes[m_order[i]].kind;
    return onlyDepth ? kind >> 32 : kind;
  };
  for (size_t first = 0; first < m_order.size();) {
    size_t end = first + 1;
    while (end < m_order.size() && kindOf(end) == kindOf(first)) ++end;
    const uint64_t kind = shapes[m_order[first]].kind;
    const GpuStore::GpuMesh& mesh = m_store.MeshOf(DrawList::MeshOf(kind));

    glBindBuffer(GL_ARRAY_BUFFER, m_instances);
    for (GLuint i = 0; i < 6; ++i)
      Attribute(4 + i, 4, sizeof(ShapeInstance), first * sizeof(ShapeInstance) + i * 16, 1);
    glBindBuffer(GL_ARRAY_BUFFER, mesh.vertices);
    Attribute(0, 3, sizeof(ShapeVertex), offsetof(ShapeVertex, place), 0);
    Attribute(1, 3, sizeof(ShapeVertex), offsetof(ShapeVertex, normal), 0);
    Attribute(2, 3, sizeof(ShapeVertex), offsetof(ShapeVertex, inset), 0);
    Attribute(3, 2, sizeof(ShapeVertex), offsetof(ShapeVertex, uv), 0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.indices);
    if (!onlyDepth) {
      glBindTexture(GL_TEXTURE_2D, DrawList::TextureOf(kind));
      (mesh.closed ? glEnable : glDisable)(GL_CULL_FACE);
      glFrontFace(DrawList::IsMirrored(kind) ? GL_CCW : GL_CW);
    }
    glDrawElementsInstanced(GL_TRIANGLES, mesh.indexCount, GL_UNSIGNED_INT, nullptr, GLsizei(end - first));
    first = end;
  }
  glDisable(GL_CULL_FACE);
  for (GLuint i = 0; i < 10; ++i) {
    glVertexAttribDivisor(i, 0);
    glDisableVertexAttribArray(i);
  }
}

// Half-transparent things, lines, particles and canvases

void FramePainter::DrawBlended() {
  Fill(GL_ARRAY_BUFFER, m_flatVertices, m_list.vertices);
  Fill(GL_ELEMENT_ARRAY_BUFFER, m_flatIndices, m_list.indices);
  const auto& blended = m_list.blended;
  for (size_t i = 0; i < blended.size(); ++i) {
    const DrawList::Blended& item = blended[i];
    if (item.kind == DrawList::Blended::kShape) {
      m_order.clear();
      for (; i < blended.size() && blended[i].kind == DrawList::Blended::kShape; ++i)
        m_order.push_back(uint32_t(blended[i].index));
      --i;
      m_shapes.Use();
      DrawShapes(m_list.clearShapes, false);
    } else if (item.kind == DrawList::Blended::kCanvas) {
      const CanvasPicture& canvas = *CanvasPicture::All()[item.index];
      DrawCanvas(canvas, m_list.Eye().matrix * Matrix::From(canvas.toSpace));
    } else {
      const DrawList::Flat& flat = m_list.flats[item.index];
      BeginFlats(m_flatVertices, m_flatIndices, m_list.Eye().matrix);
      DrawFlat(flat.look, flat.adds, flat.texture, CanvasBatch().clip, flat.first, flat.count);
    }
  }
}

void FramePainter::BeginFlats(unsigned vertices, unsigned indices, const Matrix& view) {
  m_flats.Use();
  m_flats.Set("view", view);
  m_flats.Set("picture", 0);
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  Attribute(0, 3, sizeof(CanvasVertex), offsetof(CanvasVertex, position), 0);
  Attribute(1, 2, sizeof(CanvasVertex), offsetof(CanvasVertex, uv), 0);
  glEnableVertexAttribArray(2);
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(CanvasVertex),
                        Offset(offsetof(CanvasVertex, color)));
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
}

void FramePainter::DrawFlat(FlatLook look, bool adds, unsigned texture, const Rect& clip, size_t first,
                            size_t count) {
  m_flats.Set("look", static_cast<int>(look));
  m_flats.Set("covers", adds ? 0.0f : 1.0f);
  m_flats.Set("clip", Vec4{clip.x, clip.y, clip.x + clip.width, clip.y + clip.height});
  glBindTexture(GL_TEXTURE_2D, texture);
  glDrawElements(GL_TRIANGLES, GLsizei(count), GL_UNSIGNED_INT, Offset(first * sizeof(uint32_t)));
}

void FramePainter::DrawCanvas(const CanvasPicture& canvas, const Matrix& view) {
  GpuCanvas& there = m_canvases[canvas.Id()];
  if (there.version != canvas.Version()) {
    if (there.vertices == 0) {
      glGenBuffers(1, &there.vertices);
      glGenBuffers(1, &there.indices);
    }
    there.version = canvas.Version();
    Fill(GL_ARRAY_BUFFER, there.vertices, canvas.vertices);
    Fill(GL_ELEMENT_ARRAY_BUFFER, there.indices, canvas.indices);
  }
  BeginFlats(there.vertices, there.indices, view);
  size_t first = 0;
  for (const CanvasBatch& batch : canvas.batches) {
    const FlatLook look = !batch.texture                                    ? FlatLook::Plain
                          : batch.texture->Format() == TextureFormat::Color ? FlatLook::Picture
                          : batch.texture->Format() == TextureFormat::Alpha ? FlatLook::Alpha
                                                                            : FlatLook::Distance;
    DrawFlat(look, false, m_store.TextureName(batch.texture), batch.clip, first, batch.indexCount);
    first += batch.indexCount;
  }
}

void FramePainter::DrawScreenCanvases() {
  std::vector<const CanvasPicture*> canvases;
  for (const CanvasPicture* canvas : CanvasPicture::All())
    if (canvas->visible && canvas->place == CanvasPicture::Place::Screen && !canvas->batches.empty())
      canvases.push_back(canvas);
  std::stable_sort(canvases.begin(), canvases.end(), [](const auto* a, const auto* b) {
    return a->sortingLayer != b->sortingLayer ? a->sortingLayer < b->sortingLayer
                                              : a->sortingOrder < b->sortingOrder;
  });
  const Int2 size = Screen::Size();
  const Matrix pixels = Matrix::Orthographic({0, 0, -1e4f}, {float(size.x), float(size.y), 1e4f});
  glEnable(GL_BLEND);
  for (const CanvasPicture* canvas : canvases) DrawCanvas(*canvas, pixels * Matrix::From(canvas->toSpace));
  glDisable(GL_BLEND);
}

}  // namespace engine
