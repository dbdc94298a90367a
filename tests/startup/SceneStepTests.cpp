/*
 * Checks which resources a change of scene loads and releases, and which scene belongs to a level
 * index. SetUp writes small registries and a table of two levels, and Load runs one scene step to
 * its end. The steps share one set of resource names, so each finds what the one before has left
 * in the cache.
 */
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/LevelRegistry.h"
#include "core/assets/AssetsManager.h"
#include "engine/assets/Assets.h"
#include "engine/scene/SceneObject.h"
#include "engine/testing/TestHost.h"
#include "startup/scenes/ASceneProcessItem.h"
#include "startup/scenes/LevelSceneItems.h"

using namespace game;

namespace {

struct Step : ASceneProcessItem {
  using ASceneProcessItem::ASceneProcessItem;
  using ASceneProcessItem::GetRequireResourceNames;
};

class SceneSteps : public testing::Test {
 protected:
  void SetUp() override {
    for (const char* name : {"lamp", "bell", "rope"}) Assets::Write(std::string(name) + ".csv", name);
    // The bell is needed by all scenes, the rope by levels and the lamp by the main scene and
    // level 5. Neither '#bell.csv' nor the empty name may turn up as a resource in that form.
    Assets::Write("SceneResourcesRegistry",
                  "class: SceneResourcesRegistry\n"
                  "m_MainSceneResources: [lamp.csv, bell.csv]\n"
                  "m_LevelSelectResources: ['#bell.csv', '']\n"
                  "m_CommonResources: [bell.csv]\n"
                  "m_LevelCommonResources: [rope.csv]\n"
                  "LevelResources: [{level: 5, key: [lamp.csv]}]\n");
    Assets::Write("LevelRegistry", "class: LevelRegistry\nlevels: [Levels/Level5.scene]\n");
    Assets::Write("TutorialLevelRegistry", "class: TutorialLevelRegistry\nlevels: [Lesson]\n");
    for (const char* registry : {"SceneResourcesRegistry", "LevelRegistry", "TutorialLevelRegistry"})
      ASSERT_TRUE(AssetsManager::Instance().GetAsset<DataAsset>(registry));
    // Level 5 has resources and a scene of its own; level 6 has neither and shows the defaults.
    LevelInfo own, plain;
    own.ID = 5;
    own.hasSceneResources = true;
    plain.ID = 6;
    CfgManager::Instance().Store<LevelInfoTable>({own, plain});
  }
  void Load(int sceneIndex) {
    Step step(sceneIndex, "Anywhere", resources);
    const RoutineHandle load = SceneObject::Create("loader").StartRoutine(step.Load());
    ASSERT_TRUE(host.RunUntil([&] { return !load.IsRunning(); }));
  }

  TestHost host;
  // Handed to each step in turn; afterwards it holds the names that the latest scene needs.
  SceneResources resources = std::make_shared<std::set<std::string>>();
};

}  // namespace

TEST_F(SceneSteps, TheCacheGoesFromOneScenesNeedsToTheNextOnes) {
  const auto& assets = AssetsManager::Instance();
  Load(SceneIndex::MainScene);
  EXPECT_TRUE(assets.CheckCache("lamp.csv") && assets.CheckCache("bell.csv"));
  Load(SceneIndex::LevelSelecting);
  // The lamp was loaded for the main scene alone, so it is released, while the shared bell stays.
  EXPECT_FALSE(assets.CheckCache("lamp.csv"));
  EXPECT_TRUE(assets.CheckCache("bell.csv"));
  EXPECT_EQ(*resources, (std::set<std::string>{"bell.csv"}));
  // Indices start at 0, so 4 is level 5: its own lamp, the bell for all scenes and the rope for
  // levels.
  Load(4);
  EXPECT_EQ(*resources, (std::set<std::string>{"bell.csv", "lamp.csv", "rope.csv"}));
}

TEST_F(SceneSteps, LevelsHaveScenes) {
  EXPECT_EQ(LevelSceneProcessItem(4, resources).SceneName(), "Levels/Level5.scene");
  EXPECT_EQ(LevelSceneProcessItem(5, resources).SceneName(), LevelRegistry::DefaultLevelScene);
  // Tutorial levels count from 20000, which is the first entry of their registry. With a single
  // entry, 20001 is already out of range, and an ordinary level step refuses 20000.
  EXPECT_EQ(TutorialLevelSceneProcessItem(20000, resources).SceneName(), "Lesson");
  for (const int index : {-1, 20000})
    EXPECT_THROW(LevelSceneProcessItem(index, resources), std::invalid_argument);
  EXPECT_THROW(TutorialLevelSceneProcessItem(20001, resources), std::invalid_argument);
}
