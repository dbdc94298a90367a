/*
 * Slides a list down by its own height and back again, one step for each click of its button.
 * Every click replaces the slide that is still running.
 */
#include "editor/prototype/views/SlidingList.h"

#include "editor/EditorWidgets.h"
#include "engine/interface/UIRect.h"
#include "ui/UIAnimation.h"

namespace game::prototype {

REGISTER_CLASS(SlidingList)

void SlidingList::OnCreate() {
  EditorWidgets::OnClick(*this, "Button-Collapse", {this, &SlidingList::ToggleCollapse});
}

void SlidingList::ToggleCollapse() {
  constexpr float kSpeed = 1000;
  UIRect& list = *GetComponent<UIRect>();
  // Taken at the first click only: a later one may come in mid-slide, when the list is at neither
  // end.
  if (!originPosition) originPosition = list.Position();
  isCollapse = !isCollapse;
  const Vec3 down = list.TransformVector({0, isCollapse ? -list.Size().y : 0, 0});
  m_slide.Stop();
  m_slide = StartRoutine(UIAnimation::FlyTo_Velocity(&list, *originPosition + down, kSpeed));
}

}  // namespace game::prototype
