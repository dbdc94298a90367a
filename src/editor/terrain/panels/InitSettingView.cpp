#include "editor/terrain/panels/InitSettingView.h"

#include "challenge/DareManager.h"
#include "core/EditInfo.h"
#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "editor/terrain/LevelCheck.h"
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
  TerrainEditManager::Instance().PutAside();
  EditInfo::Instance().isTerrainEditMode = true;
  EditInfo::Instance().Level = level;
  LevelManager::Instance().CurrentLevelMode = mode;
}

}  // namespace

void InitSettingView::OnCreate() {
  TSceneSingleton<InitSettingView>::OnCreate();
  const auto bind = [this](const char* path, Delegate<void()> handler) {
    EditorWidgets::OnClick(*this, path, handler);
  };
  const auto bindForLevel = [=, this](const char* path, Delegate<void(int level)> handler) {
    bind(path, [this, handler] { WithTypedLevel(handler); });
  };
  bindForLevel("Buttons/New", {this, &InitSettingView::Btn_NewLevel});
  bindForLevel("Buttons/Load", [this](int level) { Btn_LoadLevel(level, false); });
  bindForLevel("Buttons/LoadDare", [this](int level) { Btn_LoadLevel(level, true); });
  bindForLevel("Buttons/Test", {this, &InitSettingView::Btn_TestLevel});
  bindForLevel("Buttons/TestDare", {this, &InitSettingView::Btn_TestLevelDare});
  bindForLevel("Buttons/Save", {this, &InitSettingView::Btn_SaveLevel});
  bindForLevel("Buttons/Original", {this, &InitSettingView::Btn_OriginalLevel});
  bind("Buttons/SaveDare", [] { TerrainEditManager::Instance().SaveDareTerrainData(); });
  bind("Buttons/TrapTest", [] { TerrainEditManager::Instance().EnterTrapTest(); });
}

InputField& InitSettingView::Field(std::string_view name) const {
  return *GetTransform().FindDeep(name)->GetComponent<InputField>();
}

void InitSettingView::WithTypedLevel(const Delegate<void(int)>& act) const {
  if (int level = 0; ParseInt(Field("LevelInputText").GetText(), level)) return act(level);
  TipManager::Tell("Editor_NoNumber");
}

bool InitSettingView::IsSure(const std::string& action, const std::string& warning) {
  constexpr float kReadingTime = 0.5f, kRemembered = 10;
  const float now = Time::UnscaledNow(), since = now - std::exchange(m_warnedAt, now);
  if (m_warned == action && since < kReadingTime) return false;  // a double click hasn't read it yet
  if (m_warned == action && since < kRemembered) {
    m_warned.clear();
    return true;
  }
  m_warned = action;
  TipManager::Instance().AddTip(warning);
  return false;
}

bool InitSettingView::IsSureToLeave(const std::string& action, std::string_view warningID) {
  return !TerrainEditManager::Instance().HasUnsavedWork() || IsSure(action, I18NVM::TextOf(warningID));
}

void InitSettingView::Resume() {
  EditInfo& edit = EditInfo::Instance();
  if (!std::exchange(edit.isTerrainEditMode, false)) return;
  auto& editor = TerrainEditManager::Instance();
  editor.TakeUp();
  Field("LevelInputText").SetText(ToText(edit.Level));
  // The sandbox's thieves have values for this mode only.
  const LevelMode played = std::exchange(LevelManager::Instance().CurrentLevelMode, LevelMode::Easy);
  Field("ModeInput").SetText(ToText(static_cast<int>(played)));
  ShowSize();
}

void InitSettingView::ShowSize() const {
  const Int2 size = TerrainEditManager::Instance().currentSize();
  if (size == Int2{}) return;
  Field(kRowsField).SetText(ToText(size.x));
  Field(kColumnsField).SetText(ToText(size.y));
}

void InitSettingView::Btn_NewLevel(int level) {
  Int2 size;
  if (!ParseInt(Field(kRowsField).GetText(), size.x) || !ParseInt(Field(kColumnsField).GetText(), size.y))
    return TipManager::Tell("Editor_NoSize");
  if (level < 1) return TipManager::Tell("Editor_BadNumber");
  if (!IsSureToLeave("New", "Editor_Discard")) return;
  auto& editor = TerrainEditManager::Instance();
  const auto result = editor.SetSize(size);
  if (result == TerrainEditManager::SizeResult::OutOfRange) return TipManager::Tell("Editor_BadSize");
  if (result == TerrainEditManager::SizeResult::Unchanged) editor.Empty();
  editor.Level = level;
  TipManager::Tell("Editor_NewMap");
}

void InitSettingView::Btn_LoadLevel(int level, bool isDare) {
  if (!(isDare ? TerrainDataSaver::IsContainLevelDare(level) : TerrainDataSaver::IsContainLevel(level)))
    return TipManager::Tell("Editor_NoSuchLevel");
  if (IsSureToLeave(Format("Load {0}", level), "Editor_Discard")) Load(level, isDare);
}

void InitSettingView::Load(int level, bool isDare) {
  if (!TerrainEditManager::Instance().ReEdit(level, isDare)) return TipManager::Tell("Editor_LoadFailed");
  ShowSize();
  TipManager::Tell("Editor_Loaded");
}

// Under the number that is typed.
void InitSettingView::Btn_SaveLevel(int level) {
  if (level < 1) return TipManager::Tell("Editor_BadNumber");
  auto& editor = TerrainEditManager::Instance();
  const bool isOther = !editor.IsLevelsMap || level != editor.Level;
  if (isOther && TerrainDataSaver::IsContainLevel(level) &&
      !IsSure(Format("Save {0}", level), I18NVM::TextOf("Editor_Replace", level)))
    return;
  if (editor.Level != -1) editor.Level = level;
  editor.IsLevelsMap = true;
  editor.SaveTerrainData();
}

// The player's own map goes, and the game's comes back.
void InitSettingView::Btn_OriginalLevel(int level) {
  const std::string address = Format("TerrainData/Level{0}.csv", level);
  if (!WrittenAssets::Exists(address)) return TipManager::Tell("Editor_NoOwnMap", level);
  if (!IsSure(Format("Delete {0}", level), I18NVM::TextOf("Editor_DeleteOwnMap", level))) return;
  WrittenAssets::Remove(address);
  if (TerrainDataSaver::IsContainLevel(level)) return Load(level, false);
  TipManager::Tell("Editor_Deleted");
}

// The map as it was saved.
void InitSettingView::Btn_TestLevel(int level) {
  int number = 0;
  ParseInt(Field("ModeInput").GetText(), number);
  const auto mode = static_cast<LevelMode>(std::clamp(number, 0, static_cast<int>(LevelMode::Hard)));
  if (const std::string obstacle = LevelCheck::FindObstacle(level, mode); !obstacle.empty())
    return TipManager::Instance().AddTip(obstacle);
  if (!IsSureToLeave("Play", "Editor_PlaySaved")) return;
  LeaveEditorFor(level, mode);
  SceneManager::Instance().TryEnterLevelScene(level - 1);
}

void InitSettingView::Btn_TestLevelDare(int level) {
  if (!TerrainDataSaver::IsContainLevelDare(level)) return TipManager::Tell("Editor_NoChallenge", level);
  if (!IsSureToLeave("Play", "Editor_PlaySaved")) return;
  LeaveEditorFor(level, LevelMode::Easy);
  DareManager::Instance().SetLocalDareInfo(level);
  SceneManager::Instance().EnterDareLevelScene(SceneIndex::Dare);
}

}  // namespace game
