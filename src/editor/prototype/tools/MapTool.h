// Owns the map that is edited, and answers all that the others want of it.
#pragma once

#include <optional>

#include "editor/prototype/model/Terrain.h"
#include "editor/prototype/tools/ATool.h"

namespace game::prototype {

class MapTool : public ATool {
 public:
  std::optional<Terrain> terrain;  // from the first size on

 private:
  void InitOnce_() override;
  void OnEnable() override { ShowMap(true); }
  void OnDisable() override { ShowMap(false); }

  // Like Serve, but no answer while there is no map.
  template <class R, class... Args>
  void ServeMap(EventId<R(Args...)> event, EventHandler<R, Args...> handler) {
    Serve(event, [this, handler](Args... args) { return terrain ? handler(args...) : std::nullopt; });
  }
  bool SetMapSize(int width, int length);
  bool ClearTile(Vec3 position);
  bool CheckGridContainType(Int2 cell, TileType_ type) const;
  void ShowMap(bool isShown);
};

}  // namespace game::prototype
