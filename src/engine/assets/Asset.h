// What can be loaded from data/ by its address.
#pragma once

#include <memory>
#include <string>

#include "engine/base/Yaml.h"
#include "engine/scene/ClassInfo.h"

namespace engine {

class AssetSource;

// Base of everything that is loaded: texts, data assets, object templates, sprites, clips, graphs. Fields of
// other assets and of components refer to one by its address: std::shared_ptr<Sprite> icon.
class Asset {
 public:
  using LoadedByAddress = void;  // tells the reflection

  virtual ~Asset() = default;
  const std::string& Address() const { return m_address; }
  // The file's name without folder and ending.
  const std::string& Name() const { return m_name; }

  // Takes what its file says: its declared fields.
  virtual void Read(AssetSource& source);
  // After that, when all that it refers to has been read too.
  virtual void OnLoad() {}
  // Lets go of what it refers to when the world ends, since assets that refer to each other in a circle would
  // stay.
  virtual void Release();
  // A part of it that can be referred to as "ADDRESS#PART", such as a sprite of an atlas; none when there is
  // none.
  virtual std::shared_ptr<Asset> FindPart(std::string_view /*name*/) { return nullptr; }

  // The declared field with a name such as "Price" or "Poison.Duration", to read or write; none when there is
  // none of exactly this type.
  template <class T>
  T* FindField(std::string_view dottedName) {
    return static_cast<T*>(FindField(dottedName, TypeOf<T>()));
  }
  template <class T>
  const T* FindField(std::string_view dottedName) const {
    return const_cast<Asset*>(this)->FindField<T>(dottedName);
  }

  // A new one of a registered class, with its default values; none when there is no such class, or it is no
  // T.
  template <class T>
  static std::shared_ptr<T> Make(std::string_view className) {
    return std::dynamic_pointer_cast<T>(MakeAny(FindClass(className)));
  }
  // A new one of the original's own class, which must be registered, with the same values.
  template <class T>
  static std::shared_ptr<T> Copy(const T& original) {
    return std::static_pointer_cast<T>(CopyAny(original));
  }

 private:
  static std::shared_ptr<Asset> MakeAny(const ClassInfo* assetClass);
  static std::shared_ptr<Asset> CopyAny(const Asset& original);
  void* FindField(std::string_view dottedName, const TypeInfo& wanted);
  const ClassInfo* Class() const;

  friend class Assets;
  std::string m_address;
  std::string m_name;
  const ClassInfo* m_class = nullptr;
};

// A file's text as it stands: tables, maps.
class TextAsset : public Asset {
 public:
  std::string text;
};

// A record of designers' values, written in YAML. A subclass declares its fields with FIELDS and is
// registered with REGISTER_ASSET in its .cpp file; the file's first line names the class: "class:
// FontRegistry". Loaded data assets are shared; whoever wants to change one copies it.
class DataAsset : public Asset {};

// An asset's description in its file, with what reads it. Mistakes are logged with file, line and column.
class AssetSource : public YamlReader {
 public:
  AssetSource(std::string file, std::string name, std::shared_ptr<const Yaml> content)
      : YamlReader(std::move(file)), m_name(std::move(name)), m_content(std::move(content)) {}

  const std::string& Name() const { return m_name; }
  const Yaml& Content() const { return *m_content; }
  // Whether there is more than its name.
  bool IsDescribed() const { return m_content->kind != Yaml::Kind::Empty; }
  template <class T>
  T As() {
    T value;
    Read(*m_content, value);
    return value;
  }

 protected:
  std::string ReadReference(const std::string& text, void* reference, const TypeInfo& type) override;

 private:
  std::string m_name;
  std::shared_ptr<const Yaml> m_content;
};

// Makes an asset class known by name. Stands in its .cpp file. Its fields are read after it has been made.
#define REGISTER_ASSET(Type)                                                                  \
  REGISTER_ASSET_MAKER(Type, [](::engine::AssetSource&) -> std::shared_ptr<::engine::Asset> { \
    return std::make_shared<Type>();                                                          \
  })
// The same for a class that can only be made from its description. The maker may answer none.
#define REGISTER_ASSET_MAKER(Type, ...) \
  AT_START(::engine::detail::RegisterAsset(::engine::ClassOf<Type>(), typeid(Type), __VA_ARGS__));

namespace detail {
using AssetMaker = std::shared_ptr<Asset> (*)(AssetSource&);
bool RegisterAsset(const ClassInfo& info, const std::type_info& type, AssetMaker make);
AssetMaker FindAssetMaker(const ClassInfo& info);

template <class T>
requires requires { typename T::LoadedByAddress; }
struct Shape<std::shared_ptr<T>> {
  static void Describe(TypeInfo& info) {
    info.kind = TypeKind::AssetReference;
    info.name = RecordName(typeid(T));
    info.refer = [](void* reference, void* target) {
      const auto asset = std::dynamic_pointer_cast<T>(*static_cast<std::shared_ptr<Asset>*>(target));
      if (asset) *static_cast<std::shared_ptr<T>*>(reference) = asset;
      return asset != nullptr;
    };
  }
};
}  // namespace detail

}  // namespace engine
