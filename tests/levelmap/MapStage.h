// A clean world with a small map, drawn with letters: '.' road, '#' wall, '~' water, ' ' sky. Its upper left
// corner lies at the origin, its top at height 0.
#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/EventIds.h"
#include "core/EventManager.h"
#include "core/EventManager_.h"
#include "core/events/TerrainEvent.h"
#include "engine/testing/TestHost.h"
#include "levelmap/Tile.h"

namespace game {

struct MapStage : TestHost {
  explicit MapStage(const std::vector<std::string>& rows)
      : grid({static_cast<int>(rows.size()), static_cast<int>(rows[0].size())}) {
    for (int x = 0; x < grid.Size().x; ++x)
      for (int y = 0; y < grid.Size().y; ++y) {
        Tile& tile = tiles.emplace_back();
        const char letter = rows[static_cast<size_t>(x)][static_cast<size_t>(y)];
        tile.type = letter == '.'   ? TileType::Road
                    : letter == '~' ? TileType::Water
                    : letter == '#' ? TileType::NormalWall
                                    : TileType::Sky;
        tile.LocalTilePosition = {static_cast<float>(y) + 0.5f, -0.5f, -static_cast<float>(x) - 0.5f};
        grid[{x, y}] = &tile;
      }
    auto& numbers = EventManager::Instance();
    numbers.AddEventListener(TerrainEvent_::GetAttribute, [this](int attribute) {
      return attribute == TerrainAttribute::Tiles ? std::any(static_cast<const TileGrid*>(&grid))
                                                  : std::any();
    });
    numbers.AddEventListener(TerrainEvent_::GetAttribute_float, [](int) { return 0.5f; });
    EventManager_::Instance().AddUniqueEventListener<TerrainEvent::Position2GridIndex>(
        [this](const TerrainEvent::Position2GridIndex& asked) {
          const Int2 last = grid.Size() - Int2{1, 1};
          return TerrainEvent::Position2GridIndex::Result{
              {std::clamp(static_cast<int>(-asked.pos.z), 0, last.x),
               std::clamp(static_cast<int>(asked.pos.x), 0, last.y)}};
        });
  }
  std::deque<Tile> tiles;
  TileGrid grid;
};

}  // namespace game
