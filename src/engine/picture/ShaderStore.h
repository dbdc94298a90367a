// The programs that draw shapes and flat things, also with the shaders of single materials. Only the sources
// of this folder use it.
#pragma once

#include <map>
#include <memory>

#include "engine/picture/DrawList.h"
#include "engine/picture/Program.h"

namespace engine {

class Material;

// A software rasteriser pays for all that a shader could do, in every pixel. So each program holds only what
// its shapes need.
struct ShapeNeeds {
  int shadowSamples = 0;  // 0: no map of the sun; 4 or 12: the more, the softer the edges
  int skySamples = 0;     // 0: no map of what hides the sky; 1 or 4: the more, the cleaner its edges
  bool grading = false;
  bool shine = false;  // highlights and pale rims
  bool texture = false;
  bool holes = false;
};

class ShaderStore {
 public:
  // The material may be none, or one without a shader of its own.
  Program& ForShapes(const Material* material, ShapeNeeds needs);
  Program& ForFlats(const Material* material, FlatLook look);

 private:
  struct Shader {
    std::string name, paint;
    std::map<std::string, std::unique_ptr<Program>>
        programs;  // by their settings; each made when first needed
  };
  Shader& Find(const Material* material);
  Program& ProgramOf(const Material* material, const std::string& settings, bool forShapes);

  std::unordered_map<std::string, Shader> m_shaders;  // by name; the plain one has none
};

}  // namespace engine
