// Gives its renderer the time that goes on while the game stands still, as "_UnscaleTime".
#pragma once

#include "core/Game.h"
#include "engine/picture/Renderer.h"

namespace game {

class ShaderUnscaleTime : public Component {
 public:
  void OnStart() override;
  void OnFrame() override;

 private:
  Ref<Renderer> m_renderer;
};

}  // namespace game
