// How the map is built, and cleared away.
#include "config/CfgManager.h"
#include "config/EnemyGenerateContainer.h"
#include "config/LevelTables.h"
#include "config/TileTables.h"
#include "core/EditInfo.h"
#include "core/TransformExt.h"
#include "core/assets/AssetsManager.h"
#include "core/components/DestroyDelegator.h"
#include "core/roles/IDamageable.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Layers.h"
#include "fx/effects/DecalEffect.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/TrapPlacement.h"
#include "levelmap/files/TerrainDataParser.h"
#include "levelmap/files/WaterMesh.h"
#include "levelmap/signs/TerrainDisplays.h"
#include "levelmap/signs/TerrainSigns.h"
#include "levelmap/tiles/MoveWallBase.h"
#include "levelmap/tiles/PortalWall.h"
#include "levelmap/tiles/SceneItems.h"
#include "savedata/RunningLevel.h"

namespace game {

namespace {

constexpr TileLayer kBothLayers[] = {TileLayer::Base, TileLayer::Upper};

BoxCollider& AddMapCollider(const char* name, const char* tag, const char* layer, Transform& parent,
                            Vec3 position, Vec3 scale) {
  SceneObject& object = SceneObject::Create(name, &parent);
  object.SetTag(tag);
  object.SetLayer(Layers::Find(layer));
  object.GetTransform().SetPosition(position);
  object.GetTransform().SetLocalScale(scale);
  return object.Add<BoxCollider>();
}

// So high that nothing is thrown over it. The block inside is what a dragged trap points at.
BoxCollider& AddWallCollider(const char* name, Transform& parent, Vec3 position, float size) {
  BoxCollider& wall = AddMapCollider(name, "Wall", "Wall", parent, position, Vec3::One() * size);
  wall.SetSize(Vec3(1, 100, 1) * size);
  // For size 1 the box is 100 high with its centre 49.5 up, so it runs from -0.5 to 99.5 and its
  // underside stays level with that of the unit cube.
  wall.SetCenter(Vec3::Up() * (49.5f * size));
  // Hangs below the wall's collider with a local scale of one, so it has the wall's size and
  // follows when InitDamageableTile gives that collider another parent.
  AddMapCollider("TrapWall", "Wall", "Terrain", wall.GetTransform(), position, Vec3::One());
  return wall;
}

// The sides that a kind of wall closes to traps, as the object is turned.
std::vector<Vec3> MaskedSides(const TileInfo& info, const Transform& object) {
  std::vector<Vec3> sides;
  // The table counts sides from 1, wallDiractions from 0; other numbers are skipped. For an object
  // turned half round, a mask of 1 is index 0, (0, 0, 1), and comes out as (0, 0, -1).
  for (const int side : info.WallMask)
    if (side >= 1 && side <= 4) sides.push_back(object.TransformDirection(Tile::GetWallDiraction(side - 1)));
  return sides;
}

bool HasSceneResources(int level) {
  const LevelInfo* info = CfgManager::GetTable<LevelInfoTable>().GetRecord(level);
  return !info || info->hasSceneResources;
}

void AddCellOnce(std::vector<Int2>& cells, Int2 cell) {
  if (std::ranges::count(cells, cell) == 0) cells.push_back(cell);
}

}  // namespace

bool TerrainManager::Init(int level) {
  // Begin comes first, for the parser is handed the Root_Terrain that it makes. If parsing fails,
  // the new root stands there with an empty grid until the next Clear.
  Begin(level);
  if (!Build(ParseTerrainData())) return false;
  if (!EditInfo::Instance().IsTrapTestMode) InitBornAndEnd();  // the sandbox has no rounds
  return true;
}

bool TerrainManager::InitDare(int level, std::string_view map) {
  Begin(level);
  return Build(ParseDareTerrainData(map));
}

// Takes over a finished grid without the parser, and so gives its cells places but no colliders,
// portals or moving walls. Begin has to run before Tiles is filled, since its Clear empties the
// grid.
void TerrainManager::InitBare(TileGrid tiles, Vec3 corner) {
  Begin(-1);
  Root_Terrain->SetPosition(corner);
  Tiles = std::move(tiles);
  TerrainTiles = EditorTileGrid(Tiles.Size());
  for (const Int2 cell : Tiles.Cells()) {
    TerrainTiles[cell] = std::make_shared<EditorTile>();
    PlaceTile(cell);
  }
  m_displays->Init();
  m_placement->Reset();
}

void TerrainManager::Begin(int level) {
  Clear();
  Level = level;
  RegisterEvents();
  SceneObject* terrain = FindObject("Terrain");
  if (!terrain) terrain = &SceneObject::Create("Terrain");
  SceneObject& root = SceneObject::Create("Terrain(Clone)", &terrain->GetTransform());
  // Should it go with its scene, the ice walls below it mustn't take themselves for broken.
  root.Add<DestroyDelegator>().Callback.Add([map = Ref(this)] {
    if (map) map->Forget();
  });
  // Tile::Root is shared by the cells: TilePosition adds its position to LocalTilePosition, so it
  // has to point at the new root before anyone asks where a cell is.
  Tile::Root = Root_Terrain = &root.GetTransform();
  Root_Dynamic = &SceneObject::Create("TerrainDy", Root_Terrain).GetTransform();
}

bool TerrainManager::ParseTerrainData() {
  auto& parser = TerrainDataParser::Instance();
  const bool usesEditorTiles = !HasSceneResources(Level);
  // The parser is a singleton that outlives the map, so the pointer is set to null where no water
  // is needed; otherwise it would keep the one from the last map.
  parser.WaterMesh = usesEditorTiles ? &Water() : nullptr;
  return parser.Parse(*Root_Terrain, RunningLevel::Get().Chapter, Level, usesEditorTiles, true);
}

bool TerrainManager::ParseDareTerrainData(std::string_view map) {
  auto& parser = TerrainDataParser::Instance();
  const EditInfo& edit = EditInfo::Instance();
  const bool usesEditorTiles = !HasSceneResources(Level) && !(edit.isTerrainEditMode && edit.Level == -1);
  parser.WaterMesh = usesEditorTiles ? &Water() : nullptr;
  if (edit.IsTrapTestMode && !edit.isTerrainEditMode)
    return parser.ParseDare(*Root_Terrain, -1, -1, map, false, false);
  return parser.ParseDare(*Root_Terrain, RunningLevel::Get().Chapter, Level, map, usesEditorTiles, true);
}

WaterMesh& TerrainManager::Water() {
  if (!m_waterMesh)
    m_waterMesh =
        Assets::LoadBuiltIn<ObjectTemplate>("TerrainEdit/WaterMesh/WaterMesh")->Copy().Get<WaterMesh>();
  return *m_waterMesh;
}

// Takes over the parser's result and completes it in passes over the whole map. Weights and masks
// come first, then InitTerrainCollider gives the cells their places; moving walls are linked once
// each has its component; and Reset sizes the wall states by Tiles. A failed parse returns before
// Tiles is touched.
bool TerrainManager::Build(bool isParsed) {
  if (!isParsed) {
    Log::Error("Terrain {0} Data Parse Failed!", Level);
    return false;
  }
  auto& parser = TerrainDataParser::Instance();
  // The copy shares its Tile objects with the parser's grid, so what is written to a cell here
  // shows there too.
  Tiles = parser.Tiles;
  TerrainTiles = parser.EditorTiles;
  VirtualWallList = parser.VirtualWallList;
  const TileInfo* randomWall = CfgManager::GetTable<TileInfoTable>().GetRecord("RandomWall");
  RandomWallObsWeight = randomWall ? randomWall->ObstacleWeight : 0;
  m_wallList = Grid<Ref<SceneObject>>(Tiles.Size());

  m_displays->Init();
  // The cells have no places yet, so the changes that this announces are wrong. InitGraph drops them.
  for (const Int2 cell : Tiles.Cells()) InitTileInfo(cell);
  for (const Int2 cell : Tiles.Cells()) InitTerrainCollider(cell);
  InitBoundaries();
  for (const Int2 cell : Tiles.Cells()) InitMoveTile(cell);
  for (const auto& wall : m_moveTiles) wall->MoveWallComponent->Link();
  InitPortal();
  GenerateSceneItem();
  m_signs->GenTerrainSign();
  m_placement->Reset();
  // The water was copied without a parent, so it doesn't follow the root and is moved there by
  // hand.
  if (m_waterMesh) m_waterMesh->GetTransform().SetPosition(Root_Terrain->Position());
  if (CheckDecelEnable()) InitDecal();
  return true;
}

void TerrainManager::PlaceTile(Int2 cell) {
  // The root marks a corner of the map. With Size 1 the middle of cell (0, 0) lies at (0.5, -0.5,
  // -0.5) from it, which puts the top of the floor at height 0.
  Tiles[cell]->LocalTilePosition = StepDirection(cell) * Size + Vec3(1, -1, -1) * HalfSize();
}

void TerrainManager::InitTileInfo(Int2 cell) {
  Tile& tile = *Tiles[cell];
  const EditorTile& described = *TerrainTiles[cell];
  // What stands on the floor decides, and the floor itself only where nothing does. A cell with an
  // UpperTile needs its Upper row as well, since MaskedSides reads it below.
  const TileInfo* top = described.TileInfos[described.UpperTile ? TileLayer::Upper : TileLayer::Base];
  tile.SetObstacleWeight(tile.IsSky() ? kImpassable : top ? ObstacleWeightOf(*top) : 0);
  if (described.UpperTile)
    for (const Vec3 side : MaskedSides(*top, described.UpperTile->GetTransform()))
      tile.SetIsHold_Wall(side, HoldType::None);
  tile.IsTrack = IsTrack(cell);
  tile.SkyLayerHoldState = tile.IsWall() || tile.IsTrack ? HoldType::None : HoldType::Empty;
}

void TerrainManager::InitTerrainCollider(Int2 cell) {
  Tile& tile = *Tiles[cell];
  if (tile.type == TileType::NormalWall) m_wallList[cell] = TerrainTiles[cell]->UpperTile;
  PlaceTile(cell);
  if (tile.IsWall()) {
    BoxCollider& wall = AddWallCollider("Wall", *Root_Terrain, tile.WallPos(), Size);
    // A wall that can't be broken needs no ground. Below one that can, the ground is laid now,
    // because the wall's collider goes with its object. With Size 1 the two cubes are centred at
    // heights -0.5 and 0.5, one upon the other.
    if (!InitDamageableTile(*TerrainTiles[cell], wall.GetTransform())) return;
  }
  AddMapCollider("Ground", tile.IsWater() ? "Water" : "Untagged", "Terrain", *Root_Terrain,
                 tile.TilePosition(), Vec3::One() * Size);
}

// What can be broken takes the wall's collider with it. False for what can't.
bool TerrainManager::InitDamageableTile(const EditorTile& described, Transform& collider) {
  const TileInfo* info = described.TileInfos[TileLayer::Upper];
  SceneObject* object = described.UpperTile;
  if (!info || !object || info->DamageableValue <= 0) return false;
  collider.SetParent(&object->GetTransform());
  // A body of its own, or an explosion would hit the object once more through each collider.
  GetOrAddComponent<RigidBody>(collider.Owner()).SetKinematic(true);
  if (auto* damageable = object->Get<IDamageable>()) damageable->SetCurrHP(info->DamageableValue);
  return true;
}

void TerrainManager::InitBoundaries() {
  constexpr float kHeight = 999, kThickness = 3;
  const Bounds box = BoundingBox();
  const Vec3 middle = box.center + Vec3::Up() * (kHeight / 2), size = box.Size();
  for (const Vec3 side : Tile::wallDiractions) {
    // For a map 10 wide the box on the right has its centre at 5 + 1.5 = 6.5 from the middle, so
    // its inner face lies exactly on the edge. The product goes component by component, and a
    // side's y of 0 keeps the height.
    const Vec3 place = middle + side * (size + Vec3::One() * kThickness) / 2;
    const Vec3 scale = side.x == 0 ? Vec3(size.x, kHeight, kThickness) : Vec3(kThickness, kHeight, size.z);
    AddMapCollider("Boundary", "Wall", "Wall", *Root_Terrain, place, scale);
  }
}

void TerrainManager::InitBornAndEnd() {
  BornPoints.clear();
  EndPoints.clear();
  const auto* rounds = GlobalInfos::Get(LevelLogicAttribute::EnemyGenerateContainer);
  if (!rounds) return Log::Error("EnemyGenerateContainer is null");
  // Rounds count from 1 and the first missing number ends the loop, so a round behind a gap
  // wouldn't be read.
  for (int number = 1; const EnemyGenerateRoundInfo* round = rounds->GetRound(number); ++number) {
    for (const auto& group : round->BornPoint)
      for (const Int2 cell : group) AddCellOnce(BornPoints, cell);
    for (const Int2 cell : round->TargetPoint) AddCellOnce(EndPoints, cell);
  }
}

void TerrainManager::InitMoveTile(Int2 cell) {
  Transform* wall = TerrainTiles[cell]->moveTile;
  if (!wall) return;
  const TileInfo& info = *TerrainTiles[cell]->TileInfos[TileLayer::Upper];
  if (info.MoveTileType != 1 && info.MoveTileType != 2)
    return Log::Error("[Terrain] '{0}' is no kind of moving wall.", info.Name);
  AddWallCollider("TerrainWall", *wall, wall->Position(), Size).Owner().Add<RigidBody>().SetKinematic(true);
  const std::vector<Vec3> maskedSides = MaskedSides(info, *wall);

  // Held by pointer, so the record stays where it is when m_moveTiles grows; MoveTileComponentList
  // keeps its address.
  MoveTile& record = *m_moveTiles.emplace_back(std::make_unique<MoveTile>(*wall));
  if (info.MoveTileType == 1)
    record.MoveWallComponent = &wall->Owner().Add<NormalMoveWall>();
  else
    record.MoveWallComponent = &wall->Owner().Add<FixedDirMoveWall>();
  record.MoveWallComponent->Init(record);
  MoveTileComponentList[record.ID()] = &record;
  // If the cell has its moveTile by now, SetIsHold_Wall passes the mark on to the moving wall
  // instead of the cell.
  for (const Vec3 side : maskedSides) Tiles[cell]->SetIsHold_Wall(side, HoldType::None);
}

void TerrainManager::InitPortal() {
  std::vector<std::pair<PortalWall*, int>> links;
  for (const Int2 cell : Tiles.Cells())
    for (const TileLayer layer : kBothLayers) {
      EditorTile& tile = *TerrainTiles[cell];
      if (!tile.IsContainsTag("Portal", layer) || !tile.ObjectOf(layer)) continue;
      auto* portal = tile.ObjectOf(layer)->Get<PortalWall>();
      const auto* data = tile.GetTileData<PortalData>(layer);
      if (!portal || !data) continue;
      portal->Init(data->LocalID);
      links.emplace_back(portal, data->LinkID);
    }
  // A second pass, because a portal may lead to one further on in the map. If several share a
  // LocalID the first is taken, and a LinkID that nobody has links to null.
  for (const auto& [portal, linkID] : links) {
    const auto exit = std::ranges::find(links, linkID, [](const auto& link) { return link.first->LocalID; });
    portal->Link(exit == links.end() ? nullptr : exit->first);
  }
}

void TerrainManager::GenerateSceneItem() {
  for (const Int2 cell : Tiles.Cells())
    for (const auto& data : TerrainTiles[cell]->AdditionalItem)
      if (auto item = SceneItemFactory::GetInstance(data)) m_sceneItem.push_back({cell, std::move(item)});
}

void TerrainManager::InitSceneItem(bool isInitBreakLevel) {
  for (const auto& [cell, item] : m_sceneItem) item->Init(cell, isInitBreakLevel);
}

void TerrainManager::HideDynamicRoot() {
  if (Root_Dynamic) Root_Dynamic->Owner().SetActive(false);
}

bool TerrainManager::CheckDecelEnable() {
  return GlobalInfos::Get(GameDataAttribute::Setting_EnemyEffect) &&
         GlobalInfos::Get(GameDataAttribute::Setting_GraphicsQuality) > 1;
}

void TerrainManager::InitDecal() {
  const auto source = AssetsManager::Instance().GetAsset<ObjectTemplate>("DecalsManager");
  if (!source) return;
  m_decal = source->Copy(Root_Terrain).Get<DecalEffect>();
  m_decal->Init(Tiles.Size().y, Tiles.Size().x, Root_Terrain->Position());
}

void TerrainManager::SetDecal(Vec3 position) {
  if (m_decal) m_decal->SetDecal(position);
}

void TerrainManager::ClearDecal() {
  if (!m_decal) return;
  m_decal->Clear();
  Destroy(&m_decal->Owner());
  m_decal = nullptr;
}

void TerrainManager::Clear() {
  ClearDecal();
  if (m_waterMesh) DestroyNow(&m_waterMesh->Owner());
  // This already runs Forget through the root's DestroyDelegator. The call after it is for when
  // there was no root, so Forget has to bear being run twice.
  if (Root_Terrain) DestroyNow(&Root_Terrain->Owner());
  Forget();
  m_subscriptions.Clear();
}

// From here on there is no map. It runs before anything below the root learns of its end.
void TerrainManager::Forget() {
  // The list is emptied before the first item is cleared, so a second run of Forget clears none of
  // them again.
  for (const SceneItem& entry : std::exchange(m_sceneItem, {})) entry.item->Clear();
  m_signs->Clear();
  m_displays->Clear();
  // The parser still has the cells, and whoever goes with the root may look at them.
  for (const Int2 cell : Tiles.Cells()) Tiles[cell]->moveTile = nullptr;
  Tiles = {};
  TerrainTiles = {};
  VirtualWallList.clear();
  // Goes before m_moveTiles, whose records it points to.
  MoveTileComponentList.clear();
  m_placement->Reset();
  m_moveTiles.clear();
  m_moveTileActive = true;
  m_wallList = {};
  m_spItem.clear();
  m_spawns.clear();
  m_endItem.clear();
  m_removedMapItems.clear();
  m_graphCache = Graph();
}

void TerrainManager::OnDestroy() { Forget(); }

}  // namespace game
