/*
 * Holds the graphics side's copies of textures and meshes and sends them again when their sources
 * have changed. TextureName and MeshNumber make an entry at the first request and bring it up to
 * date at later ones, so they have to be asked anew before a changed source is drawn. Entries
 * don't keep their sources alive; Clean deletes the copies whose source is gone. The built-in
 * shapes are sent once, in the constructor, and stay as long as the store.
 */
#include "engine/picture/GpuStore.h"

#include <epoxy/gl.h>

#include "engine/picture/Geometry.h"
#include "engine/picture/RenderTarget.h"

namespace engine {

namespace {
// Room for 20 kinds of 5 details each, as ShapeNumber counts them: kind 19 in detail 4 is 99.
constexpr int kFirstMesh = 100;  // below are the numbers of shapes

void SetFilter(bool smooth, bool repeats, bool reduced = false) {
  const GLint filter = smooth ? GL_LINEAR : GL_NEAREST, edge = repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  // Set in any case: by default GL shrinks with mipmaps, and a texture without them would count as
  // incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, reduced && smooth ? GL_LINEAR_MIPMAP_LINEAR : filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
}

template <class Entries, class Free>
void RemoveGone(Entries& entries, Free&& free) {
  std::erase_if(entries, [&](const auto& entry) {
    // Built-in shapes are given no source and would look expired from the start; lasting keeps
    // them.
    const bool isGone = entry.second.source.expired() && !entry.second.lasting;
    if (isGone) free(entry.second);
    return isGone;
  });
}

void FreeMesh(const GpuStore::GpuMesh& mesh) {
  glDeleteBuffers(1, &mesh.vertices);
  glDeleteBuffers(1, &mesh.indices);
}
}  // namespace

GpuStore::GpuStore() {
  glGenTextures(1, &m_white);
  glBindTexture(GL_TEXTURE_2D, m_white);
  const uint32_t white = ~0u;
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &white);
  SetFilter(false, false);
  for (const auto& [name, value] : EnumInfoOf(static_cast<ShapeKind*>(nullptr)).values)
    for (int detail = 0; detail < kShapeDetails; ++detail) {
      const ShapeKind shape = static_cast<ShapeKind>(value);
      // This kind has no fixed geometry, and MakeGeometry would answer with a box.
      if (shape == ShapeKind::Mesh) continue;
      GpuMesh& mesh = m_meshes[ShapeNumber(shape, detail)];
      Send(mesh, MakeGeometry(shape, detail));
      mesh.lasting = true;
      mesh.closed = shape != ShapeKind::Plane && shape != ShapeKind::Quad;
    }
}

GpuStore::~GpuStore() {
  glDeleteTextures(1, &m_white);
  for (const auto& [id, texture] : m_textures) glDeleteTextures(1, &texture.name);
  for (const auto& [number, mesh] : m_meshes) FreeMesh(mesh);
}

unsigned GpuStore::TextureName(const std::shared_ptr<Texture>& texture) {
  if (!texture) return m_white;
  GpuTexture& there = m_textures[texture->Id()];
  Send(there, *texture);
  if (there.source.expired()) there.source = texture;
  return there.name;
}

void GpuStore::Send(GpuTexture& there, Texture& texture) {
  const bool isNew = there.name == 0;
  int firstRow = 0, rows = 0;
  bool changed = texture.TakeChangedRows(firstRow, rows);
  // Another painter may have taken what changed before this one.
  if (isNew && texture.HasPixels()) {
    firstRow = 0;
    rows = texture.Height();
    changed = true;
  }
  // A changed filter or edge alone goes on from here, but stops again before any pixels are sent.
  if (!isNew && !changed && there.smooth == texture.smooth && there.repeats == texture.repeats) return;

  const bool color = texture.Format() == TextureFormat::Color;
  const auto* target = dynamic_cast<const RenderTarget*>(&texture);
  const bool reduced = color && texture.shrinks && !target;
  if (isNew) glGenTextures(1, &there.name);
  glBindTexture(GL_TEXTURE_2D, there.name);
  there.smooth = texture.smooth;
  there.repeats = texture.repeats;
  SetFilter(there.smooth, there.repeats, reduced);

  const GLenum given = color ? GL_RGBA : GL_RED;
  std::vector<uint8_t> clear;  // what targets begin with
  // resize fills with zeros, so targets begin black and transparent; without data, GL would leave
  // the content undefined.
  if (isNew && target) clear.resize(size_t(texture.Width()) * size_t(texture.Height()) * 4);
  // Memory is laid out once, so size and format must stay the same as long as the entry lives.
  if (isNew)
    glTexImage2D(GL_TEXTURE_2D, 0,
                 target && target->IsPrecise() ? GL_RGBA16F
                 : color                       ? GL_RGBA8
                                               : GL_R8,
                 texture.Width(), texture.Height(), 0, given, GL_UNSIGNED_BYTE,
                 target ? clear.data() : nullptr);
  if (!changed) return;
  // There the lowest row comes first.
  const size_t rowBytes = size_t(texture.Width()) * size_t(texture.BytesPerPixel());
  std::vector<uint8_t> turned(size_t(rows) * rowBytes);
  for (int row = 0; row < rows; ++row)
    std::copy_n(&texture.Pixels()[size_t(firstRow + row) * rowBytes], rowBytes,
                &turned[size_t(rows - 1 - row) * rowBytes]);
  // Rows of one byte per pixel can have any length, and by default GL expects each row to start at
  // a multiple of 4.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  // Of 10 rows, those numbered 2 to 4 from the top become 5 to 7 from the bottom: the offset is 10
  // - 2 - 3 = 5, and turned holds row 4 first.
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, texture.Height() - firstRow - rows, texture.Width(), rows, given,
                  GL_UNSIGNED_BYTE, turned.data());
  if (reduced) glGenerateMipmap(GL_TEXTURE_2D);
}

void GpuStore::Send(GpuMesh& there, const Geometry& geometry) {
  // Later versions go into the same two buffers, so vertex arrays that name them stay valid.
  if (there.vertices == 0) {
    glGenBuffers(1, &there.vertices);
    glGenBuffers(1, &there.indices);
  }
  // The index buffer is filled through the same target, so that no vertex array is disturbed.
  const auto fill = [](GLuint buffer, const auto& items) {
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(items.size() * sizeof items[0]), items.data(), GL_STATIC_DRAW);
  };
  fill(there.vertices, geometry.vertices);
  fill(there.indices, geometry.indices);
  there.indexCount = static_cast<int>(geometry.indices.size());
}

int GpuStore::ShapeNumber(ShapeKind shape, int detail) {
  return static_cast<int>(shape) * kShapeDetails + detail;
}

int GpuStore::MeshNumber(const std::shared_ptr<Mesh>& mesh) {
  const int number = kFirstMesh + mesh->Id();
  GpuMesh& there = m_meshes[number];
  // The number stays the same through all versions of a mesh; just the content behind it is
  // replaced.
  if (there.version != mesh->Version()) {
    Send(there, MakeGeometry(*mesh));
    there.version = mesh->Version();
    there.bounds = mesh->GetBounds();
    there.source = mesh;
  }
  return number;
}

void GpuStore::Clean() {
  RemoveGone(m_textures, [](const GpuTexture& texture) { glDeleteTextures(1, &texture.name); });
  RemoveGone(m_meshes, FreeMesh);
}

}  // namespace engine
