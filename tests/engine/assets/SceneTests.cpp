/*
 * Loads a scene from an asset, activates it, and checks what happens to the objects that were
 * there before. Guide notes its creation and destruction in a shared list, which shows the order
 * in which old and new objects are handled. Loading and activating are separate steps: hooks run
 * only at Activate.
 */
#include "engine/assets/Scene.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/scene/World.h"
#include "engine/testing/TestHost.h"

using namespace engine;

namespace {

std::vector<std::string> g_told;

class Guide : public Component {
 public:
  Ref<SceneObject> target;
  FIELDS(Guide, target)
  void OnCreate() override { g_told.push_back("create " + (target ? target->Name() : "none")); }
  void OnDestroy() override { g_told.push_back("destroy " + Owner().Name()); }
};
REGISTER_CLASS(Guide);

}  // namespace

TEST(Scene, ObjectsReplaceThoseOfTheSceneBefore) {
  TestHost host;
  // Guide is given without values, so it is added with no target and reports "create none".
  Assets::Write("Stone", "class: ObjectTemplate\nGuide:\nchildren: {Moss: }");
  Assets::Write("Garden", R"(class: Scene
children:
  Sign: {Guide: {target: /Stone/Moss}}
  Stone: {template: Stone}
)");
  SceneObject::Create("Old").Add<Guide>();
  SceneObject& kept = SceneObject::Create("Kept");
  kept.KeepAcrossScenes();
  g_told.clear();

  std::vector<float> progress;
  const auto count = [&progress](float share) { progress.push_back(share); };
  const auto load = Scene::Load("Garden", count);
  EXPECT_FALSE(load.IsDone());
  ASSERT_TRUE(host.RunUntil([&] { return load.IsDone(); }));
  EXPECT_EQ(progress, (std::vector<float>{0.5f, 1}));
  EXPECT_TRUE(g_told.empty());

  load.Result()->Activate();
  // The old object goes before the new ones are created. Sign comes first and can already name
  // Moss, so the objects of the whole scene exist before the first OnCreate.
  EXPECT_EQ(g_told, (std::vector<std::string>{"destroy Old", "create Moss", "create none"}));
  EXPECT_EQ(World::Get().SceneName(), "Garden");
  std::vector<std::string> names;
  for (SceneObject* root : RootObjects()) names.push_back(root->Name());
  EXPECT_EQ(names, (std::vector<std::string>{"Sign", "Stone", "Kept"}));
}

TEST(Scene, AFailedLoadIsCompleteWithoutAScene) {
  TestHost host;
  float progress = 0;
  const auto count = [&progress](float share) { progress = share; };
  const auto load = Scene::Load("Nowhere", count);
  host.Step();
  // Failure shows as a null result, while the progress still reaches 1 so that a waiting display
  // can finish.
  EXPECT_EQ(load.Result(), nullptr);
  EXPECT_EQ(progress, 1);
}
