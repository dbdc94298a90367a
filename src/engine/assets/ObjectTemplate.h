// Trees of objects that are kept as text and copied into the scene.
#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// data/README.md tells how its file is written.
class ObjectTemplate : public Asset {
 public:
  ObjectTemplate() = default;
  ObjectTemplate(const ObjectTemplate&) = delete;
  ObjectTemplate& operator=(const ObjectTemplate&) = delete;
  ~ObjectTemplate() override { Release(); }

  // What is copied. It never wakes up, but what it holds can be looked at.
  SceneObject& Root() const { return *m_root; }
  SceneObject& Copy(Transform* parent = nullptr) const { return engine::Copy(*m_root, parent); }
  SceneObject& Copy(Vec3 position, Quat rotation, Transform* parent = nullptr) const {
    return engine::Copy(*m_root, position, rotation, parent);
  }

  void Read(AssetSource& source) override;
  void OnLoad() override { Build(); }
  void Release() override;

 protected:
  void Build();
  std::unique_ptr<AssetSource> m_source;  // until it is built

 private:
  friend class TemplateReader;
  SceneObject* m_root = nullptr;
};

}  // namespace engine
