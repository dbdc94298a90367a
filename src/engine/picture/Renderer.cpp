/*
 * Keeps a list of the living renderers and, for each, its materials and the values that replace
 * theirs. m_index is a renderer's own place in that list, so the destructor finds it without a
 * search.
 */
#include "engine/picture/Renderer.h"

namespace engine {

namespace {
std::vector<Renderer*> g_all;
}

const std::vector<Renderer*>& Renderer::All() { return g_all; }

Renderer::Renderer() : m_index(g_all.size()) { g_all.push_back(this); }

Renderer::~Renderer() {
  // The last one moves into the gap, so the order of the list can change.
  g_all[m_index] = g_all.back();
  g_all[m_index]->m_index = m_index;
  g_all.pop_back();
}

const std::vector<std::shared_ptr<Material>>& Renderer::SharedMaterials() const {
  static const std::vector<std::shared_ptr<Material>> plain{Material::Default()};
  return materials.empty() ? plain : materials;
}

void Renderer::SetSharedMaterials(std::vector<std::shared_ptr<Material>> shared) {
  materials = std::move(shared);
  std::erase(materials, nullptr);
}

std::shared_ptr<Material> Renderer::OwnMaterial(size_t slot) {
  if (materials.empty()) materials = SharedMaterials();
  if (slot >= materials.size()) return nullptr;
  std::shared_ptr<Material>& material = materials[slot];
  // A slot that has since been given another material is copied afresh.
  if (std::find(m_own.begin(), m_own.end(), material) == m_own.end()) {
    material = material->Copy();
    m_own.push_back(material);
  }
  return material;
}

const MaterialProperties& Renderer::Properties(size_t slot) const {
  static const MaterialProperties none;
  // Slots never set have no values.
  return slot < m_properties.size() ? m_properties[slot] : none;
}

void Renderer::SetProperties(MaterialProperties properties, size_t slot) {
  if (slot >= m_properties.size()) m_properties.resize(slot + 1);
  m_properties[slot] = std::move(properties);
}

}  // namespace engine
