/*
 * Answers terrain events by laying display objects on the map and taking them off again. Init
 * builds them from asset templates; until then, and after Clear, the hiding calls do nothing.
 * Where the number varies, markers come from pools and go back to them; circle, pointer, landing
 * and cast tip exist once and are only moved and switched. The three reach displays first check
 * the trap's place against the map, report by their result whether it was accepted, and share
 * HideAttackArea.
 */
#include "levelmap/signs/TerrainDisplays.h"

#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/picture/Renderer.h"
#include "fx/effects/CastTip.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/signs/AttackAreaController.h"
#include "levelmap/signs/CircleAttackArea.h"
#include "levelmap/signs/LineDrawer.h"

namespace game {

namespace {

constexpr Color kValidColor{0, 0.5f, 1, 0.6f}, kInvalidColor{1, 0.24f, 0, 0.6f};

std::shared_ptr<ObjectTemplate> DisplayTemplate(const char* key) {
  return AssetsManager::Instance().GetAsset<ObjectTemplate>(key);
}

SceneObject* HiddenDisplay(const char* key, Transform* parent) {
  SceneObject& display = DisplayTemplate(key)->Copy(parent);
  display.SetActive(false);
  return &display;
}

}  // namespace

TerrainDisplays::Markers::Markers(const char* key, int keptCount, Transform* parent)
    : m_pool(DisplayTemplate(key), keptCount, parent) {}

const std::vector<Ref<SceneObject>>& TerrainDisplays::Markers::Show(size_t count) {
  // The surplus goes back to the pool from the end, so the first markers keep their places in the
  // list from call to call. Asked for 2 while 5 are out, it returns three; asked for 0, all.
  for (; m_inUse.size() > count; m_inUse.pop_back()) m_pool.Push(m_inUse.back());
  while (m_inUse.size() < count) m_inUse.emplace_back(&m_pool.Pop())->SetActive(true);
  return m_inUse;
}

void TerrainDisplays::Init() {
  Transform* root = m_map.Root_Terrain;
  m_shown = Shown{.attackAreas{"AttackArea", 10, root},
                  .groundBoxes{"CreateBox", 4, root},
                  .wallBoxes{"WallTrapCreateBox", 10, root},
                  .tutorialTips{"TutorialTileTip", 10, root},
                  .movingLines = GameObjectPool(DisplayTemplate("MovingLine"), 10, m_map.Root_Dynamic),
                  .circle = HiddenDisplay("CircleAttackArea", root),
                  .pointer = HiddenDisplay("Pointer", root),
                  .landing = HiddenDisplay("Landing", root),
                  .castTip = HiddenDisplay("TopCastTip", root)};
}

TerrainEvent::ShowTrapAttackArea::Result TerrainDisplays::ShowAttackArea(
    const TerrainEvent::ShowTrapAttackArea& area) {
  const Int2 anchor = m_map.Position2GridIndex(area.position), step = CellStep(area.direction);
  // A place outside the map, or a reach of no cells, clears an older display only if the event
  // asks for it with autoHide.
  if (area.gridsCount <= 0 || !m_map.VerifyGridIndex(anchor)) {
    if (area.autoHide) HideAttackArea();
    return {false};
  }
  int count = 0;
  for (; count < area.gridsCount; ++count) {
    // The trap's own cell is left out, hence the + 1. With gridsCount 4 and a wall in the third
    // cell ahead the count ends at 2. The map's edge stops the row even with overwall.
    const Tile* tile = m_map.GetTile(anchor + step * (count + 1));
    if (!tile ||
        (!area.overwall && (tile->type == TileType::NormalWall || tile->type == TileType::DecorativeWall)))
      break;
  }
  int distance = 0;
  for (SceneObject* marker : m_shown->attackAreas.Show(static_cast<size_t>(count))) {
    Transform& place = marker->GetTransform();
    place.SetPosition(m_map.GridIndex2Position(anchor + step * ++distance) + Vec3::Up() * 0.02f);
    place.SetForward(area.direction);
    place.SetLocalScale({place.LocalScale().x, place.LocalScale().y, area.isReverseDirection ? -1.0f : 1.0f});
    auto& look = *marker->Get<AttackAreaController>();
    // Only a row of full length ends in DrawFade. One that a wall or the edge cut short has a
    // smaller last distance, so its markers all get WithDraw.
    distance == area.gridsCount ? look.DrawFade() : look.WithDraw();
  }
  return {true};
}

TerrainEvent::ShowTrapCircleAttackArea::Result TerrainDisplays::ShowCircleAttackArea(
    const TerrainEvent::ShowTrapCircleAttackArea& area) {
  if (!m_map.GetTileAt(area.position)) {
    HideAttackArea();
    return {false};
  }
  m_shown->circle->GetTransform().SetPosition(area.position);
  m_shown->circle->SetActive(true);
  auto& circle = *m_shown->circle->Get<CircleAttackArea>();
  circle.SetRadius(area.radius);
  circle.SetColor(area.enable);
  return {true};
}

TerrainEvent::ShowTrapPointerArea::Result TerrainDisplays::ShowPointerArea(
    const TerrainEvent::ShowTrapPointerArea& area) {
  const Int2 anchor = m_map.Position2GridIndex(area.position);
  if (!m_map.VerifyGridIndex(anchor)) {
    HideAttackArea();
    return {false};
  }
  Int2 landing = anchor;
  // Starts at half a cell and gains one with each free cell. With length 3 and a wall in the
  // second cell ahead, landing is the first cell and reach ends at 1.5; without walls reach gets
  // to 3.5.
  float reach = 0.5f;
  for (; reach < area.length; ++reach) {
    const Int2 next = landing + CellStep(area.forward);
    const Tile* tile = m_map.GetTile(next);
    if (!tile || tile->IsWall()) break;
    landing = next;
  }
  Transform& pointer = m_shown->pointer->GetTransform();
  pointer.SetPositionAndRotation(area.position, Quat::LookRotation(area.forward));
  // The shorter of the two counts, so a wall shortens the arrow: 1.5 gives a scale of 0.75, and
  // the full length of 3 gives 1.5.
  pointer.SetLocalScale({1, 1, std::min(area.length, reach) * 0.5f});
  m_shown->pointer->SetActive(true);
  m_shown->landing->GetTransform().SetPosition(m_map.GridIndex2Position(landing));
  // With a wall right ahead, landing is still the trap's own cell and gets no marker.
  m_shown->landing->SetActive(landing != anchor);
  return {true};
}

void TerrainDisplays::HideAttackArea() {
  if (!m_shown) return;
  m_shown->attackAreas.Show(0);
  m_shown->pointer->SetActive(false);
  m_shown->landing->SetActive(false);
  m_shown->circle->SetActive(false);
}

void TerrainDisplays::UpdateCreateBox(const TerrainEvent::ShowTrapBox& trap) {
  if (!m_shown) return;
  MaterialProperties look;
  look.SetColor("_OC", trap.isValid ? kValidColor : kInvalidColor);
  look.SetFloat("_State", trap.isValid ? 1 : 0);
  (trap.isWallTrap ? m_shown->groundBoxes : m_shown->wallBoxes).Show(0);
  // The other kind's boxes went back to their pool just above, so a change from floor to wall trap
  // leaves none of the old footprint.
  const auto& boxes =
      (trap.isWallTrap ? m_shown->wallBoxes : m_shown->groundBoxes).Show(trap.occupancies.size());
  for (size_t i = 0; i < boxes.size(); ++i) {
    // A footprint cell's y runs along the trap's own z. Turning the offset by the trap's transform
    // makes the boxes follow its rotation.
    const Vec3 offset(static_cast<float>(trap.occupancies[i].x), 0.5f,
                      static_cast<float>(trap.occupancies[i].y));
    boxes[i]->GetTransform().SetPosition(trap.trapTransfrom->Position() +
                                         trap.trapTransfrom->TransformDirection(offset));
    boxes[i]->GetInChildren<Renderer>()->SetProperties(look);
  }
}

void TerrainDisplays::HideCreateBox() {
  if (!m_shown) return;
  m_shown->groundBoxes.Show(0);
  m_shown->wallBoxes.Show(0);
}

void TerrainDisplays::ShowTutorialTips(const TerrainEvent::ShowTutorialTileTip& tips) {
  if (!m_shown) return;
  // Places are gathered first because cells without a tile drop out, and Show must know how many
  // markers are left.
  std::vector<Vec3> places;
  for (const Int2 cell : tips.indices)
    if (const Tile* tile = m_map.GetTile(cell))
      places.push_back(tile->CraftPos() + Vec3::Up() * (tile->IsTrapWall() ? 1.05f : 0.05f));
  const auto& markers = m_shown->tutorialTips.Show(places.size());
  for (size_t i = 0; i < places.size(); ++i) markers[i]->GetTransform().SetPosition(places[i]);
}

void TerrainDisplays::ShowCastTip(const TerrainEvent::ShowTopCastTip& tip) {
  if (!m_shown) return;
  m_shown->castTip->SetActive(true);
  m_shown->castTip->GetTransform().SetPosition(tip.pos);
  m_shown->castTip->Get<CastTip>()->SetActiveState(tip.active);
}

void TerrainDisplays::HideCastTip() {
  if (m_shown) m_shown->castTip->SetActive(false);
}

void TerrainDisplays::ShowEnemyMovingLine(const TerrainEvent::ShowEnemyMovingTip& tip) {
  if (!m_map.VerifyGridIndex(tip.bornIndex)) return;
  // ClearEnemyMovingLine puts the line back into this pool, for which its event must carry this
  // same object.
  SceneObject& line = m_shown->movingLines.Pop();
  line.SetActive(true);
  line.Get<LineDrawer>()->SetLinePoints(tip.bornIndex, tip.targetIndex);
}

void TerrainDisplays::ClearEnemyMovingLine(const TerrainEvent::RemoveEnemyMovingTip& tip) {
  if (m_shown) m_shown->movingLines.Push(tip.instance);
}

}  // namespace game
