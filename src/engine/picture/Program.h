// A pair of shaders on the graphics side. Only the sources of this folder use it.
#pragma once

#include <string>
#include <unordered_map>

#include "engine/picture/View.h"

namespace engine {

class GpuStore;
class MaterialProperties;

class Program {
 public:
  // What the driver says against them goes to the log under the name.
  Program(const std::string& name, const std::string& vertexShader, const std::string& fragmentShader);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  bool IsSound() const { return m_sound; }
  void Use() const;
  // For the program in use. Names that the shaders don't have are ignored.
  void Set(const std::string& name, int value);
  void Set(const std::string& name, float value);
  void Set(const std::string& name, Vec2 value);
  void Set(const std::string& name, Vec3 value);
  void Set(const std::string& name, Vec4 value);
  void Set(const std::string& name, const Matrix& value);
  // All whose names begin with "_": the first of the given ones that has the name gives its value. They may
  // be none.
  void SetAll(std::initializer_list<const MaterialProperties*> properties, GpuStore& store);

 private:
  int PlaceOf(const std::string& name);
  unsigned m_id = 0;
  bool m_sound = false;
  std::unordered_map<std::string, int> m_places;
  struct Value {
    int name;  // as materials count names
    int place;
    unsigned type;
  };
  std::vector<Value> m_values;  // those whose names begin with "_"
};

}  // namespace engine
