#include "ui/ingame/notices/EnemyTip.h"

#include "levelmap/Tile.h"
#include "ui/ViewMotions.h"

namespace game {

REGISTER_CLASS(EnemyTip)

void EnemyTip::InitOnce() { m_signPlace = m_sign->AnchoredPosition(); }

void EnemyTip::Init() {
  isTrackPosition = true;
  Refresh();
}

void EnemyTip::Refresh() {
  const auto* tiles = GlobalInfos::Get(TerrainAttribute::Tiles);
  if (const Tile* tile = tiles ? tiles->Find(UIParameters().bornIndex) : nullptr)
    trackPosition = tile->CraftPos();
  UpdateViewPosition();
  constexpr float kEdge = 16;
  m_sign->SetAnchoredPosition(m_signPlace);
  ViewMotions::KeepOnScreen(*m_sign, kEdge);
}

Vec3 EnemyTip::GetmoveOffset() { return IsClosed() ? Vec3{} : margins.OffsetFor(trackPosition); }

}  // namespace game
