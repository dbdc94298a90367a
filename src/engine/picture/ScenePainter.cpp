/*
 * Draws what a camera sees into a frame, and also screen canvases or a single picture. Draw
 * collects the shapes into m_list, fills the depth maps for sun and sky, and then paints solid
 * shapes, sky and blended things in that order. m_order holds the indices of the shapes to draw
 * next; DrawShapes uploads them and draws neighbours of the same kind in one call. Flat things go
 * through BeginFlats, which binds buffers and view, and then DrawFlat. Methods that switch on the
 * depth test, blending or culling switch it off again.
 */
#include "engine/picture/ScenePainter.h"

#include <epoxy/gl.h>

#include "engine/picture/Camera.h"
#include "engine/picture/Geometry.h"
#include "engine/picture/QualitySettings.h"
#include "engine/picture/Shaders.h"

namespace engine {

namespace {

constexpr float kFinestShadow = 0.03f;  // the width of a texel in the world; finer ones would look hard
constexpr float kSkyTexel = 0.1f;       // of the map that tells how much sky reaches a place
constexpr int kMostSkyPixels = 512;

const void* Offset(size_t bytes) { return reinterpret_cast<const void*>(bytes); }

// Reads from the buffer bound to GL_ARRAY_BUFFER. A perInstance of 1 moves on once per instance, 0
// once per vertex.
void Attribute(GLuint place, GLint count, size_t stride, size_t offset, GLuint perInstance = 0) {
  glEnableVertexAttribArray(place);
  glVertexAttribPointer(place, count, GL_FLOAT, GL_FALSE, GLsizei(stride), Offset(offset));
  glVertexAttribDivisor(place, perInstance);
}

template <class T>
void Fill(GLenum kind, GLuint buffer, const std::vector<T>& items) {
  glBindBuffer(kind, buffer);
  glBufferData(kind, GLsizeiptr(items.size() * sizeof(T)), items.data(), GL_STREAM_DRAW);
}

Vec3 Lower(Vec3 a, Vec3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
Vec3 Higher(Vec3 a, Vec3 b) { return -Lower(-a, -b); }

// The box around the shapes that the camera sees up to a distance, in a space turned by the rotation. False
// when there are none.
bool FindSeen(const Camera& camera, float distance, Quat back, const std::vector<DrawList::Shape>& shapes,
              Vec3& low, Vec3& high) {
  // The limits start inside out, so the first point sets them. With no seen shape, low2 and high2
  // stay so and the last test fails.
  constexpr float kFar = 1e9f;
  Vec3 viewLow = Vec3::One() * kFar, viewHigh = -viewLow, low2 = viewLow, high2 = viewHigh;
  for (const float z : {camera.nearPlane, std::min(camera.farPlane, distance)})
    for (const Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
      const Vec3 point = back * camera.ViewportToWorld({corner.x, corner.y, z});
      viewLow = Lower(viewLow, point);
      viewHigh = Higher(viewHigh, point);
    }
  for (const DrawList::Shape& shape : shapes) {
    if (!shape.seen) continue;
    const Vec3 center = back * shape.center, around = Vec3::One() * shape.radius;
    low2 = Lower(low2, center - around);
    high2 = Higher(high2, center + around);
  }
  low = Higher(viewLow, low2);
  high = Lower(viewHigh, high2);
  return high.x > low.x && high.y > low.y && high.z > low.z;
}

}  // namespace

ScenePainter::ScenePainter(bool isHurried)
    : m_isHurried(isHurried),
      m_depths("depths", std::string(kShapePlace) + kDepthVertexShader, kDepthFragmentShader),
      m_cutDepths("depths", std::string(kShapePlace) + kDepthVertexShader, kCutDepthFragmentShader),
      m_sky("sky", kSkyVertexShader, kSkyFragmentShader) {
  glGenVertexArrays(1, &m_array);
  glBindVertexArray(m_array);
  for (unsigned* buffer : {&m_instances, &m_flatVertices, &m_flatIndices}) glGenBuffers(1, buffer);
  glFrontFace(GL_CW);
  // Equal depths pass, because a renderer with several materials draws the same surface again.
  glDepthFunc(GL_LEQUAL);
  // Colours arrive already multiplied by their alpha.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

ScenePainter::~ScenePainter() {
  for (const auto& [id, canvas] : m_canvases) Free(canvas);
  for (const unsigned buffer : {m_instances, m_flatVertices, m_flatIndices}) glDeleteBuffers(1, &buffer);
  glDeleteVertexArrays(1, &m_array);
}

void ScenePainter::Free(const GpuCanvas& canvas) {
  glDeleteBuffers(1, &canvas.vertices);
  glDeleteBuffers(1, &canvas.indices);
}

void ScenePainter::Clean() {
  m_store.Clean();
  const auto& all = CanvasPicture::All();
  std::erase_if(m_canvases, [&](const auto& entry) {
    const bool lives =
        std::any_of(all.begin(), all.end(), [&](const auto* canvas) { return canvas->Id() == entry.first; });
    if (!lives) Free(entry.second);
    return !lives;
  });
}

void ScenePainter::Draw(const Camera& camera, int layers, unsigned frame, Int2 size) {
  View view = View::Of(camera, size.y);
  if (!m_isHurried) view.pixels *= 2;  // rounder shapes
  m_list.Collect(view, layers, &camera, m_store);
  // DrawDepths may return without drawing, and a map of an earlier frame mustn't count then.
  m_sunMap.isDrawn = m_skyMap.isDrawn = false;
  if (!m_list.shapes.empty() || !m_list.clearShapes.empty()) {
    m_light = SceneLight::For(camera);
    if (m_light.shadowStrength > 0)
      DrawDepths(camera, m_light.sunRotation, kFinestShadow, QualitySettings::Get().shadowResolution,
                 m_sunMap);
    if (m_light.cornersDarken) {
      DrawDepths(camera, Quat::Euler(90, 0, 0), kSkyTexel, kMostSkyPixels, m_skyMap);
      m_skyMap.GatherSurroundings();
    }
  }
  // Only now, as DrawDepths binds frames and sets viewports of its own.
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glViewport(0, 0, size.x, size.y);
  Clear(camera);

  glEnable(GL_DEPTH_TEST);
  m_order.clear();
  for (uint32_t i = 0; i < m_list.shapes.size(); ++i)
    if (m_list.shapes[i].seen) m_order.push_back(i);
  SortForDrawing();
  DrawShapes(m_list.shapes, false);
  if (camera.kind == CameraKind::Base && camera.clear == CameraClear::Sky) DrawSky(camera);

  glEnable(GL_BLEND);
  // Blended things are hidden by solid ones but don't hide each other. The mask has to be on again
  // afterwards, because glClear leaves depths alone while it is off.
  glDepthMask(GL_FALSE);
  DrawBlended();
  glDepthMask(GL_TRUE);
  glDisable(GL_BLEND);
  glDisable(GL_DEPTH_TEST);
}

void ScenePainter::Clear(const Camera& camera) {
  if (camera.clear == CameraClear::Nothing) return;
  // A camera that isn't a Base one keeps the colours that are already there.
  const bool colors = camera.kind == CameraKind::Base && camera.clear != CameraClear::Depth;
  const Color back = camera.background;
  // Multiplied by alpha, to match the blending: red 1 with alpha 0.5 is cleared to 0.5.
  glClearColor(back.r * back.a, back.g * back.a, back.b * back.a, back.a);
  glClear(GL_DEPTH_BUFFER_BIT | (colors ? GL_COLOR_BUFFER_BIT : 0));
}

// After the solid shapes, and so only where none of them is.
void ScenePainter::DrawSky(const Camera& camera) {
  const Color back = camera.background;
  m_sky.Use();
  const Quat rotation = m_list.Eye().rotation;
  const Vec2 reach = camera.orthographic ? Vec2() : camera.Reach(1);
  m_sky.Set("right", rotation.Right() * reach.x);
  m_sky.Set("up", rotation.Up() * reach.y);
  m_sky.Set("forward", rotation.Forward());
  const Color horizon = HorizonOf(back);
  m_sky.Set("zenith", Vec3{back.r, back.g, back.b});
  m_sky.Set("horizon", Vec3{horizon.r, horizon.g, horizon.b});
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

// The shapes before the camera as a light sees them, with all that could throw a shadow on them.
void ScenePainter::DrawDepths(const Camera& camera, Quat rotation, float texel, int mostPixels,
                              DepthMap& map) {
  const Quat back = rotation.Inverse();
  Vec3 low, high;
  // isDrawn stays false then, and the shapes are painted without this map.
  if (!FindSeen(camera, m_light.reach, back, m_list.shapes, low, high)) return;

  // Steps of whole texels and a size that seldom changes keep the edges calm while the camera moves.
  const float size = std::ceil(std::max(high.x - low.x, high.y - low.y) / 4) * 4 + 1;
  // A seen box 10 wide gives a size of 13, and at a texel of 0.03 that makes 433 pixels. A size of
  // 41 would need 1366, so a limit of 1024 widens the texel to about 0.04.
  const int resolution = std::min(mostPixels, static_cast<int>(size / texel));
  texel = size / static_cast<float>(resolution);
  // Moves the corner down by less than a texel. The spare 1 in size makes up for it as long as a
  // texel is no wider than 1, so the far edge is still covered.
  low.x = std::floor(low.x / texel) * texel;
  low.y = std::floor(low.y / texel) * texel;
  high = {low.x + size, low.y + size, high.z};

  // Into the light's space first, then to -1..1; toMap goes on to 0..1, as textures are read.
  const Matrix eye = Matrix::Orthographic(low, high) * Matrix::Into({}, rotation);
  const Vec3 half{0.5f, 0.5f, 0.5f};
  map.toMap = Matrix::From({{0.5f, 0, 0}, {0, 0.5f, 0}, {0, 0, 0.5f}, half}) * eye;
  map.texel = texel;
  map.depth = high.z - low.z;
  map.isDrawn = true;
  map.Resize(resolution);

  m_order.clear();
  for (uint32_t i = 0; i < m_list.shapes.size(); ++i) {
    const DrawList::Shape& shape = m_list.shapes[i];
    if (!shape.casts) continue;
    const Vec3 center = back * shape.center, around = Vec3::One() * shape.radius;
    const Vec3 from = center - around, to = center + around;
    // Nothing is tested against low.z: a shape between the light and the box can throw a shadow
    // into it, one beyond high.z can't.
    if (to.x >= low.x && from.x <= high.x && to.y >= low.y && from.y <= high.y && from.z <= high.z)
      m_order.push_back(i);
  }
  std::ranges::sort(m_order, {}, [this](uint32_t i) { return std::pair(DepthKindOf(m_list.shapes[i]), i); });

  glBindFramebuffer(GL_FRAMEBUFFER, map.frame);
  glViewport(0, 0, resolution, resolution);
  glClear(GL_DEPTH_BUFFER_BIT);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_POLYGON_OFFSET_FILL);  // so that surfaces don't shade themselves
  glPolygonOffset(2.5f, 4);
  m_depthView = eye;
  DrawShapes(m_list.shapes, true);
  glDisable(GL_POLYGON_OFFSET_FILL);
  glDisable(GL_DEPTH_TEST);
}

// What is hidden needn't be painted if what hides it came first: so the near before the far, and boxes and
// planes, which the ground is made of, after all else.
void ScenePainter::SortForDrawing() {
  // Box meshes of every detail are taken to have the lowest numbers, up to lastBox.
  const int lastBox = GpuStore::ShapeNumber(ShapeKind::Box, kShapeDetails - 1),
            plane = GpuStore::ShapeNumber(ShapeKind::Plane, 0);
  std::ranges::sort(m_order, {}, [&](uint32_t i) {
    const DrawList::Shape& shape = m_list.shapes[i];
    const int mesh = DrawList::Kind(shape.kind).mesh;
    // Kind goes before distance, which keeps batches whole; the near come first only within one
    // kind.
    return std::tuple(mesh == plane ? 2 : mesh <= lastBox ? 1 : 0, shape.kind, shape.distance, i);
  });
}

uint64_t ScenePainter::DepthKindOf(const DrawList::Shape& shape) const {
  // Paint and eaten are left out, so shapes that differ in those alone share a batch. The texture
  // stays for its holes, mirrored for the winding.
  const DrawList::Kind kind(shape.kind);
  return DrawList::Kind::Of(shape.depthMesh, 0, kind.texture, false, kind.mirrored);
}

void ScenePainter::UseDepthProgram(bool textured) {
  Program& program = textured ? m_cutDepths : m_depths;
  program.Use();
  program.Set("view", m_depthView);
  program.Set("picture", 0);
}

void ScenePainter::UseShapeProgram(const DrawList::Kind& kind, bool solid) {
  const DrawList::Paint& own = m_list.paints[kind.paint];
  const int detail = QualitySettings::Get().shaderDetail;
  const bool isTextured = kind.texture != m_store.TextureName(nullptr);
  // The variant follows from what this frame has: without a shadow map there are no shadow
  // samples, with full detail and no hurry 12, otherwise 4. Solid shapes with a texture or a
  // material in their paint may have holes; clear ones only if eaten.
  Program& program = m_shaders.ForShapes(
      own.material, {.shadowSamples = !m_sunMap.isDrawn                                        ? 0
                                      : detail >= QualitySettings::kFullDetail && !m_isHurried ? 12
                                                                                               : 4,
                     .skySamples = !m_skyMap.isDrawn ? 0
                                   : m_isHurried     ? 1
                                                     : 4,
                     .grading = m_light.grading.has_value(),
                     .shine = detail >= QualitySettings::kMiddleDetail,
                     .texture = isTextured,
                     .holes = kind.eaten || (solid && (isTextured || own.material))});
  program.Use();
  program.Set("view", m_list.Eye().matrix);
  program.Set("solid", solid);
  m_light.Set(program, m_list.Eye().eye, m_sunMap, m_skyMap);
  // The renderer's own values win over the material's, and those over the global ones.
  program.SetAll({own.own, own.material, &Material::Globals()}, m_store);
}

// Those in m_order, as many at once as are of one kind.
void ScenePainter::DrawShapes(const std::vector<DrawList::Shape>& shapes, bool onlyDepth) {
  if (m_order.empty()) return;
  // Instances are uploaded in the order of m_order, so each run of one kind lies in one piece.
  m_upload.clear();
  for (const uint32_t index : m_order) m_upload.push_back(shapes[index].instance);
  Fill(GL_ARRAY_BUFFER, m_instances, m_upload);
  const unsigned plain = m_store.TextureName(nullptr);
  const auto kindOf = [&](size_t i) {
    return onlyDepth ? DepthKindOf(shapes[m_order[i]]) : shapes[m_order[i]].kind;
  };
  std::optional<std::tuple<size_t, bool, bool>> program;  // what chose the one in use
  // Each round draws the run from first up to end. With kinds A A B there are two calls, for 2
  // instances and 1.
  for (size_t first = 0; first < m_order.size();) {
    size_t end = first + 1;
    while (end < m_order.size() && kindOf(end) == kindOf(first)) ++end;
    const DrawList::Kind kind(kindOf(first));
    const GpuStore::GpuMesh& mesh = m_store.MeshOf(kind.mesh);
    // A new mesh, or another texture that isn't plain either, needs no other program; only a
    // change in these three does. The first round always sets one, as program is empty.
    const std::tuple wanted(kind.paint, kind.texture != plain, kind.eaten);
    if (std::exchange(program, wanted) != wanted)
      onlyDepth ? UseDepthProgram(kind.texture != plain) : UseShapeProgram(kind, &shapes == &m_list.shapes);
    (mesh.closed ? glEnable : glDisable)(GL_CULL_FACE);
    glFrontFace(kind.mirrored ? GL_CCW : GL_CW);
    glBindTexture(GL_TEXTURE_2D, kind.texture);
    // An instance is read as six groups of four floats, 16 bytes each, at places 4 to 9. The
    // offset starts at this run's first instance, so the draw call can count from 0.
    glBindBuffer(GL_ARRAY_BUFFER, m_instances);
    for (GLuint i = 0; i < 6; ++i)
      Attribute(4 + i, 4, sizeof(ShapeInstance), first * sizeof(ShapeInstance) + i * 16, 1);
    glBindBuffer(GL_ARRAY_BUFFER, mesh.vertices);
    Attribute(0, 3, sizeof(ShapeVertex), offsetof(ShapeVertex, place));
    Attribute(1, 3, sizeof(ShapeVertex), offsetof(ShapeVertex, normal));
    Attribute(2, 3, sizeof(ShapeVertex), offsetof(ShapeVertex, inset));
    Attribute(3, 2, sizeof(ShapeVertex), offsetof(ShapeVertex, uv));
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.indices);
    glDrawElementsInstanced(GL_TRIANGLES, mesh.indexCount, GL_UNSIGNED_INT, nullptr, GLsizei(end - first));
    first = end;
  }
  glDisable(GL_CULL_FACE);
  // Flat things use places 0 to 2 and mustn't read the rest from old buffers.
  for (GLuint i = 3; i < 10; ++i) glDisableVertexAttribArray(i);
}

// Half-transparent shapes, lines, particles and canvases, from the farthest to the nearest.
void ScenePainter::DrawBlended() {
  // The flats share one pair of buffers, filled once here; each is a range of indices in it.
  Fill(GL_ARRAY_BUFFER, m_flatVertices, m_list.vertices);
  Fill(GL_ELEMENT_ARRAY_BUFFER, m_flatIndices, m_list.indices);
  const auto& blended = m_list.blended;
  const Matrix& view = m_list.Eye().matrix;
  for (size_t i = 0; i < blended.size();) {
    const DrawList::Blended& item = blended[i];
    if (item.kind == DrawList::Blended::kShape) {
      // Neighbouring shapes are drawn together, in the order of the list. For shape, shape, line,
      // shape that makes one round with two, the line, and one with the last.
      m_order.clear();
      for (; i < blended.size() && blended[i].kind == DrawList::Blended::kShape; ++i)
        m_order.push_back(static_cast<uint32_t>(blended[i].index));
      DrawShapes(m_list.clearShapes, false);
      continue;
    }
    if (item.kind == DrawList::Blended::kCanvas) {
      // The index counts in All(), so no canvas may come or go between Collect and here.
      const CanvasPicture& canvas = *CanvasPicture::All()[item.index];
      DrawCanvas(canvas, view * Matrix::From(canvas.toSpace));
    } else {
      const DrawList::Flat& flat = m_list.flats[item.index];
      // Bound anew each time, since DrawShapes and DrawCanvas leave other buffers at the same
      // places.
      BeginFlats(m_flatVertices, m_flatIndices, view);
      DrawFlat(flat, m_list.paints[flat.paint], CanvasBatch().clip);
    }
    ++i;
  }
}

void ScenePainter::BeginFlats(unsigned vertices, unsigned indices, const Matrix& view) {
  m_flatView = view;
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  Attribute(0, 3, sizeof(CanvasVertex), offsetof(CanvasVertex, position));
  Attribute(1, 2, sizeof(CanvasVertex), offsetof(CanvasVertex, uv));
  glEnableVertexAttribArray(2);
  // Four bytes from 0 to 255, read as 0 to 1; Attribute handles floats only.
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(CanvasVertex),
                        Offset(offsetof(CanvasVertex, color)));
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
}

// BeginFlats has to come before, for the buffers and m_flatView.
void ScenePainter::DrawFlat(const DrawList::Flat& flat, const DrawList::Paint& paint, const Rect& clip) {
  Program& program = m_shaders.ForFlats(paint.material, flat.look);
  program.Use();
  program.Set("view", m_flatView);
  program.Set("picture", 0);
  // An alpha of 0 under this blending adds the colour and keeps all that lies behind.
  program.Set("covers", flat.adds ? 0.0f : 1.0f);
  program.Set("multiplied", flat.multiplied);
  program.Set("clip", Vec4{clip.x, clip.y, clip.x + clip.width, clip.y + clip.height});
  program.SetAll({paint.own, paint.material, &Material::Globals()}, m_store);
  glBindTexture(GL_TEXTURE_2D, flat.texture);
  // first counts indices, so 6 becomes byte 24.
  glDrawElements(GL_TRIANGLES, GLsizei(flat.count), GL_UNSIGNED_INT, Offset(flat.first * sizeof(uint32_t)));
}

void ScenePainter::DrawCanvas(const CanvasPicture& canvas, const Matrix& view) {
  GpuCanvas& there = m_canvases[canvas.Id()];
  // The buffers are filled only when the version differs, so a changed canvas must change its
  // version to be seen.
  if (there.version != canvas.Version()) {
    // GL never hands out buffer 0, so 0 means that none were made yet.
    if (there.vertices == 0) {
      glGenBuffers(1, &there.vertices);
      glGenBuffers(1, &there.indices);
    }
    there.version = canvas.Version();
    Fill(GL_ARRAY_BUFFER, there.vertices, canvas.vertices);
    Fill(GL_ELEMENT_ARRAY_BUFFER, there.indices, canvas.indices);
  }
  BeginFlats(there.vertices, there.indices, view);
  uint32_t first = 0;
  for (const CanvasBatch& batch : canvas.batches) {
    DrawList::Flat flat = FlatWith(batch.texture);
    flat.adds = batch.material && batch.material->shader == "Glow";
    // Batches lie one after another: counts of 6 and 12 start at 0 and 6.
    flat.first = std::exchange(first, first + batch.indexCount);
    flat.count = batch.indexCount;
    DrawFlat(flat, {batch.material.get(), nullptr}, batch.clip);
  }
}

DrawList::Flat ScenePainter::FlatWith(const std::shared_ptr<Texture>& texture) {
  DrawList::Flat flat{};
  flat.texture = m_store.TextureName(texture);
  if (!texture) return flat;
  // A texture without pixels is taken to hold colours already multiplied by alpha, as drawing with
  // this blending leaves them.
  flat.multiplied = !texture->HasPixels();
  flat.look = texture->Format() == TextureFormat::Color   ? FlatLook::Picture
              : texture->Format() == TextureFormat::Alpha ? FlatLook::Alpha
                                                          : FlatLook::Distance;
  return flat;
}

void ScenePainter::DrawScreenCanvases(Int2 screenSize) {
  std::vector<const CanvasPicture*> canvases;
  for (const CanvasPicture* canvas : CanvasPicture::All())
    if (canvas->visible && canvas->place == CanvasPicture::Place::Screen && !canvas->batches.empty())
      canvases.push_back(canvas);
  std::stable_sort(canvases.begin(), canvases.end(), [](const auto* a, const auto* b) {
    return a->sortingLayer != b->sortingLayer ? a->sortingLayer < b->sortingLayer
                                              : a->sortingOrder < b->sortingOrder;
  });
  const Matrix pixels = Matrix::Orthographic(
      {0, 0, -1e4f}, {static_cast<float>(screenSize.x), static_cast<float>(screenSize.y), 1e4f});
  glEnable(GL_BLEND);
  for (const CanvasPicture* canvas : canvases) DrawCanvas(*canvas, pixels * Matrix::From(canvas->toSpace));
  glDisable(GL_BLEND);
}

void ScenePainter::DrawPicture(const std::shared_ptr<Texture>& texture, const Material& material) {
  // With an identity view these corners fill the whole target. Blending isn't switched on here;
  // Draw and DrawScreenCanvases leave it off.
  const std::vector<CanvasVertex> corners{
      {{-1, -1}, {0, 0}}, {{-1, 1}, {0, 1}}, {{1, 1}, {1, 1}}, {{1, -1}, {1, 0}}};
  const std::vector<uint32_t> indices{0, 1, 2, 0, 2, 3};
  Fill(GL_ARRAY_BUFFER, m_flatVertices, corners);
  Fill(GL_ELEMENT_ARRAY_BUFFER, m_flatIndices, indices);
  BeginFlats(m_flatVertices, m_flatIndices, Matrix::From({}));
  DrawList::Flat flat = FlatWith(texture);
  flat.count = 6;
  DrawFlat(flat, {&material, nullptr}, CanvasBatch().clip);
}

}  // namespace engine
