/*
 * Handles the buttons of the level panel. A level button reads the typed number, checks it, asks
 * for confirmation where something would be lost, and then calls the editor, the saver or the
 * scene manager. The binding made in OnCreate notes the click in m_clicked first, because the
 * questions are tied to it. A test leaves through LeaveEditorFor, which records the level and
 * mode, and Resume picks them up when the editor opens again.
 */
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

bool HasMap(int level, bool isDare) {
  return isDare ? TerrainDataSaver::IsContainLevelDare(level) : TerrainDataSaver::IsContainLevel(level);
}

bool LeaveEditorFor(int level, LevelMode mode) {
  // If the work can't be put aside, nothing is recorded and the caller must not change the scene.
  if (!TerrainEditManager::Instance().PutAside()) return false;
  EditInfo::Instance().isTerrainEditMode = true;
  EditInfo::Instance().Level = level;
  LevelManager::Instance().CurrentLevelMode = mode;
  return true;
}

}  // namespace

void InitSettingView::OnCreate() {
  TSceneSingleton<InitSettingView>::OnCreate();
  const auto bind = [this](const char* path, Delegate<void()> handler) {
    EditorWidgets::OnClick(*this, path, [this, path, handler] {
      // The number is part of the action: "Buttons/Save 5" and "Buttons/Save 6" differ, so a
      // confirmation for one level doesn't count for another. It has to be set before the handler
      // runs, since IsSure reads it there.
      m_clicked = Format("{0} {1}", path, Field("LevelInputText").GetText());
      m_caution.Begin(m_clicked);
      handler();
    });
  };
  const auto bindForLevel = [=, this](const char* path, Delegate<void(int level)> handler) {
    bind(path, [this, handler] { WithTypedLevel(handler); });
  };
  bindForLevel("Buttons/New", {this, &InitSettingView::Btn_NewLevel});
  bindForLevel("Buttons/Load", [this](int level) { Btn_LoadLevel(level, false); });
  bindForLevel("Buttons/LoadDare", [this](int level) { Btn_LoadLevel(level, true); });
  bindForLevel("Buttons/Test", {this, &InitSettingView::Btn_TestLevel});
  bindForLevel("Buttons/TestDare", {this, &InitSettingView::Btn_TestLevelDare});
  bindForLevel("Buttons/Save", [this](int level) { Btn_SaveLevel(level, false); });
  bindForLevel("Buttons/SaveDare", [this](int level) { Btn_SaveLevel(level, true); });
  bindForLevel("Buttons/Original", {this, &InitSettingView::Btn_OriginalLevel});
  bind("Buttons/TrapTest", [] { TerrainEditManager::Instance().EnterTrapTest(); });
}

InputField& InitSettingView::Field(std::string_view name) const {
  return *GetTransform().FindDeep(name)->GetComponent<InputField>();
}

void InitSettingView::WithTypedLevel(const Delegate<void(int)>& act) const {
  // Zero and negative numbers pass here. Handlers that need a number from 1 up check that
  // themselves.
  if (int level = 0; ParseInt(Field("LevelInputText").GetText(), level)) return act(level);
  TipManager::Tell("Editor_NoNumber");
}

bool InitSettingView::IsSure(const std::string& action, const std::string& warning) {
  return m_caution.IsSure(action, warning, {&TipManager::Instance(), &TipManager::AddTip});
}

bool InitSettingView::IsSureToLeave(std::string_view warningID) {
  return !TerrainEditManager::Instance().HasUnsavedWork() || IsSure(I18NVM::TextOf(warningID));
}

void InitSettingView::Resume() {
  EditInfo& edit = EditInfo::Instance();
  // The flag is cleared as it is read, so the editor resumes once for each test and does nothing
  // when it is opened in the ordinary way.
  if (!std::exchange(edit.isTerrainEditMode, false)) return;
  auto& editor = TerrainEditManager::Instance();
  // The map has to be back before ShowSize asks for its size.
  editor.TakeUp();
  Field("LevelInputText").SetText(ToText(edit.Level));
  // The sandbox's thieves have values for this mode only.
  const LevelMode played = std::exchange(LevelManager::Instance().CurrentLevelMode, LevelMode::Easy);
  // Shows the mode that was just played, ready for another test, although the current mode is Easy
  // again.
  Field("ModeInput").SetText(ToText(static_cast<int>(played)));
  ShowSize();
}

void InitSettingView::ShowSize() const {
  const Int2 size = TerrainEditManager::Instance().currentSize();
  // Without a map the size is zero, and the typed numbers stay as they are.
  if (size == Int2{}) return;
  Field(kRowsField).SetText(ToText(size.x));
  Field(kColumnsField).SetText(ToText(size.y));
}

void InitSettingView::Btn_NewLevel(int level) {
  Int2 size;
  if (!ParseInt(Field(kRowsField).GetText(), size.x) || !ParseInt(Field(kColumnsField).GetText(), size.y))
    return TipManager::Tell("Editor_NoSize");
  if (level < 1) return TipManager::Tell("Editor_BadNumber");
  // Asked only after the typed values have been read, so that a typing mistake doesn't cost a
  // confirmation.
  if (!IsSureToLeave("Editor_Discard")) return;
  auto& editor = TerrainEditManager::Instance();
  const auto result = editor.SetSize(size);
  if (result == TerrainEditManager::SizeResult::OutOfRange) return TipManager::Tell("Editor_BadSize");
  // With the same size as before, the grid has to be emptied here for the map to be new. The level
  // number changes only after the size was accepted.
  if (result == TerrainEditManager::SizeResult::Unchanged) editor.Empty();
  editor.Level = level;
  TipManager::Tell("Editor_NewMap");
}

void InitSettingView::Btn_LoadLevel(int level, bool isDare) {
  if (!HasMap(level, isDare)) return TipManager::Tell("Editor_NoSuchLevel");
  if (IsSureToLeave("Editor_Discard")) Load(level, isDare);
}

// Asks nothing itself. Its callers have to settle first what happens to unsaved work.
void InitSettingView::Load(int level, bool isDare) {
  if (!TerrainEditManager::Instance().ReEdit(level, isDare)) return TipManager::Tell("Editor_LoadFailed");
  ShowSize();
  TipManager::Tell("Editor_Loaded");
}

// Under the number that is typed.
void InitSettingView::Btn_SaveLevel(int level, bool isDare) {
  if (level < 1) return TipManager::Tell("Editor_BadNumber");
  auto& editor = TerrainEditManager::Instance();
  const auto origin = isDare ? TerrainEditManager::Origin::Challenge : TerrainEditManager::Origin::Level;
  // Saving a map under its own number and origin needs no question. If level 3 is being edited,
  // saving it as level 4 or as challenge 3 does, provided that a map is already there.
  const bool isOther = editor.Level != -1 && (editor.From != origin || editor.Level != level);
  const char* warning = isDare ? "Editor_ReplaceChallenge" : "Editor_Replace";
  if (isOther && HasMap(level, isDare) && !IsSure(I18NVM::TextOf(warning, level))) return;
  isDare ? editor.SaveDareTerrainData(level) : editor.SaveTerrainData(level);
}

// The player's own map goes, and the game's comes back. Unsaved work on another one stays.
void InitSettingView::Btn_OriginalLevel(int level) {
  const std::string address = Format("TerrainData/Level{0}.csv", level);
  if (!WrittenAssets::Exists(address)) return TipManager::Tell("Editor_NoOwnMap", level);
  if (!IsSure(I18NVM::TextOf("Editor_DeleteOwnMap", level))) return;
  WrittenAssets::Remove(address);
  const auto& editor = TerrainEditManager::Instance();
  const bool isShown = editor.From == TerrainEditManager::Origin::Level && editor.Level == level;
  // The written copy is gone by now, so HasMap tells whether the game has a map of its own.
  // Without one, the grid stays as it is and there is only a tip.
  if (HasMap(level, false) && (isShown || !editor.HasUnsavedWork())) return Load(level, false);
  TipManager::Tell("Editor_Deleted");
}

// The map as it was saved.
void InitSettingView::Btn_TestLevel(int level) {
  int number = 0;
  ParseInt(Field("ModeInput").GetText(), number);
  // Forces the number into the range of the modes: -2 becomes 0, and one above Hard becomes Hard.
  const auto mode = static_cast<LevelMode>(std::clamp(number, 0, static_cast<int>(LevelMode::Hard)));
  // A final obstacle stops the test. Any other is only put before the question, and the designer
  // may play in spite of it.
  const auto [obstacle, isFinal] = LevelCheck::FindObstacle(level, mode);
  if (isFinal) return TipManager::Instance().AddTip(obstacle);
  const bool isSaved = !TerrainEditManager::Instance().HasUnsavedWork();
  // A saved map without obstacles starts at once. With unsaved work, the question says that the
  // saved map is played, whether or not there is an obstacle too.
  if (!isSaved || !obstacle.empty()) {
    const std::string question = I18NVM::TextOf(isSaved ? "Editor_PlayAnyway" : "Editor_PlaySaved");
    if (!IsSure(obstacle.empty() ? question : obstacle + "\n" + question)) return;
  }
  // The scene manager gets the number less one, so level 1 goes in as 0.
  if (LeaveEditorFor(level, mode)) SceneManager::Instance().TryEnterLevelScene(level - 1);
}

void InitSettingView::Btn_TestLevelDare(int level) {
  if (!HasMap(level, true)) return TipManager::Tell("Editor_NoChallenge", level);
  if (!IsSureToLeave("Editor_PlaySaved")) return;
  // Looks at the stored text and not at the grid, since that is what will be played.
  if (!LevelCheck::HasEnds(TerrainDataSaver::ReadDare(level))) return TipManager::Tell("Editor_NoEnds");
  if (!LeaveEditorFor(level, LevelMode::Easy)) return;
  // The challenge has to be set before its scene is entered.
  DareManager::Instance().SetLocalDareInfo(level);
  SceneManager::Instance().EnterDareLevelScene(SceneIndex::Dare);
}

}  // namespace game
