// What hides the sky: the scene's heights as seen from above. Only the sources of this folder use it.
#pragma once

#include "engine/picture/Program.h"
#include "engine/picture/SceneLight.h"

namespace engine {

class SkyMap : public DepthMap {
 public:
  static constexpr float kReach = 0.45f;  // how far things darken their surroundings

  SkyMap();
  ~SkyMap();
  // After the heights have been drawn. So a surface needs a single look at its surroundings.
  void GatherSurroundings();

  unsigned surroundings = 0;  // a texture: the four heights around each place

 private:
  Program m_gathering;
  unsigned m_frame = 0;
  int m_gathered = 0;  // pixels on each side
};

}  // namespace engine
