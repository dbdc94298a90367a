// A scene as text: the objects that stand in it when it begins.
//
//   const auto scene = co_await Scene::Load("MainScene");
//   if (scene) scene->Activate();
#pragma once

#include <functional>

#include "engine/assets/ObjectTemplate.h"
#include "engine/scene/Task.h"

namespace engine {

// Its file is written like an object template's; its children are the scene's objects.
class Scene : public ObjectTemplate {
 public:
  // Reads the scene and all that it includes, beside the frames. Progress rises to 1, also when the load
  // fails; then it gives none.
  static Task<std::shared_ptr<Scene>> Load(std::string address,
                                           std::function<void(float)> progress = nullptr);

  // Destroys the objects of the scene before at once, hooks included, and then creates the new ones.
  void Activate();

  void OnLoad() override {}  // it is built later, when what it includes is there
};

}  // namespace engine
