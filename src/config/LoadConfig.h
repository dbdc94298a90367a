// How traps and their powers get the values that belong to a row of their table.
#pragma once

#include <memory>
#include <unordered_map>

#include "core/Game.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"

namespace game {

// A copy of the row's asset that knows the row; the address has a {0} for its id. When the asset is missing,
// that is logged and the values are the defaults of the row's class.
template <class Config, class Row>
std::shared_ptr<const Config> LoadConfig(std::unordered_map<int, std::shared_ptr<const Config>>& cache,
                                         std::string_view address, const Row& row) {
  if (const auto known = cache.find(row.ID); known != cache.end()) return known->second;
  std::shared_ptr<Config> config;
  if (const auto asset = Assets::Load<Config>(Format(address, row.ID))) {
    config = Asset::Copy(*asset);
  } else {
    Log::Error("{0}({1}) not set Config", row.ID, row.Note);
    config = Asset::Make<Config>(row.Config);
    if (!config) config = std::make_shared<Config>();
  }
  config->BaseInfo = row;
  cache[row.ID] = config;
  return config;
}

}  // namespace game
