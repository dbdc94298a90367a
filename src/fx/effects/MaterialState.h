// Properties of materials that change with a named state's progress.
#pragma once

#include <string>

#include "core/Game.h"
#include "engine/picture/Material.h"

namespace game {

// The overloads for Color, float and Vec4 let MaterialState pick the right accessor by its T.
// Another T needs a pair of its own.
inline void ReadProperty(const Material& material, const std::string& key, Color& value) {
  value = material.GetColor(key);
}
inline void ReadProperty(const Material& material, const std::string& key, float& value) {
  value = material.Float(key);
}
inline void ReadProperty(const Material& material, const std::string& key, Vec4& value) {
  value = material.Vector(key);
}
inline void WriteProperty(Material& material, const std::string& key, Color value) {
  material.SetColor(key, value);
}
inline void WriteProperty(Material& material, const std::string& key, float value) {
  material.SetFloat(key, value);
}
inline void WriteProperty(Material& material, const std::string& key, Vec4 value) {
  material.SetVector(key, value);
}

// Several may share a name; they change together.
template <class T>
struct MaterialState {
  std::string Name;
  std::string MaterialKey;
  T Start{}, End{};
  // KeepOrigin has to fill it before Restore is called, or Restore writes whatever was stored
  // here.
  T OriginValue{};  // without the state
  FIELDS(MaterialState, Name, MaterialKey, Start, End, OriginValue)

  void KeepOrigin(const Material& material) { ReadProperty(material, MaterialKey, OriginValue); }
  // With Start 2 and End 6, a progress of 0.25 writes 3. Of two states with the same name and key,
  // the one applied last wins.
  void SetProgress(Material& material, float progress) const {
    WriteProperty(material, MaterialKey, Lerp(Start, End, progress));
  }
  // Not the same as a progress of 0, which writes Start; that may differ from the material's own
  // value.
  void Restore(Material& material) const { WriteProperty(material, MaterialKey, OriginValue); }
};
using MaterialStateColor = MaterialState<Color>;
using MaterialStateFloat = MaterialState<float>;
using MaterialStateVector4 = MaterialState<Vec4>;

}  // namespace game
