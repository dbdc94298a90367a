// The programs that draw shapes and flat things, also with the shaders of single materials. Only the sources
// of this folder use it.
#pragma once

#include <memory>

#include "engine/picture/Program.h"

namespace engine {

class Material;

class ShaderStore {
 public:
  ShaderStore();
  // The material may be none, or one without a shader of its own.
  Program& ForShapes(const Material* material) { return *Find(material).shapes; }
  Program& ForFlats(const Material* material) { return *Find(material).flats; }

 private:
  struct Pair {
    std::shared_ptr<Program> shapes, flats;
  };
  Pair& Find(const Material* material);
  std::unordered_map<std::string, Pair> m_pairs;  // by the shader's name
  Pair m_plain;
};

}  // namespace engine
