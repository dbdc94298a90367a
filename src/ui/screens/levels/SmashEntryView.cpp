/*
 * Shows one of two buttons, by whether the current level mode is Hard, and passes a click on
 * either to LevelSelector with this view's target. Refresh reads the mode again each time it runs,
 * so the buttons also follow a change made elsewhere.
 */
#include "ui/screens/levels/SmashEntryView.h"

#include "level/LevelManager.h"
#include "ui/PlaceBeside.h"
#include "ui/binding/Bindings.h"
#include "ui/screens/globe/LevelSelector.h"

namespace game {

REGISTER_CLASS(SmashEntryView)

void SmashEntryView::InitOnce() {
  BindActiveFrom(OnClick(m_toStory, {this, &SmashEntryView::Switch}), m_isSmashMode);
  BindActiveFrom(OnClick(m_toSmash, {this, &SmashEntryView::Switch}), m_isSmashMode, true);
}

void SmashEntryView::Init() {
  const Params& entry = UIParameters();
  Follow(entry.TrackRoot, entry.Offset, entry.FollowSphere, false);
}

void SmashEntryView::Refresh() {
  TrackingView::Refresh();
  m_isSmashMode = LevelManager::Instance().CurrentLevelMode == LevelMode::Hard;
  // Asked after the base's Refresh, so a view that is closed by then isn't resized.
  if (!IsClosed() && FollowSphere) Resize(FacesCamera());
}

Rect SmashEntryView::RectIn(const UIRect& view) const { return RectWithin(view, *m_root); }

void SmashEntryView::Switch() { LevelSelector::Instance().SwitchModeAt(*target); }

}  // namespace game
