/*
 * Connects the bar of rounds to the enemy tool. The view models pull the total, the current round
 * and the chosen start tile, and a round picked on the slider is sent back. The buttons send
 * events and leave it to the next update to show the result. Refresh works out from the toggle,
 * the tile and its info which of the tip, the add button and the panel to show.
 */
#include "editor/prototype/views/EnemyToolUI.h"

#include "core/UIViewName.h"
#include "editor/prototype/LevelEditor.h"
#include "editor/prototype/testplay/TestLevelPanel.h"
#include "editor/prototype/tools/EnemyTool.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"

namespace game::prototype {

REGISTER_CLASS(RoundDataVM)
REGISTER_CLASS(StartPointVM)
REGISTER_CLASS(EnemyToolUI)

namespace {

void BeginTestPlay() {
  LevelEditor& editor = LevelEditor::Instance();
  // Collected before the mode changes, since an inactive tool does not answer. With no answer
  // value() throws, and the editor stays in its mode.
  const TestLevelPanel::Params level{ATool::DispatchEvent(ToolEvent::MapTool_GetMapData).value(),
                                     editor.Tool<EnemyTool>().GetRoundData()};
  editor.SwitchEditorMode(EditorMode::Test);
  UIManager::OpenView(UIViewName::TestLevelPanel, level);
}

}  // namespace

// The total first: the slider's range has to hold the round.
void RoundDataVM::UpdateProperties() {
  if (const auto total = ATool::DispatchEvent(ToolEvent::EnemyTool_GetTotalRounds)) TotalRounds = *total;
  // m_readRound gets the number first, so the change that CurrentRound then reports is not taken
  // for the designer's and sent back.
  if (const auto round = ATool::DispatchEvent(ToolEvent::EnemyTool_GetCurrRound))
    CurrentRound = m_readRound = *round;
}

void RoundDataVM::OnValueChanged() {
  if (CurrentRound.Value() != m_readRound)
    ATool::DispatchEvent(ToolEvent::EnemyTool_SetCurrRound, CurrentRound.Value());
}

void StartPointVM::UpdateProperties() {
  // Without an answer the last cell stays.
  if (const auto cell = ATool::DispatchEvent(ToolEvent::EnemyTool_GetCurrentStartPointIndex))
    CurrentStartPointIndex = *cell;
}

void EnemyToolUI::InitOnce() {
  BindMaxValueFrom(m_slider, m_rounds->TotalRounds);
  TwoWayBinding(m_slider, m_rounds->CurrentRound);
  BindValueFrom(m_round, m_rounds->CurrentRound);
  OnClick(m_test, [] { BeginTestPlay(); });
  OnClick(m_remove, [] { ATool::DispatchEvent(ToolEvent::EnemyTool_RemoveRound); });
  OnClick(m_insertBefore, [] { ATool::DispatchEvent(ToolEvent::EnemyTool_InsertRound, true); });
  OnClick(m_insertAfter, [] { ATool::DispatchEvent(ToolEvent::EnemyTool_InsertRound, false); });
  OnClick(m_add, [this] { ATool::DispatchEvent(ToolEvent::EnemyTool_AddEnemyGenInfo, StartPoint()); });
  BindEvent(m_roundBuff, true, [this](bool isOn, Toggle&) {
    if (isOn)
      UIManager::OpenView(UIViewName::BuffSettingView, {.parent = &GetTransform()});
    else
      UIManager::CloseView(UIViewName::BuffSettingView);
  });
}

void EnemyToolUI::Refresh() {
  // isOn comes first in the declaration because hasStart uses it. With the toggle off both are
  // false, even if a tile is still chosen.
  const bool isOn = m_genEnemy->IsOn(), hasStart = isOn && Vector2IntExt::IsValid(StartPoint());
  const bool hasInfo =
      hasStart && ATool::DispatchEvent(ToolEvent::EnemyTool_HasEnemyGenInfo, StartPoint()).value_or(false);
  m_chooseTip->SetActive(isOn && !hasStart);
  m_add->Owner().SetActive(hasStart && !hasInfo);
  // Refresh may run often, so the panel is opened or closed only when its state differs from what
  // is wanted. Turning the toggle off makes hasInfo false and so closes it too.
  if (hasInfo == m_genPanel.IsOpen()) return;
  if (hasInfo)
    m_genPanel = UIManager::OpenView(UIViewName::EnemyGenInfoView, {.parent = &GetTransform()});
  else
    UIManager::CloseView(m_genPanel);
}

}  // namespace game::prototype
