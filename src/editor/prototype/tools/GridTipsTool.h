// Draws the lines of the map, and a square under the pointer whose colour tells whether the brush fits there.
#pragma once

#include "editor/prototype/tools/ATool.h"
#include "engine/picture/Material.h"
#include "engine/scene/SceneObject.h"

namespace game::prototype {

struct GridTipsArgs {
  float lineWidth = 0.03f;
  std::shared_ptr<Material> lineMaterial;
  Color gridQuadColor_valid, gridQuadColor_invalid;
  FIELDS(GridTipsArgs, lineWidth, lineMaterial, gridQuadColor_valid, gridQuadColor_invalid)
};

class GridTipsTool : public ATool {
 public:
  explicit GridTipsTool(GridTipsArgs args) : args(std::move(args)) {}

 private:
  void InitOnce_() override;
  void OnEnable() override;
  void OnDisable() override;
  void Refresh_() override;
  void DrawMapGrids();
  void DrawLine(std::vector<Vec3> points, bool isLoop);

  GridTipsArgs args;
  Ref<SceneObject> gridQuad, lineRoot;
  std::shared_ptr<Material> gridQuadMaterial;
};

}  // namespace game::prototype
