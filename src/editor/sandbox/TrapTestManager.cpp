/*
 * Holds the settings of a trap test and leads it from entry to exit. Init switches the editor and
 * the level's logic to the sandbox. Test checks that the settings are there, makes a new damage
 * database, and starts the virtual level and the stream of enemies. A trap that is placed gets the
 * designer's damage and, once there is a database, a view that lists what it deals. Reset ends a
 * test but stays in the sandbox; Clear takes the sandbox down, and EnterTerrainEdit then shows the
 * terrain editor's panel again.
 */
#include "editor/sandbox/TrapTestManager.h"

#include "config/CfgManager.h"
#include "core/EditInfo.h"
#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "editor/sandbox/TestTrapPanel.h"
#include "editor/sandbox/TrapTestInfoView.h"
#include "editor/terrain/LevelCheck.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "level/LevelManager.h"
#include "level/VirtualLevelLogic.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapBase.h"

namespace game {

REGISTER_CLASS(TrapTestManager)

namespace {

constexpr const char* kTestButton = "TrapTestEdit/FunctionPanel/Button_Test";

}  // namespace

void TrapTestManager::OnCreate() {
  TSceneSingleton<TrapTestManager>::OnCreate();
  m_subscriptions.Add<TrapEvent::OnTrapPlaced>({this, &TrapTestManager::OnTrapPlaced});
  m_subscriptions.Add<TrapEvent::OnTrapGone>({this, &TrapTestManager::OnTrapGone});
  // In a scene without the canvas there are no buttons to bind, but the trap events are still
  // heard.
  if (!FindObject("Canvas")) return;
  const Transform& canvas = EditorWidgets::CanvasRoot();
  EditorWidgets::OnClick(canvas, kTestButton, {this, &TrapTestManager::Test});
  EditorWidgets::OnClick(canvas, "TrapTestEdit/FunctionPanel/Button_Reset", {this, &TrapTestManager::Reset});
  EditorWidgets::OnClick(canvas, "TrapTestEdit/FunctionPanel/Button_Clear",
                         {this, &TrapTestManager::ClearEnemy});
  EditorWidgets::OnClick(canvas, "TrapTestEdit/FunctionPanel/Button_Back",
                         {this, &TrapTestManager::EnterTerrainEdit});
}

// Settings

bool TrapTestManager::SetDPSTime(float seconds) {
  // Has to stay above 0, since TrapTestInfoView divides by it. NaN is refused as well, because its
  // comparison with 0 is false.
  if (seconds > 0) m_DPSTime = seconds;
  return seconds > 0;
}

// The numbers are kept by trap id, apart from the configs. Neither Reset nor Clear removes them,
// so they hold for the next test too.
void TrapTestManager::SetTrapDamage(int id, float damage) {
  if (damage >= 0) m_TrapDamage[id] = damage;
}

float TrapTestManager::GetTrapDamage(int id) {
  const auto config = GetTrapInfo(id);
  return config ? config->Damage : 0;
}

TrapInfoConfigManager::Config TrapTestManager::GetTrapInfo(int id) {
  auto config = TrapInfoConfigManager::Instance().GetConfig(id);
  if (!config || !m_TrapDamage.contains(id)) return config;
  // The damage goes into a clone, so that the config of TrapInfoConfigManager keeps its own. With
  // 50 set for trap 3 only, trap 3 gets a clone with 50 and trap 4 its config as it is.
  const auto changed = config->Clone();
  changed->Damage = m_TrapDamage[id];
  return changed;
}

bool TrapTestManager::CheckConfigState() const {
  // Asks only whether a setting is there, not whether its number is good; EnemyInfoPanel sees to
  // that. A damage of 0 therefore counts as set. With several missing, the first in this order is
  // told.
  const char* missing = !HP                 ? "Sandbox_NoHealth"
                        : !MoveSpeed        ? "Sandbox_NoSpeed"
                        : !Damage           ? "Sandbox_NoDamage"
                        : !Weight           ? "Sandbox_NoWeight"
                        : !EnemyInterval    ? "Sandbox_NoInterval"
                        : !BornPoint        ? "Sandbox_NoStart"
                        : !EnemyCount       ? "Sandbox_NoCount"
                        : !EnemyTargetPoint ? "Sandbox_NoGoal"
                                            : nullptr;
  if (missing) TipManager::Tell(missing);
  return !missing;
}

// It looks like the first enemy of the table.
EnemyInfo TrapTestManager::MakeTestEnemy() const {
  // The enemy table has to have a row with the id 1.
  const EnemyInfo& model = *CfgManager::GetTable<EnemyInfoTable>().GetRecord(1);
  // The settings are read unchecked, so CheckConfigState has to have passed.
  return {.IsEnemyCamp = true,
          .Type = 1,
          .Integral = 1,
          .DamageSet = {*Damage, 1, 1},
          .MoveSpeedSet = {*MoveSpeed},
          .HealthSet = {*HP},
          .MassSet = {*Weight, 1, 1},
          .Grid = 1,
          .Res = model.Res,
          .Icon = model.Icon,
          .Toughness = 0};
}

void TrapTestManager::ShowSign() {
  const EditorTileGrid& tiles = TerrainEditManager::Instance().Tiles;
  // The tuples refer to the manager's own points. One that is reset below is really unset, and the
  // next Test asks for it again.
  const std::tuple<std::optional<Int2>&, ToolMarker&, const char*> signs[] = {
      {BornPoint, m_bornSign, "Info_EnemyBornPoint"}, {EnemyTargetPoint, m_targetSign, "Info_TargetPoint"}};
  for (const auto& [point, sign, name] : signs) {
    if (point && !tiles.Contains(*point)) point.reset();  // the map has shrunk
    if (point) sign.Show(tiles[*point]->TilePosition + Vec3::Up());
    // The markers don't depend on the panel: without its row only the text is left out.
    if (const SceneObject* row = FindObject(name))
      EditorWidgets::SetLabel(EditorWidgets::Node(row->GetTransform(), "Button"),
                              point ? Format("{0},{1}", point->x, point->y) : "choose");
  }
}

// The traps' views

void TrapTestManager::OnTrapPlaced(const TrapEvent::OnTrapPlaced& event) {
  if (!EditInfo::Instance().IsTrapTestMode) return;
  // The view takes its title from the trap's Info, so that has to be set before the event comes.
  AddTrapTestInfoView(*event.Trap);
  event.Trap->Info = GetTrapInfo(event.Trap->ID());
}

void TrapTestManager::OnTrapGone(const TrapEvent::OnTrapGone& event) {
  if (EditInfo::Instance().IsTrapTestMode) RemoveTrapTestInfoView(*event.Trap);
}

void TrapTestManager::AddTrapTestInfoView(TrapBase& trap) {
  // Without a database there is no damage to list. The second check keeps a trap whose placing is
  // told twice from getting two views.
  if (!TraptestDatabase || m_TestInfoViewDic.contains(trap.InstanceId())) return;
  Transform* root = EditorWidgets::CanvasRoot().Find("TrapTestEdit/TrapTestInfoViewPanel");
  auto* view = EditorWidgets::Make("TerrainEdit/UI/TrapInfoView", root).Get<TrapTestInfoView>();
  view->Init(trap);
  // The database can outlive the view: Reset destroys the views and keeps the database, with their
  // handlers still in it.
  TraptestDatabase->RegisterDamage(trap, [view = Ref(view)](float damage) {
    if (view) view->OnCountDamage(damage);
  });
  m_TestInfoViewDic[trap.InstanceId()] = view;
}

void TrapTestManager::RemoveTrapTestInfoView(TrapBase& trap) {
  // Empty for a trap that has no view, such as one that goes after Reset. An entry is made only
  // when there is a database, and Clear drops the entries before the database, so the pointer
  // below holds.
  const auto entry = m_TestInfoViewDic.extract(trap.InstanceId());
  if (!entry) return;
  TraptestDatabase->UnRegisterDamage(&trap);
  if (entry.mapped()) Destroy(&entry.mapped()->Owner());
}

void TrapTestManager::RemoveAllTrapTestInfoView() {
  // The member is emptied before the first view is destroyed, so a trap that goes meanwhile finds
  // no entry.
  for (const auto& [trap, view] : std::exchange(m_TestInfoViewDic, {}))
    if (view) Destroy(&view->Owner());
}

// Entering, testing, leaving

void TrapTestManager::Init() {
  EditInfo::Instance().Level = -1;
  EditInfo::Instance().IsTrapTestMode = true;
  LevelManager::Instance().SetVirtualLogic();
  TestTrapPanel::Instance().Init();
  // The map may have been edited since the points were picked; this drops those that are no longer
  // on it.
  ShowSign();
  TerrainEditManager::Instance().ShowTiles(false);
}

void TrapTestManager::SetTesting(bool isTesting) {
  m_isTest = isTesting;
  EditorWidgets::Part<Image>(EditorWidgets::CanvasRoot(), kTestButton)
      .SetColor(isTesting ? Color{1, 0.3f, 0.3f, 1} : Color());
}

// The test begins all the same: thieves who can't go on show what traps do to them.
void TrapTestManager::WarnOfBlockedWay() const {
  // The search for a way reads a level's text, so the tiles are written out as they are now.
  const std::string map =
      TerrainDataSaver::Write(TerrainEditManager::Instance().Tiles, TerrainText::Form::LevelFile);
  if (!LevelCheck::HasWay(map, *BornPoint, *EnemyTargetPoint))
    TipManager::Tell("Editor_NoWay", BornPoint->x, BornPoint->y, EnemyTargetPoint->x, EnemyTargetPoint->y);
}

void TrapTestManager::Test() {
  if (m_isTest || !CheckConfigState()) return;
  // Reads both points unchecked, so it has to come after CheckConfigState.
  WarnOfBlockedWay();
  SetTesting(true);
  // A new one for each test, so that nothing counted in the last test goes into this one.
  TraptestDatabase = std::make_unique<TrapTestDatabase>();
  TraptestDatabase->OnControlTimeChanged.Add([this](float total) { OnControlTimeChanged(total); });
  // The readout may still show the last test's total.
  OnControlTimeChanged(0);
  auto& levels = LevelManager::Instance();
  levels.SetVirtualLogic();
  // The cast relies on the call of SetVirtualLogic just before.
  static_cast<VirtualLevelLogic&>(*levels.Logic).StartGame();
  m_generator.Startup(Owner(), {MakeTestEnemy(), *BornPoint, *EnemyTargetPoint, *EnemyCount, *EnemyInterval});
}

void TrapTestManager::Reset() {
  if (!m_isTest) return;
  SetTesting(false);
  m_generator.Clear();
  RemoveAllTrapTestInfoView();
  TestTrapPanel::Instance().Reset();
  LevelManager::Instance().ResetVirtualLogic();
}

// Unlike Reset, this doesn't ask whether a test runs: the mode, the markers and the hidden tiles
// have to be undone in any case.
void TrapTestManager::Clear() {
  TestTrapPanel::Instance().Clear();  // first: a trap in hand gives the sandbox's camera back
  // From here on OnTrapPlaced and OnTrapGone do nothing, and the views are removed together below.
  EditInfo::Instance().IsTrapTestMode = false;
  SetTesting(false);
  RemoveAllTrapTestInfoView();
  m_bornSign.Hide();
  m_targetSign.Hide();
  TerrainEditManager::Instance().ShowTiles(true);
  m_generator.Clear();
  LevelManager::Instance().ResetVirtualLogic();
  TerrainManager::Instance().Clear();
  TraptestDatabase.reset();
}

void TrapTestManager::EnterTerrainEdit() {
  // Comes before the panels are switched, while the sandbox's panel is still active.
  Clear();
  EditorWidgets::Node(EditorWidgets::CanvasRoot(), "TerrainEdit").SetActive(true);
  EditorWidgets::Node(EditorWidgets::CanvasRoot(), "TrapTestEdit").SetActive(false);
}

}  // namespace game
