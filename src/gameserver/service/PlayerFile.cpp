/*
 * Holds all players in memory by uid, each mirrored in a JSON file named after it. The constructor
 * reads the folder once; from then on searches use memory, and Save writes one player at a time.
 */
#include "gameserver/service/PlayerFile.h"

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace game {

namespace fs = std::filesystem;

PlayerFiles::PlayerFiles(std::string folder) : m_folder(std::move(folder)) {
  // With an error code a missing folder means no players instead of an exception.
  std::error_code none;
  for (const auto& file : fs::directory_iterator(m_folder, none)) {
    if (file.path().extension() != ".json") continue;
    PlayerFile player;
    try {
      FromJson(ReadFile(file.path()).value_or(""), player);
      m_players[player.uid] = player;
    } catch (const JsonError& error) {
      Log::Warning("{0} can't be read: {1}", file.path().string(), error.what());
    }
  }
}

std::string PlayerFiles::PathOf(int uid) const { return Format("{0}/{1}.json", m_folder, uid); }

PlayerFile& PlayerFiles::Add() {
  constexpr int kFirst = 10001;
  int uid = m_players.empty() ? kFirst : m_players.rbegin()->first + 1;
  while (fs::exists(PathOf(uid))) ++uid;  // of a player whose file couldn't be read
  PlayerFile& player = m_players[uid];
  player.uid = uid;
  return player;
}

bool PlayerFiles::Save(const PlayerFile& player) {
  // A failed write is remembered, and only its first failure is logged, until one succeeds.
  const bool isSaved = WriteFile(PathOf(player.uid), ToJson(player));
  if (isSaved)
    m_unsaved.erase(player.uid);
  else if (m_unsaved.insert(player.uid).second)
    Log::Warning("{0} can't be written", PathOf(player.uid));
  return isSaved;
}

void PlayerFiles::SaveAgain() {
  // Walks through a copy, because Save takes uids out of m_unsaved during the loop.
  for (const int uid : std::set(m_unsaved)) Save(m_players[uid]);
}

PlayerFile* PlayerFiles::Find(int uid) {
  const auto found = m_players.find(uid);
  return found == m_players.end() ? nullptr : &found->second;
}

}  // namespace game
