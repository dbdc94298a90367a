/*
 * Shows one received item and animates it: the icon pops in after its delay, then the count drops
 * into place while it fades in. The resting height of the count is read once, before any animation
 * has moved it, and each showing starts from that value.
 */
#include "ui/screens/rewards/GetItemSItemView.h"

#include "config/CfgManager.h"
#include "config/ItemTables.h"
#include "core/TransformExt.h"
#include "fx/tweens/TransformTweenExtension.h"
#include "fx/tweens/UITweenExtension.h"
#include "ui/UIAnimation.h"
#include "ui/UISpriteResources.h"
#include "ui/binding/Bindings.h"

namespace game {

REGISTER_CLASS(GetItemSItemView)

void GetItemSItemView::InitOnce() { m_countHeight = m_count->GetTransform().LocalPosition().y; }

void GetItemSItemView::Init() { SetInfo(); }

void GetItemSItemView::SetInfo() {
  const Params& item = UIParameters();
  m_count->SetText(ToText(item.itemCount));
  m_icon->SetSprite(UISpriteResources::ItemIcon(item.itemID));
  const ROIItemConfig* row = CfgManager::GetTable<ROIItemConfigTable>().GetRecord(item.itemID);
  SetTextAndFont(m_name, row ? row->NameKey : "None");
  // A scale of zero or less falls back to full size.
  GetTransform().SetLocalScale(Vec3::One() * (item.itemScale > 0 ? item.itemScale : 1));
}

Routine GetItemSItemView::ShowAnimation() {
  Transform &icon = m_icon->GetTransform(), &count = m_count->GetTransform();
  // Old tweens are stopped before the start values are set, or they could overwrite them.
  for (Component* moving : std::initializer_list<Component*>{&icon, &count, m_count})
    StopAllTween(*moving, false);
  icon.SetLocalScale({});
  m_count->SetAlpha(0);
  // Raised by 93 units, from where it falls back to its resting height.
  TransformExt::SetLocalPositionY(count, m_countHeight + 93);
  if (UIParameters().animationDelay != 0) co_await RealSeconds(UIParameters().animationDelay);
  co_await UIAnimation::PopIn(icon, 0.25f, TweenMode::Resilience);
  // Not awaited, so the fade runs alongside the drop below, which takes the same 0.2 seconds.
  DoAlpha(*m_count, 1, 0.2f, TweenMode::Smooth).SetIsUnscaleTime(true);
  co_await DoLocalTranslateY(count, m_countHeight, 0.2f, TweenMode::Smooth).SetIsUnscaleTime(true);
  co_await RealSeconds(0.1);
}

}  // namespace game
