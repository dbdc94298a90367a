/*
 * Marks the cell under the pointer with a coloured square and draws the lines of the map on
 * request. The square is made once, in InitOnce_, and then just moved, recoloured or hidden. The
 * lines hang under lineRoot, which DrawMapGrids replaces as a whole and which is missing until its
 * first run with a map.
 */
#include "editor/prototype/tools/GridTipsTool.h"

#include "editor/prototype/model/Terrain.h"
#include "engine/picture/LineRenderer.h"
#include "engine/picture/ShapeRenderer.h"

namespace game::prototype {

namespace {

constexpr Vec3 kAboveFloor{0, 0.015f, 0};  // or the floor would flicker through

}  // namespace

void GridTipsTool::InitOnce_() {
  gridQuadMaterial = std::make_shared<Material>("Flat");
  gridQuadMaterial->queue = 3000;
  gridQuad = &SceneObject::Create("Grid Quad");
  auto& square = gridQuad->Add<ShapeRenderer>();
  square.shape = ShapeKind::Plane;
  square.offset = kAboveFloor;
  square.castsShadows = false;
  // The tool keeps this material too, so Refresh_ can recolour the square through it.
  square.SetSharedMaterial(gridQuadMaterial);
  gridQuad->SetActive(false);
  Serve(ToolEvent::GridTipsTool_DrawGrids, {this, &GridTipsTool::DrawMapGrids});
}

void GridTipsTool::OnEnable() {
  if (lineRoot) lineRoot->SetActive(true);
}

void GridTipsTool::OnDisable() {
  gridQuad->SetActive(false);
  if (lineRoot) lineRoot->SetActive(false);
}

void GridTipsTool::Refresh_() {
  const Vec3 place = DispatchEvent(ToolEvent::CursorTool_GetCurrGridPosition).value_or(kNowhere);
  gridQuad->SetActive(Vector3Ext::IsValid(place));
  if (!gridQuad->IsActiveSelf()) return;
  gridQuad->GetTransform().SetPosition(place);
  const auto answers = DispatchEvents(ToolEvent::GridTipsTool_CheckGridValid);
  // One false is enough to refuse the cell. A tool that is inactive gives an empty answer, which
  // counts as true, and so does having no answers at all.
  const bool fits = std::ranges::all_of(answers, [](auto answer) { return answer.value_or(true); });
  gridQuadMaterial->SetColor("_Color", fits ? args.gridQuadColor_valid : args.gridQuadColor_invalid);
}

void GridTipsTool::DrawMapGrids() {
  const std::optional<Int2> size = DispatchEvent(ToolEvent::MapTool_GetMapSize);
  if (!size) return;
  Destroy(lineRoot);  // of an earlier map
  lineRoot = &SceneObject::Create("LineRoot");
  lineRoot->GetTransform().SetPosition(kAboveFloor);
  const auto [rows, columns] = *size;
  const auto at = [&](int row, int column) {
    // Taking off half of the map's extent centres the lines: on a map of 4 by 6, at(4, 6) is half
    // of StepDirection({4, 6}).
    return StepDirection({row, column}) - StepDirection(*size) / 2;
  };
  // The border is one closed loop, so the loops below leave out the first and last line: 4 rows
  // and 6 columns need 3 + 5 inner lines.
  DrawLine({at(0, 0), at(0, columns), at(rows, columns), at(rows, 0)}, true);
  for (int row = 1; row < rows; ++row) DrawLine({at(row, 0), at(row, columns)}, false);
  for (int column = 1; column < columns; ++column) DrawLine({at(0, column), at(rows, column)}, false);
}

void GridTipsTool::DrawLine(std::vector<Vec3> points, bool isLoop) {
  auto& line = SceneObject::Create("Line", &lineRoot->GetTransform()).Add<LineRenderer>();
  line.startWidth = line.endWidth = args.lineWidth;
  if (args.lineMaterial) line.SetSharedMaterial(args.lineMaterial);
  line.loop = isLoop;
  line.lying = true;
  line.inWorld = line.castsShadows = false;
  line.SetPoints(std::move(points));
}

}  // namespace game::prototype
