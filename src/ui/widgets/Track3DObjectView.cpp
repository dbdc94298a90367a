/*
 * Moves a view to where a point in the world appears on the canvas, anew on each refresh, and
 * closes it when it has neither a target nor a fixed place.
 */
#include "ui/widgets/Track3DObjectView.h"

#include "engine/interface/UIRect.h"
#include "engine/picture/Camera.h"
#include "ui/UIManager.h"
#include "ui/UIUtilities.h"

namespace game {

void TrackingView::UpdateViewPosition() {
  if (!target && !isTrackPosition) return CloseSelf();
  const Camera* camera = Camera::Main();
  if (!camera) return;
  // A target carries the offset through its own transform, while a fixed place takes it along the
  // world's axes.
  const Vec3 place = isTrackPosition ? trackPosition + offset : target->TransformPoint(offset);
  const Vec2 canvas = UIManager::GetReferenceResolution(UIViewType::CtrlViews);
  GetTransform().As<UIRect>()->SetAnchoredPosition(
      UIUtilities::WorldPositionToScreenPosition(place, canvas, *camera));
}

}  // namespace game
