// The door to data/: loads assets by address or label, and writes the ones that the game itself makes.
//
// An address is what the game calls an asset, such as "TerrainData/Level201.csv"; a label names many of them.
// data/README.md tells how files get theirs. Assets are shared: loading one again gives the same one.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/scene/Task.h"

namespace engine {

struct CatalogueEntry;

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
  // All that the addresses and labels name, each once, if it can be a T. False when they name nothing at all;
  // true with an empty list when nothing of it is a T.
  template <class T>
  static bool Locate(const std::vector<std::string>& keys, std::vector<AssetLocation>& found) {
    return Locate(keys, found, &CanBe<T>);
  }
  static bool Locate(const std::vector<std::string>& keys, std::vector<AssetLocation>& found,
                     bool (*accepts)(const ClassInfo&));

  // The second store: resources that are part of the program, by path ("Config/VersionCode").
  template <class T>
  static std::shared_ptr<T> LoadBuiltIn(std::string_view path) {
    return std::dynamic_pointer_cast<T>(LoadAnyBuiltIn(path));
  }
  static std::shared_ptr<Asset> LoadAnyBuiltIn(std::string_view path);
  // The paths of all that lie in the folder or deeper.
  static std::vector<std::string> BuiltInsIn(std::string_view folder);

  // Keeps a text under the address, in the player's data folder. The next load sees it. False when it can't
  // be written.
  static bool Write(std::string_view address, std::string_view text);
  static bool WriteBuiltIn(std::string_view path, std::string_view text);

  // Lets go of the assets that nobody else holds.
  static void UnloadUnused();

  // For the program and tests. The folder is data/ unless told otherwise. Loads are answered for 8 ms a
  // frame, but all in one frame in a world that is stepped by hand, where it mustn't matter how fast the
  // machine is.
  static void SetFolder(std::string path);
  static void SetSteppedByHand(bool on);

 private:
  static std::shared_ptr<Asset> Open(const CatalogueEntry& entry, const std::string& address,
                                     std::shared_ptr<Asset>& place);
  static void Make(const std::string& className, AssetSource source, const std::string& address,
                   std::shared_ptr<Asset>& place);
};

}  // namespace engine
