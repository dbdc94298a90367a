// A clean world with the game's tables and views, a server of its own, and a player who may log in.
#pragma once

#include <gtest/gtest.h>

#include "engine/device/Application.h"
#include "gameserver/service/GameServer.h"
#include "online/AccountManager.h"
#include "online/ServerManager.h"
#include "online/mail/EmailManager.h"
#include "savedata/GameDataTool.h"
#include "savedata/SaveFiles.h"
#include "tests/ui/ViewStage.h"

namespace game {

struct OnlineStage : ViewStage {
  OnlineStage() { StartGame(); }
  ~OnlineStage() {
    World::Get().Reset();  // nothing is saved after this
    SaveFiles::Use(nullptr);
    while (Logged("failed, create one")) {
    }  // the first start makes all archives
  }

  // Ends the game and starts it again on the same device.
  void Restart() {
    World::Get().Reset();
    Start();
    StartGame();
  }

  // Kills the one that runs. The new one goes on with its players.
  void StartServer() {
    server.reset();
    server = std::make_unique<GameServer>(Application::DataFolder() + "/server");
    ServerManager::Instance().UseAddress(server->Address());
  }

  using ViewStage::Await;
  template <class T>
  ServerAnswer<T> Await(ServerCall<T> call) {
    return Await(AsTask(std::move(call)));
  }
  int LogIn() { return Await(AccountManager::Instance().FastLogin(false)); }

  std::unique_ptr<GameServer> server;

  // No power cut threatens these.
  struct FastFiles : SaveFiles {
    void Flush(const std::string&) override {}
  };
  FastFiles files;

 private:
  void StartGame() {
    SaveFiles::Use(&files);
    StartServer();
    GameDataTool::Init();
    ServerManager::Instance().InitSessionID();
    ServerManager::Instance().Init();
    AccountManager::Instance().Init();
    EmailManager::Instance().Init();
    Step();
  }
  template <class T>
  static Task<ServerAnswer<T>> AsTask(ServerCall<T> call) {
    const ServerAnswer<T> answer = co_await call;
    co_return answer;
  }
};

}  // namespace game
