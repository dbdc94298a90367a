// Reads the text of a map; data/README.md tells how it is written. It may come from a server, so nothing in
// it is trusted: what can't be read is logged and left out.
#pragma once

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "levelmap/Grid.h"
#include "levelmap/TileTypes.h"
#include "levelmap/files/TileData.h"

namespace game {

struct TileInfo;

namespace TerrainText {

// Challenges come in the compact form: '#' between the rows, short names for kinds and parameters.
enum class Form { LevelFile, Compact };

// Rows and columns beyond it are left out.
constexpr int kLongestSide = 128;

struct Kind {
  TileMode mode{};
  int id = 0;
};
struct TileToken {
  Kind kind;
  int turn = 0;  // degrees
  const TileInfo* info = nullptr;
  std::shared_ptr<ATileDataBase> data;
};
struct Cell {
  bool isHole = true;
  std::vector<TileToken> tiles;
  std::vector<std::shared_ptr<AdditionalItemDataBase>> items;
};

// As wide as its first row. Cells that other rows lack are holes. Mistakes are logged under the map's name.
Grid<Cell> Read(std::string_view text, Form form, std::string_view name = "The map");
// Of a name like "Road_0".
std::optional<Kind> ReadKindName(std::string_view name);

}  // namespace TerrainText

}  // namespace game
