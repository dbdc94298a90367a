// How surfaces look: a shader's name and values by name.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace engine {

class Texture;

// Values by name. Every name can be set and read; these change what is seen:
//   _Color (also _BaseColor, _MainColor, _TintColor), _EmissionColor, _MainTex (also _BaseMap), and _Cutoff,
//   the share of the surface that is eaten away.
class MaterialProperties {
 public:
  bool Has(std::string_view name) const { return Find(name) != nullptr; }

  // What isn't set reads as 0, or white.
  float Float(std::string_view name) const;
  Color GetColor(std::string_view name) const;
  Vec4 Vector(std::string_view name) const;

  void SetFloat(std::string_view name, float value) { Set(name, {value, 0, 0, 0}); }
  void SetColor(std::string_view name, Color value) { Set(name, {value.r, value.g, value.b, value.a}); }
  void SetVector(std::string_view name, Vec4 value) { Set(name, value); }
  void SetTexture(std::string_view name, std::shared_ptr<Texture> value);

  void Clear();
  bool Empty() const { return m_entries.empty(); }
  // These values, with those of the other in their place where it has some.
  void Include(const MaterialProperties& other);

  struct Entry {
    int name;  // see NameNumber
    Vec4 value;
    std::shared_ptr<Texture> texture;
    bool operator==(const Entry&) const = default;
  };
  const std::vector<Entry>& Entries() const { return m_entries; }
  // Names that mean the same have the same number.
  enum : int { kColor, kGlow, kTexture, kEaten, kFirstFree };
  static int NameNumber(std::string_view name);
  const Entry* FindNumber(int name) const;

 private:
  const Entry* Find(std::string_view name) const;
  Entry& Make(std::string_view name);
  void Set(std::string_view name, Vec4 value) { Make(name).value = value; }
  std::vector<Entry> m_entries;
};

// Shared by all renderers that name it; a renderer can also have a copy of its own.
class Material : public DataAsset, public MaterialProperties {
 public:
  Material() = default;
  explicit Material(std::string shader) : shader(std::move(shader)) {}
  std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }

  // "Solid" is lit and casts shadows, "Flat" shows its colour as it is, "Glow" brightens what is behind. Any
  // other one is a text of the built-in resources, such as Shaders/Self/Gray.glsl. It is lit like Solid and
  // defines
  //   vec4 Paint(vec4 color, vec2 uv)
  // which gets what the colour would be otherwise, and reads properties as uniforms of the same name.
  std::string shader = "Solid";
  bool HasOwnShader() const { return shader != "Solid" && shader != "Flat" && shader != "Glow"; }
  // Up to 2500 solid, above half-transparent and drawn in this order; 0 for what the colour's alpha says.
  int queue = 0;

  // The file gives shader and queue, color, glow and texture, and other values by name in numbers and colors.
  void Read(AssetSource& source) override;

  // Lit and white; what renderers without a material use.
  static const std::shared_ptr<Material>& Default();
  // Values that all materials see which don't set them themselves.
  static MaterialProperties& Globals();
};

}  // namespace engine
