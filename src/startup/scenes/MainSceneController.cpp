/*
 * Runs the title: a login starts once, OnFrame derives from account and server which views belong
 * on the screen, and the start button leads into a level or the level selection. Login and the
 * server request open message boxes only for failures; success reaches the screen through OnFrame,
 * which reads the state of AccountManager and ServerManager. Three flags remember which views were
 * last asked for. StartGame checks the level table before EnterGame looks at the saved game.
 */
#include "startup/scenes/MainSceneController.h"

#include "config/CfgManager.h"
#include "config/LevelTables.h"
#include "core/ApplicationInfo.h"
#include "core/Operation.h"
#include "core/UIViewName.h"
#include "engine/base/Log.h"
#include "fx/sound/AudioManager.h"
#include "online/AccountManager.h"
#include "online/ServerError.h"
#include "online/ServerManager.h"
#include "savedata/DataArchiveManager.h"
#include "savedata/GameDataTool.h"
#include "startup/menu/MainScenePanel.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/MaskView.h"
#include "ui/dialogs/MessageBox.h"

namespace game {

REGISTER_CLASS(MainSceneController)

namespace {

constexpr int kFirstLesson = 20000;

// Once in a run of the program.
bool TakeAutoLogin() {
  // The first call gives true and later ones false, until a reset of the World puts the flag back.
  static bool isDone = false;
  [[maybe_unused]] static const bool resets = World::OnReset([] { isDone = false; });
  return !std::exchange(isDone, true);
}

// The stage that was played, and the level that leads there. The tables may have changed since.
bool IsInterruptedLevelThere() {
  // Both records are needed: for stage 2007 these are 2007, which was played, and 2007 % 1000 = 7,
  // which EnterGame turns into a scene index.
  const auto levels = CfgManager::GetTable<LevelInfoTable>();
  const int stage = GameDataTool::GetBreakLevelID();
  return levels.GetRecord(stage) && levels.GetRecord(stage % 1000);
}

// Shows a view exactly while it is wanted.
template <class... Parameters>
void Keep(bool& isShown, bool isWanted, const char* view, Parameters... parameters) {
  // The flag holds the last wish, not the view's real state: a view closed elsewhere stays closed
  // until the wish has changed to false and back.
  if (isShown == isWanted) return;
  isShown = isWanted;
  if (isWanted)
    UIManager::OpenView(view, parameters...);
  else
    UIManager::CloseView(view);
}

}  // namespace

void MainSceneController::Init() {
  if (TakeAutoLogin()) {
    // The update view delays the login: AutoLogin is called when that view closes.
    if (ApplicationInfo::NewVersionAvailable)
      TipNewVersion();
    else
      AutoLogin();
  }
  UIManager::OpenView(UIViewName::VersionView);
  AudioManager::Instance().LoadLevelBGM(AudioType::MainScene_BGM);
}

void MainSceneController::Clear() {
  SetEnabled(false);  // nothing opens again on the way out
  for (const char* view : {UIViewName::MainScenePanel, UIViewName::VersionView, UIViewName::AccountLoginView,
                           UIViewName::AccountView})
    UIManager::CloseView(view);
  AudioManager::Instance().StopAudio("BGM");
}

void MainSceneController::OnFrame() {
  const auto& account = AccountManager::Instance();
  const auto& server = ServerManager::Instance();
  const bool isReady = account.IsLogin && (server.ServerStatus || server.IsOffline);
  // Must be read before Keep sets m_showMainView; it makes the messages below appear once for each
  // time the panel opens.
  const bool isNew = isReady && !m_showMainView;
  Keep(m_showMainView, isReady, UIViewName::MainScenePanel, MainScenePanel::Params{.controller = this});
  if (isNew && account.IsInBlackList)
    UIManager::OpenView<MessageBox>({.TitleKey = "BanAccount_Title", .ContentKey = "BanAccount_Beahviour"});
  if (isNew && !DataArchiveManager::Instance().CanWrite())
    UIManager::OpenView<MessageBox>({.TitleKey = "Archive", .ContentKey = "Save_Archive_Fail"});
  Keep(m_isShowAccountView, account.IsLogin, UIViewName::AccountView);
  // With a login under way and nobody logged in yet, neither this view nor the account view is
  // wanted. A login whose server isn't open shows the account view without the main panel.
  Keep(m_isShowLoginView, !account.IsLogin && !account.IsLogining(), UIViewName::AccountLoginView);
}

// Logging in

void MainSceneController::TipNewVersion() {
  UIManager::OpenView(UIViewName::PackageUpdateView,
                      ViewOptions{.closed = {this, &MainSceneController::AutoLogin}});
}

Task<> MainSceneController::Login(bool isForceNewAccount) {
  UIManager::OpenView(UIViewName::LoginingView);
  int code = 0;
  try {
    const Task<int> login = AccountManager::Instance().FastLogin(isForceNewAccount);
    code = co_await login;
  } catch (const std::exception& error) {
    Log::Error("[Login] {0}", error.what());
  }
  // Reached after an exception too, because the catch above ends it.
  UIManager::CloseView(UIViewName::LoginingView);
  if (code == ServerError::SUCCESS) {
    AskServerStatus();
    co_return;
  }
  co_await NextFrame();  // it may fail at once: each try has a frame of its own
  const Action again = [] { Login(); };
  MessageBox::Params box{.TitleKey = "Login",
                         .ContentKey = ServerError::ToErrorString(code),
                         .OnConfirm = again,
                         .OnClose = again};
  if (ServerError::IsAccountLost(code)) {
    box.ContentKey = "LOGIN_NEW_ACCOUNT";
    // Confirming makes a new account, while OnClose still tries the old way.
    box.OnConfirm = [] { Login(true); };
  }
  UIManager::OpenView(UIViewName::MessageBox, box);
}

void MainSceneController::AskServerStatus() {
  Operation::StartChain(RepeatType::Fixed)
      .Wait([] { return !AccountManager::Instance().IsLogin; })
      .Append([] {
        // The uid goes along with the request, so that OnServerStatus can drop an answer for an
        // account that has since been changed.
        const int account = AccountManager::Instance().m_uid;
        ServerManager::Instance().RequestServerStatus(
            [account](bool isOpen) { OnServerStatus(account, isOpen); });
      });
}

void MainSceneController::OnServerStatus(int curID, bool isOpen) {
  const bool isOffline = ServerManager::Instance().IsOffline;  // which is what the player has chosen
  if (isOpen || isOffline || curID != AccountManager::Instance().m_uid) return;
  const Action again = &MainSceneController::AskServerStatus;
  UIManager::OpenView<MessageBox>(
      {.TitleKey = "Login", .ContentKey = "Not_At_Test_Time", .OnConfirm = again, .OnClose = again});
}

// Starting

bool MainSceneController::StartGame() {
  // An interrupted level waits until the table has been mended.
  if (CfgManager::GetTable<LevelInfoTable>().Count() == 0) {
    // With an empty table IsInterruptedLevelThere would be false, and EnterGame would clear the
    // saved data of the interrupted level.
    UIManager::OpenView<MessageBox>({.TitleKey = "Archive", .ContentKey = "Levels_Unreadable"});
    return false;
  }
  MaskView::Cover(&MainSceneController::EnterGame);
  return true;
}

void MainSceneController::EnterGame() {
  auto& scenes = SceneManager::Instance();
  if (GameDataTool::GetPassedLevel() == 0 && GameDataTool::GetFirstEnterGame())
    return scenes.TryEnterLevelScene(kFirstLesson);
  if (GameDataTool::CheckIsHoldingBreakLevelData()) {
    // Level ids count from 1 and scene indexes from 0: stage 2007 gives level 7 and so index 6.
    if (IsInterruptedLevelThere())
      return scenes.ChangeScene(SceneState::NormalLevelScene, GameDataTool::GetBreakLevelID() % 1000 - 1);
    GameDataTool::ClearBreakLevelData();
    // Queued, not opened: the level selection shows this queue once its scene is there.
    UIManager::EnqueueDataPopupWindow<MessageBox::Params>(
        UIManager::kGlobeQueue, UIViewName::MessageBox, {.TitleKey = "Archive", .ContentKey = "Level_Gone"});
  }
  scenes.ChangeScene(SceneState::LevelSelectingScene);
}

}  // namespace game
