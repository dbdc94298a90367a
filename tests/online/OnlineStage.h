// A clean world with the game's tables and a server of its own.
#pragma once

#include <gtest/gtest.h>

#include "engine/device/Application.h"
#include "engine/testing/TestHost.h"
#include "gameserver/service/GameServer.h"
#include "online/ServerManager.h"
#include "tests/data/GameTables.h"

namespace game {

struct OnlineStage : TestHost {
  OnlineStage() {
    UseGameTables();
    StartServer();
    ServerManager::Instance().InitSessionID();
    ServerManager::Instance().Init();
    Step();
  }

  // Kills the one that runs. The new one goes on with its players.
  void StartServer() {
    server.reset();
    server = std::make_unique<GameServer>(Application::DataFolder() + "/server");
    ServerManager::Instance().UseAddress(server->Address());
  }

  template <class T>
  T Await(Task<T> task) {
    EXPECT_TRUE(RunUntil([&] { return task.IsDone(); }));
    return T(task.Result());
  }
  template <class T>
  ServerAnswer<T> Await(ServerCall<T> call) {
    return Await(AsTask(std::move(call)));
  }

  std::unique_ptr<GameServer> server;

 private:
  template <class T>
  static Task<ServerAnswer<T>> AsTask(ServerCall<T> call) {
    const ServerAnswer<T> answer = co_await call;
    co_return answer;
  }
};

}  // namespace game
