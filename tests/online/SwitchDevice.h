#pragma once

#include "engine/device/Device.h"
#include "tests/startup/GameStage.h"

namespace game {

// Ends the game without a word, and starts it on the device whose data lie in that folder. The server goes
// on.
inline void SwitchDevice(const GameStage& stage, const std::string& home, const std::string& device) {
  World::Get().Reset();
  Application::SetDataFolder(home + "/" + device);
  Device::SetId(device + "-0123456789");
  ServerManager::Instance().UseAddress(stage.server->Address());
  SceneManager::Instance();
}

}  // namespace game
