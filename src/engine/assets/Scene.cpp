/*
 * Loads a scene with the templates it names before building its tree, and on activation copies the
 * root's children, not the root itself, into the world.
 */
#include "engine/assets/Scene.h"

#include "engine/assets/Assets.h"
#include "engine/scene/World.h"

namespace engine {

REGISTER_ASSET(Scene)

namespace {
void FindIncluded(const Yaml& content, std::vector<std::string>& addresses) {
  if (const Yaml* address = content.Find("template")) addresses.push_back(address->text);
  for (const Yaml& item : content.items) FindIncluded(item, addresses);
}
}  // namespace

Task<std::shared_ptr<Scene>> Scene::Load(std::string address, std::function<void(float)> progress) {
  const auto scene = co_await Assets::LoadAsync<Scene>(std::move(address));
  std::vector<std::string> included;
  // A scene that has been built has no source any more, so nothing is left to load ahead.
  if (scene && scene->m_source) FindIncluded(scene->m_source->Content(), included);
  for (size_t i = 0; i < included.size(); ++i) {
    co_await Assets::LoadAnyAsync(included[i]);
    // The extra step stands for the build: two templates give 1/3 and 2/3, then 1 follows.
    if (progress) progress(static_cast<float>(i + 1) / static_cast<float>(included.size() + 1));
  }
  if (scene) scene->Build();
  if (progress) progress(1);
  co_return scene;
}

void Scene::Activate() {
  Build();
  std::vector<SceneObject*> objects;
  for (const Transform* child : Root().GetTransform().Children()) objects.push_back(&child->Owner());
  World::Get().ChangeScene(Name(), [&] { CopyTogether(objects); });
}

}  // namespace engine
