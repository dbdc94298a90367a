/*
 * Keeps the registered asset classes, and makes, copies and searches assets through what was
 * registered. RegisterAsset fills two maps, from class to maker and from C++ type to class, and
 * the other functions look things up there. Copying first makes a new asset with MakeAny, then
 * copies the declared fields through the class's type description.
 */
#include "engine/assets/Asset.h"

#include <stdexcept>
#include <typeindex>

namespace engine {

namespace {
struct AssetClasses {
  std::unordered_map<const ClassInfo*, detail::AssetMaker> makers;
  std::unordered_map<std::type_index, const ClassInfo*> byType;
};
// Made on first use, so a registration finds it in whatever order static objects are started.
AssetClasses& TheAssetClasses() {
  static AssetClasses classes;
  return classes;
}
}  // namespace

bool detail::RegisterAsset(const ClassInfo& info, const std::type_info& type, AssetMaker make) {
  TheAssetClasses().makers[&info] = make;
  TheAssetClasses().byType[type] = &info;
  return RegisterClass(info);
}

detail::AssetMaker detail::FindAssetMaker(const ClassInfo& info) {
  const auto& makers = TheAssetClasses().makers;
  const auto found = makers.find(&info);
  return found == makers.end() ? nullptr : found->second;
}

// Also of one that the game has made itself.
const ClassInfo* Asset::Class() const {
  if (m_class) return m_class;
  const auto& byType = TheAssetClasses().byType;
  const auto found = byType.find(typeid(*this));
  return found == byType.end() ? nullptr : found->second;
}

std::shared_ptr<Asset> Asset::MakeAny(const ClassInfo* assetClass) {
  const detail::AssetMaker make = assetClass ? detail::FindAssetMaker(*assetClass) : nullptr;
  if (!make) return nullptr;
  AssetSource nothing("", assetClass->shortName, std::make_shared<Yaml>());
  std::shared_ptr<Asset> asset = make(nothing);
  if (asset) asset->m_class = assetClass;
  return asset;
}

std::shared_ptr<Asset> Asset::CopyAny(const Asset& original) {
  const ClassInfo* assetClass = original.Class();
  const std::shared_ptr<Asset> copy = MakeAny(assetClass);
  // MakeAny gives none for a null class, so assetClass is dereferenced only when there is one.
  if (!copy || !assetClass->type || !assetClass->type().copy)
    throw std::logic_error("an asset of the class " + detail::CppText(typeid(original)) + " can't be copied");
  // Fields are found by their place in the whole object, and dynamic_cast to void* gives its
  // start, whichever base the pointer names.
  assetClass->type().copy(dynamic_cast<void*>(copy.get()), dynamic_cast<const void*>(&original));
  return copy;
}

void* Asset::FindField(std::string_view dottedName, const TypeInfo& wanted) {
  const ClassInfo* assetClass = Class();
  if (!assetClass || !assetClass->type) return nullptr;
  return assetClass->type().FindValue(dynamic_cast<void*>(this), dottedName, wanted);
}

}  // namespace engine
