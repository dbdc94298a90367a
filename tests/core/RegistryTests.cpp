/*
 * Checks lookups by name or number, each with its answer for what isn't found, and a pool of
 * copies made from a template. Assets are written as text before they are loaded, so the
 * registries are read the way the game reads them.
 */
#include "core/FontRegistry.h"
#include "core/GameDataConfig.h"
#include "core/GameObjectPool.h"
#include "core/LevelRegistry.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/interface/Font.h"
#include "engine/testing/TestHost.h"

using namespace game;

TEST(LevelRegistry, FindsTheSceneOfALevel) {
  TestHost host;
  Assets::Write("LevelRegistry", "class: LevelRegistry\nlevels: [Levels/Level11.scene, Levels/Level1.scene]");
  const auto registry = Assets::Load<LevelRegistry>("LevelRegistry");
  ASSERT_TRUE(registry);
  // Level11 stands first in the list, so a search for a mere beginning of the name would find the
  // wrong scene.
  EXPECT_EQ(registry->GetLevel(1), "Levels/Level1.scene");
  EXPECT_EQ(registry->GetLevel(0), LevelRegistry::DefaultLevelScene);
  EXPECT_EQ(registry->GetLevel(2), LevelRegistry::DefaultLevelScene);
  EXPECT_EQ(registry->GetLevelNames(), (std::vector<std::string>{"Level11", "Level1"}));
  // Level11 isn't named and drops out; Level1 keeps its place before the newcomer, whatever the
  // order of the argument.
  registry->UpdateLevels({"new", "Levels/Level1.scene"});
  EXPECT_EQ(registry->levels, (std::vector<std::string>{"Levels/Level1.scene", "new"}));

  TutorialLevelRegistry tutorials;
  tutorials.levels = {"first"};
  EXPECT_EQ(tutorials.GetLevel(0), "first");
  // Tutorials go by position from 0. Joining the two results shows that both are empty.
  EXPECT_EQ(tutorials.GetLevel(1) + tutorials.GetLevel(-1), "");
}

TEST(FontRegistry, FallsBackToTheDefault) {
  TestHost host;
  FontRegistry registry;
  registry.defaultFontAsset = std::make_shared<Font>();
  registry.fontInfos = {{"Title", std::make_shared<Font>()}};
  EXPECT_EQ(registry.GetFontAsset("Title"), registry.fontInfos[0].asset);
  // Names are compared with their case.
  EXPECT_EQ(registry.GetFontAsset("title"), registry.defaultFontAsset);
}

TEST(GameDataConfig, TakesTheReleaseSet) {
  TestHost host;
  Assets::WriteBuiltIn(
      "Config/GameDataConfig",
      "class: GameDataConfig\nDebugConfig: {ProfilerChannel: d}\nReleaseConfig: {ProfilerChannel: r}");
  EXPECT_EQ(GameDataConfig::Instance().GetConfig().ProfilerChannel, "r");
}

TEST(GameObjectPool, KeepsCopiesReady) {
  TestHost host;
  Assets::Write("Arrow", "class: ObjectTemplate");
  auto& scene = SceneObject::Create("scene");
  GameObjectPool pool(Assets::Load<ObjectTemplate>("Arrow"), 2, &scene.GetTransform());
  EXPECT_EQ(scene.GetTransform().Child(0)->Owner().Name(), "GameObjectPool-Arrow");
  SceneObject& first = pool.Pop();
  SceneObject& second = pool.Pop();
  // The pool holds 2, so the third is made on demand and leaves none in store.
  const Ref third = &pool.Pop();
  EXPECT_FALSE(first.IsActive());
  EXPECT_EQ(pool.Count(), 0);
  first.SetActive(true);
  // The second push of `first` is ignored. With `first` and `second` back the pool is full, so
  // `third` is destroyed, which takes effect in the next step.
  for (SceneObject* object : {&first, &first, &second, third.Get()}) pool.Push(object);
  EXPECT_EQ(pool.Count(), 2);
  EXPECT_FALSE(first.IsActive());
  // The copy that came back first goes out first.
  EXPECT_EQ(&pool.Pop(), &first);
  host.Step();
  EXPECT_FALSE(third);

  pool.Clear();
  EXPECT_FALSE(pool.Pop().IsActive());
  // After Clear the pool has its 2 copies again, of which one has just been taken.
  EXPECT_EQ(pool.Count(), 1);
  Destroy(&scene);
  host.Step();
  // The pool's own root died with the scene, so Pop makes a new one, now without a parent.
  EXPECT_EQ(&pool.Pop().GetTransform().Root().Owner(), FindObject("GameObjectPool-Arrow"));
}
