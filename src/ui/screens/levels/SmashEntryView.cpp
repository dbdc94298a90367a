#include "ui/screens/levels/SmashEntryView.h"

#include "core/Operation.h"
#include "level/LevelManager.h"
#include "startup/globe/LevelSelector.h"
#include "ui/binding/Bindings.h"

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
  if (!IsClosed() && FollowSphere) Resize(FacesCamera());
}

void SmashEntryView::Switch() {
  const Ref selector = &LevelSelector::Instance();
  if (selector->Controller->IsLocked()) return;
  const Vec3 here = selector->DirectionOf(*target), focus = selector->GetFocusDirecttion();
  if (Angle(here, focus) > 5) selector->Controller->Rotate(here, focus, 0.5f);
  Operation::StartChain(RepeatType::Fixed)
      .BindTo(&selector->Owner())
      .Wait([selector] { return selector->Controller->IsLocked(); })
      .Append([selector] {
        const bool isSmash = LevelManager::Instance().CurrentLevelMode == LevelMode::Hard;
        selector->SwitchMode(isSmash ? LevelMode::Easy : LevelMode::Hard, true);
      });
}

}  // namespace game
