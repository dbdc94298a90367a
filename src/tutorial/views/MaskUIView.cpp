/*
 * Keeps a mask and a pointer on one widget of another view. Init finds that widget or closes the
 * view, and Refresh checks the time limit and the widget before it lets Follow place everything
 * again. Follow therefore relies on m_trackObject being there.
 */
#include "tutorial/views/MaskUIView.h"

#include "ui/UIManager.h"

namespace game {

REGISTER_CLASS(MaskUIView)

void MaskUIView::InitOnce() {
  m_originScale = m_pointer->LocalScale();
  m_penetrateEvent->OnPenetrated = [this] { CloseSelf(); };
}

Hollow MaskUIView::Target() const {
  const Params& mask = UIParameters();
  return Part(mask.UIName, mask.RelactivePath, mask.UICheckFunc);
}

void MaskUIView::Init() {
  const Params& mask = UIParameters();
  Transform* widget = mask.UICheckFunc ? Target().Find() : nullptr;
  if (!widget) return CloseSelf();
  m_trackObject = widget->As<UIRect>();
  m_timer = mask.WaitTime;
  m_patience = {};
  m_penetrateEvent->Target = &widget->Owner();
  m_penetrateEvent->CallbackEvent = mask.FinishEvent;
  m_rootMask->SetHitTarget(mask.IsMaskRaycast);
  Follow();
}

void MaskUIView::Refresh() {
  // With -1 the && stops before the subtraction, and m_timer stays as it is.
  const bool isOver = UIParameters().WaitTime != -1 && (m_timer -= Time::UnscaledDelta()) <= 0;
  if (isOver || !m_trackObject) return CloseSelf();
  Follow();
  // While the view is covered, patience isn't asked, so its count neither grows nor starts over.
  if (!UIManager::IsCovered(*this) && m_patience.HasEnded(Target().CanBePressed())) CloseSelf();
}

void MaskUIView::Follow() {
  const Vec2 size = m_trackObject->Size();
  Vec3 middle = m_trackObject->TransformPoint(m_trackObject->LocalRect().Center());
  middle.z = GetTransform().Position().z;
  // The shorter side counts: a widget of 200 by 50 gives half of m_originScale.
  m_pointer->SetLocalScale(m_originScale * (std::min(size.x, size.y) / 100));
  m_pointer->SetPosition(middle);
  m_targetMask->SetPosition(middle);
  m_targetMask->SetSize(size);
}

}  // namespace game
