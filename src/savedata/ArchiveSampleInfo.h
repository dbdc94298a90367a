#pragma once

#include <cstdint>
#include <string>

namespace game {

// A game archive in short, to compare the one on the device with the one in the cloud.
struct ArchiveSampleInfo {
  std::string MD5;         // empty when there is no archive
  std::string Device;      // that wrote it
  int64_t ModifyDate = 0;  // in Unix seconds
  int SaveType = 0;        // 1 when the player asked for the save; known of the local one only
  int Level = 0;           // main levels passed without a gap
  int Candy = 0;
  int Coin = 0;
  int Deposite = 0;
};

}  // namespace game
