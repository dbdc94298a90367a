/*
 * Gives a block hit points, shows its decay in steps and opens its cell when it goes. GetDamage
 * lowers the points and lets ShowDamage pass a new step to the pieces; a hit that leaves some
 * points starts a shake, which OnFrame plays, and one that leaves none calls OnBroken. Clear takes
 * the block off the map.
 */
#include "levelmap/tiles/BreakableBlock.h"

#include "core/events/TerrainEvent.h"
#include "fx/sound/AudioManager.h"
#include "levelmap/TerrainManager.h"
#include "levelmap/tiles/WallPieces.h"
#include "ui/dialogs/StandardDialogs.h"

namespace game {

namespace {
constexpr float kShakeDuration = 0.2f, kShakeInterval = 0.03f;
}

void BreakableBlock::OnStart() {
  // A hit may have come first.
  if (m_maxHP <= 0) m_maxHP = m_CurrHP;
}

void BreakableBlock::SetMaxHealth(float maxHP) {
  m_maxHP = m_CurrHP = maxHP;
  m_isManMade = true;
}

void BreakableBlock::Explain() const {
  UIUtilities::ShowTip(m_kind == LevelMapItem::IceWall ? "Map_IceWall" : "Map_TNT");
}

bool BreakableBlock::GetDamage(float damage, IAttacker* attacker) {
  if (!m_isEnable || m_isReadyExplode) return false;
  // The qualified call runs this class's own start even if a subclass overrides it, and changes
  // nothing once the maximum is known.
  BreakableBlock::OnStart();
  m_CurrHP = std::max(m_CurrHP - damage, 0.0f);
  ShowDamage(attacker);
  if (m_CurrHP <= 0) {
    OnBroken();
    return true;
  }
  m_shake.Start(kShakeDuration, kShakeInterval, m_intensity, true);
  return false;
}

void BreakableBlock::ShowDamage(IAttacker* attacker) {
  const auto steps = static_cast<float>(totalStepCount);
  // With a maximum of 100, 4 steps and 60 points left, 60 / 25 is 2.4 and rounds up to 3 steps
  // left, so the step is 1. Step 4 comes only at 0 points.
  const float stepsLeft = m_CurrHP > 0 ? std::min(std::ceil(m_CurrHP / (m_maxHP / steps)), steps) : 0;
  const int step = totalStepCount - static_cast<int>(stepsLeft);
  if (std::exchange(m_curStep, step) == step) return;
  const auto* source = dynamic_cast<Component*>(attacker);
  if (auto* pieces = GetComponentInChildren<WallPieces>()) {
    pieces->SetTotalStepCount(totalStepCount);
    pieces->SetCurrentStep(step, (source && source->IsAlive() ? source : this)->GetTransform().Position());
  }
  AudioManager::Instance().PlayAudio(step >= totalStepCount ? AudioType::ice_effect_destroy1
                                                            : AudioType::ice_effect_destroy);
}

void BreakableBlock::OnFrame() {
  const Vec3 before = m_shake.Offset();
  // Only the change of the offset is added, so the offsets don't pile up from frame to frame.
  if (m_shake.Step()) GetTransform().Translate(m_shake.Offset() - before, false);
}

void BreakableBlock::Clear() {
  m_isEnable = false;
  Destroy(&Owner());
  if (!TerrainManager::Exists()) return;
  auto& map = TerrainManager::Instance();
  const Int2 cell = map.Position2GridIndex(GetTransform().Position());
  EditorTile* described = map.GetEditorTile(cell);
  // Only the block that the map lists in this cell may turn it into floor.
  if (!described || described->UpperTile != &Owner()) return;

  described->ClearTile(TileLayer::Upper);
  map.Tiles[cell]->SetAsFloor();
  if (!m_isManMade) EventManager_::Instance().DispatchEvent(TerrainEvent::RemoveMapItem{cell, m_kind});
  // The walls around it can take traps on this side now.
  for (const Vec3 side : Tile::wallDiractions) {
    Tile* neighbor = map.GetTile(cell + CellStep(side));
    // A side that holds a trap is left alone, or it would count as free.
    if (neighbor && neighbor->IsTrapWall() && neighbor->IsHold_Wall(-side) != HoldType::Hold)
      neighbor->SetIsHold_Wall(-side, HoldType::Empty);
  }
}

}  // namespace game
