/*
 * Runs a test of the level for as long as the panel is open. Init hands the map and the rounds
 * from the parameters to LevelManager_, Refresh reads the current round back from the running
 * level, and Clear ends the pause and resets the speed before it stops the level and destroys the
 * terrain.
 */
#include "editor/prototype/testplay/TestLevelPanel.h"

#include "core/TimeManager.h"
#include "core/UIViewName.h"
#include "editor/prototype/LevelEditor.h"
#include "editor/prototype/testplay/TerrainManager_.h"
#include "editor/prototype/testplay/TestLevelLogic.h"
#include "ui/binding/Bindings.h"

namespace game::prototype {

REGISTER_CLASS(TestLevelPanel)

void TestLevelPanel::InitOnce() {
  OnClick(m_exit, [] {
    LevelEditor::Instance().SwitchEditorMode(EditorMode::Edit);
    UIManager::OpenView(UIViewName::LevelEditorPanel);  // which closes this one
  });
  OnClick(m_pause, [this] { OnPauseBtnClick(); });
  OnClick(m_accelerate, [this] { OnAccelerateBtnClick(); });
}

void TestLevelPanel::Init() {
  CommonGamingPanel::Init();
  LevelManager_::Instance().StartLevel(LevelEditor::Instance().LevelID, UIParameters().mapData,
                                       UIParameters().roundData);
}

void TestLevelPanel::Refresh() {
  // Needs a running level: the pointer is dereferenced unchecked.
  const TestLevelLogic& level = *LevelManager_::Instance().CurrLeveLogic;
  // In round 2 of 5 this reads "2/5".
  m_round->SetText(Format("{0}/{1}", level.CurrRound, UIParameters().roundData.roundCount));
  m_pauseLabel->SetText(isPause ? "Go on" : "Pause");
  m_speedLabel->SetText(Format("Speed ×{0}", timeScaleFactor));
}

void TestLevelPanel::Clear() {
  if (isPause) OnPauseBtnClick();
  TimeManager::Instance().SetTimeScaleFactor(1);
  LevelManager_::Instance().StopLevel();
  TerrainManager_::Instance().Destroy();
}

}  // namespace game::prototype
