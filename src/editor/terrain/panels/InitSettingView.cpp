#include "editor/terrain/panels/InitSettingView.h"

#include "challenge/DareManager.h"
#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/EditInfo.h"
#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "engine/assets/WrittenAssets.h"
#include "engine/interface/InputField.h"
#include "level/LevelManager.h"
#include "ui/SceneManager.h"

namespace game {

REGISTER_CLASS(InitSettingView)

namespace {

// The inputs are named by the grid's first and second size.
constexpr std::string_view kRowsField = "WidthInputText", kColumnsField = "HeightInputText";

void LeaveEditorFor(int level, LevelMode mode) {
  TerrainEditManager::Instance().Clear();
  EditInfo::Instance().isTerrainEditMode = true;
  EditInfo::Instance().Level = level;
  LevelManager::Instance().CurrentLevelMode = mode;
  EditorWidgets::CanvasRoot().Owner().SetActive(false);  // it would lie over the loading screen
}

}  // namespace

void InitSettingView::OnCreate() {
  const auto bind = [this](const char* path, Delegate<void()> handler) {
    EditorWidgets::OnClick(*this, path, handler);
  };
  bind("Buttons/New", {this, &InitSettingView::Btn_NewLevel});
  bind("Buttons/Load", [this] { Btn_LoadLevel(false); });
  bind("Buttons/LoadDare", [this] { Btn_LoadLevel(true); });
  bind("Buttons/Test", {this, &InitSettingView::Btn_TestLevel});
  bind("Buttons/TestDare", {this, &InitSettingView::Btn_TestLevelDare});
  bind("Buttons/Save", {this, &InitSettingView::Btn_SaveLevel});
  bind("Buttons/SaveDare", [] { TerrainEditManager::Instance().SaveDareTerrainData(); });
  bind("Buttons/Original", {this, &InitSettingView::Btn_OriginalLevel});
  bind("Buttons/TrapTest", [] { TerrainEditManager::Instance().EnterTrapTest(); });
}

InputField& InitSettingView::Field(std::string_view name) const {
  return *GetTransform().FindDeep(name)->GetComponent<InputField>();
}

std::optional<int> InitSettingView::TypedLevel() const {
  if (int level = 0; ParseInt(Field("LevelInputText").GetText(), level)) return level;
  TipManager::Instance().AddTip("未填写关卡");
  return std::nullopt;
}

void InitSettingView::Btn_NewLevel() {
  const std::optional<int> level = TypedLevel();
  if (!level) return;
  auto& tips = TipManager::Instance();
  Int2 size;
  if (!ParseInt(Field(kRowsField).GetText(), size.x) || !ParseInt(Field(kColumnsField).GetText(), size.y))
    return tips.AddTip("未填写Size");
  if (*level < 1) return tips.AddTip("关卡错误");
  auto& editor = TerrainEditManager::Instance();
  editor.Level = *level;
  constexpr const char* kTips[] = {"设置成功", "超出范围", "大小未变"};
  tips.AddTip(kTips[static_cast<int>(editor.SetSize(size))]);
}

void InitSettingView::Btn_LoadLevel(bool isDare) {
  const std::optional<int> level = TypedLevel();
  if (!level) return;
  auto& tips = TipManager::Instance();
  if (!(isDare ? TerrainDataSaver::IsContainLevelDare(*level) : TerrainDataSaver::IsContainLevel(*level)))
    return tips.AddTip("该关卡不存在");
  auto& editor = TerrainEditManager::Instance();
  if (!editor.ReEdit(*level, isDare)) return tips.AddTip("加载失败");
  m_isDareMap = isDare;
  m_levelToReplace = -1;
  tips.AddTip("加载成功");
  Field(kRowsField).SetText(ToText(editor.currentSize().x));
  Field(kColumnsField).SetText(ToText(editor.currentSize().y));
}

// Under the number that is typed.
void InitSettingView::Btn_SaveLevel() {
  const std::optional<int> level = TypedLevel();
  if (!level) return;
  auto& editor = TerrainEditManager::Instance();
  if (*level < 1) return TipManager::Instance().AddTip("关卡错误");
  const bool isOther = (m_isDareMap || *level != editor.Level) && TerrainDataSaver::IsContainLevel(*level);
  if (isOther && std::exchange(m_levelToReplace, *level) != *level)
    return TipManager::Instance().AddTip(Format("关卡 {0} 已有地图，再按一次将替换它", *level));
  m_levelToReplace = -1;
  m_isDareMap = false;
  if (editor.Level != -1) editor.Level = *level;
  editor.SaveTerrainData();
}

// The player's own map goes, and the game's comes back.
void InitSettingView::Btn_OriginalLevel() {
  const std::optional<int> level = TypedLevel();
  if (!level) return;
  if (!WrittenAssets::Remove(Format("TerrainData/Level{0}.csv", *level)))
    return TipManager::Instance().AddTip("该关卡没有改动");
  if (TerrainDataSaver::IsContainLevel(*level)) return Btn_LoadLevel(false);
  TipManager::Instance().AddTip("已删除");
}

void InitSettingView::Btn_TestLevel() {
  const std::optional<int> level = TypedLevel();
  if (!level) return;
  // The game needs the level's rules and waves too.
  if (!TerrainDataSaver::IsContainLevel(*level) || !CfgManager::GetTable<LevelInfoTable>().GetRecord(*level))
    return TipManager::Instance().AddTip(Format("关卡 <color=red>{0}</color> 暂时无数据", *level));
  int mode = 0;
  ParseInt(Field("ModeInput").GetText(), mode);
  LeaveEditorFor(*level, static_cast<LevelMode>(std::clamp(mode, 0, static_cast<int>(LevelMode::Hard))));
  SceneManager::Instance().TryEnterLevelScene(*level - 1);
}

void InitSettingView::Btn_TestLevelDare() {
  const std::optional<int> level = TypedLevel();
  if (!level) return;
  if (!TerrainDataSaver::IsContainLevelDare(*level))
    return TipManager::Instance().AddTip(Format("挑战 <color=red>{0}</color> 暂时无数据", *level));
  LeaveEditorFor(*level, LevelMode::Easy);
  DareManager::Instance().SetLocalDareInfo(*level);
  SceneManager::Instance().EnterDareLevelScene(SceneIndex::Dare);
}

}  // namespace game
