// The sun, the sky and the colours laid over the picture, as the shaders take them. Only the sources of this
// folder use it.
#pragma once

#include "engine/picture/View.h"

namespace engine {

class Camera;
class Program;
class SkyMap;

// How far away things are, seen from a light.
struct DepthMap {
  explicit DepthMap(bool compares);
  ~DepthMap();
  DepthMap(const DepthMap&) = delete;
  DepthMap& operator=(const DepthMap&) = delete;
  void Resize(int newResolution);
  // For the bound texture: beyond its edges everything is far away.
  static void SetOpenEdges();

  unsigned frame = 0, texture = 0;
  int resolution = 1;          // pixels on each side
  Matrix toMap;                // from the world; all three from 0 to 1
  float texel = 1, depth = 1;  // in the world
  bool isDrawn = false;        // in this frame
};

struct SceneLight {
  static SceneLight For(const Camera& camera);

  // For the program in use, with the maps bound to its textures.
  void Set(Program& program, Vec3 eye, const DepthMap& sunMap, const SkyMap& skyMap) const;

  Quat sunRotation;
  Vec3 sunColor, sky, ground;  // in linear numbers
  float shadowStrength = 0, reach = 0;
  bool cornersDarken = false;
  Vec4 haze;
  std::optional<Matrix> grading;
};

// The paler colour where a sky ends.
Color HorizonOf(Color sky);

}  // namespace engine
