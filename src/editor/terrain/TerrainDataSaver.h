// Writes the editor's grid as the text that levels are built from, into the player's data folder.
#pragma once

#include <string>

#include "levelmap/EditorTile.h"
#include "levelmap/files/TerrainText.h"

namespace game::TerrainDataSaver {

std::string Write(const EditorTileGrid& tiles, TerrainText::Form form);

// False when the file can't be written.
bool Save(const EditorTileGrid& tiles, int level);
bool SaveDare(const EditorTileGrid& tiles, int id);
// For the sandbox.
bool Save2Temp(const EditorTileGrid& tiles);

// The game's own maps count too.
bool IsContainLevel(int level);
bool IsContainLevelDare(int id);
// Empty when there is none.
std::string ReadDare(int id);

}  // namespace game::TerrainDataSaver

// The same two files in their older form: without parameters and items, and with a line end after the last
// row.
namespace game::TerrainDataManager {

bool Save(const EditorTileGrid& tiles, int level);
bool Save2Temp(const EditorTileGrid& tiles);

}  // namespace game::TerrainDataManager
