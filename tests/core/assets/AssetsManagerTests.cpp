/*
 * Checks the asset cache: loading by key, by label and as a group, then copying templates and
 * loading a scene. Each test writes its small set of files into the data folder first, and the
 * catalogue puts the folder Maps behind a label of the same name. Asynchronous calls are driven by
 * the host, through Await for a result or RunUntil for callbacks.
 */
#include "core/assets/AssetsManager.h"

#include "engine/assets/Scene.h"
#include "engine/base/Files.h"
#include "engine/device/Application.h"
#include "engine/testing/TestHost.h"

using namespace game;

namespace {

class AssetsManagerTest : public testing::Test {
 protected:
  void SetUp() override {
    Write("catalogue.yaml", "labels: {Maps: [Maps]}");
    Write("Maps/a.csv", "1");
    // Its class doesn't exist, yet loading the texts behind the label must still succeed.
    Write("Maps/broken.yaml", "class: Unheard");
    Write("Maps/c.csv", "3");
    Write("Doll.yaml", "class: ObjectTemplate");
    Write("Room.yaml", "class: Scene\nchildren: {lamp: }");
  }
  static void Write(const std::string& path, const std::string& text) {
    ASSERT_TRUE(WriteFile(Application::DataFolder() + "/assets/" + path, text));
  }

  // Declared before `assets`, as members are made in this order and the manager is to belong to
  // this host's world.
  TestHost host;
  AssetsManager& assets = AssetsManager::Instance();
};

}  // namespace

TEST_F(AssetsManagerTest, KeepsWhatIsLoadedUntilItIsUnloaded) {
  EXPECT_EQ(assets.GetAssetFromCache<TextAsset>("Maps/a.csv"), nullptr);
  // A file of another type gives null and leaves nothing in the cache.
  EXPECT_EQ(assets.GetAsset<DataAsset>("Maps/a.csv"), nullptr);
  EXPECT_FALSE(assets.CheckCache("Maps/a.csv"));
  EXPECT_EQ(assets.GetAsset<TextAsset>("Maps/a.csv")->text, "1");
  // Asking for the wrong type doesn't push out the text that is cached under this key.
  EXPECT_EQ(assets.GetAsset<DataAsset>("Maps/a.csv"), nullptr);
  EXPECT_EQ(assets.GetAssetFromCache<TextAsset>("Maps/a.csv")->text, "1");
  assets.UnloadAssetFromCache("Maps/a.csv");
  EXPECT_FALSE(assets.CheckCache("Maps/a.csv"));

  // This file hasn't been loaded yet, so the asynchronous call loads what the cache lacks.
  EXPECT_EQ(host.Await(assets.GetAssetFromCacheAsync<TextAsset>("Maps/c.csv"))->text, "3");
  EXPECT_EQ(host.Await(assets.GetAssetFromCacheAsync<TextAsset>("Maps/none.csv")), nullptr);
}

TEST_F(AssetsManagerTest, OverlappingLoadsOfOneKeyAreFine) {
  const auto first = assets.LoadAssetToCacheAsync<TextAsset>("Maps/a.csv");
  // Begun before the first is awaited, so the loads really overlap.
  const auto second = assets.LoadAssetToCacheAsync<TextAsset>("Maps/a.csv");
  const auto third = assets.LoadAssetToCacheAsync_s<TextAsset>("Maps/a.csv");
  EXPECT_TRUE(host.Await(first) && host.Await(second) && host.Await(third));
}

TEST_F(AssetsManagerTest, LoadsAllBehindALabelWithProgress) {
  std::vector<float> progress;
  const auto note = [&](float p) { progress.push_back(p); };
  EXPECT_TRUE(host.Await(assets.LoadAssetsToCacheAsync<TextAsset>({"Maps", "Maps/a.csv"}, note)));
  // Two notes for a label and a key that is also behind it: the overlap doesn't add a third.
  EXPECT_EQ(progress, (std::vector{0.5f, 1.0f}));
  // Any part of the path will do: "aps/" finds both texts in Maps.
  EXPECT_EQ(assets.GetFolderAssetsFromCache<TextAsset>("aps/").size(), 2u);

  progress.clear();
  // A text asked for as a Scene still counts as success; a key with nothing behind it doesn't.
  EXPECT_TRUE(host.Await(assets.LoadAssetsToCacheAsync<Scene>({"Maps/a.csv"}, note)));
  EXPECT_FALSE(host.Await(assets.LoadAssetsToCacheAsync<TextAsset>({"Nothing"}, note)));
  EXPECT_EQ(progress, (std::vector{1.0f}));

  assets.UnloadAssetFromCacheAsync<TextAsset>({"Maps"});
  // There is no waiting in between: despite its name the call has emptied the cache when it
  // returns.
  EXPECT_FALSE(assets.CheckCache("Maps/a.csv"));
}

TEST_F(AssetsManagerTest, Groups) {
  EXPECT_EQ(host.Await(assets.GetAssetsGroupFromCacheAsync<TextAsset>({"Maps/c.csv", "Maps/a.csv"})).size(),
            2u);
  // A group is cached under its keys joined by "-" in the given order, so unloading takes the same
  // list in the same order.
  EXPECT_TRUE(assets.CheckCache("Maps/c.csv-Maps/a.csv"));
  assets.UnloadAssetsGroupFromCache({"Maps/c.csv", "Maps/a.csv"});
  EXPECT_FALSE(assets.CheckCache("Maps/c.csv-Maps/a.csv"));

  EXPECT_TRUE(host.Await(assets.GetAssetsGroupFromCacheAsync<TextAsset>({"Maps/late.csv"})).empty());
  Assets::Write("Maps/late.csv", "here");
  // The empty result wasn't kept, or the file written since then would not be found.
  EXPECT_EQ(host.Await(assets.GetAssetsGroupFromCacheAsync<TextAsset>({"Maps/late.csv"})).size(), 1u);
}

TEST_F(AssetsManagerTest, CopiesTemplatesIntoTheScene) {
  auto& parent = SceneObject::Create("parent");
  std::vector<SceneObject*> made;
  const auto keep = [&](SceneObject* object) { made.push_back(object); };
  assets.InstantiateAsync("Doll", {1, 2, 3}, {}, keep, &parent.GetTransform());
  assets.InstantiateAsync("Nobody", keep);
  assets.InstantiateAsync("Nobody", keep);
  ASSERT_TRUE(host.RunUntil([&] { return made.size() == 3; }));
  // Two copies were asked for, but the missing asset is logged once. The callback comes both
  // times, with null.
  EXPECT_EQ(host.TakeLog(LogLevel::Error), std::vector<std::string>{"There is no asset 'Nobody'"});
  EXPECT_EQ(made[0]->GetTransform().Parent(), &parent.GetTransform());
  EXPECT_EQ(made[0]->GetTransform().Position(), Vec3(1, 2, 3));
  EXPECT_EQ(made[1], nullptr);
  const Ref doll = made[0];
  assets.DestroyGameobject(doll);
  assets.DestroyGameobject(nullptr);
  // The object is switched off at once and destroyed in the next step, so it may still be asked
  // here.
  EXPECT_FALSE(doll->IsActive());
  host.Step();
  EXPECT_FALSE(doll);
}

TEST_F(AssetsManagerTest, LoadsAScene) {
  auto& loader = SceneObject::Create("loader");
  // The loader runs the routine, and without this it would go with its scene.
  loader.KeepAcrossScenes();
  float progress = 0;
  std::shared_ptr<Scene> scene;
  loader.StartRoutine(assets.LoadSceneAsync(
      "Room", false, [&](float p) { progress = p; }, [&](std::shared_ptr<Scene> loaded) { scene = loaded; }));
  // The scene must have been handed over by the time progress reaches 1, as it is used right
  // below.
  ASSERT_TRUE(host.RunUntil([&] { return progress == 1; }));
  // With false as the second argument the scene is loaded but waits for Activate.
  EXPECT_FALSE(FindObject("lamp"));
  scene->Activate();
  EXPECT_TRUE(FindObject("lamp"));
}
