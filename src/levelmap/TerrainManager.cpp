/*
 * Answers questions about the map of the running level and raises or sinks its walls.
 * RegisterEvents ties the terrain events to this class and to three helpers, for trap placement,
 * signs and displays, which share the map through the reference they get. Places become cells in
 * Position2GridIndex, on which most of the lookups by position rest; the methods that may be
 * called without a map ask IsBuilt first. OnFixedStep drives the moving walls and the scene items.
 */
#include "levelmap/TerrainManager.h"

#include "config/TileTables.h"
#include "core/EditInfo.h"
#include "core/EventIds.h"
#include "core/GameFunction.h"
#include "core/events/TerrainEvent.h"
#include "core/events/TrapEvent.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/physics/Physics.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/TrapPlacement.h"
#include "levelmap/signs/BornPointController.h"
#include "levelmap/signs/TerrainDisplays.h"
#include "levelmap/signs/TerrainSigns.h"
#include "levelmap/tiles/MoveWallBase.h"
#include "levelmap/tiles/SceneItems.h"
#include "savedata/RunningLevel.h"

namespace game {

REGISTER_CLASS(TerrainManager)

namespace {

constexpr float kWallSinkTime = 0.15f;

// The answer to an id that nobody knows: 0, false or an empty any, with a line in the log.
template <class T>
T UnknownTerrainAttribute(int id) {
  Log::Info("Terrain Attribute Null! Type:{0}", id);
  return {};
}

}  // namespace

// The helpers get the manager while it is still being constructed, when the map is empty, so their
// constructors can keep the reference but find no cells yet. Members are destroyed in reverse
// order, so m_subscriptions goes before the helpers whose methods it names.
TerrainManager::TerrainManager()
    : m_placement(std::make_unique<TrapPlacement>(*this)),
      m_signs(std::make_unique<TerrainSigns>(*this)),
      m_displays(std::make_unique<TerrainDisplays>(*this)) {}

// It stands here because the header only declares the helpers' classes, and a unique_ptr needs the
// whole class to delete its object.
TerrainManager::~TerrainManager() = default;

void TerrainManager::RegisterEvents() {
  ListenForDisplays();
  ListenForChanges();
  ListenForQuestions();
  m_subscriptions.Add(TerrainEvent_::GetAttribute, {this, &TerrainManager::GetAttribute});
  // No attribute is an int or a bool for this class, so these two questions end in the log.
  // TerrainSignInvalid, though a bool, is answered by GetAttribute.
  m_subscriptions.Add(TerrainEvent_::GetAttribute_int, &UnknownTerrainAttribute<int>);
  m_subscriptions.Add(TerrainEvent_::GetAttribute_float, {this, &TerrainManager::GetAttribute_float});
  m_subscriptions.Add(TerrainEvent_::GetAttribute_bool, &UnknownTerrainAttribute<bool>);
}

void TerrainManager::ListenForDisplays() {
  using namespace TerrainEvent;
  // Plain pointers are enough for the subscriptions: the manager owns both helpers as long as it
  // lives.
  TerrainDisplays* displays = m_displays.get();
  TerrainSigns* signs = m_signs.get();
  m_subscriptions.Add<ShowTrapAttackArea>({displays, &TerrainDisplays::ShowAttackArea});
  m_subscriptions.Add<ShowTrapCircleAttackArea>({displays, &TerrainDisplays::ShowCircleAttackArea});
  m_subscriptions.Add<ShowTrapPointerArea>({displays, &TerrainDisplays::ShowPointerArea});
  m_subscriptions.AddUnique<HideTrapAttackArea>({displays, &TerrainDisplays::HideAttackArea});
  m_subscriptions.AddUnique<ShowTrapBox>({displays, &TerrainDisplays::UpdateCreateBox});
  m_subscriptions.AddUnique<HideTrapBox>({displays, &TerrainDisplays::HideCreateBox});
  m_subscriptions.Add<ShowTopCastTip>({displays, &TerrainDisplays::ShowCastTip});
  m_subscriptions.Add<HideTopCastTip>({displays, &TerrainDisplays::HideCastTip});
  m_subscriptions.Add<ShowTutorialTileTip>({displays, &TerrainDisplays::ShowTutorialTips});
  m_subscriptions.Add<HideTutorialTileTip>({displays, &TerrainDisplays::HideTutorialTips});
  m_subscriptions.Add<ShowEnemyMovingTip>({displays, &TerrainDisplays::ShowEnemyMovingLine});
  m_subscriptions.Add<RemoveEnemyMovingTip>({displays, &TerrainDisplays::ClearEnemyMovingLine});
  m_subscriptions.AddUnique<ShowTrapPlaceableSign>({signs, &TerrainSigns::ShowSign});
  m_subscriptions.AddUnique<HideTrapPlaceableSign>([=] {
    signs->HideSign();
    displays->HideTutorialTips();
  });
  m_subscriptions.AddUnique<InvalidateTrapPlaceableSign>(
      [=](const auto& e) { signs->isInvalid = e.IsInvalid; });
}

void TerrainManager::ListenForChanges() {
  using namespace TerrainEvent;
  TrapPlacement* placement = m_placement.get();
  m_subscriptions.AddUnique<CheckTrapPlacementValid>({placement, &TrapPlacement::Check});
  m_subscriptions.AddUnique<SetTileInfoByTrap>({placement, &TrapPlacement::Occupy});
  m_subscriptions.Add<ClearTempReplaceWallState>({placement, &TrapPlacement::RaiseLoweredWalls});
  // Walls lowered for a trap come up again on request, and also as soon as the creation of a trap
  // ends.
  m_subscriptions.Add<TrapEvent::TrapCreateEnd>([=](const auto&) { placement->RaiseLoweredWalls(); });
  m_subscriptions.Add<ActiveMoveTile>([this](const auto& e) { m_moveTileActive = e.active; });
  m_subscriptions.Add<RemoveMapItem>([this](const auto& e) {
    m_removedMapItems.push_back({e.posIndex.x, e.posIndex.y, static_cast<int>(e.itemType)});
  });
  m_subscriptions.AddUnique<SetNormalWallInstance>([this](const auto& e) {
    // A block reported for a cell outside the list is dropped without a message.
    if (m_wallList.Contains(e.index)) m_wallList[e.index] = e.instance;
  });
}

void TerrainManager::ListenForQuestions() {
  m_subscriptions.AddUnique<TerrainEvent::VerifyGridIndex>(
      [this](const auto& e) { return TerrainEvent::VerifyGridIndex::Result{VerifyGridIndex(e.index)}; });
  m_subscriptions.AddUnique<TerrainEvent::GetValidIndex>(
      [this](const auto& e) { return TerrainEvent::GetValidIndex::Result{GetValidIndex(e.index)}; });
  m_subscriptions.AddUnique<TerrainEvent::Position2GridIndex>([this](const auto& e) {
    return TerrainEvent::Position2GridIndex::Result{Position2GridIndex(e.pos, e.alwayValid)};
  });
  m_subscriptions.AddUnique<TerrainEvent::GetRaycastGridPosition>([this](const auto& e) {
    return TerrainEvent::GetRaycastGridPosition::Result{
        GetRaycastGridPosition(e.ray, e.alwayValid, e.isWall)};
  });
}

std::any TerrainManager::GetAttribute(int id) {
  // An any gives its value back only under the exact type it was stored with. Through this const
  // reference the lists and grids are stored as pointers to const, and that is the type a reader
  // has to name.
  const TerrainManager& map = *this;
  switch (id) {
    case TerrainAttribute::Size:
    case TerrainAttribute::HalfSize:
    case TerrainAttribute::VirtualWallObsWeight:
      return GetAttribute_float(id);
    case TerrainAttribute::BoundingBox:
      return BoundingBox();
    case TerrainAttribute::TerrainRoot:
      return Root_Terrain.Get();
    case TerrainAttribute::Tiles:
      // Without a map the any holds a null pointer of the grid's type, not nothing, so the
      // reader's cast still works.
      return IsBuilt() ? &map.Tiles : nullptr;
    case TerrainAttribute::TerrainTiles:
      return IsBuilt() ? &map.TerrainTiles : nullptr;
    case TerrainAttribute::VirtualWallList:
      return &map.VirtualWallList;
    case TerrainAttribute::BornPoints:
      return &map.BornPoints;
    case TerrainAttribute::EndPoints:
      return &map.EndPoints;
    case TerrainAttribute::MoveTileList:
      return &map.MoveTileComponentList;
    case TerrainAttribute::TerrainSignInvalid:
      return IsSignInvalid();
    case TerrainAttribute::TerrainDynamicObjRoot:
      return Root_Dynamic.Get();
    default:
      return UnknownTerrainAttribute<std::any>(id);
  }
}

float TerrainManager::GetAttribute_float(int id) {
  if (id == TerrainAttribute::Size) return Size;
  if (id == TerrainAttribute::HalfSize) return HalfSize();
  if (id == TerrainAttribute::VirtualWallObsWeight) return RandomWallObsWeight;
  return UnknownTerrainAttribute<float>(id);
}

SceneObject& TerrainManager::InstantiateBornPoint(Vec3 position, Quat rotation, Transform* parent) {
  return Assets::LoadBuiltIn<ObjectTemplate>("Prefabs/LevelObjects/BornPoint")
      ->Copy(position, rotation, parent);
}

void TerrainManager::AddSpawn(SceneObject& object, Int2 cell) {
  // A second spawn point is refused before either list changes. GetBornPointController uses one
  // index for both, so they have to grow together.
  if (std::ranges::count(m_spItem, cell) > 0)
    return Log::Error("[Terrain] The cell ({0}, {1}) has two spawn points.", cell.x, cell.y);
  m_spItem.push_back(cell);
  m_spawns.push_back(&object);
}

void TerrainManager::HideUnusedSpawn(const std::vector<Int2>& usedSpawn) {
  for (const Int2 cell : m_spItem)
    if (auto* marker = GetBornPointController(cell); marker && std::ranges::count(usedSpawn, cell) == 0)
      marker->Hide();
}

BornPointController* TerrainManager::GetBornPointController(Int2 cell) const {
  const auto index = static_cast<size_t>(std::ranges::find(m_spItem, cell) - m_spItem.begin());
  // A cell that isn't found gives the index one past the end, which the first test catches; the
  // second catches a marker that is gone.
  if (index >= m_spawns.size() || !m_spawns[index]) return nullptr;
  return m_spawns[index]->GetInChildren<BornPointController>(true);
}

Int2 TerrainManager::Position2GridIndex(Vec3 position, bool alwayValid) const {
  if (!IsBuilt()) return Vector2IntExt::Null;
  // Far places, and those that are no numbers, end just outside the map.
  const auto cellAlong = [this](float distance, int count) {
    const float cells = distance / Size;
    // The comparisons come before the cast, because casting a float that doesn't fit an int is
    // undefined. With Size 1 and 8 columns, 3.7 gives 3, 100 gives 8 and -0.2 gives -1, where a
    // bare cast would give 0. A NaN fails both comparisons and ends as -1.
    return cells >= static_cast<float>(count) ? count : cells >= 0 ? static_cast<int>(cells) : -1;
  };
  const Vec3 fromRoot = position - Root_Terrain->Position();
  // Rows grow towards -z, hence the minus. With the root at the origin and Size 1, the place (3.7,
  // 0, -2.2) is in row 2, column 3.
  const Int2 cell{cellAlong(-fromRoot.z, Tiles.Size().x), cellAlong(fromRoot.x, Tiles.Size().y)};
  return VerifyGridIndex(cell) ? cell : alwayValid ? GetValidIndex(cell) : Vector2IntExt::Null;
}

Int2 TerrainManager::GetValidIndex(Int2 index) const {
  if (!IsBuilt()) return Vector2IntExt::Null;
  // An empty grid would make the upper bound -1, and std::clamp is undefined when the bounds are
  // crossed, so the test above is needed.
  return {std::clamp(index.x, 0, Tiles.Size().x - 1), std::clamp(index.y, 0, Tiles.Size().y - 1)};
}

Vec3 TerrainManager::GridIndex2Position(Int2 index) const {
  if (const Tile* tile = GetTile(index)) return tile->CraftPos();
  Log::Info("({0}, {1})", index.x, index.y);
  // Zero may also be a real place on the map. Who has to tell them apart asks VerifyGridIndex
  // first.
  return {};
}

bool TerrainManager::IsTrack(Int2 index) const {
  EditorTile* tile = GetEditorTile(index);
  const auto isTrack = [&](TileLayer layer) {
    // The info alone is not enough: the object must still stand there. The lambda uses the tile
    // unchecked, so it may only be called behind the test in the return.
    return tile->ObjectOf(layer) && tile->TileInfos[layer] && tile->TileInfos[layer]->IsMoveTrack != 0;
  };
  return tile && (isTrack(TileLayer::Base) || isTrack(TileLayer::Upper));
}

bool TerrainManager::isWater(int row, int column) const {
  const Tile* tile = GetTile({row, column});
  return tile && tile->IsWater();
}

Bounds TerrainManager::BoundingBox() const {
  if (!IsBuilt()) return {};
  // For 4 rows and 6 columns of Size 1 this is (3, -0.5, -2), the way from the root to the middle.
  // The same lengths without their signs, (3, 0.5, 2), are the second value of the box.
  const Vec3 toMiddle = (StepDirection(Tiles.Size()) - Vec3::Up()) * HalfSize();
  return {Root_Terrain->Position() + toMiddle, {toMiddle.x, -toMiddle.y, -toMiddle.z}};
}

Vec3 TerrainManager::RaycastXOZPanel(const Ray& ray, float y) {
  return GameFunction::RaycastXOZPanel(ray, y);
}

Vec3 TerrainManager::GetRaycastGridPosition(const Ray& ray, bool alwayValid, bool isWall) const {
  // Minus infinity on each axis cannot be mistaken for a place on the map.
  const Vec3 nowhere = Vec3::One() * -std::numeric_limits<float>::infinity();
  if (!IsBuilt()) return nowhere;
  // One plane serves for the whole map, at the height of its first cell.
  const Vec3 onGround = RaycastXOZPanel(ray, Tiles[{0, 0}]->CraftPos().y);

  if (isWall) {
    // Lawns are walls too, but flat to the eye: the pointer goes through what stands above them.
    RayHit hits[8];
    const size_t count =
        Physics::RaycastAll(ray.origin, ray.direction, hits, Physics::kEndless, Layers::Mask({"Terrain"}));
    for (const RayHit& hit : std::span(hits, count)) {
      // A hit on a block's side lies right on the border of two cells. A small step along the ray
      // settles it: coming from the right at x = 3, 2.99 falls into column 2, the block's own,
      // instead of 3.
      const Int2 cell = Position2GridIndex(hit.point + ray.direction * 0.01f);
      const Tile* tile = GetTile(cell);
      // A decorative wall counts only if it is a moving wall or carries an ice wall; other kinds
      // of tile count as they are. If no hit fits, the ground below decides as it does for traps
      // that don't stand on walls.
      if (tile && (tile->type != TileType::DecorativeWall || tile->moveTile ||
                   TerrainTiles[cell]->IsContainsTag("IceWall", TileLayer::Upper)))
        return tile->CraftPos();
    }
  }
  if (const Tile* tile = GetTileAt(onGround)) return tile->CraftPos();
  return alwayValid ? onGround : nowhere;
}

const Graph& TerrainManager::GetPathfindingGraph() {
  // The graph is made anew only when the map's size changes, but places and weights are read again
  // on each call. Callers share one object: a later call also changes what an earlier caller still
  // refers to.
  if (m_graphCache.size != Tiles.Size()) m_graphCache = Graph(Tiles.Size());
  for (const Int2 cell : Tiles.Cells()) {
    m_graphCache.position[cell] = Tiles[cell]->CraftPos();
    m_graphCache.weight[cell] = Tiles[cell]->ObstacleWeight();
  }
  return m_graphCache;
}

void TerrainManager::ControlWall(Int2 index, bool isShow) {
  if (!m_wallList.Contains(index) || !m_wallList[index]) return;
  const Ref<SceneObject> wall = m_wallList[index];
  // A rising block is switched on before it moves, so that the rise is seen; a sinking one is
  // switched off only on arrival.
  if (isShow) wall->SetActive(true);
  // With Size 1 the block goes to 0.5 above the cell's place or 0.6 below it. One as tall as the
  // cell, with its origin in the middle, then has its top 0.1 under that height.
  const Vec3 place = Tiles[index]->CraftPos() + Vec3::Up() * (Size * (isShow ? 0.5f : -0.6f));
  // Unscaled time lets the wall move while the game is slowed or paused. The block may be gone
  // before the tween ends, so the callback keeps a Ref and tests it.
  DoTranslate(wall->GetTransform(), place, kWallSinkTime).SetIsUnscaleTime(true).OnCompleted([wall, isShow] {
    if (wall) wall->SetActive(isShow);
  });
  // The signs change at once and don't wait for the block.
  m_signs->SetWallSigns(*Tiles[index], isShow);
}

void TerrainManager::ControlMoveTile(int id, bool isShow) {
  const auto wall = MoveTileComponentList.find(id);
  // An unknown id, or a moving wall without an object, is passed over silently.
  if (wall == MoveTileComponentList.end() || !wall->second->tile) return;
  Transform* block = wall->second->tile->Find("Tile");
  if (!block) return;
  m_signs->SetMovingWallSigns(id, isShow);
  const float depth = std::abs(block->InverseTransformVector(Vec3::One() * 1.2f).y - block->Position().y);
  // The height is local and 0 is the raised one, so the block can sink while its parent travels.
  DoLocalTranslateY(*block, isShow ? 0 : -depth, kWallSinkTime).SetIsUnscaleTime(true);
}

std::set<Int2> TerrainManager::FindRoom(TrapType types, const std::vector<Int2>& occupancies) const {
  return m_placement->FindRoom(types, occupancies);
}

void TerrainManager::AddRoadSign(const Tile& tile) { m_signs->AddRoadSign(tile); }
void TerrainManager::SwitchFloorSigns() { m_signs->SwitchFloorSigns(); }
void TerrainManager::ShowReplaceSign(const Tile& tile) { m_signs->SetWallSigns(tile, true); }
void TerrainManager::HideReplaceSign(const Tile& tile) { m_signs->SetWallSigns(tile, false); }
void TerrainManager::ShowMoveTileSign(int id, bool isShow) { m_signs->SetMovingWallSigns(id, isShow); }
bool TerrainManager::IsSignInvalid() const { return m_signs->isInvalid; }

void TerrainManager::OnFixedStep() {
  // Nothing moves on the map outside a running game, except while traps are tested in the editor.
  if (!IsBuilt() || !(RunningLevel::Get().IsInGame || EditInfo::Instance().IsTrapTestMode)) return;
  // Moving walls wait for the start of the level and can be stopped by ActiveMoveTile; the scene
  // items below depend on neither.
  if (m_moveTileActive && !m_moveTiles.empty() && GlobalInfos::Get(LevelLogicAttribute::IsStart))
    for (const auto& wall : m_moveTiles)
      if (wall->MoveWallComponent) wall->MoveWallComponent->Tick();
  for (const SceneItem& entry : m_sceneItem) entry.item->Update();
  // A stain that is already there goes as soon as stains are no longer allowed.
  if (m_decal && !CheckDecelEnable()) ClearDecal();
}

}  // namespace game
