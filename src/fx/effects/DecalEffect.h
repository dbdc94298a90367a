// Splashes on the ground of a level. They are painted into one picture that covers the whole map, and fade.
#pragma once

#include <map>
#include <memory>

#include "core/Game.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace game {

class DecalEffect : public Component {
 public:
  // For a map of so many columns and rows whose upper left corner lies at the offset.
  void Init(int width, int height, Vec3 offset);
  void SetDecal(Vec3 position);
  // From now on nothing is painted.
  void Clear();

  // The place in the picture, from its lower left corner.
  Vec2 PosToUV(Vec3 position) const;
  // None before Init and after Clear.
  const std::shared_ptr<RenderTarget>& Mask() const { return m_mask; }
  // What the last splash was painted with: _Vector2 is its place, _Rotate its turn, _Scale its size.
  const Material& Brush() const { return *m_brush; }

  std::shared_ptr<Material> cubeMaterial;   // shows the picture on the ground
  std::shared_ptr<Material> DecalMaterial;  // adds a splash to it
  std::shared_ptr<Material> InitMaskMat;    // empties it
  std::shared_ptr<Material> fadeMat;        // lets it fade a little
  Vec2 ScaleRange{1, 1};
  FIELDS(DecalEffect, cubeMaterial, DecalMaterial, InitMaskMat, fadeMat, ScaleRange)

  void OnFrame() override;

 private:
  void MakeGround(Vec3 offset);
  void CoverSplashes();

  std::shared_ptr<RenderTarget> m_mask;
  std::shared_ptr<Material> m_brush, m_fading;
  float m_side = 1;  // of the square that is covered
  Vec2 m_leftUp;
  float m_fadeTimer = 0;
  int m_fades = 0;  // so far
  // Cells, counted from the lower left one, with the fade that clears them.
  std::map<std::pair<float, float>, int> m_splashed;
  std::shared_ptr<Mesh> m_ground;  // covers these cells
};

}  // namespace game
