/*
 * Keeps the map that is being drawn as a grid of shared tiles, and makes, loads, resizes, saves
 * and puts away that map as a whole. MakeGrid and ReEdit replace the grid, lay it out and note its
 * text in m_saved; work is unsaved while the grid's present text differs from that note. Each
 * frame goes to the chosen tool, unless Level is -1, and to the items, but to neither during a
 * trap test. PutAside leaves the tiles in the scratch map and the rest in a singleton, from which
 * TakeUp restores them.
 */
#include "editor/TerrainEditManager.h"

#include "core/EditInfo.h"
#include "editor/Caution.h"
#include "editor/EditorWidgets.h"
#include "editor/TipManager.h"
#include "editor/sandbox/TrapTestManager.h"
#include "editor/terrain/EditorItems.h"
#include "editor/terrain/Editor_CameraController.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "editor/terrain/ToolManager.h"
#include "editor/terrain/panels/InitSettingView.h"
#include "editor/terrain/panels/TileOperationBarView.h"
#include "editor/terrain/panels/WallUnitGroupView.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Camera.h"
#include "engine/picture/LineRenderer.h"
#include "engine/picture/Renderer.h"
#include "engine/scene/Layers.h"
#include "levelmap/files/TerrainDataParser.h"
#include "levelmap/files/TileData.h"
#include "levelmap/files/WaterMesh.h"
#include "ui/UIManager.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(TerrainEditManager)

namespace {

Transform& FindOrCreateRoot(const char* name) {
  SceneObject* found = FindObject(name);
  return (found ? *found : SceneObject::Create(name)).GetTransform();
}

// Hills are lower than walls. The sandbox hides the tiles, but shows the same map.
float TopOf(const SceneObject& tile) {
  // A tile without renderers keeps this lowest value, so getClickIndex never takes it for a wall
  // in the way.
  float top = std::numeric_limits<float>::lowest();
  for (const Renderer* part : tile.GetAllInChildren<Renderer>(true))
    top = std::max(top, part->WorldBounds().Max().y);
  return top;
}

void HandOverData(const SceneObject* object, const std::shared_ptr<ATileDataBase>& data) {
  if (auto* behaviour = object ? object->Get<AEditorTileBehaviour>() : nullptr) behaviour->Data = data;
}

std::string TextOf(const EditorTileGrid& tiles) {
  return TerrainDataSaver::Write(tiles, TerrainText::Form::LevelFile);
}

// The map that was being drawn when the game began to play one. Its tiles lie in the scratch map.
class MapPutAside : public TMonoSingleton<MapPutAside>, public QuitGuard {
 public:
  int Level = -1;
  TerrainEditManager::Origin From{};
  bool IsThere = false, IsUnsaved = false;
  std::string Saved;

  // Whoever closes the game while it plays is asked as in the editor.
  bool MayQuit() override {
    // Closing passes at once when nothing is unsaved or the terrain editor's mode is off.
    // Otherwise the first attempt only shows the tip.
    return !IsUnsaved || !EditInfo::Instance().isTerrainEditMode ||
           m_caution.IsSure("Quit", "Editor_Close", &UIUtilities::ShowTip);
  }

 private:
  Caution m_caution;
};

}  // namespace

void TerrainEditManager::OnCreate() {
  TSceneSingleton<TerrainEditManager>::OnCreate();
  SceneObject* panels = FindObject("Canvas");
  if (!panels) return;
  // Among the game's views, or they would lie over the loading screen.
  UIManager::Init();
  panels->SetLayer(Layers::Find("UI"));
  panels->Get<Canvas>()->SetCamera(&UIManager::UICamera());
}

void TerrainEditManager::Init() {
  Root = &FindOrCreateRoot("Terrain");
  Root_Line = &FindOrCreateRoot("Root_Line");
  TerrainWire = &EditorWidgets::Make("TerrainEdit/Sign/TerrainWire").GetTransform();
  TerrainWire->SetLocalScale({});
  if (WallUnitGroupView::Exists()) WallUnitGroupView::Instance().UpdateDisplay(currentTileMode);
  if (InitSettingView::Exists()) InitSettingView::Instance().Resume();
}

void TerrainEditManager::PreInit() {
  if (m_Mask) m_Mask->SetActive(false);
}

void TerrainEditManager::OnFrame() {
  if (EditInfo::Instance().IsTrapTestMode) return;
  if (Level != -1) ToolManager::Instance().Tool(currentToolMode).Update();
  for (const auto& item : m_additionalItems) item->OnUpdate();
}

// The grid

TerrainEditManager::SizeResult TerrainEditManager::SetSize(Int2 size) {
  if (size.x < 1 || size.y < 1 || size.x > MaxSize.x || size.y > MaxSize.y) return SizeResult::OutOfRange;
  // An unchanged size must not reach MakeGrid, which would wipe the drawing.
  if (size == currentSize()) return SizeResult::Unchanged;
  MakeGrid(size);
  return SizeResult::Done;
}

void TerrainEditManager::MakeGrid(Int2 size) {
  Clear();
  EditorWidgets::DestroyChildren(*Root);
  Tiles = EditorTileGrid(size);
  for (const Int2 cell : Tiles.Cells()) Tiles[cell] = std::make_shared<EditorTile>();
  From = Origin::New;
  // The empty grid's own text is the measure, so a new map has no unsaved work until something is
  // drawn.
  m_saved = TextOf(Tiles);
  LayOut();
}

bool TerrainEditManager::ReEdit(int level, bool isDare) {
  auto& parser = TerrainDataParser::Instance();
  Transform& loaded = SceneObject::Create("Loading").GetTransform();
  parser.WaterMesh = nullptr;
  const bool isParsed =
      isDare ? parser.ParseDare(loaded, -1, level, TerrainDataSaver::ReadDare(level), true, false)
             : parser.Parse(loaded, -1, level, true, false);
  // This destruction takes effect later, so it can stand here for failure and success alike. On
  // success the children must move out below, within this call, or they would go with their root.
  Destroy(&loaded.Owner());
  if (!isParsed) return false;

  Clear();
  EditorWidgets::DestroyChildren(*Root);
  // The loop runs over a copy, because SetParent changes the list of children.
  for (Transform* object : std::vector(loaded.Children())) object->SetParent(Root, false);
  parser.ParsePosInfo();
  Tiles = parser.EditorTiles;
  Level = level;
  From = isDare ? Origin::Challenge : Origin::Level;
  RelinkFootprints();
  LayOut();
  for (const Int2 cell : Tiles.Cells()) {
    const EditorTile& tile = *Tiles[cell];
    HandOverData(tile.BaseTile, tile.Data[TileLayer::Base]);
    HandOverData(tile.UpperTile, tile.Data[TileLayer::Upper]);
    if (tile.moveTile) HandOverData(&tile.moveTile->Owner(), tile.Data[EditorTile::kMoveWallData]);
    for (const auto& item : tile.AdditionalItem) AddAdditionalItem(item, cell);
  }
  // Written from the parsed grid rather than taken from the file, so that a mere difference in the
  // file's layout doesn't count as a change.
  m_saved = TextOf(Tiles);
  return true;
}

WaterMesh& TerrainEditManager::Water() {
  if (!m_waterMesh) m_waterMesh = EditorWidgets::Make("TerrainEdit/WaterMesh/WaterMesh").Get<WaterMesh>();
  return *m_waterMesh;
}

// Rows run towards negative z, columns towards positive x. With 4 rows and 6 columns half is (3,
// 0, -2), so Root stands at (-3, 0, 2) and cell (0, 0) gets the position (-2.5, -0.5, 1.5).
void TerrainEditManager::LayOut() {
  const Vec3 half = StepDirection(currentSize()) * (Size / 2);
  Root->SetPosition(-half);
  Water().GetTransform().SetPosition(-half);
  for (const Int2 cell : Tiles.Cells())
    Tiles[cell]->TilePosition = StepDirection(cell) * Size - half + Vec3(1, -1, -1) * (Size / 2);
  RedrawWater();
  DrawTerrainWire();

  if (!Editor_CameraController::Exists()) return;
  constexpr float kAway = 2.1f;  // so that no corner lies under the panels
  auto& camera = Editor_CameraController::Instance();
  camera.GetTransform().SetPosition(Vec3(-1, 1.5f, -1).Normalized() * kAway *
                                    std::sqrt(2 * half.LengthSquared()));
  camera.GetTransform().LookAt({});
  camera.Init();
}

void TerrainEditManager::DrawTerrainWire() {
  const auto [rows, columns] = currentSize();
  const Vec3 corner = Root->Position(), across = StepDirection(currentSize()) * Size;
  // The frame's centre lies half a cell below Root, so its top is level with the grid's plane. As
  // across.z is negative, its sign is turned for the scale.
  TerrainWire->SetPosition(corner + (across - Vec3::Up() * Size) / 2);
  TerrainWire->SetLocalScale({across.x, Size, -across.z});
  EditorWidgets::DestroyChildren(*Root_Line);
  const auto draw = [&](Int2 from, Int2 to) {
    EditorWidgets::Make("TerrainEdit/Sign/Line", Root_Line)
        .Get<LineRenderer>()
        ->SetPoints({corner + StepDirection(from) * Size, corner + StepDirection(to) * Size});
  };
  for (int column = 1; column < columns; ++column) draw({0, column}, {rows, column});
  for (int row = 1; row < rows; ++row) draw({row, 0}, {row, columns});
}

void TerrainEditManager::AddLine(bool isCol, int index, bool isFont) {
  if (index < 0 || index >= (isCol ? currentSize().y : currentSize().x)) return;
  ShiftLines(isCol, isFont ? index : index + 1, 1);
}

void TerrainEditManager::DeleteLine(bool isCol, int index) {
  const int count = isCol ? currentSize().y : currentSize().x;
  if (index < 0 || index >= count || count == 1) return;
  // Upper comes twice because the first call takes only the moving wall where there is one, and
  // the second then takes the upper tile. This must happen before ShiftLines, which doesn't carry
  // the line's cells over.
  for (const Int2 cell : Tiles.Cells())
    if ((isCol ? cell.y : cell.x) == index)
      for (const TileLayer layer : {TileLayer::Base, TileLayer::Upper, TileLayer::Upper})
        DeleteTile(cell, layer);
  ShiftLines(isCol, index, -1);
}

void TerrainEditManager::ShiftLines(bool isCol, int at, int change) {
  const Int2 shift = isCol ? Int2{0, change} : Int2{change, 0};
  EditorTileGrid grid(currentSize() + shift);
  for (const Int2 cell : grid.Cells()) {
    const int line = isCol ? cell.y : cell.x;
    const Int2 from = line < at ? cell : cell - shift;
    grid[cell] = change > 0 && line == at ? EditorTile::Create(Root->Position(), cell.x, cell.y)
                                          : EditorTile::MoveTo(Tiles, from.x, from.y, cell.x, cell.y);
  }
  Tiles = std::move(grid);
  RelinkFootprints();
  RedrawWater();
  DrawTerrainWire();
  // GetBounds reads the frame's position and scale, so DrawTerrainWire must have run before. Root
  // isn't moved here, so the grid grows or shrinks at its far edges.
  if (Editor_CameraController::Exists()) Editor_CameraController::Instance().SetBounds(GetBounds());
}

Bounds TerrainEditManager::GetBounds() const {
  return {TerrainWire->Position(), TerrainWire->LocalScale() / 2};
}

// Clamps each number on its own: (-3, 70) in a grid of 64 by 64 becomes (0, 63). An empty grid
// gives (0, 0), which it doesn't contain.
Int2 TerrainEditManager::GetValidIndex(Int2 index) const {
  const Int2 size = currentSize();
  return {std::max(0, std::min(index.x, size.x - 1)), std::max(0, std::min(index.y, size.y - 1))};
}

Int2 TerrainEditManager::GetTileIndex(Vec3 position) const {
  const Vec3 offset = (position - Root->Position()) / Size;
  // A plain cast would turn -0.3 into 0 and take a point just outside for one in the first line.
  // With Root at (-3, 0, 2), the point (0.5, 0, -0.3) gives row 2, column 3.
  const Int2 cell{static_cast<int>(std::floor(-offset.z)), static_cast<int>(std::floor(offset.x))};
  return Tiles.Contains(cell) ? cell : kNoCell;
}

// The kind is read from the top tile's name. An empty cell, an unreadable name and the mode Other
// all count as no wall, and the layer is looked up only after these are ruled out.
bool TerrainEditManager::HasWall(Int2 cell) const {
  const SceneObject* top = TopTile(cell);
  const auto kind = top ? TerrainText::ReadKindName(top->Name()) : std::nullopt;
  return kind && kind->mode != TileMode::Other &&
         TileModeTranslation::Mode2Layer(kind->mode) == TileLayer::Upper;
}

// Follows the pointer's ray down from one cell's height above Root in steps of 0.02, and takes the
// first cell whose wall reaches that height. A wall 0.5 high can be met from step 25 on; a ray
// still higher passes over it to what lies behind. At step 0 the floor counts, wall or not.
Int2 TerrainEditManager::getClickIndex(const std::set<const SceneObject*>& ignored) const {
  constexpr int kSteps = 50;  // from the walls' tops down to the ground
  const Camera* camera = Camera::Main();
  const Ray ray = camera ? camera->ScreenRay(Input::PointerPosition()) : Ray();
  for (int step = kSteps; step >= 0 && ray.direction.y < 0; --step) {
    const float height = Root->Position().y + Size * static_cast<float>(step) / kSteps;
    const Int2 cell = GetTileIndex(ray.At((height - ray.origin.y) / ray.direction.y));
    if (cell == kNoCell) continue;
    if (step == 0) return cell;
    if (HasWall(cell) && height <= TopOf(*TopTile(cell)) && !ignored.contains(TopTile(cell))) return cell;
  }
  // Reached when the ray doesn't point downwards or meets the ground plane outside the grid. What
  // it hits on the layer may still belong to a cell.
  const RayHit side = EditorWidgets::PointedGround();
  return side ? GetTileIndex(side.point) : kNoCell;
}

// Items

IAdditionalItem& TerrainEditManager::AddAdditionalItem(std::shared_ptr<AdditionalItemDataBase> data,
                                                       Int2 index) {
  if (GetAdditionalItem(data.get())) throw std::invalid_argument("The item is on the map already.");
  IAdditionalItem& item =
      *m_additionalItems.emplace_back(AdditionalEditorItemFactory::GetInstance(std::move(data)));
  // The item is listed before this call, so GetAdditionalItem already finds it by its record.
  item.OnCreate(index);
  return item;
}

// Records are told apart by address, so two with equal contents are two items.
IAdditionalItem* TerrainEditManager::GetAdditionalItem(const AdditionalItemDataBase* data) const {
  for (const auto& item : m_additionalItems)
    if (item->Data.get() == data) return item.get();
  return nullptr;
}

void TerrainEditManager::RemoveAdditionalItem(const AdditionalItemDataBase* data) {
  if (IAdditionalItem* item = GetAdditionalItem(data)) item->OnRemove();
  std::erase_if(m_additionalItems, [&](const auto& item) { return item->Data.get() == data; });
}

// Saving and trying

bool TerrainEditManager::PrepareSave() const {
  const bool hasMap = Level != -1 && Tiles.Contains({0, 0});
  if (!hasMap) TipManager::Tell("Editor_NoMapYet");
  if (TileOperationBarView::Exists()) TileOperationBarView::Instance().Btn_Rollback();
  return hasMap;
}

// Comparing whole texts means that a change which was taken back counts as none. It also means
// that each call writes out the entire map.
bool TerrainEditManager::HasUnsavedWork() const { return Tiles.Contains({0, 0}) && TextOf(Tiles) != m_saved; }

bool TerrainEditManager::MayQuit() {
  return !HasUnsavedWork() || InitSettingView::Instance().IsSure("Quit", I18NVM::TextOf("Editor_Close"));
}

// After a failure the number, origin and m_saved stay as they were, so unsaved work still counts
// as unsaved.
void TerrainEditManager::FinishSave(bool isSaved, int number, Origin origin) {
  if (isSaved) {
    Level = number;
    From = origin;
    m_saved = TextOf(Tiles);
  }
  TipManager::Tell(isSaved ? "Editor_Saved" : "Editor_SaveFailed", number);
}

void TerrainEditManager::SaveTerrainData(int level) {
  if (PrepareSave()) FinishSave(TerrainDataSaver::Save(Tiles, level), level, Origin::Level);
}

void TerrainEditManager::SaveDareTerrainData(int id) {
  if (PrepareSave()) FinishSave(TerrainDataSaver::SaveDare(Tiles, id), id, Origin::Challenge);
}

// A scratch copy doesn't make the map saved: Level, From and m_saved stay untouched.
bool TerrainEditManager::SaveTerrainData2Temp() {
  return PrepareSave() && TerrainDataSaver::Save2Temp(Tiles);
}

void TerrainEditManager::EnterTrapTest() {
  if (!SaveTerrainData2Temp()) return TipManager::Tell("Editor_NoSandbox");
  EditorWidgets::Node(EditorWidgets::CanvasRoot(), "TerrainEdit").SetActive(false);
  EditorWidgets::Node(EditorWidgets::CanvasRoot(), "TrapTestEdit").SetActive(true);
  TrapTestManager::Instance().Init();
}

bool TerrainEditManager::PutAside() {
  auto& aside = MapPutAside::Instance();
  aside.IsThere = Tiles.Contains({0, 0}) && SaveTerrainData2Temp();
  // Without a scratch copy the map may go only if nothing is unsaved. The refusal comes before
  // Clear, so the designer can go on with all items in place.
  if (!aside.IsThere && HasUnsavedWork()) {
    TipManager::Tell("Editor_SaveFailed", Level);
    return false;
  }
  aside.Level = Level;
  aside.From = From;
  aside.IsUnsaved = HasUnsavedWork();
  aside.Saved = m_saved;
  Clear();
  return true;
}

void TerrainEditManager::TakeUp() {
  const auto& aside = MapPutAside::Instance();
  if (!aside.IsThere || !ReEdit(-1, false)) return;
  // ReEdit has just set the number, origin and m_saved to those of the scratch map. With the old
  // values back, work that was unsaved before the game counts as unsaved again.
  Level = aside.Level;
  From = aside.From;
  m_saved = aside.Saved;
}

void TerrainEditManager::ShowTiles(bool isShown) {
  for (const Int2 cell : Tiles.Cells()) {
    const EditorTile& tile = *Tiles[cell];
    if (tile.BaseTile) tile.BaseTile->SetActive(isShown);
    if (tile.UpperTile) tile.UpperTile->SetActive(isShown);
    if (tile.moveTile) tile.moveTile->Owner().SetActive(isShown);
  }
  // The water is one mesh for the whole map, so it is switched once, apart from the cells.
  Water().Owner().SetActive(isShown);
}

}  // namespace game
