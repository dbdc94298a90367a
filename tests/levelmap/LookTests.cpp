/*
 * Draws the map of each level named in the environment variable IDS and saves it as a picture to
 * be looked at. It compares nothing. Without IDS the loop ends at once, and a word that isn't a
 * number stops it early.
 */
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "engine/assets/Scene.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Screen.h"
#include "levelmap/files/TerrainDataParser.h"
#include "tests/data/GameTables.h"
#include "tests/levelmap/MapStage.h"
#include "core/assets/AssetsManager.h"
using namespace game;
TEST(Look, Levels) {
  std::stringstream ids(getenv("IDS") ? getenv("IDS") : "");
  for (int id; ids >> id;) {
    TestHost host;
    UseGameTables();
    Screen::SetSize({1280, 720});
    const auto* info = CfgManager::GetTable<LevelInfoTable>().GetRecord(id);
    // Thousands don't count in a scene's name: 2104 % 1000 gives Level104. Ids above 20000 share
    // one scene, and 404 has its own.
    auto load = Scene::Load(id > 20000 ? "Assets/Scenes/Levels/Lesson.scene" : id == 404 ? "Assets/Scenes/Levels/DefaultLevelScene.scene" : Format("Assets/Scenes/Levels/Level{0}.scene", id % 1000));
    host.RunUntil([&] { return load.IsDone(); });
    load.Result()->Activate();
    host.Step();
    auto& p = TerrainDataParser::Instance();
    auto& root = FindObject("Terrain")->GetTransform();
    p.Parse(root, info->ChapterAndLevel.x, id, false, true);
    for (Int2 c : p.EditorTiles.Cells()) if (!p.EditorTiles[c]->AdditionalItem.empty())
      AssetsManager::Instance().GetAsset<ObjectTemplate>("EndItem_0")->Copy(root.Position() + Vec3(c.y + .5f, 0, -c.x - .5f), Quat::Euler(0, 270, 0));
    host.Run(0.1);
    Picture::SaveFrame(Format("/tmp/map_{0}.png", id));
  }
}
