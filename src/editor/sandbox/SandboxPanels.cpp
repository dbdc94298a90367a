/*
 * Connects the sandbox's fields, pick buttons and readout with TrapTestManager, which owns the
 * values. A number is written into the manager's setting when its editing ends, and the field then
 * shows what is stored. Picking a cell takes two steps: the button arms the pick and locks the
 * camera, and a later release of the pointer stores the cell. Disarm undoes the tint and the lock,
 * whether a cell was found or not.
 */
#include "editor/sandbox/SandboxPanels.h"

#include "editor/EditorWidgets.h"
#include "editor/TerrainEditManager.h"
#include "editor/TipManager.h"
#include "editor/sandbox/TrapTestManager.h"
#include "editor/terrain/Editor_CameraController.h"
#include "engine/input/Input.h"
#include "engine/interface/InputField.h"

namespace game {

REGISTER_CLASS(EnemyInfoPanel)
REGISTER_CLASS(TrapTestSettingPanel)
REGISTER_CLASS(TestDataPanel)

namespace {

bool ReadSetting(const std::string& text, int& value) { return ParseInt(text, value); }
// Infinity and NaN are refused here, because NaN <= 0 is false and BindNumber would store it.
bool ReadSetting(const std::string& text, float& value) {
  return ParseFloat(text, value) && std::isfinite(value);
}

}  // namespace

void EnemyInfoPanel::OnStart() {
  auto& sandbox = TrapTestManager::Instance();
  BindNumber("HP", sandbox.HP, "Sandbox_BadHealth");
  BindNumber("MoveSpeed", sandbox.MoveSpeed, "Sandbox_BadSpeed");
  BindNumber("Damage", sandbox.Damage, nullptr);
  BindNumber("Weight", sandbox.Weight, "Sandbox_BadWeight");
  BindNumber("EnemyInterval", sandbox.EnemyInterval, "Sandbox_BadInterval", "Sandbox_BadInput");
  BindNumber("EnemyCount", sandbox.EnemyCount, "Sandbox_BadCount", "Sandbox_BadInput");
  BindPoint("EnemyBornPoint", sandbox.BornPoint);
  BindPoint("TargetPoint", sandbox.EnemyTargetPoint);
}

template <class T>
void EnemyInfoPanel::BindNumber(const std::string& row, std::optional<T>& value, const char* notPositive,
                                const char* noNumber) {
  auto& input = EditorWidgets::Part<InputField>(*this, "Info/Info_" + row + "/InputField");
  input.EditEnded().Add([&input, &value, notPositive, noNumber](std::string text) {
    T typed{};
    // For HP, "abc" gives noNumber, "0" gives notPositive, and "12" is stored. Damage has null for
    // notPositive, so "0" or "-5" leaves no refusal and is stored too.
    const char* refusal = !ReadSetting(text, typed) ? noNumber : typed <= 0 ? notPositive : nullptr;
    if (!refusal) value = typed;
    // Runs after a refusal as well: the field goes back to the last good value, or to empty if
    // there was none.
    input.SetText(value ? ToText(*value) : "", false);
    if (refusal) TipManager::Tell(refusal);
  });
}

void EnemyInfoPanel::BindPoint(const std::string& row, std::optional<Int2>& point) {
  auto& button = EditorWidgets::Part<Button>(*this, "Info/Info_" + row + "/Button");
  button.Clicked().Add([this, &button, &point] {
    // A pick that is still armed has to end first. Otherwise m_wasViewLocked would be read while
    // this panel holds the lock, and the view would stay locked afterwards.
    Disarm();
    m_lock = true;
    m_picked = &point;
    m_pickButton = &button.Owner();
    m_pickButton->Get<Image>()->SetColor(Color() * 0.5f);
    m_wasViewLocked = std::exchange(Editor_CameraController::Instance().isLockTranslate, true);
  });
}

void EnemyInfoPanel::OnFrame() {
  if (m_picked && !m_lock && Input::WentUp(0)) OnSelect();
  // Cleared in each frame, so it holds back just the first check after arming.
  m_lock = false;
}

// A click that hits nothing counts as one on the origin.
void EnemyInfoPanel::OnSelect() {
  const auto& editor = TerrainEditManager::Instance();
  const Int2 cell = EditorWidgets::PointedGround(999) ? editor.getClickIndex() : editor.GetTileIndex({});
  // A refused cell leaves the point as it was, and the pick ends all the same.
  if (cell == TerrainEditManager::kNoCell) {
    TipManager::Tell("Sandbox_BadCell");
  } else {
    *m_picked = cell;
    TrapTestManager::Instance().ShowSign();
  }
  Disarm();
}

void EnemyInfoPanel::Disarm() {
  // Also called with no pick armed, as from OnDisable; the camera's lock is then not this panel's
  // to change.
  if (!std::exchange(m_picked, nullptr)) return;
  if (m_pickButton) m_pickButton->Get<Image>()->SetColor({});
  // The brush may have locked it before.
  if (Editor_CameraController::Exists())
    Editor_CameraController::Instance().isLockTranslate = m_wasViewLocked;
}

void TrapTestSettingPanel::OnStart() {
  auto& input = EditorWidgets::Part<InputField>(*this, "DPS/InputField");
  input.EditEnded().Add([&input](std::string text) {
    auto& sandbox = TrapTestManager::Instance();
    // A number above 0 stays as typed; anything else falls through and is replaced by the value in
    // force.
    if (float seconds = 0; ReadSetting(text, seconds) && sandbox.SetDPSTime(seconds)) return;
    input.SetText(ToText(sandbox.DPSTime()), false);
    TipManager::Tell("Sandbox_BadWindow");
  });
}

void TestDataPanel::OnStart() {
  TrapTestManager::Instance().OnControlTimeChanged.Add(
      [value = Ref(&EditorWidgets::Node(*this, "ControlTime/Value"))](float time) {
        // The label may be gone by the time the manager reports.
        if (value) EditorWidgets::SetLabel(*value, Format("{0:0.0}", time));
      });
}

}  // namespace game
