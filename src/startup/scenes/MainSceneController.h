#pragma once

#include "core/TMonoSingleton.h"
#include "engine/scene/Task.h"

namespace game {

// Of the title: logs the player in, keeps the views in step with that, and starts the game.
class MainSceneController : public TSceneSingleton<MainSceneController> {
 public:
  void Init();
  void Clear();
  // The player has pressed the start button. False when there are no levels, which he is told.
  bool StartGame();

  void OnFrame() override;

 private:
  void TipNewVersion();
  void AutoLogin() { Login(); }
  static Task<> Login(bool isForceNewAccount = false);
  static void AskServerStatus();
  static void OnServerStatus(int curID, bool isOpen);
  static void EnterGame();

  bool m_showMainView = false;
  bool m_isShowAccountView = false;
  bool m_isShowLoginView = false;
};

}  // namespace game
