/*
 * Keeps a sign at the tile of an entrance, moved as needed to stay on the screen and clear of the
 * HUD. Each Refresh follows the tile, puts the sign back in its own place and then corrects it;
 * HidesCounter decides on the second correction.
 */
#include "ui/ingame/notices/EnemyTip.h"

#include "core/UIViewName.h"
#include "levelmap/Tile.h"
#include "ui/PlaceBeside.h"
#include "ui/UIManager.h"
#include "ui/ViewMotions.h"

namespace game {

REGISTER_CLASS(EnemyTip)

void EnemyTip::InitOnce() { m_signPlace = m_sign->AnchoredPosition(); }

void EnemyTip::Init() {
  isTrackPosition = true;
  // Places the sign at once, without waiting for the next update.
  Refresh();
}

void EnemyTip::Refresh() {
  const auto* tiles = GlobalInfos::Get(TerrainAttribute::Tiles);
  // If the tile can't be found, the last tracked position stays.
  if (const Tile* tile = tiles ? tiles->Find(UIParameters().bornIndex) : nullptr)
    trackPosition = tile->CraftPos();
  UpdateViewPosition();
  constexpr float kEdge = 16;
  // Corrections start from the home place, or those of earlier updates would linger after the need
  // has passed.
  m_sign->SetAnchoredPosition(m_signPlace);
  ViewMotions::KeepOnScreen(*m_sign, kEdge, 0, kLowerBar - kEdge);
  if (HidesCounter()) ViewMotions::KeepOnScreen(*m_sign, kEdge, kUpperBar - kEdge);
}

// Elsewhere in the upper bar there is room for it.
bool EnemyTip::HidesCounter() const {
  const IUIView* hud = UIManager::FindSeen(UIViewName::GamingPanel);
  const Transform* bar = hud ? hud->GetTransform().Find("UpBar") : nullptr;
  if (!bar) return false;
  const UIRect& canvas = *hud->GetComponent<UIRect>();
  const Vec2 size = m_sign->Size();  // it breathes, which mustn't move it
  // The centre doesn't shift with the scale, so the corner comes from the unscaled size: centre
  // 100 and width 40 give a left edge of 80.
  const Vec2 corner = RectWithin(canvas, *m_sign).Center() - size / 2;
  const auto isHidden = [&](const Image* part) {
    return RectWithin(canvas, part->GetRect()).Overlaps({corner.x, corner.y, size.x, size.y});
  };
  return std::ranges::any_of(bar->Owner().GetAllInChildren<Image>(), isHidden);
}

// A closed tip asks for no camera movement.
Vec3 EnemyTip::GetmoveOffset() { return IsClosed() ? Vec3{} : margins.OffsetFor(trackPosition); }

}  // namespace game
