/*
 * Swaps the trap's own model for a soldier who is generated separately and may arrive later.
 * Place_ picks the unit and asks for it, and Follow ties the two together on arrival; until then
 * Shown falls back to the trap's own transform. Whatever inherit or TakePlace hands over must be
 * set before Place_ runs, since the choice of unit, health and place depends on it. The trap owns
 * its soldier and takes him along when it is destroyed.
 */
#include "traps/building/Humanoid.h"

#include "enemies/allies/AHumanoidTrapController.h"
#include "enemies/spawning/EnemyGenerator.h"
#include "enemies/spawning/EnemyShow.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "fx/effects/EffectManager.h"
#include "levelmap/TerrainManager.h"
#include "traps/TrapAnimatorController.h"
#include "traps/TrapManager.h"
#include "traps/TrapTools.h"
#include "traps/powers/TrapNoHurtPowerBuff.h"

namespace game {

REGISTER_CLASS(Humanoid)
REGISTER_ASSET(TrapInfo_Sworder)
REGISTER_ASSET(TrapInfo_Archer)

namespace {
constexpr int kIceBreaksEffect = 1083, kSoldierArrivesEffect = 1115;
}

AHumanoidTrapController* Humanoid::Unit() const { return m_enemy; }

// The cell isn't his when he set out from another trap.
void Humanoid::OnSetTilesInfo(bool, const std::vector<Int2>&) {
  const TrapMapUnit* traps = TrapManager::Instance().GetTrapMapUnit(MapCellAt(GetTransform().Position()));
  // The marker shows only if the map has this very trap as the ground trap of the cell below it.
  home->SetActive(traps && traps->GroundTrap == this);
}

void Humanoid::inherit(TrapBase& oldTrap) {
  const auto* old = oldTrap.As<Humanoid>();
  // An upgraded trap doesn't go through BreakIce again, so the origin has to be handed on or the
  // soldier would come back as the weaker unit.
  m_isIceWallCreate = old && old->m_isIceWallCreate;
  if (old && old->m_enemy) old->m_enemy->EndDrag();  // the player may be carrying him
  // This is where the old soldier stands now, or the old trap's own place if he never came.
  m_relieved = oldTrap.Shown().Position();
}

void Humanoid::Place_() {
  OperationMask |= TrapOperation::Move;  // the player drags the soldier instead
  TrapBase::Place_();
  const Vec3 place = m_relieved.value_or(GetTransform().Position());
  const Int2 cell = MapCellAt(place);
  // Only a fresh placement touches the tile. A successor starts where the old soldier stood, which
  // may be some other cell. This comes before the unit is chosen, because it can set
  // m_isIceWallCreate.
  if (!m_relieved && MapTile(cell)) BreakIce(cell);

  const auto& config = Config<ATrapInfo_EnemyTrap>();
  // The callback may run after the trap has gone, so it holds a Ref and removes a unit that nobody
  // awaits. The scale is fixed now: full health for one out of ice, otherwise OtherEnemyHPScale,
  // 0.6 by default.
  const auto onArrival = [self = Ref(this),
                          scale = m_isIceWallCreate ? 1 : config.OtherEnemyHPScale](EnemyController& unit) {
    if (!self || self->IsDestroy()) return Destroy(&unit.Owner());
    if (auto* soldier = unit.As<AHumanoidTrapController>()) self->Follow(*soldier, scale);
  };
  EnemyGenerator::Instance().Generate(m_isIceWallCreate ? config.EnemyID : config.OtherEnemyID, place, cell,
                                      onArrival, EnemyShow::kNone);
  // The soldier stands in for the trap's own model from here on.
  controller->animator().Owner().SetActive(false);
}

void Humanoid::BreakIce(Int2 cell) {
  Tile& tile = *MapTile(cell);
  EditorTile& described = *TerrainManager::Instance().GetEditorTile(cell);
  if (!described.UpperTile || !described.IsContainsTag("IceWall", TileLayer::Upper)) {
    EffectManager::Instance().Play(kSoldierArrivesEffect, {.pos = tile.CraftPos()});
    return;
  }
  m_isIceWallCreate = true;
  // The effect needs the ice tile's position, so it is played before that tile is destroyed.
  EffectManager::Instance().Play(kIceBreaksEffect, {.pos = described.UpperTile->GetTransform().Position()});
  tile.SetAsFloor();  // at once, for the soldier
  described.DestroyUpperTile();
}

// No soldier is mirrored, so that field tells who came out of ice.
TrapPlaceInfo Humanoid::PlaceInfo() const {
  TrapPlaceInfo info = TrapBase::PlaceInfo();
  info.IsMirror = m_isIceWallCreate;
  return info;
}

void Humanoid::TakePlace(const TrapPlaceInfo& info) {
  TrapBase::TakePlace(info);
  m_isIceWallCreate = info.IsMirror;
}

void Humanoid::Follow(AHumanoidTrapController& unit, float healthScale) {
  m_enemy = &unit;
  unit.SetTrap(*this, healthScale);
  // The assignment drops the renderers of the hidden model; those of the home marker are then
  // added to the soldier's.
  Renderers = unit.GetRenderers();
  std::ranges::copy(home->GetAllInChildren<Renderer>(true), std::back_inserter(Renderers));
  if (auto* box = m_trapBoundsBox ? m_trapBoundsBox->As<BoxCollider>() : nullptr) {
    // As wide as that of any trap: he is small and doesn't hold still.
    const CapsuleCollider& body = unit.BodyCollider();
    box->SetCenter(body.Center());
    // Only the height comes from his body; width and depth of the box stay as they were.
    box->SetSize({box->Size().x, body.Height(), box->Size().z});
  }
  // The power is no more than a flag until there is a soldier who can carry the buff.
  if (m_HasNoHurtPower) unit.Owner().Add<TrapNoDamageBuffHuman>().SetHumanoid(unit);
}

Transform& Humanoid::Shown() { return m_enemy ? m_enemy->GetTransform() : GetTransform(); }

// Not in OnUpdate: its round never begins, since it has no model to play one.
void Humanoid::OnFrame() {
  TrapBase::OnFrame();
  // The soldier walks about while the trap stays put, so the box has to be brought after him each
  // frame.
  if (m_enemy && m_trapBoundsBox) m_trapBoundsBox->GetTransform().SetPosition(Shown().Position());
}

void Humanoid::OnDestroy() {
  if (m_enemy) {
    // A drag is ended while the soldier still exists. He isn't made a child of the trap, so he
    // needs a Destroy of his own.
    m_enemy->EndDrag();
    Destroy(&m_enemy->Owner());
  }
  TrapBase::OnDestroy();
}

}  // namespace game
