// The game as it starts for a player, with a server of its own. The splash and what it shows are left out.
#pragma once

#include <gtest/gtest.h>

#include "engine/device/Application.h"
#include "engine/device/Preferences.h"
#include "engine/scene/World.h"
#include "gameserver/service/GameServer.h"
#include "online/ServerManager.h"
#include "savedata/SaveFiles.h"
#include "tests/data/GameTables.h"
#include "tests/engine/interface/Hand.h"
#include "tests/ui/screens/Screens.h"
#include "ui/SceneManager.h"

namespace game {

struct GameStage : Hand {
  GameStage() {
    SaveFiles::Use(&disk);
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

  static IUIView* FindOpen(std::string_view name) { return Screens::FindOpen(name); }
  // Until the view is open and nothing covers the screen.
  bool WaitFor(std::string_view name) {
    return RunUntil([&] { return FindOpen(name) && !FindOpen("Mask") && !FindOpen("Loading"); }, 30);
  }

  // No power cut threatens it.
  struct Disk : SaveFiles {
    bool isFull = false;
    void Flush(const std::string&) override {}
    void Write(const std::string& path, const std::string& bytes) override {
      if (isFull) throw std::runtime_error("the disk is full");
      SaveFiles::Write(path, bytes);
    }
  };
  Disk disk;
  std::unique_ptr<GameServer> server;
};

}  // namespace game
