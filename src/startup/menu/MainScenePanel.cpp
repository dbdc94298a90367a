/*
 * Runs the title screen: the prompt appears once the player can start, and pulses until the view
 * is cleared. Start() hands over to the scene's controller and locks the panel when that has
 * worked. A toggle for the test server is offered only if the configuration allows it, and its
 * state is kept in the preferences.
 */
#include "startup/menu/MainScenePanel.h"

#include "core/EventManager_.h"
#include "core/GameDataConfig.h"
#include "core/UIViewName.h"
#include "core/events/ui/Menus.h"
#include "engine/device/Preferences.h"
#include "engine/interface/WidgetGroup.h"
#include "fx/sound/AudioManager.h"
#include "fx/tweens/UITweenExtension.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "savedata/DataArchiveManager.h"
#include "shop/ShopManager.h"
#include "startup/scenes/MainSceneController.h"
#include "traplab/TrapLabManager.h"
#include "ui/UIManager.h"
#include "ui/binding/Bindings.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

REGISTER_CLASS(MainScenePanel)
REGISTER_CLASS(LoginingView)

namespace {

constexpr const char* kTestServer = "TestServer";  // the preference

void ReportTitleButton(const char* name) {
  EventManager_::Instance().DispatchEvent(UIEvent::OnClickMainScenePanelButton{.button_name = name});
}

// The server is switched first, so that the shop and the trap lab are set up again for the new
// one.
void SwitchServer(bool isTest) {
  ServerManager::Instance().SwitchServer(isTest);
  ShopManager::Instance().FillItemInfo();
  TrapLabManager::Instance().Init();
  Preferences::SetInt(kTestServer, isTest);
}

}  // namespace

void MainScenePanel::InitOnce() {
  BindActiveFrom(*m_prompt, m_isReadyStart);
  InitTestServer();
}

void MainScenePanel::InitTestServer() {
  const bool isOffered = GameDataConfig::Instance().GetConfig().IsUseTestServer;
  m_test->Owner().SetActive(isOffered);
  // A stored choice has no effect here while the toggle isn't offered.
  if (!isOffered) return;
  // Added before the stored state is set, so that the listener is already there if SetIsOn()
  // changes the toggle.
  m_test->Changed().Add(&SwitchServer);
  m_test->SetIsOn(Preferences::GetInt(kTestServer) == 1);
}

void MainScenePanel::Init() {
  // Undoes the lock from Start(), which would otherwise still hold when the panel is shown again.
  m_canvasGroup->SetInteractable(true);
  m_startText->SetAlpha(1);
  // Loops without end, so Clear() has to stop it. Unscaled time keeps it pulsing even when the
  // game's time stands still.
  m_pulse = DoAlpha(*m_startText, 0.1f, 1.5f, TweenMode::Custom)
                .SetLoopTimes(-1)
                .SetIsUnscaleTime(true)
                .SetCustomCurve("UI_Pingpong");
}

void MainScenePanel::Refresh() {
  // Being logged in isn't enough while a save still has to be downloaded. Offline, neither is
  // waited for.
  const bool isLoaded = AccountManager::Instance().IsLogin && !DataArchiveManager::Instance().IsNeedDownload;
  m_isReadyStart = isLoaded || ServerManager::Instance().IsOffline;
}

void MainScenePanel::Clear() { m_pulse.StopImmediately(); }

void MainScenePanel::Start() {
  if (!m_isReadyStart.Value()) return;
  MainSceneController* controller = UIParameters().controller;
  // A refusal leaves the panel unlocked, so the player can press again. Without a controller the
  // start counts as accepted.
  if (controller && !controller->StartGame()) return;
  m_canvasGroup->SetInteractable(false);  // once is enough
  ReportTitleButton("start_game");
  AudioManager::Instance().PlayAudio(AudioType::ui_click_start);
}

void MainScenePanel::OpenSettings() {
  UIManager::OpenView(UIViewName::SettingPanel);
  ReportTitleButton("setting");
  AudioManager::Instance().PlayClickCommonAudio();
}

void MainScenePanel::Cancel() {
  UIUtilities::AskToExit();
  ReportTitleButton("exit_game");
}

}  // namespace game
