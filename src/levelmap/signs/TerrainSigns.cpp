/*
 * Builds the trap placement signs ahead, in four groups under hidden roots, and then switches,
 * moves and scales them. ShowSign picks one group by the trap's types, switches its root on, lets
 * SwitchFloorSigns and CheckSignShow decide on single signs, and hands those still undecided to
 * PopIn, which scales them up over time. HideSign switches just the roots off, so a sign's own
 * switch outlives it. GenTerrainSign must have run before, since without roots nothing is shown.
 */
#include "levelmap/signs/TerrainSigns.h"

#include "core/assets/AssetsManager.h"
#include "engine/assets/ObjectTemplate.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/signs/TerrainSignFill.h"
#include "levelmap/tiles/MoveTile.h"

namespace game {

namespace {

// How far signs keep from what they lie on.
constexpr float kSignOverGround = 0.03f, kSignOffWall = 0.01f;
constexpr float kSignOverMovingWall = 0.07f, kMovingFaceRaise = 0.06f;

constexpr float kPopInTime = 0.2f, kTimeBetweenSigns = 0.0033f;

void SwitchSigns(const std::vector<Ref<SceneObject>>& signs, bool isShown) {
  for (SceneObject* sign : signs)
    if (sign) sign->SetActive(isShown);
}

Vec3 PlaceOnFace(const Tile& tile, Vec3 side, float cellSize) {
  return tile.CraftPos() + (side + Vec3::Up()) * (cellSize / 2) + side * kSignOffWall;
}

}  // namespace

void TerrainSigns::GenTerrainSign() {
  m_template = AssetsManager::Instance().GetAsset<ObjectTemplate>("TerrainSign");
  constexpr const char* kNames[] = {"Ground", "Replace", "Sky", "Water"};
  for (size_t group = 0; group < kGroupCount; ++group) {
    SceneObject& root =
        SceneObject::Create(Format("Root_TerrainSign_{0}", kNames[group]), m_map.Root_Terrain);
    root.SetActive(false);
    m_roots[group] = &root.GetTransform();
  }
  for (const Int2 cell : m_map.Tiles.Cells()) {
    const Tile& tile = *m_map.Tiles[cell];
    const Vec3 ground = tile.CraftPos() + Vec3::Up() * kSignOverGround;
    AddSign(kSky, ground);
    if (tile.IsRoad() || m_map.TerrainTiles[cell]->IsContainsTag("IceWall", TileLayer::Upper))
      AddGroundSign(tile);
    if (tile.IsWater()) AddSign(kWater, ground);
    if (tile.type == TileType::NormalWall) AddWallSigns(cell);
    if (tile.moveTile) AddMovingWallSigns(tile);
  }
}

void TerrainSigns::Clear() {
  std::exchange(m_popIn, {}).Stop();
  m_roots = {};
  m_tilesWithSign.clear();
  m_wallSigns.clear();
  m_movingWallSigns.clear();
  isInvalid = false;
}

SceneObject& TerrainSigns::AddSign(Group group, Vec3 position, Vec3 facing) {
  // The up direction mustn't be parallel to the facing, or the rotation would be undefined; so
  // signs that look straight up use the right.
  const Vec3 up = facing == Vec3::Up() ? Vec3::Right() : Vec3::Up();
  return m_template->Copy(position, Quat::LookRotation(facing, up), m_roots[group]);
}

void TerrainSigns::AddGroundSign(const Tile& tile) {
  // The set keeps a cell that turns to road again from getting a second sign.
  if (m_tilesWithSign.insert(&tile).second) AddSign(kGround, tile.CraftPos() + Vec3::Up() * kSignOverGround);
}

void TerrainSigns::AddRoadSign(const Tile& tile) {
  if (m_roots[kGround] && tile.IsRoad()) AddGroundSign(tile);
  SwitchFloorSigns();
}

void TerrainSigns::AddWallSigns(Int2 cell) {
  Tile& tile = *m_map.Tiles[cell];
  Signs& signs = m_wallSigns[&tile];
  for (const Vec3 side : Tile::wallDiractions) {
    const Tile* neighbor = m_map.GetTile(cell + CellStep(side));
    if (neighbor && neighbor->CanWallTrapOver()) tile.SetIsHold_Wall(side, HoldType::Empty);
    signs.push_back(&AddSign(kReplace, PlaceOnFace(tile, side, m_map.Size), side));
  }
  signs.push_back(&AddSign(kReplace, tile.CraftPos() + Vec3::Up() * (m_map.Size + kSignOffWall)));
}

void TerrainSigns::AddMovingWallSigns(const Tile& tile) {
  Transform& wall = *tile.moveTile->tile;
  const auto add = [&](Vec3 place, Vec3 facing) {
    SceneObject& sign = AddSign(kReplace, place, facing);
    // The sign hangs under the group's root, not under the wall, so the group can be switched as
    // one. TerrainSignFill therefore gets place and directions in the wall's space and carries the
    // sign along.
    sign.Add<TerrainSignFill>().Init(&wall, wall.InverseTransformDirection(facing),
                                     wall.InverseTransformPoint(place),
                                     wall.InverseTransformDirection(sign.GetTransform().Up()));
    m_movingWallSigns[tile.moveTile->ID()].push_back(&sign);
  };
  add(tile.CraftPos() + Vec3::Up() * (m_map.Size + kSignOverMovingWall), Vec3::Up());
  for (const Vec3 ownSide : Tile::wallDiractions) {
    const Vec3 side = wall.TransformDirection(ownSide);
    add(PlaceOnFace(tile, side, m_map.Size) + Vec3::Up() * kMovingFaceRaise, side);
  }
}

void TerrainSigns::SetWallSigns(const Tile& tile, bool isShown) {
  if (m_wallSigns.contains(&tile)) SwitchSigns(m_wallSigns[&tile], isShown);
}

void TerrainSigns::SetMovingWallSigns(int id, bool isShown) {
  if (m_movingWallSigns.contains(id)) SwitchSigns(m_movingWallSigns[id], isShown);
}

void TerrainSigns::ShowSign(const TerrainEvent::ShowTrapPlaceableSign& trap) {
  const auto is = [&](TrapType kind) { return EnumExt::Contains(trap.trapTypes, kind); };
  // The first match wins: a trap with both Sky and OnWall gets the sky group. Replace and OnWall
  // share one group, and a trap with none of these types falls back to the ground.
  Transform* root = m_roots[is(TrapType::Replace)  ? kReplace
                            : is(TrapType::Sky)    ? kSky
                            : is(TrapType::Water)  ? kWater
                            : is(TrapType::OnWall) ? kReplace
                                                   : kGround];
  // While the group is up a further call changes nothing, not even m_trap; HideSign has to come
  // between two traps of the same group.
  if (isInvalid || !root || root->Owner().IsActiveSelf()) return;
  root->Owner().SetActive(true);
  // Root and trap have to be set before SwitchFloorSigns, which skips groups that are off and
  // reads types and footprint from m_trap.
  m_trap = trap;
  SwitchFloorSigns();

  // Settled signs stand at full size at once, the others start at zero. For a trap with neither
  // OnWall nor Replace none is settled, so all of them pop.
  const auto settled = CheckSignShow(is(TrapType::OnWall), is(TrapType::Replace));
  std::vector<Ref<Transform>> signs;
  for (Transform* sign : root->Children()) {
    // Also those that are settled: the last popping may have been cut short.
    const bool pops = !settled.contains(&sign->Owner());
    sign->SetLocalScale(pops ? Vec3() : Vec3::One());
    if (pops) signs.emplace_back(sign);
  }
  PopIn(std::move(signs));
}

// Only where the trap finds room now, and on top of the ice that soldiers are carved from.
void TerrainSigns::SwitchFloorSigns() {
  for (const Group group : {kGround, kSky, kWater}) {
    if (!m_roots[group] || !m_roots[group]->Owner().IsActiveSelf()) continue;
    const std::set<Int2> room = m_map.FindRoom(m_trap.trapTypes, m_trap.occupancies);
    for (Transform* sign : m_roots[group]->Children()) {
      const Int2 cell = m_map.Position2GridIndex(sign->Position());
      const Tile& tile = *m_map.Tiles[cell];
      sign->Owner().SetActive(room.contains(cell));
      const float height = kSignOverGround + (tile.IsWall() ? m_map.Size : 0);
      sign->SetPosition(tile.CraftPos() + Vec3::Up() * height);
    }
  }
}

// By the clock: one after the other in each frame would take seconds where frames are slow.
void TerrainSigns::PopIn(std::vector<Ref<Transform>> signs) {
  // With 300 signs the last one starts after about 0.99 seconds; a share of 0.5 lets 150 go.
  const float duration = static_cast<float>(signs.size()) * kTimeBetweenSigns;
  // Repeat and Append each hold a copy of this function. The shared counter lets the last call go
  // on where the frames stopped, so no sign is started twice.
  const auto popUpTo = [signs = std::move(signs), next = std::make_shared<size_t>()](float share) {
    for (; static_cast<float>(*next) < share * static_cast<float>(signs.size()); ++*next)
      if (Transform* sign = signs[*next])
        DoScale(*sign, Vec3::One(), kPopInTime, TweenMode::Resilience).SetIsUnscaleTime(true);
  };
  m_popIn.Stop();
  m_popIn = Operation::StartChain(RepeatType::Frame).Repeat(popUpTo, duration, true).Append([popUpTo] {
    popUpTo(1);
  });
}

// Switches the walls' signs by what hangs on them, and gives those that it has decided on.
std::unordered_set<const SceneObject*> TerrainSigns::CheckSignShow(bool isWall, bool isReplace) {
  std::unordered_set<const SceneObject*> settled;
  if (!isWall && !isReplace) return settled;
  const auto settle = [&](const Signs& signs, bool isShown) {
    SwitchSigns(signs, isShown);
    for (const SceneObject* sign : signs) settled.insert(sign);
  };
  for (const Int2 cell : m_map.Tiles.Cells()) {
    const Tile* tile = m_map.Tiles[cell];
    if (!m_wallSigns.contains(tile) || tile->isHold != HoldType::Empty) continue;
    // For an OnWall trap the signs show unless all sides are taken, and are settled. For a
    // replacing trap a wall that answers IsHoldOneWall is settled as hidden, and another is shown
    // but left to pop up.
    if (isWall)
      settle(m_wallSigns[tile], !tile->IsHoldAllWall());
    else if (tile->IsHoldOneWall())
      settle(m_wallSigns[tile], false);
    else
      SwitchSigns(m_wallSigns[tile], true);
  }
  for (const auto& [id, signs] : m_movingWallSigns) {
    const MoveTile& wall = *m_map.MoveTileComponentList.at(id);
    // Without OnWall the second argument is false, so a moving wall that answers IsHoldOneWall is
    // hidden; another stays undecided and is left to pop.
    if (isWall || wall.IsHoldOneWall()) settle(signs, isWall && !wall.IsHoldAllWall());
  }
  return settled;
}

void TerrainSigns::HideSign() {
  // Otherwise the chain would go on scaling signs of a hidden group.
  std::exchange(m_popIn, {}).Stop();
  for (Transform* root : m_roots)
    if (root) root->Owner().SetActive(false);
}

}  // namespace game
