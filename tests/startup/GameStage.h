// The game as it starts for a player, with a server of its own. The splash and what it shows are left out.
#pragma once

#include <gtest/gtest.h>

#include "core/scenes/SceneManager.h"
#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "engine/scene/World.h"
#include "gameserver/service/GameServer.h"
#include "online/ServerManager.h"
#include "savedata/SaveFiles.h"
#include "tests/data/GameTables.h"
#include "tests/engine/interface/Hand.h"
#include "ui/UIManager.h"

namespace game {

struct GameStage : Hand {
  GameStage() {
    SaveFiles::Use(&m_files);
    UseGameTables();  // for the server
    StartServer();
    SceneManager::Instance();  // it begins by itself
  }
  ~GameStage() {
    World::Get().Reset();  // nothing is saved after this
    SaveFiles::Use(nullptr);
    while (Logged("failed, create one")) {
    }  // the first start makes all archives
  }

  void StartServer() {
    server = std::make_unique<GameServer>(Application::DataFolder() + "/server");
    ServerManager::Instance().UseAddress(server->Address());
  }

  static IUIView* FindOpen(std::string_view name) {
    for (int i = 0; UIManager::Exists() && i < UIManager::GetOpeningUIViewCount(); ++i)
      if (IUIView* view = UIManager::GetOpeningUI(i); view->ViewName() == name && !view->IsClosed())
        return view;
    return nullptr;
  }
  // Until the view is open and nothing covers the screen.
  bool WaitFor(std::string_view name) {
    return RunUntil([&] { return FindOpen(name) && !FindOpen("Mask") && !FindOpen("Loading"); }, 30);
  }

  std::unique_ptr<GameServer> server;

 private:
  // No power cut threatens these.
  struct FastFiles : SaveFiles {
    void Flush(const std::string&) override {}
  };
  FastFiles m_files;
};

}  // namespace game
