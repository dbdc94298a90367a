// The door to data/: loads assets by address or label, and writes the ones that the game itself makes.
//
// An address is what the game calls an asset, such as "TerrainData/Level201.csv"; a label names many of them.
// Assets are shared: loading one that is still in use gives the same one again.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/Task.h"

namespace engine {

// Where something to load lies: its address, and the class it will have.
struct AssetLocation {
  std::string address;
  const ClassInfo* assetClass;
};

class Assets {
 public:
  // None when there is no such address, or what lies there is no T. Blocks until it is loaded.
  template <class T>
  static std::shared_ptr<T> Load(std::string_view address) {
    return std::dynamic_pointer_cast<T>(LoadAny(address));
  }
  // Always answers later than the call, in the order of the requests. None as above.
  template <class T>
  static Task<std::shared_ptr<T>> LoadAsync(std::string address) {
    const std::shared_ptr<Asset> asset = co_await LoadAnyAsync(std::move(address));
    co_return std::dynamic_pointer_cast<T>(asset);
  }
  static std::shared_ptr<Asset> LoadAny(std::string_view address);
  static Task<std::shared_ptr<Asset>> LoadAnyAsync(std::string address);

  static bool Exists(std::string_view address);
  // All that the addresses and labels name, each once, if it can be a T. False when a key names nothing at all;
  // true with an empty list when nothing of it is a T.
  template <class T>
  static bool Locate(const std::vector<std::string>& keys, std::vector<AssetLocation>& found) {
    return Locate(keys, found, [](const ClassInfo& c) { return CanBe<T>(c); });
  }
  static bool Locate(const std::vector<std::string>& keys, std::vector<AssetLocation>& found,
                     bool (*accepts)(const ClassInfo&));

  // The second store: resources that are part of the program, by path ("Config/VersionCode").
  template <class T>
  static std::shared_ptr<T> LoadBuiltIn(std::string_view path) {
    return std::dynamic_pointer_cast<T>(LoadAnyBuiltIn(path));
  }
  static std::shared_ptr<Asset> LoadAnyBuiltIn(std::string_view path);

  // Keeps a text under the address, in the player's data folder. The next load sees it.
  static bool Write(std::string_view address, std::string_view text);
};

}  // namespace engine
