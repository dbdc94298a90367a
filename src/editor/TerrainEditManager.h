// The editor of the levels' maps.
#pragma once

#include "core/TMonoSingleton.h"

namespace game {

class TerrainEditManager : public TMonoSingleton<TerrainEditManager> {
 public:
  // When the start-up has ended.
  void PreInit() {}
  void Init() {}
};

}  // namespace game
