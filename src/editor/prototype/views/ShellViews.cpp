/*
 * Leads from the main menu through the form for a new level to the editor's main panel. The form
 * checks its input, sets up the LevelEditor and puts the panel in the menu's place. Each tab of
 * the panel ties a tool to its view, so that both come and go together. The camera bar sends the
 * chosen mode and the request to store the home view as events.
 */
#include "editor/prototype/views/ShellViews.h"

#include "core/UIViewName.h"
#include "editor/prototype/LevelEditor.h"
#include "editor/prototype/tools/EnemyTool.h"
#include "editor/prototype/tools/TileBrushTool.h"
#include "editor/prototype/views/WarningTips.h"
#include "editor/terrain/TerrainDataSaver.h"
#include "engine/input/Input.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"

namespace game::prototype {

REGISTER_CLASS(EditorMainMenu)
REGISTER_CLASS(LevelBaseInfoView)
REGISTER_CLASS(LevelEditorPanel)
REGISTER_CLASS(CameraToolUI)

namespace {

void BindCameraMode(Toggle& toggle, CameraMode mode) {
  // A toggle that goes off sends nothing, so going from one mode to the other gives a single
  // event.
  BindEvent(toggle, false, [mode](bool isOn, Toggle&) {
    if (isOn) ATool::DispatchEvent(ToolEvent::CameraTool_ToggleCameraMode, mode);
  });
}

void SetHomeView() {
  constexpr const char* kTips[] = {"设置成功", "设置失败：摄像机与地面夹角过小",
                                   "设置失败：摄像机与地面夹角过大", "设置失败：距离过近"};
  // The answer is an index into kTips: 0 is success, 1 to 3 the reasons for failure, so the texts
  // must keep the order of the answers. If nobody answers, -1 shows no tip.
  const int answer =
      EventManager::Instance().DispatchUniqueEvent(CameraEvent::LevelCamera_SetOrigin).value_or(-1);
  if (answer >= 0 && answer < std::ssize(kTips)) ShowTip(kTips[answer]);
}

}  // namespace

void EditorMainMenu::InitOnce() {
  OnClick(m_create, [] { UIManager::OpenView(UIViewName::LevelBaseInfoView); });
}

void LevelBaseInfoView::InitOnce() {
  BindValueTo(m_level, LevelID);
  BindValueTo(m_width, LevelSize_Width);
  BindValueTo(m_length, LevelSize_Length);
  OnClick(m_back, [this] { CloseSelf(); });
  OnClick(m_create, [this] { Create(); });
}

void LevelBaseInfoView::Create() {
  // Refuses negative sizes as well as 0, before anything of the editor is touched.
  if (LevelSize_Width.Value() < 1 || LevelSize_Length.Value() < 1) return ShowTip("地图大小不能为0");
  if (TerrainDataSaver::IsContainLevel(LevelID.Value()))
    return ShowTip(Format("关卡{0}已存在", LevelID.Value()));
  // Set before Init, so that the id is already the new one while the map is being set up.
  LevelEditor::Instance().LevelID = LevelID.Value();
  LevelEditor::Instance().Init(LevelSize_Width.Value(), LevelSize_Length.Value());
  CloseSelf();
  UIManager::CloseView(UIViewName::EditorMainMenu);
  UIManager::OpenView(UIViewName::LevelEditorPanel);
}

template <class TTool>
void LevelEditorPanel::BindTab(Toggle& tab, const char* viewName) {
  BindEvent(tab, false, [this, viewName](bool isOn, Toggle&) {
    // The view opens before the tool becomes active and closes after it has stopped, so what the
    // tool tells its view in between finds it open.
    if (isOn) UIManager::OpenView(viewName, {.parent = &GetTransform()});
    LevelEditor::Instance().SetToolActive<TTool>(isOn);
    if (!isOn) UIManager::CloseView(viewName);
  });
}

void LevelEditorPanel::InitOnce() {
  BindTab<TileBrushTool>(tileTab, UIViewName::TileBrushToolUI);
  BindTab<EnemyTool>(enemyTab, UIViewName::EnemyToolUI);
  OnClick(m_save, [] { EventManager::Instance().DispatchEvent(ToolEvent::SaveData); });
}

void LevelEditorPanel::Init() {
  // Works through the handler bound in InitOnce, which opens the palette and activates the brush.
  tileTab->SetIsOn(true);
  UIManager::OpenView(UIViewName::CameraToolUI, {.parent = &GetTransform()});
}

void LevelEditorPanel::Clear() { UIManager::CloseView(UIViewName::CameraToolUI); }

void CameraToolUI::InitOnce() {
  BindCameraMode(restrictiveMode, CameraMode::Restrictive);
  BindCameraMode(freeMode, CameraMode::Free);
  OnClick(m_set, [] { SetHomeView(); });
}

void CameraToolUI::Refresh() {
  // With the restrictive mode on, Tab picks the free one; in any other case it picks the
  // restrictive one. SetIsOn runs the bound handler, which sends the mode.
  if (Input::WentDown(Key::Tab)) (restrictiveMode->IsOn() ? freeMode : restrictiveMode)->SetIsOn(true);
}

}  // namespace game::prototype
